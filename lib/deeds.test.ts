import { useInAppToastStore } from './alert';
import { ApiError } from './api-client';
import { doOnce, stopTelling, tellUntilHeard, whenAllTold } from './deeds';

let mockOnline: (status: { isConnected: boolean }) => void = () => {};
jest.mock('./platform/network', () => ({
  onNetworkChange: (listener: typeof mockOnline) => {
    mockOnline = listener;
    return () => {};
  },
}));

const LOST = new TypeError('Failed to fetch');
const REFUSED = new ApiError('You are at a table already.', 409, 'ALREADY_AT_TABLE');

beforeEach(() => jest.useFakeTimers());

/** Answers in this order, over and over the last one. Remembers the keys that it was asked with. */
function server(...answers: (string | Error)[]) {
  const keys: string[] = [];
  const ask = async (key = '') => {
    const answer = answers[Math.min(keys.push(key), answers.length) - 1]!;
    if (answer instanceof Error) throw answer;
    return answer;
  };
  return { ask, keys, answers };
}

/** How a deed ends when nobody presses anything meanwhile. */
async function endOf(deed: Promise<unknown>) {
  const ended = deed.catch((error) => error);
  await jest.advanceTimersByTimeAsync(60_000);
  return ended;
}

test('a lost answer is asked for again with the same key, a refusal is not', async () => {
  const lossy = server(LOST, LOST, 'paid');
  expect(await endOf(doOnce({ name: 'gift', ask: lossy.ask, mayRepeat: true }))).toBe('paid');
  expect([lossy.keys.length, new Set(lossy.keys).size]).toEqual([3, 1]);

  const strict = server(REFUSED);
  expect(await endOf(doOnce({ name: 'gift', ask: strict.ask }))).toBe(REFUSED);
  expect(strict.keys).toHaveLength(1);

  // Nobody knows whether its key is honoured: only who presses again asks again.
  const unsure = server(LOST);
  expect(await endOf(doOnce({ name: 'ring', ask: unsure.ask }))).toBe(LOST);
  expect(unsure.keys).toHaveLength(1);
});

test('what ended without an answer is the same deed when it is asked for again, and a new one after that', async () => {
  const dead = server(LOST);
  expect(await endOf(doOnce({ name: 'pack', ask: dead.ask }))).toBe(LOST);
  const alive = server('paid');
  await endOf(doOnce({ name: 'pack', ask: alive.ask }));
  await endOf(doOnce({ name: 'pack', ask: alive.ask }));
  expect(alive.keys[0]).toBe(dead.keys[0]);
  expect(alive.keys[1]).not.toBe(dead.keys[0]);
});

test('what can be looked up is asked for again only when it was not done', async () => {
  const look = jest.fn(async (): Promise<string | undefined> => 'table 7');
  const lossy = server(LOST);
  expect(await endOf(doOnce({ name: 'table', ask: lossy.ask, look }))).toBe('table 7');
  expect(lossy.keys).toHaveLength(1);

  // Where it may be asked for again, the truth is read before anybody hears that there is no answer.
  const keyed = server(LOST);
  expect(await endOf(doOnce({ name: 'rose', ask: keyed.ask, look, mayRepeat: true }))).toBe('table 7');
  expect(keyed.keys.length).toBeGreaterThan(1);

  // It reached the server only after it was looked for.
  look.mockResolvedValueOnce(undefined);
  expect(await endOf(doOnce({ name: 'table', ask: server(LOST, REFUSED).ask, look }))).toBe('table 7');
});

test('what ended without an answer is found out and told once the line is back, and is over then', async () => {
  const notice = () => useInAppToastStore.getState().currentToast;
  const dead = server(LOST);
  const onFound = jest.fn();
  const sell = (ask: typeof dead.ask) =>
    doOnce({ name: 'sale', ask, mayRepeat: true, called: 'For Ravi', onFound });
  const deed = sell(dead.ask).catch((error) => error);
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await deed).toBe(LOST);
  dead.answers.push('sold');
  await jest.advanceTimersByTimeAsync(60_000);
  expect(notice()).toMatchObject({ title: 'For Ravi', body: 'It went through.' });
  expect(onFound).toHaveBeenCalledWith('sold');
  const alive = server('sold');
  await sell(alive.ask);
  expect(dead.keys).not.toContain(alive.keys[0]);

  // Nobody asks again for what can only be looked up.
  const unsure = server(LOST);
  const ring = doOnce({ name: 'ring', ask: unsure.ask, look: async () => undefined, called: 'A ring' });
  await endOf(ring);
  const tries = unsure.keys.length;
  await jest.advanceTimersByTimeAsync(60_000);
  expect([unsure.keys.length, notice()?.body]).toEqual([tries, 'It did not go through. Nothing was taken.']);
});

test('an end is told until it is heard, at once when the network is back, and never after it was taken back', async () => {
  const { ask, keys } = server(LOST, LOST, REFUSED);
  const told = jest.fn();
  void tellUntilHeard('room r1', () => ask()).then(told);
  void tellUntilHeard('room r1', () => ask());
  await jest.advanceTimersByTimeAsync(1_000);
  expect(keys).toHaveLength(2);
  mockOnline({ isConnected: true });
  await whenAllTold();
  expect([keys.length, told.mock.calls.length]).toEqual([3, 1]);

  const unheard = server(LOST);
  void tellUntilHeard('room r2', () => unheard.ask());
  await jest.advanceTimersByTimeAsync(0);
  stopTelling('room r2');
  await jest.advanceTimersByTimeAsync(60_000);
  expect(unheard.keys).toHaveLength(1);
});
