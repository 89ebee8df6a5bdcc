/*
 * Checks the countdown against a fixed time, so that no result depends on the real clock. Most
 * rows of the first table change one or two values of a running chest. The second table checks the
 * time format alone.
 */
import { type ChestMoment, computeChestCountdown, formatChestRemainingTime } from './chest-countdown';

const NOW = 1_000_000;
/**
 * Five people are exactly the default minimum, so one fewer makes the chest wait. With 60 s left,
 * a server clock 30 s ahead leaves 0:30.
 */
const running: ChestMoment = { running: true, seatedCount: 5, now: NOW, endsAt: NOW + 60_000 };

test.each<
  [title: string, moment: ChestMoment, state: string, formatted: string | null, seatProgress: string]
>([
  ['waits while nothing is known', {}, 'waiting', null, '0/5'],
  [
    'is off if the room has no chest, whatever the other values are',
    { ...running, enabled: false },
    'off',
    null,
    '5/5',
  ],
  [
    'is done once all chests are open, even if the clock still runs',
    { ...running, slotIndex: 10 },
    'done',
    null,
    '5/5',
  ],
  ['waits if one person is missing on the seats', { ...running, seatedCount: 4 }, 'waiting', null, '4/5'],
  ['waits if the clock has not started, even with enough people', { seatedCount: 6 }, 'waiting', null, '6/5'],
  ['is ready exactly at the end', { ...running, endsAt: NOW }, 'ready', null, '5/5'],
  ['counts down to 0:00 in the last second', { ...running, endsAt: NOW + 999 }, 'counting', '0:00', '5/5'],
  [
    'counts by the clock of a server that is 30 s ahead',
    { ...running, serverOffset: 30_000 },
    'counting',
    '0:30',
    '5/5',
  ],
  [
    'uses the remaining time if there is no end time',
    { ...running, endsAt: null, fallbackRemainingMs: 5_000 },
    'counting',
    '0:05',
    '5/5',
  ],
  [
    'is ready if there is no end time and no time is left',
    { ...running, endsAt: null, fallbackRemainingMs: 0 },
    'ready',
    null,
    '5/5',
  ],
])('%s', (_, moment, state, formatted, seatProgress) => {
  // `remainingMs` isn't compared. The text covers it only to the second: 999 ms show as 0:00, yet
  // the state is still "counting".
  expect(computeChestCountdown(moment)).toMatchObject({ state, formatted, seatProgress });
});

// Covers both sides of the full hour, more than 24 hours, which are not turned into days, and a
// negative time.
test.each([
  [3_723_000, '1:02:03'],
  [300_000, '5:00'],
  [59_000, '0:59'],
  [3_600_000, '1:00:00'],
  [3_599_000, '59:59'],
  [90_000_000, '25:00:00'],
  [-5, '0:00'],
])('formats %i ms as %s', (ms, text) => {
  expect(formatChestRemainingTime(ms)).toBe(text);
});
