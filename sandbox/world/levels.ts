// Everybody has two levels: the blue one rises with the gold they spend on gifts, the pink one with the diamonds they
// receive.
import { MILESTONES, milestoneKey, TRACK_REWARDS } from '@/shared/level-rewards';
import { levelAt, levelStart, MAX_LEVEL } from '@/shared/levels';
import type {
  LevelCosmetic,
  LevelReward,
  LevelTrack,
  LevelTrial,
  MilestoneClaim,
  Progression,
} from '@/shared/wire/progression';
import { refuse } from '../http/refusal';
import { assetOf, giveCosmetic } from './cosmetics';
import { give } from './inventory';
import { milestoneCosmetics, rewardOf } from './level-rewards';
import type { Person } from './records';
import { onRoom } from './room-happenings';
import { giveSvipVoucher } from './svip-vouchers';
import { onMoneyMoved, pay } from './wallets';
import { changeLooks } from './wardrobe';
import { type World, worldState } from './world';

interface Climb {
  experience: Record<LevelTrack, number>;
  claimed: Set<string>;
}

const levelField = { blue: 'blueLevel', pink: 'pinkLevel' } as const;

const climbs = worldState(() => new Map<string, Climb>());

/**
 * People of the demo world start somewhere within their level, and have claimed the
 * gold of the first milestone.
 */
function climbOf(world: World, person: Person): Climb {
  const known = climbs(world).get(person.id);
  if (known) return known;
  const random = world.random(`levels:${person.id}`);
  const within = (level: number) =>
    level === 1 || level === MAX_LEVEL
      ? levelStart(level)
      : Math.floor(levelStart(level) + random.next() * 0.9 * (levelStart(level + 1) - levelStart(level)));
  const climb: Climb = {
    experience: { blue: within(person.blueLevel), pink: within(person.pinkLevel) },
    claimed: new Set(
      (['blue', 'pink'] as const)
        .filter((track) => person[levelField[track]] >= 10)
        .map((track) => milestoneKey(track, 5)),
    ),
  };
  climbs(world).set(person.id, climb);
  return climb;
}

export const experienceOf = (world: World, person: Person): Record<LevelTrack, number> =>
  climbOf(world, person).experience;

export function addExperience(world: World, person: Person, track: LevelTrack, amount: number): void {
  const { experience } = climbOf(world, person);
  experience[track] += amount;
  const level = levelAt(experience[track]);
  const field = levelField[track];
  if (level <= person[field]) return;
  changeLooks(world, person, { [field]: level });
  world.pushToUser(person.id, { type: 'LEVEL_UP', payload: { level, track: TRACK_REWARDS[track].word } });
}

onRoom('gifted', (world, _room, { sender, coins, spent = coins }) =>
  addExperience(world, sender, 'blue', spent),
);

onMoneyMoved((world, userId, { diamonds = 0 }, type) => {
  const person = world.people.get(userId);
  if (person && type === 'gift_received' && diamonds > 0) addExperience(world, person, 'pink', diamonds);
});

export function progressionOf(world: World, person: Person): Progression {
  const { experience, claimed } = climbOf(world, person);
  const { blueLevel, pinkLevel } = person;
  return {
    blueLevel,
    blueLevelProgress: experience.blue - levelStart(blueLevel),
    pinkLevel,
    pinkLevelProgress: experience.pink - levelStart(pinkLevel),
    claimedMilestones: [...claimed],
  };
}

const withAsset = (cosmetic: LevelCosmetic) => ({ ...cosmetic, asset: assetOf(cosmetic.key ?? '') });

/** The rewards of a level track, with the looks of each cosmetic. */
export const rewardsOf = (track: LevelTrack): LevelReward[] =>
  MILESTONES.map((level) => {
    const { cosmetics = [], trials = [], ...reward } = rewardOf(track, level);
    return {
      ...reward,
      cosmetics: cosmetics.map(withAsset),
      trials: trials.map((trial) => ({ ...trial, cosmetic: trial.cosmetic && withAsset(trial.cosmetic) })),
    };
  });

/** Gives a trial. Ranks and custom ids come as vouchers: applied at once, they could replace something better. */
export function lend(world: World, userId: string, { type, label, days, cosmetic }: LevelTrial): void {
  const tier = Number(/\d+/.exec(label)?.[0]);
  if (cosmetic?.key) giveCosmetic(world, userId, cosmetic.key, 'reward', days);
  else if (type === 'svip') giveSvipVoucher(world, userId, tier, days);
  else
    give(world, userId, {
      category: 'voucher',
      source: 'reward',
      days: 30,
      ...(type === 'vip'
        ? {
            key: 'vip_trial',
            param: `${label} · ${days} Days`,
            gives: { category: 'vip', key: `${tier}`, days },
          }
        : { key: 'custom_id_6', param: `6:${days}d` }),
    });
}

export function claimMilestone(
  world: World,
  person: Person,
  track: LevelTrack,
  level: number,
): MilestoneClaim {
  if (!MILESTONES.includes(level)) throw refuse(404, 'NOT_FOUND', 'There is no such milestone.');
  const { claimed } = climbOf(world, person);
  const key = milestoneKey(track, level);
  if (person[levelField[track]] < level)
    throw refuse(403, 'LEVEL_NOT_REACHED', `Reach level ${level} to claim this reward.`);
  if (claimed.has(key)) throw refuse(409, 'ALREADY_CLAIMED', 'You already have this reward.');
  claimed.add(key);

  const { bonusCoins = 0, trials = [] } = rewardOf(track, level);
  pay(world, person.id, 'goldCoins', bonusCoins, 'level_up_reward', `Level ${level}`);
  const worn = milestoneCosmetics(track, level);
  for (const { key: cosmetic } of worn)
    giveCosmetic(world, person.id, cosmetic, track === 'pink' ? 'performer' : 'gifter');
  for (const trial of trials) lend(world, person.id, trial);
  return {
    granted: [
      { type: 'coins', label: `${bonusCoins.toLocaleString('en-IN')} Gold` },
      ...worn.map(({ type, name }) => ({ type, label: name })),
      ...trials.map(({ type, label, days }) => ({ type, label: `${label} (${days} days)` })),
    ],
  };
}
