// Who leads: givers, stars, rooms, couples, nobles and hosts.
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
import { anonymousId, nameless } from '../world/anonymity';
import { bonds } from '../world/bonds';
import { hidesFromBoards, PERIODS, type Period, roomScore, standingOf } from '../world/rankings';
import type { Person } from '../world/records';
import type { World } from '../world/world';

const MOST = 50;

function periodIn(value: unknown): Period {
  const wanted = text(value) || 'daily';
  const period = PERIODS.find((one) => one === wanted);
  if (!period) throw refuse(400, 'BAD_PERIOD', 'There is no ranking for this period.');
  return period;
}

const summaryOf = ({ id, username, displayName, avatarUrl, avatarFrame }: Person): RankedPerson => ({
  userId: id,
  username,
  displayName,
  avatarUrl,
  avatarFrame,
});

/** Only they themselves find in the list who hides. */
export function entryOf(person: Person, viewer: Person): RankedPerson & { isAnonymous: boolean } {
  const isAnonymous = hidesFromBoards(person);
  if (!isAnonymous || person === viewer) return { ...summaryOf(person), isAnonymous };
  return { ...summaryOf(nameless(person)), userId: anonymousId(person), isAnonymous };
}

const everybody = (world: World) => [...world.people.values()].filter(({ banned }) => !banned);

/** The highest first, nobody without anything. */
function top<T extends { value?: number }>(entries: T[], limit = MOST): T[] {
  return entries
    .filter(({ value = 0 }) => value > 0)
    .sort((a, b) => (b.value ?? 0) - (a.value ?? 0))
    .slice(0, limit);
}

const personal = (track: 'blue' | 'pink') =>
  get(`/leaderboards/${track}`, ({ world, user, query }) => {
    const period = periodIn(query.period);
    const entries = everybody(world).map(
      (person): LeaderboardEntry => ({
        ...entryOf(person, user),
        level: track === 'blue' ? person.blueLevel : person.pinkLevel,
        value: standingOf(world, person)[track === 'blue' ? 'given' : 'received'][period],
        vipTier: person.vipTier,
        svipTier: person.svipTier,
      }),
    );
    return { entries: top(entries) };
  });

function royalEntries(world: World, viewer: Person): LeaderboardEntry[] {
  const entries = everybody(world)
    .filter(({ vipTier }) => vipTier > 0)
    .map((person) => ({
      ...entryOf(person, viewer),
      vipTier: person.vipTier,
      seniorityMonths: standingOf(world, person).seniorityMonths,
    }));
  return entries.sort((a, b) => b.vipTier - a.vipTier || b.seniorityMonths - a.seniorityMonths);
}

export const routes = [
  personal('blue'),
  personal('pink'),

  get('/leaderboards/room', ({ world, query }) => {
    const period = periodIn(query.period);
    const rooms = [...world.rooms.values()].filter(({ isClosed }) => !isClosed);
    const entries = rooms.map((room): RankedRoom => {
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
    return { entries: top(entries, number(query.limit) ?? MOST) };
  }),

  get('/leaderboards/cp', ({ world, query }) => {
    const period = periodIn(query.period);
    const couples = bonds(world).flatMap(({ userIdA, userIdB, level }) => {
      const [a, b] = [world.people.get(userIdA), world.people.get(userIdB)];
      if (!a || !b || a.isAnonymous || b.isAnonymous) return [];
      // They grow closer with what they give.
      const given = standingOf(world, a).given[period] + standingOf(world, b).given[period];
      const value = Math.round(level * 40 * (given ** 0.5 + 20));
      return [{ userA: summaryOf(a), userB: summaryOf(b), cpLevel: level, value }];
    });
    const entries = top(couples, number(query.limit) ?? MOST).map(
      ({ value, ...couple }): RankedCouple => ({ ...couple, intimacyXp: value }),
    );
    return { entries };
  }),

  get('/leaderboards/noble', ({ world, query }) => {
    const nobles = everybody(world).filter((person) => !person.isAnonymous);
    const entries = nobles.map((person) => ({ person, value: person.svipTier }));
    return {
      entries: top(entries, number(query.limit) ?? MOST).map(({ person, value }) => ({
        ...summaryOf(person),
        svipTier: value,
      })),
    };
  }),

  get('/leaderboards/pk', ({ world, query }) => {
    const isRoomBattle = query.mode === 'room';
    const owners = new Set([...world.rooms.values()].map(({ ownerId }) => ownerId));
    const hosts = everybody(world).filter(({ id, isAnonymous }) => owners.has(id) && !isAnonymous);
    const entries = hosts.map((person) => {
      const { wins, points, weekPoints } = standingOf(world, person).battles;
      // Every second battle is one of whole rooms.
      const share = isRoomBattle ? 0.4 + (person.blueLevel % 5) / 10 : 1;
      const value = Math.round((query.period === 'all' ? points : weekPoints) * share);
      return { person, value, wins: Math.ceil(wins * share * (query.period === 'all' ? 1 : 0.2)) };
    });
    return {
      entries: top(entries).map(
        ({ person, value, wins }): RankedHost => ({ ...summaryOf(person), pkWins: wins, points: value }),
      ),
    };
  }),

  get('/leaderboards/aristocracy', ({ world, user, query }): AristocracyPage => {
    const entries = royalEntries(world, user);
    const own = entries.findIndex(({ userId }) => userId === user.id);
    const { items, nextCursor } = page(entries, query, MOST);
    return {
      entries: items,
      nextCursor,
      myPosition: own < 0 ? null : { rank: own + 1, entry: entries[own]! },
    };
  }),
];
