import { ApiError } from '@/lib/api/error';
import { seededRandom } from '@/sandbox/world/random';
import { betsByKey } from '@/shared/round-rules';
import type { BetAnswer, TileBets } from '@/shared/wire/minigames';
import { type BetCall, mergeDisplayBets, RoundGameDeltaEngine } from './bet-book';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const refusal = (code: string, status = 400) => new ApiError('No', status, code);
const RICH = 1_000_000;
const ONE_TILE = 1;

/** A book in round "r1", and the calls that it makes. They get `answers` in order; the last one repeats. */
function open(...answers: (BetAnswer | Error)[]) {
  const calls: { delta: TileBets; betId: string }[] = [];
  const sendBet: BetCall = async (delta, _, betId) => {
    const answer = answers[Math.min(calls.length, answers.length - 1)];
    calls.push({ delta, betId });
    if (answer instanceof Error) throw answer;
    return answer;
  };
  const book = new RoundGameDeltaEngine();
  book.setRound('r1', 'betting');
  return { book, calls, sendBet };
}

test('taps show at once and are sent together, and later taps follow with a new id', async () => {
  const { book, calls, sendBet } = open({});
  book.addBet('1', 100, RICH, sendBet);
  book.addBet('2', 50, RICH);
  expect(book.getState()).toMatchObject({ totalVisualBet: 150, totalConfirmedBet: 0 });
  jest.advanceTimersByTime(300);
  book.addBet('1', 100, RICH);
  await jest.advanceTimersByTimeAsync(300);
  expect(calls.map(({ delta }) => delta)).toEqual([{ '1': 100, '2': 50 }, { '1': 100 }]);
  expect(calls[0]?.betId).not.toBe(calls[1]?.betId);
  expect(book.getState()).toMatchObject({ confirmedBets: { '1': 200, '2': 50 }, inFlight: false });
});

test('accepts taps until the round locks, and tells the player about those that came too late', async () => {
  const { book, calls, sendBet } = open({});
  for (let tap = 0; tap < 12; tap++) {
    book.addBet('1', 10, RICH, sendBet);
    await jest.advanceTimersByTimeAsync(tap < 11 ? 250 : 0);
  }
  // The first bets must not wait for the last tap, or a slow connection could not send them in time.
  expect(calls.length).toBeGreaterThan(1);
  book.setRound('r1', 'betting', true);
  await jest.advanceTimersByTimeAsync(0);
  book.setRound('r1', 'calculating');
  expect(book.getState()).toMatchObject({
    bets: { '1': 120 },
    confirmedBets: { '1': 120 },
    errorMessage: null,
  });

  book.setRound('r2', 'betting');
  book.addBet('1', 10, RICH);
  book.setRound('r2', 'calculating');
  expect(book.getState()).toMatchObject({ bets: {}, errorMessage: expect.stringContaining('locking') });
});

test.each<[string, (book: RoundGameDeltaEngine) => boolean, string]>([
  [
    'more tiles than allowed',
    (book) => book.addBet('9', 1, RICH, undefined, ONE_TILE),
    'Maximum 1 tiles allowed',
  ],
  ['more than the wallet holds', (book) => book.addBet('1', 901, 1_000), 'Not enough Coins in wallet.'],
  ['a double beyond the wallet', (book) => book.doubleBets(199), 'Not enough Coins to double'],
])('refuses %s without changing the bets', (_, act, message) => {
  const { book } = open({});
  book.addBet('1', 100, RICH);
  expect(act(book)).toBe(false);
  expect(book.getState()).toMatchObject({
    bets: { '1': 100 },
    errorMessage: expect.stringContaining(message),
  });
});

test('uses the server’s balance if it is lower than the wallet', () => {
  const { book } = open({});
  book.setSettledBalance(500);
  expect(book.addBet('1', 1_000, RICH)).toBe(false);
  expect(book.addBet('1', 500, RICH)).toBe(true);
});

test('retries a lost bet with the same id, and resyncs with the server after the third attempt', async () => {
  const { book, calls, sendBet } = open(new TypeError('Failed to fetch'));
  book.onNeedResync = jest.fn();
  book.addBet('1', 100, RICH, sendBet);
  await jest.advanceTimersByTimeAsync(300 + 500 + 1_000);
  expect(calls).toHaveLength(3);
  expect(new Set(calls.map(({ betId }) => betId)).size).toBe(1);
  expect(book.getState()).toMatchObject({ bets: {}, errorMessage: expect.stringContaining('Re-syncing') });
  expect(book.onNeedResync).toHaveBeenCalledTimes(1);
});

test.each([
  ['is sent once the server responds again', 3, { '2': 50 }],
  ['is removed if the server never responds', 99, {}],
])('a stake that was tapped while the previous bet was failing %s', async (_, lostResponses, left) => {
  const { book, sendBet } = open(...Array<Error>(lostResponses).fill(new TypeError('Failed to fetch')), {});
  book.addBet('1', 100, RICH, sendBet);
  await jest.advanceTimersByTimeAsync(500);
  book.addBet('2', 50, RICH);
  await jest.advanceTimersByTimeAsync(6_000);
  expect(book.getState()).toMatchObject({ bets: left, confirmedBets: left, inFlight: false });
});

test('clears the message about retrying once the bet is accepted', async () => {
  const { book, sendBet } = open(new TypeError('Failed to fetch'), {});
  book.addBet('1', 100, RICH, sendBet);
  await jest.advanceTimersByTimeAsync(300);
  expect(book.getState().errorMessage).toContain('Retrying');
  await jest.advanceTimersByTimeAsync(500);
  expect(book.getState()).toMatchObject({ confirmedBets: { '1': 100 }, errorMessage: null });
});

test('does not resend a bet that an event has confirmed, and sends the next one', async () => {
  const { book, calls, sendBet } = open(new ApiError('', 408, 'TIMEOUT'), {});
  book.addBet('1', 100, RICH, sendBet);
  jest.advanceTimersByTime(300);
  book.addBet('2', 50, RICH);
  book.syncConfirmedBets({ '1': 100 });
  await jest.advanceTimersByTimeAsync(0);
  expect(calls.map(({ delta }) => delta)).toEqual([{ '1': 100 }, { '2': 50 }]);
  expect(book.getState()).toMatchObject({ confirmedBets: { '1': 100, '2': 50 }, errorMessage: null });
});

test.each([
  ['that is still working on the bet gets another retry', 'BUSY', { '1': 100 }, 0],
  ['that refuses the retry is asked for the accepted bets', 'ROUND_EXPOSURE_FULL', {}, 1],
])('retry after a lost response: a server %s', async (_, code, bets, resyncs) => {
  const { book, calls, sendBet } = open(new TypeError('Failed to fetch'), refusal(code, 409), {});
  book.onNeedResync = jest.fn();
  book.addBet('1', 100, RICH, sendBet);
  await jest.advanceTimersByTimeAsync(300 + 500 + 1_000);
  expect(new Set(calls.map(({ betId }) => betId)).size).toBe(1);
  expect(book.getState()).toMatchObject({ bets, confirmedBets: bets, inFlight: false });
  expect(book.onNeedResync).toHaveBeenCalledTimes(resyncs);
});

test('an outdated event neither resends a bet nor removes a tap', async () => {
  const { book, calls, sendBet } = open({});
  book.addBet('1', 100, RICH, sendBet);
  await jest.advanceTimersByTimeAsync(300);
  book.syncConfirmedBets({});
  book.addBet('1', 20, RICH);
  // These bets were placed on another phone.
  book.syncConfirmedBets({ '1': 150 });
  expect(book.getState()).toMatchObject({ bets: { '1': 170 }, confirmedBets: { '1': 150 } });
  await jest.advanceTimersByTimeAsync(300);
  expect(calls.map(({ delta }) => delta)).toEqual([{ '1': 100 }, { '1': 20 }]);
});

test('a refusal reverts only the refused bet, not later taps', async () => {
  const { book, sendBet } = open(refusal('ROUND_EXPOSURE_FULL'));
  book.addBet('1', 100, RICH, sendBet);
  jest.advanceTimersByTime(300);
  book.addBet('2', 50, RICH);
  await jest.advanceTimersByTimeAsync(0);
  expect(book.getState()).toMatchObject({
    bets: { '2': 50 },
    errorMessage: expect.stringContaining('exposure limit'),
  });
});

test('reloads the balance if the player has spent coins elsewhere', async () => {
  const { book, sendBet } = open(refusal('INSUFFICIENT_BALANCE', 402));
  book.onNeedResync = jest.fn();
  book.addBet('1', 100, RICH, sendBet);
  await jest.advanceTimersByTimeAsync(300);
  expect(book.getState()).toMatchObject({ bets: {}, errorMessage: expect.stringContaining('Insufficient') });
  expect(book.onNeedResync).toHaveBeenCalledTimes(1);
});

test.each([
  ['from its response', { confirmedBets: { '1': 5_000 } }],
  ['after a resync', {}],
])('when the server reduces a bet to the balance, shows the accepted amount %s', async (_, response) => {
  const { book, sendBet } = open({ ...response, totalBet: 5_000 });
  book.onNeedResync = () => book.syncConfirmedBets({ '1': 5_000 });
  book.addBet('1', 8_000, RICH, sendBet);
  await jest.advanceTimersByTimeAsync(300);
  expect(book.getState()).toMatchObject({
    bets: { '1': 5_000 },
    errorMessage: expect.stringContaining('5,000 Gold confirmed'),
  });
});

test('a response that arrives in the next round does not change its bets', async () => {
  const { book } = open();
  const answers: ((answer: BetAnswer) => void)[] = [];
  const calls: string[] = [];
  const sendBet: BetCall = (_delta, roundId) => {
    calls.push(roundId);
    return new Promise((resolve) => answers.push(resolve));
  };
  book.addBet('1', 100, RICH, sendBet);
  jest.advanceTimersByTime(300);
  book.setRound('r1', 'calculating');
  book.setRound('r2', 'betting');
  book.addBet('2', 70, RICH, sendBet);
  jest.advanceTimersByTime(300);
  answers[0]?.({ confirmedBets: { '1': 100 } });
  await jest.advanceTimersByTimeAsync(1_000);
  expect(calls).toEqual(['r1', 'r2']);
  expect(book.getState()).toMatchObject({ bets: { '2': 70 }, confirmedBets: {}, inFlight: true });
});

test.each([
  ['by its late response', false],
  ['by the accepted bets of a snapshot', true],
])(
  'a bet that was pending when betting closed is kept once confirmed %s, and the warning disappears',
  async (_, isAnswerLost) => {
    const { book } = open();
    book.onTakenAfterAll = jest.fn();
    let answer: (taken: BetAnswer) => void = () => {};
    book.addBet('1', 100, RICH, () => new Promise((resolve) => (answer = resolve)));
    jest.advanceTimersByTime(300);
    book.setRound('r1', 'calculating');
    expect(book.getState().errorMessage).toContain('locking');
    book.syncConfirmedBets({});
    expect(book.onTakenAfterAll).not.toHaveBeenCalled();
    if (isAnswerLost) book.syncConfirmedBets({ '1': 100 });
    else answer({ confirmedBets: { '1': 100 } });
    await jest.advanceTimersByTimeAsync(0);
    expect(book.getState()).toMatchObject({ bets: { '1': 100 }, errorMessage: null });
    expect(book.onTakenAfterAll).toHaveBeenCalledWith(expect.stringContaining('locking'));
  },
);

test('clearing keeps bets that were accepted or are being sent', async () => {
  const { book, sendBet } = open({});
  expect(book.clearUnconfirmedBets()).toEqual({ clearedUnconfirmed: false, hadConfirmed: false });
  book.addBet('1', 100, RICH, sendBet);
  await jest.advanceTimersByTimeAsync(300);
  book.addBet('1', 30, RICH);
  book.addBet('2', 30, RICH);
  expect(book.clearUnconfirmedBets()).toEqual({ clearedUnconfirmed: true, hadConfirmed: true });
  expect(book.getState().bets).toEqual({ '1': 100 });
});

test('a tile shows the tapped or the accepted amount, whichever is larger, even if the server sends text', () => {
  expect(mergeDisplayBets({ '1': 100 }, { '1': '150', '2': 'x' } as never)).toEqual({ '1': 150, '2': 0 });
});

test('counts a stake for the same tile, whether the server names it by its id or its number', () => {
  const book = new RoundGameDeltaEngine((bets) => betsByKey('spin77', bets));
  book.setRound('r1', 'betting');
  book.syncConfirmedBets({ '0': 100, plum: 50 });
  expect(book.addBet('watermelon', 100, RICH, undefined, 2)).toBe(true);
  expect(book.getState().bets).toEqual({ watermelon: 200, plum: 50 });
});

test('with random taps, errors and delays, the server takes only tapped coins and both sides end with the same bets', async () => {
  const random = seededRandom('bursts');
  for (let game = 0; game < 60; game++) {
    const acceptedBets = new Map<string, TileBets>();
    const acceptedIds = new Set<string>();
    const tapped = new Map<string, TileBets>();
    const book = new RoundGameDeltaEngine();
    let current = '';
    const sendEvent = (roundId: string) =>
      setTimeout(() => roundId === current && book.syncConfirmedBets({ ...acceptedBets.get(roundId) }), 100);
    const sendBet: BetCall = async (delta, roundId, betId) => {
      const luck = random.next();
      await new Promise((resolve) => setTimeout(resolve, random.int(0, 900)));
      if (luck < 0.15) throw new TypeError('Failed to fetch');
      if (luck < 0.25) throw refusal('ROUND_EXPOSURE_FULL');
      const bets = acceptedBets.get(roundId) ?? {};
      if (!acceptedIds.has(betId))
        for (const [tile, coins] of Object.entries(delta)) bets[tile] = (bets[tile] ?? 0) + coins;
      acceptedIds.add(betId);
      acceptedBets.set(roundId, bets);
      sendEvent(roundId);
      if (luck < 0.45) throw new ApiError('Request timeout after 15000ms', 408, 'TIMEOUT');
      return { confirmedBets: { ...bets } };
    };
    book.onNeedResync = () => sendEvent(current);
    for (let round = 0; round < 3; round++) {
      const roundId = `r${round}`;
      current = roundId;
      book.setRound(roundId, 'betting');
      const taps: TileBets = {};
      tapped.set(roundId, taps);
      for (let tap = 0; tap < 12; tap++) {
        const tile = String(random.int(0, 2));
        if (book.addBet(tile, 10, RICH, sendBet)) taps[tile] = (taps[tile] ?? 0) + 10;
        await jest.advanceTimersByTimeAsync(random.int(0, 700));
      }
      if (random.next() < 0.5) await jest.advanceTimersByTimeAsync(6_000);
      book.setRound(roundId, 'betting', true);
      await jest.advanceTimersByTimeAsync(random.int(0, 500));
      book.setRound(roundId, 'calculating');
      if (round < 2) await jest.advanceTimersByTimeAsync(random.int(0, 800));
    }
    await jest.advanceTimersByTimeAsync(6_000);
    for (const [id, bets] of acceptedBets)
      for (const [tile, coins] of Object.entries(bets))
        expect(coins).toBeLessThanOrEqual(tapped.get(id)?.[tile] ?? 0);
    const staked = acceptedBets.get('r2') ?? {};
    const { bets, confirmedBets } = book.getState();
    expect([bets, confirmedBets]).toEqual([staked, staked]);
  }
});

test('after "Clear", the next tap waits for the full delay again', async () => {
  const { book, calls, sendBet } = open({});
  book.addBet('1', 100, RICH, sendBet);
  book.clearUnconfirmedBets();
  await jest.advanceTimersByTimeAsync(5_000);
  book.addBet('1', 100, RICH);
  await jest.advanceTimersByTimeAsync(200);
  expect(calls).toEqual([]);
});
