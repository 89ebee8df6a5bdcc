/*
 * Pins down how a reward record becomes a title and a picture. Each row of the table gives a
 * record, a tier and the fields expected from the resolver, and covers one of its rules or
 * fallbacks. Since the first matching rule wins there, a changed order of rules can break rows
 * that seem unrelated. The last test covers `mainItemOf` on its own, for bundles without a better
 * item to show.
 */
import type { SeasonReward } from '@/shared/wire/season';
import { mainItemOf, resolveSeasonCosmetic } from './season-cosmetic';

/**
 * Shared by several bundles, and compared by identity in the last test.
 */
const gold = { type: 'coins', amount: 100 };

// The number is the reward's tier. Tier 2 has no fixed reward, and 0 stands for all tiers of later seasons.
test.each<[string, SeasonReward | null, number, object | null]>([
  ['nothing', null, 2, null],
  [
    'gold, even on a tier that usually has a frame',
    { ...gold, name: '100 Gold' },
    1,
    { type: 'currency', title: '100 Gold' },
  ],
  ['diamonds', { type: 'diamonds' }, 2, { isCurrency: true }],
  ['a card for SVIP', { type: 'svip_voucher' }, 2, { isCurrency: true }],
  [
    "the first season's tier 1, whatever its record says",
    { type: 'ride', itemKey: 'ride_phoenix' },
    1,
    { title: '3-Day Crystal Palace Frame' },
  ],
  [
    "the first season's tier 4, if its record names a ride",
    { type: 'x', name: 'Night Ride' },
    4,
    { title: '3-Day Black Superbike' },
  ],
  [
    "the first season's tier 4, if its record is about a frame",
    { type: 'x', category: 'frame' },
    4,
    { title: '1-Day Rose Gold Ornate Frame' },
  ],
  [
    'the frame of a bundle',
    {
      type: 'bundle',
      items: [gold, { type: 'frame', category: 'frame', itemKey: 'frame_gold_dragon', name: 'Dragon' }],
    },
    2,
    { type: 'frame', assetUrl: 'frames/avatar_animated_svga/frame_red_gold_dragon', title: 'Dragon' },
  ],
  [
    "another season's frame",
    { type: 'frame', category: 'frame', itemKey: 'frame_season_s2_emerald_monsoon' },
    0,
    { assetUrl: 'frame_season_s2_emerald_monsoon', title: 'Season Frame' },
  ],
  [
    'a frame of the first season, known by its file',
    { type: 'frame', category: 'frame', previewUrl: 'https://cdn.example/s1.svga?v=2' },
    2,
    { assetUrl: 'frames/season/frame_season_s1_blue_purple' },
  ],
  [
    'a ride that only has an icon',
    { type: 'x', itemKey: 'zefa_ride_golden_eagle' },
    2,
    { type: 'ride', assetUrl: 'zefa_ride_golden_eagle', iconUrl: 'rides/icons/ride_golden_eagle' },
  ],
  ['a bubble without a key', { type: 'x', category: 'bubble' }, 2, { type: 'bubble', assetUrl: 'store_b3' }],
  ['a theme', { type: 'x', itemKey: 'theme_neon_night' }, 2, { type: 'background' }],
  [
    'a wave',
    { type: 'x', category: 'mic_theme', itemKey: 'soft-glow' },
    2,
    { type: 'mic_wave', assetUrl: 'soft-glow' },
  ],
  [
    'emoji',
    { type: 'x', itemKey: 'emoji_neon' },
    2,
    { type: 'emoji', assetUrl: 'emojis/lucky/party-popper' },
  ],
  [
    'an unknown item',
    { type: 'x' },
    2,
    { type: 'ride', assetUrl: 'zefa_ride_neon_spacecraft', title: 'Season Reward' },
  ],
])('finds the title and the picture of %s', (_, reward, tier, cosmetic) => {
  // For the bundle, the gold is passed over, and the key `frame_gold_dragon` leads to the red
  // dragon's asset. The golden eagle's key has no asset in the table, so it serves as the asset
  // itself, while its icon is found in the table of icons.
  const found = resolveSeasonCosmetic(reward, tier);
  // `toMatchObject` compares only the fields that a row lists, so a row can leave out those that
  // don't matter to its case. An expected null needs its own check.
  if (cosmetic) expect(found).toMatchObject(cosmetic);
  else expect(found).toBeNull();
});

test('shows the gold of a bundle that contains nothing else, and an empty bundle as it is', () => {
  // No item passes the search for something other than gold, so the first one is taken. `toBe`
  // demands the same object, not an equal copy.
  expect(mainItemOf({ type: 'bundle', items: [gold] })).toBe(gold);
  const empty = { type: 'bundle', items: [] };
  // With no items to choose from, the bundle stands for itself, so the result isn't null and the
  // resolver can still find a picture for it.
  expect(mainItemOf(empty)).toBe(empty);
});
