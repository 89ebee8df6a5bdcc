/*
 * Plays whole rounds of the greedy wheel through the real controller, against a simulated server
 * and on fake time. Requests go through a mocked api that can delay or fail them, and events reach
 * the controller through the same bus as in the app. Each test opens a game, moves the clock from
 * phase to phase, and compares what the player saw with the wallet and rounds of the simulated
 * world. The world, the network and the event switch are shared variables, which startAnew resets
 * before each test.
 */
import { QueryObserver } from '@tanstack/react-query';
import { ApiError } from '@/lib/api/error';
import { applyWalletBalance, resetLatestBalanceVersion } from '@/lib/balance-guard';
import { emitRoundGameEvent } from '@/lib/event-buses';
import { storage } from '@/lib/mmkv';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { seededRandom } from '@/sandbox/world/random';
import {
  bet,
  outcomeOfRound,
  playedRounds,
  resultOf,
  setNextOutcome,
  snapshotOf,
  subscribe,
  unsubscribe,
} from '@/sandbox/world/round-games';
import { pay, walletOf } from '@/sandbox/world/wallets';
import { createWorld, type World } from '@/sandbox/world/world';
import type { RoundSettlement, TileBets } from '@/shared/wire/minigames';
import { placeGreedyBet } from '../api';
import { leftToStake } from '../rounds/bet-book';
import { RoundGameController } from './round-game-controller';
import { RunningLight } from './running-light';

const ME = 'me';
/**
 * The eight slots match the tiles '0' to '7' that the tests bet on.
 */
const RING = { slots: 8, slotsPerSecond: 13, creepPerSecond: 7.7 };

// The sandbox's rounds answer the requests. Each test can make the network slow or unreliable.
let world: World;
/**
 * Awaited once on the way to the server and once on the way back. Tests replace it to add delays
 * or errors.
 */
let network: () => Promise<void>;
/**
 * Ids of the rounds whose result was requested, to prove that a finished round is not asked for
 * again.
 */
let requestedResults: string[];
const call =
  <Args extends unknown[], Answer>(answer: (...args: Args) => Answer) =>
  async (...args: Args): Promise<Answer> => {
    // A failure here means that the server never saw the request. A failure in the second wait
    // comes after the work is done, so a bet can count although its caller gets an error. A delay
    // of 80 ms makes a round trip of 160 ms.
    await network();
    const response = withApiErrors(() => answer(...args));
    await network();
    return response;
  };
/**
 * Turns an error thrown by the sandbox into the ApiError that the app's code expects from a
 * request.
 */
const withApiErrors = <Answer>(answer: () => Answer): Answer => {
  try {
    return answer();
  } catch (error) {
    const { status, code, message } = error as { status: number; code: string; message: string };
    throw new ApiError(message, status, code);
  }
};
const mockApi = {
  subscribeRoundGame: call(() => subscribe(world, 'greedy', ME)),
  unsubscribeRoundGame: call(() => unsubscribe(world, 'greedy', ME)),
  getRoundGameSnapshot: call(() => {
    // Another name than in events: servers may use either.
    const { serverNow: serverTime, ...snapshot } = snapshotOf(world, 'greedy', ME);
    return { ...snapshot, serverTime };
  }),
  getRoundResult: call((_: string, roundId: string) => {
    requestedResults.push(roundId);
    return resultOf(world, 'greedy', roundId, ME);
  }),
  getGameOdds: async () => ({}),
  placeGreedyBet: call((_: number, bets: TileBets, roundId?: string, betId?: string) =>
    bet(world, 'greedy', ME, { roundId, betId, bets }),
  ),
};
// Jest moves this call above the imports, before mockApi has a value. The proxy looks a function
// up only when it is used, and the prefix mock is what lets the factory refer to an outside
// variable.
jest.mock('../api', () => new Proxy({}, { get: (_, name: keyof typeof mockApi) => mockApi[name] }));

jest.mock('@/lib/platform/app-state', () => {
  // Created inside the factory because the call is hoisted. The tests get the same object through
  // requireMock.
  const phone = { state: 'active', listeners: new Set<jest.Mock>() };
  return {
    phone,
    currentAppState: () => phone.state,
    onAppStateChange(listener: jest.Mock) {
      phone.listeners.add(listener);
      return () => phone.listeners.delete(listener);
    },
  };
});
const { phone } = jest.requireMock('@/lib/platform/app-state');
function setAppState(state: string) {
  phone.state = state;
  // Loops over a copy, as a listener may add or remove listeners while it runs.
  for (const listener of [...phone.listeners]) listener(state);
}

let receivesEvents = true;

beforeEach(() => {
  // The fake clock has to be in place before startAnew creates the world, so that both run on the
  // same time.
  jest.useFakeTimers({ now: Date.UTC(2026, 5, 1, 12) });
  // Draws a frame every 50 ms of fake time, so the light moves only when a test advances the
  // clock.
  globalThis.requestAnimationFrame = (draw) => setTimeout(() => draw(Date.now()), 50) as unknown as number;
  globalThis.cancelAnimationFrame = clearTimeout;
  startAnew();
});
afterEach(() => {
  world.stop();
  jest.useRealTimers();
});

function startAnew() {
  world?.stop();
  world = createWorld('test', 'empty');
  world.pushToUser = (_, { type, payload }) => {
    // A lost message loses both the game event and the wallet update below.
    if (!receivesEvents) return;
    emitRoundGameEvent(type, payload);
    // The user socket updates the wallet even if no game is open.
    const { newBalanceCoins, balanceVersion } = payload as Partial<RoundSettlement>;
    applyWalletBalance(queryClient, newBalanceCoins, balanceVersion);
  };
  network = async () => {};
  receivesEvents = true;
  requestedResults = [];
  storage.clearAll();
  queryClient.clear();
  // Must follow the clear, which would remove it. The shown balance starts equal to the one in the
  // new world.
  queryClient.setQueryData(APP_QUERY_KEYS.user.wallet, { goldCoins: walletOf(world, ME).goldCoins });
  resetLatestBalanceVersion();
}

function openGame() {
  const controller = new RoundGameController(
    'greedy',
    (read) => new RunningLight('greedy', RING, read),
    (delta, roundId, betId) => placeGreedyBet(0, delta, roundId, betId),
  );
  // One entry for each result that appears. Engine updates that keep the same result object add
  // nothing, but a result that vanishes and comes back is listed again, which is how the tests
  // notice a repeat.
  const shown: string[] = [];
  let last: unknown = null;
  controller.subscribe(() => {
    const { result } = controller.getView();
    if (result && result !== last) shown.push(`${result.roundId} ${result.won}`);
    last = result;
  });
  // The subscription above is in place before the game opens, so a result shown right away is
  // recorded too.
  return { controller, shown, close: controller.open() };
}

const coins = () => queryClient.getQueryData<{ goldCoins: number }>(APP_QUERY_KEYS.user.wallet)?.goldCoins;
const wait = (ms: number) => jest.advanceTimersByTimeAsync(ms);
async function until(controller: RoundGameController, phase: string) {
  // Returns at once if the phase is already there. The tests therefore wait for a result first and
  // then for betting, to start near the beginning of a betting phase. The steps can overshoot by
  // up to 250 ms.
  while (controller.engine.getView().phase !== phase) await wait(250);
}

test('a bet is deducted once, and its result is shown and paid once, after the light has stopped', async () => {
  const { controller, shown, close } = openGame();
  await wait(100);
  // Until then, a spinner covers the game.
  expect(controller.results.getLoadingState()).toBe('ready');
  await until(controller, 'result');
  await until(controller, 'betting');
  setNextOutcome(world, 'greedy', 'corn');
  const before = walletOf(world, ME).goldCoins;
  controller.bet(['2'], 1_000, before);
  // Places 250 on each of four tiles, so the stakes add up to 2,000.
  controller.bet(['4', '5', '6', '7'], 250, before);
  await until(controller, 'calculating');
  expect(coins()).toBe(before - 2_000);
  await wait(9_000);
  // The wheel is still turning after nine seconds, and nothing may give the result away.
  expect(shown).toEqual([]);
  await until(controller, 'result');
  await wait(100);
  const { result, recent } = controller.getView();
  // Only the 1,000 on tile 2 wins: 5 × 1,000 is 5,000, less the stakes of 2,000 leaves 3,000 more
  // than before.
  expect(result).toMatchObject({ won: 5_000, bet: 2_000, multiplier: 5, winner: { symbol: 'corn' } });
  expect([controller.animation.getLights().slot, recent[0], coins()]).toEqual([2, 'corn', before + 3_000]);
  close();

  requestedResults = [];
  const again = openGame();
  await wait(60_000);
  // Neither the closed game nor the new one shows the round again, and no result is even
  // requested.
  expect([shown.length, again.shown, requestedResults]).toEqual([1, [], []]);
  again.close();
});

test('lights the winner also for players who open the game after the spin', async () => {
  const { controller, close } = openGame();
  await wait(100);
  await until(controller, 'result');
  close();
  const again = openGame();
  await wait(100);
  const { winner } = again.controller.animation.getLights();
  expect(winner).toEqual(outcomeOfRound(world, 'greedy', again.controller.engine.getView().roundId));
  again.close();
});

test('a double tap that closes a result does not bet on the tile below', async () => {
  const { controller, close } = openGame();
  await wait(100);
  await until(controller, 'result');
  await until(controller, 'betting');
  controller.closeResult();
  await wait(250);
  // Comes 250 ms after closing and is ignored. The same bet 100 ms later counts.
  controller.bet(['0'], 1_000, 5_000);
  expect(controller.engine.getView().book.totalVisualBet).toBe(0);
  await wait(100);
  controller.bet(['0'], 1_000, 5_000);
  expect(controller.engine.getView().book.totalVisualBet).toBe(1_000);
  close();
});

test('deducts a stake only once if its event arrives before its response', async () => {
  const { controller, close } = openGame();
  await wait(100);
  await until(controller, 'result');
  await until(controller, 'betting');
  network = () => later(80);
  const before = walletOf(world, ME).goldCoins;
  const seen = new Set<number | undefined>();
  // Collects each balance the player could have seen, on any change of the engine or the cache. A
  // single value in the set proves that the stake was never missing or taken twice, even for a
  // moment.
  const noteBalance = () => seen.add(leftToStake(coins(), controller.engine.getView().book));
  const ends = [controller.engine.subscribe(noteBalance), queryClient.getQueryCache().subscribe(noteBalance)];
  controller.bet(['0'], 1_000, before);
  await wait(1_000);
  expect([...seen]).toEqual([before - 1_000]);
  for (const end of ends) end();
  close();
});

test('does not take a late report about the previous round for bets in the new one', async () => {
  const { controller, close } = openGame();
  await wait(100);
  await until(controller, 'result');
  const { roundId } = controller.engine.getView();
  await until(controller, 'betting');
  // Carries the id of the round that has just ended, so its stake must not enter the new book.
  emitRoundGameEvent('GAME_BET_CONFIRMED', { game: 'greedy', roundId, userBets: { 0: 1_000 } });
  expect(controller.engine.getView().book.confirmedBets).toEqual({});
  close();
});

test.each([
  ['at once', 12_000],
  ['many rounds later', 400_000],
])('shows the result to a player who leaves during the spin and comes back %s', async (_, awayMs) => {
  const { controller, shown, close } = openGame();
  await wait(100);
  await until(controller, 'result');
  await until(controller, 'betting');
  controller.bet(['0'], 1_000, 5_000);
  await until(controller, 'calculating');
  close();
  await wait(awayMs);
  const again = openGame();
  await wait(1_000);
  expect([shown.length, again.shown.length]).toEqual([0, 1]);
  again.close();
});

test('coins that were bought since an old round are still there when its result is shown', async () => {
  // Copies the wallet, because the cache must not share an object that the world may change.
  const queryFn = async () => ({ ...walletOf(world, ME) });
  const wallet = new QueryObserver(queryClient, { queryKey: APP_QUERY_KEYS.user.wallet, queryFn });
  // Keeps the query active, so that it can be fetched again during the test.
  const stop = wallet.subscribe(() => {});
  const { controller, close } = openGame();
  await wait(100);
  await until(controller, 'result');
  await until(controller, 'betting');
  controller.bet(['0'], 1_000, 5_000);
  await wait(1_000);
  close();
  await wait(400_000);
  pay(world, ME, 'goldCoins', 60_000, 'top_up');
  const again = openGame();
  await wait(1_000);
  expect([again.shown.length, coins()]).toEqual([1, walletOf(world, ME).goldCoins]);
  again.close();
  stop();
});

test('an event without the id of its round stops the bets, but not the wheel', async () => {
  const { controller, close } = openGame();
  await wait(100);
  await until(controller, 'result');
  await until(controller, 'betting');
  emitRoundGameEvent('GAME_ROUND_PHASE', { game: 'greedy', phase: 'betting' });
  expect(controller.bet(['0'], 1_000, 5_000)).toBe(false);
  emitRoundGameEvent('GAME_ROUND_PHASE', { game: 'greedy', phase: 'calculating' });
  await wait(1_000);
  expect(controller.animation.getLights().slot).not.toBe(-1);
  close();
});

test('ignores a snapshot of the previous round that arrives after the next one has begun', async () => {
  const { controller, close } = openGame();
  await wait(100);
  await until(controller, 'result');
  const { endsAt } = controller.engine.getView();
  // Stops 200 ms before the end of the round. The request reaches the server after 150 ms, still
  // in the old round, and the response lands at 300 ms, 100 ms into the next one.
  await wait(endsAt - Date.now() - 200);
  // The server answers before the round ends, but the response arrives later.
  network = () => later(150);
  void controller.engine.syncSnapshot();
  // Moves to 50 ms after the change, so the list below starts in the new round and still covers
  // the late response.
  await wait(250);
  const phases: string[] = [];
  controller.engine.subscribe(() => phases.push(controller.engine.getView().phase));
  await wait(2_000);
  expect(new Set(phases)).toEqual(new Set(['betting']));
  close();
});

test('with random taps, pauses and lost messages, all coins are counted and each result is shown once', async () => {
  // A fixed seed repeats the same taps and failures on each run.
  const random = seededRandom('titles');
  for (let game = 0; game < 25; game++) {
    // Resets the network as well, so the unreliable one has to be set after it.
    startAnew();
    let isDown = false;
    network = async () => {
      await later(random.int(5, 400));
      // Checked twice per request, so about 88% get through while the connection is up.
      if (isDown || random.next() < 0.06) throw new TypeError('Failed to fetch');
    };
    const { controller, shown, close } = openGame();
    for (let step = 0; step < 90; step++) {
      const luck = random.next();
      // Half of the steps bet. The next band sets both flags to false, which brings the connection
      // back, and only the third one cuts it. The fourth switches the app between background and
      // active, and the rest just let time pass.
      if (luck < 0.5) controller.bet([String(random.int(0, 7))], 1_000, coins() ?? 0);
      else if (luck < 0.55) isDown = receivesEvents = false;
      else if (luck < 0.57) isDown = true;
      else if (luck < 0.6) setAppState(phone.state === 'active' ? 'background' : 'active');
      if (!isDown) receivesEvents = random.next() < 0.95;
      await wait(random.int(50, 2_500));
    }
    isDown = false;
    receivesEvents = true;
    network = async () => {};
    // Going through the background makes the app return to the foreground, whatever state the
    // steps left it in.
    setAppState('background');
    setAppState('active');
    await wait(100_000);
    const played = playedRounds(world, 'greedy', ME);
    // Results may appear in another order than the rounds were played, so both lists are sorted. A
    // missing, repeated or wrongly paid result still makes them differ.
    expect([...shown].sort()).toEqual(played.map(({ roundId, payout }) => `${roundId} ${payout}`).sort());
    expect(coins()).toBe(walletOf(world, ME).goldCoins);
    close();
  }
});

/**
 * Runs on the fake clock too, so it ends only when a test advances the time.
 */
const later = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));
