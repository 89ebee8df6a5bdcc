// Runs a spin: the reels turn while the request is running, then the result is played step by step.
import type { CascadeCluster, GemCascadeSpinResult } from '@/shared/gem-cascade';
import { GRID_COLS, GRID_SIZE } from '@/shared/gem-cascade';
import type { GemBoardHandle } from '../board/gem-cascade-board';
import { Waits } from './waits';

/** The board before the first spin. */
export const OPENING_BOARD: readonly number[] = Array.from(
  { length: GRID_SIZE },
  (_, cell) => (2 * Math.floor(cell / GRID_COLS) + (cell % GRID_COLS)) % 7,
);

export interface GemPlay {
  isSpinning: boolean;
  /** The result has arrived and is being played. */
  canSkip: boolean;
  lastWin: number;
  /** The current step of the multiplier ladder. */
  multiplier: number;
  activeClusters: readonly CascadeCluster[];
  shatteringCells: readonly number[];
}

const NO_CLUSTERS: Pick<GemPlay, 'activeClusters' | 'shatteringCells'> = {
  activeClusters: [],
  shatteringCells: [],
};
export const IDLE: GemPlay = {
  isSpinning: false,
  canSkip: false,
  lastWin: 0,
  multiplier: 1,
  ...NO_CLUSTERS,
};

/** How long clusters are lit, how long they burst, and how long the pause after a fall is. */
const PAUSES = { normal: [560, 190, 90], turbo: [220, 90, 40] } as const;

interface GemGameHost {
  /** `onFound` gets a result that is found only after the promise was rejected. */
  send: (stake: number, onFound: (result: GemCascadeSpinResult) => void) => Promise<GemCascadeSpinResult>;
  show: (changes: Partial<GemPlay>) => void;
  onSound: (sound: 'land' | 'line' | 'burst', step?: number) => void;
  onFinish: (result: GemCascadeSpinResult) => void;
  onFail: (error: unknown) => void;
  /** The balance may have changed, even if the response was lost or arrived too late. */
  onPaid: () => void;
}

export class GemGame {
  private board: GemBoardHandle | null = null;
  private readonly waits = new Waits();
  /** The number of the latest spin. Results of earlier ones are ignored. */
  private current = 0;
  /** The last board at rest. It is shown again after a failed spin. */
  private settled = OPENING_BOARD;
  /** The result that is being played. */
  private answer: GemCascadeSpinResult | null = null;
  private isIdle = true;

  constructor(private readonly host: GemGameHost) {}

  /** Called by the board when it mounts, and with null when it unmounts. */
  readonly attach = (board: GemBoardHandle | null): void => {
    this.board = board;
  };

  spin = (stake: number, isTurbo: boolean): Promise<void> =>
    this.run(() => this.host.send(stake, this.playFound), isTurbo);

  private playFound = (result: GemCascadeSpinResult): void => {
    if (this.isIdle) void this.run(async () => result, false);
  };

  private async run(send: () => Promise<GemCascadeSpinResult>, isTurbo: boolean): Promise<void> {
    this.waits.drop();
    this.isIdle = false;
    const number = ++this.current;
    const isCurrent = () => this.current === number;
    this.host.show({ ...IDLE, isSpinning: true });
    const startedAt = Date.now();
    this.board?.beginSpin(isTurbo);
    try {
      const result = await send();
      if (isCurrent()) await this.play(result, isTurbo, startedAt, isCurrent);
    } catch (error) {
      if (isCurrent()) {
        this.current++;
        this.answer = null;
        this.isIdle = true;
        this.board?.settle(this.settled);
        this.host.show({ isSpinning: false, canSkip: false, ...NO_CLUSTERS });
        this.host.onFail(error);
      }
    }
    this.host.onPaid();
  }

  /** Shows the result of the spin at once. */
  skip(): void {
    const result = this.answer;
    if (!result) return;
    this.current++;
    this.waits.drop();
    const { initialBoard, steps = [] } = result.sequence;
    const last = steps.at(-1);
    this.settled = last?.boardAfter ?? initialBoard;
    this.board?.settle(this.settled);
    this.host.show({ ...NO_CLUSTERS, ...(last && { multiplier: last.stepMultiplier }) });
    this.finish(result);
    this.host.onPaid();
  }

  close(): void {
    this.current++;
    // So that `playFound` ignores results that are found after closing.
    this.isIdle = false;
    this.waits.drop();
    // `play` never continues after its pause was dropped, so the balance must be reloaded here.
    if (this.answer) this.host.onPaid();
  }

  private async play(
    result: GemCascadeSpinResult,
    isTurbo: boolean,
    startedAt: number,
    isCurrent: () => boolean,
  ): Promise<void> {
    const { initialBoard, steps = [] } = result.sequence;
    const [litMs, burstMs, restMs] = PAUSES[isTurbo ? 'turbo' : 'normal'];
    this.answer = result;
    this.host.show({ canSkip: true });
    await this.board?.land(initialBoard, isTurbo, startedAt);
    if (!isCurrent()) return;
    this.onRest(initialBoard);
    for (const [step, { stepMultiplier, clusters, removedCells, boardAfter }] of steps.entries()) {
      this.host.show({ multiplier: stepMultiplier, activeClusters: clusters });
      this.host.onSound('line');
      await this.waits.pause(litMs);
      this.host.onSound('burst', step);
      this.host.show({ shatteringCells: removedCells });
      await this.waits.pause(burstMs);
      this.host.show(NO_CLUSTERS);
      await this.board?.drop(boardAfter, removedCells, isTurbo);
      if (!isCurrent()) return;
      this.onRest(boardAfter);
      await this.waits.pause(restMs);
    }
    this.finish(result);
  }

  private onRest(board: readonly number[]): void {
    this.settled = board;
    this.host.onSound('land');
  }

  private finish(result: GemCascadeSpinResult): void {
    this.answer = null;
    this.isIdle = true;
    this.host.show({ canSkip: false, isSpinning: false, lastWin: result.netPayout });
    this.host.onFinish(result);
  }
}
