// Achievements: what somebody has done on Tavrio, and the reward for it.
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { refuseAnonymous } from '../world/anonymity';
import type { Person } from '../world/records';
import { personById } from '../world/room-roles';
import { pay } from '../world/wallets';
import { type World, worldState } from '../world/world';

interface Achievement {
  id: string;
  title: string;
  description: string;
  target: number;
  assetKey: string;
  tier: 'bronze' | 'silver' | 'gold' | 'legend';
  rewardGold: number;
  progress(user: Person, world: World): number;
}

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
    assetKey: 'badges/special/badge_friends_cp.mp4',
    tier: 'bronze',
    title: 'First Friend',
    description: 'Make a friend',
    target: 1,
    rewardGold: 500,
    progress: (user) => user.friends.size,
  },
  {
    id: 'social_star',
    assetKey: 'badges/special/badge_level_5.mp4',
    tier: 'silver',
    title: 'Social Star',
    description: 'Have 10 friends',
    target: 10,
    rewardGold: 3_000,
    progress: (user) => user.friends.size,
  },
  {
    id: 'generous_heart',
    assetKey: 'badges/special/badge_level_20.mp4',
    tier: 'gold',
    title: 'Generous Heart',
    description: 'Reach giver level 20',
    target: 20,
    rewardGold: 5_000,
    progress: (user) => user.blueLevel,
  },
  {
    id: 'golden_voice',
    assetKey: 'badges/special/badge_level_30.mp4',
    tier: 'gold',
    title: 'Golden Voice',
    description: 'Reach performer level 20',
    target: 20,
    rewardGold: 5_000,
    progress: (user) => user.pinkLevel,
  },
  {
    id: 'millionaire_host',
    assetKey: 'badges/special/badge_single_win_1m.mp4',
    tier: 'legend',
    title: 'Millionaire Host',
    description: 'Collect 1,000,000 in your room',
    target: 1_000_000,
    rewardGold: 20_000,
    progress: ownRoomValue,
  },
  {
    id: 'royal_guest',
    assetKey: 'badges/special/badge_single_gift_1m.mp4',
    tier: 'gold',
    title: 'Royal Guest',
    description: 'Reach VIP 3',
    target: 3,
    rewardGold: 8_000,
    progress: (user) => (user.svipTier ? 3 : user.vipTier),
  },
];

/** "user:achievement" of every reward that was taken. */
const claimed = worldState(() => new Set<string>());

const achievementsOf = (world: World, user: Person) =>
  ACHIEVEMENTS.map(({ progress, ...achievement }) => {
    const done = Math.min(achievement.target, progress(user, world));
    return {
      ...achievement,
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
    const badges = achievementsOf(world, person)
      .filter(({ completed }) => completed)
      .map(({ id, title, description, assetKey, tier, target }) => ({
        id,
        title,
        description,
        assetKey,
        tier,
        target,
      }));
    return { allEarnedBadges: badges, achievementBadges: badges };
  }),

  post('/users/me/achievements/:badgeId/claim', ({ world, user, params }) => {
    const achievement = achievementsOf(world, user).find(({ id }) => id === params.badgeId);
    if (!achievement) throw refuse(404, 'NOT_FOUND', 'There is no such badge.');
    if (!achievement.completed) throw refuse(409, 'NOT_COMPLETED', 'You have not earned this badge yet.');
    if (achievement.claimed) throw refuse(409, 'ALREADY_CLAIMED', 'You already have this reward.');
    claimed(world).add(`${user.id}:${achievement.id}`);
    pay(world, user.id, 'goldCoins', achievement.rewardGold, 'achievement_reward', {
      title: achievement.title,
    });
    return { success: true, rewardGold: achievement.rewardGold };
  }),
];
