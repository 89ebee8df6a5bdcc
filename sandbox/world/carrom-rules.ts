// The rules of carrom, as pure functions: a state and a stroke give the next state.
import {
  BASELINE_Y,
  BOARD,
  carromSide,
  isInCarromPocket,
  PIECE_R,
  POCKETS,
  STRIKER_MAX_X,
  STRIKER_MIN_X,
  STRIKER_R,
} from '@/shared/carrom/board';
import { type CarromStroke, simulateCarromShotLocally } from '@/shared/carrom/simulation';
import { exactDist } from '@/shared/shots/direction';
import { type Keyframe, type Point, UNITS_PER_METRE } from '@/shared/shots/record';
import type { CarromPiece, CarromPlayer, CarromState, ShotRuling } from '@/shared/wire/table-games';
import type { Random } from './random';
import type { Judged } from './shot-matches';

const TARGET_SCORE = 11;
const QUEEN_POINTS = 3;
/** Pieces begin slightly apart, so that they don't overlap when `MAX_JITTER` moves them. */
const SPACING = 2 * PIECE_R + 0.002;
/**
 * Each piece is also moved at random, at most this far in x and in y. In a perfect pattern, a straight shot would
 * scatter them symmetrically.
 */
const MAX_JITTER = 0.0007;
const CENTRE = BOARD / 2;

/**
 * The opening: the queen in the middle, six pieces around her and twelve around
 * those, in alternating colours.
 */
function opening(random: Random): CarromPiece[] {
  const jitter = () => (2 * random.next() - 1) * MAX_JITTER;
  const places: { x: number; y: number; ring: number; angle: number }[] = [];
  for (let column = -2; column <= 2; column++) {
    for (let row = -2; row <= 2; row++) {
      if (Math.abs(column + row) > 2) continue;
      const x = SPACING * (column + row / 2);
      const y = (SPACING * row * Math.sqrt(3)) / 2;
      const ring = Math.max(Math.abs(column), Math.abs(row), Math.abs(column + row));
      places.push({ x: CENTRE + x + jitter(), y: CENTRE + y + jitter(), ring, angle: Math.atan2(y, x) });
    }
  }
  places.sort((a, b) => a.ring - b.ring || a.angle - b.angle);
  return places.map(({ x, y, ring }, i) => {
    if (ring === 0) return { id: 'queen', type: 'queen', x, y, isPocketed: false };
    const type = i % 2 === 0 ? 'black' : 'white';
    return { id: `${type}-${Math.ceil(i / 2)}`, type, x, y, isPocketed: false };
  });
}

export const beginCarrom = (userIds: readonly string[], _isPro: boolean, random: Random): CarromState => ({
  expectedSeq: 1,
  pieces: opening(random),
  players: userIds.map((userId, seat) => ({ userId, side: carromSide(undefined, seat), score: 0 })),
  currentTurnIndex: 0,
  pendingQueenCover: false,
  queenPocketedBy: null,
  targetScore: TARGET_SCORE,
});

/** Passes the turn. Positions are relative to the player to shoot, so the board is rotated. */
export function passCarromTurn(state: CarromState, to: number): CarromState {
  const { players, currentTurnIndex: from } = state;
  const quarterTurns = (4 + players[from]!.side - players[to]!.side) % 4;
  const turned = (original: CarromPiece): CarromPiece => {
    let piece = original;
    for (let i = 0; i < quarterTurns; i++) piece = { ...piece, x: piece.y, y: BOARD - piece.x };
    return piece;
  };
  return { ...state, currentTurnIndex: to, pieces: state.pieces.map(turned) };
}

/** The free spot nearest to the centre. */
function freeSpot(pieces: readonly CarromPiece[]): Point {
  const isFree = (spot: Point) =>
    pieces.every((piece) => piece.isPocketed || exactDist(piece.x, piece.y, spot.x, spot.y) >= 2 * PIECE_R);
  for (let radius = 0; radius < CENTRE - PIECE_R; radius += PIECE_R / 3) {
    for (let i = 0; i < 24; i++) {
      const angle = (i * Math.PI) / 12;
      const spot = { x: CENTRE + radius * Math.cos(angle), y: CENTRE + radius * Math.sin(angle) };
      if (isFree(spot) && !isInCarromPocket(spot)) return spot;
    }
  }
  return { x: CENTRE, y: CENTRE };
}

const putBack = (pieces: readonly CarromPiece[], id: string): CarromPiece[] => {
  const spot = freeSpot(pieces);
  return pieces.map((piece) => (piece.id === id ? { ...piece, ...spot, isPocketed: false } : piece));
};

/** The pieces where the stroke has left them. `fallen` holds the ids of those that it pocketed. */
function settled(pieces: readonly CarromPiece[], last: Keyframe | undefined, fallen: Set<string>) {
  return pieces.map((piece) => {
    const place = last?.positions[piece.id];
    if (piece.isPocketed || !place) return piece;
    const [x, y] = place;
    return { ...piece, x: x / UNITS_PER_METRE, y: y / UNITS_PER_METRE, isPocketed: fallen.has(piece.id) };
  });
}

const isCoin = ({ type }: CarromPiece) => type !== 'queen';

export const carromStanding = ({ players }: CarromState): string[] =>
  [...players].sort((a, b) => b.score - a.score).map(({ userId }) => userId);

export function judgeCarrom(state: CarromState, stroke: CarromStroke, isPro: boolean): Judged<CarromState> {
  const { keyframes, events } = simulateCarromShotLocally(state.pieces, stroke);
  const shooter = state.players[state.currentTurnIndex]!;
  const { userId } = shooter;
  const isFoul = events.some(({ type }) => type === 'foul');
  const fallen = new Set(events.filter(({ type }) => type === 'pocket').map(({ bodyAId }) => bodyAId));
  const rulings: ShotRuling[] = [];
  const rule = (type: string, more: Partial<ShotRuling> = {}) => rulings.push({ type, userId, ...more });

  let pieces = settled(state.pieces, keyframes.at(-1), fallen);
  let { score, due = 0 }: CarromPlayer = shooter;
  let { pendingQueenCover, queenPocketedBy } = state;
  const coins = fallen.size - (fallen.has('queen') ? 1 : 0);
  score += coins;

  const returnCoin = (reason?: string): boolean => {
    const coin = pieces.find((piece) => piece.isPocketed && isCoin(piece));
    if (!coin || score < 1) return false;
    pieces = putBack(pieces, coin.id);
    score -= 1;
    rule('coin_returned', { pieceId: coin.id, ...(reason && { reason }) });
    return true;
  };

  if (isFoul) rule('foul');
  if (fallen.has('queen') || pendingQueenCover) {
    // In the pro mode, the queen only counts with another coin, pocketed in the same stroke or the next.
    const isCovered = isPro ? coins > 0 : true;
    if (isFoul || (pendingQueenCover && !isCovered)) {
      pieces = putBack(pieces, 'queen');
      pendingQueenCover = false;
      queenPocketedBy = null;
      rule('queen_returned', { pieceId: 'queen', ...(isFoul && { reason: 'foul' }) });
    } else {
      queenPocketedBy = userId;
      pendingQueenCover = !isCovered;
      if (isCovered) score += QUEEN_POINTS;
      rule(isPro && isCovered ? 'queen_covered' : 'queen_pocketed');
    }
  }
  if (isFoul) {
    // Players without a coin to give back owe the next one that they pocket.
    if (!returnCoin()) {
      due += 1;
      rule('due_owed');
    }
  } else {
    for (let paid = 0; paid < coins && due > 0 && returnCoin('due'); paid++) due -= 1;
  }
  // The queen must be covered by another coin. If only she is left, a coin returns to the board.
  const isLeft = (piece: CarromPiece) => !piece.isPocketed;
  if (isPro && coins > 0 && pieces.filter(isLeft).every((piece) => !isCoin(piece)) && pieces.some(isLeft))
    returnCoin('endgame');

  const players = state.players.map((player) => (player === shooter ? { ...player, score, due } : player));
  const next = { ...state, pieces, players, pendingQueenCover, queenPocketedBy };
  return {
    state: next,
    keepsTurn: !isFoul && fallen.size > 0,
    ranking: score >= state.targetScore || !pieces.some(isLeft) ? carromStanding(next) : null,
    rulings,
    keyframes,
    events,
  };
}

/** The distance between the centres of the striker and a piece that it touches. */
const REACH = STRIKER_R + PIECE_R;
/** How many positions of the striker a simulated player tries. */
const SPOTS = 9;

/**
 * The power that is just enough to pocket a piece. `way` is the distance of the striker to it, `coinWay` that of
 * the piece to the pocket, and `cut` the cosine of the angle between both ways.
 * The numbers follow from the friction and the striker's speed in shared/carrom/simulation.ts.
 */
function powerFor(way: number, coinWay: number, cut: number): number {
  const speed = 1.4 * way + (0.35 + 1.5 * coinWay) / (1.2 * cut);
  return Math.min(0.71, Math.max(0.12, Math.sqrt(Math.max(0, speed / 1.25 - 0.08) / 3.9)));
}

/** Strokes that send a piece straight into a pocket, the easiest first. */
export function carromPots({ pieces }: CarromState): CarromStroke[] {
  const left = pieces.filter((piece) => !piece.isPocketed);
  const isClear = (from: Point, to: Point, width: number, target: CarromPiece) =>
    left.every((piece) => {
      if (piece === target) return true;
      const length = exactDist(from.x, from.y, to.x, to.y);
      const [dx, dy] = [(to.x - from.x) / length, (to.y - from.y) / length];
      const along = (piece.x - from.x) * dx + (piece.y - from.y) * dy;
      const t = Math.min(length, Math.max(0, along));
      return exactDist(piece.x, piece.y, from.x + t * dx, from.y + t * dy) >= width;
    });
  const found: { stroke: CarromStroke; ease: number }[] = [];
  for (let i = 0; i < SPOTS; i++) {
    const from = {
      x: STRIKER_MIN_X + (i * (STRIKER_MAX_X - STRIKER_MIN_X)) / (SPOTS - 1),
      y: BASELINE_Y,
    };
    for (const piece of left) {
      for (const pocket of POCKETS) {
        const coinWay = exactDist(piece.x, piece.y, pocket.x, pocket.y);
        const [ux, uy] = [(pocket.x - piece.x) / coinWay, (pocket.y - piece.y) / coinWay];
        // Where the striker is when it hits the piece.
        const ghost = { x: piece.x - ux * REACH, y: piece.y - uy * REACH };
        const way = exactDist(from.x, from.y, ghost.x, ghost.y);
        const cut = ((ghost.x - from.x) * ux + (ghost.y - from.y) * uy) / way;
        if (way < 0.02 || cut < 0.4) continue;
        if (!isClear(from, ghost, REACH, piece) || !isClear(piece, pocket, 2 * PIECE_R, piece)) continue;
        const angle = Math.atan2(ghost.y - from.y, ghost.x - from.x);
        const stroke = { angle, power: powerFor(way, coinWay, cut), strikerX: from.x };
        found.push({ stroke, ease: (cut * cut) / (0.2 + way + coinWay) });
      }
    }
  }
  return found.sort((a, b) => b.ease - a.ease).map(({ stroke }) => stroke);
}

/** A stroke at the piece nearest to the centre, for the opening and when nothing can be pocketed. */
export function carromBreak({ pieces }: CarromState, strikerX: number): CarromStroke {
  const left = pieces.filter((piece) => !piece.isPocketed);
  const target = left.sort(
    (a, b) => exactDist(a.x, a.y, CENTRE, CENTRE) - exactDist(b.x, b.y, CENTRE, CENTRE),
  )[0];
  const angle = Math.atan2((target?.y ?? CENTRE) - BASELINE_Y, (target?.x ?? CENTRE) - strikerX);
  return { angle, power: 0.6, strikerX };
}
