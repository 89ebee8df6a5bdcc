// What a world is made of. Plain records; the functions beside this file work on them.
import type { CustomFrame, CustomTitle, Gender } from '@/shared/wire/identity';
import type {
  LuckyPocket,
  RaisedHand,
  RoomCustomTheme,
  RoomDecoration,
  RoomMusic,
  SoundboardMode,
} from '@/shared/wire/room';

/** Addresses of own files are stored as paths ("/cdn/…", "/m/…"); they become absolute on the way out. */
export interface Person {
  id: string;
  /** The public number that people search for. */
  displayId: string;
  username: string;
  displayName: string;
  email: string | null;
  phone: string | null;
  /** scrypt, see passwords.ts; null when the account signs in through somebody else. */
  passwordHash: string | null;
  gender: Gender;
  /** "YYYY-MM-DD" */
  dateOfBirth: string | null;
  country: string;
  city: string | null;
  language: string | null;
  bio: string;
  avatarUrl: string | null;
  /** A picture that moves; `avatarUrl` is its still. */
  avatarAnimatedUrl: string | null;
  avatarFrame: string | null;
  /** What the person arrives on, by the name of the cosmetic. */
  entryRide: string | null;
  chatBubble: string | null;
  micWave: string | null;
  /** The backdrop of the profile. */
  profileTheme: string | null;
  /** A short number that is shown in place of the public one. */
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
  /** Counts as online without a connection, so that the demo world is not a desert. */
  seemsOnline: boolean;
  lastSeenAt: number;
  createdAt: number;
  /** The steps of the first-run questionnaire that are still to do. */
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
  isMuted: boolean;
  isLocked: boolean;
  micMuted: boolean;
}

export interface ChatBanRecord {
  /** Null for a ban without an end. */
  until: number | null;
  reason: string | null;
  /** Whoever spoke it out. */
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
  /** One record for each seat, and seat 100 while the super seat is on. */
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
  /** Gold that its simulated guests give on a usual day. */
  usualGifts: number;
  pagePinnedUntil: number | null;
  eliteTagUntil: number | null;
  /** Whose gifts have launched the greatest rocket; the header shows them for a while. */
  champion: { userId: string; until: number } | null;
  admins: Set<string>;
  moderators: Set<string>;
  subscribers: Set<string>;
  banned: Set<string>;
  /** User id to the end of the time that a kick bars from the room. */
  kickedUntil: Map<string, number>;
  chatBans: Map<string, ChatBanRecord>;
  raisedHands: RaisedHand[];
  soundboardMode: SoundboardMode;
  music: RoomMusic | null;
  bottle: Record<string, unknown> | null;
  luckyPockets: LuckyPocket[];
  hasGames: boolean;
  inPk: boolean;
  /** User id to the time of the last entry. */
  lastEnteredAt: Map<string, number>;
  /** Number of the last numbered event. */
  seq: number;
  seatVersion: number;
}
