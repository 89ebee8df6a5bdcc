'worklet';

// How balls roll. The simulation doesn't rotate them, so their orientation follows from their movement.
import { keyframesAround } from '../shots/motion';
import { type Keyframe, UNITS_PER_METRE } from '../shots/record';
import { BALL_R } from './table';

export type Quaternion = readonly [x: number, y: number, z: number, w: number];

export const IDENTITY: Quaternion = [0, 0, 0, 1];
/** A ball that moves less than this between two keyframes does not roll. In metres. */
const MIN_DISTANCE = 1e-7;

/** The orientation at a keyframe, and the roll up to the next one: by `th` radians about the axis `ax`, `ay`. */
export interface Roll {
  q: Quaternion;
  ax: number;
  ay: number;
  th: number;
}

export type OrientationEntry = Record<string, Roll>;

export interface OrientTracker {
  /** One for each keyframe. The last one gets its roll when the next keyframe comes. */
  entries: OrientationEntry[];
  /** Takes all keyframes so far and returns the entries of the new ones. */
  push(keyframes: readonly Keyframe[]): OrientationEntry[];
  /** The orientation of every ball after the shot. */
  final(): Record<string, Quaternion>;
}

/** Rotates by `b` first, then by `a`. */
export function quatMul(a: Quaternion, b: Quaternion): Quaternion {
  return [
    a[3] * b[0] + b[3] * a[0] + a[1] * b[2] - a[2] * b[1],
    a[3] * b[1] + b[3] * a[1] + a[2] * b[0] - a[0] * b[2],
    a[3] * b[2] + b[3] * a[2] + a[0] * b[1] - a[1] * b[0],
    a[3] * b[3] - a[0] * b[0] - a[1] * b[1] - a[2] * b[2],
  ];
}

export function axisQuat(ax: number, ay: number, angle: number): Quaternion {
  const s = Math.sin(angle / 2);
  return [ax * s, ay * s, 0, Math.cos(angle / 2)];
}

export function rotateVec(q: Quaternion, vx: number, vy: number, vz: number): [number, number, number] {
  const tx = 2 * (q[1] * vz - q[2] * vy);
  const ty = 2 * (q[2] * vx - q[0] * vz);
  const tz = 2 * (q[0] * vy - q[1] * vx);
  return [
    vx + q[3] * tx + q[1] * tz - q[2] * ty,
    vy + q[3] * ty + q[2] * tx - q[0] * tz,
    vz + q[3] * tz + q[0] * ty - q[1] * tx,
  ];
}

/** The orientation of a ball at the time `t`, in frames. `rest` is its orientation before the shot. */
export function orientAt(
  keyframes: readonly Keyframe[] | null | undefined,
  entries: readonly OrientationEntry[] | null | undefined,
  t: number,
  id: string,
  rest: Quaternion,
): Quaternion {
  if (!keyframes?.length || !entries?.length) return rest;
  const { lo, f } = keyframesAround(keyframes, t);
  const roll = entries[lo]?.[id];
  if (!roll) return rest;
  return roll.th === 0 || f === 0 ? roll.q : quatMul(axisQuat(roll.ax, roll.ay, roll.th * f), roll.q);
}

export function createOrientTracker(base: Readonly<Record<string, Quaternion>>): OrientTracker {
  const entries: OrientationEntry[] = [];
  const latest: Record<string, Quaternion> = {};

  function entryAt(keyframes: readonly Keyframe[], i: number): OrientationEntry {
    const entry: OrientationEntry = {};
    for (const [id, [x, y]] of Object.entries(keyframes[i]!.positions)) {
      const before = keyframes[i - 1]?.positions[id];
      const roll = entries[i - 1]?.[id];
      if (before && roll) {
        const dx = (x - before[0]) / UNITS_PER_METRE;
        const dy = (y - before[1]) / UNITS_PER_METRE;
        const d = Math.sqrt(dx * dx + dy * dy);
        if (d >= MIN_DISTANCE) {
          roll.ax = dx / d;
          roll.ay = dy / d;
          roll.th = d / BALL_R;
          latest[id] = quatMul(axisQuat(roll.ax, roll.ay, roll.th), roll.q);
        }
      }
      entry[id] = { q: latest[id] ?? base[id] ?? IDENTITY, ax: 0, ay: 0, th: 0 };
    }
    return entry;
  }

  return {
    entries,
    push(keyframes) {
      const from = entries.length;
      for (let i = from; i < keyframes.length; i++) entries.push(entryAt(keyframes, i));
      return entries.slice(from);
    },
    final: () => ({ ...base, ...latest }),
  };
}
