import { type Ball, clampPlacement, TABLE_H, TABLE_W } from '@/shared/pool/table';
import type { Point } from '@/shared/shots/record';
import type { PoolBall, PoolState } from '@/shared/wire/table-games';

/** Where the cue ball returns to after it was pocketed. */
const HEAD_SPOT: Point = { x: 0.25 * TABLE_W, y: TABLE_H / 2 };

/** Balls that the user must not strike first. */
export function illegalBalls({ balls, players }: PoolState, userId: string | null): Record<string, boolean> {
  const group = players.find((player) => String(player.userId) === userId)?.group;
  if (!group) return {};
  const own = group === 'solids' ? 'solid' : 'stripe';
  // Some servers call the cue ball a solid one, too.
  const isDone = balls.every(({ id, type, isPocketed }) => id === 'cue' || type !== own || isPocketed);
  const wanted = isDone ? 'eight' : own;
  return Object.fromEntries(
    balls
      .filter(({ id, type, isPocketed }) => id !== 'cue' && !isPocketed && type !== wanted)
      .map(({ id }) => [id, true]),
  );
}

/** The angle towards the centre of the remaining balls. Null if there are none. */
export function aimAtBalls(from: Point, balls: readonly PoolBall[]): number | null {
  const remaining = balls.filter(({ id, isPocketed }) => id !== 'cue' && !isPocketed);
  if (remaining.length === 0) return null;
  const mean = (axis: 'x' | 'y') => remaining.reduce((sum, ball) => sum + ball[axis], 0) / remaining.length;
  return Math.atan2(mean('y') - from.y, mean('x') - from.x);
}

export function cueBallOf(balls: readonly Ball[]): Point {
  'worklet';
  return balls.find(({ id, isPocketed }) => id === 'cue' && !isPocketed) ?? HEAD_SPOT;
}

/** Where the cue ball is until the player has placed it. */
export const firstPlacement = (balls: readonly PoolBall[]): Point => clampPlacement(cueBallOf(balls));

/** How far from the centre of the spin dialog's ball a touch gives full spin, in points. */
export const SPIN_RADIUS = 65;
const round = (value: number) => Math.floor(value * 100 + 0.5) / 100;

/** The spin for a touch on the spin dialog's ball. Distances are in points from its centre. */
export function spinAt(dx: number, dy: number): Point {
  const far = Math.hypot(dx, dy);
  const shrink = far > SPIN_RADIUS ? SPIN_RADIUS / far : 1;
  // Adding 0 turns -0 into 0.
  return { x: round((dx * shrink) / SPIN_RADIUS) + 0, y: round((-dy * shrink) / SPIN_RADIUS) + 0 };
}
