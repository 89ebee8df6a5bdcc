'worklet';

// Positions and speeds of discs between the keyframes of a record.
import { FRAMES_PER_SECOND, type Keyframe, type Point, UNITS_PER_METRE } from './record';

/** Contacts add extra keyframes, so a speed is measured over at least this much of a frame. */
const MIN_GAP = 0.9;
const MAX_LOOKED_BACK = 10;

/** Index of the last item at or before a time, in a list sorted by time. -1 if there is none. */
export function lastAtOrBefore(items: readonly { t: number }[], time: number): number {
  let lo = 0;
  let hi = items.length - 1;
  let found = -1;
  while (lo <= hi) {
    const mid = Math.floor((lo + hi) / 2);
    if (items[mid]!.t <= time) {
      found = mid;
      lo = mid + 1;
    } else hi = mid - 1;
  }
  return found;
}

/** The two keyframes around a time, and how far it is between them (0 to 1). The list must not be empty. */
export function keyframesAround(keyframes: readonly Keyframe[], t: number) {
  const last = keyframes.length - 1;
  if (t <= keyframes[0]!.frameIndex) return { lo: 0, hi: 0, f: 0 };
  if (t >= keyframes[last]!.frameIndex) return { lo: last, hi: last, f: 0 };
  let lo = 0;
  let hi = last;
  while (hi - lo > 1) {
    const mid = Math.floor((lo + hi) / 2);
    if (keyframes[mid]!.frameIndex <= t) lo = mid;
    else hi = mid;
  }
  const start = keyframes[lo]!.frameIndex;
  const span = keyframes[hi]!.frameIndex - start;
  return { lo, hi, f: span > 0 ? Math.min(1, Math.max(0, (t - start) / span)) : 0 };
}

export function positionAt(
  keyframes: readonly Keyframe[] | null | undefined,
  t: number,
  id: string,
  rest: Point,
): Point {
  if (!keyframes?.length) return { x: rest.x, y: rest.y };
  const { lo, hi, f } = keyframesAround(keyframes, t);
  const before = keyframes[lo]!.positions[id];
  const after = keyframes[hi]!.positions[id];
  const a = before ?? after;
  const b = after ?? before;
  if (!a || !b) return { x: rest.x, y: rest.y };
  return {
    x: (a[0] + (b[0] - a[0]) * f) / UNITS_PER_METRE,
    y: (a[1] + (b[1] - a[1]) * f) / UNITS_PER_METRE,
  };
}

/** Speed on arrival at a keyframe, in metres per second. 0 if it is unknown. */
export function speedBefore(keyframes: readonly Keyframe[], k: number, id: string): number {
  const here = keyframes[k];
  const p = here?.positions[id];
  if (!here || !p) return 0;
  for (let j = k - 1; j >= 0 && j >= k - MAX_LOOKED_BACK; j--) {
    const gap = here.frameIndex - keyframes[j]!.frameIndex;
    if (gap < MIN_GAP) continue;
    const q = keyframes[j]!.positions[id];
    if (!q) return 0;
    const dx = p[0] - q[0];
    const dy = p[1] - q[1];
    return Math.sqrt(dx * dx + dy * dy) / UNITS_PER_METRE / (gap / FRAMES_PER_SECOND);
  }
  return 0;
}
