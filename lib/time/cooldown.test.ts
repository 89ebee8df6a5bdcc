import { errorOfAnswer } from '../api/error';
import { cooldownSeconds } from './cooldown';

const refusal = (status: number, body?: object) =>
  errorOfAnswer({ status, text: body ? JSON.stringify(body) : '<html>' });

test.each([
  ['the first number of the message', refusal(429, { message: 'Wait 42 of 60 seconds' }), 0, 42],
  ['a code instead of the status', refusal(400, { code: 'OTP_COOLDOWN', message: 'Wait 7' }), 0, 7],
  ['a message without a number', refusal(429, { message: 'Too early' }), 20, 20],
  ['no message and nothing running', refusal(429), 0, 60],
  ['another refusal', refusal(400, { message: 'Code 12 is unknown' }), 20, undefined],
  ['a lost connection', new Error('Network request failed'), 20, undefined],
])('finds the waiting time: %s', (_case, error, running, seconds) => {
  expect(cooldownSeconds(error, running)).toBe(seconds);
});
