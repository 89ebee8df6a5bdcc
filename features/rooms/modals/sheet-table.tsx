// The room's sheets, one entry for each key. A new one takes the place of its `coming`:
//
//   rocketModalVisible: sheet(
//     onDemand(() => import('@/features/rockets/room-rocket-modal').then((code) => code.RoomRocketModal)),
//     ({ room, rocketStatus }, onClose) => ({ roomId: room._id, rocketStatus, onClose }),
//   ),
//
// Its code is fetched when it is first opened, it is there only while it is open, and when it crashes it closes.
import { inviteToSeat } from '@/features/room-administration/invite-to-seat';
import { approveRaisedHand, declineSeatRequest } from '@/features/rooms/api';
import { openRoomSheet, roomModalSetters, type SheetKey } from '@/features/rooms/room-modals.store';
import { UserProfilePopoutModal } from '@/features/social/user-card';
import { onDemand } from '@/ui/on-demand';
import { EmojiQuickPicker } from '../chat/emoji-quick-picker';
import { SeatActionModal } from '../seat-sheets/empty-seat-sheet';
import { SeatRequestQueueModal } from '../seat-sheets/seat-request-queue';
import { cardOf } from './card-of';
import { coming, comingGame, type SheetTable, sheet, tableGame } from './sheet';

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
  inviteFriendsVisible: coming('Invite Friends', 'person-add', 'The invitations are being printed.'),
  inRoomMessagesModalVisible: coming(
    'Messages',
    'chatbubble-ellipses',
    'Soon you can answer your friends without leaving the room.',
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
  roomInfoModalVisible: coming('Room Details', 'create', 'Soon you can make this room your own.'),
  roomInfoSheetVisible: coming('About This Room', 'home', 'The story of this room is being written.'),
  contributionPodiumVisible: coming(
    'Top Supporters',
    'trophy',
    'The podium is being polished for the first winners.',
  ),
  roomLeaderboardModalVisible: coming('Room Ranking', 'trophy', 'The ranking is being counted.'),
  themeSelectorModalVisible: coming(
    'Room Theme',
    'color-palette',
    'New looks for your room are drying on the easel.',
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
  rocketModalVisible: coming('Room Rocket', 'rocket', 'The rocket is being fuelled.'),
  superRocketModalVisible: coming('Super Rocket', 'rocket', 'The launch pad is being built.'),
  dailyRoomTasksModalVisible: coming('Room Tasks', 'trophy', 'Tasks and rewards for every day are coming.'),
  derizedTasksVisible: coming('Newbie Tasks', 'gift', 'A warm welcome for new owners is being prepared.'),
  geniesBountyVisible: coming('Weekly Target', 'trophy', 'The bounty for busy rooms is being counted.'),

  // Things to do together
  luckyPocketModalVisible: coming(
    'Lucky Pocket',
    'cash',
    'Soon you can drop a bag of coins for everybody here.',
  ),
  luckyPocketGrabModalVisible: coming('Lucky Pocket', 'gift', 'Pockets full of coins are on their way.'),
  watchPickerVisible: coming('Watch Together', 'tv', 'The screen is being unrolled.'),
  hunterSheetVisible: coming('Treasure Chest', 'diamond', 'The key to the chest is being forged.'),
  triviaModalVisible: coming('Trivia', 'bulb', 'The questions are being thought up.'),
  gamesHubModalVisible: coming('Games', 'game-controller', 'Dice, cards and boards are being laid out.'),

  // Tables
  ludoModalVisible: tableGame(
    comingGame('Ludo', 'game-controller', 'The board is being set up.'),
    'selectedLudoMatchId',
  ),
  viruModalVisible: tableGame(
    comingGame('Viru', 'game-controller', 'The cards are being shuffled.'),
    'selectedViruMatchId',
  ),
  carromModalVisible: tableGame(
    comingGame('Carrom', 'game-controller', 'The board is being powdered.'),
    'selectedCarromMatchId',
  ),
  poolModalVisible: tableGame(
    comingGame('8-ball Pool', 'game-controller', 'The balls are being racked.'),
    'selectedPoolMatchId',
  ),
  teenPattiModalVisible: tableGame(
    comingGame('Teen Patti', 'card', 'The cards are being shuffled.'),
    'selectedTeenPattiMatchId',
  ),
  spyModalVisible: tableGame(
    comingGame('Who Is the Spy', 'eye', 'The spy is putting on a disguise.'),
    'selectedSpyMatchId',
  ),
  drawModalVisible: tableGame(
    comingGame('Guess My Drawing', 'game-controller', 'The pencils are being sharpened.'),
    'selectedDrawMatchId',
  ),

  // Rounds that everybody bets on together
  greedyModalVisible: coming('Vodiza', 'game-controller', 'The wheel is being oiled.'),
  hotGreedyModalVisible: coming('Zed Evovuz', 'game-controller', 'The wheel is being oiled.'),
  animalRushModalVisible: coming('Animal Rush', 'game-controller', 'The animals are still asleep.'),
  fruitSlotModalVisible: coming('Zuziv Urudi', 'game-controller', 'The fruit is ripening.'),
  luckyWheelModalVisible: coming('77 Deza', 'game-controller', 'The sevens are being lined up.'),
  mysteryBoxModalVisible: coming('Mystery Box', 'gift', 'The boxes are being locked.'),
  gemCascadeModalVisible: coming('Zer Edodari', 'diamond', 'The gems are being cut.'),
  crashRocketModalVisible: coming('Zevuv Udoriv', 'rocket', 'The engines are being tested.'),
  voiceDebugVisible: coming('Voice', 'mic', 'Nothing to report.'),

  exitOrMinimizeModalVisible: null,
  moderationNoticeVisible: null,
  seatInviteModalVisible: null,
  superRocketLaunchModalVisible: null,
  rocketLeaderboardModalVisible: null,
};
