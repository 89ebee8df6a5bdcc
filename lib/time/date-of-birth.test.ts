import { dobError, formatDobInput, UNDER_AGE_MESSAGE } from './date-of-birth';
import { readServerClock } from './server-clock';

const FORMAT = 'Enter your date of birth as YYYY-MM-DD';
const NO_SUCH_DAY = "That date doesn't exist";

test.each([
  ['2000-1-1', '2026-06-15', FORMAT],
  ['2001-02-29', '2026-06-15', NO_SUCH_DAY],
  ['2001-13-01', '2026-06-15', NO_SUCH_DAY],
  ['2000-02-29', '2026-06-15', undefined],
  ['2008-06-15', '2026-06-14T23:59:59Z', UNDER_AGE_MESSAGE],
  ['2008-06-15', '2026-06-15', undefined],
  ['2008-02-29', '2026-02-28', UNDER_AGE_MESSAGE],
  ['2008-02-29', '2026-03-01', undefined],
  ['2030-01-01', '2026-06-15', UNDER_AGE_MESSAGE],
  ['1905-06-16', '2026-06-15', undefined],
  ['1905-06-15', '2026-06-15', 'Please check your date of birth'],
])('checks the date of birth %s on %s', (date, now, error) => {
  expect(dobError(date, new Date(now))).toBe(error);
});

test('goes by the clock of the server if the clock of the phone is a week behind', async () => {
  jest.useFakeTimers({ now: new Date('2026-06-08T12:00:00Z') });
  expect(dobError('2008-06-15')).toBe(UNDER_AGE_MESSAGE);
  const headers = new Headers({ date: 'Mon, 15 Jun 2026 12:00:00 GMT' });
  await readServerClock(Promise.resolve({ status: 200, text: '', headers }));
  expect(dobError('2008-06-15')).toBeUndefined();
  jest.useRealTimers();
});

test.each([
  ['20001231', '2000-12-31'],
  ['2000', '2000'],
  ['20001', '2000-1'],
  ['2000/12/3', '2000-12-3'],
  ['2000-12-3199', '2000-12-31'],
  ['abc', ''],
])('formats the input %s as %s', (typed, shown) => {
  expect(formatDobInput(typed)).toBe(shown);
});
