// Closes a rocket's leaderboard after a while, and reloads the wallet: the user may have won something.
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { reloadWithJitter } from '@/lib/time/run-with-jitter';
import { maxJitterInRoom, useRoomStore } from '@/store/room.store';

const SHOWN_MS = 12_000;

let end: ReturnType<typeof setTimeout> | undefined;

useRoomStore.subscribe(({ activeLeaderboardResult: board, setActiveLeaderboardResult }, before) => {
  if (board === before.activeLeaderboardResult) return;
  clearTimeout(end);
  if (board) end = setTimeout(() => setActiveLeaderboardResult(null), SHOWN_MS);
  else reloadWithJitter(APP_QUERY_KEYS.user.wallet, maxJitterInRoom());
});
