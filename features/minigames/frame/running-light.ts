// The light that runs round the tiles and comes to rest on the winner, just when the phase ends.
import type { RoundOutcome } from '@/shared/round-rules';
import { computeSpinPosition, resolveTargetLandingIndex } from '../rounds/spin-landing';

export interface Ring {
  slots: number;
  slotsPerSecond: number;
  /** While the winner is late. */
  creepPerSecond: number;
}

export interface Lights {
  /** On the ring; -1 for none. */
  slot: number;
  /** Where the light was before. */
  trail: number;
  winner: RoundOutcome | null;
}

/** What the light goes by, read anew for every frame. All times are the server's. */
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
  framedAt: number;
  /** In slots, counted on through every turn. */
  position: number;
  /** From where, and since when, it heads for the winner. */
  landing?: { startTime: number; startPosition: number };
  askedAt: number;
}

const WINDOW_MS = 10_000;
const SLOWING_MS = 3_200;
const ASK_EVERY_MS = 1_500;
const DARK: Lights = { slot: -1, trail: -1, winner: null };

/** What shows where a round ends: this light, or a wheel that turns. */
export interface SpinShow {
  getLights: () => Lights;
  start(): void;
  stop(): void;
  showWinner(winner?: RoundOutcome | null): void;
  onStep?: () => void;
  onRest?: (roundId: string) => void;
  onLate?: (roundId: string) => void;
}

export class RunningLight implements SpinShow {
  private lights = DARK;
  private readonly listeners = new Set<() => void>();
  private frame?: number;
  private spin?: Spin;

  /** The light has moved on by a slot. */
  onStep?: () => void;
  /** It lies on the winner. */
  onRest?: (roundId: string) => void;
  /** The phase is over, and nobody has named a winner. */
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
    this.spin = this.begin(this.read());
    this.run();
  }

  /** Ends the spin, wherever the light is. */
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

  private begin = ({ roundId, now }: SpinState): Spin => ({
    roundId,
    endsAt: 0,
    startedAt: now,
    framedAt: now,
    position: 0,
    askedAt: 0,
  });

  private run = (): void => {
    this.frame = requestAnimationFrame(() => {
      if (this.advance()) this.run();
    });
  };

  private slotOf = (winner: RoundOutcome): number => resolveTargetLandingIndex(this.game, winner.symbol);

  /** Draws one frame; gives false when the light has come to rest. */
  private advance(): boolean {
    const state = this.read();
    const { roundId, endsAt, now, winner } = state;
    if (!this.spin || (roundId && roundId !== this.spin.roundId)) this.spin = this.begin(state);
    const { spin } = this;
    const { slots, slotsPerSecond, creepPerSecond } = this.ring;
    if (endsAt > 0 && endsAt !== spin.endsAt) {
      spin.endsAt = endsAt;
      if (spin.landing) spin.landing = { startTime: now, startPosition: spin.position };
    }
    const end = spin.endsAt || spin.startedAt + WINDOW_MS;
    const begin = end - WINDOW_MS;
    const target = winner ? this.slotOf(winner) : -1;
    const passed = now - spin.framedAt;
    spin.framedAt = now;

    if (spin.endsAt > 0 && now >= end) {
      if (winner && target >= 0) return this.rest(winner, spin.roundId);
      spin.position += (creepPerSecond * passed) / 1_000;
      this.stepTo(Math.floor(spin.position) % slots);
      if (now - spin.askedAt > ASK_EVERY_MS) {
        spin.askedAt = now;
        this.onLate?.(spin.roundId);
      }
      return true;
    }

    if (target >= 0 && spin.endsAt > 0)
      spin.landing ??=
        now <= begin
          ? { startTime: begin, startPosition: 0 }
          : { startTime: now, startPosition: spin.position };
    const { continuousPosition, slotIndex, isAtRest } = computeSpinPosition(
      now,
      begin,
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
