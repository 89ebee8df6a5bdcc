import { seatUserId } from '@/shared/seat-user-id';
import type { UserIdentity } from '@/shared/wire/identity';
import { fetchSelectedUser, unknownUser } from '../handlers/selected-user';
import type { SheetHost } from './sheet';

const isListed = (entries: unknown[] | undefined, userId: string) =>
  !!entries?.some((entry) => seatUserId({ userId: entry }) === userId);

/** What the room tells the card of a user: who both are here, and what the viewer may do. */
export function cardOf(host: SheetHost) {
  const { room, selectedUser: user } = host;
  if (!user) return null;
  return {
    user,
    roomId: room._id,
    // Who has left the seat meanwhile must not be answered for by whoever sits there now.
    seat: seatUserId(host.selectedSeat) === user.userId ? host.selectedSeat : null,
    roomOwnerId: String(room.ownerId),
    isHost: host.isOwner,
    isModerator: host.isModerator,
    isAppAdmin: host.isAppAdmin,
    isSelf: user.userId === host.myUserId,
    isTargetModerator: isListed(room.moderators, user.userId) || isListed(room.admins, user.userId),
    isMicMuted: host.isMicMuted,
    viewerCanModerate: room.viewerCanModerate,
    onSendGift: host.handleOpenGiftForUser,
    onMention: host.handleMentionUser,
    onPrivateMessage: host.handlePrivateMessage,
    onMuteSeatToggle: host.handleMuteSeatToggle,
    onKickSeat: host.handleKickSeat,
    onKickFromRoom: host.handleKickFromRoom,
    onBanFromRoom: host.handleBanUser,
    onPromoteToggle: host.handlePromoteToggle,
    onLeaveSeat: host.handleLeaveSeat,
    onMicToggle: host.toggleMic,
    onClose: host.handleCloseUserProfile,
  };
}

/** Opens the card of somebody who may be long gone, with what a list knows of them. */
export function openCard(
  host: SheetHost,
  { userId, ...names }: Pick<UserIdentity, 'userId'> & Partial<UserIdentity>,
) {
  const seat = host.room.seatsArray?.find((one) => seatUserId(one) === userId);
  const member = host.allMembersList.find((one) => one.userId === userId);
  host.setSelectedSeatIndex(seat?.seatIndex ?? null);
  host.setSelectedUser(member ?? unknownUser(userId, names));
  if (!member) void fetchSelectedUser(userId);
}
