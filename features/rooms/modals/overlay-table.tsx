// What may lie over the room and over its open sheet. Each entry says when it is there, and what it is given.
import { acceptSeatInvitation } from '../handlers/accept-invitation';
import { hideModerationNotice } from '../room-modals.store';
import { ModerationNoticeModal } from '../seat-sheets/moderation-notice';
import { SeatInvitationModal } from '../seat-sheets/seat-invitation';
import { type RoomSheet, sheet } from './sheet';

export const roomOverlays: Record<string, RoomSheet> = {
  seatInvitation: sheet(SeatInvitationModal, ({ room, myUserId, seatInvitation, setSeatInvitation }) =>
    seatInvitation?.roomId === room._id
      ? {
          invitation: seatInvitation,
          onAccept: (seatIndex) => acceptSeatInvitation(room, myUserId ?? '', seatIndex),
          onDecline: () => setSeatInvitation(null),
        }
      : null,
  ),
  moderationNotice: sheet(ModerationNoticeModal, ({ modals }) =>
    modals.moderationNoticeVisible
      ? {
          code: modals.moderationNoticeCode,
          message: modals.moderationNoticeMessage,
          onClose: hideModerationNotice,
        }
      : null,
  ),
};
