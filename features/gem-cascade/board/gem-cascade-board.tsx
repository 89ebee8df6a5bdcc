/*
 * Draws the grid of gems column by column between a background and a frame image, and animates
 * spins, landings and falls. Everything visible comes from one `Shown` state. `BoardMotion` draws
 * nothing itself: it schedules changes to that state through `show`, and the next render hands
 * each column its share. The game receives this object through `attach`. `beginSpin` has to come
 * before `land`, because it sets the reels turning that `land` stops one by one, while `settle`
 * may cut in at any moment.
 */
import { Image } from 'expo-image';
import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type CascadeCluster, GRID_COLS, GRID_SIZE } from '@/shared/gem-cascade';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Waits } from '../play/waits';
import { ClusterLights } from './cluster-lights';
import { Column, type ColumnMode } from './column';
import { clearedMs, fallsOf, fallTime, landMs, NORMAL, type Pace, paceOf, runsOnMs } from './timing';

/** How the game controls the board. The promises resolve when nothing moves any more. */
export interface GemBoardHandle {
  /** The old gems fall out, and the reels turn until `land` is called. */
  beginSpin(isTurbo: boolean): void;
  /**
   * `startedAt` is a `Date.now()` time. The time already spent waiting for the board counts
   * towards the spin.
   */
  land(board: readonly number[], isTurbo: boolean, startedAt: number): Promise<void>;
  /** Gems fall into the places of the removed ones, and new ones follow from above. */
  drop(boardAfter: readonly number[], removedCells: readonly number[], isTurbo: boolean): Promise<void>;
  /** Stops all animations and shows this board. */
  settle(board: readonly number[]): void;
}

interface Shown {
  gems: readonly number[];
  modes: readonly ColumnMode[];
  falls: readonly number[];
  fallMs: number;
  /** Incremented with each fall. */
  turn: number;
  pace: Pace;
}

/**
 * These arrays are shared by many states, so they must never be changed in place.
 */
const ALL_REST = new Array<ColumnMode>(GRID_COLS).fill('rest');
const ALL_RUN = new Array<ColumnMode>(GRID_COLS).fill('run');
const NO_FALLS = new Array<number>(GRID_SIZE).fill(0);

const atRest = (gems: readonly number[]): Shown => ({
  gems,
  modes: ALL_REST,
  falls: NO_FALLS,
  fallMs: 0,
  turn: 0,
  pace: NORMAL,
});

/**
 * Cells are numbered row by row. With six columns, column 2 consists of the cells 2, 8, 14 and so
 * on, from top to bottom.
 */
const columnOf = <T,>(cells: readonly T[], column: number): T[] =>
  cells.filter((_, cell) => cell % GRID_COLS === column);

/** One column gets its new gems, which follow the reel. */
const landing = (shown: Shown, column: number, board: readonly number[]): Shown => ({
  ...shown,
  gems: shown.gems.map((gem, cell) => (cell % GRID_COLS === column ? board[cell]! : gem)),
  modes: shown.modes.map((mode, i) => (i === column ? 'land' : mode)),
});

/** Plays the animations. The promise of each one resolves, even if `settle` cuts it short. */
class BoardMotion implements GemBoardHandle {
  private readonly waits = new Waits();
  /** Resolve the promises of `land` and `drop`. */
  private waiting: (() => void)[] = [];

  constructor(private readonly show: (change: (shown: Shown) => Shown) => void) {}

  beginSpin(isTurbo: boolean): void {
    // Starts a moment later, to keep the response to the press fast.
    this.waits.after(0, () => {
      // Keeps the gems that are on the board now, since they are the ones that fall out, and
      // clears the falls of the last drop.
      this.show((shown) => ({ ...atRest(shown.gems), modes: ALL_RUN, pace: paceOf(isTurbo) }));
    });
  }

  land(board: readonly number[], isTurbo: boolean, startedAt: number): Promise<void> {
    const pace = paceOf(isTurbo);
    // At normal pace the old gems are gone after 150 + 5 × 24 + 40 = 310 ms. A board that arrives
    // after 100 ms waits another 210, and one that arrives after 500 ms doesn't wait.
    this.waits.after(Math.max(0, clearedMs(pace) - (Date.now() - startedAt)), () => {
      // Measured again after the wait, because `runsOnMs` needs the current position of the reels
      // to end on a full turn.
      const elapsed = Date.now() - startedAt;
      const runs = ALL_RUN.map((_, column) => runsOnMs(column, elapsed, pace));
      for (const [column, run] of runs.entries())
        this.waits.after(run, () => this.show((shown) => landing(shown, column, board)));
      // The column that runs longest decides the end. Only after its landing is the state replaced
      // by a resting board.
      this.waits.after(Math.max(...runs) + landMs(pace), () => this.finishMove(() => atRest(board)));
    });
    return this.untilRest();
  }

  drop(board: readonly number[], removedCells: readonly number[], isTurbo: boolean): Promise<void> {
    const falls = fallsOf(removedCells);
    const fallMs = fallTime(falls, paceOf(isTurbo));
    // `atRest` sets `turn` to 0, so the new value must come after it. Consecutive drops then
    // differ in `turn`, which lets an equal fall play again.
    this.show(({ turn }) => ({ ...atRest(board), falls, fallMs, turn: turn + 1 }));
    // No change is passed, so the state stays as it is after the fall. The gems are already in
    // their places.
    this.waits.after(fallMs, () => this.finishMove());
    return this.untilRest();
  }

  settle(board: readonly number[]): void {
    // The waits go first, so that no step of the old move can change the settled board later.
    this.waits.drop();
    this.finishMove(() => atRest(board));
  }

  stop(): void {
    this.waits.drop();
  }

  private untilRest(): Promise<void> {
    return new Promise((done) => this.waiting.push(done));
  }

  private finishMove(change?: (shown: Shown) => Shown): void {
    if (change) this.show(change);
    const waiting = this.waiting;
    // The list is emptied before the calls, so each promise is resolved by one move only.
    this.waiting = [];
    for (const done of waiting) done();
  }
}

interface GemCascadeBoardProps {
  attach: (board: GemBoardHandle | null) => void;
  size: number;
  /** The board shown first. */
  board: readonly number[];
  activeClusters: readonly CascadeCluster[];
  shatteringCells: readonly number[];
}

export const GemCascadeBoard = memo(
  ({ attach, size, board, activeClusters, shatteringCells }: GemCascadeBoardProps) => {
    // `board` counts only for the first render. Later boards come through the handle.
    const [shown, setShown] = useState(() => atRest(board));
    // Kept in state so that one object, with its waits and promises, lasts as long as the
    // component.
    const [motion] = useState(() => new BoardMotion(setShown));
    // A new `attach` function would run the cleanup and stop a move in progress, so callers should
    // pass a stable one.
    useEffect(() => {
      attach(motion);
      return () => {
        attach(null);
        motion.stop();
      };
    }, [attach, motion]);

    const { gems, modes, falls, fallMs, turn, pace } = shown;
    const cell = size / GRID_COLS;
    // `NO_FALLS` only supplies the length here: one flag for each cell.
    const gone = NO_FALLS.map((_, i) => shatteringCells.includes(i));
    return (
      <View testID="gem-board" style={[styles.board, leftToRight, { width: size, height: size }]}>
        <Image source={require('@/assets/games/gem-cascade/board.webp')} style={StyleSheet.absoluteFill} />
        {modes.map((mode, column) => (
          <Column
            key={column}
            column={column}
            gems={columnOf(gems, column)}
            falls={columnOf(falls, column)}
            gone={columnOf(gone, column)}
            size={cell}
            {...{ mode, fallMs, turn, pace }}
          />
        ))}
        <ClusterLights clusters={activeClusters} bursting={shatteringCells} gems={gems} size={cell} />
        <Image source={require('@/assets/games/gem-cascade/frame.webp')} style={StyleSheet.absoluteFill} />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  board: { borderRadius: 20, overflow: 'hidden', boxShadow: '0px 0px 34px rgba(139, 92, 246, 0.5)' },
});
