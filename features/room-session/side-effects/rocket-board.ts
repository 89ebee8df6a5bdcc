// Closes a rocket's leaderboard after a while, and then reloads the wallet, because the user may have won something.
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { reloadWithJitter } from '@/lib/time/run-with-jitter';
import { maxJitterInRoom, useRoomStore } from '@/store/room.store';

const SHOWN_MS = 12_000;

let closeTimer: ReturnType<typeof setTimeout> | undefined;

useRoomStore.subscribe(({ activeLeaderboardResult: board, setActiveLeaderboardResult }, before) => {
  if (board === before.activeLeaderboardResult) return;
  clearTimeout(closeTimer);
  if (board) closeTimer = setTimeout(() => setActiveLeaderboardResult(null), SHOWN_MS);
  else reloadWithJitter(APP_QUERY_KEYS.user.wallet, maxJitterInRoom());
});
