import {
  areSeatsHorizontallyAdjacent,
  computeChatHeight,
  computeHorizontalCpLink,
  computeSeatFitSize,
  computeSeatLayout,
  computeTeamSplit,
  computeWatchSeatGrid,
  OWNER_SEAT_INDEX,
  SUPER_SEAT_INDEX,
  splitSuperSeat,
} from './seat-layouts';

// Each row begins with the number of seats, the width, the height and the scale.
it.each([
  [[9, 463, 0, 1], { rows: [1, 4, 4], size: 80, rowGap: 16, colGap: 17 }],
  // The last argument may be a window's width instead of a scale.
  [[9, 463, 0, 511], { rows: [1, 4, 4], size: 80, rowGap: 16, colGap: 17 }],
  [[13, 487, 400, 1], { rows: [1, 4, 4, 4], size: 60, rowGap: 16, colGap: 38 }],
  [[13, 363, 260, 0.8], { rows: [1, 4, 4, 4], size: 39, rowGap: 5, colGap: 32 }],
  [[16, 200, 150, 1], { rows: [1, 5, 5, 5], size: 24, colGap: 4 }],
  [[1, 463, 0, 1], { rows: [1], size: 110, colGap: 169 }],
  [[0, 463, 0, 1], { rows: [1] }],
  [[11, 463, 0, 1], { rows: [5, 5, 1] }],
  [[7, 463, 0, 1], { rows: [4, 3] }],
] as const)('computes the layout of %j', ([seats, width, height, scale], layout) => {
  expect(computeSeatLayout(seats, width, height, scale)).toMatchObject(layout);
});

it.each([
  [4, [0, 2], [1, 3], null],
  [7, [1, 2, 4], [3, 5, 6], 0],
  [9, [1, 2, 5, 6], [3, 4, 7, 8], 0],
  [10, [0, 1, 2, 5, 6], [3, 4, 7, 8, 9], null],
  [16, [1, 2, 6, 7, 11, 12], [4, 5, 9, 10, 14, 15], 0],
])('splits %i seats into two teams, and returns the same object each time', (count, blue, pink, ignored) => {
  expect(computeTeamSplit(count)).toMatchObject({ blue, pink, ignored });
  expect(computeTeamSplit(count)).toBe(computeTeamSplit(count));
});

it('recognises neighbouring seats, and places the bond between them', () => {
  const pairs = [
    [SUPER_SEAT_INDEX, OWNER_SEAT_INDEX],
    [1, 2],
    [4, 5],
    [1, 3],
    [2, 2],
  ] as const;
  const areNeighbours = pairs.map(([a, b]) => areSeatsHorizontallyAdjacent(a, b, 9));
  expect(areNeighbours).toEqual([true, true, false, false, false]);
  expect(computeHorizontalCpLink(80, 22)).toEqual({
    width: 216,
    height: 68,
    left: -3,
    top: 10,
    midpointX: 105,
    centerY: 44,
  });
});

it('makes seats small enough to fit next to each other in a window', () => {
  expect([computeSeatFitSize(411, 5), computeSeatFitSize(411, 2), computeSeatFitSize(320, 5)]).toEqual([
    55, 74, 37,
  ]);
});

it('arranges small seats in even rows while a video is playing', () => {
  expect(computeWatchSeatGrid(9, 411)).toMatchObject({ rowSizes: [5, 4], size: 38 });
  expect(computeWatchSeatGrid(9, 411, 1, 120).size).toBe(30);
  expect(computeWatchSeatGrid(16, 411)).toMatchObject({ rowSizes: [6, 5, 5], size: 38 });
});

it.each([
  [700, 268],
  [600, 255],
  [400, 96],
  [300, 0],
  // The height is not known yet.
  [0, 255],
])('a height of %i for seats and chat leaves %i for the chat', (bodyHeight, chat) => {
  const nine = { seatCount: 9, seatAreaWidth: 487, watchActive: false, screenWidth: 511, scale: 1 };
  expect(computeChatHeight({ bodyHeight, ...nine })).toBe(chat);
});

it('keeps the order of the seats, and separates the super seat', () => {
  const seats = [2, SUPER_SEAT_INDEX, 0, 1].map((seatIndex) => ({ seatIndex }));
  const { layoutSeats, superSeat } = splitSuperSeat(seats);
  expect([layoutSeats.map(({ seatIndex }) => seatIndex), superSeat]).toEqual([[2, 0, 1], seats[1]]);
});
