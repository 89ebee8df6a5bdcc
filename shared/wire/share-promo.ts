// Posts about Tavrio on other platforms, ranked by their verified views.

export type SharePlatform = 'instagram' | 'facebook' | 'youtube';

export interface SharedPost {
  id: string;
  platform: string;
  url: string;
  views: number;
}

export interface ShareSubmission extends SharedPost {
  /** "pending", "approved" or "rejected". */
  status: string;
  createdAt: string;
  rejectReason?: string;
}

export interface ShareCreator {
  /** 1 is the best. */
  rank: number;
  userId: string;
  user?: { avatar?: string | null; displayName?: string; username?: string };
  approvedCount: number;
  posts?: SharedPost[];
  /** Views of all approved posts. */
  score: number;
}

export interface ShareLeaderboard {
  top10?: ShareCreator[];
  myRank?: number | null;
  myScore?: number;
  myApprovedCount?: number;
}
