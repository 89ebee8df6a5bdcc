// The state of the active room.
import type { RoomSnapshot, Seat } from '@/shared/wire/room';
import type {
  BottleState,
  PkState,
  RocketLeaderboardResult,
  RocketStatus,
  RoomChatLine,
  WatchState,
} from '@/shared/wire/room-activity';

/** A value for each user, by user id. */
export type ByUser<Value> = Record<string, Value>;

export interface HeldRoom extends Omit<RoomSnapshot, 'seatsArray'> {
  seatsArray: Seat[];
}

export type WsStatus = 'connecting' | 'open' | 'reconnecting' | 'closed';
export type VoiceState = 'idle' | 'connecting' | 'connected' | 'reconnecting' | 'failed';
export type VoiceQuality = 'good' | 'poor' | 'bad';

export interface RoomLevelStats {
  roomId: string;
  level: number;
  lifetimeGiftedValue: number;
  nextThreshold: number | null;
  adminSlots: number;
}

export interface RoomLevelUp {
  roomId: string;
  previousLevel?: number;
  newLevel: number;
  lifetimeGiftedValue?: number;
  nextThreshold?: number | null;
  adminSlots?: number;
  /** True when the room has reached the last level. */
  unlockedWallpaper?: boolean;
}

export interface SeatTransition {
  targetSeatIndex: number;
  startedAt: number;
}

export interface SyncedMusic {
  trackUrl: string | null;
  isPlaying: boolean;
  /** From 0 to 100. */
  volume: number;
  isDucked: boolean;
}

export interface SeatGift {
  id: string;
  giftName: string;
  iconUrl: string;
  quantity: number;
}

/** A banner that runs over every screen. */
export interface BroadcastItem {
  id: string;
  type: 'rocket' | 'gift' | 'lucky_bag' | 'big_win';
  senderName?: string;
  giftName?: string;
  tier?: number;
  inrEstimate?: number;
  winCoins?: number;
  multiplier?: number;
  roomTitle?: string;
  roomId?: string;
  durationMs: number;
}

export interface LuckyPocketGrab {
  userId: string;
  userName: string;
  amount: number;
  grabbedAt: string;
}

export interface ActiveLuckyPocket {
  pocketId: string;
  totalCoins: number;
  totalShares?: number;
  remainingShares?: number;
  remainingCoins?: number;
  expiresAt?: string;
  grabs?: LuckyPocketGrab[];
  creatorId?: string;
  creatorName?: string;
  greeting?: string;
}

export interface SeatInvitation {
  targetUserId?: string;
  roomId?: string;
  seatIndex?: number | null;
  hostUserId?: string;
  hostName?: string;
  hostAvatarUrl?: string | null;
  [detail: string]: unknown;
}

/** Announces in every room that a rocket has reached the last tier. */
export interface AppTakeover {
  topGifterName?: string;
  roomName?: string;
  roomId?: string;
  [detail: string]: unknown;
}

/** The rain of lucky bags that the user has started with the Super Rocket. */
interface SuperRocketRain {
  milestone?: number;
  totalRains?: number;
  [detail: string]: unknown;
}

export interface Prank {
  emoteKey?: string;
  soundAsset?: string | null;
  senderId?: string;
  targetUserId?: string;
  startX?: number;
  startY?: number;
  targetX?: number;
  targetY?: number;
  [detail: string]: unknown;
}

/** A change of one seat. Missing fields have not changed. */
export interface SeatDelta {
  seatIndex?: number;
  version?: number;
  userId?: string | null;
  occupant?: { userId?: string } | null;
  isMuted?: boolean;
  isLocked?: boolean;
  micWave?: string | null;
  micMuted?: boolean;
}

/** What reducers need besides the state and the event. */
export interface Moment {
  now: number;
  myUserId: string | null;
  /** The microphone was on in this room until the user reloaded the page. */
  spokeHere?: boolean;
  /** The application is in the background, or the phone is locked. */
  isOutOfSight?: boolean;
  newId: () => string;
}

export type SendRoomMessage = (message: string | object) => boolean;

export interface RoomState {
  activeRoomId: string | null;
  /** Identifies one visit. Entering the same room again gives a new id. */
  roomSessionId: string | null;
  room: HeldRoom | null;
  roomName: string;
  photoUrl: string | null;
  theme: string;
  themeVersion: number;
  roomPassword: string | null;
  roomLevelStats: RoomLevelStats | null;
  roomLevelUpEvent: RoomLevelUp | null;
  /** The user has closed the room's screen, but is still in the room. */
  isMinimized: boolean;
  /** The room's screen is in front. */
  isInRoomScreen: boolean;
  /** The user has left or was removed, so the room's screen must not enter again by itself. */
  kickedOrLeftRoom: boolean;
  /** The room that the user left last. Its screen may still be open, and must not enter it again. */
  exitedRoomId: string | null;
  /** Visits in which the user's own entrance has been played. Both maps have the same keys. */
  playedEntries: Record<string, true>;
  entryPlayedForSession: Record<string, true>;

  isSeated: boolean;
  seatIndex: number | null;
  /** A seat that the user has taken and the server has not confirmed yet. */
  activeSeatTransition: SeatTransition | null;
  isMicMuted: boolean;
  /** The user has turned the room's sound off. */
  isSpeakerMuted: boolean;
  /** Somebody is speaking. For users without a seat, this only becomes true when the room's owner speaks. */
  isSpeaking: boolean;

  speakingUsers: ByUser<boolean>;
  mutedUsers: ByUser<boolean>;
  /** Users who have turned the room's sound off. `mutedUsers` includes them, too. */
  speakerMutedUsers: ByUser<boolean>;
  /** Number of the last event about a user's microphone or sound. Older events are ignored. */
  userEventSeqs: ByUser<number>;
  /** Whether a user was muted before they turned the room's sound off. Applies again when they turn it on. */
  micMutedBeforeSpeakerOff: ByUser<boolean>;

  /** Number of the newest room event that this state includes; 0 when unknown. */
  lastSeenSeq: number;
  /** Version of the last SEAT_DELTA event that the seats include; 0 when unknown. */
  seatVersion: number;
  isResyncing: boolean;
  wsStatus: WsStatus;
  /** Returns true if the message was sent at once, false if it waits for the socket. */
  sendRoomMessage: SendRoomMessage | null;
  /** Increases when the user presses "Retry". */
  reconnectCount: number;
  voiceState: VoiceState;
  voiceQuality: VoiceQuality;
  voiceError: string | null;

  chatMessages: RoomChatLine[];
  /** Asset key of the emoji on a user's seat; empty for none. */
  seatReactions: ByUser<string>;
  seatGifts: ByUser<SeatGift>;
  broadcastQueue: BroadcastItem[];
  activeBroadcast: BroadcastItem | null;

  activeLuckyPocket: ActiveLuckyPocket | null;
  seatInvitation: SeatInvitation | null;
  roomOccupantCount: number;
  roomOccupantIds: string[];
  /** The room's battle ("PK"), against another room or between two teams. */
  pk: PkState;
  syncedMusic: SyncedMusic;
  watchState: WatchState | null;
  bottleState: BottleState | null;
  /** The gold that the owner can take out of the room's lamp. */
  lampBalance: number;
  rocketStatus: RocketStatus | null;
  /** Results that wait until their rocket's launch has been shown, by `rocketKey`. */
  pendingLeaderboards: Record<string, RocketLeaderboardResult>;
  /** The rocket whose launch has been shown, but whose result has not arrived yet. */
  leaderboardWaitingFor: string | null;
  activeLeaderboardResult: RocketLeaderboardResult | null;
  activeTakeover: AppTakeover | null;
  /** The level that the user's couple bond ("CP") has just reached. */
  activeCpLevelUp: { level: number; bondId?: string } | null;
  activeSuperRocketRain: SuperRocketRain | null;
  activePrank: Prank | null;
  /** The user is no longer an admin, so the open settings close. */
  shouldCloseAdminSheet: boolean;
  lastCrownEffectAt: number;

  /** Seat changes that the next snapshot may not include yet. They are applied to it again. */
  pendingSeatDeltas: SeatDelta[];
  /** Sequence number of the event that brought `roomOccupantIds`. */
  occupantsSeq: number;
  /** When the user last pressed the microphone button. */
  micPressedAt: number;
  /** When the user last turned the room's sound on or off. */
  speakerPressedAt: number;
  /** Turning the room's sound off has muted the microphone. Turning it on again unmutes it. */
  isMicMutedWithSound: boolean;
  /** The seats just after the last optimistic change. A refusal compares them with the current ones. */
  optimisticSeats: Seat[] | null;
}

export const SILENCE: SyncedMusic = { trackUrl: null, isPlaying: false, volume: 80, isDucked: false };

/** The fields that belong to one visit, with their initial values. */
export const emptyVisit = () =>
  ({
    room: null,
    roomLevelStats: null,
    roomLevelUpEvent: null,
    entryPlayedForSession: {},
    playedEntries: {},
    themeVersion: 1,
    activeSeatTransition: null,
    isSpeaking: false,
    speakingUsers: {},
    mutedUsers: {},
    speakerMutedUsers: {},
    userEventSeqs: {},
    micMutedBeforeSpeakerOff: {},
    lastSeenSeq: 0,
    seatVersion: 0,
    isResyncing: false,
    voiceState: 'idle',
    voiceQuality: 'good',
    voiceError: null,
    chatMessages: [],
    seatReactions: {},
    seatGifts: {},
    activeLuckyPocket: null,
    seatInvitation: null,
    roomOccupantCount: 0,
    roomOccupantIds: [],
    pk: { status: 'idle' },
    syncedMusic: SILENCE,
    watchState: null,
    bottleState: null,
    lampBalance: 0,
    rocketStatus: null,
    pendingLeaderboards: {},
    leaderboardWaitingFor: null,
    activeLeaderboardResult: null,
    activeTakeover: null,
    activeSuperRocketRain: null,
    activePrank: null,
    shouldCloseAdminSheet: false,
    pendingSeatDeltas: [],
    occupantsSeq: 0,
    micPressedAt: 0,
    speakerPressedAt: 0,
    isMicMutedWithSound: false,
    optimisticSeats: null,
  }) satisfies Partial<RoomState>;

/** The state while no room is active. */
export const noRoom = () =>
  ({
    ...emptyVisit(),
    activeRoomId: null,
    roomSessionId: null,
    roomName: '',
    photoUrl: null,
    roomPassword: null,
    isMinimized: false,
    isInRoomScreen: false,
    isSeated: false,
    seatIndex: null,
    isMicMuted: true,
    isSpeakerMuted: false,
    wsStatus: 'closed',
    broadcastQueue: [],
    activeBroadcast: null,
  }) satisfies Partial<RoomState>;

export const initialRoomState = (): RoomState => ({
  ...noRoom(),
  theme: 'gradient_purple',
  kickedOrLeftRoom: false,
  exitedRoomId: null,
  sendRoomMessage: null,
  reconnectCount: 0,
  activeCpLevelUp: null,
  lastCrownEffectAt: 0,
});
