import { shotDirection } from '../shots/direction';
import type { Point } from '../shots/record';
import { type ShotSimulation, startShot } from '../shots/simulation';
import { BALL_R, type Ball, POCKET_R, POCKETS, POOL_MAX_POWER, TABLE_H, TABLE_W } from './table';

export interface PoolStroke {
  angle: number;
  power: number;
  /** Right is positive. */
  spinX?: number;
  /** Follow is positive, draw negative. */
  spinY?: number;
  /** Where the player has placed the cue ball, if they had it in hand. */
  cueBallPos?: Point;
}

const BALL = {
  radius: BALL_R,
  density: 1.7,
  friction: 0.05,
  restitution: 0.94,
  linearDamping: 0.9,
  angularDamping: 1,
};

function withCueBall(balls: readonly Ball[], place: Point | undefined): readonly Ball[] {
  if (!place) return balls;
  const cue = { id: 'cue', x: place.x, y: place.y, isPocketed: false };
  return balls.some(({ id }) => id === 'cue')
    ? balls.map((ball) => (ball.id === 'cue' ? cue : ball))
    : [...balls, cue];
}

/**
 * The velocity that spin adds to the cue ball at its first contact, in metres per second. With full follow the ball
 * rolls on for about 24 cm.
 */
function spinOf({ spinX = 0, spinY = 0 }: PoolStroke, power: number, cos: number, sin: number) {
  if (!spinX && !spinY) return undefined;
  const along = spinY * (0.08 + 0.28 * power);
  const side = spinX * (0.06 + 0.18 * power);
  return { x: along * cos - side * sin, y: along * sin + side * cos };
}

export function startPoolShotLocally(balls: readonly Ball[], stroke: PoolStroke): ShotSimulation {
  const power = Math.min(stroke.power, POOL_MAX_POWER);
  const speed = 0.4 + 6.6 * power;
  const { cos, sin } = shotDirection(stroke.angle);
  return startShot({
    discs: withCueBall(balls, stroke.cueBallPos)
      .filter(({ isPocketed }) => !isPocketed)
      .map(({ id, x, y }) => ({ ...BALL, id, x, y })),
    width: TABLE_W,
    height: TABLE_H,
    walls: { friction: 0.1, restitution: 0.78 },
    pockets: POCKETS,
    pocketRadius: POCKET_R,
    struckId: 'cue',
    velocity: { x: speed * cos, y: speed * sin },
    spin: spinOf(stroke, power, cos, sin),
  });
}
