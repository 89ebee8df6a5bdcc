// The badges on profiles, for levels, for some quests, and those that were given to people.
import { MILESTONE_MEDALS } from '@/shared/level-rewards';
import { holdingsOf, isRunning } from './inventory';
import { questsOf } from './quests';
import type { Person } from './records';
import type { World } from './world';

export interface Badge {
  id: string;
  title: string;
  description: string;
  tier: 'bronze' | 'silver' | 'gold' | 'legend';
  assetKey: string;
  /**
   * `badgesOf` leaves this unset.
   */
  target?: number;
}

/**
 * The badge's id isn't part of the row: it comes from the key beside it, and the picture's path is
 * built from that id.
 */
type Row = [title: string, description: string, tier: Badge['tier']];

/** Badges that are given with `give` of the inventory, under the category "badge". */
const GIVEN: Record<string, Row> = {
  founder_badge: ['Founder', 'For who stands by Tavrio', 'legend'],
  badge_crown: ['Crown', 'Holds the Monthly Royal Card', 'gold'],
  badge_soulmate_legend: ['Soulmate Legend', 'Half of a couple of level 10', 'legend'],
  badge_scout: ['Scout', 'Brought a first friend to Tavrio', 'bronze'],
  badge_super: ['Super Recruiter', 'Brought 10 friends to Tavrio', 'gold'],
  badge_master: ['Master Recruiter', 'Brought 25 friends to Tavrio', 'legend'],
};

/** Badges for certain quests. */
const QUEST_MEDALS: [medalKey: string, badge: string, row: Row][] = [
  ['single_win', 'badge_single_win_1m', ['Millionaire Win', 'Won 1,000,000 coins from a single bet', 'gold']],
  ['friends_cp', 'badge_friends_cp', ['Friends CP Bond', 'Lives in a CP or Friends CP bond', 'silver']],
];

/**
 * The higher of the two levels counts, so blue 12 and pink 31 earn the medals of all milestones up
 * to 31. Milestones below 10 are bronze, those from 10 to 29 silver, and the rest gold.
 * `Object.entries` yields whole-number keys in ascending order, so the lowest milestone comes
 * first here.
 */
const levelMedals = ({ blueLevel, pinkLevel }: Person): [string, Row][] =>
  Object.entries(MILESTONE_MEDALS)
    .filter(([level]) => Math.max(blueLevel, pinkLevel) >= Number(level))
    .map(([level, { key, title }]) => [
      key,
      [
        title,
        `Reached level ${level}`,
        Number(level) < 10 ? 'bronze' : Number(level) < 30 ? 'silver' : 'gold',
      ],
    ]);

export const pictureOf = (badge: string): string => `badges/special/${badge}`;

/** A person's badges, the finest first. ../rest/users-badges.ts adds those for achievements. */
export function badgesOf(world: World, person: Person): Badge[] {
  // Holdings that are not running become empty lists, which `flatMap` drops.
  const own = new Set(
    holdingsOf(world, person.id, 'badge').flatMap((one) => (isRunning(world, one) ? one.key : [])),
  );
  // An unfinished quest, or one without a medal key, adds nothing.
  const medals = questsOf(world, person).flatMap(({ completed, medalKey }) => (completed && medalKey) || []);
  // The order of display: given badges as `GIVEN` lists them, then level medals from the highest
  // down, then quest medals. A held badge whose key is missing from `GIVEN` is left out without an
  // error.
  const rows: [string, Row][] = [
    ...Object.entries(GIVEN).filter(([key]) => own.has(key)),
    ...levelMedals(person).reverse(),
    ...QUEST_MEDALS.flatMap(([medal, key, row]): [string, Row][] =>
      medals.includes(medal) ? [[key, row]] : [],
    ),
  ];
  return rows.map(([id, [title, description, tier]]) => ({
    id,
    title,
    description,
    tier,
    assetKey: pictureOf(id),
  }));
}
