// Actions on the card of a user in a room. Seats change only when the room's events arrive.
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { roomServices } from '@/lib/room-services';
import { seatUserId } from '@/shared/seat-user-id';
import type { RoomSnapshot, WireSeat } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import {
  banFromRoom,
  kickFromSeat,
  kickUserFromRoom,
  setModerator,
  setRoomAdmin,
  setSeatLock,
  setSeatMute,
} from '../api';
import { closeRoomSheet, showModerationNotice, useRoomModalsStore } from '../room-modals.store';
import { isModerationRefusal } from './moderation-messages';

async function tryTo(act: () => Promise<unknown>, title: string, otherwise: string): Promise<boolean> {
  try {
    await act();
    return true;
  } catch (error) {
    if (isModerationRefusal(error)) showModerationNotice(error);
    else showOutcome(error, title, otherwise);
    return false;
  }
}

/** Runs an action of the user's card, then closes the card unless another one is open by now. */
async function fromCard(act: () => Promise<unknown>, otherwise: string): Promise<void> {
  const { user } = useRoomModalsStore.getState();
  await tryTo(act, 'Action Failed', otherwise);
  if (useRoomModalsStore.getState().user?.userId === user?.userId) closeRoomSheet('userCard');
}

export const toggleSeatMute = (roomId: string, { seatIndex, isMuted }: WireSeat) =>
  fromCard(() => setSeatMute(roomId, seatIndex, !isMuted), 'Could not change seat mute.');

export const unseat = (roomId: string, { seatIndex }: WireSeat) =>
  fromCard(() => kickFromSeat(roomId, seatIndex), 'Could not unseat user.');

/** For empty seats. Whatever the reason for a refusal, the dialog shows the server's message. */
const onEmptySeat = (request: Promise<unknown>, otherwise: string) =>
  request.catch((error: unknown) => showOutcome(error, 'Action Failed', otherwise));

export const toggleEmptySeatLock = (roomId: string, { seatIndex, isLocked }: WireSeat) =>
  onEmptySeat(setSeatLock(roomId, seatIndex, !isLocked), 'Could not toggle seat lock.');

export const toggleEmptySeatMute = (roomId: string, { seatIndex, isMuted }: WireSeat) =>
  onEmptySeat(setSeatMute(roomId, seatIndex, !isMuted), 'Could not toggle seat mute.');

/** Updates the moderators in the store, because no room event reports the change. */
function noteModerator(roomId: string, userId: string, isModerator: boolean): void {
  const { room, patchRoom } = useRoomStore.getState();
  if (room?._id !== roomId) return;
  const others = (room.moderators ?? []).filter((entry) => seatUserId({ userId: entry }) !== userId);
  patchRoom({ moderators: isModerator ? [...others, userId] : others });
}

/**
 * Makes the user a moderator, or takes away their role as admin or moderator. The room has separate lists of both, but
 * the card shows them as one role.
 */
export function toggleHelper(
  { _id: roomId, admins, moderators }: RoomSnapshot,
  userId: string,
): Promise<void> {
  const isIn = (entries: unknown[] | undefined) =>
    !!entries?.some((entry) => seatUserId({ userId: entry }) === userId);
  const [isAdmin, isModerator] = [isIn(admins), isIn(moderators)];
  return fromCard(async () => {
    if (isAdmin) await setRoomAdmin(roomId, userId, false);
    if (isModerator || !isAdmin) await setModerator(roomId, userId, !isModerator);
    noteModerator(roomId, userId, !isAdmin && !isModerator);
  }, 'Could not update room admin.');
}

export async function kickFromThisRoom(roomId: string, userId: string): Promise<void> {
  if (!(await tryTo(() => kickUserFromRoom(roomId, userId), 'Error', 'Failed to kick user.'))) return;
  AppAlert.alert('User Kicked', 'User has been kicked and cannot rejoin this room for 5 minutes.');
  roomServices.requestResync();
}

export async function banFromThisRoom(roomId: string, userId: string): Promise<void> {
  if (!(await tryTo(() => banFromRoom(roomId, userId), 'Error', 'Failed to ban user.'))) return;
  AppAlert.alert('User Banned', 'User has been permanently banned from this room.');
  roomServices.requestResync();
}
