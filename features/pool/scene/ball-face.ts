'worklet';

// Computes which part of a ball's paint faces the viewer. The disc with the number always looks like an ellipse,
// so one image of it is moved and squeezed. The white caps of a striped ball change their shape as it tilts: there
// is an image for each of many tilts, and the nearest one is rotated.
import { type Quaternion, rotateVec } from '@/shared/pool/orientation';

export const STRIPE_FRAMES = 24;
/**
 * Distance of a number's disc from the ball's centre, and the disc's radius. Both are relative to the ball's
 * radius.
 */
const DISC_AT = 0.84;
export const DISC_R = 0.54;
/** Below this `squeeze` the disc fades out: at the very edge of the ball it would be a flickering line. */
const EDGE = 0.15;

export interface BallFace {
  /** The disc's centre, in radii of the ball. */
  x: number;
  y: number;
  /** The disc is squeezed by `squeeze` along the angle `away`, and its number is rotated by `lean`. */
  away: number;
  squeeze: number;
  lean: number;
  opacity: number;
  /** The index of the stripe's image, and its rotation. */
  stripe: number;
  turn: number;
}

export function faceOf(q: Quaternion): BallFace {
  const pole = rotateVec(q, 0, 0, 1);
  // There is a number on both sides of a ball. Use the visible one.
  const side = pole[2] < 0 ? -1 : 1;
  const [px, py, pz] = [pole[0] * side, pole[1] * side, pole[2] * side];
  const right = rotateVec(q, side, 0, 0);
  const down = rotateVec(q, 0, 1, 0);
  const away = Math.atan2(py, px);
  const [cos, sin] = [Math.cos(away), Math.sin(away)];
  // The stripe lies between two white caps.
  const caps = down[2] < 0 ? -1 : 1;
  const tilt = Math.acos(Math.min(1, down[2] * caps));
  return {
    x: px * DISC_AT,
    y: py * DISC_AT,
    away,
    squeeze: pz,
    lean: Math.atan2(cos * right[1] - sin * right[0], cos * down[1] - sin * down[0]),
    opacity: Math.min(1, pz / EDGE),
    stripe: Math.round((tilt / (Math.PI / 2)) * (STRIPE_FRAMES - 1)),
    turn: Math.atan2(down[1] * caps, down[0] * caps),
  };
}
