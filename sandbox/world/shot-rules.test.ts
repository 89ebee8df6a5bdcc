// The rules of carrom and pool, in prepared positions.
import { boardToScreen, carromViewQuarters, rotateBoardPoint } from '@/shared/carrom/board';
import { POCKETS, TABLE_H } from '@/shared/pool/table';
import type { CarromState, PoolBall, PoolState } from '@/shared/wire/table-games';
import { beginCarrom, judgeCarrom, passCarromTurn } from './carrom-rules';
import { beginPool, judgePool } from './pool-rules';
import { seededRandom } from './random';

/**
 * Flattens each ruling to its type, followed by the reason if it has one, and drops other fields.
 * A queen returned because of a foul reads "queen_returned foul", so a table row can list the
 * expected rulings as plain strings.
 */
const types = ({ rulings }: { rulings: { type: string; reason?: string }[] }) =>
  rulings.map(({ type, reason }) => (reason ? `${type} ${reason}` : type));

/**
 * Names for the booleans in the tables below. Pro mode is handed to the judge with each stroke,
 * while `lay` always starts its state as a casual one.
 */
const PRO = true;
const CASUAL = false;
const KEEPS_TURN = true;
const LOSES_TURN = false;

describe('carrom', () => {
  /** The pieces of `inMouth` are at a pocket and drop. Of the others, only those of `left` are still on the board. */
  const lay = (change: Partial<CarromState>, inMouth: string[], left = ['white-1']): CarromState => {
    // The fixed seed deals the same board on each call, so a row differs from another only by what
    // it passes to `lay`.
    const state = beginCarrom(['a', 'b'], CASUAL, seededRandom('carrom'));
    const pieces = state.pieces.map((piece) => {
      // The index is -1 for a piece that is not meant to drop, 0 for the first that is, and more
      // for the rest. The order of `inMouth` thus decides the corner.
      const place = inMouth.indexOf(piece.id);
      // This close to a pocket, a piece drops at once.
      if (place === 0) return { ...piece, x: 0.7, y: 0.7 };
      // A further piece gets a corner of its own, so that it does not lie on top of the first. All
      // pieces after the first share this one place, which is enough for the two that the queen
      // and her cover need.
      if (place > 0) return { ...piece, x: 0.7, y: 0.04 };
      return left.includes(piece.id) ? piece : { ...piece, isPocketed: true };
    });
    // A target of 100 is out of reach, so a row ends the match only if it asks to. `change` is
    // spread last and can replace any of this, as `targetScore: 1` does further down.
    return { ...state, pieces, targetScore: 100, ...change };
  };
  // The striker starts in the middle of the 0.74 wide board, with too little power to disturb the
  // prepared pieces. What drops is decided by `lay` alone.
  const soft = { angle: 0, power: 0.03, strikerX: 0.37 };
  /** A foul: the striker itself falls into a pocket. */
  const scratch = { angle: Math.atan2(0.04 - 0.109, 0.7 - 0.57), power: 0.4, strikerX: 0.57 };
  /** Player "a" has so many points, and owes so many coins for fouls. */
  const scores = (score: number, due = 0) => [
    { userId: 'a', side: 0, score, due },
    { userId: 'b', side: 2, score: 0 },
  ];

  // `score` is what player "a" holds after the stroke, not what the stroke added.
  type Row = [
    title: string,
    state: CarromState,
    isPro: boolean,
    stroke: typeof soft,
    rulings: string[],
    score: number,
    keepsTurn: boolean,
  ];
  // A coin counts 1 and the queen 3, so covering her gives 3 + 1 = 4. A foul takes 2 down to 1,
  // and with a score of 0 it is noted as owed instead. An owed coin uses up the next one pocketed:
  // 0 + 1 - 1 = 0, yet the turn is kept.
  test.each<Row>([
    ['pocketing a coin scores and keeps the turn', lay({}, ['black-2']), CASUAL, soft, [], 1, KEEPS_TURN],
    ['a stroke that pockets nothing ends the turn', lay({}, []), CASUAL, soft, [], 0, LOSES_TURN],
    [
      'outside of pro mode, the queen counts at once',
      lay({}, ['queen']),
      CASUAL,
      soft,
      ['queen_pocketed'],
      3,
      KEEPS_TURN,
    ],
    [
      'in pro mode, the queen counts only when she is covered',
      lay({}, ['queen']),
      PRO,
      soft,
      ['queen_pocketed'],
      0,
      KEEPS_TURN,
    ],
    [
      'the queen can be covered in the same stroke',
      lay({}, ['queen', 'black-1']),
      PRO,
      soft,
      ['queen_covered'],
      4,
      KEEPS_TURN,
    ],
    [
      'the queen can be covered with the next stroke',
      lay({ pendingQueenCover: true }, ['black-1']),
      PRO,
      soft,
      ['queen_covered'],
      4,
      KEEPS_TURN,
    ],
    [
      'a queen that is not covered returns to the board',
      lay({ pendingQueenCover: true }, []),
      PRO,
      soft,
      ['queen_returned'],
      0,
      LOSES_TURN,
    ],
    [
      'a foul costs a coin',
      lay({ players: scores(2) }, []),
      CASUAL,
      scratch,
      ['foul', 'coin_returned'],
      1,
      LOSES_TURN,
    ],
    [
      'a player without coins owes the one for a foul',
      lay({}, []),
      CASUAL,
      scratch,
      ['foul', 'due_owed'],
      0,
      LOSES_TURN,
    ],
    [
      'the next coin pays an owed foul',
      lay({ players: scores(0, 1) }, ['black-1']),
      CASUAL,
      soft,
      ['coin_returned due'],
      0,
      KEEPS_TURN,
    ],
    [
      'a foul brings the queen back',
      lay({}, ['queen']),
      CASUAL,
      scratch,
      ['foul', 'queen_returned foul', 'due_owed'],
      0,
      LOSES_TURN,
    ],
    [
      'the last coin returns while the queen is on the board',
      lay({}, ['black-1'], ['queen']),
      PRO,
      soft,
      ['coin_returned endgame'],
      0,
      KEEPS_TURN,
    ],
  ])('%s', (_, state, isPro, stroke, rulings, score, keepsTurn) => {
    const judged = judgeCarrom(state, stroke, isPro);
    // Compares the whole list, so an additional ruling or another order fails too.
    expect(types(judged)).toEqual(rulings);
    expect(judged.keepsTurn).toBe(keepsTurn);
    expect(judged.state.players[0]!.score).toBe(score);
    // Holds for all rows because `lay` sets the high target and, by default, leaves "white-1" on
    // the board. In the row of the last coin, the queen is left and the coin comes back.
    expect(judged.ranking).toBeNull();
    // No two pieces are at the same place.
    const places = judged.state.pieces.filter((piece) => !piece.isPocketed).map(({ x, y }) => `${x} ${y}`);
    // Returned pieces need a free spot. If two pieces shared both coordinates, the set would be
    // smaller than the list.
    expect(new Set(places).size).toBe(places.length);
  });

  test('ends the match at the target score or with the last piece', () => {
    // One coin brings "a" from 0 to 1, which is the target here.
    expect(judgeCarrom(lay({ targetScore: 1 }, ['black-1']), soft, CASUAL).ranking).toEqual(['a', 'b']);
    // With nothing in `left`, the queen is the last piece. Her 3 points are far below the target
    // of 100, so it is the empty board that ends the match.
    expect(judgeCarrom(lay({}, ['queen'], []), soft, CASUAL).ranking).toEqual(['a', 'b']);
  });

  test('keeps every piece in place on the screen when the turn passes', () => {
    const ids = ['a', 'b', 'c', 'd'];
    // Covers all 16 pairs of seats, including a turn that passes to the same player.
    for (let from = 0; from < 4; from++) {
      for (let to = 0; to < 4; to++) {
        const before = { ...beginCarrom(ids, CASUAL, seededRandom('carrom')), currentTurnIndex: from };
        // The place is off the centre and off the diagonals, so a quarter turn in either
        // direction, or a half turn, would move it visibly.
        before.pieces[3] = { ...before.pieces[3]!, x: 0.1, y: 0.25 };
        const after = passCarromTurn(before, to);
        for (const viewer of [...ids, 'watcher']) {
          // Follows the piece to the screen as one viewer sees it. The stored coordinates and the
          // viewer's quarter turns may both change with the turn, but together they have to give
          // the same point. Nine decimals hide the rounding of the rotation.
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
  // Both the called-pocket rows and the aimed shot at the eight use index 5; this is its position.
  const corner = POCKETS[5]!;
  /**
   * A stroke with angle 0 hits the ball `first`. `falling` holds balls that drop by themselves, each with the index of
   * its pocket. Of the others, only those of `left` are still on the table.
   */
  const lay = (
    change: Partial<PoolState>,
    first: string | null,
    falling: Record<string, number>,
    left: string[],
  ) => {
    const state = beginPool(['a', 'b'], CASUAL, seededRandom('rules'));
    const balls = state.balls.map((ball, i): PoolBall => {
      // A ball that is not in `falling` looks up index -1, which gives undefined. Testing the
      // pocket and not the index matters, because 0 is a valid pocket.
      const pocket = POCKETS[falling[ball.id] ?? -1];
      // Comes before the check for the cue ball, so that `cue: 0` can put that one into a pocket
      // as well.
      if (pocket) return { ...ball, ...pocket };
      // The cue ball and `first` share y 0.635 and are 0.2 apart, so a stroke with angle 0 meets
      // `first` head-on.
      if (ball.id === 'cue') return { ...ball, x: 0.6, y: 0.635 };
      if (ball.id === first) return { ...ball, x: 0.8, y: 0.635 };
      // The index spreads the remaining balls in a row at y 0.3, away from the line of the shot.
      return left.includes(ball.id) ? { ...ball, x: 1.4 + 0.06 * i, y: 0.3 } : { ...ball, isPocketed: true };
    });
    // The phase is set before `change`, so the rows about the break can set it back to "break".
    return { ...state, phase: 'play' as const, balls, ...change };
  };
  /** Player "a", who shoots, has the solids: the balls 1 to 7. */
  const solids = {
    players: [
      { userId: 'a', group: 'solids' as const },
      { userId: 'b', group: 'stripes' as const },
    ],
  };
  const soft = { angle: 0, power: 0.06 };

  /** Once the match is over, it makes no difference that `keepsTurn` is true. */
  const MATCH_ENDS = true;
  const NO_WINNER = null;
  type Row = [
    title: string,
    state: PoolState,
    stroke: object,
    isPro: boolean,
    rulings: string[],
    keepsTurn: boolean,
    winner: string | null,
  ];

  // "Too early" means that own balls are left: 1 and 3 are on the table there. In the row with the
  // cue ball no solid is left, so the reason is the scratch. Angle 3, about 172 degrees, sends the
  // cue ball away from the others.
  test.each<Row>([
    [
      'pocketing an own ball keeps the turn',
      lay(solids, '1', { 2: 1 }, ['9', '3']),
      {},
      CASUAL,
      [],
      KEEPS_TURN,
      NO_WINNER,
    ],
    [
      'pocketing a ball of the opponent ends the turn',
      lay(solids, '1', { 9: 1 }, ['3']),
      {},
      CASUAL,
      [],
      LOSES_TURN,
      NO_WINNER,
    ],
    [
      'hitting no ball is a foul',
      lay(solids, null, {}, ['3']),
      { angle: 3 },
      CASUAL,
      ['foul no_hit'],
      LOSES_TURN,
      NO_WINNER,
    ],
    [
      'hitting a ball of the opponent first is a foul',
      lay(solids, '9', { 2: 1 }, ['3']),
      {},
      CASUAL,
      ['foul wrong_first'],
      LOSES_TURN,
      NO_WINNER,
    ],
    [
      'pocketing the cue ball is a foul',
      lay(solids, '1', { cue: 0 }, ['3']),
      {},
      CASUAL,
      ['foul scratch'],
      LOSES_TURN,
      NO_WINNER,
    ],
    [
      'the first pocketed ball decides the groups',
      lay({}, '1', { 9: 1 }, ['3', '10']),
      {},
      CASUAL,
      ['group_assigned stripes'],
      KEEPS_TURN,
      NO_WINNER,
    ],
    [
      'the break does not decide the groups',
      lay({ phase: 'break' }, '1', { 9: 1 }, ['3', '10']),
      {},
      CASUAL,
      [],
      KEEPS_TURN,
      NO_WINNER,
    ],
    [
      'in pro mode, a ball in the called pocket keeps the turn',
      lay(solids, '1', { 2: 5 }, ['3']),
      { calledPocketIndex: 5 },
      PRO,
      [],
      KEEPS_TURN,
      NO_WINNER,
    ],
    [
      'in pro mode, a ball in another pocket ends the turn',
      lay(solids, '1', { 2: 5 }, ['3']),
      { calledPocketIndex: 4 },
      PRO,
      ['turn_lost'],
      LOSES_TURN,
      NO_WINNER,
    ],
    [
      'pocketing the eight too early loses the match',
      lay(solids, '1', { 8: 5 }, ['3']),
      {},
      CASUAL,
      ['eight_lost early'],
      MATCH_ENDS,
      'b',
    ],
    [
      'pocketing the eight with the cue ball loses the match',
      lay(solids, null, { 8: 5, cue: 0 }, []),
      {},
      CASUAL,
      ['eight_lost scratch'],
      MATCH_ENDS,
      'b',
    ],
    [
      'an eight that drops on the break does not end the match',
      lay({ phase: 'break' }, '1', { 8: 5 }, ['3']),
      {},
      CASUAL,
      [],
      KEEPS_TURN,
      NO_WINNER,
    ],
  ])('%s', (_, state, stroke, isPro, rulings, keepsTurn, winner) => {
    // The row's stroke overrides the soft one, so `{}` stands for a plain soft shot and a called
    // pocket is simply added.
    const judged = judgePool(state, { ...soft, ...stroke }, isPro);
    expect(types(judged)).toEqual(rulings);
    expect(judged.keepsTurn).toBe(keepsTurn);
    expect(judged.ranking?.[0] ?? null).toBe(winner);
    // Derived from the row: the opponent may place the cue ball after a foul, but not once the
    // match has a winner.
    expect(judged.state.ballInHand).toBe(!winner && rulings.some((ruling) => ruling.startsWith('foul')));
  });

  test('puts an eight that drops on the break back on its spot', () => {
    // Only the eight, the cue ball and ball 1 are in play, so nothing occupies the spot.
    const { state } = judgePool(lay({ phase: 'break' }, '1', { 8: 5 }, []), soft, CASUAL);
    expect(state.balls.find(({ id }) => id === '8')).toMatchObject({ x: 1.905, y: 0.635, isPocketed: false });
  });

  test.each([
    [5, 'eight_won', 'a'],
    [2, 'eight_lost uncalled', 'b'],
  ])('wins only with the eight in the called pocket (called: %s)', (calledPocketIndex, ruling, winner) => {
    // Naming the eight as `first` keeps it on the table. The solids are all pocketed, so "a" may
    // play it.
    const state = lay(solids, '8', {}, []);
    const balls = state.balls.map((ball) => {
      // Cue ball and eight lie on the diagonal into the corner, 0.5 and 0.2 before it on both
      // axes. An angle of 45 degrees therefore drives the eight straight into pocket 5, and only
      // the call differs between the two cases.
      if (ball.id === 'cue') return { ...ball, x: corner.x - 0.5, y: corner.y - 0.5 };
      return ball.id === '8' ? { ...ball, x: corner.x - 0.2, y: corner.y - 0.2 } : ball;
    });
    const judged = judgePool(
      { ...state, balls },
      { angle: Math.PI / 4, power: 0.15, calledPocketIndex },
      PRO,
    );
    expect(types(judged)).toEqual([ruling]);
    expect(judged.ranking?.[0]).toBe(winner);
  });

  test('does not scatter the balls symmetrically after a straight break', () => {
    const rack = beginPool(['a', 'b'], CASUAL, seededRandom('break'));
    const { balls } = judgePool(rack, { angle: 0, power: 0.5 }, CASUAL).state;
    // A twin has the same x and a y mirrored at the middle of the table, within 0.02. A ball on
    // the middle line counts as its own twin, so it cannot make the test pass.
    const hasTwin = ({ x, y }: PoolBall) =>
      balls.some((other) => Math.hypot(other.x - x, other.y + y - TABLE_H) < 0.02);
    // One ball without a twin is enough to show that the halves differ.
    expect(balls.every(hasTwin)).toBe(false);
  });
});
