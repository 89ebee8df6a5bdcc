/*
 * Checks the schedule calculations where their results switch over: rounding to five minutes, noon
 * and midnight, the end of a month and the exact limits of the allowed range. Fixed dates are
 * passed in, so the results don't depend on the clock.
 */
import { computeScheduledEventTime, suggestedTime } from './schedule';

// Local times, so that the tests pass in every time zone.
const at = (hour: number, minute: number, second = 0) => new Date(2026, 0, 31, hour, minute, second);

// 10:07:30 plus 15 minutes is 10:22:30, and minute 22 rounds up to 25. 23:42 gives 23:57, which
// rounds up to minute 60 and so rolls over to 00:00, hence `dayOffset` 1.
it.each([
  [at(10, 7, 30), { dayOffset: 0, hour12: 10, minute: 25, amPm: 'AM' }],
  [at(10, 50), { dayOffset: 0, hour12: 11, minute: 5, amPm: 'AM' }],
  [at(11, 46), { dayOffset: 0, hour12: 12, minute: 5, amPm: 'PM' }],
  [at(23, 50), { dayOffset: 1, hour12: 12, minute: 5, amPm: 'AM' }],
  [at(23, 42), { dayOffset: 1, hour12: 12, minute: 0, amPm: 'AM' }],
])('suggests a time a quarter of an hour after %s', (now, time) => expect(suggestedTime(now)).toEqual(time));

it('distinguishes noon from midnight, and moves on to the next month', () => {
  const start = (amPm: 'AM' | 'PM', dayOffset = 0) =>
    computeScheduledEventTime({
      baseDate: at(9, 0),
      dayOffset,
      hour12: 12,
      minute: 5,
      amPm,
      durationMinutes: 60,
    });
  expect(start('PM').startsAt).toEqual(at(12, 5));
  expect(start('PM').endsAt).toEqual(at(13, 5));
  expect(start('AM', 1).startsAt).toEqual(new Date(2026, 1, 1, 0, 5));
});

it.each([
  { ahead: 4 * 60_000, isTooSoon: false, isTooFarAhead: false },
  { ahead: 4 * 60_000 - 1, isTooSoon: true, isTooFarAhead: false },
  { ahead: 7 * 86_400_000, isTooSoon: false, isTooFarAhead: false },
  { ahead: 7 * 86_400_000 + 1, isTooSoon: false, isTooFarAhead: true },
])('checks a start that is $ahead ms ahead', ({ ahead, isTooSoon, isTooFarAhead }) => {
  const start = new Date(2026, 5, 15, 21, 30);
  const baseDate = new Date(start.getTime() - ahead);
  // Rounded, because a clock change between the two midnights would make the difference an hour
  // more or less than whole days.
  const dayOffset = Math.round(
    (new Date(2026, 5, 15).getTime() - new Date(baseDate).setHours(0, 0, 0, 0)) / 86_400_000,
  );
  const picked = { baseDate, dayOffset, hour12: 9, minute: 30, amPm: 'PM' as const, durationMinutes: 15 };
  expect(computeScheduledEventTime(picked)).toMatchObject({ startsAt: start, isTooSoon, isTooFarAhead });
});
