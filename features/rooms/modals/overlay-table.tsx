// What may lie over the room and over its open sheet. Each entry says when it is there, and what it is given.
import { openRoom } from '@/features/room-session/open-room';
import { invalidateWallet } from '@/hooks/use-wallet';
import type { GameInvite } from '@/shared/wire/table-games';
import { onDemand } from '@/ui/on-demand';
import { acceptSeatInvitation } from '../handlers/accept-invitation';
import { hideModerationNotice, roomModalSetters } from '../room-modals.store';
import { ModerationNoticeModal } from '../seat-sheets/moderation-notice';
import { SeatInvitationModal } from '../seat-sheets/seat-invitation';
import { type RoomSheet, sheet } from './sheet';

const FIRST_MILESTONE = 60_000_000;
/** Between the combo button and the right edge. */
const COMBO_RIGHT = 92;

const GiftComboButton = onDemand(() =>
  import('@/features/gifts/gift-combo-button').then((code) => code.GiftComboButton),
);

/** Fetched ahead, once the room has settled. */
export const likelyOverlays = [GiftComboButton];

export const roomOverlays: Record<string, RoomSheet> = {
  roomLevelUp: sheet(
    onDemand(() =>
      import('@/features/room-administration/level-up-modal').then((code) => code.RoomLevelUpModal),
    ),
    ({ roomLevelUpEvent, setRoomLevelUpEvent }) =>
      roomLevelUpEvent && { event: roomLevelUpEvent, onClose: () => setRoomLevelUpEvent(null) },
  ),
  seatInvitation: sheet(SeatInvitationModal, ({ room, myUserId, seatInvitation, setSeatInvitation }) =>
    seatInvitation?.roomId === room._id
      ? {
          invitation: seatInvitation,
          onAccept: (seatIndex) => acceptSeatInvitation(room, myUserId ?? '', seatIndex),
          onDecline: () => setSeatInvitation(null),
        }
      : null,
  ),
  blindDate: sheet(
    onDemand(() => import('@/features/blind-date/blind-date-sheet').then((code) => code.BlindDateSheet)),
    ({ isBlindDateOpen, setBlindDateOpen }) =>
      isBlindDateOpen ? { onClose: () => setBlindDateOpen(false) } : null,
  ),

  chestOpening: sheet(
    onDemand(() =>
      import('@/features/room-chest/hunter-chest-opening-animation').then(
        (code) => code.HunterChestOpeningAnimation,
      ),
    ),
    ({ isHunterAnimationVisible, setHunterAnimationVisible }) =>
      isHunterAnimationVisible ? { onDismiss: () => setHunterAnimationVisible(false) } : null,
  ),
  rocketLeaderboard: sheet(
    onDemand(() =>
      import('@/features/rockets/rocket-leaderboard-modal').then((code) => code.RocketLeaderboardModal),
    ),
    ({ activeLeaderboardResult, setActiveLeaderboardResult }) =>
      activeLeaderboardResult && {
        result: activeLeaderboardResult,
        onClose() {
          setActiveLeaderboardResult(null);
          invalidateWallet();
        },
      },
    // Each launch has a board of its own.
    ({ activeLeaderboardResult: result }) => String(result?.effectSeq ?? result?.tier),
  ),
  appTakeover: sheet(
    onDemand(() =>
      import('@/features/rockets/global-app-takeover-banner').then((code) => code.GlobalAppTakeoverBanner),
    ),
    ({ activeTakeover, setActiveTakeover, room }) =>
      activeTakeover?.roomId
        ? {
            payload: activeTakeover,
            onJoinRoom: (roomId: string) => roomId !== room._id && openRoom(roomId),
            onDismiss: () => setActiveTakeover(null),
          }
        : null,
  ),
  gameInvite: sheet(
    onDemand(() => import('@/features/game-invites/game-invite-modal').then((code) => code.GameInviteModal)),
    ({ modals, handleOpenGameFromCarousel, dismissGameInvite }) =>
      modals.incomingGameInvite && {
        invite: modals.incomingGameInvite,
        onAccept(invite: GameInvite) {
          dismissGameInvite();
          handleOpenGameFromCarousel(invite);
        },
        onDecline: dismissGameInvite,
      },
  ),
  giftCombo: sheet(
    GiftComboButton,
    ({ modals: { giftCombo }, stackOffsets }) =>
      giftCombo && {
        seed: giftCombo,
        bottom: stackOffsets.rocketBottom,
        right: COMBO_RIGHT,
        // A newer combo stays.
        onEnd: () => roomModalSetters.setGiftCombo((held) => (held?.id === giftCombo.id ? null : held)),
        onLuckyResult: roomModalSetters.setLuckyWinModalResult,
      },
    ({ modals }) => modals.giftCombo?.id,
  ),
  superRocketRain: sheet(
    onDemand(() =>
      import('@/features/rockets/super-rocket-launch-modal').then((code) => code.SuperRocketLaunchModal),
    ),
    ({ room, activeSuperRocketRain, setActiveSuperRocketRain }) =>
      activeSuperRocketRain && {
        roomId: room._id,
        milestone: activeSuperRocketRain.milestone ?? FIRST_MILESTONE,
        totalRains: activeSuperRocketRain.totalRains ?? 1,
        onClose: () => setActiveSuperRocketRain(null),
      },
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
