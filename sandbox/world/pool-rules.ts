// The rules of pool, as pure functions: a state and a stroke give the next state.

import { poolPocketDrops } from '@/shared/pool/impacts';
import { type PoolStroke, startPoolShotLocally } from '@/shared/pool/simulation';
import {
  BALL_R,
  isInPocket,
  isValidPlacement,
  POCKETS,
  predictAim,
  TABLE_H,
  TABLE_W,
} from '@/shared/pool/table';
import { exactDist } from '@/shared/shots/direction';
import { type Point, UNITS_PER_METRE } from '@/shared/shots/record';
import { finishShot } from '@/shared/shots/simulation';
import type { PoolBall, PoolGroup, PoolState, ShotRuling } from '@/shared/wire/table-games';
import type { Random } from './random';
import type { Judged } from './shot-matches';

/** In pro games, the player also has to name ("call") the pocket. Only balls that fall into it count. */
export type CalledStroke = PoolStroke & { calledPocketIndex?: number };

const FOOT_SPOT = { x: TABLE_W * 0.75, y: TABLE_H / 2 };
const HEAD_SPOT = { x: TABLE_W * 0.25, y: TABLE_H / 2 };
const ROWS = 5;
const SPACING = 2 * BALL_R + 0.0003;
/** Balls begin slightly apart. In a perfect rack, a straight break would scatter them symmetrically. */
const RACK_SPACING = 2 * BALL_R + 0.002;
/** Each ball is also moved at random, at most by this distance. */
const RACK_JITTER = 0.0007;
/** Places in the rack, counted from its tip. */
const MIDDLE = 4;
const CORNERS = [10, 14];

const typeOf = (num: number): PoolBall['type'] => {
  if (num === 8) return 'eight';
  return num < 8 ? 'solid' : 'stripe';
};

/** Racks the balls: the eight in the middle, a solid and a stripe in the far corners, the rest at random. */
function rack(random: Random): PoolBall[] {
  const solids = random.shuffled([1, 2, 3, 4, 5, 6, 7]);
  const stripes = random.shuffled([9, 10, 11, 12, 13, 14, 15]);
  const corners = random.shuffled([solids.pop()!, stripes.pop()!]);
  const rest = random.shuffled([...solids, ...stripes]);
  const jitter = () => (2 * random.next() - 1) * RACK_JITTER;
  const balls: PoolBall[] = [];
  for (let row = 0; row < ROWS; row++) {
    for (let i = 0; i <= row; i++) {
      const place = balls.length;
      const num = place === MIDDLE ? 8 : CORNERS.includes(place) ? corners.pop()! : rest.pop()!;
      const x = FOOT_SPOT.x + (row * RACK_SPACING * Math.sqrt(3)) / 2 + jitter();
      const y = FOOT_SPOT.y + (i - row / 2) * RACK_SPACING + jitter();
      balls.push({ id: String(num), num, type: typeOf(num), x, y, isPocketed: false });
    }
  }
  return balls;
}

export const beginPool = (userIds: readonly string[], isPro: boolean, random: Random): PoolState => ({
  expectedSeq: 1,
  balls: [{ id: 'cue', num: 0, type: 'cue', ...HEAD_SPOT, isPocketed: false }, ...rack(random)],
  players: userIds.map((userId) => ({ userId })),
  currentTurnIndex: 0,
  ballInHand: false,
  mode: isPro ? 'pro' : 'casual',
  phase: 'break',
});

const groupOf = ({ type }: PoolBall): PoolGroup | null => {
  if (type === 'solid') return 'solids';
  return type === 'stripe' ? 'stripes' : null;
};

/** True if the player may hit this ball first. */
function mayHit({ balls, players, currentTurnIndex, phase }: PoolState, ball: PoolBall): boolean {
  const group = players[currentTurnIndex]!.group;
  if (phase === 'break') return true;
  if (!group) return ball.type !== 'eight';
  const isCleared = balls.every((other) => other.isPocketed || groupOf(other) !== group);
  return isCleared ? ball.type === 'eight' : groupOf(ball) === group;
}

/** Puts a ball back on its spot, or the nearest free place behind it. */
function spotted(balls: readonly PoolBall[], id: string): PoolBall[] {
  const others = balls.filter((ball) => ball.id !== id && !ball.isPocketed);
  const isFree = (x: number) => others.every((ball) => exactDist(ball.x, ball.y, x, FOOT_SPOT.y) >= SPACING);
  let { x } = FOOT_SPOT;
  while (!isFree(x) && x < TABLE_W - 2 * BALL_R) x += BALL_R / 4;
  if (!isFree(x)) for (x = FOOT_SPOT.x; !isFree(x) && x > 2 * BALL_R; ) x -= BALL_R / 4;
  return balls.map((ball) => (ball.id === id ? { ...ball, x, y: FOOT_SPOT.y, isPocketed: false } : ball));
}

export function judgePool(state: PoolState, stroke: CalledStroke, isPro: boolean): Judged<PoolState> {
  const { keyframes, events, firstTouched } = finishShot(startPoolShotLocally(state.balls, stroke));
  const { players, currentTurnIndex, phase } = state;
  const shooter = players[currentTurnIndex]!;
  const { userId } = shooter;
  const rulings: ShotRuling[] = [];
  const drops = new Map(poolPocketDrops(keyframes, events).map((drop) => [drop.id, drop.pocket]));
  const last = keyframes.at(-1)?.positions ?? {};
  let balls = state.balls.map((ball): PoolBall => {
    const place = last[ball.id];
    if (!place) return ball;
    const [x, y] = place;
    return { ...ball, x: x / UNITS_PER_METRE, y: y / UNITS_PER_METRE, isPocketed: drops.has(ball.id) };
  });

  const touched = state.balls.find(({ id }) => id === firstTouched);
  const foul = foulOf(drops.has('cue'), touched && mayHit(state, touched));
  const isCalled = (id: string) => !isPro || phase === 'break' || drops.get(id) === stroke.calledPocketIndex;
  const fallen = state.balls.filter(({ id, type }) => drops.has(id) && type !== 'cue');

  const eight = fallen.find(({ type }) => type === 'eight');
  if (eight && phase === 'break') balls = spotted(balls, eight.id);
  else if (eight) {
    const fault = faultOnEight(mayHit(state, eight), foul, isCalled(eight.id));
    rulings.push({
      type: fault === null ? 'eight_won' : 'eight_lost',
      userId,
      ...(fault && { reason: fault }),
    });
    const others = players.map((player) => player.userId).filter((id) => id !== userId);
    const ranking = fault === null ? [userId, ...others] : [...others, userId];
    return { state: { ...state, balls }, keepsTurn: true, ranking, rulings, keyframes, events };
  }

  if (foul) rulings.push({ type: 'foul', userId, reason: foul });
  const coloured = fallen.filter((ball) => groupOf(ball));
  const legal = coloured.filter(({ id }) => isCalled(id));
  let group = shooter.group;
  if (!group && !foul && phase !== 'break' && legal[0]) {
    group = groupOf(legal[0])!;
    rulings.push({ type: 'group_assigned', userId, reason: group });
  }
  const isOwn = (ball: PoolBall) => phase === 'break' || groupOf(ball) === group;
  const keepsTurn = !foul && (legal.some(isOwn) || (phase === 'break' && !!eight));
  // One of the player's balls fell into a pocket that was not called.
  if (!foul && !keepsTurn && coloured.some(isOwn)) rulings.push({ type: 'turn_lost', userId });
  const other = group === 'solids' ? 'stripes' : 'solids';
  return {
    state: {
      ...state,
      balls,
      players: group
        ? players.map((player) => ({ ...player, group: player === shooter ? group : other }))
        : players,
      ballInHand: foul !== null,
      phase: 'play',
    },
    keepsTurn,
    ranking: null,
    rulings,
    keyframes,
    events,
  };
}

function foulOf(isScratch: boolean, isAllowed: boolean | undefined): string | null {
  if (isScratch) return 'scratch';
  if (isAllowed === undefined) return 'no_hit';
  return isAllowed ? null : 'wrong_first';
}

/** Why pocketing the eight loses the game; null if it wins. */
function faultOnEight(isItsTime: boolean, foul: string | null, isCalled: boolean): string | null {
  if (!isItsTime) return 'early';
  if (foul) return foul;
  return isCalled ? null : 'uncalled';
}

/**
 * The power that is just enough to pocket a ball. `way` is the distance of the cue ball to it, `ballWay` that of
 * the ball to the pocket, and `cut` the cosine of the angle between both ways.
 */
const powerFor = (way: number, ballWay: number, cut: number): number =>
  Math.min(0.5, Math.max(0.06, (0.9 * way + (0.5 + 0.9 * ballWay) / cut - 0.4) / 6.6));

/** Strokes that send a ball straight into a pocket, the easiest first. */
export function poolPots(state: PoolState): CalledStroke[] {
  const { balls, ballInHand } = state;
  const cue = balls.find(({ type }) => type === 'cue')!;
  const targets = balls.filter((ball) => !ball.isPocketed && ball.type !== 'cue' && mayHit(state, ball));
  const ideas: { stroke: CalledStroke; ease: number }[] = [];
  for (const ball of targets) {
    POCKETS.forEach((pocket, calledPocketIndex) => {
      const ballWay = exactDist(ball.x, ball.y, pocket.x, pocket.y);
      const [ux, uy] = [(pocket.x - ball.x) / ballWay, (pocket.y - ball.y) / ballWay];
      // Where the cue ball has to be when it hits the ball.
      const ghost = { x: ball.x - ux * 2 * BALL_R, y: ball.y - uy * 2 * BALL_R };
      const blocked = balls.some((other) => {
        if (other.isPocketed || other === ball || other.type === 'cue') return false;
        const along = (other.x - ball.x) * ux + (other.y - ball.y) * uy;
        const t = Math.min(ballWay, Math.max(0, along));
        return exactDist(other.x, other.y, ball.x + t * ux, ball.y + t * uy) < 2 * BALL_R;
      });
      if (blocked) return;
      const placesBehind = [0.3, 0.2, 0.12].map((back) => ({
        x: ghost.x - ux * back,
        y: ghost.y - uy * back,
      }));
      const from: Point | undefined = ballInHand
        ? placesBehind.find((place) => isValidPlacement(place, balls) && !isInPocket(place))
        : cue;
      if (!from) return;
      const way = exactDist(from.x, from.y, ghost.x, ghost.y);
      const cut = ((ghost.x - from.x) * ux + (ghost.y - from.y) * uy) / way;
      const angle = Math.atan2(ghost.y - from.y, ghost.x - from.x);
      if (way < 0.005 || cut < 0.3 || predictAim(from, angle, balls).targetId !== ball.id) return;
      const power = powerFor(way, ballWay, cut);
      const cueBallPos = ballInHand ? { cueBallPos: { x: from.x, y: from.y } } : {};
      ideas.push({
        stroke: { angle, power, calledPocketIndex, ...cueBallPos },
        ease: (cut * cut) / (0.3 + way + ballWay),
      });
    });
  }
  return ideas.sort((a, b) => b.ease - a.ease).map(({ stroke }) => stroke);
}

/** A random free place for the cue ball. */
function anyPlace(balls: readonly PoolBall[], random: Random): Point {
  for (let tries = 0; tries < 200; tries++) {
    const place = { x: 0.2 + random.next() * (TABLE_W - 0.4), y: 0.2 + random.next() * (TABLE_H - 0.4) };
    if (isValidPlacement(place, balls) && !isInPocket(place)) return place;
  }
  return HEAD_SPOT;
}

/** Strokes that only try to hit an allowed ball: straight at one, or in a random direction. */
export function poolSafeties(state: PoolState, random: Random): CalledStroke[] {
  const { balls, ballInHand } = state;
  const place = ballInHand ? anyPlace(balls, random) : undefined;
  const from = place ?? balls.find(({ type }) => type === 'cue')!;
  const common = { calledPocketIndex: random.int(0, 5), ...(place && { cueBallPos: place }) };
  const direct = balls
    .filter((ball) => !ball.isPocketed && ball.type !== 'cue' && mayHit(state, ball))
    .map((ball) => ({
      ...common,
      angle: Math.atan2(ball.y - from.y, ball.x - from.x),
      power: 0.2,
      id: ball.id,
    }))
    .filter(({ angle, id }) => predictAim(from, angle, balls).targetId === id)
    .map(({ id: _, ...stroke }) => stroke);
  const blind = [0, 1, 2].map(() => ({ ...common, angle: random.next() * 2 * Math.PI, power: 0.35 }));
  return [...direct, ...blind];
}
