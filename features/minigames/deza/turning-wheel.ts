// The wheel with nine fields. It turns once per round and stops at the winner when the phase ends.
import type { RoundOutcome } from '@/shared/round-rules';
import type { Lights, SpinShow, SpinState } from '../frame/running-light';
import { targetNamed } from './targets';

export const FIELD_DEGREES = 40;
const TURNS = 5;
/** Minimum time per turn, so that the eye can follow. A late winner gets fewer turns. */
const TURN_MS = 500;
/** How far from the centre of a field the wheel may stop, in degrees. */
const JITTER = 6;
/** How long before the end of the phase the wheel stops. */
const EARLY_MS = 300;
const MIN_TURN_MS = 900;
const LOOK_EVERY_MS = 100;
const ASK_EVERY_MS = 1_500;
const STEP_SOUND_MS = 90;

export interface WheelView {
  /** The target angle in degrees. It only increases, so the wheel never turns back. */
  angle: number;
  /** Duration of the current turn. */
  durationMs: number;
  isTurning: boolean;
  winner: RoundOutcome | null;
}

/** The next angle: always forwards, to a random field of the winner, slightly off its centre. */
export function angleFor(symbol: string, from: number, turns: number, luck = Math.random): number {
  const { sectors = [0] } = targetNamed(symbol) ?? {};
  const sector = sectors[Math.floor(luck() * sectors.length)] ?? 0;
  const field = (360 - FIELD_DEGREES * sector) % 360;
  return Math.ceil(from / 360) * 360 + 360 * turns + field + (luck() * 2 - 1) * JITTER;
}

export class TurningWheel implements SpinShow {
  onStep?: () => void;
  onRest?: (roundId: string) => void;
  onLate?: (roundId: string) => void;

  private view: WheelView = { angle: 0, durationMs: 0, isTurning: false, winner: null };
  private readonly listeners = new Set<() => void>();
  private timer?: ReturnType<typeof setTimeout>;
  /** The symbol at the top. */
  private standsOn?: string;
  private steppedAt = 0;

  constructor(private readonly read: () => SpinState) {}

  getView = (): WheelView => this.view;
  getLights = (): Lights => ({ slot: -1, trail: -1, winner: this.view.winner });

  subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  start(): void {
    this.stop();
    this.show({ winner: null });
    this.awaitWinner();
  }

  stop(): void {
    clearTimeout(this.timer);
    if (this.view.isTurning) this.show({ isTurning: false });
  }

  /** Shows the winner. If the wheel has not stopped there, it moves there directly. */
  showWinner(winner?: RoundOutcome | null): void {
    if (winner && winner.symbol !== this.standsOn) this.turnTo(winner, 0, MIN_TURN_MS);
    if (winner?.symbol !== this.view.winner?.symbol) this.show({ winner: winner ?? null });
  }

  /** Call it when a field passes the pointer. */
  step = (): void => {
    const now = Date.now();
    if (!this.view.isTurning || now - this.steppedAt < STEP_SOUND_MS) return;
    this.steppedAt = now;
    this.onStep?.();
  };

  private awaitWinner(askedAt = 0): void {
    const { winner, endsAt, now, roundId } = this.read();
    if (winner) {
      const duration = Math.max(MIN_TURN_MS, endsAt - now - EARLY_MS);
      this.turnTo(winner, Math.min(TURNS, Math.ceil(duration / TURN_MS)), duration);
      this.show({ isTurning: true });
      this.timer = setTimeout(() => {
        this.show({ isTurning: false, winner });
        this.onRest?.(roundId);
      }, duration);
      return;
    }
    const isLate = endsAt > 0 && now > endsAt && now - askedAt > ASK_EVERY_MS;
    if (isLate) this.onLate?.(roundId);
    this.timer = setTimeout(() => this.awaitWinner(isLate ? now : askedAt), LOOK_EVERY_MS);
  }

  private turnTo({ symbol }: RoundOutcome, turns: number, durationMs: number): void {
    this.standsOn = symbol;
    this.show({ angle: angleFor(symbol, this.view.angle, turns), durationMs });
  }

  private show(change: Partial<WheelView>): void {
    this.view = { ...this.view, ...change };
    for (const listener of this.listeners) listener();
  }
}
