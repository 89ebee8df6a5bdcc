'worklet';

// The pool table, in metres: x runs along the long side, y along the short one. Angles turn from x to y.
import type { Point } from '../shots/record';

export const TABLE_W = 2.54;
export const TABLE_H = 1.27;
export const BALL_R = 0.0285;
/** A ball is in a pocket if its centre is nearer than this to the pocket's centre. */
export const POCKET_R = 0.055;
/** The cue ball can't be placed nearer than this to an edge. */
export const PLACE_MARGIN = 0.0785;
export const POOL_MAX_POWER = 0.5;
/** A pocket is identified by its index in this list. */
export const POCKETS: readonly Point[] = [
  { x: 0.06, y: 0.06 },
  { x: 1.27, y: 0.05 },
  { x: 2.48, y: 0.06 },
  { x: 0.06, y: 1.21 },
  { x: 1.27, y: 1.22 },
  { x: 2.48, y: 1.21 },
];

/** By number; a solid and its stripe share a colour. */
export const BALL_COLORS: Record<number, string> = {
  0: '#f8f6ef',
  1: '#f5c518',
  2: '#1e4fd8',
  3: '#d92b2b',
  4: '#6b2fb3',
  5: '#f2711c',
  6: '#13894a',
  7: '#7a1f1f',
  8: '#111111',
  9: '#f5c518',
  10: '#1e4fd8',
  11: '#d92b2b',
  12: '#6b2fb3',
  13: '#f2711c',
  14: '#13894a',
  15: '#7a1f1f',
};

const FULL_CIRCLE = 2 * Math.PI;
const BALLS_APART = 2 * BALL_R + 0.002;
/** Balls with a smaller gap than this already touch. */
const TOUCHING = 1e-6;
/** A direction whose part towards a cushion is smaller than this is parallel to it. */
const PARALLEL = 1e-9;

export interface Ball extends Point {
  /** "cue" for the cue ball, "8" for the eight. */
  id: string;
  isPocketed: boolean;
}

export interface AimPrediction {
  /** Position of the cue ball at its first contact. */
  ghost: Point;
  /** The ball that it touches, and where that ball goes. Both are null for a cushion. */
  targetId: string | null;
  objectDir: Point | null;
  /** Where the cue ball goes afterwards. Null after a straight hit. */
  cueDir: Point | null;
}

/** The table is drawn upright, with x = 0 at the bottom. `k` is pixels per metre. */
export function worldToFelt(x: number, y: number, k: number): Point {
  return { x: y * k, y: (TABLE_W - x) * k };
}

export function feltToWorld(sx: number, sy: number, k: number): Point {
  return { x: TABLE_W - sy / k, y: sx / k };
}

export function worldAngleToScreen(theta: number): number {
  return Math.atan2(-Math.cos(theta), Math.sin(theta));
}

export function normalizeAngle(angle: number): number {
  const rest = angle % FULL_CIRCLE;
  return rest < 0 ? rest + FULL_CIRCLE : rest;
}

function distance(a: Point, b: Point): number {
  const dx = a.x - b.x;
  const dy = a.y - b.y;
  return Math.sqrt(dx * dx + dy * dy);
}

function firstBall(cue: Point, d: Point, balls: readonly Ball[]) {
  let ball: Ball | null = null;
  let nearest = Number.POSITIVE_INFINITY;
  for (const candidate of balls) {
    if (candidate.isPocketed || candidate.id === 'cue') continue;
    const ox = cue.x - candidate.x;
    const oy = cue.y - candidate.y;
    const b = d.x * ox + d.y * oy;
    const discriminant = b * b - (ox * ox + oy * oy - 4 * BALL_R * BALL_R);
    if (discriminant < 0) continue;
    const t = -b - Math.sqrt(discriminant);
    if (t > TOUCHING && t < nearest) {
      ball = candidate;
      nearest = t;
    }
  }
  return { ball, nearest };
}

function firstCushion(cue: Point, d: Point) {
  let t = Number.POSITIVE_INFINITY;
  let normal: Point = { x: 0, y: 0 };
  if (Math.abs(d.x) > PARALLEL) {
    t = ((d.x > 0 ? TABLE_W - BALL_R : BALL_R) - cue.x) / d.x;
    normal = { x: d.x > 0 ? -1 : 1, y: 0 };
  }
  if (Math.abs(d.y) > PARALLEL) {
    const alongY = ((d.y > 0 ? TABLE_H - BALL_R : BALL_R) - cue.y) / d.y;
    if (alongY < t) {
      t = alongY;
      normal = { x: 0, y: d.y > 0 ? -1 : 1 };
    }
  }
  return { t, normal };
}

/** Predicts a stroke up to its first contact. */
export function predictAim(cue: Point, theta: number, balls: readonly Ball[]): AimPrediction {
  const d = { x: Math.cos(theta), y: Math.sin(theta) };
  const { ball, nearest } = firstBall(cue, d, balls);
  const { t: wall, normal } = firstCushion(cue, d);
  if (ball && nearest <= wall) {
    const ghost = { x: cue.x + nearest * d.x, y: cue.y + nearest * d.y };
    const gap = distance(ball, ghost) || 1;
    const n = { x: (ball.x - ghost.x) / gap, y: (ball.y - ghost.y) / gap };
    const along = d.x * n.x + d.y * n.y;
    const tx = d.x - along * n.x;
    const ty = d.y - along * n.y;
    const side = Math.sqrt(tx * tx + ty * ty);
    const cueDir = side > 0.0001 ? { x: tx / side, y: ty / side } : null;
    return { ghost, targetId: ball.id, objectDir: n, cueDir };
  }
  const t = Number.isFinite(wall) ? Math.max(0, wall) : 0;
  const along = d.x * normal.x + d.y * normal.y;
  return {
    ghost: { x: cue.x + t * d.x, y: cue.y + t * d.y },
    targetId: null,
    objectDir: null,
    cueDir: { x: d.x - 2 * along * normal.x, y: d.y - 2 * along * normal.y },
  };
}

/** Whether the cue ball may be placed here. Doesn't check the pockets: see `isInPocket`. */
export function isValidPlacement(p: Point, balls: readonly Ball[]): boolean {
  if (p.x < PLACE_MARGIN || p.x > TABLE_W - PLACE_MARGIN) return false;
  if (p.y < PLACE_MARGIN || p.y > TABLE_H - PLACE_MARGIN) return false;
  return balls.every((ball) => ball.isPocketed || ball.id === 'cue' || distance(ball, p) >= BALLS_APART);
}

export function clampPlacement({ x, y }: Point): Point {
  return {
    x: Math.min(Math.max(x, PLACE_MARGIN), TABLE_W - PLACE_MARGIN),
    y: Math.min(Math.max(y, PLACE_MARGIN), TABLE_H - PLACE_MARGIN),
  };
}

export function isInPocket(p: Point): boolean {
  return POCKETS.some((pocket) => distance(pocket, p) < POCKET_R);
}
