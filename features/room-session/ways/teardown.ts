import { repeatUntilAnswered } from '@/lib/api/deeds';
import { logger } from '@/lib/logger';
import { onAppClosed } from '@/lib/platform/app-closed';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { roomServices } from '@/lib/room-services';
import {
  disconnectActiveVoice,
  leavingStep,
  provideTeardown,
  type TeardownOptions,
  teardownRoom,
} from '@/lib/room-teardown';
import { signOutSteps } from '@/lib/sign-out';
import { useRoomStore } from '@/store/room.store';
import { outbox } from '../session/sender';

const { detail, rocket, rocketRanking, newbieTasks, bounty } = APP_QUERY_KEYS.room;
const ROOM_QUERIES = [detail, rocket, rocketRanking, newbieTasks, bounty];

let running: Promise<void> | null = null;

async function leave({ isSwitching = false }: TeardownOptions): Promise<void> {
  const { activeRoomId: roomId, roomSessionId, isSeated, setExitedRoomId } = useRoomStore.getState();
  if (roomId) {
    // A screen of this room may still be on the stack. It must not enter the room again.
    setExitedRoomId(roomId);
    // Retries until the server answers. Otherwise, others would still see the user after a loss of network.
    void repeatUntilAnswered(`room ${roomId}`, (signal) => roomServices.leaveRoom(roomId, signal));
    await leavingStep(disconnectActiveVoice);
    await leavingStep(() => useRoomStore.getState().sendRoomMessage?.({ type: 'LEAVE_ROOM', roomId }));
    if (isSeated) await leavingStep(() => roomServices.leaveSeat(roomId));
    if (!isSwitching) await leavingStep(roomServices.stopRoomForegroundService);
    for (const keyOf of ROOM_QUERIES) queryClient.removeQueries({ queryKey: keyOf(roomId) });
  }
  // If the user has entered another room meanwhile, that one must not be left.
  if (useRoomStore.getState().roomSessionId !== roomSessionId) return;
  await leavingStep(roomServices.clearEffects);
  await leavingStep(roomServices.clearHunter);
  await leavingStep(roomServices.resetRoomModals);
  try {
    useRoomStore.getState().leaveRoom();
  } catch (error) {
    logger.error('[teardownRoom] leaveRoom error:', error);
  }
}

provideTeardown((options = {}) => {
  running ??= leave(options).finally(() => {
    running = null;
  });
  return running;
});

// Otherwise, the next start would return to the room, with an open microphone.
onAppClosed(() => void teardownRoom());

/** Removes all data that the next user of this phone must not see. */
signOutSteps.register('teardownRoom', async () => {
  await teardownRoom();
  outbox.clear();
  useRoomStore.getState().forgetUser();
});
