// The two ways out of a room, and the back button that leads to them.
import { Keyboard } from 'react-native';
import {
  closeRoomSheet,
  openRoomSheet,
  type SheetKey,
  useRoomModalsStore,
} from '@/features/rooms/room-modals.store';
import { decideRoomBackAction } from './back-rules';

const DIALOG = 'wayOut';

interface RoomBackPress {
  isChatExpanded: boolean;
  keyboardHeight: number;
  setIsChatExpanded: (isExpanded: boolean) => void;
  dismissKeyboard?: () => void;
  /** Null: none is open. Absent: the one that the room's sheets know of. */
  activeSheet?: SheetKey | null;
  closeSheet?: (sheet: SheetKey) => void;
  openDialog?: () => void;
}

/** Always true: the phone must not take the press for its own. */
export function handleRoomBackPress(press: RoomBackPress): true {
  const { dismissKeyboard = Keyboard.dismiss, closeSheet = closeRoomSheet } = press;
  const { openDialog = () => openRoomSheet(DIALOG) } = press;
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

/** Who comes back to the application did not come to answer the question of before. */
export function handleRoomAppStateChange(state: string): void {
  if (state !== 'active' && state !== 'background') return;
  closeRoomSheet(DIALOG);
}

interface ExitSteps {
  disconnectRoomFn: (skipSeatLeave: boolean) => Promise<unknown>;
  teardownRoomFn: () => Promise<unknown>;
  leaveRoomScreen?: () => void;
}

/** Never fails: whoever wants to leave, leaves. */
export async function executeExitRoom(steps: ExitSteps): Promise<void> {
  closeRoomSheet(DIALOG);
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
  closeRoomSheet(DIALOG);
  steps.setIsInRoomScreen(false);
  steps.setMinimized(true);
  steps.leaveRoomScreen?.();
}
