'worklet';

// What of a ball's paint faces the viewer. A number is a small circle on the sphere: from afar an exact ellipse, so it is one
// picture, moved and squeezed. The white of a stripe is no ellipse; it is drawn at many tilts and turned.
import { type Quaternion, rotateVec } from '@/shared/pool/orientation';

export const STRIPE_FRAMES = 24;
/** How far from the ball's middle a number's disc lies, and its radius; both in radii of the ball. */
const DISC_AT = 0.84;
export const DISC_R = 0.54;
/** A disc at the very edge is a line that flickers. */
const EDGE = 0.15;

export interface BallFace {
  /** The disc's middle, in radii. */
  x: number;
  y: number;
  /** The disc is squeezed along this angle, by this much, and its number leans. */
  away: number;
  squeeze: number;
  lean: number;
  opacity: number;
  /** Which picture of the stripe, and how it is turned. */
  stripe: number;
  turn: number;
}

export function faceOf(q: Quaternion): BallFace {
  const pole = rotateVec(q, 0, 0, 1);
  // A number is on either side.
  const side = pole[2] < 0 ? -1 : 1;
  const [px, py, pz] = [pole[0] * side, pole[1] * side, pole[2] * side];
  const right = rotateVec(q, side, 0, 0);
  const down = rotateVec(q, 0, 1, 0);
  const away = Math.atan2(py, px);
  const [cos, sin] = [Math.cos(away), Math.sin(away)];
  // The band runs across, between a white cap above and one below.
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
