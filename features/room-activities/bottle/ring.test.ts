/*
 * Checks the ring's sizes, seat positions and spin angles against numbers worked out by hand.
 */
import {
  computeBottleRing,
  computeBottleSize,
  computeSpinTargetDegrees,
  SUPER_SEAT_INDEX,
  seatIndexToAngle,
} from './ring';

// Nine seats keep the preferred 48: (300 - 48 - 24) / 2 = 114. Sixteen in a width of 250 would be
// too close at 34, so they shrink to 33. The bottle is capped at 150 for 17 seats and raised to 64
// for five.
test.each([
  // positions, width, height, avatar, radius, bottle
  [9, 360, 300, 48, 114, 148],
  [17, 360, 300, 34, 121, 150],
  [16, 250, 300, 33, 97, 131],
  [3, 360, 300, 64, 106, 119],
  [5, 200, 200, 56, 60, 64],
])('%i seats fit into %i × %i', (count, width, height, avatarSize, radius, bottle) => {
  const ring = computeBottleRing(count, width, height);
  expect(ring).toMatchObject({ canFit: true, avatarSize, radius });
  expect(ring.positions).toHaveLength(count);
  expect(computeBottleSize(ring.radius, ring.avatarSize)).toBe(bottle);
});

test('places the first seat at the top, and the super seat just before it', () => {
  const { positions } = computeBottleRing(9, 360, 300);
  expect(positions[0]).toMatchObject({ cx: 180, cy: 36, x: 156, y: 12 });
  expect(seatIndexToAngle(SUPER_SEAT_INDEX, 8, true)).toBeCloseTo(positions[8]!.angle);
});

test.each([
  [16, 200, 260],
  [0, 360, 300],
  [9, 0, 300],
])('cannot fit %i seats into %i × %i', (count, width, height) =>
  expect(computeBottleRing(count, width, height).canFit).toBe(false),
);

// From 1520°, which is 80° past upright, 280° lead back to the top, and three turns make 2880°.
test.each([
  [0, -Math.PI / 2, 1080],
  [1520, -Math.PI / 2, 8 * 360],
  [-30, Math.PI / 2, 1260],
  [-30, Math.PI / 2 + 6 * Math.PI, 1260],
])('turns the bottle clockwise from %f° to its target', (current, angle, end) =>
  expect(computeSpinTargetDegrees(current, angle)).toBeCloseTo(end),
);
