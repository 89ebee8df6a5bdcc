/*
 * Checks the perk tables, the order of the cards and the choice of cosmetics against fixed
 * results. The tests use the real tables and no mocks, so moving a perk to another tier, rewording
 * it or reordering `PERKS` can break them.
 */
import { effectsAt, getTierCosmetics } from './cosmetics/tier-cosmetics';
import { getTierPerks, PERKS, resolvePerkForTier } from './perks';
import { cardsAt } from './privileges/order';

/**
 * A misspelt key makes `find` return undefined, and the call then throws. By default, the user has
 * tier 0 and nothing active.
 */
const resolve = (key: string, track: string, selected: number, current = 0, isActive = false) =>
  resolvePerkForTier(PERKS.find((perk) => perk.key === key)!, track, selected, current, isActive);

// Only the listed fields are compared. SVIP 3 keeps the title value of an earlier step, while SVIP
// 4 has a step of its own that isn't the first. `customFrame` hasn't started at SVIP 4, so its
// label is shown.
test.each([
  ['dailyGold', 'svip', 1, { baseUnlockTier: 1, isNewlyUnlockedAtSelected: true, displayValue: '15,000' }],
  ['customTitle', 'svip', 3, { isUpgradeAtSelected: false, displayValue: '10 letters, 12 colors' }],
  ['customTitle', 'svip', 4, { isUpgradeAtSelected: true, isNewlyUnlockedAtSelected: false }],
  ['customFrame', 'svip', 4, { isUnlockedAtSelected: false, displayValue: 'Custom frame with your name' }],
  ['chatBanProtection', 'aristocracy', 6, { isUpgradeAtSelected: true, displayValue: 'Absolute' }],
])('describes the perk %s of the track %s at tier %i', (key, track, tier, look) =>
  expect(resolve(key, track, tier)).toMatchObject(look),
);

test('a track may lack a perk', () => {
  expect(resolve('dailyGold', 'vip', 6)).toBeUndefined();
});

test('a perk is owned from its tier on, as long as the tier is paid', () => {
  // The selected tier stays at 1 because it has no effect on ownership. The frame starts at tier
  // 3, so tier 2 is too low, and tier 6 fails for being inactive.
  const owned = (current: number, isActive: boolean) =>
    resolve('customFrame', 'vip', 1, current, isActive)?.isUserOwned;
  expect([owned(3, true), owned(2, true), owned(6, false)]).toEqual([true, false, false]);
});

test('no perk has a value at tier 0', () => {
  // `PERKS` has 17 entries, and `vip` lacks `dailyGold`, which leaves 16.
  expect(getTierPerks('vip', 0).map(({ value }) => value)).toEqual(Array(16).fill(null));
});

// Perks within a group keep the order of `PERKS`. At SVIP 4, the first group ends with Chat-Ban
// Shield, the second runs from Color Name to Hide Last Seen, and the rest start at higher tiers.
test.each([
  [
    'aristocracy',
    3,
    'Custom Title, Color Name, Custom Frame, Custom ID, Follow Limit, Bookmarks, Hide Country, Room Theme, Chat-Ban Shield, Hide Last Seen, Animated DP, Anonymous, Live Theme, Mute Shield, Anti-Kick',
  ],
  [
    'svip',
    4,
    'Custom Title, Daily Gold, Follow Limit, Bookmarks, Hide Country, Chat-Ban Shield, Color Name, Custom ID, Hide Last Seen, Custom Frame, Animated DP, Anonymous, Room Theme, Live Theme, Mute Shield, Anti-Kick',
  ],
])('%s %i lists new perks first, then its other ones, then those of higher tiers', (track, tier, names) =>
  expect(
    cardsAt(track, tier)
      .map(({ short }) => short)
      .join(', '),
  ).toBe(names),
);

test.each([
  ['vip', 1, ['customTitle']],
  ['svip', 5, ['customFrame', 'customTitle', 'colorNickname']],
  ['svip', 10, ['customTitle', 'goldName', 'colorNickname', 'customFrame', 'animatedAvatar']],
  ['vip', 4, ['customTitle', 'animatedAvatar', 'colorNickname', 'customFrame']],
])('at %s %i, the effects that start or improve there come first', (track, tier, effects) =>
  expect(effectsAt(track, tier)).toEqual(effects),
);

test('a tier beyond either end of a track has the cosmetics of the nearest one', () => {
  expect(getTierCosmetics('svip', 0)).toMatchObject({ ride: 'svip1_ride', bubble: 'svip_1' });
  expect(getTierCosmetics('svip', 12).tier).toBe(10);
  expect(getTierCosmetics('vip', 9)).toMatchObject({ track: 'vip', frameTitle: 'Royal President Frame' });
  // This tier is within the range. The case checks that the result keeps the track name that was
  // asked for.
  expect(getTierCosmetics('aristocracy', 3)).toMatchObject({ track: 'aristocracy', frame: 'vip_3_frame' });
});
