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
  lies: SharedValue<Record<string, Quaternion>>;
  /** Their orientations during the running shot, with one entry for each keyframe. */
  rolls: SharedValue<OrientationEntry[]>;
  /** Position of the cue ball while a player can place it. */
  handPos: SharedValue<Point | null>;
}

/** Keeps track of the balls' orientations from shot to shot. */
class Rolling {
  private lies: Record<string, Quaternion> = {};
  private tracker = createOrientTracker({});
  private record: Keyframe[] = [];
  private isReal = false;

  constructor(private readonly stage: Pick<PoolStage, 'lies' | 'rolls' | 'board'>) {}

  /** Call it for each shot except the invisible rehearsal, which must not change how the balls lie. */
  start(): void {
    this.isReal = true;
  }

  add(keyframes: Keyframe[], isFirst: boolean): void {
    const { rolls } = this.stage;
    if (isFirst) {
      this.tracker = createOrientTracker(this.lies);
      this.record = [];
      rolls.set([]);
    }
    this.record.push(...keyframes);
    // The last entry depends on the following keyframe, so it is computed again.
    const from = Math.max(0, this.tracker.entries.length - 1);
    this.tracker.push(this.record);
    const more = this.tracker.entries.slice(from);
    rolls.modify((held) => {
      'worklet';
      held.length = from;
      held.push(...more);
      return held;
    });
  }

  rest(balls: readonly PoolBall[]): void {
    if (this.isReal) this.lies = this.tracker.final();
    this.isReal = false;
    this.stage.lies.set(this.lies);
    this.stage.board.set(balls.map(({ id, x, y, isPocketed }) => ({ id, x, y, isPocketed })));
  }
}

export function usePoolStage() {
  const board = useSharedValue<readonly RestingBall[]>([]);
  const lies = useSharedValue<Record<string, Quaternion>>({});
  const rolls = useSharedValue<OrientationEntry[]>([]);
  const handPos = useSharedValue<Point | null>(null);
  const [stage] = useState<PoolStage & { rolling: Rolling }>(() => ({
    board,
    lies,
    rolls,
    handPos,
    rolling: new Rolling({ board, lies, rolls }),
  }));
  return stage;
}
