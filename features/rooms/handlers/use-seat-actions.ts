// What a tap on a seat does, for whoever taps it.
import type { RefObject } from 'react';
import { AppAlert } from '@/lib/alert';
import { failureText } from '@/lib/server-error';
import { isAnonymousId } from '@/shared/anonymous-id';
import type { UserIdentity } from '@/shared/wire/identity';
import { raiseHand } from '../api';
import { useRoomModalsStore } from '../room-modals.store';
import { OWNER_SEAT_INDEX, SUPER_SEAT_INDEX } from '../seats/seat-indices';
import { createModerationActions, type ModerationHandlers } from './moderation-actions';
import type { SeatActionsParams } from './seat-params';
import { takeSeatAtOnce } from './seat-take';
import { fetchSelectedUser, unknownUser } from './selected-user';
import { useHandlers } from './use-handlers';

export { getModerationMessage, moderationMessages } from './moderation-messages';
export type { SeatActionsParams } from './seat-params';
export { beginSeatTake, isLatestSeatTake, takeSeatAtOnce } from './seat-take';

export interface SeatActionHandlers extends ModerationHandlers {
  handleSeatPress: (seatIndex: number, userId?: string | null) => Promise<void>;
}

/**
 * The handlers are created once per mounted component, which also keeps `isTaking` alive between
 * renders.
 */
export const useRoomSeatActions = (params: SeatActionsParams): SeatActionHandlers =>
  useHandlers(createSeatActions, params);

/**
 * Seat taps count while no sheet is open, which is the null entry, or while one of these two is.
 * Under any other sheet they are ignored.
 */
const MAY_BE_OPEN = [null, 'seatActionModalVisible', 'userProfileModalVisible'];

/**
 * `latest` is read at each tap, so one set of handlers serves changing parameters.
 */
export function createSeatActions(latest: Readonly<RefObject<SeatActionsParams>>): SeatActionHandlers {
  // True from the tap on an empty seat until its request has ended. It blocks a second request in
  // the meantime.
  let isTaking = false;

  async function handleSeatPress(seatIndex: number, userId?: string | null): Promise<void> {
    const params = latest.current;
    const { room, isModerator, canSitOnLockedSeat, mySeat } = params;
    const myUserId = params.myUserId ?? '';
    if (!room || !MAY_BE_OPEN.includes(useRoomModalsStore.getState().activeSheet)) return;
    // Who taps an empty seat twice wants to sit, not to see their own card.
    if (isTaking && userId === myUserId) return;
    if (userId) return openCard(params, seatIndex, userId);

    const seat = room.seatsArray.find((one) => one.seatIndex === seatIndex);
    const isOwner = String(room.ownerId) === myUserId;
    // The owner's seat does nothing for others. This comes before the lock check, so nobody is
    // offered to request it.
    if (!seat || (seatIndex === OWNER_SEAT_INDEX && !isOwner)) return;
    if (seat.isLocked && !canSitOnLockedSeat) return offerRequest(room._id, seatIndex);

    // On these seats a moderator skips the sheet and sits down directly: the owner on the owner
    // seat, others on the super seat.
    const isRestricted = seatIndex === OWNER_SEAT_INDEX || (seatIndex === SUPER_SEAT_INDEX && !isOwner);
    if (isModerator && !isRestricted) return params.setEmptySeatModalIndex(seatIndex);

    if (isTaking || mySeat?.seatIndex === seatIndex) return;
    isTaking = true;
    // `takeSeatAtOnce` shows its own errors and never rejects, so the flag is cleared after a
    // failure too. A rejection here would block sitting down for good.
    await takeSeatAtOnce({ roomId: room._id, seatIndex, myUserId });
    isTaking = false;
  }

  return { handleSeatPress, ...createModerationActions(latest) };
}

/**
 * The user must be set before the fetch starts, because the fetched record is used only if that
 * user's card is still open. Known and anonymous users are not fetched.
 */
function openCard(params: SeatActionsParams, seatIndex: number, userId: string): void {
  const known = params.identityByUserId[userId];
  const isAnonymous = isShownAnonymously(params, userId, known);
  params.setSelectedSeatIndex(seatIndex);
  params.setSelectedUser(cardOf(userId, known, isAnonymous));
  if (!known && !isAnonymous) void fetchSelectedUser(userId);
}

/**
 * An anonymous id, flag or name is enough. For the user's own card the current room settings count
 * too, even if the cached record still shows the real name.
 */
function isShownAnonymously(params: SeatActionsParams, userId: string, known?: UserIdentity): boolean {
  if (isAnonymousId(userId) || known?.isAnonymous) return true;
  if (known?.displayName === 'Anonymous' || known?.username === 'Anonymous') return true;
  return userId === params.myUserId && (params.isMyAnonymous || !!params.myIdentities?.[0]?.isAnonymous);
}

function cardOf(userId: string, known: UserIdentity | undefined, isAnonymous: boolean): UserIdentity {
  if (known && !isAnonymous) return known;
  if (!isAnonymous) return unknownUser(userId, { username: 'user', displayName: 'Guest', isAnonymous });
  const nobody = { username: 'Anonymous', displayName: 'Anonymous', isAnonymous };
  // Names and picture are replaced, but the rest of a known record, such as its levels, stays.
  // Without a record the card starts from the lowest levels.
  return known ? { ...known, ...nobody, avatarUrl: null } : unknownUser(userId, nobody);
}

/**
 * Seat indices start at 0 and labels at 1: index 2 becomes Seat #3. The two special seats are
 * named instead.
 */
const labelOf = (seatIndex: number) => {
  if (seatIndex === OWNER_SEAT_INDEX) return 'the Owner Seat';
  return seatIndex === SUPER_SEAT_INDEX ? 'the Host seat' : `Seat #${seatIndex + 1}`;
};

function offerRequest(roomId: string, seatIndex: number): void {
  const label = labelOf(seatIndex);
  // Handles its own failure, because the dialog button does not wait for it and a rejection would
  // go unhandled.
  const request = async () => {
    try {
      await raiseHand(roomId, seatIndex);
      AppAlert.alert('Request Sent', `Your request to take ${label} has been sent to the room hosts.`);
    } catch (error) {
      const message = failureText(error, 'Could not send seat request.');
      AppAlert.alert('Request Failed', message);
    }
  };
  AppAlert.alert('Seat Locked', `Would you like to request to sit in ${label}?`, [
    { text: 'Cancel', style: 'cancel' },
    { text: 'Request Seat', onPress: () => void request() },
  ]);
}
