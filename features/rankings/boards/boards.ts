// The definitions of the leaderboards: their data, periods and appearance.

import { ARISTOCRACY_RANK_NAMES } from '@/features/vip/api';
import { formatLeaderboardAmount } from '@/lib/format-compact';
import { BATTLE_WEEK_PRIZES, inShort } from '@/shared/board-prizes';
import type { LeaderboardEntry } from '@/shared/wire/leaderboard';
import type { Tab } from '@/ui/primitives/tabs';
import { type HexColor, hues } from '@/ui/theme';
import { getBattleBoard, getCoupleBoard, getNobleBoard, getPersonalBoard, getRoomBoard } from '../api';
import type { LeaderboardRow } from './ranking-row';

export type RankingCategory = 'love' | 'glory' | 'power';
export type BoardId =
  'cp' | 'kinship' | 'blue' | 'pink' | 'room' | 'noble' | 'royal' | 'pk' | 'rb' | 'league';

/**
 * The tuple type guarantees at least one board in each category, so the first one can be taken
 * without a check.
 */
export const CATEGORIES: Record<RankingCategory, readonly [BoardId, ...BoardId[]]> = {
  love: ['cp', 'kinship'],
  glory: ['blue', 'pink', 'room'],
  power: ['noble', 'royal', 'pk', 'rb', 'league'],
};

/** The chosen period is shared by all leaderboards with the same kind of periods. */
export type PeriodKind = 'days' | 'battles';

/**
 * The keys are sent to the server as the period. Unlike PERIODS, this list has no "monthly", so
 * the two are not interchangeable.
 */
const COUPLE_PERIODS: Tab[] = [
  { key: 'daily', label: 'Today' },
  { key: 'weekly', label: 'This Week' },
  { key: 'lifetime', label: 'All Time' },
];
const PERIODS: Tab[] = [
  { key: 'daily', label: 'Today' },
  { key: 'weekly', label: 'Weekly' },
  { key: 'monthly', label: 'Monthly' },
  { key: 'lifetime', label: 'Lifetime' },
];
/**
 * These keys differ from those of the other lists: "week" here, "weekly" there. A period chosen on
 * one kind of board is therefore not valid on the other.
 */
const BATTLE_PERIODS: Tab[] = [
  { key: 'week', label: 'This Week (IST)' },
  { key: 'all', label: 'All Time' },
];

/**
 * Either a text with its own colours or the name of a plaque. Check for `plaque` to tell them
 * apart.
 */
type Badge = { text: string; color: string; ink?: string } | { plaque: 'gifter' | 'performer' };
type Currency = 'gold' | 'diamond';

/**
 * Describes a board as data plus small functions. `load` fetches the entries and `score` turns
 * each into text. `badge` works on the finished row instead, so it sees the defaults that rowOf
 * fills in.
 */
export interface Board {
  /** Translation key and English text. */
  chip: readonly [string, string];
  color: HexColor;
  /**
   * Left out where the ranking has no periods, as for nobles.
   */
  periods?: Tab[];
  score: (entry: LeaderboardEntry) => string;
  /** Formats the score for the podium and for the list. */
  scoreLook?: (score: string) => [podium: string, list: string];
  badge: (row: LeaderboardRow) => Badge;
  podiumIcon?: Currency;
  listIcon?: Currency;
  hint: string;
  /** Missing for the Royal leaderboard, which loads page by page. */
  load?: (period: string) => Promise<LeaderboardEntry[]>;
}

/**
 * hasDarkInk compares with this constant and ORANGE, so a board needs one of these exact values to
 * get dark text.
 */
const YELLOW = hues.amber[600];
const PINK = '#d81b60';
const ORANGE = '#ff9800';

/** White text would be hard to read on these colours. */
export const hasDarkInk = (color: string) => color === YELLOW || color === ORANGE;

/**
 * Both battle boards differ only in mode, chip and hint. The sentence about prizes is added here,
 * so the given hint must end as a full sentence.
 */
const battles = (mode: 'team' | 'room', chip: Board['chip'], hint: string): Board => ({
  chip,
  color: ORANGE,
  periods: BATTLE_PERIODS,
  score: ({ value }) => formatLeaderboardAmount(value),
  scoreLook: (score) => [`🏆 ${score}`, `🏆 ${score} pts`],
  // `getBattleBoard` puts the number of wins into `level`.
  badge: ({ level }) => ({ text: `⚔️ ${level} Wins`, color: hues.amber[700] }),
  hint: `${hint} Weekly top 3 win ${inShort(BATTLE_WEEK_PRIZES)} Gold.`,
  // `period` is "week" or "all", from BATTLE_PERIODS.
  load: (period) => getBattleBoard(mode, period),
});

/**
 * The two boards left out of the type are in GUEST_BOARDS, so each BoardId has its entry in
 * exactly one of the two records.
 */
export const BOARDS: Record<Exclude<BoardId, 'kinship' | 'league'>, Board> = {
  cp: {
    chip: ['CoupleCp', '💍 Couple CP'],
    color: PINK,
    periods: COUPLE_PERIODS,
    // getCoupleBoard puts the intimacy XP into `value` and the couple's level into `level`.
    score: ({ value }) => `${formatLeaderboardAmount(value)} XP`,
    badge: ({ level }) => ({ text: `💍 Lv.${level}`, color: hues.pink[500] }),
    listIcon: 'gold',
    hint: 'Gift couple rings and increase intimacy to top the CP Leaderboard!',
    load: getCoupleBoard,
  },
  blue: {
    chip: ['Gifter', '💙 Gifter'],
    color: '#1976d2',
    periods: PERIODS,
    score: ({ value }) => formatLeaderboardAmount(value),
    badge: () => ({ plaque: 'gifter' }),
    podiumIcon: 'gold',
    listIcon: 'gold',
    hint: 'Send gifts in any voice room to become #1 Top Gifter!',
    load: (period) => getPersonalBoard('blue', period),
  },
  pink: {
    chip: ['Popular', '💗 Popular'],
    color: PINK,
    periods: PERIODS,
    score: ({ value }) => formatLeaderboardAmount(value),
    badge: () => ({ plaque: 'performer' }),
    podiumIcon: 'diamond',
    listIcon: 'diamond',
    hint: 'Receive gifts on stage to rise to #1 Top Star!',
    load: (period) => getPersonalBoard('pink', period),
  },
  room: {
    chip: ['Room', '🏠 Room'],
    color: YELLOW,
    periods: PERIODS,
    // The text already names the currency, in addition to the icon in the list.
    score: ({ value }) => `${formatLeaderboardAmount(value)} Gold`,
    badge: () => ({ plaque: 'performer' }),
    listIcon: 'gold',
    hint: 'Send gifts in your voice room to rise to #1 Top Room!',
    load: getRoomBoard,
  },
  /** Users with an SVIP tier. */
  noble: {
    chip: ['Noble', '👑 Noble'],
    color: YELLOW,
    // getNobleBoard copies the tier into `level`, with 0 for a missing one, so the fallback reads
    // "SVIP 0".
    score: ({ svipTier, level }) => `SVIP ${svipTier ?? level}`,
    badge: ({ level }) => ({ text: `👑 SVIP ${level}`, color: hues.amber[400], ink: hues.brown[800] }),
    hint: 'Upgrade your SVIP tier to top the Noble Leaderboard!',
    load: getNobleBoard,
  },
  /** Users with a Royal Patent, a VIP rank that is bought by the month. */
  royal: {
    chip: ['Royal', '👑 Royal'],
    color: hues.violet[600],
    // The score is a name and not a number, as this board ranks by VIP tier.
    score: ({ vipTier }) => rankNameOf(vipTier),
    badge: ({ vipTier }) => ({ text: rankNameOf(vipTier), color: rankColorOf(vipTier), ink: '#1a0b33' }),
    hint: 'Get your Royal Patent to appear here.',
  },
  pk: battles('team', ['Pk', '⚔️ PK'], 'Win PK battles as room host to top the PK Leaderboard!'),
  rb: battles(
    'room',
    ['RoomPk', '🏆 Room PK'],
    'Win Room Battles as room host to top the Room PK Leaderboard!',
  ),
};

/** Leaderboards that other features render. */
export const GUEST_BOARDS: Record<
  'kinship' | 'league',
  { chip: readonly [string, string]; color: HexColor }
> = {
  kinship: { chip: ['Kinship', '🤝 Kinship'], color: PINK },
  league: { chip: ['FamilyLeague', '🛡️ Family League'], color: '#1976d2' },
};

/**
 * Narrows the id for TypeScript: after a negative answer, the id is a valid key of BOARDS.
 */
export const isGuestBoard = (board: BoardId): board is keyof typeof GUEST_BOARDS =>
  Object.hasOwn(GUEST_BOARDS, board);

/** By VIP tier. */
const RANK_COLORS: Record<number, string> = {
  1: hues.slate[400],
  2: hues.blue[400],
  3: hues.amber[500],
  4: hues.purple[500],
  5: hues.red[500],
  6: hues.gold.pure,
};

/**
 * A tier without a name shows its number: an unnamed tier 9 becomes "Rank 9". A missing tier is
 * looked up as 0.
 */
export const rankNameOf = (tier?: number) => ARISTOCRACY_RANK_NAMES[tier ?? 0] ?? `Rank ${tier}`;
/**
 * There is no colour for 0, so a missing tier gets the fallback, which callers can replace.
 */
export const rankColorOf = (tier?: number, fallback: string = hues.blue[400]) =>
  RANK_COLORS[tier ?? 0] ?? fallback;
