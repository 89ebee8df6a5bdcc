// The season pass: the current season, the user's progress, claiming rewards, and the premium pass.
import { number, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { buyPremium, claimTier, currentSeason, seasonProgressOf } from '../world/season';

export const routes = [
  get('/season/current', ({ world }) => currentSeason(world)),

  get('/season/me', ({ world, user }) => seasonProgressOf(world, user)),

  post('/season/claim', ({ world, user, body }) => {
    const { track } = body;
    if (track !== 'free' && track !== 'premium') throw refuse(400, 'INVALID_TRACK', 'Choose a reward.');
    const prize = claimTier(world, user, text(body.seasonId), number(body.tier) ?? 0, track);
    return { grantSummary: prize.name };
  }),

  post('/season/premium', ({ world, user, body }) => {
    if (body.currency !== 'superCoins')
      throw refuse(400, 'INVALID_CURRENCY', 'The Premium Pass is paid in Super Coins.');
    buyPremium(world, user, text(body.seasonId));
    return {};
  }),
];
