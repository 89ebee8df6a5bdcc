// The main records of a world. They are plain data; the other files of this folder work on them.
import type { CustomFrame, CustomTitle, Gender } from '@/shared/wire/identity';
import type {
  LuckyPocket,
  RaisedHand,
  RoomCustomTheme,
  RoomDecoration,
  RoomMusic,
  SoundboardMode,
} from '@/shared/wire/room';

/**
 * URLs of own files are stored as paths ("/cdn/…", "/m/…") and sent as full URLs. A new field that describes the person
 * also needs a row in `UNKNOWN` of anonymity.ts. Otherwise others see it while the user is anonymous.
 */
export interface Person {
  id: string;
  /** The public number of the account, which others can search for. */
  displayId: string;
  username: string;
  displayName: string;
  email: string | null;
  phone: string | null;
  /** An scrypt hash, see passwords.ts; null if the account signs in through another service. */
  passwordHash: string | null;
  gender: Gender;
  /** "YYYY-MM-DD" */
  dateOfBirth: string | null;
  country: string;
  city: string | null;
  language: string | null;
  bio: string;
  avatarUrl: string | null;
  /** An animated picture; `avatarUrl` is its still. */
  avatarAnimatedUrl: string | null;
  avatarFrame: string | null;
  /** The key of the ride with which the person enters rooms. */
  entryRide: string | null;
  chatBubble: string | null;
  micWave: string | null;
  /** The background of the profile. */
  profileTheme: string | null;
  /** A short number shown instead of `displayId`. */
  customId: string | null;
  customTitle: CustomTitle | null;
  customFrame: CustomFrame | null;
  blueLevel: number;
  pinkLevel: number;
  vipTier: number;
  svipTier: number;
  isAdmin: boolean;
  isGlobalModerator: boolean;
  isCoinSeller: boolean;
  officialTier: string | null;
  isAnonymous: boolean;
  hideLastSeen: boolean;
  hideCountry: boolean;
  /** Counts as online without a connection, so that the demo world looks alive. */
  seemsOnline: boolean;
  lastSeenAt: number;
  createdAt: number;
  /** Steps of the first-run questionnaire that are not done yet. */
  owes: { language: boolean; dateOfBirth: boolean; profile: boolean };
  onboardedAt: number | null;
  welcomeModalShown: boolean;
  inviteCode: string;
  invitedBy: string | null;
  banned: { message: string } | null;
  follows: Set<string>;
  friends: Set<string>;
  blocked: Set<string>;
}

export interface SeatRecord {
  seatIndex: number;
  userId: string | null;
  /** True if a moderator has muted the seat. */
  isMuted: boolean;
  isLocked: boolean;
  /** True if the user has switched their own microphone off. */
  micMuted: boolean;
}

export interface ChatBanRecord {
  /** Null for a ban for good. */
  until: number | null;
  reason: string | null;
  /** The moderator who imposed the ban. */
  byId?: string;
}

export interface Room {
  id: string;
  displayId: string;
  name: string;
  photoUrl: string | null;
  description: string;
  welcomeMessage: string;
  tags: string[];
  country: string;
  location: string;
  ownerId: string;
  pin: string | null;
  isClosed: boolean;
  createdAt: number;
  maxSeats: number;
  /** One record for each seat. Seat 100 is only there while the super seat is on. */
  seats: SeatRecord[];
  /** Everybody in the room, seated or not, in the order of arrival. */
  occupants: Set<string>;
  theme: string;
  themeVersion: number;
  backgroundUrl: string | null;
  customTheme: RoomCustomTheme | null;
  decoration: RoomDecoration | null;
  level: number;
  lifetimeGiftedValue: number;
  popularity: number;
  /** Gold that the room's simulated guests give on a usual day. */
  usualGifts: number;
  /** Large rockets pin the room near the top of Explore, and give it a tag. */
  pagePinnedUntil: number | null;
  eliteTagUntil: number | null;
  /** The user whose gifts launched the largest rocket, and how long the room's header shows them. */
  champion: { userId: string; until: number } | null;
  admins: Set<string>;
  moderators: Set<string>;
  subscribers: Set<string>;
  banned: Set<string>;
  /** By user id: until when a kick keeps the user out. */
  kickedUntil: Map<string, number>;
  chatBans: Map<string, ChatBanRecord>;
  raisedHands: RaisedHand[];
  soundboardMode: SoundboardMode;
  music: RoomMusic | null;
  bottle: Record<string, unknown> | null;
  luckyPockets: LuckyPocket[];
  hasGames: boolean;
  inPk: boolean;
  /** By user id: the time of the last entry. */
  lastEnteredAt: Map<string, number>;
  /** The number of the last numbered event. */
  seq: number;
  seatVersion: number;
}
