/*
 * Checks which badge is derived from an item's key and `minTier`.
 */
import { badgeOf } from './badge-of';

// A level that isn't a number becomes 10, `minTier` wins over the tier in the key, and tier 0 in a
// key becomes 1.
test.each([
  [{ assetUrl: 'level_pink_30' }, { kind: 'level', variant: 'performer', level: 30 }],
  [{ assetUrl: 'level_blue_x' }, { kind: 'level', variant: 'gifter', level: 10 }],
  [{ assetUrl: 'badge_level_5' }, { kind: 'picture', assetKey: 'badges/special/badge_level_5' }],
  [{ assetUrl: 'svip_7' }, { kind: 'tier', track: 'svip', tier: 7 }],
  [
    { assetUrl: 'vip_3', minTier: 5 },
    { kind: 'tier', track: 'vip', tier: 5 },
  ],
  [{ assetUrl: 'vip_0' }, { kind: 'tier', track: 'vip', tier: 1 }],
])('finds the badge for %j', (item, badge) => {
  expect(badgeOf({ type: 'badge', ...item })).toEqual(badge);
});
