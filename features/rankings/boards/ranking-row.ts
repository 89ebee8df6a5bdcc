// Converts the entries of a leaderboard into rows.
import { resolveGoldNameKey } from '@/features/cosmetics/gold-name';
import type { LeaderboardEntry, RankedPerson } from '@/shared/wire/leaderboard';

/**
 * What a row needs for drawing, with most gaps of the entry already filled. `score` is ready to
 * show, `rawValue` is the number behind it.
 */
export interface LeaderboardRow {
  rank: number;
  userId: string;
  roomId?: string;
  isRoom: boolean;
  name: string;
  score: string;
  rawValue?: number;
  avatarUrl: string | null;
  avatarFrame: string | null;
  level: number;
  userA?: RankedPerson;
  userB?: RankedPerson;
  vipTier?: number;
  svipTier?: number;
  seniorityMonths: number;
  isAnonymous: boolean;
  goldNameKey: string | null;
}

/**
 * An empty name counts as missing, so "" falls through to the next choice.
 */
export const nameOf = ({ displayName, username }: Partial<RankedPerson>) => displayName || username || 'User';

/**
 * The rank is the position plus one, so `index` must count from the top of the whole board, also
 * when it is loaded in pages.
 */
export function rowOf(entry: LeaderboardEntry, index: number, score: string): LeaderboardRow {
  // Hides the name, avatar and frame. The userId stays in the row, so ownRowOf still finds an
  // anonymous user's own row, and code that shows other details must check `isAnonymous`.
  const isAnonymous = entry.isAnonymous === true;
  return {
    rank: index + 1,
    userId: entry.userId,
    roomId: entry.roomId,
    isRoom: entry.isRoom === true,
    name: isAnonymous ? 'Anonymous' : nameOf(entry),
    score,
    rawValue: entry.value,
    avatarUrl: isAnonymous ? null : (entry.avatarUrl ?? null),
    avatarFrame: isAnonymous ? null : (entry.avatarFrame ?? null),
    level: entry.level ?? entry.vipTier ?? 1,
    userA: entry.userA,
    userB: entry.userB,
    vipTier: entry.vipTier,
    svipTier: entry.svipTier,
    seniorityMonths: entry.seniorityMonths ?? 0,
    isAnonymous,
    goldNameKey: resolveGoldNameKey(entry),
  };
}

/** The user's own row. A couple's row counts for both partners. */
export const ownRowOf = (rows: readonly LeaderboardRow[], userId: string | null) =>
  userId
    ? rows.find((row) => [row.userId, row.userA?.userId, row.userB?.userId].includes(userId))
    : undefined;

/** Users whose current room may be shown. For anonymous ones it would reveal who they are. */
export const visibleUserIds = (rows: readonly LeaderboardRow[]): string[] =>
  rows.filter(({ isAnonymous }) => !isAnonymous).map(({ userId }) => userId);
