// Reads the server's league data: accepts several names for some fields, and fills in missing ones.
import type { FamilyLeague, LeagueEntry, LeagueFamily, OwnLeagueFamily } from '@/shared/wire/family';

/** Super coins that a family must spend in a week to qualify for gold, if the server doesn't say. */
export const USUAL_GATE = 2_000_000;

type Source = Record<string, unknown>;

/**
 * Null, a missing value or a primitive becomes an empty object, so reading fields from it gives
 * undefined instead of throwing.
 */
const asSource = (value: unknown): Source => (value && typeof value === 'object' ? (value as Source) : {});

/**
 * The order of the names is their priority. Only undefined and null are passed over, so an
 * estimatedPool of 0 wins over an estimatedGold of 500.
 */
const firstOf = (source: Source, ...names: string[]): unknown =>
  names.map((name) => source[name]).find((value) => value !== undefined && value !== null);

/**
 * Accepts numeric strings, so '12' gives 12. Text such as 'abc' and infinite values give 0, which
 * keeps NaN out of later sums and comparisons.
 */
function numberOf(value: unknown): number {
  const number = Number(value ?? 0);
  return Number.isFinite(number) ? number : 0;
}

const textOf = (value: unknown, fallback = ''): string => String(value ?? fallback);

const familyOf = (source: Source, fallbackName: string): LeagueFamily => ({
  clanId: textOf(source.clanId),
  clanName: textOf(source.clanName, fallbackName),
  clanTag: textOf(source.clanTag) || undefined,
  clanTier: firstOf(source, 'clanTier', 'tier')?.toString(),
  avatarUrl: textOf(source.avatarUrl) || undefined,
  spend: numberOf(source.spend),
  estimatedPool: numberOf(firstOf(source, 'estimatedPool', 'estimatedGold')),
});

function entryOf(value: unknown, gateSc: number): LeagueEntry {
  const source = asSource(value);
  const family = familyOf(source, 'Family');
  // A boolean from the server wins over the comparison with the gate. Otherwise, reaching the gate
  // exactly is enough: 2,000,000 of 2,000,000 qualifies.
  const { qualifiesForGold } = source;
  return {
    ...family,
    rank: numberOf(source.rank),
    qualifiesForGold: typeof qualifiesForGold === 'boolean' ? qualifiesForGold : family.spend >= gateSc,
  };
}

function ownFamilyOf(source: Source, gateSc: number): OwnLeagueFamily {
  const family = familyOf(source, 'My Family');
  // A missing rank stays null, so that it can be told from a number.
  const rank = firstOf(source, 'rank');
  // A 0 from the server is kept. If both names are missing, the gap is computed: a gate of
  // 2,000,000 and a spend of 1,500,000 leave 500,000.
  const needed = firstOf(source, 'neededToGate', 'remainingToGate');
  return {
    ...family,
    rank: rank === undefined ? null : numberOf(rank),
    neededToGate: numberOf(needed ?? Math.max(0, gateSc - family.spend)),
  };
}

export function normalizeCurrentLeague(answer: unknown): FamilyLeague {
  const source = asSource(answer);
  const own = source.viewerFamily ? asSource(source.viewerFamily) : null;
  // `||` also replaces a gate of 0, which is what numberOf makes of unreadable input.
  const gateSc = numberOf(firstOf(source, 'gateSc') ?? own?.gateSc) || USUAL_GATE;
  const board = [source.board, source.top100].find(Array.isArray) ?? [];
  return {
    weekKey: textOf(source.weekKey),
    weekEndsAt: textOf(firstOf(source, 'weekEndsAt', 'endsAt')),
    gateSc,
    familyCapGold: numberOf(source.familyCapGold),
    platformCapGold: numberOf(source.platformCapGold),
    viewerFamily: own && ownFamilyOf(own, gateSc),
    board: board.map((entry) => entryOf(entry, gateSc)),
  };
}
