// The daily war. Just after midnight, families of similar strength are paired and compete for a day by gifts.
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
  /** By family: super coins that its members have given since the war began. */
  given: Map<string, number>;
}

const wars = worldState((): Wars => ({ pairs: [], given: new Map() }));

onRoom('gifted', (world, _room, gift) => {
  const family = familyOf(world, gift.sender.id);
  if (!family) return;
  const { given } = wars(world);
  given.set(family.id, (given.get(family.id) ?? 0) + worthInSuperCoins(gift));
});

/** Texts by family. The last result and the next opponent are sent as one notification. */
type Texts = Map<Family, string[]>;

/** Lets the members' phones load the war again, and keeps the words for the notification. */
function report(world: World, texts: Texts, family: Family, type: string, words: string): void {
  for (const userId of family.members.keys()) world.pushToUser(userId, { type, payload: {} });
  texts.set(family, [...(texts.get(family) ?? []), words]);
}

function tellMembers(world: World, texts: Texts): void {
  for (const [{ members }, words] of texts)
    for (const userId of members.keys())
      notify(world, userId, {
        category: 'family_application',
        title: 'Family War',
        body: words.join(' '),
        deepLink: 'tavrio://clan',
      });
}

function reward(world: World, texts: Texts, winner: Family, how: string): void {
  addXp(world, winner, XP_OF_A_VICTORY);
  const prize = `${XP_OF_A_VICTORY.toLocaleString('en-IN')} XP`;
  report(world, texts, winner, 'CLAN_WAR_RESULT', `${how} and wins ${prize}.`);
}

function end(world: World, texts: Texts, [one, other]: [Family, Family], day: number): void {
  const pointsOf = ({ id, weeklySpend }: Family) =>
    (weeklySpend / 7) * (0.5 + world.random(`war ${id} ${day}`).next()) + (wars(world).given.get(id) ?? 0);
  const [winner, loser] = pointsOf(one) >= pointsOf(other) ? [one, other] : [other, one];
  reward(world, texts, winner, `${winner.name} has beaten ${loser.name}`);
  report(world, texts, loser, 'CLAN_WAR_RESULT', `${winner.name} was stronger this time.`);
}

function match(world: World, texts: Texts): [Family, Family][] {
  const fighters = [...families(world).values()].filter(({ fights }) => fights).sort((a, b) => b.xp - a.xp);
  const pairs: [Family, Family][] = [];
  for (let i = 0; i + 1 < fighters.length; i += 2) pairs.push([fighters[i]!, fighters[i + 1]!]);
  if (fighters.length % 2 === 1)
    report(world, texts, fighters.at(-1)!, 'CLAN_WAR_BYE', 'There is no rival for your family today.');
  for (const [one, other] of pairs)
    for (const [own, rival] of [
      [one, other],
      [other, one],
    ] as const)
      report(world, texts, own, 'CLAN_WAR_STARTED', `${rival.name} is your rival today. Every gift counts!`);
  return pairs;
}

whenParting('a war of families', {
  blocked: STAYS,
  putOut: STAYS,
  banned: STAYS,
  deleted: STAYS,
  /** If a family disbands during a war, the other one wins. */
  ended(world, circle) {
    const state = wars(world);
    const pair = 'family' in circle && state.pairs.find((both) => both.includes(circle.family));
    if (!pair) return;
    state.pairs = state.pairs.filter((one) => one !== pair);
    const [winner] = pair.filter((one) => one !== circle.family);
    const texts: Texts = new Map();
    if (winner) reward(world, texts, winner, `${circle.family.name} has disbanded. ${winner.name} is left`);
    tellMembers(world, texts);
  },
});

export const beginWars = (world: World): void =>
  whenOver(
    world,
    dayStart,
    dayEnd,
    (day) => {
      const state = wars(world);
      const texts: Texts = new Map();
      for (const pair of state.pairs) end(world, texts, pair, day);
      state.given.clear();
      state.pairs = match(world, texts);
      tellMembers(world, texts);
    },
    MATCHED_AFTER_MS,
  );
