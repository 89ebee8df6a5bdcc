'worklet';

// Computes the guide lines of an aim. Runs on the UI thread while the finger moves.
import { BALL_R, type Ball, POCKET_R, POCKETS, predictAim, TABLE_H, TABLE_W } from '@/shared/pool/table';
import type { Point } from '@/shared/shots/record';

// Lengths of the lines, in metres: for the struck ball, and for the cue ball after it hits a ball or a cushion.
const MAX_PATH = 1.8;
const AFTER_BALL = 0.22;
const AFTER_CUSHION = 0.35;
/** A ball can only roll into a pocket that is at least this far ahead of it, in metres. */
const MIN_AHEAD = 0.05;
const PARALLEL = 1e-9;

export interface Trace {
  from: Point;
  to: Point;
}

export interface AimGuides {
  cue: Point;
  /** Where the cue ball is when it hits something. */
  ghost: Point;
  /** The path of the struck ball, and the index of the pocket that it reaches, or -1. */
  object: Trace | null;
  pocket: number;
  /** The path of the cue ball after the hit. */
  deflection: Trace | null;
  /** The first ball in the way, if it must not be struck first. */
  blocked: Point | null;
}

function distanceToCushion(at: number, direction: number, size: number): number {
  if (Math.abs(direction) <= PARALLEL) return Number.POSITIVE_INFINITY;
  return ((direction > 0 ? size - BALL_R : BALL_R) - at) / direction;
}

/** How far the struck ball rolls, and the index of the pocket that it reaches, or -1. */
function traceObject(ball: Point, direction: Point): { length: number; pocket: number } {
  let length = Math.min(
    MAX_PATH,
    distanceToCushion(ball.x, direction.x, TABLE_W),
    distanceToCushion(ball.y, direction.y, TABLE_H),
  );
  let pocket = -1;
  for (let i = 0; i < POCKETS.length; i++) {
    const [vx, vy] = [POCKETS[i]!.x - ball.x, POCKETS[i]!.y - ball.y];
    const along = vx * direction.x + vy * direction.y;
    if (along < MIN_AHEAD || along > length) continue;
    if (Math.abs(vx * direction.y - vy * direction.x) < POCKET_R) {
      length = along;
      pocket = i;
    }
  }
  return { length, pocket };
}

const ahead = (from: Point, { x, y }: Point, length: number): Trace => ({
  from,
  to: { x: from.x + x * length, y: from.y + y * length },
});

export function guidesOf(
  cue: Point,
  theta: number,
  balls: readonly Ball[],
  illegal: Readonly<Record<string, boolean>>,
): AimGuides {
  const { ghost, targetId, objectDir, cueDir } = predictAim(cue, theta, balls);
  const target = balls.find(({ id }) => id === targetId);
  const deflection = cueDir && ahead(ghost, cueDir, target ? AFTER_BALL : AFTER_CUSHION);
  if (!target || !objectDir) return { cue, ghost, object: null, pocket: -1, deflection, blocked: null };
  if (illegal[target.id]) return { cue, ghost, object: null, pocket: -1, deflection, blocked: target };
  const { length, pocket } = traceObject(target, objectDir);
  return { cue, ghost, object: ahead(target, objectDir, length), pocket, deflection, blocked: null };
}
