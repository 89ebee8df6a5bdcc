import { fsGame, getGameScale, sGame } from './game-scale';

test.each([
  // width, scale, s(16), fs(9), fs(18). At scale 1, fonts may be smaller than the minimum.
  [300, 0.8, 13, 11, 14],
  [360, 0.9231, 15, 11, 17],
  [390, 1, 16, 9, 18],
  [412, 1.0564, 17, 11, 19],
  [500, 1.25, 20, 11, 23],
  [0, 1, 16, 9, 18],
  [Number.NaN, 1, 16, 9, 18],
])('in a window of width %d, a game is scaled by %d', (width, scale, length, small, large) => {
  expect(getGameScale(width)).toBeCloseTo(scale, 4);
  expect([sGame(16, width), fsGame(9, undefined, width), fsGame(18, undefined, width)]).toEqual([
    length,
    small,
    large,
  ]);
});
