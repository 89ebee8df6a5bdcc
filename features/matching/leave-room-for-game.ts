import { getRoom } from '@/features/rooms/api';
import { AppAlert, useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { teardownRoom, VOICE_TEARDOWN_MAX_WAIT_MS, waitForVoiceTeardown } from '@/lib/room-teardown';
import { sleep } from '@/lib/time/sleep';
import { useRoomStore } from '@/store/room.store';

type Opener = () => Promise<unknown>;

/** Wrapped in an object, so that `leave` settles before the user has answered the dialog. */
interface Outcome {
  result: boolean | Promise<boolean>;
}

let leaving: Promise<Outcome> | null = null;

export const isLeavingRoomForGameInFlight = (): boolean => leaving !== null;

/** Asks whether to open the game although leaving the room has failed. Closing the dialog means staying. */
const ask = (title: string, message: string, open?: Opener): Promise<boolean> =>
  new Promise((resolve) => {
    let isOpening = false;
    const openGame = async () => {
      isOpening = true;
      try {
        await open?.();
        resolve(true);
      } catch {
        resolve(false);
      }
    };
    AppAlert.alert(title, message, [
      { text: 'Stay in Room', style: 'cancel' },
      { text: 'Open Game', onPress: () => void openGame() },
    ]);
    const shown = useDialogStore.getState().currentDialog;
    const unsubscribe = useDialogStore.subscribe(({ currentDialog }) => {
      if (currentDialog === shown) return;
      unsubscribe();
      setTimeout(() => isOpening || resolve(false), 0);
    });
  });

async function leave(open?: Opener): Promise<Outcome> {
  try {
    useRoomStore.getState().setMicMuted(true);
    // Tries a second time if the user is still in the room.
    for (let attempt = 0; attempt < 2 && useRoomStore.getState().activeRoomId; attempt++) {
      await teardownRoom({ isSwitching: false });
      await waitForVoiceTeardown(VOICE_TEARDOWN_MAX_WAIT_MS);
    }
    const { activeRoomId } = useRoomStore.getState();
    if (!activeRoomId) {
      await open?.();
      return { result: true };
    }
    console.warn('[leaveCurrentRoomForGame] Post-condition failed: activeRoomId is still', activeRoomId);
    const question = 'Unable to fully disconnect from voice room. Do you want to open the game anyway?';
    return { result: ask('Room Teardown Incomplete', question, open) };
  } catch (error) {
    console.error('[leaveCurrentRoomForGame] Room teardown error:', error);
    const question = 'An error occurred while leaving the room. Open the game anyway?';
    return { result: ask('Room Teardown Error', question, open) };
  }
}

/** Leaves the voice room and then opens the game. False if the user chose to stay. */
export async function leaveCurrentRoomForGame(open?: Opener): Promise<boolean> {
  if (!useRoomStore.getState().activeRoomId) {
    await open?.();
    return true;
  }
  leaving ??= leave(open).finally(() => {
    leaving = null;
  });
  return (await leaving).result;
}

/** How long to wait for the room's response before the current room is left. */
const PATIENCE_MS = 1_500;

/** False if the room is closed, refuses the user or wants a PIN. */
async function letsIn(roomId: string): Promise<boolean> {
  try {
    const room = await Promise.race([getRoom(roomId), sleep(PATIENCE_MS)]);
    if (room?.isClosed) return false;
    // Its screen then needs no second request.
    if (room) queryClient.setQueryData(APP_QUERY_KEYS.room.detail(roomId), room);
    return true;
  } catch {
    return false;
  }
}

/**
 * Opens a game in this room. If the user is there already, they keep their seat and stay connected. If the room doesn't
 * let them in, `open` is called at once: `openRoom` then tells them why, and they stay in their current room.
 */
export async function enterRoomForGame(roomId: string, open: Opener): Promise<void> {
  const { activeRoomId } = useRoomStore.getState();
  if (!activeRoomId || activeRoomId === roomId || !(await letsIn(roomId))) await open();
  else await leaveCurrentRoomForGame(open);
}
