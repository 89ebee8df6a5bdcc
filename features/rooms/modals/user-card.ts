import { seatUserId } from '@/shared/seat-user-id';
import { mention } from '../chat/mention';
import {
  banFromThisRoom,
  kickFromThisRoom,
  toggleHelper,
  toggleSeatMute,
  unseat,
} from '../handlers/moderation';
import { standUp } from '../handlers/seat-take';
import { toggleMic } from '../handlers/sound-buttons';
import { writeTo } from '../handlers/user-card';
import { openRoomSheet } from '../room-modals.store';
import type { SheetHost } from './sheet';

const isListed = (entries: unknown[] | undefined, userId: string) =>
  !!entries?.some((entry) => seatUserId({ userId: entry }) === userId);

/** Data for the card of a user: who the user and the viewer are in this room, and what the viewer may do. */
export function userCard({ room, roomId, myUserId, opened, ...viewer }: SheetHost, onClose: () => void) {
  const { user, seatIndex } = opened;
  if (!user) return null;
  const { userId } = user;
  // Somebody else may have taken the seat since. Actions on the seat must not affect them.
  const seat = room.seatsArray.find((one) => one.seatIndex === seatIndex && seatUserId(one) === userId);
  return {
    user,
    roomId,
    seat,
    roomOwnerId: String(room.ownerId),
    isHost: viewer.isOwner,
    isModerator: viewer.isModerator,
    isAppAdmin: viewer.isAppAdmin,
    isSelf: userId === myUserId,
    isTargetModerator: isListed(room.moderators, userId) || isListed(room.admins, userId),
    isMicMuted: viewer.isMicClosed,
    viewerCanModerate: room.viewerCanModerate,
    onSendGift: (recipientId: string) => openRoomSheet('gifts', { recipientId, user }),
    onMention: mention,
    onPrivateMessage: writeTo,
    onMuteSeatToggle: seat && (() => toggleSeatMute(roomId, seat)),
    onKickSeat: seat && (() => unseat(roomId, seat)),
    onKickFromRoom: () => kickFromThisRoom(roomId, userId),
    onBanFromRoom: () => banFromThisRoom(roomId, userId),
    onPromoteToggle: () => toggleHelper(room, userId),
    onLeaveSeat: () => standUp(roomId),
    onMicToggle: toggleMic,
    onClose,
  };
}
