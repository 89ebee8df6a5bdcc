import { queryClient } from '@/lib/query-client';
import { sleep } from '@/lib/time/sleep';
import { useRoomStore } from '@/store/room.store';

const CHECK_INTERVAL_MS = 200;
/** Time for the images, after the last request for data has ended. */
const IMAGES_MS = 1_000;
const MAX_WAIT_MS = 8_000;

const isInRoom = () => useRoomStore.getState().activeRoomId !== null;

/**
 * Waits until the first screen has loaded its data and images, so that the download of effects doesn't delay them.
 * In a room it returns at once, because an effect may be needed at any moment.
 */
export async function afterFirstScreen(): Promise<void> {
  const deadline = Date.now() + MAX_WAIT_MS;
  let quietSince = Number.POSITIVE_INFINITY;
  while (!isInRoom() && Date.now() < deadline && Date.now() - quietSince < IMAGES_MS) {
    await sleep(CHECK_INTERVAL_MS);
    quietSince = queryClient.isFetching() > 0 ? Number.POSITIVE_INFINITY : Math.min(quietSince, Date.now());
  }
}
