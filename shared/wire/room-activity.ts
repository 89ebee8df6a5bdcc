// Activities in a room besides seats and chat, in REST responses and events.
import type { Gender } from './identity';

export interface PkRoom {
  roomId: string;
  roomName: string;
  photoUrl?: string | null;
}

export interface PkBattle {
  battleId: string;
  /** "team": the seats of one room against each other; otherwise two rooms. */
  mode?: 'team' | 'room' | string;
  /** "pending" until the host starts it. */
  status: 'pending' | 'active' | 'resolved' | string;
  roomA?: PkRoom;
  roomB?: PkRoom;
  scoreA: number;
  scoreB: number;
  diamondsA: number;
  diamondsB: number;
  winnerRoomId?: string | null;
  winnerTeam?: 'blue' | 'pink' | null;
  endsAt?: string | null;
  durationMs?: number;
}

export type PkState =
  | { status: 'idle' }
  | { status: 'queued' }
  | {
      status: 'battle';
      battle: PkBattle;
    };

/** The video that a room watches together. */
export interface WatchState {
  videoId: string;
  title?: string;
  channelTitle?: string;
  durationSec?: number;
  positionSec: number;
  isPlaying: boolean;
  rate?: number;
  /** Server time of the position, in milliseconds. */
  updatedAtServerMs: number;
}

export interface BottleState {
  active: boolean;
  spinnerUserId: string | null;
  phase: 'idle' | 'spinning' | 'choosing' | 'on_mic' | 'reacting' | 'settled' | null;
  roundId: string | null;
  targetUserId: string | null;
  targetSeatIndex: number | null;
  targetAngle: number | null;
  promptType: 'truth' | 'dare' | null;
  promptId: string | null;
  deadlineMs: number | null;
  minDoneTimeMs: number | null;
  lastSettled: {
    roundId: string;
    targetUserId: string;
    rewardGold: number;
    reasonCode: string;
    clapsCount: number;
    serverTimeMs: number;
  } | null;
}

/** The room's treasure chest. Its countdown runs on the server's clock. */
export interface HunterRecord {
  roomId?: string;
  /** Enabled if missing. */
  enabled?: boolean;
  running?: boolean;
  endsAt?: number | null;
  serverTime?: number | null;
  remainingMs?: number | null;
  /** How many of the day's ten chests have been opened. */
  slotIndex?: number;
  /** What the user has won today, under one of two names. */
  todayEarnings?: number;
  myEarningsToday?: number;
  seatedCount?: number;
  minSeated?: number;
}

export interface HunterOpenedEvent {
  roomId?: string;
  reward?: number;
  myAmount?: number;
  withheldReason?: string | null;
  isOwner?: boolean;
}

export interface RocketContributor {
  userId: string;
  userName?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  /** Gifted in the room today. */
  coinsSpent?: number;
  rank?: number;
}

export type RocketPrize = 'frame' | 'bubble' | 'ride';

export interface RocketReward {
  slot: RocketPrize;
  key: string;
  days: number;
}

export interface RocketWinner {
  rank?: number;
  userId: string;
  userName?: string;
  avatarUrl?: string | null;
  coinsGifted?: number;
  coinsWon?: number;
  expWon?: number;
  rewards?: RocketReward[];
}

export interface RocketRewardTable {
  /** For the first three places. */
  top3?: { gold?: number; exp?: number }[];
  /** A random amount of gold for each other place. */
  audience?: { min?: number; max?: number };
}

export interface RocketTier {
  /** From 1 to 5. */
  tier: number;
  name?: string;
  /** The rocket starts when gifts of this value have been sent in the room. */
  targetCoins: number;
  coinPool?: number;
  /** How many places win gold. */
  cap?: number;
  /** How long the launch is shown. */
  durationMs?: number;
  iconUrl?: string;
  animUrl?: string;
  icon?: object;
  launch?: object;
  rewardTable?: RocketRewardTable;
  /** `days` are for the first three places. */
  rewards?: Partial<Record<RocketPrize, { key: string; days?: number[] }>>;
  /** What the launch gives the room. */
  perks?: {
    globalMarquee?: boolean;
    pagePinMinutes?: number;
    eliteTagHours?: number;
    globalTakeover?: boolean;
    permanentBackground?: boolean;
    pinAvatarHours?: number;
  };
}

export interface RocketParticipant {
  rank: number;
  userId: string;
  userName?: string;
  avatarUrl?: string | null;
  coinsSpent?: number;
  coinsWon?: number;
  expWon?: number;
  /** As text, such as "frame (3d)". */
  rewards?: string[];
  rewardItems?: RocketReward[];
}

/** The winners of one tier, in the order of their places. */
export interface RocketLeaderboardResult {
  tier?: number;
  tierName?: string;
  /** A launch and its result have the same number. */
  effectSeq?: number | string;
  coinPool?: number;
  totalCoinsDistributed?: number;
  numRecipients?: number;
  participants?: RocketParticipant[];
  rewardTable?: RocketRewardTable;
}

/** The rocket of one room today. */
export interface RocketStatus {
  roomId?: string;
  /** How many of the five tiers were launched today. */
  unlockedTier: number;
  /** Fuel of the tier in progress, from 0 to 100. */
  fuelPercent: number;
  /** If missing, the application uses its own table. */
  tiers?: RocketTier[];
  tierHistory?: { tier: number; winners: RocketWinner[] }[];
  topContributors: RocketContributor[];
  roomContributors: RocketContributor[];
  /** Gifted in the room today. */
  totalCoinsToday?: number;
}

/** A place in the day's ranking of users or of rooms. */
export interface SuperRocketRank {
  rank: number;
  id: string;
  name: string;
  avatar?: string | null;
  /** Lucky bags grabbed. */
  score?: string | number;
  /** Coins given today. */
  fuel?: number;
  time?: string;
}

export interface LuckyBagRank {
  rank: number;
  avatar?: string | null;
  name: string;
  bags: number;
  coins: number;
  time?: string;
}

export interface SuperRocketMilestone {
  /** How many coins must be given today to unlock it. Also identifies the milestone. */
  milestone: number;
  label: string;
  /** Text on its mark, such as "x3". */
  bags: string;
}

/** The rocket that all rooms fuel together. */
export interface SuperRocketStatus {
  dateKey: string;
  fuel: number;
  /** If missing, the application uses its own table. */
  milestones?: SuperRocketMilestone[];
  completedMilestones: number[];
  userClaimedMilestones: number[];
  recentContributors: {
    userId: string;
    userName: string;
    avatarUrl: string | null;
    avatarFrame?: string | null;
    amount: number;
  }[];
  myStatus: { rank: number | string; fuel: number; name: string; avatar: string | null } | null;
  luckyTop100: LuckyBagRank[];
  userRankList: SuperRocketRank[];
  roomRankList: SuperRocketRank[];
}

export interface GenieTier {
  level: number;
  /** Gold turnover that the room needs for this level. */
  targetTurnover: number;
  maxPartners: number;
  partnerCoinReward: number;
  ownerCoinReward: number;
  totalMaxRewardPool: number;
}

export interface GeniesBounty {
  ownerId: string;
  isOwner: boolean;
  turnoverCoins: number;
  progressPercent: number;
  achievedLevel: number;
  nextTier: GenieTier | null;
  tiers?: GenieTier[];
  partners: { userId: string; userName: string; avatarUrl: string | null }[];
  maxPartnersAllowed?: number;
  claimEligibility?: { role: string; settledLevel?: number; rewardCoins: number; claimed: boolean } | null;
}

/** A task for the owner of a new room ("derized"). Older servers leave most fields out. */
export interface WireDerizedTask {
  key?: string;
  id?: string;
  title?: string;
  description?: string;
  target?: number | null;
  progress?: number | null;
  rewardGold?: number | null;
  /** For how many days the room gets a theme, too. */
  rewardThemeDays?: number;
  completed?: boolean;
  claimed?: boolean;
}

export interface WireDerizedBoard {
  roomId?: string;
  tasks?: WireDerizedTask[];
  allCompleted?: boolean;
  isOwner?: boolean;
}

/** A line of the room chat. Ids beginning "notice-" and "local-" are made on the phone. */
export interface RoomChatLine {
  id: string;
  /** "system" for system lines; "anon_" ids for anonymous senders. */
  userId: string;
  userName: string;
  text: string;
  imageUrl?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  chatBubble?: string | null;
  gender?: Gender;
  age?: number | null;
  blueLevel?: number;
  pinkLevel?: number;
  vipTier?: number;
  svipTier?: number;
  officialTier?: string | null;
  isAdmin?: boolean;
  isGlobalModerator?: boolean;
  isCoinSeller?: boolean;
  country?: string | null;
  clanTag?: string | null;
  clanTier?: number | string | null;
  displayedBadge?: unknown;
  isSending?: boolean;
  isAnonymous?: boolean;
  isSystem?: boolean;
  /** What a system line is about, such as "join". */
  systemKind?: string;
  isOwnerNotice?: boolean;
  isGiftAnnouncement?: boolean;
  isCrownTakeover?: boolean;
  isLuckyResult?: boolean;
  luckyKind?: string;
  luckyResult?: string | number;
  luckyOutcomeEmojiKey?: string;
  isTableInvite?: boolean;
  tableCard?: Record<string, unknown>;
  isLudoInvite?: boolean;
  ludoCard?: Record<string, unknown>;
  courtEntrance?: boolean;
  courtRank?: string;
}
