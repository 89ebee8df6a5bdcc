// The daily war: five minutes after midnight, families of like strength are matched for a day of gifts.
import { dayEnd, dayStart } from './calendar';
import { type Family, families, familyOf } from './families';
import { addXp } from './family-life';
import { notify } from './notifications';
import { STAYS, whenParting } from './partings';
import { whenOver } from './periods';
import { onRoom, worthInSuperCoins } from './room-happenings';
import { type World, worldState } from './world';

const MATCHED_AFTER_MS = 5 * 60_000;
const XP_OF_A_VICTORY = 5_000;

interface Wars {
  pairs: [Family, Family][];
  /** What members have given since the war began, in super coins, by family. */
  given: Map<string, number>;
}

const wars = worldState((): Wars => ({ pairs: [], given: new Map() }));

onRoom('gifted', (world, _room, gift) => {
  const family = familyOf(world, gift.sender.id);
  if (!family) return;
  const { given } = wars(world);
  given.set(family.id, (given.get(family.id) ?? 0) + worthInSuperCoins(gift));
});

function tellMembers(world: World, { members }: Family, type: string, body: string): void {
  for (const userId of members.keys()) {
    world.pushToUser(userId, { type, payload: {} });
    notify(world, userId, {
      category: 'family_application',
      title: 'Family War',
      body,
      deepLink: 'tavrio://clan',
    });
  }
}

function reward(world: World, winner: Family, news: string): void {
  addXp(world, winner, XP_OF_A_VICTORY);
  const prize = `${XP_OF_A_VICTORY.toLocaleString('en-IN')} XP`;
  tellMembers(world, winner, 'CLAN_WAR_RESULT', `${news} and wins ${prize}.`);
}

function end(world: World, [one, other]: [Family, Family], day: number): void {
  const pointsOf = ({ id, weeklySpend }: Family) =>
    (weeklySpend / 7) * (0.5 + world.random(`war ${id} ${day}`).next()) + (wars(world).given.get(id) ?? 0);
  const [winner, loser] = pointsOf(one) >= pointsOf(other) ? [one, other] : [other, one];
  reward(world, winner, `${winner.name} has beaten ${loser.name}`);
  tellMembers(world, loser, 'CLAN_WAR_RESULT', `${winner.name} was stronger this time.`);
}

function match(world: World): [Family, Family][] {
  const fighters = [...families(world).values()].filter(({ fights }) => fights).sort((a, b) => b.xp - a.xp);
  const pairs: [Family, Family][] = [];
  for (let i = 0; i + 1 < fighters.length; i += 2) pairs.push([fighters[i]!, fighters[i + 1]!]);
  if (fighters.length % 2 === 1)
    tellMembers(world, fighters.at(-1)!, 'CLAN_WAR_BYE', 'There is no rival for your family today.');
  for (const [one, other] of pairs)
    for (const [own, rival] of [
      [one, other],
      [other, one],
    ] as const)
      tellMembers(world, own, 'CLAN_WAR_STARTED', `${rival.name} is your rival today. Every gift counts!`);
  return pairs;
}

whenParting('a war of families', {
  blocked: STAYS,
  putOut: STAYS,
  banned: STAYS,
  deleted: STAYS,
  /** Whose rival disbands has won. */
  ended(world, circle) {
    const state = wars(world);
    const pair = 'family' in circle && state.pairs.find((both) => both.includes(circle.family));
    if (!pair) return;
    state.pairs = state.pairs.filter((one) => one !== pair);
    const [winner] = pair.filter((one) => one !== circle.family);
    if (winner) reward(world, winner, `${circle.family.name} has disbanded. ${winner.name} is left`);
  },
});

export const beginWars = (world: World): void =>
  whenOver(
    world,
    dayStart,
    dayEnd,
    (day) => {
      const state = wars(world);
      for (const pair of state.pairs) end(world, pair, day);
      state.given.clear();
      state.pairs = match(world);
    },
    MATCHED_AFTER_MS,
  );
