// The weekly coronation at court (see court.ts). In each VIP rank, whoever has the highest score from decrees (daily
// tasks) and gifts wears a crown for a week.
import { ARISTOCRACY_RANK_NAMES } from '@/shared/aristocracy-ranks';
import type { CoronationEntry, CoronationPage } from '@/shared/wire/court';
import { weekEnd, weekStart } from './calendar';
import { giveCosmetic } from './cosmetics';
import { notify } from './notifications';
import { whenOver } from './periods';
import { hidesFromBoards, standingOf } from './rankings';
import { givenRank } from './ranks';
import { realPeople } from './real-people';
import type { Person } from './records';
import { onRoom } from './room-happenings';
import { equip, wardrobeOf } from './wardrobe';
import { type World, worldState } from './world';

/**
 * The key has to be in the table in cosmetics.ts, since giveCosmetic throws for a key it doesn't
 * find there.
 */
const CROWN = 'frame_coronation_crown';
/**
 * The text of the notice in crown() spells out "7 days", so a change here needs one there, too.
 */
const CROWN_DAYS = 7;
const DAY_MS = 86_400_000;

/** A person's results since Monday. */
interface Week {
  decrees: number;
  /** Coins spent on gifts. */
  given: number;
}

/** The weekly results of a simulated person. */
const usualWeek = (world: World, person: Person): Week => ({
  decrees: world.random(`coronation ${person.id}`).int(1, 20),
  given: standingOf(world, person).usual.given.weekly,
});

/**
 * Holds one mutable record per person. countDecree and the gift handler below change these records
 * in place, and beginCoronations replaces or deletes them when a week is over.
 */
const weeks = worldState(
  (world) =>
    new Map(
      [...world.people.values()]
        .filter((person) => givenRank(world, person, 'vip') > 0)
        .map((person) => [person.id, usualWeek(world, person)]),
    ),
);

/**
 * Stores the zeros it makes for somebody new, so that callers can add to the returned record
 * directly. Without the set, their changes would be lost.
 */
function weekOf(world: World, { id }: Person): Week {
  const week = weeks(world).get(id) ?? { decrees: 0, given: 0 };
  weeks(world).set(id, week);
  return week;
}

export function countDecree(world: World, person: Person): void {
  weekOf(world, person).decrees += 1;
}

// Coins count only if the sender has a VIP rank at that moment. Gifts sent before reaching a rank
// are not added later.
onRoom('gifted', (world, _room, { sender, coins }) => {
  if (sender.vipTier > 0) weekOf(world, sender).given += coins;
});

/** The people of a rank, the best first. Those who hide from boards are only included for themselves. */
const contenders = (world: World, rank: number, viewer?: Person) =>
  [...world.people.values()]
    .filter((person) => person.vipTier === rank && !person.banned)
    .filter((person) => person === viewer || !hidesFromBoards(person))
    .map((person) => {
      const { decrees, given } = weekOf(world, person);
      // 4 decrees and 37,600 coins make 100 + 38 = 138. Fewer than 500 coins without any decree
      // round to 0, and the filter below then drops the person.
      return { person, decrees, score: decrees * 25 + Math.round(given / 1_000) };
    })
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score || (a.person.id < b.person.id ? -1 : 1));

interface CoronationQuery {
  rank: number;
  limit: number;
  after: { score: number; id: string } | null;
}

export function coronationOf(
  world: World,
  viewer: Person,
  { rank, limit, after }: CoronationQuery,
): CoronationPage {
  // Passing the viewer puts them on their own list even if they hide from boards, so places can
  // differ between viewers.
  const entries = contenders(world, rank, viewer);
  // The cursor is a score and an id, not a place, so paging goes on correctly if its person has
  // left the list. The comparison must match the order of contenders(): after 138 and "b" comes
  // 138 and "c", but not 138 and "a".
  const start = after
    ? entries.findIndex(
        ({ score, person }) => score < after.score || (score === after.score && person.id > after.id),
      )
    : 0;
  if (start < 0) return { items: [], nextCursor: null };
  const items = entries.slice(start, start + limit).map(
    ({ person, decrees, score }, place): CoronationEntry => ({
      userId: person.id,
      rank: start + place + 1,
      userName: person.displayName,
      avatarUrl: person.avatarUrl,
      avatarFrame: person.avatarFrame,
      decreesCompleted: decrees,
      score,
    }),
  );
  const last = items.at(-1);
  // With 40 entries, a start of 20 and a limit of 20 reach 40, so there is no next cursor.
  const isLast = start + limit >= entries.length;
  return { items, nextCursor: last && !isLast ? { score: last.score, id: last.userId } : null };
}

/** Gives and puts on the crown for a week. Afterwards the person wears the previous frame again. */
function crown(world: World, person: Person): void {
  const before = person.avatarFrame;
  giveCosmetic(world, person.id, CROWN, 'court', CROWN_DAYS);
  equip(world, person, 'frame', CROWN);
  notify(world, person.id, {
    category: 'reward',
    title: 'You wear the Coronation Crown',
    body: `Nobody served the court better this week as ${ARISTOCRACY_RANK_NAMES[person.vipTier]}. The crown is yours for 7 days.`,
    deepLink: 'tavrio://profile',
  });
  // The extra second lets the seven days of the crown run out before the check.
  world.clock.after(CROWN_DAYS * DAY_MS + 1_000, () => {
    const isOwned = wardrobeOf(world, person, 'frame').some(
      (item) => item.assetKey === before && !item.locked,
    );
    // A frame that the person has put on in the meantime stays, and an earlier frame that is gone
    // or locked is not put back.
    if (!person.avatarFrame && isOwned) equip(world, person, 'frame', before);
  });
}

export function beginCoronations(world: World): void {
  weeks(world);
  whenOver(world, weekStart, weekEnd, () => {
    for (const rank of Object.keys(ARISTOCRACY_RANK_NAMES)) {
      // Without a viewer, people who hide from boards can't win. A rank where nobody has a score
      // gets no crown.
      const [first] = contenders(world, Number(rank));
      if (first) crown(world, first.person);
    }
    // The reset has to follow the crowning, which reads the same records. Simulated people get new
    // usual results; real ones lose their record and start from zero at the next weekOf.
    const real = realPeople(world);
    for (const id of weeks(world).keys()) {
      const person = world.people.get(id);
      if (person && !real.has(id)) weeks(world).set(id, usualWeek(world, person));
      else weeks(world).delete(id);
    }
  });
}
