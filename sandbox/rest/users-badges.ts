// Achievements and their rewards.
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { refuseAnonymous } from '../world/anonymity';
import { type Badge, badgesOf, pictureOf } from '../world/badges';
import type { Person } from '../world/records';
import { personById } from '../world/room-roles';
import { pay } from '../world/wallets';
import { type World, worldState } from '../world/world';

/**
 * Works out achievements afresh from the user's present state; the only thing stored is which
 * rewards were claimed. `achievementsOf` runs the table for one person, and all three routes build
 * on its result: the user's own list, the badges others see, and the claim. A claim must pass
 * three checks in turn (known, completed, not yet claimed) before it is recorded and paid.
 */
interface Achievement extends Omit<Badge, 'assetKey'> {
  target: number;
  rewardGold: number;
  progress(user: Person, world: World): number;
}

/**
 * The best single room counts, not the sum: rooms with 400,000 and 700,000 give 700,000. The
 * leading 0 covers users without a room, for whom `Math.max` would otherwise return -Infinity.
 */
const ownRoomValue = (user: Person, world: World) =>
  Math.max(
    0,
    ...[...world.rooms.values()]
      .filter((room) => room.ownerId === user.id)
      .map((room) => room.lifetimeGiftedValue),
  );

const ACHIEVEMENTS: Achievement[] = [
  {
    id: 'first_friend',
    tier: 'bronze',
    title: 'First Friend',
    description: 'Make a friend',
    target: 1,
    rewardGold: 500,
    progress: (user) => user.friends.size,
  },
  {
    id: 'social_star',
    tier: 'silver',
    title: 'Social Star',
    description: 'Have 10 friends',
    target: 10,
    rewardGold: 3_000,
    progress: (user) => user.friends.size,
  },
  {
    id: 'generous_heart',
    tier: 'gold',
    title: 'Generous Heart',
    description: 'Reach giver level 20',
    target: 20,
    rewardGold: 5_000,
    progress: (user) => user.blueLevel,
  },
  {
    id: 'golden_voice',
    tier: 'gold',
    title: 'Golden Voice',
    description: 'Reach performer level 20',
    target: 20,
    rewardGold: 5_000,
    progress: (user) => user.pinkLevel,
  },
  {
    id: 'millionaire_host',
    tier: 'legend',
    title: 'Millionaire Host',
    description: 'Collect 1,000,000 in your room',
    target: 1_000_000,
    rewardGold: 20_000,
    progress: ownRoomValue,
  },
  {
    id: 'royal_guest',
    tier: 'gold',
    title: 'Royal Guest',
    description: 'Reach VIP 3',
    target: 3,
    rewardGold: 8_000,
    // Every SVIP tier counts as VIP 3.
    progress: (user) => (user.svipTier ? 3 : user.vipTier),
  },
];

/** "user:achievement" for each claimed reward. */
const claimed = worldState(() => new Set<string>());

/**
 * Takes the `progress` function out of each entry and puts the computed number in its place, so
 * the result is plain data that can go into a response.
 */
const achievementsOf = (world: World, user: Person) =>
  ACHIEVEMENTS.map(({ progress, ...achievement }) => {
    // Capped at the target, so 14 friends show as 10 of 10 for `social_star`. As nothing is
    // stored, losing friends can undo the completion, while a recorded claim stays.
    const done = Math.min(achievement.target, progress(user, world));
    return {
      ...achievement,
      assetKey: pictureOf(`badge_${achievement.id}`),
      progress: done,
      completed: done >= achievement.target,
      claimed: claimed(world).has(`${user.id}:${achievement.id}`),
    };
  });

export const routes = [
  get('/users/me/achievements', ({ world, user }) => ({ achievements: achievementsOf(world, user) })),

  get('/users/:id/badges', ({ world, user, params }) => {
    const person = personById(world, params.id);
    refuseAnonymous(person, user);
    const achievementBadges = achievementsOf(world, person)
      .filter(({ completed }) => completed)
      .map(({ id, title, description, assetKey, tier, target }): Badge => {
        // Only the badge's own fields go out here. Progress, reward and claim state are left to
        // the user's own list.
        return { id, title, description, assetKey, tier, target };
      });
    return { allEarnedBadges: [...badgesOf(world, person), ...achievementBadges], achievementBadges };
  }),

  post('/users/me/achievements/:badgeId/claim', ({ world, user, params }) => {
    const achievement = achievementsOf(world, user).find(({ id }) => id === params.badgeId);
    if (!achievement) throw refuse(404, 'NOT_FOUND', 'There is no such badge.');
    if (!achievement.completed) throw refuse(409, 'NOT_COMPLETED', 'You have not earned this badge yet.');
    if (achievement.claimed) throw refuse(409, 'ALREADY_CLAIMED', 'You already have this reward.');
    // Nothing in this handler awaits between the check and this mark, so a second request for the
    // same reward finds the mark and gets a 409 instead of another payment.
    claimed(world).add(`${user.id}:${achievement.id}`);
    pay(world, user.id, 'goldCoins', achievement.rewardGold, 'achievement_reward', {
      title: achievement.title,
    });
    return { success: true, rewardGold: achievement.rewardGold };
  }),
];
