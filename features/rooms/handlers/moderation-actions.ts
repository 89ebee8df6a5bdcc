// What the card of a user in a room can do to that user. Seats change when the room's events say so.
import type { RefObject } from 'react';
import { AppAlert } from '@/lib/alert';
import { failureText } from '@/lib/server-error';
import { seatUserId } from '@/shared/seat-user-id';
import { useRoomStore } from '@/store/room.store';
import {
  banFromRoom,
  kickFromSeat,
  kickUserFromRoom,
  leaveSeat,
  setModerator,
  setRoomAdmin,
  setSeatLock,
  setSeatMute,
  tempBanUser,
  tempMuteUser,
} from '../api';
import { showModerationNotice, useRoomModalsStore } from '../room-modals.store';
import { isModerationRefusal } from './moderation-messages';
import type { SeatActionsParams } from './seat-params';
import { changeSeatAtOnce } from './seat-take';

export interface ModerationHandlers {
  handleMuteSeatToggle: () => Promise<void>;
  handleLockSeatToggle: () => Promise<void>;
  handleKickSeat: () => Promise<void>;
  handleKickFromRoom: (targetUserId: string) => Promise<void>;
  handleBanUser: (targetUserId: string) => Promise<void>;
  handleTempBanUser: (targetUserId: string, durationDays: number) => Promise<void>;
  handleTempMuteUser: (targetUserId: string, durationMinutes: number) => Promise<void>;
  handlePromoteToggle: () => Promise<void>;
  handleLeaveSeat: () => Promise<void>;
}

const REASON = 'Admin moderation from room';
const FOREVER_DAYS = 3650;

/**
 * Days may be fractions: 0.5 gives "720 minutes", 1 gives "1 day", 7 gives "7 days", and 3650 or
 * more gives "permanently".
 */
function banDuration(days: number): string {
  if (days >= FOREVER_DAYS) return 'permanently';
  if (days < 1) return `${Math.round(days * 1440)} minutes`;
  return `${days} day${days > 1 ? 's' : ''}`;
}

/**
 * Rounds to the nearest whole unit, so 90 minutes read as "2 hour(s)" and 1440 as "1 day(s)".
 * Below 60 the minutes stand as they are.
 */
function muteDuration(minutes: number): string {
  if (minutes >= 1440) return `${Math.round(minutes / 1440)} day(s)`;
  return minutes >= 60 ? `${Math.round(minutes / 60)} hour(s)` : `${minutes} minutes`;
}

/**
 * The title and message only serve errors that are not refusals. A refusal goes to the notice as
 * the error itself, which carries the code.
 */
function report(error: unknown, title: string, message: string): void {
  if (isModerationRefusal(error)) showModerationNotice(error);
  else AppAlert.alert(title, message);
}

/** No event of the room tells of its moderators. */
function noteModerator(roomId: string, userId: string, isModerator: boolean): void {
  const { room, patchRoom } = useRoomStore.getState();
  // The user may have gone to another room while the request was running, and that room must not
  // get this change.
  if (room?._id !== roomId) return;
  // The user is taken out first in both cases, so promoting somebody who is already listed does
  // not list them twice.
  const others = (room.moderators ?? []).filter((entry) => seatUserId({ userId: entry }) !== userId);
  patchRoom({ moderators: isModerator ? [...others, userId] : others });
}

/**
 * The handlers read latest.current when they are pressed, not when they are created. What must
 * stay the same across an await, such as the room or the target, is copied into a local before it.
 */
export function createModerationActions(latest: Readonly<RefObject<SeatActionsParams>>): ModerationHandlers {
  /** Closes the card that is open now: by the time of the answer it may be somebody else's. */
  const cardInHand = () => {
    // Called before the request, to remember whose card is open. The function it returns is called
    // after the answer and compares that user with the one in the store. If the moderator has
    // opened another card by then, it stays open.
    const userId = latest.current.selectedUser?.userId;
    return () => {
      if (useRoomModalsStore.getState().selectedUser?.userId !== userId) return;
      latest.current.setSelectedSeatIndex(null);
      latest.current.setSelectedUser(null);
    };
  };

  /** Closes the card whatever comes of it. */
  async function actOnSeat(action: () => Promise<unknown>, fallback: string): Promise<void> {
    const closeCard = cardInHand();
    try {
      await action();
    } catch (error) {
      // The error ends here, so callers of actOnSeat never see a failure, and the card closes
      // after it as well.
      report(error, 'Action Failed', failureText(error, fallback));
    }
    closeCard();
  }

  const toggleSeat = async (
    field: 'isMuted' | 'isLocked',
    send: (roomId: string, seatIndex: number, isOn: boolean) => Promise<unknown>,
    fallback: string,
  ) => {
    const { room, selectedSeatIndex } = latest.current;
    // Looks the seat up in the latest list, so the request asks for the opposite of its current
    // state. Without a room or a matching seat nothing is sent, and the card stays open.
    const seat = room?.seatsArray.find(({ seatIndex }) => seatIndex === selectedSeatIndex);
    if (room && seat) await actOnSeat(() => send(room._id, seat.seatIndex, !seat[field]), fallback);
  };

  // For success only. The message appears even if another card is open by now; only the closing
  // depends on that. The room is then fetched again.
  function finish(closeCard: () => void, title: string, message: string): void {
    AppAlert.alert(title, message);
    closeCard();
    latest.current.refetchRoom();
  }

  /** Leaves the card open when it fails. */
  async function removeFromRoom(
    action: (roomId: string) => Promise<unknown>,
    [title, message, fallback]: [title: string, message: string, fallback: string],
  ): Promise<void> {
    const { room } = latest.current;
    if (!room) return;
    const closeCard = cardInHand();
    try {
      await action(room._id);
      finish(closeCard, title, message);
    } catch (error) {
      report(error, 'Error', failureText(error, fallback));
    }
  }

  return {
    handleMuteSeatToggle: () => toggleSeat('isMuted', setSeatMute, 'Could not change seat mute.'),
    handleLockSeatToggle: () => toggleSeat('isLocked', setSeatLock, 'Could not change seat lock.'),

    async handleKickSeat() {
      const { room, selectedSeatIndex } = latest.current;
      // Compares with null because index 0 is a seat too.
      if (room && selectedSeatIndex !== null)
        await actOnSeat(() => kickFromSeat(room._id, selectedSeatIndex), 'Could not unseat user.');
    },

    async handlePromoteToggle() {
      const { room, selectedUser } = latest.current;
      if (!room || !selectedUser) return;
      const { userId } = selectedUser;
      const isIn = (entries: unknown[] | undefined) =>
        !!entries?.some((entry) => seatUserId({ userId: entry }) === userId);
      // Both roles are read before the first request, so a change of the room in between cannot
      // turn the second step around.
      const [isAdmin, isModerator] = [isIn(room.admins), isIn(room.moderators)];
      // To the one who looks at the card it is one role, whichever list it comes from.
      const change = async () => {
        // With neither role, the user becomes a moderator. An admin loses that role and nothing
        // else is sent. A moderator loses that one. Somebody in both lists takes two requests, one
        // for each. If one fails, the steps after it are skipped, including the note in the store.
        if (isAdmin) await setRoomAdmin(room._id, userId, false);
        if (isModerator || !isAdmin) await setModerator(room._id, userId, !isModerator);
        noteModerator(room._id, userId, !isAdmin && !isModerator);
      };
      await actOnSeat(change, 'Could not update room admin.');
    },

    handleKickFromRoom: (targetUserId) =>
      removeFromRoom(
        (roomId) => kickUserFromRoom(roomId, targetUserId),
        [
          'User Kicked',
          'User has been kicked and cannot rejoin this room for 5 minutes.',
          'Failed to kick user.',
        ],
      ),

    handleBanUser: (targetUserId) =>
      removeFromRoom(
        (roomId) => banFromRoom(roomId, targetUserId),
        ['User Banned', 'User has been permanently banned from this room.', 'Failed to ban user.'],
      ),

    async handleTempBanUser(targetUserId, durationDays) {
      const { isAppAdmin, room } = latest.current;
      const closeCard = cardInHand();
      // A room knows no end of a ban, so none is promised.
      const banHere = async () => {
        // False means that there is no room to ban from. A failed request throws instead, so the
        // callers have to deal with both.
        if (!room) return false;
        await banFromRoom(room._id, targetUserId);
        finish(closeCard, 'Moderation Action', 'User banned from this room.');
        return true;
      };
      try {
        // An app admin bans for the given time through tempBanUser. Anybody else bans from this
        // room, and the duration is not used.
        if (isAppAdmin) {
          await tempBanUser(targetUserId, durationDays, REASON);
          finish(closeCard, 'Moderation Action', `User banned ${banDuration(durationDays)}.`);
        } else if (!(await banHere())) AppAlert.alert('Error', 'Failed to ban user.');
      } catch (error) {
        // After an error that is not a refusal, the ban from the room is tried before anything is
        // reported. If that fails too, its own error is dropped and the first one is shown. A
        // refusal is final and goes straight to the notice.
        const isDone = !isModerationRefusal(error) && (await banHere().catch(() => false));
        if (!isDone) report(error, 'Error', failureText(error, 'Failed to ban user.'));
      }
    },

    async handleTempMuteUser(targetUserId, durationMinutes) {
      const { isAppAdmin, room, selectedSeatIndex } = latest.current;
      const closeCard = cardInHand();
      try {
        if (isAppAdmin) {
          await tempMuteUser(targetUserId, durationMinutes, REASON);
          finish(closeCard, 'Moderation Action', `User muted for ${muteDuration(durationMinutes)}.`);
        } else if (room && selectedSeatIndex !== null) {
          // Without app admin rights only the seat can be muted, so the duration is not used and
          // the message names none. This sends true rather than toggling, so a seat that is
          // already muted stays muted.
          await setSeatMute(room._id, selectedSeatIndex, true);
          finish(closeCard, 'Moderation Action', 'Seat muted.');
        } else AppAlert.alert('Error', 'Failed to mute user.');
      } catch (error) {
        report(error, 'Error', failureText(error, 'Failed to mute user.'));
      }
    },

    async handleLeaveSeat() {
      const { room, myUserId } = latest.current;
      if (!room) return;
      const closeCard = cardInHand();
      // Shows the seat as empty before the server answers. Without a user id there is nothing to
      // vacate, but the request still goes out.
      const change = changeSeatAtOnce((store) => myUserId && store.optimisticVacateSeat(myUserId));
      try {
        await leaveSeat(room._id);
      } catch (error) {
        // Brings the old state back only if nothing has overtaken the change; otherwise the seats
        // stay as they are now.
        if (!change.isOvertaken()) change.takeBack();
        // Only a refusal is explained to the user. Other failures show no message, and the card
        // closes in either case.
        if (isModerationRefusal(error)) showModerationNotice(error);
      }
      closeCard();
    },
  };
}
