// Everything that the application knows of the one active room.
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
  /** The last level brings it. */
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

export interface AppTakeover {
  topGifterName?: string;
  roomName?: string;
  roomId?: string;
  [detail: string]: unknown;
}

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

/** One change of one seat. What is absent has not changed. */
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

/** When something happens, and to whom. */
export interface Moment {
  now: number;
  myUserId: string | null;
  /** The user was heard in this very room until the page was loaded again. */
  spokeHere?: boolean;
  /** The application is behind others, or the phone is locked. */
  isOutOfSight?: boolean;
  /** A new text at every call. */
  newId: () => string;
}

export type SendRoomMessage = (message: string | object) => boolean;

export interface RoomState {
  activeRoomId: string | null;
  /** One visit of one room: entering the same room again is another. */
  roomSessionId: string | null;
  room: HeldRoom | null;
  roomName: string;
  photoUrl: string | null;
  theme: string;
  themeVersion: number;
  roomPassword: string | null;
  roomLevelStats: RoomLevelStats | null;
  roomLevelUpEvent: RoomLevelUp | null;
  isMinimized: boolean;
  isInRoomScreen: boolean;
  /** The room screen must not enter again by itself. */
  kickedOrLeftRoom: boolean;
  exitedRoomId: string | null;
  playedEntries: Record<string, true>;
  entryPlayedForSession: Record<string, true>;

  isSeated: boolean;
  seatIndex: number | null;
  /** A seat that the user has taken and the server has not confirmed yet. */
  activeSeatTransition: SeatTransition | null;
  isMicMuted: boolean;
  /** The user has switched the sound of the room off. */
  isSpeakerMuted: boolean;
  isSpeaking: boolean;

  speakingUsers: ByUser<boolean>;
  mutedUsers: ByUser<boolean>;
  speakerMutedUsers: ByUser<boolean>;
  userEventSeqs: ByUser<number>;
  micMutedBeforeSpeakerOff: ByUser<boolean>;

  /** Number of the newest room event that this state includes; 0 when unknown. */
  lastSeenSeq: number;
  seatVersion: number;
  isResyncing: boolean;
  wsStatus: WsStatus;
  /** True when the message went out at once, false when it waits for the socket. */
  sendRoomMessage: SendRoomMessage | null;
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
  pk: PkState;
  syncedMusic: SyncedMusic;
  watchState: WatchState | null;
  bottleState: BottleState | null;
  lampBalance: number;
  rocketStatus: RocketStatus | null;
  pendingLeaderboards: Record<string, RocketLeaderboardResult>;
  leaderboardWaitingFor: string | null;
  activeLeaderboardResult: RocketLeaderboardResult | null;
  activeTakeover: AppTakeover | null;
  activeCpLevelUp: { level: number; bondId?: string } | null;
  activeSuperRocketRain: SuperRocketRain | null;
  activePrank: Prank | null;
  shouldCloseAdminSheet: boolean;
  lastCrownEffectAt: number;

  /** Seat changes that came after a missing one: they are applied to the next snapshot too. */
  pendingSeatDeltas: SeatDelta[];
  /** Number of the event that `roomOccupantIds` came with. */
  occupantsSeq: number;
  /** When the user last pressed the microphone button. */
  micPressedAt: number;
  speakerPressedAt: number;
  /** Switching the sound of the room off has closed an open microphone: the button that switches it on opens it again. */
  isMicClosedBySpeaker: boolean;
  /** The seats as the last change that the server may still refuse left them. */
  optimisticSeats: Seat[] | null;
}

export const SILENCE: SyncedMusic = { trackUrl: null, isPlaying: false, volume: 80, isDucked: false };

/** What belongs to one visit of a room, as it is before the visit. */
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
    activeSuperRocketRain: null,
    activePrank: null,
    shouldCloseAdminSheet: false,
    pendingSeatDeltas: [],
    occupantsSeq: 0,
    micPressedAt: 0,
    speakerPressedAt: 0,
    isMicClosedBySpeaker: false,
    optimisticSeats: null,
  }) satisfies Partial<RoomState>;

/** What a room that is left leaves behind: nothing. */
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
    activeTakeover: null,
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
