// The room's sheets. To add one, add its name to the list of keys and an entry to the table:
//
//   rocket: sheet(
//     onDemand(() => import('@/features/rockets/room-rocket-modal').then((code) => code.RoomRocketModal)),
//     ({ roomId, news }, onClose) => ({ roomId, rocketStatus: news.rocketStatus, onClose }),
//   ),
//
// `openRoomSheet('rocket')` opens it from anywhere. Its code is loaded when it is first opened. It is mounted
// only while it is open, and it closes if it crashes. Games are in games.tsx.
import { router } from 'expo-router';
import { chooseTeamBattle, enterRoomBattle } from '@/features/room-activities/begin-battle';
import { inviteToSeat } from '@/features/room-administration/invite-to-seat';
import { startWatching } from '@/features/room-watch/start-watching';
import { approveRaisedHand, declineSeatRequest } from '@/features/rooms/api';
import { UserProfilePopoutModal } from '@/features/social/user-card';
import { invalidateWallet } from '@/hooks/use-wallet';
import { roomServices } from '@/lib/room-services';
import { emptySeat } from '@/store/room/seats';
import { onDemand } from '@/ui/on-demand';
import { EmojiQuickPicker } from '../chat/emoji-quick-picker';
import { toggleEmptySeatLock, toggleEmptySeatMute } from '../handlers/moderation';
import { sitDown } from '../handlers/press-seat';
import { reactWithEmoji } from '../handlers/react-with-emoji';
import { openUserCard } from '../handlers/user-card';
import { type SheetKey, showLuckyWin, useRoomModalsStore } from '../room-modals.store';
import { giftRecipientsOf } from '../screen/derived/people';
import { SeatActionModal } from '../seat-sheets/empty-seat-sheet';
import { SeatRequestQueueModal } from '../seat-sheets/seat-request-queue';
import { openGame, roomGames } from './games';
import { type SheetProps, sheet, type WiredSheet } from './sheet';
import { userCard } from './user-card';

/**
 * Merges the names into an interface of the store's module, so they can be declared here, beside
 * the table that uses them, and not in the store.
 */
declare module '../room-modals.store' {
  interface RoomSheets {
    chest: true;
    dailyTasks: true;
    emojis: true;
    emptySeat: true;
    /**
     * One key for whichever game is open, while `games` is the hub where users choose one.
     */
    game: true;
    games: true;
    gifts: true;
    inviteFriends: true;
    members: true;
    messages: true;
    moreMenu: true;
    music: true;
    newbieTasks: true;
    /**
     * For dropping a pocket, while `pocketGrab` is for taking gold from a pocket that is already
     * there.
     */
    pocket: true;
    pocketGrab: true;
    podium: true;
    ranking: true;
    rocket: true;
    roomEditor: true;
    roomInfo: true;
    seatRequests: true;
    settings: true;
    superRocket: true;
    /**
     * Opens the store at its room themes, while `themes` changes the theme of this room.
     */
    themeStore: true;
    themes: true;
    userCard: true;
    watchPicker: true;
    weeklyTarget: true;
  }
}

/**
 * This and GiftDrawer have names of their own because they are used twice: the component that
 * `likelySheets` loads ahead must be the same one that the table opens.
 */
const MoreMenu = onDemand(() =>
  import('@/features/room-tools/room-more-menu-modal').then((code) => code.RoomMoreMenuModal),
);
const GiftDrawer = onDemand(() => import('@/features/gifts/gift-drawer').then((code) => code.GiftDrawer));

/** The sheets that most people open sooner or later. Loaded ahead of time, once the room has settled. */
export const likelySheets = [GiftDrawer, MoreMenu];

/** Loads the room again, because its events don't report everything that a sheet can change. */
const refreshRoom = () => roomServices.requestResync();

/** Also reloads the user's balance, because lucky pockets contain gold. */
function afterPocket(): void {
  // Dropping a pocket and grabbing one both end here, so the balance and the room are brought up
  // to date in either case.
  invalidateWallet();
  refreshRoom();
}

/**
 * Picks the component while rendering, so a single sheet key serves all of `roomGames`. The props
 * go on unchanged, and a table game takes its match from `host.opened` itself.
 */
function OpenGame(props: SheetProps) {
  // With `ludo` opened, this is the table for ludo. If there is no entry for the name, `Game` is
  // undefined and nothing is rendered. `openGame` checks the name before it opens this sheet, so
  // that is the exception.
  const Game = roomGames[props.host.opened.game ?? ''];
  return Game && <Game {...props} />;
}

/**
 * The type demands an entry for each sheet key but `exitDialog`, so a key without a sheet doesn't
 * compile. `exitDialog` is the key that the exit dialog and the list of new owners close.
 */
export const roomSheets: Record<Exclude<SheetKey, 'exitDialog'>, WiredSheet> = {
  moreMenu: sheet(MoreMenu, ({ roomId, room, isModerator, isOwner, canWatch }, onClose) => ({
    roomId,
    roomName: room.roomName,
    isOwnerOrAdmin: isModerator,
    isHost: isOwner,
    canWatch,
    onClose,
  })),
  music: sheet(
    onDemand(() =>
      import('@/features/room-music/room-music-manager-modal').then((code) => code.RoomMusicManagerModal),
    ),
    ({ roomId, room, isModerator }, onClose) => ({
      roomId,
      currentMusic: room.syncedMusic,
      isHostOrAdmin: isModerator,
      onSynced: refreshRoom,
      onClose,
    }),
  ),
  emojis: sheet(EmojiQuickPicker, (_, onClose) => ({ onSelectEmoji: reactWithEmoji, onClose })),

  // Seats and people
  seatRequests: sheet(SeatRequestQueueModal, ({ roomId, room, identityByUserId }, onClose) => ({
    room,
    userMap: identityByUserId,
    // The room's id is filled in here, so the queue has to know only the person and the seat. The
    // result is handed back to the queue, unlike in the callbacks below that are marked with
    // `void`.
    onApprove: (userId, seatIndex) => approveRaisedHand(roomId, userId, seatIndex),
    onDecline: (userId) => declineSeatRequest(roomId, userId),
    onClose,
  })),
  emptySeat: sheet(SeatActionModal, ({ roomId, room, opened, mySeat, canSitOnLockedSeat }, onClose) => {
    // The store holds the number of the seat and not the seat itself. The seat is looked up again
    // whenever the props are built, so the sheet shows its present lock and mute.
    const { seatIndex } = opened;
    // Without a seat there are no props to give. The check is for null and not for a falsy value,
    // because seat 0 would otherwise count as no seat.
    if (seatIndex === null) return null;
    // The room may have fewer seats by now. The server then refuses all of this.
    const seat = room.seatsArray.find((one) => one.seatIndex === seatIndex) ?? emptySeat(seatIndex);
    // These decide `canTakeSeat` below. If seat 3 is locked, a user on seat 5 can take it only
    // with `canSitOnLockedSeat`. A user who already sits on seat 3 can't take it in either case,
    // and `isAlreadySeated` is true for both of them.
    const { isLocked, isMuted } = seat;
    return {
      seatIndex,
      isLocked,
      isMuted,
      canTakeSeat: (canSitOnLockedSeat || !isLocked) && mySeat?.seatIndex !== seatIndex,
      isAlreadySeated: mySeat !== undefined,
      // Sitting down needs only the number of the seat.
      onTakeSeat: () => sitDown(roomId, seatIndex),
      onToggleLock: () => toggleEmptySeatLock(roomId, seat),
      onToggleMute: () => toggleEmptySeatMute(roomId, seat),
      onClose,
    };
  }),
  userCard: sheet(UserProfilePopoutModal, userCard),
  members: sheet(
    onDemand(() =>
      import('@/features/room-administration/members-list-modal').then((code) => code.MembersListModal),
    ),
    (host, onClose) => ({
      room: host.room,
      members: host.members,
      seatedUserIds: host.seatedUserIds,
      currentUserId: host.myUserId,
      isOwner: host.isOwner,
      // `names` is the rest of the member's record without the id, and goes to the card along with
      // it.
      onSelectUser: ({ userId, ...names }) => openUserCard(userId, names),
      // `void` drops the result on purpose: the list doesn't wait for the invitation and isn't
      // told how it went.
      onInviteToSeat: (userId) => void inviteToSeat(host.roomId, userId),
      onUpdated: refreshRoom,
      onClose,
    }),
  ),
  inviteFriends: sheet(
    onDemand(() =>
      import('@/features/room-administration/invite-friends-modal').then((code) => code.InviteFriendsModal),
    ),
    ({ roomId }, onClose) => ({ roomId, onClose }),
  ),
  messages: sheet(
    onDemand(() =>
      import('@/features/room-administration/messages-modal').then((code) => code.InRoomMessagesModal),
    ),
    ({ opened }, onClose) => ({ initialThread: opened.chat, onClose }),
  ),

  // The room itself
  settings: sheet(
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
      inRoomUsers: host.members,
      onUpdated: refreshRoom,
      onClose,
    }),
  ),
  roomEditor: sheet(
    onDemand(() =>
      import('@/features/room-administration/room-editor-modal').then((code) => code.RoomInfoModal),
    ),
    ({ room, isOwner, isModerator }, onClose) => ({
      room,
      isOwner,
      isModerator,
      onUpdated: refreshRoom,
      onClose,
    }),
  ),
  roomInfo: sheet(
    onDemand(() =>
      import('@/features/room-administration/room-info-modal').then((code) => code.RoomInfoSheetModal),
    ),
    ({ roomId, isModerator }, onClose) => ({
      roomId,
      // The sheet closes before the new page is pushed, so that it doesn't stay open while the
      // user looks at the profile.
      onOpenOwnerProfile(userId) {
        onClose();
        // The id becomes one segment of the path, so it has to be encoded. An id such as `a/b`
        // turns into `a%2Fb`, and without that it would be read as two segments.
        router.push(`/user/${encodeURIComponent(userId)}`);
      },
      canEdit: isModerator,
      onClose,
    }),
  ),
  podium: sheet(
    onDemand(() =>
      import('@/features/room-administration/contribution-podium-modal').then(
        (code) => code.ContributionPodiumModal,
      ),
    ),
    ({ roomId }, onClose) => ({
      roomId,
      // The podium closes first and makes way for the card.
      onSelectUser({ userId, username, displayName, avatarUrl }) {
        onClose();
        // The fields are listed one by one, so nothing else from the podium's entry, such as a
        // score, gets into the user's card.
        openUserCard(userId, { username, displayName, avatarUrl });
      },
      onClose,
    }),
  ),
  ranking: sheet(
    onDemand(() =>
      import('@/features/room-administration/room-leaderboard-modal').then(
        (code) => code.RoomLeaderboardModal,
      ),
    ),
    ({ roomId }, onClose) => ({ roomId, onClose }),
  ),
  themes: sheet(
    onDemand(() =>
      import('@/features/room-administration/theme-selector-modal').then(
        (code) => code.RoomThemeSelectorModal,
      ),
    ),
    ({ room, isOwner, isRoomAdmin, isFunctionalOfficial }, onClose) => ({
      room,
      isHostOrAdmin: isOwner || isRoomAdmin || isFunctionalOfficial,
      onThemeChanged: refreshRoom,
      onClose,
    }),
  ),
  themeStore: sheet(
    onDemand(() => import('@/features/store/store-modal').then((code) => code.StoreModal)),
    ({ opened }, onClose) => ({
      initialCategory: 'room_theme' as const,
      initialItem: opened.themeKey ?? undefined,
      onClose,
    }),
  ),

  // Gifts, rockets and tasks
  gifts: sheet(GiftDrawer, ({ roomId, wallet, opened, members, ...people }, onClose) => ({
    // Includes the user whose card was open, even if they have left. Otherwise the gift would go to the sender. Their record
    // comes first, because the members' list may not have the names of newcomers yet.
    recipients: giftRecipientsOf(
      { ...people, members: opened.user ? [opened.user, ...members] : members },
      opened.recipientId,
    ),
    roomId,
    walletCoins: wallet.goldCoins,
    walletSuperCoins: wallet.superCoins,
    onClose,
    onLuckyResult: showLuckyWin,
    hasLuckyResult: opened.luckyWin !== null,
    // The combo goes to the store because its button isn't part of the drawer. It is the
    // `giftCombo` overlay, which can stay on the screen after the drawer has closed. A new combo
    // replaces the one that is held, and the overlay uses its id as the key, so the button starts
    // afresh.
    onComboStart: (giftCombo) => useRoomModalsStore.setState({ giftCombo }),
  })),
  rocket: sheet(
    onDemand(() => import('@/features/rockets/room-rocket-modal').then((code) => code.RoomRocketModal)),
    ({ roomId, news }, onClose) => ({ roomId, rocketStatus: news.rocketStatus, onClose }),
  ),
  superRocket: sheet(
    onDemand(() => import('@/features/rockets/super-rocket-modal').then((code) => code.SuperRocketModal)),
    ({ roomId }, onClose) => ({ roomId, onClose }),
  ),
  dailyTasks: sheet(
    onDemand(() =>
      import('@/features/room-quests/daily-room-tasks-modal').then((code) => code.DailyRoomTasksModal),
    ),
    (_, onClose) => ({ onClose }),
  ),
  newbieTasks: sheet(
    onDemand(() =>
      import('@/features/room-quests/derized-tasks-modal').then((code) => code.DerizedTasksModal),
    ),
    ({ roomId }, onClose) => ({ roomId, onClose }),
  ),
  weeklyTarget: sheet(
    onDemand(() =>
      import('@/features/room-quests/genies-bounty-modal').then((code) => code.GeniesBountyModal),
    ),
    ({ roomId, isOwner }, onClose) => ({ roomId, isOwner, onClose }),
  ),

  // Things to do together
  pocket: sheet(
    onDemand(() =>
      import('@/features/room-pockets/lucky-pocket-modal').then((code) => code.LuckyPocketModal),
    ),
    ({ roomId, wallet }, onClose) => ({
      roomId,
      walletCoins: wallet.goldCoins,
      onClose,
      onDropped: afterPocket,
    }),
  ),
  pocketGrab: sheet(
    onDemand(() =>
      import('@/features/room-pockets/lucky-pocket-grab-modal').then((code) => code.LuckyPocketGrabModal),
    ),
    ({ roomId, myUserId, news }, onClose) => ({
      pocket: news.activeLuckyPocket,
      roomId,
      currentUserId: myUserId,
      onClose,
      onGrabbedSuccess: afterPocket,
    }),
    ({ news }) => news.activeLuckyPocket?.pocketId,
  ),
  watchPicker: sheet(
    onDemand(() =>
      import('@/features/room-watch/youtube-picker-modal').then((code) => code.YouTubePickerModal),
    ),
    ({ roomId }, onClose) => ({
      roomId,
      // The picker doesn't wait for the video to start, and gets no result.
      onSelectVideo: (videoId) => void startWatching(roomId, videoId),
      onClose,
    }),
  ),
  chest: sheet(
    onDemand(() =>
      import('@/features/room-chest/hunter-status-sheet').then((code) => code.HunterStatusSheet),
    ),
    (_, onClose) => ({ onClose }),
  ),
  games: sheet(
    onDemand(() =>
      import('@/features/room-activities/room-games-hub-modal').then((code) => code.RoomGamesHubModal),
    ),
    ({ roomId, isModerator, wallet }, onClose) => ({
      isOwnerOrAdmin: isModerator,
      walletCoins: wallet.goldCoins,
      onClose,
      // The hub names a game but no match. Choosing `ludo` opens the `game` sheet with `game:
      // 'ludo'`, `matchId: null` and `isJoining: false`, so the user chooses or opens a table
      // there. A name that isn't in `roomGames` does nothing.
      onSelectGame: (gameType) => openGame({ gameType }),
      // Battles have no entry in `roomGames`, so this and the next callback go around `openGame`.
      // Both need the room's id, which the hub doesn't pass.
      onSelectPk: () => void enterRoomBattle(roomId),
      onSelectTeamPk: () => chooseTeamBattle(roomId),
    }),
  ),
  game: OpenGame,
};
