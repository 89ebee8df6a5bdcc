// The rules of carrom and pool, in prepared positions.
import { boardToScreen, carromViewQuarters, rotateBoardPoint } from '@/shared/carrom/board';
import { POCKETS, TABLE_H } from '@/shared/pool/table';
import type { CarromState, PoolBall, PoolState } from '@/shared/wire/table-games';
import { beginCarrom, judgeCarrom, passCarromTurn } from './carrom-rules';
import { beginPool, judgePool } from './pool-rules';
import { seededRandom } from './random';

const types = ({ rulings }: { rulings: { type: string; reason?: string }[] }) =>
  rulings.map(({ type, reason }) => (reason ? `${type} ${reason}` : type));

describe('carrom', () => {
  const lay = (change: Partial<CarromState>, inMouth: string[], left = ['white-1']): CarromState => {
    const state = beginCarrom(['a', 'b'], false, seededRandom('carrom'));
    const pieces = state.pieces.map((piece) => {
      const place = inMouth.indexOf(piece.id);
      // This close to the pocket, a piece drops at once.
      if (place === 0) return { ...piece, x: 0.7, y: 0.7 };
      if (place > 0) return { ...piece, x: 0.7, y: 0.04 };
      return left.includes(piece.id) ? piece : { ...piece, isPocketed: true };
    });
    return { ...state, pieces, targetScore: 100, ...change };
  };
  const soft = { angle: 0, power: 0.03, strikerX: 0.37 };
  const scratch = { angle: Math.atan2(0.04 - 0.109, 0.7 - 0.57), power: 0.4, strikerX: 0.57 };
  const scores = (score: number, due = 0) => [
    { userId: 'a', side: 0, score, due },
    { userId: 'b', side: 2, score: 0 },
  ];

  test.each<[string, CarromState, boolean, typeof soft, string[], number, boolean]>([
    ['pocketing a coin scores and keeps the turn', lay({}, ['black-2']), false, soft, [], 1, true],
    ['a stroke that pockets nothing ends the turn', lay({}, []), false, soft, [], 0, false],
    [
      'outside of pro mode, the queen counts at once',
      lay({}, ['queen']),
      false,
      soft,
      ['queen_pocketed'],
      3,
      true,
    ],
    [
      'in pro mode, the queen counts only when she is covered',
      lay({}, ['queen']),
      true,
      soft,
      ['queen_pocketed'],
      0,
      true,
    ],
    [
      'the queen can be covered in the same stroke',
      lay({}, ['queen', 'black-1']),
      true,
      soft,
      ['queen_covered'],
      4,
      true,
    ],
    [
      'the queen can be covered with the next stroke',
      lay({ pendingQueenCover: true }, ['black-1']),
      true,
      soft,
      ['queen_covered'],
      4,
      true,
    ],
    [
      'a queen that is not covered returns to the board',
      lay({ pendingQueenCover: true }, []),
      true,
      soft,
      ['queen_returned'],
      0,
      false,
    ],
    [
      'a foul costs a coin',
      lay({ players: scores(2) }, []),
      false,
      scratch,
      ['foul', 'coin_returned'],
      1,
      false,
    ],
    [
      'a player without coins owes the one for a foul',
      lay({}, []),
      false,
      scratch,
      ['foul', 'due_owed'],
      0,
      false,
    ],
    [
      'the next coin pays an owed foul',
      lay({ players: scores(0, 1) }, ['black-1']),
      false,
      soft,
      ['coin_returned due'],
      0,
      true,
    ],
    [
      'a foul brings the queen back',
      lay({}, ['queen']),
      false,
      scratch,
      ['foul', 'queen_returned foul', 'due_owed'],
      0,
      false,
    ],
    [
      'the last coin returns while the queen is on the board',
      lay({}, ['black-1'], ['queen']),
      true,
      soft,
      ['coin_returned endgame'],
      0,
      true,
    ],
  ])('%s', (_, state, isPro, how, rulings, score, keepsTurn) => {
    const judged = judgeCarrom(state, how, isPro);
    expect(types(judged)).toEqual(rulings);
    expect(judged.keepsTurn).toBe(keepsTurn);
    expect(judged.state.players[0]!.score).toBe(score);
    expect(judged.ranking).toBeNull();
    const places = judged.state.pieces.filter((piece) => !piece.isPocketed).map(({ x, y }) => `${x} ${y}`);
    expect(new Set(places).size).toBe(places.length);
  });

  test('ends the match at the target score or with the last piece', () => {
    expect(judgeCarrom(lay({ targetScore: 1 }, ['black-1']), soft, false).ranking).toEqual(['a', 'b']);
    expect(judgeCarrom(lay({}, ['queen'], []), soft, false).ranking).toEqual(['a', 'b']);
  });

  test('keeps every piece in place on the screen when the turn passes', () => {
    const ids = ['a', 'b', 'c', 'd'];
    for (let from = 0; from < 4; from++) {
      for (let to = 0; to < 4; to++) {
        const before = { ...beginCarrom(ids, false, seededRandom('carrom')), currentTurnIndex: from };
        before.pieces[3] = { ...before.pieces[3]!, x: 0.1, y: 0.25 };
        const after = passCarromTurn(before, to);
        for (const viewer of [...ids, 'watcher']) {
          const seen = (state: CarromState) => {
            const { x, y } = boardToScreen(state.pieces[3]!.x, state.pieces[3]!.y, 1);
            const place = rotateBoardPoint(x, y, 0.74, carromViewQuarters(state, viewer));
            return [place.x.toFixed(9), place.y.toFixed(9)];
          };
          expect(seen(after)).toEqual(seen(before));
        }
      }
    }
  });
});

describe('pool', () => {
  const corner = POCKETS[5]!;
  /** A stroke with angle 0 hits the ball `first`. The balls in `falling` drop by themselves. */
  const lay = (
    change: Partial<PoolState>,
    first: string | null,
    falling: Record<string, number>,
    left: string[],
  ) => {
    const state = beginPool(['a', 'b'], false, seededRandom('rules'));
    const balls = state.balls.map((ball, i): PoolBall => {
      const pocket = POCKETS[falling[ball.id] ?? -1];
      if (pocket) return { ...ball, ...pocket };
      if (ball.id === 'cue') return { ...ball, x: 0.6, y: 0.635 };
      if (ball.id === first) return { ...ball, x: 0.8, y: 0.635 };
      return left.includes(ball.id) ? { ...ball, x: 1.4 + 0.06 * i, y: 0.3 } : { ...ball, isPocketed: true };
    });
    return { ...state, phase: 'play' as const, balls, ...change };
  };
  const solids = {
    players: [
      { userId: 'a', group: 'solids' as const },
      { userId: 'b', group: 'stripes' as const },
    ],
  };
  const soft = { angle: 0, power: 0.06 };

  test.each<[string, PoolState, object, boolean, string[], boolean, string | null]>([
    [
      'pocketing an own ball keeps the turn',
      lay(solids, '1', { 2: 1 }, ['9', '3']),
      {},
      false,
      [],
      true,
      null,
    ],
    [
      'pocketing a ball of the opponent ends the turn',
      lay(solids, '1', { 9: 1 }, ['3']),
      {},
      false,
      [],
      false,
      null,
    ],
    [
      'hitting no ball is a foul',
      lay(solids, null, {}, ['3']),
      { angle: 3 },
      false,
      ['foul no_hit'],
      false,
      null,
    ],
    [
      'hitting a ball of the opponent first is a foul',
      lay(solids, '9', { 2: 1 }, ['3']),
      {},
      false,
      ['foul wrong_first'],
      false,
      null,
    ],
    [
      'pocketing the cue ball is a foul',
      lay(solids, '1', { cue: 0 }, ['3']),
      {},
      false,
      ['foul scratch'],
      false,
      null,
    ],
    [
      'the first pocketed ball decides the groups',
      lay({}, '1', { 9: 1 }, ['3', '10']),
      {},
      false,
      ['group_assigned stripes'],
      true,
      null,
    ],
    [
      'the break does not decide the groups',
      lay({ phase: 'break' }, '1', { 9: 1 }, ['3', '10']),
      {},
      false,
      [],
      true,
      null,
    ],
    [
      'in pro mode, a ball in the called pocket keeps the turn',
      lay(solids, '1', { 2: 5 }, ['3']),
      { calledPocketIndex: 5 },
      true,
      [],
      true,
      null,
    ],
    [
      'in pro mode, a ball in another pocket ends the turn',
      lay(solids, '1', { 2: 5 }, ['3']),
      { calledPocketIndex: 4 },
      true,
      ['turn_lost'],
      false,
      null,
    ],
    [
      'pocketing the eight too early loses the match',
      lay(solids, '1', { 8: 5 }, ['3']),
      {},
      false,
      ['eight_lost early'],
      true,
      'b',
    ],
    [
      'pocketing the eight with the cue ball loses the match',
      lay(solids, null, { 8: 5, cue: 0 }, []),
      {},
      false,
      ['eight_lost scratch'],
      true,
      'b',
    ],
    [
      'an eight that drops on the break does not end the match',
      lay({ phase: 'break' }, '1', { 8: 5 }, ['3']),
      {},
      false,
      [],
      true,
      null,
    ],
  ])('%s', (_, state, stroke, isPro, rulings, keepsTurn, winner) => {
    const judged = judgePool(state, { ...soft, ...stroke }, isPro);
    expect(types(judged)).toEqual(rulings);
    expect(judged.keepsTurn).toBe(keepsTurn);
    expect(judged.ranking?.[0] ?? null).toBe(winner);
    expect(judged.state.ballInHand).toBe(!winner && rulings.some((ruling) => ruling.startsWith('foul')));
  });

  test('puts an eight that drops on the break back on its spot', () => {
    const { state } = judgePool(lay({ phase: 'break' }, '1', { 8: 5 }, []), soft, false);
    expect(state.balls.find(({ id }) => id === '8')).toMatchObject({ x: 1.905, y: 0.635, isPocketed: false });
  });

  test.each([
    [5, 'eight_won', 'a'],
    [2, 'eight_lost uncalled', 'b'],
  ])('wins only with the eight in the called pocket (called: %s)', (calledPocketIndex, ruling, winner) => {
    const state = lay(solids, '8', {}, []);
    const balls = state.balls.map((ball) => {
      if (ball.id === 'cue') return { ...ball, x: corner.x - 0.5, y: corner.y - 0.5 };
      return ball.id === '8' ? { ...ball, x: corner.x - 0.2, y: corner.y - 0.2 } : ball;
    });
    const judged = judgePool(
      { ...state, balls },
      { angle: Math.PI / 4, power: 0.15, calledPocketIndex },
      true,
    );
    expect(types(judged)).toEqual([ruling]);
    expect(judged.ranking?.[0]).toBe(winner);
  });

  test('does not scatter the balls symmetrically after a straight break', () => {
    const rack = beginPool(['a', 'b'], false, seededRandom('break'));
    const { balls } = judgePool(rack, { angle: 0, power: 0.5 }, false).state;
    const hasTwin = ({ x, y }: PoolBall) =>
      balls.some((other) => Math.hypot(other.x - x, other.y + y - TABLE_H) < 0.02);
    expect(balls.every(hasTwin)).toBe(false);
  });
});
