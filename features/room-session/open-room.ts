// Opens rooms. All screens enter a room through this file.
import './session/services';
import './ways/teardown';
import { getRoom } from '@/features/rooms/api';
import { tellOfRunningTable } from '@/features/table-games/table-deeds';
import { afterFrame } from '@/lib/after-frame';
import { AppAlert } from '@/lib/alert';
import { apiPath } from '@/lib/api/client';
import { t } from '@/lib/i18n/i18n';
import { goBackOrParent } from '@/lib/navigation';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { roomServices } from '@/lib/room-services';
import { teardownRoom, VOICE_TEARDOWN_MAX_WAIT_MS, waitForVoiceTeardown } from '@/lib/room-teardown';
import { session } from '@/lib/session';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { enterRoom } from './ways/enter-room';
import { noteOpening } from './ways/opening';
import { type Refusal, refusalOf } from './ways/refusals';
import { getMountedRoomCount, isRoomInFront } from './ways/room-screens';
import { noteSeatWish } from './ways/seat-wish';
import { type RouteParameters, returnToRoomScreen, roomRoute, showRoomScreen } from './ways/show-room';
import { noteTypedPin, typedPinFor } from './ways/typed-pin';

export { enterRoom } from './ways/enter-room';
export {
  decrementActiveRoomCount,
  getActiveRoomCount,
  getMountedRoomCount,
  incrementActiveRoomCount,
  isAnyRoomScreenMounted,
  isRoomInFront,
  registerRoomInFront,
  registerRoomScreen,
} from './ways/room-screens';
export { takeSeatWish } from './ways/seat-wish';
export { typedPinFor } from './ways/typed-pin';

/** How long the user waits for the new room's response. After that, its screen opens anyway. */
const PRECHECK_MS = 1500;

/** Each request to open a room gets the next ticket. Requests with an older one are overtaken, and give up. */
let latestTicket = 0;
/** The latest change of rooms. The next one waits until it is complete. */
let switches: Promise<unknown> = Promise.resolve();

/** Ids can come from links, so they may be invalid. */
function isRoomId(roomId: string): boolean {
  try {
    return apiPath`/${roomId}` !== '';
  } catch {
    return false;
  }
}

/** Requests the token for the room's voice connection in advance, but after the first frame. */
export function prewarmVoice(roomId: string): void {
  const userId = session.userId();
  afterFrame(() => {
    // The active room already has its token.
    if (useRoomStore.getState().activeRoomId === roomId) return;
    try {
      if (userId && session.userId() === userId) roomServices.prewarmMediaToken(roomId, userId);
    } catch {
      // The voice connection will request it again.
    }
  });
}

/**
 * Opens a room. Returns true once the room's screen is shown, and false if the room refuses the user, or if another one
 * was opened meanwhile.
 */
export async function openRoom(roomId: string, parameters?: RouteParameters): Promise<boolean> {
  return switchToRoom(roomId, parameters);
}

export async function switchToRoom(
  roomId: string,
  { pin: typed, ...parameters }: RouteParameters = {},
): Promise<boolean> {
  if (!roomId) return false;
  if (!isRoomId(roomId)) return refuse(noSuchRoom());
  noteSeatWish(parameters);
  noteTypedPin(roomId, typed ? String(typed) : null);
  const pin = typedPinFor(roomId) ?? (parameters.password ? String(parameters.password) : null);
  prewarmVoice(roomId);
  const isOvertaken = beginSwitch();
  const { activeRoomId } = useRoomStore.getState();
  const route = roomRoute(roomId, parameters);

  if (activeRoomId === roomId) {
    showAgain(roomId);
    // The added time makes the route unique. Otherwise, a game that was closed there would not open again.
    returnToRoomScreen(parameters.autoGame ? roomRoute(roomId, { ...parameters, asked: Date.now() }) : route);
    return true;
  }
  if (!activeRoomId) {
    clearMarks(roomId);
    showRoomScreen(route);
    return true;
  }

  const endOpening = noteOpening();
  try {
    const checked = await precheck(roomId, pin);
    if (isOvertaken()) return false;
    // If the user does not enter after all, `insteadOf` leads back to the room whose screen is replaced.
    const insteadOf = isRoomInFront(activeRoomId) ? activeRoomId : null;
    if (checked === 'pin') {
      noteTypedPin(roomId, null);
      showRoomScreen(roomRoute(roomId, { ...parameters, password: null, insteadOf }));
      return true;
    }
    if (checked && !('_id' in checked)) return refuse(checked);
    if (!checked) {
      // The slow room may still refuse. Its screen waits for the response, and the old room stays active.
      showRoomScreen(roomRoute(roomId, { ...parameters, insteadOf }));
      return true;
    }
    if (!(await moveInto(checked, pin, isOvertaken))) return false;
    showRoomScreen(route);
    if (!parameters.autoGame) void tellOfRunningTable();
    return true;
  } finally {
    endOpening();
  }
}

/** Leaves a room's screen without entering. Returns to the room whose screen it replaced, if possible. */
export function turnBack(insteadOf: string | undefined): void {
  if (insteadOf && insteadOf === useRoomStore.getState().activeRoomId) void openRoom(insteadOf);
  else goBackOrParent('/(tabs)');
}

/** The returned function is true once another room has been requested, or the user has changed. */
function beginSwitch(): () => boolean {
  latestTicket += 1;
  const ticket = latestTicket;
  const userId = session.userId();
  return () => ticket !== latestTicket || session.userId() !== userId;
}

async function moveInto(
  room: RoomSnapshot,
  password: string | null,
  isOvertaken: () => boolean,
): Promise<boolean> {
  await switches;
  if (isOvertaken()) return false;
  switches = teardownRoom({ isSwitching: true }).then(() => waitForVoiceTeardown(VOICE_TEARDOWN_MAX_WAIT_MS));
  await switches;
  if (isOvertaken()) return false;
  enterRoom(room, password);
  return true;
}

/**
 * Leaves the active room and enters this one. Called by its screen when the room has let the user in. `hasGame`: they have
 * come for a game, which opens there.
 */
export async function enterFromAnother(
  room: RoomSnapshot,
  password: string | null,
  isStillWanted: () => boolean,
  hasGame = false,
): Promise<void> {
  if (getMountedRoomCount() > 1) {
    // A link has opened this screen on top of the other room's.
    await openRoom(room._id, { pin: password });
    return;
  }
  const isOvertaken = beginSwitch();
  const hasEntered = await moveInto(room, password, () => isOvertaken() || !isStillWanted());
  if (hasEntered && !hasGame) void tellOfRunningTable();
}

const noSuchRoom = (): Refusal => ({
  title: t('rooms:roomUnavailableTitle'),
  message: t('rooms:roomClosedOrMissing'),
});

function refuse({ title, message }: Refusal): false {
  AppAlert.alert(title, message);
  return false;
}

/** Lets the user enter the room again. A screen of another room that they have left may still be open, and stays out. */
function clearMarks(roomId: string): void {
  const { exitedRoomId, setKickedOrLeftRoom, setExitedRoomId } = useRoomStore.getState();
  setKickedOrLeftRoom(false);
  if (exitedRoomId === roomId) setExitedRoomId(null);
}

function showAgain(roomId: string): void {
  const { setMinimized, setIsInRoomScreen } = useRoomStore.getState();
  setMinimized(false);
  setIsInRoomScreen(true);
  clearMarks(roomId);
}

/**
 * Finds out whether the room would let the user in, before the old one is left. Returns the room, or why it refuses the
 * user, or "pin" if it wants a PIN, or null if there is no useful response in time.
 */
async function precheck(
  roomId: string,
  password: string | null,
): Promise<RoomSnapshot | Refusal | 'pin' | null> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tooLate = new Promise<null>((resolve) => {
    timer = setTimeout(() => resolve(null), PRECHECK_MS);
  });
  try {
    const snapshot = await Promise.race([getRoom(roomId, password), tooLate]);
    if (snapshot?.isClosed) return { ...noSuchRoom(), message: t('rooms:roomHasClosed') };
    if (snapshot) queryClient.setQueryData(APP_QUERY_KEYS.room.detail(roomId), snapshot);
    return snapshot;
  } catch (error) {
    return refusalOf(error);
  } finally {
    clearTimeout(timer);
  }
}
