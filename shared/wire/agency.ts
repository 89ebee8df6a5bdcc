// Agencies: hosts who earn together, the month's targets, and the leader's view of everybody.
// Super coins ("SC") are received as gifts, super diamonds ("SD") are paid out for them.

export interface Agency {
  _id: string;
  name: string;
  description?: string | null;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  userId?: string | null;
  leaderId: string;
  /** Two-letter code. Hosts from other countries can't join. */
  country?: string | null;
  /** Gold given by all members, ever. */
  totalContribution?: number;
  memberCount?: number;
}

export interface AgencyMember {
  _id: string;
  displayName?: string | null;
  username: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  blueLevel?: number | null;
  pinkLevel?: number | null;
  totalGiftedValue: number;
}

export interface MemberProgress {
  userId: string;
  displayName?: string | null;
  username: string;
  sdThisMonth: number;
}

/** GET /agencies/{id}/dashboard. */
export interface AgencyDashboard {
  agency: Agency;
  members: AgencyMember[];
  memberCount: number;
  totalContribution: number;
  sdContribution?: number;
  /** 1 is the best. */
  rank?: number;
  totalAgencies?: number;
  monthlyPerformance?: {
    monthKey?: string;
    monthlyTotalSd?: number;
    memberProgress?: MemberProgress[];
  };
}

/** GET /agencies/{id}: whether the signed-in user has applied or is a member. */
export interface AgencyPublicCard {
  hasApplied?: boolean | null;
  hasPendingApplication?: boolean | null;
  isMember?: boolean | null;
}

/** A user's request to found an agency. Staff approve or reject it. */
export interface AgencyRequest {
  name: string;
  /** "pending", "approved" or "rejected". */
  status: string;
  reviewNote?: string | null;
}

export interface AgencyRequestBody {
  name: string;
  description?: string;
  contact?: string;
  /** A JPEG as a data URL. */
  image?: string;
}

interface ApplicantIdentity {
  displayName?: string | null;
  username?: string | null;
  country?: string | null;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  customId?: string | null;
  displayId?: string | null;
}

/** The applicant's fields are in `applicant`, or on the application itself. */
export interface AgencyApplication extends ApplicantIdentity {
  _id: string;
  /** Only "pending" ones are still open. */
  status: string;
  createdAt?: string | null;
  userId?: string | null;
  applicant?:
    | (ApplicantIdentity & { id?: string | null; blueLevel?: number | null; pinkLevel?: number | null })
    | null;
}

export interface TargetTier {
  tier: number;
  scAmount: number;
  minValidDays?: number | null;
  minTotalHours?: number | null;
  hostBonusSd: number;
}

/** What a host has reached this month. */
interface HostStanding {
  giftValueSc: number;
  currentTier: TargetTier | null;
  /** Null on the top tier. */
  nextTier: TargetTier | null;
  validDays: number;
  totalHours: number;
  baseSdPaid: number;
  todayEarningsSd?: number | null;
  cycleEarningsSd?: number | null;
  /** Whether the host reaches the tier's days and hours. Missing or null until that is certain. */
  timeMet?: boolean | null;
}

export interface TargetProgress extends HostStanding {
  sdTargetMet: boolean;
  projectedHostBonusSd: number;
}

/** GET /agencies/target/status. */
export interface HostTargetStatus {
  tiers?: TargetTier[];
  monthKey?: string;
  /** The month as it is shown: "Jan 2026". */
  cycleKey?: string;
  monthEndIso?: string;
  cycleEndIso?: string;
  topHostActive?: boolean;
  /** Missing for users without an agency. */
  progress?: TargetProgress;
}

export interface TargetSheetHost extends HostStanding {
  userId: string;
  username: string;
  displayName?: string | null;
  avatarUrl?: string | null;
  /** "achieved", "on_track", "at_risk" or "failed". */
  status?: string | null;
  projectedOwnerShareSd: number;
}

export interface TargetSheetTotals {
  memberCount: number;
  achievedCount: number;
  onTrackCount: number;
  atRiskCount: number;
  failedCount: number;
  totalSc: number;
}

/** GET /agencies/{id}/target-sheet: for the leader alone. */
export interface TargetSheet {
  tiers?: TargetTier[];
  monthKey: string;
  cycleKey?: string;
  hosts?: TargetSheetHost[];
  totals?: TargetSheetTotals;
  projectedOwnerShareSd: number;
  baseSdTotal: number;
}
