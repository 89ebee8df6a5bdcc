// The weekly league of families, by super coins given to people outside the family. The best share gold.
import type { FamilyLeague, HallPage, LeagueWeek } from '@/shared/wire/family';
import { iso, weekEnd, weekStart } from './calendar';
import { giveCosmetic } from './cosmetics';
import { type Family, families, familyOf } from './families';
import { addXp } from './family-life';
import { notify } from './notifications';
import { whenOver } from './periods';
import type { Person } from './records';
import { onRoom, worthInSuperCoins } from './room-happenings';
import { pay, tellBalance } from './wallets';
import { type World, worldState } from './world';

const DAY_MS = 86_400_000;
const WEEK_MS = 7 * DAY_MS;
/** A family must give this many super coins in a week to win gold. */
const GATE = 2_000_000;
/** The most gold that one family can win in a week. */
const FAMILY_CAP = 6_000_000;
/** The gold that all winners of a week share. */
const PLATFORM_CAP = 20_000_000;
/** Lent for a week to the members of the first, second and third family. */
const FRAMES = ['frame_gold_lion_crest', 'frame_gold_starry_halo', 'frame_ruby_gold_wreath'];
const PAST_WEEKS = 30;

interface League {
  /** Super coins from real gifts this week, by family. */
  given: Map<string, number>;
  /** Newest first. */
  hall: LeagueWeek[];
}

const leagues = worldState((): League => ({ given: new Map(), hall: [] }));

onRoom('gifted', (world, _room, gift) => {
  const { sender, receivers, coins, superCoins = 0 } = gift;
  const family = familyOf(world, sender.id);
  const others = receivers.filter(({ id }) => id !== sender.id);
  if (!family || others.length === 0) return;
  // Anonymous gifts count for the family, but not for the member.
  if (!superCoins && !sender.isAnonymous) family.members.get(sender.id)!.contributionCoins += coins;
  addXp(world, family, Math.round((worthInSuperCoins(gift) * others.length) / receivers.length));
  const outside = others.filter(({ id }) => !family.members.has(id)).length;
  const { given } = leagues(world);
  given.set(family.id, (given.get(family.id) ?? 0) + Math.round((superCoins * outside) / receivers.length));
});

/** The ISO week, "2026-W52": a week belongs to the year of its Thursday. */
function weekKey(monday: number): string {
  const thursday = new Date(monday + 3.5 * DAY_MS);
  const year = thursday.getUTCFullYear();
  const number = Math.floor((thursday.getTime() - Date.UTC(year, 0, 1)) / WEEK_MS) + 1;
  return `${year}-W${String(number).padStart(2, '0')}`;
}

/** What simulated members have given so far in the week that began on `monday`. */
function simulated(world: World, { id, weeklySpend }: Family, monday: number, now: number): number {
  const luck = 0.75 + world.random(`league ${id} ${weekKey(monday)}`).next() * 0.6;
  const gone = Math.min(1, (now - monday) / WEEK_MS);
  return Math.round((weeklySpend * luck * gone ** 0.6) / 10) * 10;
}

/** All families by what they have given. `pool` is the gold that each wins. */
function standings(world: World, monday: number, now: number) {
  const { given } = leagues(world);
  const rows = [...families(world).values()]
    .map((family) => ({ family, spend: simulated(world, family, monday, now) + (given.get(family.id) ?? 0) }))
    .filter(({ spend }) => spend > 0)
    .sort((a, b) => b.spend - a.spend);
  const qualifiedSpend = rows.reduce((sum, { spend }) => sum + (spend >= GATE ? spend : 0), 0);
  return rows.map((row) => ({
    ...row,
    pool:
      row.spend < GATE ? 0 : Math.min(FAMILY_CAP, Math.floor((PLATFORM_CAP * row.spend) / qualifiedSpend)),
  }));
}

const looksOf = ({ id, name, tag, tier, avatarUrl }: Family) => ({
  clanId: id,
  clanName: name,
  clanTag: tag,
  clanTier: tier,
  avatarUrl: avatarUrl ?? undefined,
});

export function currentLeague(world: World, viewer: Person): FamilyLeague {
  const monday = weekStart(world.now());
  const board = standings(world, monday, world.now()).map(({ family, spend, pool }, index) => ({
    ...looksOf(family),
    rank: index + 1,
    spend,
    qualifiesForGold: spend >= GATE,
    estimatedPool: pool,
  }));
  const own = familyOf(world, viewer.id);
  const row = board.find(({ clanId }) => clanId === own?.id);
  const spend = row?.spend ?? 0;
  return {
    weekKey: weekKey(monday),
    weekEndsAt: new Date(monday + WEEK_MS).toISOString(),
    gateSc: GATE,
    familyCapGold: FAMILY_CAP,
    platformCapGold: PLATFORM_CAP,
    viewerFamily: own
      ? {
          ...looksOf(own),
          rank: row?.rank ?? null,
          spend,
          neededToGate: Math.max(0, GATE - spend),
          estimatedPool: row?.estimatedPool ?? 0,
        }
      : null,
    board: board.slice(0, 100),
  };
}

/** Adds a week to the hall of fame, and returns its winners. */
function settle(world: World, monday: number) {
  const end = monday + WEEK_MS;
  const winners = standings(world, monday, end).filter(
    ({ pool, family }) => pool > 0 && family.createdAt < end,
  );
  leagues(world).hall.unshift({
    weekKey: weekKey(monday),
    settledAt: iso(end),
    champions: winners.slice(0, FRAMES.length).map(({ family, pool }, index) => ({
      ...looksOf(family),
      rank: index + 1,
      avatarFrame: FRAMES[index],
      memberCountPaid: family.members.size,
      goldPool: pool,
    })),
  });
  return winners;
}

function payWeek(world: World, monday: number): void {
  for (const [index, { family, pool }] of settle(world, monday).entries()) {
    const share = Math.floor(pool / family.members.size);
    const frame = FRAMES[index];
    for (const userId of family.members.keys()) {
      pay(world, userId, 'goldCoins', share, 'family_league');
      tellBalance(world, userId);
      if (frame) giveCosmetic(world, userId, frame, 'family_league', 7);
      notify(world, userId, {
        category: 'reward',
        title: `Family League: #${index + 1}!`,
        body: `${family.name} has won. Your share is ${share.toLocaleString('en-IN')} Gold${frame ? ', with a frame for a week' : ''}.`,
        deepLink: 'tavrio://clan',
      });
    }
  }
  leagues(world).given.clear();
}

export function beginLeague(world: World): void {
  const thisWeek = weekStart(world.now());
  // Fills the hall of fame. Nobody is paid for weeks before the world began.
  for (let ago = PAST_WEEKS; ago > 0; ago--) settle(world, thisWeek - ago * WEEK_MS);
  whenOver(world, weekStart, weekEnd, (monday) => payWeek(world, monday));
}

export function hallOfChampions(world: World, limit: number, before: string): HallPage {
  const older = leagues(world).hall.filter((week) => !before || week.weekKey < before);
  const weeks = older.slice(0, limit);
  return { weeks, nextBeforeWeekKey: older.length > limit ? weeks.at(-1)!.weekKey : null };
}
