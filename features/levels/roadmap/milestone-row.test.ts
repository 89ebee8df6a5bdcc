/*
 * Checks how the rewards of a milestone are put together: the standard ones alone, then with
 * server rewards merged in, and the lookup of server rewards by level.
 */
import type { LevelReward, LevelTrack } from '@/shared/wire/progression';
import { buildMilestoneRow, rewardsByLevel } from './milestone-row';

const titles = (level: number, track: LevelTrack, reward?: LevelReward) =>
  buildMilestoneRow(level, track, reward).items.map(({ title }) => title);

// Level 5 has no level badge because only multiples of ten get one. The gold is 2,000 per level,
// so level 180 pays 360,000.
test.each<[number, LevelTrack, string[]]>([
  [5, 'blue', ['Lv.5 Gold', 'Lv.5 Milestone Medal']],
  [10, 'pink', ['Lv.10 Gold', 'Lv.10 Popular Badge', 'Lv.10 Milestone Medal', 'Lv.10 Popular Frame']],
  [60, 'blue', ['Lv.60 Gold', 'Lv.60 Gifter Badge', 'Lv.60 Gifter Frame']],
  [180, 'blue', ['Lv.180 Gold', 'Lv.180 Gifter Badge', 'Lv.180 Gifter Frame', 'Lv.180 Flaming Red Supercar']],
])('level %i of %s has its standard rewards before the server responds', (level, track, expected) => {
  expect(titles(level, track)).toEqual(expected);
  expect(buildMilestoneRow(level, track).bonusCoins).toBe(level * 2_000);
});

// The casts let malformed data through on purpose: the `null` cosmetic has to be skipped without
// an error.
test("appends the server's rewards to the standard ones, except for permanent frames and rides", () => {
  const reward = {
    level: 15,
    // Not a number, so the usual gold is paid.
    bonusCoins: '900',
    cosmetics: [{ slot: 'frame' }, { slot: 'ride' }, null, { slot: 'bubble', bubbleStyleId: 'gifter_30' }],
    trials: [
      { type: 'customId', label: '6-Digit ID', days: 7 },
      {
        type: 'cosmetic',
        label: 'Tiger',
        days: 3,
        cosmetic: { slot: 'ride', key: 'k', asset: { url: 'u' } },
      },
    ],
  } as unknown as LevelReward;
  // The first item, the gold, is left out by `slice(1)`. `toMatchObject` also compares the length
  // of the array, so a permanent frame or ride that slipped in would fail here.
  const { bonusCoins, items } = buildMilestoneRow(15, 'blue', reward);
  expect(bonusCoins).toBe(30_000);
  expect(items.slice(1)).toMatchObject([
    { type: 'bubble', title: 'Lv.15 Gifter Chat Bubble', assetUrl: 'gifter_30' },
    { perk: 'customId', perkLabel: '6-Digit ID', title: '6-Digit ID (7-day trial)', trialDays: 7 },
    { type: 'ride', assetUrl: 'u', iconUrl: 'k', description: '3-day trial: Tiger.' },
  ]);
});

// The level '10' is a string and is dropped. A value that isn't a list gives an empty map.
test('uses the last of two rewards for one level, and ignores one whose level is not a number', () => {
  const found = rewardsByLevel([{ level: 5, bonusCoins: 1 }, { level: '10' }, { level: 5, bonusCoins: 2 }]);
  expect([...found]).toEqual([[5, { level: 5, bonusCoins: 2 }]]);
  expect(rewardsByLevel('none').size).toBe(0);
});
