// Animates a shot in real time. Most of it is simulated while the animation is already running.
import type { Drop, Impact, ImpactTracker } from '@/shared/shots/impacts';
import { FRAMES_PER_SECOND, type Keyframe, type ShotEvent } from '@/shared/shots/record';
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

export class ShotAnimator<D extends Drop> {
  private readonly timers = new Set<() => void>();

  constructor(private readonly stage: ShotStage<D>) {}

  play({ keyframes, events, simulation }: Replay, onDone: () => void): void {
    this.stop();
    const { stage } = this;
    const record = simulation ?? { keyframes, events };
    const began = stage.now();
    const clock = () => (stage.now() - began) / FRAME_MS;
    const at = (frame: number, run: () => void) => this.after(Math.max(0, frame - clock()) * FRAME_MS, run);
    const read = this.reader(record);
    let lastHeard = -10;

    const take = () => {
      const part = read();
      stage.add(part);
      for (const impact of part.impacts) {
        if (impact.speed < MIN_HEARD || impact.t - lastHeard < MIN_GAP) continue;
        lastHeard = impact.t;
        at(impact.t, () => stage.onImpact(impact));
      }
      for (const drop of part.drops) at(drop.t, () => stage.onDrop(drop));
    };
    const finish = () => {
      const last = record.keyframes.at(-1)?.frameIndex ?? 0;
      const ms = Math.max(0, last - clock()) * FRAME_MS;
      stage.run(last, ms);
      this.after(ms, onDone);
    };

    stage.begin();
    stage.onStart();
    take();
    if (simulation) {
      stage.run(OPEN_END.frame, OPEN_END.ms);
      this.simulate(simulation, take, finish);
    } else finish();
  }

  /** Stops the shot. Its remaining sounds and `onDone` are cancelled. */
  stop(): void {
    for (const cancel of this.timers) cancel();
    this.timers.clear();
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
