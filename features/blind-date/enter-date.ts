import { router } from 'expo-router';
import { isAnyRoomScreenMounted } from '@/features/room-session/open-room';
import { teardownRoom, VOICE_TEARDOWN_MAX_WAIT_MS, waitForVoiceTeardown } from '@/lib/room-teardown';
import { useRoomStore } from '@/store/room.store';
import { useDateOfferStore } from './date-offer.store';

/** The same start is told by the answer to "accept" and by events over two sockets. */
const REPEAT_MS = 1000;

let isEntering = false;

function showSpace(id: string): void {
  const route = { pathname: '/blind-date-space', params: { id } } as const;
  try {
    // Going back must not lead to a room that was left.
    if (isAnyRoomScreenMounted()) router.replace(route);
    else router.push(route);
  } catch {
    router.push(route);
  }
}

/** Leaves the voice room, if there is one, for the date that has begun. */
export async function enterDate(sessionId: string): Promise<void> {
  if (isEntering) return;
  isEntering = true;
  try {
    useDateOfferStore.getState().close();
    const { activeRoomId, setMicMuted } = useRoomStore.getState();
    if (activeRoomId) {
      setMicMuted(true);
      await teardownRoom({ isSwitching: false });
      await waitForVoiceTeardown(VOICE_TEARDOWN_MAX_WAIT_MS);
    }
    showSpace(sessionId);
  } finally {
    setTimeout(() => {
      isEntering = false;
    }, REPEAT_MS);
  }
}
