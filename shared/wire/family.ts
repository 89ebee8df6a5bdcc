// Families. The server's paths and fields call them clans.

export type FamilyRole = 'leader' | 'officer' | 'member';

export interface FamilyRecord {
  _id: string;
  name: string;
  tag?: string;
  description?: string;
  avatarUrl?: string | null;
  clanLevel: number;
  clanXP: number;
  memberCount: number;
  leaderId: string;
  clanWarEnabled?: boolean;
}

export interface FamilyMember {
  userId: string;
  displayName: string;
  username: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  clanRole: FamilyRole;
  blueLevel?: number;
  pinkLevel?: number;
  contributionCoins?: number;
}

export interface FamilyDetails {
  /** Null for users without a family. */
  clan?: FamilyRecord | null;
  /** Only in the response about the signed-in user's own family. */
  clanRole?: FamilyRole;
  members?: FamilyMember[];
}

export interface OwnApplication {
  clanId: string;
  /** "pending", "rejected" or another. */
  status: string;
  decidedAt?: string | null;
}

export interface IncomingApplication {
  id: string;
  userId: string;
  createdAt: string;
  applicant: Pick<
    FamilyMember,
    'displayName' | 'username' | 'avatarUrl' | 'avatarFrame' | 'blueLevel' | 'pinkLevel'
  >;
}

export interface FamilyRoom {
  _id: string;
  roomName: string;
  description?: string;
  ownerId: string;
  photoUrl?: string | null;
  maxSeats?: number;
  totalOccupants: number;
  hasPassword?: boolean;
  tags?: string[];
  isOwnerClanMember: boolean;
  ownerName?: string;
  ownerAvatarUrl?: string | null;
  /** Without the owner. */
  clanMembers: { displayName: string; username: string; avatarUrl?: string | null; isSeated: boolean }[];
  clanMembersCount?: number;
}

export interface WishingTree {
  /** 1 to 5. */
  stage?: number;
  exp?: number;
  /** Null at the last stage. */
  nextStageExp?: number | null;
  dailyGold?: number | null;
  meWateredToday?: boolean;
  todayCount?: number;
  /** On how many days the user has watered this week's tree, under one of two names. */
  myWateringDays?: number;
  myDaysThisWeek?: number;
  claimableStages?: number[];
}

export interface Watering {
  treeExp: number;
  treeStage: number;
  nextStageExp: number | null;
  todayCount: number;
  myDaysThisWeek: number;
  /** "device_limit": the tree has grown, but nothing was paid. */
  reason?: string;
}

export interface StageReward {
  goldGranted?: number;
  trialItem?: { name: string; durationDays: number };
}

export interface Gardener {
  userId: string;
  displayName: string;
  username: string;
  avatarUrl?: string | null;
  clanRole: string;
  wateringCount: number;
  isWateredToday: boolean;
}

export interface TreeFamily {
  clanId: string;
  name: string;
  tag?: string;
  avatarUrl?: string | null;
  rank: number;
  stage: number;
  exp: number;
  clanLevel: number;
}

export interface TreeBoards {
  ourGardeners: Gardener[];
  lifetimeFamilies: TreeFamily[];
}

export interface FamilyQuest {
  id: string;
  /** "chat", "micDays", "micMinutes" or "gifted". */
  metric: string;
  target: number;
  progress: number;
  completed: boolean;
  claimed: boolean;
  rewardCoins: number;
}

export interface FamilyQuests {
  quests: FamilyQuest[];
  totalReward: number;
  earnedThisMonth: number;
  monthEndIso: string;
}

export interface LeagueFamily {
  clanId: string;
  clanName: string;
  clanTag?: string;
  clanTier?: string;
  avatarUrl?: string;
  /** In super coins, this week. */
  spend: number;
  /** In gold. */
  estimatedPool: number;
}

export interface LeagueEntry extends LeagueFamily {
  rank: number;
  qualifiesForGold: boolean;
}

export interface OwnLeagueFamily extends LeagueFamily {
  rank: number | null;
  /** How many super coins are missing to `gateSc`. */
  neededToGate: number;
}

/** The families that give most super coins in a week win gold. */
export interface FamilyLeague {
  weekKey: string;
  weekEndsAt: string;
  /** How many super coins a family must give to win gold. */
  gateSc: number;
  /** The most gold that one family can win, and all families together. */
  familyCapGold: number;
  platformCapGold: number;
  viewerFamily: OwnLeagueFamily | null;
  board: LeagueEntry[];
}

export interface Champion {
  rank: number;
  clanId: string;
  clanName: string;
  clanTag?: string;
  clanTier?: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  userId?: string;
  memberCountPaid: number;
  goldPool: number;
}

export interface LeagueWeek {
  weekKey: string;
  settledAt: string;
  champions: Champion[];
}

export interface HallPage {
  weeks?: LeagueWeek[];
  nextBeforeWeekKey?: string | null;
}
