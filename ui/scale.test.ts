import { fs, getScale, hitSlopFor, s, touchTarget } from './scale';

test.each([
  // width, length, scaled
  [511, 1.5, 1.5],
  [300, 100, 65],
  [393, 16, 12],
  [393, 44, 34],
  [1000, 10, 13],
  [1000, -10, -12],
  [1000, 16, 20],
  [0, 16, 16],
  [Number.NaN, 16, 16],
  [393, Number.NaN, 0],
])('on a window %d wide a length of %d is %d', (width, length, scaled) => {
  expect(s(length, width)).toBe(scaled);
});

test('keeps text legible and controls easy to hit on small phones', () => {
  expect([fs(14, 300), fs(14, 300, 8), fs(Number.NaN, 300)]).toEqual([11, 9, 11]);
  expect([touchTarget(30, 300), touchTarget(100, 300)]).toEqual([44, 65]);
  expect([fs(8, 511), touchTarget(30, 511)]).toEqual([8, 30]);
});

test('uses the width of the window if none is given', () => {
  expect(getScale()).not.toBe(1);
  expect(s(1000)).toBe(Math.round(1000 * getScale()));
});

test.each([
  [30, undefined, 7],
  [31, undefined, 7],
  [44, undefined, 0],
  [50, undefined, 0],
  [Number.NaN, undefined, 0],
  [40, 48, 4],
])('a control of %d reaches its target of %s with %d on each side', (size, target, reach) => {
  expect(hitSlopFor(size, target)).toEqual({ top: reach, bottom: reach, left: reach, right: reach });
});
