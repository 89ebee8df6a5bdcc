import { useState } from 'react';
import { type SharedValue, useSharedValue } from 'react-native-reanimated';
import { createOrientTracker, type OrientationEntry, type Quaternion } from '@/shared/pool/orientation';
import type { Keyframe, Point } from '@/shared/shots/record';
import type { PoolBall } from '@/shared/wire/table-games';
import type { RestingBall } from './ball-frame';

/** The data from which the scene is drawn, besides the motion of the shot. */
export interface PoolStage {
  /** The table at rest. */
  board: SharedValue<readonly RestingBall[]>;
  /** The orientations of the balls at rest. */
  restOrientations: SharedValue<Record<string, Quaternion>>;
  /** Their orientations during the running shot, with one entry for each keyframe. */
  shotOrientations: SharedValue<OrientationEntry[]>;
  /** Position of the cue ball while a player can place it. */
  handPos: SharedValue<Point | null>;
}

/** Keeps track of the balls' orientations from shot to shot. */
class Rolling {
  private orientations: Record<string, Quaternion> = {};
  private tracker = createOrientTracker({});
  private record: Keyframe[] = [];
  private isReal = false;

  constructor(private readonly stage: Pick<PoolStage, 'restOrientations' | 'shotOrientations' | 'board'>) {}

  /** Call it for each shot except the invisible rehearsal, which must not turn the balls. */
  start(): void {
    this.isReal = true;
  }

  add(keyframes: Keyframe[], isFirst: boolean): void {
    const { shotOrientations } = this.stage;
    if (isFirst) {
      this.tracker = createOrientTracker(this.orientations);
      this.record = [];
      shotOrientations.set([]);
    }
    this.record.push(...keyframes);
    // The last entry depends on the following keyframe, so it is computed again.
    const from = Math.max(0, this.tracker.entries.length - 1);
    this.tracker.push(this.record);
    const more = this.tracker.entries.slice(from);
    shotOrientations.modify((held) => {
      'worklet';
      held.length = from;
      held.push(...more);
      return held;
    });
  }

  rest(balls: readonly PoolBall[]): void {
    if (this.isReal) this.orientations = this.tracker.final();
    this.isReal = false;
    this.stage.restOrientations.set(this.orientations);
    this.stage.board.set(balls.map(({ id, x, y, isPocketed }) => ({ id, x, y, isPocketed })));
  }
}

export function usePoolStage() {
  const board = useSharedValue<readonly RestingBall[]>([]);
  const restOrientations = useSharedValue<Record<string, Quaternion>>({});
  const shotOrientations = useSharedValue<OrientationEntry[]>([]);
  const handPos = useSharedValue<Point | null>(null);
  const [stage] = useState<PoolStage & { rolling: Rolling }>(() => ({
    board,
    restOrientations,
    shotOrientations,
    handPos,
    rolling: new Rolling({ board, restOrientations, shotOrientations }),
  }));
  return stage;
}
