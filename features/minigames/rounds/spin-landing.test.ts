/*
 * Checks the path of the running light and the lookup that turns a winner into a tile. The
 * expected positions are worked out from the default speed, the 0.45 offset within a tile and the
 * rounding to whole turns, so a change to one of those constants moves them. Time is passed in as
 * plain numbers, so no fake clock is needed.
 */
import { computeSpinPosition, resolveTargetLandingIndex } from './spin-landing';

// Tile 5 of 8 puts the stop at 5.45 plus whole turns. Ten seconds at 13 slots per second, slowing
// over the last 3.2, leave room for 13 turns: 13 * 8 + 5.45 = 109.45. At 8 seconds the position is
// 98.27, and 98 % 8 is tile 2.
test.each([
  [3_000, 5, 37.71, false],
  [8_000, 2, 98.27, false],
  [10_000, 5, 109.45, true],
])('after %d ms of a ten second spin, the light is on tile %d', (now, slotIndex, position, isAtRest) => {
  const spin = computeSpinPosition(now, 0, 10_000, 5);
  expect(spin).toMatchObject({ slotIndex, isAtRest });
  expect(spin.continuousPosition).toBeCloseTo(position, 2);
});

// Here `now` equals the end, so the position is the whole distance. In 2000 ms two turns fit, 16 +
// 3.45, and in 800 ms none. With ten tiles at 6.5 slots per second the turns round to 0 in both
// rows, but a spin longer than 2500 ms gets at least one: 10 + 9.45.
test.each([
  [2_000, 3, 8, 13, 19.45],
  [800, 3, 8, 13, 3.45],
  [3_000, 9, 10, 6.5, 19.45],
  [2_400, 9, 10, 6.5, 9.45],
])('with %d ms left, the light lands on tile %d of %d', (left, target, totalSlots, speed, distance) => {
  const options = { totalSlots, targetSpeedSlotsPerSec: speed };
  expect(computeSpinPosition(left, 0, left, target, options).continuousPosition).toBeCloseTo(distance, 5);
});

test('the light never jumps, neither when the winner becomes known nor at the end', () => {
  let before = computeSpinPosition(0, 0, 10_000);
  const atReveal = computeSpinPosition(2_000, 0, 10_000);
  // The light has run 2 seconds at 13 slots per second, so the landing begins at 26. Without both
  // values the path would be computed again from the start of the phase, and the light could jump.
  const landing = { startTime: 2_000, startPosition: atReveal.continuousPosition };
  // Steps of 16 ms hit both 2000 and 10000 exactly, so the handover and the final stop are among
  // the positions compared.
  for (let now = 16; now <= 10_000; now += 16) {
    const spin =
      now < 2_000 ? computeSpinPosition(now, 0, 10_000) : computeSpinPosition(now, 0, 10_000, 6, landing);
    const step = spin.continuousPosition - before.continuousPosition;
    expect(step).toBeGreaterThanOrEqual(0);
    // A 16 ms frame covers about 0.21 slots at full speed, so half a slot leaves room for small
    // changes of speed but catches a jump.
    expect(step).toBeLessThan(0.5);
    before = spin;
  }
  expect(before.slotIndex).toBe(6);
});

// In the wheel games the numbers 8 and 9 are combos, which stop on tiles 0 and 4. A fruit's number
// isn't its place on the ring: number 4 is the apple, on place 8. Names are trimmed and lowercased
// first, and -1 means that there is no such tile.
test.each<[string, string | number, number]>([
  ['greedy', 'Steak ', 7],
  ['greedy', 8, 0],
  ['hot-greedy', '9', 4],
  ['animal-rush', 'herd', 0],
  ['greedy', 12, -1],
  ['greedy', 2.5, -1],
  ['fruit-slot', 4, 8],
  ['fruit-slot', 'star_lucky', 9],
  ['fruit-slot', 'kiwi', -1],
  ['fruit-slot', '', 0],
  ['spin77', '77', -1],
])('%s: the tile of winner %s is %d', (game, result, place) => {
  expect(resolveTargetLandingIndex(game, result)).toBe(place);
});
