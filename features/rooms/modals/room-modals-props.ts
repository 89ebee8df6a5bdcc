// What the room's screen hands to its sheets.

import type { SheetKey } from '@/features/rooms/room-modals.store';
import type { GiftRecipient, IdentityMap } from '@/features/rooms/screen/derived/people';
import type { RoomRoles } from '@/features/rooms/screen/derived/roles';
import type { StackOffsets } from '@/features/rooms/screen/derived/stack-offsets';
import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomSnapshot, WireSeat } from '@/shared/wire/room';
import type { RocketLeaderboardResult, RocketStatus } from '@/shared/wire/room-activity';
import type { WalletBalances } from '@/shared/wire/wallet';
import type {
  ActiveLuckyPocket,
  AppTakeover,
  RoomLevelUp,
  SeatInvitation,
  SuperRocketRain,
} from '@/store/room.store';

/**
 * Both fields are optional, so a choice can name a game without naming a match.
 */
export interface GameChoice {
  gameType?: string;
  matchId?: string;
}

/**
 * Takes the new value itself. React's own state setters also accept a function of the old value,
 * but callers can't count on that here.
 */
type Setter<Value> = (value: Value) => void;

interface People {
  room: RoomSnapshot;
  roomId: string;
  myUserId: string | null;
  /**
   * Missing, and not null like `selectedSeat`, if there is no such seat, so the two need different
   * checks.
   */
  mySeat?: WireSeat;
  selectedSeat: WireSeat | null;
  selectedUser: UserIdentity | null;
  seatedUserIds: string[];
  seatedUsersList: UserIdentity[];
  allMembersList: UserIdentity[];
  identityByUserId: IdentityMap;
  giftRecipients: GiftRecipient[];
  stackOffsets: StackOffsets;
  wallet: WalletBalances;
}

/**
 * The event fields are null while there is nothing to show. Where Setters has a matching setter,
 * passing null to it clears the field.
 */
interface LiveState {
  rocketStatus: RocketStatus | null;
  roomLevelUpEvent: RoomLevelUp | null;
  seatInvitation: SeatInvitation | null;
  activeLeaderboardResult: RocketLeaderboardResult | null;
  activeLuckyPocket: ActiveLuckyPocket | null;
  activeSuperRocketRain: SuperRocketRain | null;
  activeTakeover: AppTakeover | null;
  isMicMuted: boolean;
  isHunterAnimationVisible: boolean;
  isMyAnonymous: boolean;
}

/**
 * The empty seat's sheet has an index in place of a flag, because it must also say which seat is
 * meant. Compare it with null, since an index of 0 is falsy.
 */
type SheetFlags = Record<
  Extract<
    SheetKey,
    | 'emojiPickerVisible'
    | 'exitOrMinimizeModalVisible'
    | 'giftDrawerVisible'
    | 'membersModalVisible'
    | 'musicModalVisible'
    | 'rocketModalVisible'
  >,
  boolean
> & { emptySeatModalIndex: number | null };

/**
 * The results are `unknown`, so a handler may be async or not, and callers can't use what it
 * returns. Handlers without a `userId` leave it to their implementation to know whom or which seat
 * they act on.
 */
export interface SeatHandlers {
  handleBanUser: (userId: string) => unknown;
  handleKickFromRoom: (userId: string) => unknown;
  handleKickSeat: () => unknown;
  handleLeaveSeat: () => unknown;
  handleLockSeatToggle: () => unknown;
  handleMuteSeatToggle: () => unknown;
  handlePromoteToggle: () => unknown;
  /**
   * Counts in days, whereas `handleTempMuteUser` counts in minutes. Both are plain numbers, so the
   * compiler won't notice a mix-up: 7 is a week here and seven minutes there.
   */
  handleTempBanUser: (userId: string, durationDays: number) => unknown;
  handleTempMuteUser: (userId: string, durationMinutes: number) => unknown;
}

export interface SheetHandlers {
  handleTakeEmptySeat: () => unknown;
  handleToggleEmptySeatLock: () => unknown;
  handleToggleEmptySeatMute: () => unknown;
  handleCloseEmojiPicker: () => void;
  handleCloseEmptySeatModal: () => void;
  handleCloseGiftDrawer: () => void;
  handleCloseLuckyWinModal: () => void;
  handleCloseUserProfile: () => void;
  /**
   * Takes a name, unlike the handlers for gifts and private messages, which take an id.
   */
  handleMentionUser: (name: string) => void;
  handleOpenGiftForUser: (userId: string) => void;
  handleOpenMembersModal: () => void;
  handlePrivateMessage: (userId: string) => void;
  handleSelectReactionEmoji: (emojiKey: string) => void;
}

interface ScreenHandlers {
  handleExitRoom: () => void;
  handleMinimizeRoom: () => void;
  handleOpenGameFromCarousel: (game: GameChoice) => void;
  dismissGameInvite: () => void;
  /**
   * Returns a promise, so that a caller can wait for the room before going on.
   */
  refetchRoom: () => Promise<unknown>;
  toggleMic: () => void;
}

interface Setters {
  setActiveLeaderboardResult: Setter<RocketLeaderboardResult | null>;
  setActiveSuperRocketRain: Setter<SuperRocketRain | null>;
  setActiveTakeover: Setter<AppTakeover | null>;
  setRoomLevelUpEvent: Setter<RoomLevelUp | null>;
  setSeatInvitation: Setter<SeatInvitation | null>;
  setHunterAnimationVisible: Setter<boolean>;
  setEmptySeatModalIndex: Setter<number | null>;
  setExitOrMinimizeModalVisible: Setter<boolean>;
  setMembersModalVisible: Setter<boolean>;
  setMusicModalVisible: Setter<boolean>;
  setRocketModalVisible: Setter<boolean>;
  setSelectedSeatIndex: Setter<number | null>;
  setSelectedUser: Setter<UserIdentity | null>;
}

/** From 0 to 100, for this phone alone. */
export interface LocalVolumes {
  localSpeakerVolume: number;
  localMicVolume: number;
  localMusicVolume: number;
  setLocalSpeakerVolume: Setter<number>;
  setLocalMicVolume: Setter<number>;
  setLocalMusicVolume: Setter<number>;
}

/**
 * Joins the groups into one flat set of props. A name that occurs in two groups must have the same
 * type in both, or this doesn't compile. `canAccessRoomSettings` is left out of the roles, so
 * sheets can't read it from these props.
 */
export interface RoomModalsProps
  extends People,
    LiveState,
    SheetFlags,
    Omit<RoomRoles, 'canAccessRoomSettings'>,
    SeatHandlers,
    SheetHandlers,
    ScreenHandlers,
    Setters,
    LocalVolumes {}
