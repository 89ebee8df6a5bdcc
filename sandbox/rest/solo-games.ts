/*
 * Offers Gem Cascade and the mystery box to a signed-in user. The handlers turn untyped input into
 * numbers and texts, and leave stakes, draws and payouts to the world module. Opened chests are
 * kept with a numeric time, which becomes ISO text only in the answer.
 */
import { GEM_ODDS } from '@/shared/gem-cascade';
import { CHEST_TIERS } from '@/shared/mystery-box';
import type { ChestTier } from '@/shared/wire/minigames';
import { number, text } from '../http/input';
import { refuse } from '../http/refusal';
import { get, post } from '../http/route';
import { chestsOpenedBy, openChest, spinGems } from '../world/solo-games';

/**
 * Looks at own keys only, so an inherited name such as "toString" doesn't pass as a tier.
 */
const isTier = (tier: string): tier is ChestTier => Object.hasOwn(CHEST_TIERS, tier);

export const routes = [
  get('/games/gem-cascade/odds', () => GEM_ODDS),
  post('/games/gem-cascade/spin', ({ world, user, body }) =>
    spinGems(world, user.id, number(body.stake) ?? 0, text(body.requestId)),
  ),

  post('/games/mystery-box/open', ({ world, user, body }) => {
    const tier = text(body.tier);
    if (!isTier(tier)) throw refuse(400, 'UNKNOWN_TIER', 'There is no such chest.');
    return openChest(world, user.id, tier);
  }),
  get('/games/mystery-box/history/me', ({ world, user, query }) => ({
    opens: chestsOpenedBy(world, user.id)
      .slice(0, number(query.limit) ?? 10)
      .map((opening) => ({ ...opening, at: new Date(opening.at).toISOString() })),
  })),
];
