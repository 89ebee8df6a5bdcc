// Closes a rocket's leaderboard after a while, and reloads the wallet: the user may have won something.
import { invalidateWallet } from '@/hooks/use-wallet';
import { useRoomStore } from '@/store/room.store';

const SHOWN_MS = 12_000;

let end: ReturnType<typeof setTimeout> | undefined;

useRoomStore.subscribe(({ activeLeaderboardResult: board, setActiveLeaderboardResult }, before) => {
  if (board === before.activeLeaderboardResult) return;
  clearTimeout(end);
  if (board) end = setTimeout(() => setActiveLeaderboardResult(null), SHOWN_MS);
  else invalidateWallet();
});
