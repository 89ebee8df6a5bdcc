/*
 * Tests the spin logic with a fake host and a fake board under fake timers. `start` builds a game
 * whose `show` merges changes into a local state, and it records the sounds and the settled
 * boards. Board moves take 300 ms, so the tests can stop the clock in a chosen phase of a spin.
 * With the normal pauses, the first board lands at 300 ms, its cluster is lit until 860 ms and
 * bursts until 1,050 ms, and the next fall ends at 1,350 ms.
 */
import type { GemCascadeSpinResult } from '@/shared/gem-cascade';
import { GemGame, type GemPlay, IDLE, OPENING_BOARD } from './gem-game';

const board = (symbol: number) => new Array<number>(36).fill(symbol);
/**
 * The removed cells and the boards needn't follow from each other, since the game passes them on
 * without checking. Each board has its own symbol, so a test can tell which one was shown.
 */
const step = (symbol: number, stepMultiplier: number) => ({
  stepMultiplier,
  clusters: [{ cells: [0, 1, 2, 3, 4], symbol }],
  removedCells: [0, 1, 2, 3, 4],
  boardAfter: board(symbol + 1),
});
/**
 * Ends on `board(2)` with a step multiplier of 2, which are the values that a skip must show at
 * once.
 */
const answer: GemCascadeSpinResult = {
  sequence: { initialBoard: board(0), steps: [step(0, 1), step(1, 2)] },
  netPayout: 900,
  multiplier100: 180,
};

type Deliver = (result: GemCascadeSpinResult) => void;

function start(send: (stake: number, onFound: Deliver) => Promise<GemCascadeSpinResult>) {
  let play: GemPlay = IDLE;
  const sounds: string[] = [];
  const host = {
    send,
    show: (changes: Partial<GemPlay>) => {
      play = { ...play, ...changes };
    },
    onSound: (sound: string) => void sounds.push(sound),
    onFinish: jest.fn(),
    onFail: jest.fn(),
    onPaid: jest.fn(),
  };
  const game = new GemGame(host);
  const settled: (readonly number[])[] = [];
  let finishMove = () => {};
  // Like a real move, it ends after its duration or as soon as the board is settled. Otherwise a
  // skip would leave `play` waiting for the full 300 ms.
  const move = () =>
    new Promise<void>((done) => {
      finishMove = done;
      setTimeout(done, 300);
    });
  game.attach({
    beginSpin: () => {},
    land: move,
    drop: move,
    settle(cells) {
      settled.push(cells);
      finishMove();
    },
  });
  return { game, host, sounds, settled, play: () => play };
}

beforeEach(() => jest.useFakeTimers());

test('plays a cascade step by step, and reloads the balance at its end', async () => {
  const { game, host, sounds, play } = start(async () => answer);
  const spin = game.spin(100, false);
  await jest.advanceTimersByTimeAsync(310);
  // At 310 ms the first board has landed and the first cluster is lit, but the win must stay
  // hidden until the end.
  expect(play()).toMatchObject({ isSpinning: true, canSkip: true, multiplier: 1, lastWin: 0 });
  expect(play().activeClusters).toHaveLength(1);
  await jest.advanceTimersByTimeAsync(5_000);
  await spin;
  // One landing for the first board, then a line, a burst and a landing for each of the two steps.
  expect(sounds).toEqual(['land', 'line', 'burst', 'land', 'line', 'burst', 'land']);
  expect(play()).toMatchObject({ isSpinning: false, canSkip: false, multiplier: 2, lastWin: 900 });
  expect(host.onFinish).toHaveBeenCalledTimes(1);
  expect(host.onPaid).toHaveBeenCalledTimes(1);
});

// The player skips during the landing, while a cluster is lit, or during a fall.
test.each([100, 500, 1_150])('skipping after %d ms shows the result once', async (ms) => {
  const { game, host, settled, play } = start(async () => answer);
  void game.spin(100, false);
  await jest.advanceTimersByTimeAsync(ms);
  game.skip();
  // The second call finds no answer any more and must do nothing, or the win would be reported
  // twice.
  game.skip();
  await jest.advanceTimersByTimeAsync(5_000);
  expect(settled).toEqual([board(2)]);
  expect(play()).toMatchObject({ isSpinning: false, multiplier: 2, lastWin: 900, activeClusters: [] });
  expect(host.onFinish).toHaveBeenCalledTimes(1);
  // The count isn't fixed. `skip` reloads the balance, and a skip during a move also lets `run`
  // reach its own reload.
  expect(host.onPaid).toHaveBeenCalled();
});

test('restores the previous board after a failed spin, and reloads the balance', async () => {
  const { game, host, settled, play } = start(() => Promise.reject(new Error('Too slow')));
  await game.spin(100, true);
  // No board has come to rest yet, so the previous board is the opening one.
  expect(settled).toEqual([OPENING_BOARD]);
  expect(play().isSpinning).toBe(false);
  expect(host.onFail).toHaveBeenCalledWith(new Error('Too slow'));
  expect(host.onPaid).toHaveBeenCalled();
});

test('plays a result that is found after its spin has failed, unless another spin is running', async () => {
  let deliver: Deliver = () => {};
  const { game, host, play } = start((stake, onFound) => {
    // A stake of 100 stands for a request that never ends, which keeps the second spin running.
    if (stake === 100) return new Promise(() => {});
    deliver = onFound;
    return Promise.reject(new TypeError('Failed to fetch'));
  });
  await game.spin(500, false);
  expect(play()).toMatchObject({ isSpinning: false, lastWin: 0 });
  deliver(answer);
  await jest.advanceTimersByTimeAsync(5_000);
  expect(play()).toMatchObject({ isSpinning: false, lastWin: 900 });
  void game.spin(100, false);
  deliver(answer);
  await jest.advanceTimersByTimeAsync(5_000);
  // The late result was ignored: the running spin still shows no win, and `onFinish` keeps its
  // single call.
  expect(play()).toMatchObject({ isSpinning: true, lastWin: 0 });
  expect(host.onFinish).toHaveBeenCalledTimes(1);
});

test('reloads the balance when the game is closed while a result is played', async () => {
  const { game, host } = start(async () => answer);
  void game.spin(100, false);
  await jest.advanceTimersByTimeAsync(500);
  // At 500 ms a cluster is lit. Closing drops that pause, so `run` doesn't get to its reload and
  // `close` has to do it.
  game.close();
  expect(host.onPaid).toHaveBeenCalled();
});

test('does not play a result that arrives after the game was closed, but reloads the balance', async () => {
  let deliver: Deliver = () => {};
  const { game, host, sounds } = start(() => new Promise((done) => (deliver = done)));
  void game.spin(100, false);
  game.close();
  deliver(answer);
  await jest.advanceTimersByTimeAsync(5_000);
  expect(sounds).toEqual([]);
  expect(host.onFinish).not.toHaveBeenCalled();
  // `close` had no answer yet and left the reload to `run`, which does it when the result arrives.
  expect(host.onPaid).toHaveBeenCalledTimes(1);
});
