// Levels and their rewards.
import type { LevelRewards } from '@/shared/wire/progression';
import { number } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { claimMilestone, experienceOf, progressionOf, rewardsOf } from '../world/levels';

export const routes = [
  get('/me/progression', ({ world, user }) => progressionOf(world, user)),

  get('/me/levels', ({ world, user }) => {
    // Totals come from experienceOf, but the levels are read from the user as stored.
    const { blue, pink } = experienceOf(world, user);
    return { blue: { level: user.blueLevel, total: blue }, pink: { level: user.pinkLevel, total: pink } };
  }),

  get('/levels/rewards', (): LevelRewards => ({ blue: rewardsOf('blue'), pink: rewardsOf('pink') })),

  post('/progression/claim-milestone', ({ world, user, body }) => {
    const { track } = body;
    // The body can hold anything. Past this check, the track is known to be one of the two names.
    if (track !== 'blue' && track !== 'pink')
      throw refuse(400, 'INVALID_TRACK', 'Choose one of your two levels.');
    // A missing or unreadable level is passed on as 0, leaving the refusal to claimMilestone.
    return claimMilestone(world, user, track, number(body.level) ?? 0);
  }),
];
