'worklet';

// How a disc looks at any moment of a shot: falling, struck, or just put back on the board.
import type { Impact } from '../shots/impacts';
import { lastAtOrBefore, positionAt } from '../shots/motion';
import type { Keyframe, Point } from '../shots/record';
import { isInCarromPocket } from './board';
import type { PocketDrop } from './impacts';

// All durations are in frames.
export const DROP_FRAMES = 8;
export const SLOW_DROP_FRAMES = 14;
/** Slower discs take longer to fall into a pocket. In metres per second. */
export const SLOW_SPEED = 0.35;
export const SQUASH_FRAMES = 3;
export const PUFF_FRAMES = 9;
export const POCKET_RING_FRAMES = 12;
export const BULGE_FRAMES = 7;

/** In pixels of the picture: its size, the disc's diameter in it, and the disc's centre. */
export const DISC_SPRITE_META = {
  white: { w: 53, h: 53, d: 40, cx: 26, cy: 26 },
  black: { w: 55, h: 58, d: 39, cx: 27, cy: 26 },
  queen: { w: 53, h: 53, d: 40, cx: 26, cy: 26 },
  striker: { w: 76, h: 78, d: 58, cx: 37.5, cy: 38.5 },
};

export interface DiscMoment {
  id: string;
  isStriker: boolean;
  /** Time since the start of the shot, in frames. */
  t: number;
  /** The motion of a shot is being shown. */
  isPlaying: boolean;
  /** Where the striker lies before the shot. Only the striker has it. */
  strikerRest?: Point | null;
  /** The disc in the last state that the board has applied. `p` tells whether it is pocketed. */
  appliedPiece?: (Point & { p: boolean }) | null;
  /** Used if `strikerRest` and `appliedPiece` are missing. */
  fallback: Point & { isPocketed: boolean };
  keyframes: readonly Keyframe[];
  /** Sorted by time. */
  impacts: readonly Impact[];
  drops: readonly PocketDrop[];
  /** The disc has just been put back on the board. */
  isReturned: boolean;
  /** From 0 to 1. */
  returnProgress: number;
}

export interface DiscFrame extends Point {
  /** Scale of a disc that falls into a pocket, from 1 to 0.5. */
  sink: number;
  /** Scale of a disc that returns to the board, from 0.4 to 1. */
  pop: number;
  /** How much a hit flattens the disc along `th`, an angle on the screen. */
  squash: number;
  th: number;
  opacity: number;
  /** How much a falling disc fades, from 0 to 0.55. */
  dark: number;
  /** Radius of the ring around a disc that returns, in radii of the disc. */
  ringR: number;
  ringOpacity: number;
}

export function carromPositionAt(
  keyframes: readonly Keyframe[] | null | undefined,
  t: number,
  id: string,
  rest: Point,
): Point {
  return positionAt(keyframes, t, id, rest);
}

/** How far the disc has fallen into a pocket, from 0 on, and into which one. At 1 it is gone. */
function fallOf({ id, t, isPlaying, drops }: DiscMoment) {
  const drop = isPlaying ? drops.find((candidate) => candidate.id === id) : undefined;
  if (!drop || t < drop.t) return null;
  const isSlow = drop.speed < SLOW_SPEED;
  return { drop, isSlow, progress: (t - drop.t) / (isSlow ? SLOW_DROP_FRAMES : DROP_FRAMES) };
}

function squashOf({ id, t, isPlaying, impacts }: DiscMoment) {
  if (isPlaying) {
    for (let i = lastAtOrBefore(impacts, t); i >= 0 && impacts[i]!.t >= t - SQUASH_FRAMES; i--) {
      const { a, b, speed, nx, ny, t: at } = impacts[i]!;
      if (a !== id && b !== id) continue;
      const squash = 0.09 * Math.min(1, speed / 1.5) * (1 - (t - at) / SQUASH_FRAMES);
      return { squash, th: Math.atan2(-ny, nx) };
    }
  }
  return { squash: 0, th: 0 };
}

function opacityOf(disc: DiscMoment, fallProgress: number | undefined, base: Point): number {
  const { isStriker, appliedPiece, fallback, isPlaying, isReturned, returnProgress } = disc;
  if (!isStriker && (appliedPiece ? appliedPiece.p : fallback.isPocketed)) return 0;
  if (!isPlaying) return isReturned ? returnProgress : 1;
  if (fallProgress === undefined) return isInCarromPocket(base) ? 0 : 1;
  if (fallProgress >= 1) return 0;
  return fallProgress > 0.65 ? 1 - (fallProgress - 0.65) / 0.35 : 1;
}

export function discFrame(disc: DiscMoment): DiscFrame {
  const { id, t, isPlaying, keyframes, returnProgress } = disc;
  const rest = disc.strikerRest ?? disc.appliedPiece ?? disc.fallback;
  const base = isPlaying ? carromPositionAt(keyframes, t, id, rest) : { x: rest.x, y: rest.y };
  const fall = fallOf(disc);
  let { x, y } = base;
  let sink = 1;
  if (fall) {
    const q = Math.min(1, fall.progress);
    const e = Math.min(1, q / 0.6);
    const ease = e * e * (3 - 2 * e);
    x += (fall.drop.px - base.x) * ease;
    y += (fall.drop.py - base.y) * ease;
    // A slow disc rattles in the pocket's mouth.
    if (fall.isSlow && q < 0.7) x += Math.sin(22 * q) * 0.004 * (1 - q / 0.7);
    sink = 1 - 0.5 * q * q;
  }
  const isReturning = disc.isReturned && !isPlaying;
  const { squash, th } = squashOf(disc);
  return {
    x,
    y,
    sink,
    pop: isReturning ? 0.4 + 0.6 * returnProgress : 1,
    squash,
    th,
    opacity: opacityOf(disc, fall?.progress, base),
    dark: fall ? 0.55 * Math.min(1, fall.progress) : 0,
    ringR: 1.05 + 1.1 * returnProgress,
    ringOpacity: isReturning ? (1 - returnProgress) * 0.9 : 0,
  };
}
