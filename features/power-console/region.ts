// The console's lists and the rules that hold them together while answers come in any order.

import { formatNumber } from '@/lib/formatters';
import { DAILY_BANS } from '@/shared/staff-rights';
import type {
  Citizen,
  CitizenProfile,
  CitizensPage,
  RegionMeta,
  RegionStats,
} from '@/shared/wire/power-console';

export const bansLeft = (meta?: RegionMeta | null): number =>
  meta?.dailyBans?.remaining ?? meta?.dailyBansRemaining ?? DAILY_BANS;

/** So many days stand for a ban without an end. */
export const FOR_GOOD = 999;

export const regionName = (meta?: RegionMeta | null): string => meta?.countryName || meta?.country || '';

/** A list under its name, or bare; nothing for anything else. */
export function listIn<Row>(answer: unknown, name: string): Row[] {
  const found = Array.isArray(answer)
    ? answer
    : (answer as Record<string, unknown> | null | undefined)?.[name];
  return Array.isArray(found) ? found : [];
}

const rowsOf = (answer: CitizensPage): Citizen[] =>
  Array.isArray(answer.items) ? answer.items : listIn(answer, 'users');

/** Pages shift while people recharge: nobody is listed twice, and the latest word on somebody counts. */
export const citizensIn = (pages: CitizensPage[]): Citizen[] => [
  ...new Map(pages.flatMap(rowsOf).map((row) => [row._id, row])).values(),
];

/** One decimal, a half away from zero. */
const rounded = (value: number) => (Math.sign(value) * Math.round(Math.abs(value) * 10)) / 10;

/** "1.3k", "2.5M". */
export function shortBalance(value?: number | null): string {
  const amount = Number(value) || 0;
  const size = Math.abs(amount);
  if (size >= 1_000_000) return `${rounded(amount / 1_000_000)}M`;
  if (size >= 1_000) return `${rounded(amount / 1_000)}k`;
  return formatNumber(amount);
}

/** "1234.6k"; the last zero stays. */
export function superCoinFlow(stats?: RegionStats | null): string {
  const amount = stats?.circulationSample?.superCoins;
  return amount ? `${rounded(amount / 1_000).toFixed(1)}k` : '0';
}

/** " • ID: 8492" after a user name. */
export const atLine = ({ username, displayId }: { username?: string; displayId?: string }): string =>
  `@${username ?? ''} ${displayId ? `• ID: ${displayId}` : ''}`.trim();

const NO_BALANCES = { goldCoins: 0, superCoins: 0, diamonds: 0, superDiamonds: 0 };

/** A row for the sheets, from a record that is none. */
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
