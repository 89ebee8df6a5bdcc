import i18n from '@/lib/i18n/i18n';
import { isNewUser } from './new-label';
import { formatVisitorTime } from './visitor-time';

const at = (day: number, hour: number, minute: number) => new Date(2026, 4, day, hour, minute).getTime();

test.each([
  // visit             now               text
  [at(20, 9, 5), at(20, 18, 0), 'Today 09:05'],
  [at(20, 19, 0), at(20, 18, 0), 'Today 19:00'],
  [at(19, 23, 50), at(20, 0, 10), 'Yesterday'],
  [at(18, 23, 0), at(20, 0, 30), '2 days ago'],
  [at(12, 19, 0), at(20, 18, 0), '7 days ago'],
  [at(12, 18, 0), at(20, 18, 0), 'May 12'],
  [at(21, 1, 0), at(20, 18, 0), 'May 21'],
  [Number.NaN, at(20, 18, 0), ''],
])('a visit at %p, seen at %p, reads %p', (visit, now, text) =>
  expect(formatVisitorTime(visit, i18n.getFixedT('en', 'profile'), now)).toBe(text),
);

test('counts an account as new for thirty days', () => {
  const now = Date.parse('2026-05-31T00:00:00Z');
  expect(isNewUser('2026-05-01T00:00:01Z', now)).toBe(true);
  expect(isNewUser('2026-05-01T00:00:00Z', now)).toBe(false);
  for (const unknown of [undefined, null, '', 0, 'soon']) expect(isNewUser(unknown, now)).toBe(false);
});
