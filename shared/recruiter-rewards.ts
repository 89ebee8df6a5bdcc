// Rewards by the number of invited friends. The invite screen shows them, and the backend pays them.

export interface RecruiterReward {
  count: number;
  gold: number;
  reward: string;
  gives: { category: string; key: string; days?: number };
}

export const RECRUITER_REWARDS: RecruiterReward[] = [
  { count: 1, gold: 25_000, reward: 'Scout Badge', gives: { category: 'badge', key: 'badge_scout' } },
  {
    count: 3,
    gold: 75_000,
    reward: 'Royal Frame',
    gives: { category: 'frame', key: 'frame_ruby_gold_wreath', days: 30 },
  },
  {
    count: 5,
    gold: 150_000,
    reward: 'Neon Ride',
    gives: { category: 'entrance_animation', key: 'ride_neon_spacecraft', days: 30 },
  },
  { count: 10, gold: 300_000, reward: 'Super Title', gives: { category: 'badge', key: 'badge_super' } },
  { count: 25, gold: 1_000_000, reward: 'Master Badge', gives: { category: 'badge', key: 'badge_master' } },
];
