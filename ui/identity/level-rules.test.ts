/*
 * Checks the level rules at their edges: tier limits, unusable levels, picture names and darkened
 * colours.
 */
import { getLevelTier, levelPlaqueAssetIds, resolveStep } from './level-rules';

// The first tier holds only levels 1 to 9, since the tier is 1 + floor(level / 10).
test.each([
  [9, 1],
  [10, 2],
  [179, 18],
  [180, 19],
  [999, 19],
  [-5, 1],
  ['new', 1],
])('level %s is tier %d', (level, tier) => {
  expect(getLevelTier(level)).toBe(tier);
});

test('names the picture of a level by its track and the level, rounded down and at most 180', () => {
  expect(levelPlaqueAssetIds('blue', 12.7).png).toBe('badges/level_badges_png/gifter_lv_012');
  expect(levelPlaqueAssetIds('pink', 500).svga).toBe('badges/level_badges_svga/performer_lv_180');
});

const GIFTER = true;

test('darkens only the colours that are too bright for white text', () => {
  expect(resolveStep(GIFTER, 0).colors).toEqual(resolveStep(GIFTER, 0).step.c);
  // One pass of 10% is enough here: 22, D3, EE become 1f, be, d6.
  expect(resolveStep(GIFTER, 2).colors[0]).toBe('#1fbed6');
  expect(resolveStep(GIFTER, 16).colors.at(-1)).toBe('#b78c1a');
});
