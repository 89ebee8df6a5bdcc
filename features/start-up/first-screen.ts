import { queryClient } from '@/lib/query-client';
import { sleep } from '@/lib/time/sleep';
import { useRoomStore } from '@/store/room.store';

const LOOK_MS = 200;
const PICTURES_MS = 1_000;
const LONGEST_MS = 8_000;

const isInRoom = () => useRoomStore.getState().activeRoomId !== null;

/**
 * Waits until the first screen has loaded its data and images, so that less urgent downloads don't delay
 * them. In a room it returns at once, as these may be needed at any moment.
 */
export async function afterFirstScreen(): Promise<void> {
  const latest = Date.now() + LONGEST_MS;
  let quietSince = Number.POSITIVE_INFINITY;
  while (!isInRoom() && Date.now() < latest && Date.now() - quietSince < PICTURES_MS) {
    await sleep(LOOK_MS);
    quietSince = queryClient.isFetching() > 0 ? Number.POSITIVE_INFINITY : Math.min(quietSince, Date.now());
  }
}
