// Leaving and minimising a room, and its back button.
import { Keyboard } from 'react-native';
import {
  closeRoomSheet,
  openRoomSheet,
  type SheetKey,
  useRoomModalsStore,
} from '@/features/rooms/room-modals.store';
import { decideRoomBackAction } from './back-rules';

interface RoomBackPress {
  isChatExpanded: boolean;
  keyboardHeight: number;
  setIsChatExpanded: (isExpanded: boolean) => void;
  dismissKeyboard?: () => void;
  /** Null means that no sheet is open. If left out, it is read from the store. */
  activeSheet?: SheetKey | null;
  closeSheet?: (sheet: SheetKey) => void;
  openDialog?: () => void;
}

/** Closes the top layer, or asks whether to leave. Always returns true, so that the system ignores the press. */
export function handleRoomBackPress(press: RoomBackPress): true {
  const { dismissKeyboard = Keyboard.dismiss, closeSheet = closeRoomSheet } = press;
  const { openDialog = () => openRoomSheet('exitDialog') } = press;
  const activeSheet =
    press.activeSheet === undefined ? useRoomModalsStore.getState().activeSheet : press.activeSheet;
  const action = decideRoomBackAction({ ...press, activeSheet });
  if (action.type === 'DISMISS_KEYBOARD') {
    dismissKeyboard();
    press.setIsChatExpanded(false);
  } else if (action.type === 'CLOSE_SHEET') closeSheet(action.sheet as SheetKey);
  else openDialog();
  return true;
}

/** Closes the dialog for leaving: a user who returns to the application no longer expects it. */
export function handleRoomAppStateChange(state: string): void {
  if (state !== 'active' && state !== 'background') return;
  closeRoomSheet('exitDialog');
}

interface ExitSteps {
  disconnectRoomFn: (skipSeatLeave: boolean) => Promise<unknown>;
  teardownRoomFn: () => Promise<unknown>;
  leaveRoomScreen?: () => void;
}

/** Never rejects, so that the user can always leave. */
export async function executeExitRoom(steps: ExitSteps): Promise<void> {
  closeRoomSheet('exitDialog');
  steps.leaveRoomScreen?.();
  await steps.disconnectRoomFn(true).catch(() => {});
  await steps.teardownRoomFn().catch(() => {});
}

interface MinimizeSteps {
  setIsInRoomScreen: (isIn: boolean) => void;
  setMinimized: (isMinimized: boolean) => void;
  leaveRoomScreen?: () => void;
}

export function executeMinimizeRoom(steps: MinimizeSteps): void {
  closeRoomSheet('exitDialog');
  steps.setIsInRoomScreen(false);
  steps.setMinimized(true);
  steps.leaveRoomScreen?.();
}
