/*
 * Checks the reconnect verdicts, the delays, the relay choice and the recognition of transport
 * failures. The functions get the time, the failure count and the error as arguments, so the tests
 * need no clock, timer or connection. The tables list only what differs from a shared base case,
 * or the bare arguments, next to the expected result.
 */
import { computeReconnectDelay, type ReconnectInput, shouldRetryReconnect } from './reconnect';
import { computeIceTransportPolicy, isIceOrTransportFailure } from './transport';

test.each<[string, Partial<ReconnectInput>, object]>([
  ['lets a listener retry slowly after three minutes', {}, { retry: true, reason: 'relaxed_window' }],
  ['lets a speaker retry quickly', { isSeated: true }, { retry: true }],
  [
    'slows a speaker down after many attempts',
    { isSeated: true, recentAttemptsCount: 20 },
    { retry: true, reason: 'rate_limited' },
  ],
  [
    'does not reconnect a user who was kicked',
    { errorCode: 'KICKED' },
    { retry: false, reason: 'fatal_auth_error_KICKED' },
  ],
  [
    'does not reconnect to a deleted room',
    { disconnectReason: 5 },
    { retry: false, reason: 'non_retryable_disconnect_reason_5' },
  ],
  [
    'does not reconnect a user who has left',
    { isIntentional: true },
    { retry: false, reason: 'intentional_disconnect' },
  ],
])('%s', (_rule, changes, expected) => {
  // The base case is a listener whose attempts began 180,001 ms ago, one millisecond more than
  // `RECONNECT_WINDOW_MS`. Without changes it therefore falls just outside the window.
  const input = {
    isIntentional: false,
    enabled: true,
    roomId: 'r',
    isSeated: false,
    startTimeMs: 1,
    nowMs: 180_002,
  };
  expect(shouldRetryReconnect({ ...input, allowRelaxedWindow: true, ...changes })).toEqual(expected);
});

const [LIMITED, NOT_LIMITED] = [true, false];

// The growing delay is 1000 × 1.5^attempt, rounded down: attempt 2 gives 2250, attempt 9 about
// 38,000, which is cut to 4000. Passing `undefined` as the server's delay leaves that rule out and
// still reaches the fourth argument.
test.each<[string, Parameters<typeof computeReconnectDelay>, number]>([
  ['for six seconds if the server asks for less', [3, NOT_LIMITED, 2000], 6000],
  ['as long as the server asks', [3, NOT_LIMITED, 9000], 9000],
  ['for six seconds after too many attempts', [0, LIMITED], 6000],
  ['longer after each attempt', [2], 2250],
  ['for four seconds at most', [9], 4000],
  ['up to another maximum if there is one', [10, NOT_LIMITED, undefined, 30_000], 30_000],
])('waits %s', (_rule, input, delay) => {
  expect(computeReconnectDelay(...input)).toBe(delay);
});

test('from the second failure on, every other attempt uses only relay servers', () => {
  const policies = [0, 1, 2, 3, 4].map((failures) => computeIceTransportPolicy(false, failures));
  expect(policies).toEqual(['all', 'all', 'relay', 'all', 'relay']);
});

// The two spaces in the first message and the "ice" inside "price" test the edges of the ICE
// pattern. In the last three rows the message alone would count as a transport failure, but the
// status, the token flag or the code overrules it.
test.each([
  [true, { message: 'ICE  connection failed' }],
  [true, { name: 'NegotiationError', message: 'x' }],
  [true, { name: 'ConnectionError', reason: 5, message: 'x' }],
  [true, { message: 'could not establish pc connection' }],
  [false, { message: 'the price failed' }],
  [false, { status: 503, message: 'peer connection' }],
  [false, { isTokenFetchError: true, message: 'peer connection' }],
  [false, { code: 'ROOM_FULL', message: 'peer connection' }],
])('is a transport failure: %s for %j', (expected, error) => {
  expect(isIceOrTransportFailure(error)).toBe(expected);
});
