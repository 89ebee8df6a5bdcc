/*
 * Tests the carrom table without drawing it: the board's size and rotation, the end of a match,
 * the banner's words and the pull that shoots. Most tests call plain functions with one small
 * shared state and spread changes over it, so no test alters what the next one sees. The last test
 * runs the aiming hook and calls its gesture handlers directly.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import type { PanGesture } from 'react-native-gesture-handler';
import { peopleOf } from '@/features/table-games/shot-match';
import type { CarromState, TableMatch } from '@/shared/wire/table-games';
import { useAim } from './aim/use-aim';
import { layoutBoard, placeOf } from './board/place';
import { decisionOf, isDecided } from './table/decision';
import { turnLine } from './table/turn-line';

/**
 * Holds just the fields that the tests need, hence the double cast. Ravi's 11 points equal the
 * target, so the match counts as decided unless a test changes something.
 */
const state = {
  players: [
    { userId: 'asha', score: 4 },
    { userId: 'ravi', score: 11 },
  ],
  pieces: [{ id: 'w', isPocketed: false }],
  targetScore: 11,
} as unknown as CarromState;

test('fits board and slider into the space of a phone', () => {
  for (const [width, height, slot] of [
    [393, 852, 560],
    [360, 640, 330],
    [1024, 768, 500],
  ] as const) {
    // The slot has to hold board and slider together, so a low slot limits the board before the
    // width does.
    const { size, sliderH } = layoutBoard({ width, height }, slot);
    expect(size).toBeLessThanOrEqual(width);
    expect(size + sliderH).toBeLessThanOrEqual(slot);
  }
  // With a slot height of 0 the board falls back to the full width instead of vanishing.
  expect(layoutBoard({ width: 240, height: 500 }, 0).size).toBe(240);
});

test("turns the board towards the viewer's side", () => {
  const layout = layoutBoard({ width: 750, height: 2000 }, 1900);
  const [near, far] = [0, 2].map((quarterTurns) => placeOf(0.7, 0.04, quarterTurns, layout));
  expect(near!.x).toBeGreaterThan(600);
  expect(near!.y).toBeGreaterThan(600);
  expect(far!.x).toBeLessThan(100);
  expect(far!.y).toBeLessThan(100);
  // A quarter turn clockwise moves the point to the near left.
  expect(placeOf(0.7, 0.04, 1, layout)).toEqual({
    x: expect.closeTo(far!.x),
    y: expect.closeTo(near!.y),
  });
});

test('decides a match by points, or when the last piece is pocketed', () => {
  expect(decisionOf(state)).toBe('First to 11 points');
  // An empty list doesn't count as a cleared board, so the points still decide.
  expect(decisionOf({ ...state, pieces: [] })).toBe('First to 11 points');
  expect(decisionOf({ ...state, targetScore: 25 })).toBeNull();
  // Ravi has reached the target here too, which shows that cleared pieces take precedence over
  // points.
  const cleared = state.pieces.map((piece) => ({ ...piece, isPocketed: true }));
  expect(decisionOf({ ...state, pieces: cleared })).toMatch(/^All coins pocketed/);
  expect(isDecided(state)).toBe(true);
  // A running turn keeps the match open although 11 of 11 points are reached.
  expect(isDecided({ ...state, turnExpiresAt: '2026-01-31T12:00:00Z' })).toBe(false);
});

test('says in the banner what the game is waiting for', () => {
  // Ravi owes the cover, so on Asha's turn the usual line has to appear.
  const cover = { ...state, pendingQueenCover: true, queenPocketedBy: 'ravi' };
  const players = ['asha', 'ravi', 'bot_1'].map((userId) => ({ userId, displayName: `${userId} Rao` }));
  const all = peopleOf({ match: { players } as TableMatch, players, myUserId: 'asha', colors: ['red'] });
  const isPlaying = true;
  const lines = [
    turnLine(cover, 'ravi', all, isPlaying),
    turnLine(cover, 'ravi', all, !isPlaying),
    turnLine(cover, 'asha', all, !isPlaying),
    turnLine(state, 'bot_1', all, !isPlaying),
  ];
  expect(lines).toEqual([
    '…',
    'RAVI RAO MUST COVER THE QUEEN',
    'YOUR TURN · SLIDE, THEN PULL BACK TO SHOOT',
    'BOT_1 RAO IS AIMING…',
  ]);
});

test('a pull that Android interrupts does not shoot', async () => {
  const onShoot = jest.fn();
  const layout = layoutBoard({ width: 360, height: 640 }, 400);
  const { result } = await renderHook(() => useAim({ layout, isMyTurn: true, pieces: [], onShoot }));
  type Handler = (touch: object, isLifted: boolean) => void;
  const { onBegin, onEnd, onFinalize } = (result.current.pull as PanGesture).handlers as unknown as Record<
    string,
    Handler
  >;
  // The first round plays an interrupted touch, the second a lifted finger. Both go through the
  // same handlers, so a single shot at the end means that the interrupted round added none.
  for (const isLifted of [false, true])
    for (const handle of [onBegin, onEnd, onFinalize])
      handle!({ x: layout.size / 2, y: layout.size }, isLifted);
  await waitFor(() => expect(onShoot).toHaveBeenCalled());
  expect(onShoot).toHaveBeenCalledTimes(1);
});
