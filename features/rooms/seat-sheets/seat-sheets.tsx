// The sheets about seats and about who sits on them, each drawn while it is open.
import { useShallow } from 'zustand/react/shallow';
import { seatUserId } from '@/shared/seat-user-id';
import { approveRaisedHand, declineSeatRequest } from '../api';
import { acceptSeatInvitation } from '../handlers/accept-invitation';
import type { RoomModalsProps } from '../modals/room-modals-props';
import { SafeComponentErrorBoundary } from '../modals/safe-component-error-boundary';
import { hideModerationNotice, roomModalSetters, useRoomModalsStore } from '../room-modals.store';
import { SeatActionModal } from './empty-seat-sheet';
import { ModerationNoticeModal } from './moderation-notice';
import { SeatInvitationModal } from './seat-invitation';
import { SeatRequestQueueModal } from './seat-request-queue';
import { UserProfilePopoutModal } from './user-card';

export function SeatSheets(host: RoomModalsProps) {
  const { room, myUserId, selectedUser, emptySeatModalIndex, seatInvitation } = host;
  const isQueueOpen = useRoomModalsStore((s) => s.seatQueueModalVisible);
  const notice = useRoomModalsStore(
    useShallow((s) => ({
      visible: s.moderationNoticeVisible,
      code: s.moderationNoticeCode,
      message: s.moderationNoticeMessage,
    })),
  );
  // Who has left the seat meanwhile must not be answered for by whoever sits there now.
  const heldSeat = seatUserId(host.selectedSeat) === selectedUser?.userId ? host.selectedSeat : null;
  const isListed = (entries: unknown[] | undefined, userId: string) =>
    !!entries?.some((entry) => seatUserId({ userId: entry }) === userId);

  return (
    <>
      {isQueueOpen && (
        <SeatRequestQueueModal
          visible
          room={room}
          userMap={host.identityByUserId}
          onApprove={(userId, seatIndex) => approveRaisedHand(room._id, userId, seatIndex)}
          onDecline={(userId) => declineSeatRequest(room._id, userId)}
          onClose={() => roomModalSetters.setSeatQueueModalVisible(false)}
        />
      )}
      {emptySeatModalIndex !== null && !host.membersModalVisible && (
        <EmptySeat {...host} seatIndex={emptySeatModalIndex} />
      )}
      {selectedUser && (
        <SafeComponentErrorBoundary name="UserProfilePopout" onError={host.handleCloseUserProfile}>
          <UserProfilePopoutModal
            visible
            user={selectedUser}
            seat={heldSeat}
            roomOwnerId={String(room.ownerId)}
            isHost={host.isOwner}
            isModerator={host.isModerator}
            isAppAdmin={host.isAppAdmin}
            isSelf={selectedUser.userId === myUserId}
            isTargetModerator={
              isListed(room.moderators, selectedUser.userId) || isListed(room.admins, selectedUser.userId)
            }
            isMicMuted={host.isMicMuted}
            viewerCanModerate={room.viewerCanModerate}
            onSendGift={host.handleOpenGiftForUser}
            onMention={host.handleMentionUser}
            onPrivateMessage={host.handlePrivateMessage}
            onMuteSeatToggle={host.handleMuteSeatToggle}
            onKickSeat={host.handleKickSeat}
            onKickFromRoom={host.handleKickFromRoom}
            onBanFromRoom={host.handleBanUser}
            onPromoteToggle={host.handlePromoteToggle}
            onLeaveSeat={host.handleLeaveSeat}
            onMicToggle={host.toggleMic}
            onClose={host.handleCloseUserProfile}
          />
        </SafeComponentErrorBoundary>
      )}
      <SeatInvitationModal
        visible={seatInvitation?.roomId === room._id}
        invitation={seatInvitation}
        onAccept={(seatIndex) => acceptSeatInvitation(room, myUserId ?? '', seatIndex)}
        onDecline={() => host.setSeatInvitation(null)}
      />
      <ModerationNoticeModal {...notice} onClose={hideModerationNotice} />
    </>
  );
}

function EmptySeat({ seatIndex, ...host }: RoomModalsProps & { seatIndex: number }) {
  const seat = host.room.seatsArray?.find((one) => one.seatIndex === seatIndex);
  return (
    <SeatActionModal
      visible
      seatIndex={seatIndex}
      isLocked={!!seat?.isLocked}
      isMuted={!!seat?.isMuted}
      canTakeSeat={(host.canSitOnLockedSeat || !seat?.isLocked) && host.mySeat?.seatIndex !== seatIndex}
      isAlreadySeated={!!host.mySeat}
      onTakeSeat={host.handleTakeEmptySeat}
      onToggleLock={host.handleToggleEmptySeatLock}
      onToggleMute={host.handleToggleEmptySeatMute}
      onInvite={host.handleOpenMembersModal}
      onClose={host.handleCloseEmptySeatModal}
    />
  );
}
