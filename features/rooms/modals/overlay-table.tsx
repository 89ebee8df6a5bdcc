// Overlays above the room and its open sheet. Each entry decides when it shows, and which props it gets.
import { type ComponentProps, useState } from 'react';
import { openRoom } from '@/features/room-session/open-room';
import { useHunterStore } from '@/features/rooms/hunter';
import { invalidateWallet } from '@/hooks/use-wallet';
import { usePressIsUrgent } from '@/lib/urgent-press';
import type { GameInvite } from '@/shared/wire/table-games';
import { useRoomStore } from '@/store/room.store';
import { onDemand } from '@/ui/on-demand';
import { useBottomInset } from '@/ui/safe-insets';
import { acceptSeatInvitation, declineSeatInvitation } from '../handlers/accept-invitation';
import { hideLuckyWin, hideModerationNotice, showLuckyWin, useRoomModalsStore } from '../room-modals.store';
import { ModerationNoticeModal } from '../seat-sheets/moderation-notice';
import { SeatInvitationModal } from '../seat-sheets/seat-invitation';
import { isGameOfChance, openInvitedTable } from './games';
import { type SheetProps, sheet, type WiredSheet } from './sheet';

const { setActiveLeaderboardResult, setActiveSuperRocketRain, setActiveTakeover } = useRoomStore.getState();
const { setRoomLevelUpEvent, setSeatInvitation } = useRoomStore.getState();

const FIRST_MILESTONE = 60_000_000;

const GiftComboButton = onDemand(() =>
  import('@/features/gifts/gift-combo-button').then((code) => code.GiftComboButton),
);
const LuckyWin = onDemand(() =>
  import('@/features/gifts/lucky-gift-win-modal').then((code) => code.LuckyGiftWinModal),
);

/** The overlays that are loaded ahead of time, once the room has settled. */
export const likelyOverlays = [GiftComboButton, LuckyWin];

/** Places the combo button within reach of the thumb, above the gift button. */
function PlacedCombo(props: Omit<ComponentProps<typeof GiftComboButton>, 'bottom' | 'right'>) {
  return <GiftComboButton {...props} bottom={useBottomInset(16) + 84} right={92} />;
}

const ChestOpening = onDemand(() =>
  import('@/features/room-chest/hunter-chest-opening-animation').then(
    (code) => code.HunterChestOpeningAnimation,
  ),
);

/** Waits until no sheet covers it: the user should see what they have won. */
function OpenedChest() {
  const isVisible = useHunterStore((s) => s.isAnimationVisible);
  const { setAnimationVisible } = useHunterStore.getState();
  const isCovered = useRoomModalsStore((s) => s.activeSheet !== null);
  const [isPlaying, setPlaying] = useState(false);
  // A sheet that opens later doesn't stop it, or it would begin again.
  const isWanted = isVisible && (isPlaying || !isCovered);
  if (isPlaying !== isWanted) setPlaying(isWanted);
  return isWanted && <ChestOpening onDismiss={() => setAnimationVisible(false)} />;
}

const forgetInvite = () => useRoomModalsStore.setState({ gameInvite: null });

/** Hides an overlay while a game of chance is open. Gold is at stake there, and the next tap may decide about it. */
const outsideGamesOfChance = (Overlay: WiredSheet): WiredSheet =>
  function OutsideGamesOfChance(props: SheetProps) {
    return !isGameOfChance(props.host.opened.game) && <Overlay {...props} />;
  };

/** Hides an overlay that opens by itself while it would cover "Cash Out". */
const notOverCashOut = (Overlay: WiredSheet): WiredSheet =>
  function NotOverCashOut(props: SheetProps) {
    return !usePressIsUrgent() && <Overlay {...props} />;
  };

export const roomOverlays: Record<string, WiredSheet> = {
  roomLevelUp: notOverCashOut(
    sheet(
      onDemand(() =>
        import('@/features/room-administration/level-up-modal').then((code) => code.RoomLevelUpModal),
      ),
      ({ news: { roomLevelUpEvent: event } }) => event && { event, onClose: () => setRoomLevelUpEvent(null) },
    ),
  ),
  seatInvitation: notOverCashOut(
    sheet(SeatInvitationModal, ({ room, myUserId, news: { seatInvitation } }) =>
      seatInvitation?.roomId === room._id
        ? {
            invitation: seatInvitation,
            onAccept: (seatIndex) => acceptSeatInvitation(room, myUserId ?? '', seatIndex),
            onDecline: () => declineSeatInvitation(room._id),
            onClose: () => setSeatInvitation(null),
          }
        : null,
    ),
  ),
  chestOpening: OpenedChest,
  rocketLeaderboard: outsideGamesOfChance(
    sheet(
      onDemand(() =>
        import('@/features/rockets/rocket-leaderboard-modal').then((code) => code.RocketLeaderboardModal),
      ),
      ({ news: { activeLeaderboardResult: result } }) =>
        result && {
          result,
          onClose() {
            setActiveLeaderboardResult(null);
            invalidateWallet();
          },
        },
      // The key of the launch, so that each launch gets a fresh leaderboard.
      ({ news: { activeLeaderboardResult: result } }) => String(result?.effectSeq ?? result?.tier),
    ),
  ),
  /** Announces in every room that a rocket has reached the last tier. */
  appTakeover: sheet(
    onDemand(() =>
      import('@/features/rockets/global-app-takeover-banner').then((code) => code.GlobalAppTakeoverBanner),
    ),
    ({ roomId: here, news: { activeTakeover } }) =>
      activeTakeover?.roomId
        ? {
            payload: activeTakeover,
            onJoinRoom: (roomId: string) => roomId !== here && openRoom(roomId),
            onDismiss: () => setActiveTakeover(null),
          }
        : null,
  ),
  gameInvite: sheet(
    onDemand(() => import('@/features/game-invites/game-invite-modal').then((code) => code.GameInviteModal)),
    ({ opened: { gameInvite } }) =>
      gameInvite && {
        invite: gameInvite,
        onAccept(invite: GameInvite) {
          forgetInvite();
          openInvitedTable(invite);
        },
        onDecline: forgetInvite,
      },
  ),
  giftCombo: sheet(
    PlacedCombo,
    ({ opened: { giftCombo } }) =>
      giftCombo && {
        seed: giftCombo,
        // Closes only this combo, because a newer one may have replaced it.
        onEnd: () =>
          useRoomModalsStore.setState((held) =>
            held.giftCombo?.id === giftCombo.id ? { giftCombo: null } : held,
          ),
        onLuckyResult: showLuckyWin,
      },
    ({ opened }) => opened.giftCombo?.id,
  ),
  luckyWin: outsideGamesOfChance(
    sheet(LuckyWin, ({ opened: { luckyWin } }) => luckyWin && { result: luckyWin, onClose: hideLuckyWin }),
  ),
  /** The rain of gold bags that the user can catch after launching a super rocket. */
  superRocketRain: sheet(
    onDemand(() =>
      import('@/features/rockets/super-rocket-launch-modal').then((code) => code.SuperRocketLaunchModal),
    ),
    ({ roomId, news: { activeSuperRocketRain: rain } }) =>
      rain && {
        roomId,
        milestone: rain.milestone ?? FIRST_MILESTONE,
        totalRains: rain.totalRains ?? 1,
        onClose: () => setActiveSuperRocketRain(null),
      },
  ),

  moderationNotice: sheet(
    ModerationNoticeModal,
    ({ opened: { moderationNotice } }) =>
      moderationNotice && { ...moderationNotice, onClose: hideModerationNotice },
  ),
};
