// The room's sheets, one entry for each key:
//
//   rocketModalVisible: sheet(
//     onDemand(() => import('@/features/rockets/room-rocket-modal').then((code) => code.RoomRocketModal)),
//     ({ room, rocketStatus }, onClose) => ({ roomId: room._id, rocketStatus, onClose }),
//   ),
//
// Its code is fetched when it is first opened, it is there only while it is open, and when it crashes it closes.
import { router } from 'expo-router';
import { chooseTeamBattle, enterRoomBattle } from '@/features/room-activities/begin-battle';
import { inviteToSeat } from '@/features/room-administration/invite-to-seat';
import { startWatching } from '@/features/room-watch/start-watching';
import { approveRaisedHand, declineSeatRequest } from '@/features/rooms/api';
import { openRoomSheet, roomModalSetters, type SheetKey } from '@/features/rooms/room-modals.store';
import { UserProfilePopoutModal } from '@/features/social/user-card';
import { invalidateWallet } from '@/hooks/use-wallet';
import { isAnonymousId } from '@/shared/anonymous-id';
import { onDemand } from '@/ui/on-demand';
import { EmojiQuickPicker } from '../chat/emoji-quick-picker';
import { openGame } from '../screen/games';
import { SeatActionModal } from '../seat-sheets/empty-seat-sheet';
import { SeatRequestQueueModal } from '../seat-sheets/seat-request-queue';
import { cardOf, openCard } from './card-of';
import { luckyGame, type SheetHost, type SheetTable, sheet, tableGame } from './sheet';

const RoomMoreMenuModal = onDemand(() =>
  import('@/features/room-tools/room-more-menu-modal').then((code) => code.RoomMoreMenuModal),
);

const LuckyGiftWinModal = onDemand(() =>
  import('@/features/gifts/lucky-gift-win-modal').then((code) => code.LuckyGiftWinModal),
);

const GiftDrawer = onDemand(() => import('@/features/gifts/gift-drawer').then((code) => code.GiftDrawer));

/** What most people open sooner or later: fetched ahead, once the room has settled. */
export const likelySheets = [GiftDrawer, LuckyGiftWinModal, RoomMoreMenuModal];

const opening = (key: SheetKey) => () => void openRoomSheet(key);

/** A pocket has moved gold. */
function afterPocket({ refetchRoom }: SheetHost): void {
  invalidateWallet();
  void refetchRoom();
}

/** Made once: the sheet draws anew only for what has changed. */
const whereNewOwnersGo = {
  onOpenTheme: opening('themeSelectorModalVisible'),
  onOpenSettings: opening('settingsModalVisible'),
  onOpenInviteFriends: opening('inviteFriendsVisible'),
};

/** Null: drawn by the table of overlays, over whatever sheet is open. */
export const roomSheets: SheetTable = {
  moreMenuVisible: sheet(RoomMoreMenuModal, ({ room, isModerator, isOwner, canWatch }, onClose) => ({
    roomId: room._id,
    roomName: room.roomName,
    isOwnerOrAdmin: isModerator,
    isHost: isOwner,
    canWatch,
    onOpenMusic: opening('musicModalVisible'),
    onOpenTheme: opening('themeSelectorModalVisible'),
    onOpenGames: opening('gamesHubModalVisible'),
    onOpenLuckyPocket: opening('luckyPocketModalVisible'),
    onOpenWatch: opening('watchPickerVisible'),
    onOpenDailyTasks: opening('dailyRoomTasksModalVisible'),
    onOpenDerizedTasks: opening('derizedTasksVisible'),
    onOpenGeniesBounty: isOwner ? opening('geniesBountyVisible') : undefined,
    onOpenInviteFriends: opening('inviteFriendsVisible'),
    onChatCleared: () => {},
    onClose,
  })),
  musicModalVisible: sheet(
    onDemand(() =>
      import('@/features/room-music/room-music-manager-modal').then((code) => code.RoomMusicManagerModal),
    ),
    ({ room, isModerator, refetchRoom }, onClose) => ({
      roomId: room._id,
      currentMusic: room.syncedMusic,
      isHostOrAdmin: isModerator,
      onSynced: refetchRoom,
      onClose,
    }),
  ),
  emojiPickerVisible: sheet(EmojiQuickPicker, (host) => ({
    onSelectEmoji: host.handleSelectReactionEmoji,
    onClose: host.handleCloseEmojiPicker,
  })),

  // Seats and people
  seatQueueModalVisible: sheet(SeatRequestQueueModal, ({ room, identityByUserId }, onClose) => ({
    room,
    userMap: identityByUserId,
    onApprove: (userId, seatIndex) => approveRaisedHand(room._id, userId, seatIndex),
    onDecline: (userId) => declineSeatRequest(room._id, userId),
    onClose,
  })),
  seatActionModalVisible: sheet(SeatActionModal, (host) => {
    const seatIndex = host.emptySeatModalIndex;
    const seat = host.room.seatsArray?.find((one) => one.seatIndex === seatIndex);
    return seatIndex === null
      ? null
      : {
          seatIndex,
          isLocked: !!seat?.isLocked,
          isMuted: !!seat?.isMuted,
          canTakeSeat: (host.canSitOnLockedSeat || !seat?.isLocked) && host.mySeat?.seatIndex !== seatIndex,
          isAlreadySeated: !!host.mySeat,
          onTakeSeat: host.handleTakeEmptySeat,
          onToggleLock: host.handleToggleEmptySeatLock,
          onToggleMute: host.handleToggleEmptySeatMute,
          onInvite: host.handleOpenMembersModal,
          onClose: host.handleCloseEmptySeatModal,
        };
  }),
  userProfileModalVisible: sheet(UserProfilePopoutModal, cardOf),
  membersModalVisible: sheet(
    onDemand(() =>
      import('@/features/room-administration/members-list-modal').then((code) => code.MembersListModal),
    ),
    (host, onClose) => ({
      room: host.room,
      members: host.roomMembers,
      seatedUserIds: host.seatedUserIds,
      currentUserId: host.myUserId,
      isOwner: host.isOwner,
      userMap: host.identityByUserId,
      onSelectUser: host.setSelectedUser,
      onInviteToSeat: (userId) => void inviteToSeat(host.room._id, userId),
      onUpdated: () => void host.refetchRoom(),
      onClose,
    }),
  ),
  inviteFriendsVisible: sheet(
    onDemand(() =>
      import('@/features/room-administration/invite-friends-modal').then((code) => code.InviteFriendsModal),
    ),
    ({ room }, onClose) => ({ roomId: room._id, onClose }),
  ),
  inRoomMessagesModalVisible: sheet(
    onDemand(() =>
      import('@/features/room-administration/messages-modal').then((code) => code.InRoomMessagesModal),
    ),
    ({ modals }, onClose) => ({
      initialThread: modals.inRoomMessagesTarget,
      onClose() {
        onClose();
        roomModalSetters.setInRoomMessagesTarget(null);
      },
    }),
  ),

  // The room itself
  settingsModalVisible: sheet(
    onDemand(() =>
      import('@/features/room-administration/room-settings-modal').then((code) => code.RoomSettingsModal),
    ),
    (host, onClose) => ({
      room: host.room,
      isOwner: host.isOwner,
      isRoomAdmin: host.isRoomAdmin,
      isOfficial: host.isFunctionalOfficial || host.isAppAdmin,
      canManage: host.isOwner || host.isAppAdmin,
      isModerator: host.isModerator,
      currentUserId: host.myUserId,
      inRoomUsers: host.roomMembers,
      onUpdated: () => void host.refetchRoom(),
      onClose,
    }),
  ),
  roomInfoModalVisible: sheet(
    onDemand(() =>
      import('@/features/room-administration/room-editor-modal').then((code) => code.RoomInfoModal),
    ),
    (host, onClose) => ({
      room: host.room,
      isOwner: host.isOwner,
      isModerator: host.isModerator,
      onUpdated: () => void host.refetchRoom(),
      onClose,
    }),
  ),
  roomInfoSheetVisible: sheet(
    onDemand(() =>
      import('@/features/room-administration/room-info-modal').then((code) => code.RoomInfoSheetModal),
    ),
    ({ room, isModerator }, onClose) => ({
      roomId: room._id,
      onOpenOwnerProfile(userId) {
        onClose();
        router.push(`/user/${encodeURIComponent(userId)}`);
      },
      onEdit: isModerator
        ? () => {
            onClose();
            openRoomSheet('roomInfoModalVisible');
          }
        : undefined,
      onClose,
    }),
  ),
  contributionPodiumVisible: sheet(
    onDemand(() =>
      import('@/features/room-administration/contribution-podium-modal').then(
        (code) => code.ContributionPodiumModal,
      ),
    ),
    (host, onClose) => ({
      roomId: host.room._id,
      onSelectUser({ userId, username, displayName, avatarUrl }) {
        if (isAnonymousId(userId)) return;
        onClose();
        openCard(host, { userId, username, displayName, avatarUrl });
      },
      onOpenRanking() {
        onClose();
        openRoomSheet('roomLeaderboardModalVisible');
      },
      onClose,
    }),
  ),
  roomLeaderboardModalVisible: sheet(
    onDemand(() =>
      import('@/features/room-administration/room-leaderboard-modal').then(
        (code) => code.RoomLeaderboardModal,
      ),
    ),
    ({ room }, onClose) => ({ roomId: room._id, onClose }),
  ),
  themeSelectorModalVisible: sheet(
    onDemand(() =>
      import('@/features/room-administration/theme-selector-modal').then(
        (code) => code.RoomThemeSelectorModal,
      ),
    ),
    (host, onClose) => ({
      room: host.room,
      isHostOrAdmin: host.isOwner || host.isRoomAdmin || host.isFunctionalOfficial,
      onThemeChanged: () => void host.refetchRoom(),
      onOpenStoreThemes: opening('storeThemesModalVisible'),
      onClose,
    }),
  ),
  storeThemesModalVisible: sheet(
    onDemand(() => import('@/features/store/store-modal').then((code) => code.StoreModal)),
    (_, onClose) => ({ initialCategory: 'room_theme' as const, onClose }),
  ),

  // Gifts, rockets and tasks
  giftDrawerVisible: sheet(GiftDrawer, (host) => ({
    recipients: host.giftRecipients,
    roomId: host.room._id,
    walletCoins: host.wallet.goldCoins,
    walletSuperCoins: host.wallet.superCoins,
    onClose: host.handleCloseGiftDrawer,
    onLuckyResult: roomModalSetters.setLuckyWinModalResult,
    onComboStart: roomModalSetters.setGiftCombo,
  })),
  luckyWinModalVisible: sheet(
    onDemand(() => import('@/features/gifts/lucky-gift-win-modal').then((code) => code.LuckyGiftWinModal)),
    ({ modals, handleCloseLuckyWinModal }) =>
      modals.luckyWinModalResult && {
        result: modals.luckyWinModalResult,
        onClose: handleCloseLuckyWinModal,
      },
  ),
  rocketModalVisible: sheet(
    onDemand(() => import('@/features/rockets/room-rocket-modal').then((code) => code.RoomRocketModal)),
    ({ room, rocketStatus }, onClose) => ({ roomId: room._id, rocketStatus, onClose }),
  ),
  superRocketModalVisible: sheet(
    onDemand(() => import('@/features/rockets/super-rocket-modal').then((code) => code.SuperRocketModal)),
    ({ room }, onClose) => ({ roomId: room._id, onClose }),
  ),
  dailyRoomTasksModalVisible: sheet(
    onDemand(() =>
      import('@/features/room-quests/daily-room-tasks-modal').then((code) => code.DailyRoomTasksModal),
    ),
    (_, onClose) => ({ onClose }),
  ),
  derizedTasksVisible: sheet(
    onDemand(() =>
      import('@/features/room-quests/derized-tasks-modal').then((code) => code.DerizedTasksModal),
    ),
    ({ room }, onClose) => ({ roomId: room._id, onClose, ...whereNewOwnersGo }),
  ),
  geniesBountyVisible: sheet(
    onDemand(() =>
      import('@/features/room-quests/genies-bounty-modal').then((code) => code.GeniesBountyModal),
    ),
    ({ room, isOwner }, onClose) => ({ roomId: room._id, isOwner, onClose }),
  ),

  // Things to do together
  luckyPocketModalVisible: sheet(
    onDemand(() =>
      import('@/features/room-pockets/lucky-pocket-modal').then((code) => code.LuckyPocketModal),
    ),
    (host, onClose) => ({
      roomId: host.room._id,
      walletCoins: host.wallet.goldCoins,
      onClose,
      onDropped: () => afterPocket(host),
    }),
  ),
  luckyPocketGrabModalVisible: sheet(
    onDemand(() =>
      import('@/features/room-pockets/lucky-pocket-grab-modal').then((code) => code.LuckyPocketGrabModal),
    ),
    (host, onClose) => ({
      pocket: host.activeLuckyPocket,
      roomId: host.room._id,
      currentUserId: host.myUserId,
      onClose,
      onGrabbedSuccess: () => afterPocket(host),
    }),
    (host) => host.activeLuckyPocket?.pocketId,
  ),
  watchPickerVisible: sheet(
    onDemand(() =>
      import('@/features/room-watch/youtube-picker-modal').then((code) => code.YouTubePickerModal),
    ),
    ({ room }, onClose) => ({
      roomId: room._id,
      onSelectVideo: (videoId) => void startWatching(room._id, videoId),
      onClose,
    }),
  ),
  hunterSheetVisible: sheet(
    onDemand(() =>
      import('@/features/room-chest/hunter-status-sheet').then((code) => code.HunterStatusSheet),
    ),
    (_, onClose) => ({ onClose }),
  ),
  triviaModalVisible: sheet(
    onDemand(() => import('@/features/room-trivia/trivia-game-modal').then((code) => code.TriviaGameModal)),
    ({ room, isModerator }, onClose) => ({ roomId: room._id, isOwnerOrAdmin: isModerator, onClose }),
  ),
  gamesHubModalVisible: sheet(
    onDemand(() =>
      import('@/features/room-activities/room-games-hub-modal').then((code) => code.RoomGamesHubModal),
    ),
    ({ room, isModerator, wallet, setBlindDateOpen }, onClose) => ({
      isOwnerOrAdmin: isModerator,
      walletCoins: wallet.goldCoins,
      onClose,
      onSelectBlindDate: () => setBlindDateOpen(true),
      onSelectLudo: () => openGame({ gameType: 'ludo' }),
      onSelectCarrom: () => openGame({ gameType: 'carrom' }),
      onSelectViru: () => openGame({ gameType: 'viru' }),
      onSelectPool: () => openGame({ gameType: 'pool' }),
      onSelectTeenPatti: () => openGame({ gameType: 'teen-patti' }),
      onSelectDraw: () => openGame({ gameType: 'draw' }),
      onSelectGreedy: opening('greedyModalVisible'),
      onSelectHotGreedy: opening('hotGreedyModalVisible'),
      onSelectAnimalRush: opening('hotGreedyModalVisible'),
      onSelectFruitSlot: opening('fruitSlotModalVisible'),
      onSelectLuckyWheel: opening('luckyWheelModalVisible'),
      onSelectMysteryBox: opening('mysteryBoxModalVisible'),
      onSelectGemCascade: opening('gemCascadeModalVisible'),
      onSelectCrashRocket: opening('crashRocketModalVisible'),
      onSelectPk: () => void enterRoomBattle(room._id),
      onSelectTeamPk: () => chooseTeamBattle(room._id),
    }),
  ),

  // Tables
  ludoModalVisible: tableGame(
    onDemand(() => import('@/features/ludo/ludo-game-modal').then((code) => code.LudoGameModal)),
    'selectedLudoMatchId',
  ),
  viruModalVisible: tableGame(
    onDemand(() => import('@/features/viru/viru-game-modal').then((code) => code.ViruGameModal)),
    'selectedViruMatchId',
  ),
  carromModalVisible: tableGame(
    onDemand(() => import('@/features/carrom/carrom-game-modal').then((code) => code.CarromGameModal)),
    'selectedCarromMatchId',
  ),
  poolModalVisible: tableGame(
    onDemand(() => import('@/features/pool/pool-game-modal').then((code) => code.PoolGameModal)),
    'selectedPoolMatchId',
  ),
  teenPattiModalVisible: tableGame(
    onDemand(() =>
      import('@/features/teen-patti/teen-patti-game-modal').then((code) => code.TeenPattiGameModal),
    ),
    'selectedTeenPattiMatchId',
  ),
  spyModalVisible: tableGame(
    onDemand(() => import('@/features/spy/spy-game-modal').then((code) => code.SpyGameModal)),
    'selectedSpyMatchId',
  ),
  drawModalVisible: tableGame(
    onDemand(() => import('@/features/drawing/drawing-room-entry').then((code) => code.DrawingRoomEntry)),
    'selectedDrawMatchId',
  ),

  // Rounds that everybody bets on together
  greedyModalVisible: luckyGame(
    onDemand(() => import('@/features/minigames/greedy-game-modal').then((code) => code.GreedyGameModal)),
  ),
  hotGreedyModalVisible: luckyGame(
    onDemand(() => import('@/features/minigames/greedy-game-modal').then((code) => code.HotGreedyGameModal)),
  ),
  animalRushModalVisible: luckyGame(
    onDemand(() => import('@/features/minigames/greedy-game-modal').then((code) => code.AnimalRushGameModal)),
  ),
  fruitSlotModalVisible: luckyGame(
    onDemand(() => import('@/features/minigames/fruit-slot-modal').then((code) => code.FruitSlotModal)),
  ),
  luckyWheelModalVisible: luckyGame(
    onDemand(() =>
      import('@/features/minigames/fruit-lucky-77-modal').then((code) => code.FruitLucky77Modal),
    ),
  ),
  mysteryBoxModalVisible: luckyGame(
    onDemand(() => import('@/features/mystery-box/mystery-box-modal').then((code) => code.MysteryBoxModal)),
  ),
  gemCascadeModalVisible: luckyGame(
    onDemand(() => import('@/features/gem-cascade/gem-cascade-modal').then((code) => code.GemCascadeModal)),
  ),
  crashRocketModalVisible: luckyGame(
    onDemand(() =>
      import('@/features/crash-rocket/crash-rocket-modal').then((code) => code.CrashRocketModal),
    ),
  ),

  // Opened by nothing.
  voiceDebugVisible: null,

  exitOrMinimizeModalVisible: null,
  moderationNoticeVisible: null,
  seatInviteModalVisible: null,
  superRocketLaunchModalVisible: null,
  rocketLeaderboardModalVisible: null,
};
