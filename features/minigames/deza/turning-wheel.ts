// The wheel with nine sectors. It spins once per round, and stops at the winner just before the phase ends.
import { ViewModel } from '@/lib/view-model';
import type { RoundOutcome } from '@/shared/round-rules';
import type { Lights, SpinAnimation, SpinState } from '../frame/running-light';
import { targetNamed } from './targets';

export const SECTOR_DEGREES = 40;
/** Full turns in a spin. If the winner is known late, the wheel makes fewer. */
const TURNS = 5;
/** Minimum time per full turn, so that the eye can follow. */
const MIN_TURN_MS = 500;
/** How far from the centre of a sector the wheel may stop. */
const MAX_OFFSET_DEGREES = 6;
/** How long before the end of the phase the wheel stops. */
const EARLY_MS = 300;
const MIN_SPIN_MS = 900;
const CHECK_EVERY_MS = 100;
const REPORT_LATE_EVERY_MS = 1_500;
const STEP_SOUND_MS = 90;

export interface WheelView {
  /** The angle at which the wheel stops, in degrees. It only increases, so the wheel never turns back. */
  angle: number;
  /** How long the wheel takes to reach the angle. */
  durationMs: number;
  isTurning: boolean;
  /** The symbol on which the wheel stops or has stopped. */
  stopsOn?: string;
  winner: RoundOutcome | null;
}

/** The next angle: always forwards, to a random sector of the winner, slightly off its centre. */
export function angleFor(symbol: string, from: number, turns: number, random = Math.random): number {
  const { sectors = [0] } = targetNamed(symbol) ?? {};
  const sector = sectors[Math.floor(random() * sectors.length)] ?? 0;
  const sectorAngle = (360 - SECTOR_DEGREES * sector) % 360;
  return Math.ceil(from / 360) * 360 + 360 * turns + sectorAngle + (random() * 2 - 1) * MAX_OFFSET_DEGREES;
}

export class TurningWheel extends ViewModel<WheelView> implements SpinAnimation {
  onStep?: () => void;
  onRest?: (roundId: string) => void;
  onLate?: (roundId: string) => void;

  protected view: WheelView = { angle: 0, durationMs: 0, isTurning: false, winner: null };
  private timer?: ReturnType<typeof setTimeout>;
  private lastStepAt = 0;

  constructor(private readonly read: () => SpinState) {
    super();
  }

  /** A wheel has no running light, so only the winner is set. */
  getLights = (): Lights => ({ slot: -1, trail: -1, winner: this.view.winner });

  start(): void {
    this.stop();
    this.change({ winner: null });
    this.awaitWinner();
  }

  stop(): void {
    clearTimeout(this.timer);
    if (this.view.isTurning) this.change({ isTurning: false });
  }

  /** Shows the winner. If the wheel has stopped elsewhere, it moves there without extra turns. */
  showWinner(winner?: RoundOutcome | null): void {
    if (winner && winner.symbol !== this.view.stopsOn) this.turnTo(winner, 0, MIN_SPIN_MS);
    if (winner?.symbol !== this.view.winner?.symbol) this.change({ winner: winner ?? null });
  }

  /** Call it when the next sector reaches the pointer. */
  step = (): void => {
    const now = Date.now();
    if (!this.view.isTurning || now - this.lastStepAt < STEP_SOUND_MS) return;
    this.lastStepAt = now;
    this.onStep?.();
  };

  private awaitWinner(reportedLateAt = 0): void {
    const { winner, endsAt, now, roundId } = this.read();
    if (winner) {
      const duration = Math.max(MIN_SPIN_MS, endsAt - now - EARLY_MS);
      this.change({ isTurning: true });
      this.turnTo(winner, Math.min(TURNS, Math.ceil(duration / MIN_TURN_MS)), duration);
      this.timer = setTimeout(() => {
        this.change({ isTurning: false, winner });
        this.onRest?.(roundId);
      }, duration);
      return;
    }
    const isLate = endsAt > 0 && now > endsAt && now - reportedLateAt > REPORT_LATE_EVERY_MS;
    if (isLate) this.onLate?.(roundId);
    this.timer = setTimeout(() => this.awaitWinner(isLate ? now : reportedLateAt), CHECK_EVERY_MS);
  }

  private turnTo({ symbol }: RoundOutcome, turns: number, durationMs: number): void {
    this.change({ angle: angleFor(symbol, this.view.angle, turns), durationMs, stopsOn: symbol });
  }
}
