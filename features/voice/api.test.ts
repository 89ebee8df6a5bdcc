/*
 * Exercises the token prefetch, the retry rules and the permission sync against a fake backend,
 * with fake timers in place of real waiting. The backend reads `answer` at each request, so a test
 * can change the reply after the setup. The number of calls to the token path shows whether a
 * prefetched token was used or a new one requested.
 */
import { fakeBackend, type Reply } from '@/scripts/jest/backend';
import {
  clearPrewarmedMediaToken,
  getMediaToken,
  getPrewarmState,
  prewarmMediaToken,
  syncMediaPermissions,
} from './api';

const TOKEN = 'POST /media/rooms/12/token';
const run = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
let backend: ReturnType<typeof fakeBackend>;
let answer: Reply;

beforeEach(() => {
  jest.useFakeTimers();
  // The prefetched token lives in a module variable that outlasts a test.
  clearPrewarmedMediaToken();
  answer = { body: { token: 't' } };
  backend = fakeBackend({
    [TOKEN]: () => answer,
    'POST /media/rooms/12/sync-permissions': () => ({ status: 500 }),
  });
});
afterEach(() => jest.useRealTimers());

test('uses a prefetched token once, for the same user, and only while it is fresh', async () => {
  prewarmMediaToken('12', 'asha');
  // Five seconds are within the 15-second lifetime, so the second prefetch sends nothing.
  await run(5000);
  prewarmMediaToken('12', 'asha');
  expect(await getMediaToken('12', 'asha')).toEqual({ token: 't' });
  expect(backend.callsOf(TOKEN)).toHaveLength(1);
  // The first read emptied the slot, so this one sends call 2.
  await getMediaToken('12', 'asha');
  expect(backend.callsOf(TOKEN)).toHaveLength(2);

  // The prefetch is call 3. Ravi's key doesn't match, which makes call 4 and leaves the slot
  // alone. At exactly 15,000 ms the token is too old, hence call 5.
  prewarmMediaToken('12', 'asha');
  await getMediaToken('12', 'ravi');
  await run(15_000);
  await getMediaToken('12', 'asha');
  expect(backend.callsOf(TOKEN)).toHaveLength(5);
});

test('clearing the token of room 1 keeps that of room 12', () => {
  prewarmMediaToken('12', 'asha');
  // The colon in the prefix matters: "12:asha" starts with "1" but not with "1:".
  clearPrewarmedMediaToken('1');
  expect(getPrewarmState().hasPromise).toBe(true);
  clearPrewarmedMediaToken('12');
  expect(getPrewarmState().hasPromise).toBe(false);
});

test.each([
  [401, undefined, 1],
  [403, 'KICKED_TEMP', 1],
  [403, 'ROOM_FULL', 2],
  [503, undefined, 2],
])(
  'a response with status %i and code %s fails after %i calls, marked as a token error',
  async (status, code, calls) => {
    answer = { status, body: { code, message: 'No.' } };
    // The handler is attached before the clock moves, so the rejection never goes unhandled.
    const failure = getMediaToken('12', 'asha').catch((error) => error);
    // The gap after the first attempt is 600 × 1 ms, and the second attempt is the last.
    await run(600);
    expect(await failure).toMatchObject({ status, code, isTokenFetchError: true });
    expect(backend.callsOf(TOKEN)).toHaveLength(calls);
  },
);

test('a failed sync of permissions resolves to null', async () => {
  expect(await syncMediaPermissions('12')).toBeNull();
});
