import { logger } from '@/lib/logger';
import { queryClient } from '@/lib/query-client';
import { roomServices } from '@/lib/room-services';
import {
  atMost,
  disconnectActiveVoice,
  provideTeardown,
  type TeardownOptions,
  teardownRoom,
} from '@/lib/room-teardown';
import { signOutSteps } from '@/lib/sign-out';
import { useRoomStore } from '@/store/room.store';
import { outbox } from '../session/sender';

/** However the network is, leaving takes no longer than this for each thing that must be waited for. */
const MAX_WAIT_MS = 1500;

const ROOM_QUERIES = [
  'room',
  'room-rocket',
  'room-rocket-fallback',
  'derized-tasks',
  'genies-bounty',
  'room-music',
];

let running: Promise<void> | null = null;

async function quietly(step: () => unknown): Promise<void> {
  try {
    await step();
  } catch {
    // Leaving must succeed whatever fails on the way.
  }
}

async function leave({ isSwitching = false }: TeardownOptions): Promise<void> {
  const { activeRoomId: roomId, roomSessionId, isSeated, setExitedRoomId } = useRoomStore.getState();
  if (roomId) {
    // A screen of this room may still be on the stack: it must not enter again.
    setExitedRoomId(roomId);
    await atMost(MAX_WAIT_MS, disconnectActiveVoice());
    await quietly(() => useRoomStore.getState().sendRoomMessage?.({ type: 'LEAVE_ROOM', roomId }));
    if (isSeated)
      await atMost(
        MAX_WAIT_MS,
        quietly(() => roomServices.leaveSeat(roomId)),
      );
    if (!isSwitching) await atMost(MAX_WAIT_MS, quietly(roomServices.stopRoomForegroundService));
    for (const name of ROOM_QUERIES) queryClient.removeQueries({ queryKey: [name, roomId] });
  }
  // A room entered meanwhile is not the one to leave.
  if (useRoomStore.getState().roomSessionId !== roomSessionId) return;
  await quietly(roomServices.clearEffects);
  await quietly(roomServices.clearHunter);
  await quietly(roomServices.resetRoomModals);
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

/** The next user of this phone finds nothing of this one. */
signOutSteps.register('teardownRoom', async () => {
  await teardownRoom();
  outbox.clear();
  useRoomStore.getState().forgetUser();
});
