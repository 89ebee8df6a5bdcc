import type { CarromState, TableMatch, TableResult } from '@/shared/wire/table-games';
import { layoutBoard, placeOf } from './board/place';
import { peopleOf } from './table/people';
import { noteOf, outcomeOf, reasonOf, recordOf, rowsOf } from './table/results';
import { turnLine } from './table/turn-banner';

const matchOf = (...ids: string[]) =>
  ({ _id: 'm', players: ids.map((userId) => ({ userId, displayName: `${userId} Rao` })) }) as TableMatch;
const people = (match: TableMatch, me = 'asha') => peopleOf(match, match.players, me);
const state = {
  players: [
    { userId: 'asha', score: 4 },
    { userId: 'ravi', score: 11 },
  ],
  pieces: [{ id: 'w', isPocketed: false }],
  targetScore: 11,
} as unknown as CarromState;

test('board and slider fit into what a phone leaves them', () => {
  for (const [width, height, slot] of [
    [393, 852, 560],
    [360, 640, 330],
    [1024, 768, 500],
  ] as const) {
    const { size, sliderH } = layoutBoard({ width, height }, slot);
    expect(size).toBeLessThanOrEqual(width);
    expect(size + sliderH).toBeLessThanOrEqual(slot);
  }
  expect(layoutBoard({ width: 240, height: 500 }, 0).size).toBe(240);
});

test('a player opposite sees the near right corner at the far left', () => {
  const layout = layoutBoard({ width: 750, height: 2000 }, 1900);
  const [near, far] = [0, 2].map((quarters) => placeOf(0.7, 0.04, quarters, layout));
  expect(near!.x).toBeGreaterThan(600);
  expect(near!.y).toBeGreaterThan(600);
  expect(far!.x).toBeLessThan(100);
  expect(far!.y).toBeLessThan(100);
  // One quarter clockwise takes it to the near left.
  expect(placeOf(0.7, 0.04, 1, layout)).toEqual({
    x: expect.closeTo(far!.x),
    y: expect.closeTo(near!.y),
  });
});

test('the results tell winners, losers, watchers and a cancelled match apart', () => {
  const match = matchOf('asha', 'ravi');
  const won: TableResult = { status: 'finished', winnerUserIds: ['ravi'] };
  const titles = ['ravi', 'asha', 'kabir'].map((me) => outcomeOf(won, people(match, me)).title);
  expect(titles).toEqual(['YOU WON!', 'YOU LOST', 'MATCH OVER']);
  expect(rowsOf(won, people(match)).map(({ userId, medal }) => medal + userId)).toEqual(['🥇ravi', '🥈asha']);
  expect(reasonOf(won, state)).toBe('First to 11 points');
  expect(reasonOf(won, { ...state, pieces: [] })).toBe('First to 11 points');
  expect(recordOf({ userId: 'x', status: 'disqualified', hasQuit: true }, 0)).toBe(
    '0 pts · Missed too many turns',
  );
  const cancelled: TableResult = { status: 'cancelled', winnerUserIds: [] };
  expect(outcomeOf(cancelled, people(match)).title).toBe('MATCH CANCELLED');
  expect(rowsOf(cancelled, people(match)).map(({ medal }) => medal)).toEqual(['•', '•']);
  expect(noteOf(won, people(matchOf('asha', 'bot_1')))).toMatch(/^Practice/);
});

test('the banner says what the table waits for', () => {
  const cover = { ...state, pendingQueenCover: true, queenPocketedBy: 'ravi' };
  const all = people(matchOf('asha', 'ravi', 'bot_1'));
  const lines = [
    turnLine(cover, 'ravi', all, true),
    turnLine(cover, 'ravi', all, false),
    turnLine(cover, 'asha', all, false),
    turnLine(state, 'bot_1', all, false),
  ];
  expect(lines).toEqual([
    '…',
    'RAVI RAO MUST COVER THE QUEEN',
    'YOUR TURN · SLIDE, THEN PULL BACK TO SHOOT',
    'BOT_1 RAO IS AIMING…',
  ]);
});
