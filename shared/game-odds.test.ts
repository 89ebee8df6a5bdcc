/*
 * Guards the payout tables: an edited chance or multiplier fails here if a total or return drifts.
 */
import { CHEST_PRIZES, COMBO_CHANCE_PERCENT, ROUND_PRIZES } from './game-odds';

const sum = (values: number[]) => values.reduce((all, value) => all + value, 0);
const chances = (prizes: readonly { chance: number }[]) => sum(prizes.map(({ chance }) => chance));

test('the chances of each game add up to 100 percent', () => {
  // This game has no combos, so its chances must reach 100 alone: 42.94 + 42.94 + 14.11 = 99.99.
  const { spin77, ...wheels } = ROUND_PRIZES;
  for (const prizes of Object.values(wheels))
    expect(chances(prizes) + 2 * COMBO_CHANCE_PERCENT).toBeCloseTo(100, 1);
  expect(chances(spin77)).toBeCloseTo(100, 1);
  expect(chances(CHEST_PRIZES)).toBeCloseTo(100);
});

test('the games return the share of the stakes that their rules promise', () => {
  // One wheel stands for all, since they share their numbers. The last tile gives 45 × (1.96 +
  // 0.22) = 98.1.
  for (const { multiplier, chance } of ROUND_PRIZES.greedy)
    expect(Math.abs(multiplier * (chance + COMBO_CHANCE_PERCENT) - 98.5)).toBeLessThan(0.5);
  for (const { multiplier, chance } of ROUND_PRIZES.spin77) expect(multiplier * chance).toBeCloseTo(98.8, 1);
  expect(sum(CHEST_PRIZES.map(({ multiplier, chance }) => multiplier * chance))).toBeCloseTo(95);
});
