// Animates a shot in real time. Most of it is simulated while the animation is already running.
import type { Drop, Impact, ImpactTracker } from '@/shared/shots/impacts';
import { keyframesAround, positionAt } from '@/shared/shots/motion';
import {
  FRAMES_PER_SECOND,
  type Keyframe,
  type ShotEvent,
  type ShotRecord,
  UNITS_PER_METRE,
} from '@/shared/shots/record';
import type { ShotSimulation } from '@/shared/shots/simulation';
import type { Replay } from './shot-queue';

const FRAME_MS = 1000 / FRAMES_PER_SECOND;
/** Number of simulated steps per slice. */
const STEPS = 32;
/** Pace of the clock while the end of the shot is not known yet. */
const OPEN_END = { frame: 300, ms: 10_000 };
/** Minimum number of frames between two audible impacts, and the minimum speed of an audible impact. */
const MIN_GAP = 2;
const MIN_HEARD = 0.15;
/** The simulation is wrong if a disc is farther than this, in metres, from its place in the server's record. */
const MAX_ERROR = 0.005;
/** Duration of an invisible shot, and the pause after it. See `rehearse`. */
const REHEARSAL_MS = 380;
const AFTER_REHEARSAL_MS = 100;

/** The part of the recording that was added since the last call. */
export interface RecordPart<D> {
  keyframes: Keyframe[];
  impacts: Impact[];
  drops: D[];
}

export interface ShotStage<D extends Drop> {
  trackImpacts(): ImpactTracker;
  dropsOf(keyframes: readonly Keyframe[], events: readonly ShotEvent[]): D[];
  /** Discards the previous shot and resets the clock. */
  begin(): void;
  add(part: RecordPart<D>): void;
  /** Replaces the whole recording while the clock runs on. */
  replace(part: RecordPart<D>): void;
  /** Runs the clock to this frame at constant speed. */
  run(frame: number, ms: number): void;
  /** Ends all motion. */
  clear(): void;
  onStart(): void;
  /** Called at the moment of an audible impact. */
  onImpact(impact: Impact): void;
  /** Called at the moment when a disc falls into a pocket. */
  onDrop(drop: D): void;
  now(): number;
  after(ms: number, run: () => void): () => void;
}

/** Compares the latest moment that both records contain. */
function agree(simulated: readonly Keyframe[], official: readonly Keyframe[]): boolean {
  const { lo } = keyframesAround(official, simulated.at(-1)?.frameIndex ?? 0);
  const { frameIndex, positions } = official[lo]!;
  return Object.entries(positions).every(([id, [left, up]]) => {
    const place = { x: left / UNITS_PER_METRE, y: up / UNITS_PER_METRE };
    const { x, y } = positionAt(simulated, frameIndex, id, place);
    return Math.hypot(x - place.x, y - place.y) <= MAX_ERROR;
  });
}

export class ShotAnimator<D extends Drop> {
  private readonly timers = new Set<() => void>();
  private check: ((official: ShotRecord) => void) | null = null;

  constructor(private readonly stage: ShotStage<D>) {}

  play({ keyframes, events, simulation }: Replay, onDone: () => void): void {
    this.stop();
    const { stage } = this;
    const record = simulation ?? { keyframes, events };
    const began = stage.now();
    const clock = () => (stage.now() - began) / FRAME_MS;
    const at = (frame: number, run: () => void) => this.after(Math.max(0, frame - clock()) * FRAME_MS, run);
    const read = this.reader(record);
    const fallen = new Set<string>();
    let lastHeard = -10;
    let official: ShotRecord | null = null;

    const schedule = ({ impacts, drops }: RecordPart<D>) => {
      for (const impact of impacts) {
        if (impact.speed < MIN_HEARD || impact.t - lastHeard < MIN_GAP) continue;
        lastHeard = impact.t;
        at(impact.t, () => stage.onImpact(impact));
      }
      for (const drop of drops) {
        at(drop.t, () => {
          fallen.add(drop.id);
          stage.onDrop(drop);
        });
      }
    };
    const finish = ({ keyframes }: Pick<Replay, 'keyframes'>) => {
      const last = keyframes.at(-1)?.frameIndex ?? 0;
      const ms = Math.max(0, last - clock()) * FRAME_MS;
      stage.run(last, ms);
      this.after(ms, onDone);
    };
    const compare = () => {
      if (!official || agree(record.keyframes, official.keyframes)) return;
      this.stop();
      const part = this.reader(official)();
      stage.replace(part);
      lastHeard = clock();
      schedule({ ...part, drops: part.drops.filter(({ id }) => !fallen.has(id)) });
      finish(official);
    };
    const take = () => {
      const part = read();
      stage.add(part);
      schedule(part);
      if (official) this.after(0, compare);
    };

    stage.begin();
    stage.onStart();
    take();
    if (!simulation) {
      finish(record);
      return;
    }
    stage.run(OPEN_END.frame, OPEN_END.ms);
    this.simulate(simulation, take, () => finish(record));
    this.check = (known) => {
      official = known;
      compare();
    };
  }

  /**
   * Call it when the server's record of a simulated shot arrives. If the server has calculated another motion, the
   * animation goes on with that one. Otherwise, all discs would jump to their places at the end.
   */
  follow(official: ShotRecord): void {
    if (official.keyframes.length > 0) this.check?.(official);
  }

  /** Stops the shot. Its remaining sounds and `onDone` are cancelled. */
  stop(): void {
    for (const cancel of this.timers) cancel();
    this.timers.clear();
    this.check = null;
  }

  /** Plays a shot without sound or visible motion, so that the first real one runs smoothly. */
  rehearse(simulation: ShotSimulation, onDone: () => void): void {
    this.stop();
    const { stage } = this;
    const read = this.reader(simulation);
    this.simulate(
      simulation,
      () => {},
      () => {
        stage.begin();
        stage.add(read());
        stage.run(simulation.keyframes.at(-1)?.frameIndex ?? 0, REHEARSAL_MS);
        this.after(REHEARSAL_MS + AFTER_REHEARSAL_MS, () => {
          stage.clear();
          onDone();
        });
      },
    );
  }

  private reader(record: Pick<Replay, 'keyframes' | 'events'>): () => RecordPart<D> {
    const tracker = this.stage.trackImpacts();
    let [frames, events] = [0, 0];
    return () => {
      const part = {
        keyframes: record.keyframes.slice(frames),
        impacts: tracker.push(record.keyframes),
        drops: this.stage.dropsOf(record.keyframes, record.events.slice(events)),
      };
      [frames, events] = [record.keyframes.length, record.events.length];
      return part;
    };
  }

  /** Simulates in slices, to leave time for touches and rendering. An error ends the shot early. */
  private simulate(simulation: ShotSimulation, onSlice: () => void, onEnd: () => void): void {
    const pump = () => {
      let isOver = true;
      try {
        isOver = simulation.advance(STEPS);
      } catch {}
      onSlice();
      if (isOver) onEnd();
      else this.after(0, pump);
    };
    this.after(0, pump);
  }

  private after(ms: number, run: () => void): void {
    const cancel = this.stage.after(ms, () => {
      this.timers.delete(cancel);
      run();
    });
    this.timers.add(cancel);
  }
}
