// Rules and formats for the lists of the console.

import { lengthOf } from '@/features/moderation/durations';
import { formatNumber } from '@/lib/formatters';
import { DAILY_BANS } from '@/shared/staff-rights';
import type {
  BanEscalation,
  Citizen,
  CitizenProfile,
  CitizensPage,
  RegionMeta,
  RegionStats,
} from '@/shared/wire/power-console';

export const bansLeft = (meta?: RegionMeta | null): number =>
  meta?.dailyBans?.remaining ?? meta?.dailyBansRemaining ?? DAILY_BANS;

export const regionName = (meta?: RegionMeta | null): string => meta?.countryName || meta?.country || '';

/** Finds the list in a response: the response itself or its field `name`. Without one, returns an empty list. */
export function listIn<Row>(answer: unknown, name: string): Row[] {
  const found = Array.isArray(answer)
    ? answer
    : (answer as Record<string, unknown> | null | undefined)?.[name];
  return Array.isArray(found) ? found : [];
}

const rowsOf = (answer: CitizensPage): Citizen[] =>
  Array.isArray(answer.items) ? answer.items : listIn(answer, 'users');

/**
 * The list is sorted anew for every page, so two pages may contain the same user. The latest record counts.
 */
export const citizensIn = (pages: CitizensPage[]): Citizen[] => [
  ...new Map(pages.flatMap(rowsOf).map((row) => [row._id, row])).values(),
];

/** Rounds to one decimal. Negative halves are rounded away from zero, too. */
const rounded = (value: number) => (Math.sign(value) * Math.round(Math.abs(value) * 10)) / 10;

/** "1.3k", "2.5M". */
export function shortBalance(value?: number | null): string {
  const amount = Number(value) || 0;
  const size = Math.abs(amount);
  if (size >= 1_000_000) return `${rounded(amount / 1_000_000)}M`;
  if (size >= 1_000) return `${rounded(amount / 1_000)}k`;
  return formatNumber(amount);
}

/** In thousands, always with one decimal: "1234.6k". */
export function superCoinFlow(stats?: RegionStats | null): string {
  const amount = stats?.circulationSample?.superCoins;
  return amount ? `${rounded(amount / 1_000).toFixed(1)}k` : '0';
}

/** "3 Days", and also "1 Days". Requests from the moderation console may be shorter than a day: "90 mins". */
export function requestedLength(request: BanEscalation): string {
  const length = lengthOf(request);
  if (!length) return 'Permanent';
  const days = request.durationDays ?? 1;
  return Number.isInteger(days) ? `${days} Days` : length;
}

/** "@ravi • ID: 8492". */
export const usernameAndId = ({ username, displayId }: { username?: string; displayId?: string }): string =>
  `@${username ?? ''} ${displayId ? `• ID: ${displayId}` : ''}`.trim();

const NO_BALANCES = { goldCoins: 0, superCoins: 0, diamonds: 0, superDiamonds: 0 };

/** Makes a citizen for the modals from a record of another type. */
export const citizenFrom = (
  id: string,
  person: Partial<Omit<Citizen, '_id'>> | Omit<CitizenProfile, '_id'>,
  wallet?: Citizen['wallet'],
): Citizen => ({
  _id: id,
  username: person.username,
  displayName: person.displayName || person.username,
  displayId: person.displayId,
  avatarUrl: person.avatarUrl,
  country: person.country,
  officialTier: person.officialTier ?? null,
  vipTier: person.vipTier ?? 0,
  svipTier: person.svipTier ?? 0,
  isBanned: 'banStatus' in person ? !!person.banStatus?.isBanned : false,
  wallet: wallet ?? NO_BALANCES,
  monthlyRechargeExp: 0,
  createdAt: person.createdAt ?? '',
});
