'worklet';

// Computes where and how a ball is drawn at a moment of a shot. Runs on the UI thread for every frame.
import type { PoolPocketDrop } from '@/shared/pool/impacts';
import { isInPocket } from '@/shared/pool/table';
import type { Impact } from '@/shared/shots/impacts';
import { lastAtOrBefore, positionAt } from '@/shared/shots/motion';
import type { Keyframe, Point } from '@/shared/shots/record';

/** Durations, in frames of the shot's clock. */
export const DROP_FRAMES = 8;
export const SLOW_DROP_FRAMES = 14;
export const SQUASH_FRAMES = 3;
/** In metres per second. Slower balls rattle before they fall into the pocket. */
export const SLOW_SPEED = 0.4;

export interface RestingBall extends Point {
  id: string;
  isPocketed: boolean;
}

export interface ShotMoment {
  t: number;
  isPlaying: boolean;
  keyframes: readonly Keyframe[];
  impacts: readonly Impact[];
  drops: readonly PoolPocketDrop[];
}

export interface BallFrame extends Point {
  /** Scale of the ball: 1 on the table, less while it sinks into a pocket. */
  sink: number;
  /** By what share the ball is squashed, along an angle on the screen. */
  squash: number;
  squashAngle: number;
  opacity: number;
  /** Opacity of the shade over a ball that sinks. */
  dark: number;
}

function squashOf(id: string, { t, impacts }: ShotMoment): { squash: number; squashAngle: number } {
  for (let i = lastAtOrBefore(impacts, t); i >= 0 && impacts[i]!.t >= t - SQUASH_FRAMES; i--) {
    const { a, b, speed, nx, ny, t: since } = impacts[i]!;
    if (a !== id && b !== id) continue;
    const squash = 0.08 * Math.min(1, speed / 2) * (1 - (t - since) / SQUASH_FRAMES);
    return { squash, squashAngle: Math.atan2(-nx, ny) };
  }
  return { squash: 0, squashAngle: 0 };
}

/** `hand` is the position of the cue ball while a player can place it. */
export function ballFrame(rest: RestingBall, hand: Point | null, moment: ShotMoment): BallFrame {
  if (hand) return { x: hand.x, y: hand.y, sink: 1, squash: 0, squashAngle: 0, opacity: 1, dark: 0 };
  const { id, isPocketed } = rest;
  const { t, isPlaying, keyframes, drops } = moment;
  if (!isPlaying)
    return { x: rest.x, y: rest.y, sink: 1, squash: 0, squashAngle: 0, opacity: isPocketed ? 0 : 1, dark: 0 };

  const base = positionAt(keyframes, t, id, rest);
  const { squash, squashAngle } = squashOf(id, moment);
  // A cue ball that a player has placed still counts as pocketed, but is on the table from the first keyframe
  // on.
  const isThere = !isPocketed || keyframes[0]?.positions[id] !== undefined;
  const drop = drops.find((one) => one.id === id);
  if (!drop || t < drop.t) {
    const opacity = isThere && !isInPocket(base) ? 1 : 0;
    return { x: base.x, y: base.y, sink: 1, squash, squashAngle, opacity, dark: 0 };
  }
  const isSlow = drop.speed < SLOW_SPEED;
  const progress = (t - drop.t) / (isSlow ? SLOW_DROP_FRAMES : DROP_FRAMES);
  // `q` is the progress of the fall. The ball reaches the pocket's centre after 60 % of it, when `e` is 1.
  const q = Math.min(1, progress);
  const e = Math.min(1, q / 0.6);
  const ease = e * e * (3 - 2 * e);
  const rattle = isSlow && q < 0.7 ? Math.sin(22 * q) * 0.006 * (1 - q / 0.7) : 0;
  return {
    x: base.x + (drop.px - base.x) * ease,
    y: base.y + (drop.py - base.y) * ease + rattle,
    sink: 1 - 0.5 * q * q,
    squash,
    squashAngle,
    opacity: isThere ? Math.min(1, Math.max(0, 1 - (progress - 0.65) / 0.35)) : 0,
    dark: 0.55 * q,
  };
}
