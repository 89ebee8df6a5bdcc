import type { Gender, UserIdentity } from './identity';

/** Seat 0 is the owner's; seat 100 is the super seat, outside the seat count. */
export interface Seat {
  seatIndex: number;
  userId: string | null;
  /** Muted by the room's moderators. */
  isMuted: boolean;
  isLocked: boolean;
  micWave: string | null;
  /** The occupant's own microphone. */
  micMuted: boolean;
}

/** A seat as snapshots and events carry it. */
export interface WireSeat extends Omit<Seat, 'micMuted'> {
  micMuted?: boolean;
  occupant?: UserIdentity;
}

export interface RoomOwner {
  userId: string;
  displayName: string;
  username: string;
  avatarUrl: string | null;
  avatarFrame: string | null;
  chatBubble: string | null;
  gender: Gender;
  blueLevel: number;
  pinkLevel: number;
  vipTier: number;
  svipTier: number;
}

export interface RoomDecoration {
  themePackId?: string | null;
  videoAssetId?: string | null;
}

export interface RoomCustomTheme {
  kind: string;
  url: string;
  posterUrl?: string | null;
}

export interface RoomMusic {
  isPlaying: boolean;
  url?: string | null;
  musicUrl?: string | null;
  title?: string | null;
  durationMs?: number | null;
  playedByUserId?: string | null;
  /** What each user plays, by user id. Some servers keep null for a user who has stopped. */
  tracks?: Record<string, RoomMusic | null>;
}

export interface RaisedHand {
  userId: string;
  requestedAt: string;
  seatIndex: number | null;
}

/** A bag of gold. Users in the room can grab shares of it. */
export interface LuckyPocket {
  pocketId: string;
  creatorId: string;
  creatorName: string;
  greeting?: string;
  totalCoins: number;
  totalShares: number;
  remainingCoins: number;
  remainingShares: number;
  grabs: { userId: string; userName: string; amount: number; grabbedAt: string }[];
  expiresAt: string;
}

export type SoundboardMode = 'off' | 'staff' | 'speakers';

/** The room's champion, shown in its header until the time is up. */
export interface PinnedAvatar {
  userId: string;
  userName: string;
  avatarUrl: string | null;
  avatarFrame?: string | null;
  expiresAt: string;
}

/** The event that the room's owner has announced. */
export interface ActiveRoomEvent {
  id?: string;
  type?: string;
  title?: string;
  imageUrl?: string | null;
  status?: 'live' | 'scheduled' | 'ended' | 'cancelled' | string;
  startsAt?: string | null;
  endsAt?: string | null;
}

/** GET /rooms/{id}: the whole room as its members see it. */
export interface RoomSnapshot {
  _id: string;
  displayId?: string;
  roomName: string;
  photoUrl: string | null;
  description?: string;
  welcomeMessage?: string;
  tags?: string[];
  location?: string | null;
  country?: string | null;
  hasPassword?: boolean;
  isClosed?: boolean;
  ownerId: string;
  hostId?: string;
  owner?: RoomOwner;
  seatsArray: WireSeat[];
  /** Seat count without the super seat. */
  maxSeats: number;
  theme?: string;
  themeVersion?: number;
  backgroundUrl?: string | null;
  customTheme?: RoomCustomTheme | null;
  decoration?: RoomDecoration | null;
  /** Sequence number of the last room event that this snapshot includes; both fields carry it. */
  version?: number;
  currentSeq?: number;
  seatVersion?: number;
  level?: number;
  lifetimeGiftedValue?: number;
  nextThreshold?: number | null;
  adminSlots?: number;
  syncedMusic?: RoomMusic | null;
  bottle?: Record<string, unknown> | null;
  raiseHandQueue?: RaisedHand[];
  admins?: string[];
  moderators?: (string | { _id?: string; userId?: string })[];
  subscribers?: string[];
  subscriberCount?: number;
  blockedIds?: string[];
  soundboardMode?: SoundboardMode;
  chatBanned?: { until: string | null; reason: string | null; isGlobal: boolean } | null;
  crownHolder?: { userId: string; username: string; displayName: string } | null;
  luckyPockets?: LuckyPocket[];
  popularityScore?: number;
  popularityDisplay?: string;
  pagePinnedUntil?: string | null;
  eliteTagUntil?: string | null;
  pinnedAvatar?: PinnedAvatar | null;
  activeEvent?: ActiveRoomEvent | null;
  viewerCanModerate?: boolean;
}

/** A room as every room list returns it. */
export interface RoomListItem {
  _id: string;
  roomName: string;
  maxSeats: number;
  description?: string;
  photoUrl?: string | null;
  backgroundUrl?: string | null;
  tags?: string[];
  pagePinnedUntil?: string | number | null;
  eliteTagUntil?: string | number | null;
  country?: string | null;
  location?: string | null;
  totalOccupants?: number;
  /** Some servers leave out the pictures. Anonymous users never have one here. */
  seatsArray?: { userId: string | null; avatarUrl?: string | null }[];
  /** What is going on in the room now, if the server reports it. */
  inPk?: boolean;
  hasGames?: boolean;
  activeMusic?: boolean;
  hasPassword?: boolean;
  popularityDisplay?: string;
  ownerId?: string;
  lastEnteredAt?: string | number | null;
  moderators?: unknown[];
}

export interface RoomMember {
  userId: string;
  displayId?: string;
  username: string;
  displayName: string;
  avatarUrl: string | null;
  avatarFrame: string | null;
  vipTier: number;
  svipTier: number;
  blueLevel: number;
  pinkLevel: number;
}

export interface ExploreRegion {
  /** Country code, or "ALL". */
  id: string;
  label: string;
  flag: string;
}
