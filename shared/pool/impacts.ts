/*
 * Adapts the general impact detection to pool: it supplies the table's measures, adds hits between
 * balls that were already in contact, and labels the balls that drop. `createPoolImpactTracker`
 * passes `TABLE` and the callback `suddenStarts` to `trackImpacts`. The callback compares a ball's
 * current speed with the last one it stored, so keyframes must come in order, and a tracker reused
 * for another shot would start with old speeds. `poolPocketDrops` needs no tracker.
 */
import {
  type Drop,
  dropsOf,
  type Impact,
  type ImpactTable,
  type ImpactTracker,
  impactBetween,
  type LiveDisc,
  touches,
  trackImpacts,
} from '../shots/impacts';
import { FRAMES_PER_SECOND, type Keyframe, type ShotEvent, UNITS_PER_METRE } from '../shots/record';
import { BALL_R, POCKET_R, POCKETS, TABLE_H, TABLE_W } from './table';

export type { Impact } from '../shots/impacts';
export { speedBefore } from '../shots/motion';

export interface PoolPocketDrop extends Drop {
  kind: 'cue' | 'eight' | 'ball';
}

const TABLE: ImpactTable = {
  width: TABLE_W,
  height: TABLE_H,
  // One size for all balls, which `neighbourOf` also assumes with `2 * BALL_R`.
  radiusOf: () => BALL_R,
  pockets: POCKETS,
  pocketReach: POCKET_R + 0.001,
  wallName: 'rail',
};
/** In frames. Between closer keyframes, a speed can't be measured. */
const MIN_GAP = 0.05;
/** A ball that was slower than `RESTING_SPEED` and is now at least this fast has just been hit. In metres per second. */
const STARTING_SPEED = 0.35;
/**
 * A ball between the two limits counts as moving: if it goes from 0.2 to 0.5, no start is
 * reported.
 */
const RESTING_SPEED = 0.08;

/**
 * The mean speed since the previous keyframe, so `k` must be at least 1. Undefined if the ball is
 * missing from either keyframe or the gap is too short.
 */
function speedNow(keyframes: readonly Keyframe[], k: number, id: string): number | undefined {
  const [before, now] = [keyframes[k - 1]!, keyframes[k]!];
  const gap = now.frameIndex - before.frameIndex;
  const [p, q] = [before.positions[id], now.positions[id]];
  if (!p || !q || gap < MIN_GAP) return undefined;
  const dx = q[0] - p[0];
  const dy = q[1] - p[1];
  return Math.sqrt(dx * dx + dy * dy) / UNITS_PER_METRE / (gap / FRAMES_PER_SECOND);
}

/**
 * The nearest ball in contact with this one. Squared distances are enough for the comparison, and
 * on a tie the earlier ball wins.
 */
function neighbourOf(disc: LiveDisc, live: readonly LiveDisc[]): LiveDisc | undefined {
  const gap = (other: LiveDisc) => (other.x - disc.x) ** 2 + (other.y - disc.y) ** 2;
  return live
    .filter((other) => other.id !== disc.id && touches(disc, other, 2 * BALL_R))
    .reduce<LiveDisc | undefined>(
      (best, other) => (best && gap(best) <= gap(other) ? best : other),
      undefined,
    );
}

export function createPoolImpactTracker(): ImpactTracker {
  // The last measured speed of each ball. A ball without one counts as resting.
  const previous = new Map<string, number>();
  /** Finds hits between balls that already touched. If only new contacts counted, the break would be silent. */
  function suddenStarts(
    keyframes: readonly Keyframe[],
    k: number,
    live: readonly LiveDisc[],
    found: Impact[],
  ): Impact[] {
    if (k === 0) return [];
    const starts: Impact[] = [];
    const speeds = live.map((disc) => ({ disc, speed: speedNow(keyframes, k, disc.id) }));
    for (const { disc, speed } of speeds) {
      if (speed === undefined || speed < STARTING_SPEED || (previous.get(disc.id) ?? 0) >= RESTING_SPEED)
        continue;
      const other = neighbourOf(disc, live);
      // Both balls of a pair can start in the same keyframe, so the pair is looked up in either
      // order, also among the starts just added. Otherwise one hit would be reported twice.
      const isKnown = [...found, ...starts].some(
        ({ a, b }) => (a === disc.id && b === other?.id) || (a === other?.id && b === disc.id),
      );
      if (other && !isKnown) starts.push(impactBetween(keyframes[k]!.frameIndex, disc, other, speed));
    }
    // Includes the balls skipped above. One whose speed couldn't be measured keeps its older
    // value.
    for (const { disc, speed } of speeds) if (speed !== undefined) previous.set(disc.id, speed);
    return starts;
  }
  return trackImpacts(TABLE, suddenStarts);
}

const kindOf = (id: string): PoolPocketDrop['kind'] => {
  if (id === 'cue') return 'cue';
  return id === '8' ? 'eight' : 'ball';
};

export const poolPocketDrops = (
  keyframes: readonly Keyframe[],
  events: readonly ShotEvent[],
): PoolPocketDrop[] =>
  dropsOf(keyframes, events, POCKETS).map((drop) => ({ ...drop, kind: kindOf(drop.id) }));
