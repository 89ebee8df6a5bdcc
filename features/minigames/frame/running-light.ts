// The light that runs round the tiles and stops on the winner when the phase ends.
import type { RoundOutcome } from '@/shared/round-rules';
import { computeSpinPosition, resolveTargetLandingIndex } from '../rounds/spin-landing';

/** The ring of tiles ("slots") on which the light runs. */
export interface Ring {
  slots: number;
  slotsPerSecond: number;
  /** Speed after the end of the phase, until the winner is known. */
  creepPerSecond: number;
}

export interface Lights {
  /** Index on the ring; -1 for none. */
  slot: number;
  /** The previous slot of the light. */
  trail: number;
  winner: RoundOutcome | null;
}

/** State of the round, read in every frame. All times are in server time. */
export interface SpinState {
  roundId: string;
  endsAt: number;
  now: number;
  winner?: RoundOutcome;
}

interface Spin {
  roundId: string;
  endsAt: number;
  startedAt: number;
  lastFrameAt: number;
  /** How far the light has run, in slots. It keeps growing with every turn. */
  position: number;
  /** Start of the final movement towards the winner. */
  landing?: { startTime: number; startPosition: number };
  /** When `onLate` was last called. */
  reportedLateAt: number;
}

const SPIN_MS = 10_000;
const SLOWING_MS = 3_200;
const REPORT_LATE_EVERY_MS = 1_500;
const DARK: Lights = { slot: -1, trail: -1, winner: null };

/** The animation that reveals the winner: this light, or a turning wheel. */
export interface SpinAnimation {
  getLights: () => Lights;
  start(): void;
  stop(): void;
  showWinner(winner?: RoundOutcome | null): void;
  onStep?: () => void;
  onRest?: (roundId: string) => void;
  onLate?: (roundId: string) => void;
}

export class RunningLight implements SpinAnimation {
  private lights = DARK;
  private readonly listeners = new Set<() => void>();
  private frame?: number;
  private spin?: Spin;

  /** Called when the light moves to the next slot. */
  onStep?: () => void;
  /** Called when the light has stopped on the winner. */
  onRest?: (roundId: string) => void;
  /** Called when the phase has ended without a known winner. */
  onLate?: (roundId: string) => void;

  constructor(
    private readonly game: string,
    private readonly ring: Ring,
    private readonly read: () => SpinState,
  ) {}

  getLights = (): Lights => this.lights;

  subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  start(): void {
    this.stop();
    this.show(DARK);
    this.spin = this.createSpin(this.read());
    this.run();
  }

  /** Stops the animation immediately. */
  stop(): void {
    if (this.frame !== undefined) cancelAnimationFrame(this.frame);
    this.frame = undefined;
    this.spin = undefined;
  }

  showWinner(winner?: RoundOutcome | null): void {
    const slot = winner ? this.slotOf(winner) : -1;
    if (winner?.symbol !== this.lights.winner?.symbol || slot !== this.lights.slot)
      this.show(winner ? { slot, trail: -1, winner } : DARK);
  }

  private createSpin = ({ roundId, now }: SpinState): Spin => ({
    roundId,
    endsAt: 0,
    startedAt: now,
    lastFrameAt: now,
    position: 0,
    reportedLateAt: 0,
  });

  private run = (): void => {
    this.frame = requestAnimationFrame(() => {
      if (this.advance()) this.run();
    });
  };

  private slotOf = (winner: RoundOutcome): number => resolveTargetLandingIndex(this.game, winner.symbol);

  /** Draws one frame. Returns false when the light has stopped. */
  private advance(): boolean {
    const state = this.read();
    const { roundId, endsAt, now, winner } = state;
    if (!this.spin || (roundId && roundId !== this.spin.roundId)) this.spin = this.createSpin(state);
    const { spin } = this;
    const { slots, slotsPerSecond, creepPerSecond } = this.ring;
    // The end of the phase has just become known, or has changed.
    if (endsAt > 0 && endsAt !== spin.endsAt) {
      spin.endsAt = endsAt;
      if (spin.landing) spin.landing = { startTime: now, startPosition: spin.position };
    }
    const end = spin.endsAt || spin.startedAt + SPIN_MS;
    const start = end - SPIN_MS;
    const target = winner ? this.slotOf(winner) : -1;
    const sinceLastFrame = now - spin.lastFrameAt;
    spin.lastFrameAt = now;

    if (spin.endsAt > 0 && now >= end) {
      if (winner && target >= 0) return this.rest(winner, spin.roundId);
      spin.position += (creepPerSecond * sinceLastFrame) / 1_000;
      this.stepTo(Math.floor(spin.position) % slots);
      if (now - spin.reportedLateAt > REPORT_LATE_EVERY_MS) {
        spin.reportedLateAt = now;
        this.onLate?.(spin.roundId);
      }
      return true;
    }

    if (target >= 0 && spin.endsAt > 0)
      spin.landing ??=
        now <= start
          ? { startTime: start, startPosition: 0 }
          : { startTime: now, startPosition: spin.position };
    const { continuousPosition, slotIndex, isAtRest } = computeSpinPosition(
      now,
      start,
      end,
      spin.landing && target,
      {
        totalSlots: slots,
        targetSpeedSlotsPerSec: slotsPerSecond,
        decelDurationMs: SLOWING_MS,
        ...spin.landing,
      },
    );
    spin.position = continuousPosition;
    this.stepTo(slotIndex);
    return !isAtRest || !winner || this.rest(winner, spin.roundId);
  }

  private rest(winner: RoundOutcome, roundId: string): false {
    this.stop();
    this.showWinner(winner);
    this.onRest?.(roundId);
    return false;
  }

  private stepTo(slot: number): void {
    if (slot === this.lights.slot) return;
    this.show({ slot, trail: this.lights.slot, winner: null });
    this.onStep?.();
  }

  private show(lights: Lights): void {
    if (lights === this.lights) return;
    this.lights = lights;
    for (const listener of this.listeners) listener();
  }
}
