// Leaderboards of givers, receivers, rooms, couples ("cp"), SVIPs ("noble"), winners of battles ("pk") and
// VIPs ("aristocracy").
import type {
  AristocracyPage,
  LeaderboardEntry,
  RankedCouple,
  RankedHost,
  RankedPerson,
  RankedRoom,
} from '@/shared/wire/leaderboard';
import { number, page, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get } from '../http/route';
import { rankedAs } from '../world/anonymity';
import { battleRanks } from '../world/battle-boards';
import { bonds } from '../world/bonds';
import { coupleScore, hidesFromBoards, PERIODS, type Period, roomScore, standingOf } from '../world/rankings';
import { seniorityOf } from '../world/ranks';
import type { Person } from '../world/records';
import type { World } from '../world/world';
import { summaryOf } from './couples';

/**
 * Length of a board when the query gives no limit of its own. The pk board is cut to this length,
 * and the aristocracy board hands it to `page`.
 */
const MAX_ENTRIES = 50;

/**
 * No period, or an empty one, means 'daily'. An unknown one is refused with 400 and does not fall
 * back, so a typing error can't pass for a daily board. Looking it up in `PERIODS` also gives the
 * result its type without a cast.
 */
function periodIn(value: unknown): Period {
  const wanted = text(value) || 'daily';
  const period = PERIODS.find((one) => one === wanted);
  if (!period) throw refuse(400, 'BAD_PERIOD', 'There is no ranking for this period.');
  return period;
}

/** A person on a board. Those who hide are only recognisable to themselves. */
export function entryOf(person: Person, viewer: Person): RankedPerson & { isAnonymous: boolean } {
  // The flag depends on the person alone, not on the viewer. So it is also true on the hidden
  // person's own entry, while `rankedAs` decides what this viewer gets to see.
  const isAnonymous = hidesFromBoards(person);
  return { ...summaryOf(rankedAs(person, viewer, isAnonymous)), isAnonymous };
}

/**
 * Builds a new array on each call, so callers may filter or sort it without touching the world.
 */
const everybody = (world: World) => [...world.people.values()].filter(({ banned }) => !banned);

/** Sorts by value, highest first, and leaves out entries without one. */
function top<T extends { value?: number }>(entries: T[], limit = MAX_ENTRIES): T[] {
  // The filter makes a new array, so the in-place sort leaves the caller's list alone. A missing,
  // zero or negative value drops the entry, which can leave the board shorter than the limit.
  // Values 5, 0, 9 with a limit of 1 give just the 9. Entries with equal values keep the order
  // they came in.
  return entries
    .filter(({ value = 0 }) => value > 0)
    .sort((a, b) => (b.value ?? 0) - (a.value ?? 0))
    .slice(0, limit);
}

/** The route for the leaderboard of givers (blue) or receivers (pink). */
const personal = (track: 'blue' | 'pink') =>
  get(`/leaderboards/${track}`, ({ world, user, query }) => {
    // Read before the loop, so a bad period is refused before any standing is computed.
    const period = periodIn(query.period);
    const entries = everybody(world).map((person): LeaderboardEntry => {
      // Levels and tiers come from what `rankedAs` returns, not from the person, so they fit the
      // identity the viewer sees. The value below still uses the real person, which keeps a hidden
      // giver at the right rank.
      const { blueLevel, pinkLevel, vipTier, svipTier } = rankedAs(person, user, hidesFromBoards(person));
      // Blue pairs `blueLevel` with the amounts given, pink pairs `pinkLevel` with those received.
      // A call to the pink board without a period thus reads `received.daily`.
      return {
        ...entryOf(person, user),
        level: track === 'blue' ? blueLevel : pinkLevel,
        value: standingOf(world, person)[track === 'blue' ? 'given' : 'received'][period],
        vipTier,
        svipTier,
      };
    });
    return { entries: top(entries) };
  });

/**
 * Returns the whole list uncut, because the route looks up the viewer's own rank in it, and that
 * may lie beyond the page being sent.
 */
function vipEntries(world: World, viewer: Person): LeaderboardEntry[] {
  const entries = everybody(world)
    .filter(({ vipTier }) => vipTier > 0)
    .map((person) => ({
      ...entryOf(person, viewer),
      vipTier: person.vipTier,
      seniorityMonths: seniorityOf(world, person).months,
    }));
  // The tier decides, and months break a tie: tier 4 with 2 months stands above tier 3 with 30,
  // but below tier 4 with 12. A difference of 0 is falsy, which is what lets `||` go on to the
  // months.
  return entries.sort((a, b) => b.vipTier - a.vipTier || b.seniorityMonths - a.seniorityMonths);
}

export const routes = [
  personal('blue'),
  personal('pink'),

  get('/leaderboards/room', ({ world, query }) => {
    const period = periodIn(query.period);
    const rooms = [...world.rooms.values()].filter(({ isClosed }) => !isClosed);
    const entries = rooms.map((room): RankedRoom => {
      // The owner may be unknown to the world. The room then keeps its place, with an empty owner
      // name and no avatar.
      const owner = world.people.get(room.ownerId);
      return {
        ownerId: room.ownerId,
        roomId: room.id,
        ownerName: owner?.displayName ?? '',
        roomName: room.name,
        roomCover: room.photoUrl,
        ownerAvatar: owner?.avatarUrl,
        value: roomScore(world, room, period),
      };
    });
    return { entries: top(entries, number(query.limit) ?? MAX_ENTRIES) };
  }),

  get('/leaderboards/cp', ({ world, query }) => {
    const period = periodIn(query.period);
    const couples = bonds(world).flatMap((couple) => {
      const [a, b] = [world.people.get(couple.userIdA), world.people.get(couple.userIdB)];
      // An empty array makes `flatMap` drop the couple. One anonymous partner is enough to hide
      // both, since showing the other would give the bond away.
      if (!a || !b || a.isAnonymous || b.isAnonymous) return [];
      const value = coupleScore(world, couple, period);
      return [{ userA: summaryOf(a), userB: summaryOf(b), cpLevel: couple.level, value }];
    });
    // `top` sorts by `value`, so the score gets its public name, `intimacyXp`, after sorting and
    // cutting.
    const entries = top(couples, number(query.limit) ?? MAX_ENTRIES).map(
      ({ value, ...couple }): RankedCouple => ({ ...couple, intimacyXp: value }),
    );
    return { entries };
  }),

  get('/leaderboards/noble', ({ world, query }) => {
    // Anonymous people are left out entirely here, so they don't find themselves on this board
    // either.
    const nobles = everybody(world).filter((person) => !person.isAnonymous);
    // The tier travels as `value` so that `top` can rank it and drop tier 0. Summaries are then
    // built just for those who made the board.
    const entries = nobles.map((person) => ({ person, value: person.svipTier }));
    return {
      entries: top(entries, number(query.limit) ?? MAX_ENTRIES).map(({ person, value }) => ({
        ...summaryOf(person),
        svipTier: value,
      })),
    };
  }),

  get('/leaderboards/pk', ({ world, user, query }) => {
    // Nothing is refused here: a mode other than 'room' means 'team', and a period other than
    // 'all' passes true. The order is the one `battleRanks` returns, since `top` isn't used.
    const hosts = battleRanks(world, query.mode === 'room' ? 'room' : 'team', query.period !== 'all');
    return {
      entries: hosts
        .slice(0, MAX_ENTRIES)
        .map(({ person, wins, points }): RankedHost => ({ ...entryOf(person, user), pkWins: wins, points })),
    };
  }),

  get('/leaderboards/aristocracy', ({ world, user, query }): AristocracyPage => {
    const entries = vipEntries(world, user);
    // Searched in the full list, not in the page. Index 119 gives rank 120 even if the page holds
    // the first 50, and -1, for a viewer without a VIP tier, gives null.
    const own = entries.findIndex(({ userId }) => userId === user.id);
    const { items, nextCursor } = page(entries, query, MAX_ENTRIES);
    return {
      entries: items,
      nextCursor,
      myPosition: own < 0 ? null : { rank: own + 1, entry: entries[own]! },
    };
  }),
];
