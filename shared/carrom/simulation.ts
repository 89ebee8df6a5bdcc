/*
 * Turns a player's stroke into a physics run on the carrom board. Starting a shot places the discs
 * and sets the striker moving; a caller can keep that simulation, or have it run to its end and
 * get only the record.
 */
import { type Direction, shotDirection } from '../shots/direction';
import type { ShotRecord } from '../shots/record';
import { finishShot, type ShotSimulation, startShot } from '../shots/simulation';
import {
  BASELINE_Y,
  BOARD,
  CARROM_MAX_POWER,
  CARROM_STRIKER_SPEED_FACTOR,
  PIECE_R,
  type Piece,
  POCKET_R,
  POCKETS,
  STRIKER_R,
} from './board';

export interface CarromStroke {
  /** Radians, 0 along the baseline to the right. */
  angle: number;
  /** From 0 to `CARROM_MAX_POWER`. */
  power: number;
  strikerX: number;
}

const WOOD = { friction: 0.15, restitution: 0.82, angularDamping: 1.5 };
const STRIKER = { ...WOOD, id: 'striker', radius: STRIKER_R, density: 1.2, linearDamping: 1.4 };
const PIECE = { ...WOOD, radius: PIECE_R, density: 1, linearDamping: 1.5 };

export const carromShotDirection = (angle: number): Direction => shotDirection(angle);

export function startCarromShotLocally(pieces: readonly Piece[], stroke: CarromStroke): ShotSimulation {
  // The cap comes before squaring, so an excessive power can't raise the speed further.
  const power = Math.min(stroke.power, CARROM_MAX_POWER);
  // Squaring gives fine control of weak strokes, and 0.08 keeps the striker moving at power 0.
  // Power 0.5 gives 0.08 + 3.9 × 0.25 = 1.055, times the factor.
  const speed = (0.08 + 3.9 * power * power) * CARROM_STRIKER_SPEED_FACTOR;
  const { cos, sin } = carromShotDirection(stroke.angle);
  return startShot({
    discs: [
      { ...STRIKER, x: stroke.strikerX, y: BASELINE_Y },
      ...pieces.filter(({ isPocketed }) => !isPocketed).map(({ id, x, y }) => ({ ...PIECE, id, x, y })),
    ],
    width: BOARD,
    height: BOARD,
    walls: { friction: 0.1, restitution: 0.72 },
    pockets: POCKETS,
    pocketRadius: POCKET_R,
    struckId: STRIKER.id,
    velocity: { x: speed * cos, y: speed * sin },
  });
}

export function simulateCarromShotLocally(pieces: readonly Piece[], stroke: CarromStroke): ShotRecord {
  // Pocketed pieces never enter the simulation, so the record starts without them.
  const { keyframes, events } = finishShot(startCarromShotLocally(pieces, stroke));
  return { keyframes, events };
}
