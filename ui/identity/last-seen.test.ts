/*
 * Checks the texts at the borders between units, in known and unknown languages, and the handling
 * of missing times and hidden countries.
 */
import { formatCountry, formatLastSeen } from './last-seen';

const NOW = new Date('2026-08-01T12:00:00Z').getTime();
const [MINUTE, HOUR, DAY] = [60_000, 3_600_000, 86_400_000];

// The clock stands still, so NOW - ago is exactly `ago` old and a border can be tested to the
// millisecond.
beforeEach(() => void jest.spyOn(Date, 'now').mockReturnValue(NOW));
afterEach(() => jest.restoreAllMocks());

// A time in the future counts as now, 59m 59s is rounded down, and "fr" falls back to English.
test.each([
  [-HOUR, 'en', 'Offline · just now'],
  [59 * MINUTE + 59_000, 'en', 'Offline · 59m ago'],
  [HOUR, 'fr', 'Offline · 1h ago'],
  [DAY, 'en', 'Offline · 1d ago'],
  [30 * DAY - 1, 'hi', 'ऑफ़लाइन · 29 दिन पहले'],
  [30 * DAY, 'bn', 'অফলাইন · ৩০+ দিন আগে'],
])('%d ms ago in %s: %s', (ago, language, text) => {
  expect(formatLastSeen(false, NOW - ago, language)).toBe(text);
});

test('shows only the status if the time is unknown', () => {
  expect(formatLastSeen(false, null)).toBe('Offline');
  expect(formatLastSeen(false, 'yesterday')).toBe('Offline');
  expect(formatLastSeen(true, 'yesterday', 'bn')).toBe('অনলাইন');
});

test('does not reveal a hidden country', () => {
  expect([formatCountry('in'), formatCountry('in', true), formatCountry('')]).toEqual([
    'IN',
    'UNKNOWN',
    'UNKNOWN',
  ]);
});
