// Competitions and promotions that the platform runs for a while. Any field may be missing.

export interface CampaignStanding {
  rank: number;
  /** Null for a family. */
  userId: string | null;
  userName: string;
  avatarUrl?: string | null;
  avatarFrame?: string | null;
  score: number;
}

export interface CampaignBoard {
  top: CampaignStanding[];
  me?: { rank: number | null; score: number } | null;
}

/** The reward for the places `fromRank` to `toRank`. The days are null for permanent items. */
export interface CampaignReward {
  fromRank: number;
  toRank: number;
  goldCoins?: number;
  frameKey?: string | null;
  frameDays?: number | null;
  themeKeys?: string[];
  themeDays?: number | null;
}

export interface CampaignEvent {
  id?: string;
  /** Picks the pictures and colours that ship with the application. */
  slug?: string | null;
  title?: string;
  /** "active", "scheduled" or "ended". */
  phase?: string;
  startsAt?: string;
  endsAt?: string;
  /** The server's time of the response. */
  serverNow?: string;
  bannerUrl?: string | null;
  iconUrl?: string | null;
  cardImageUrl?: string | null;
  accent?: { from?: string; to?: string; glow?: string } | null;
  /** These three are only in the response for a single event. `assets` has cosmetics by key, the others are by board. */
  boards?: Record<string, CampaignBoard>;
  rewards?: Record<string, CampaignReward[]>;
  assets?: Record<string, { name: string; previewUrl?: string | null }>;
}

export interface ActiveCampaigns {
  events: CampaignEvent[];
  serverNow?: string;
}
