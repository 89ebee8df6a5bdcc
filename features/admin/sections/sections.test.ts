// Tests how the console reads typed texts before it sends them, and how it describes a settled month.
import type { AdminEvent } from '@/shared/wire/admin-content';
import {
  advisoryOf,
  buildEventPayload,
  type EventForm,
  formOf,
  shapeAdvisory,
  withFrame,
  withThemeToggled,
} from './event-form';
import { giftBodyOf, giftFormOf, mistakeIn } from './gift-form';
import { parseIstText, toIstText } from './ist';
import { outcomeOf } from './settlement';

// IST is 5 hours 30 minutes ahead of UTC, so 18:30 becomes 13:00, and ten past midnight on 1
// January falls in the previous year. A JavaScript Date would roll 30 February over into March,
// hence the rows with impossible dates.
it.each([
  ['2026-11-05 18:30', '2026-11-05T13:00:00.000Z'],
  ['2026-01-01 00:10', '2025-12-31T18:40:00.000Z'],
  [' 2026-11-05T18:30 ', '2026-11-05T13:00:00.000Z'],
  ['2026-11-5 18:30', null],
  ['2026-11-05 18:30:00', null],
  ['05/11/2026 18:30', null],
  ['2026-02-30 10:00', null],
  ['2026-13-01 10:00', null],
  ['2026-11-05 24:00', null],
])('reads %j as %s', (text, instant) => {
  expect(parseIstText(text)).toBe(instant);
  // Valid texts must survive the way back. The row with outer spaces and a "T" is brought into the
  // written form first.
  if (instant) expect(toIstText(instant)).toBe(text.trim().replace('T', ' '));
});

it('can show an event without dates', () => expect(toIstText(undefined as unknown as string)).toBe(''));

/**
 * Lasts exactly seven days. The tests spread it into changed copies, so it stays the same for all
 * of them.
 */
const form: EventForm = {
  title: ' Happy DIWALI ',
  start: '2026-11-01 00:00',
  end: '2026-11-08 00:00',
  bannerUrl: null,
  rewards: {},
};

// Seven days bring up the advice on length, which takes precedence over the warning. With 9.5 days
// the warning shows, and Holi has no length to check.
it("checks the length of Diwali, and otherwise shows the server's warning", () => {
  const event = { warning: 'Clashes with another event' } as AdminEvent;
  expect(advisoryOf(form, event)).toContain('currently 7 days');
  expect(advisoryOf({ ...form, end: '2026-11-10 12:00' }, event)).toBe('⚠️ Clashes with another event');
  expect(advisoryOf({ ...form, title: 'Holi' }, null)).toBeNull();
});

// The form holds dates as text without seconds, so 45.5 seconds are lost between loading and
// saving.
it('keeps the rewards of unknown leaderboards, and rounds dates down to minutes', () => {
  const rewards = { cp: [{ fromRank: 1, toRank: 1, goldCoins: 5 }] };
  const stored = {
    title: 'CP',
    startsAt: '2026-11-05T13:00:45.500Z',
    endsAt: '2026-11-06T13:00:00Z',
    rewards,
  };
  const payload = buildEventPayload(formOf(stored as unknown as AdminEvent, 0));
  expect(payload).toMatchObject({ startsAt: '2026-11-05T13:00:00.000Z', rewards });
});

it('refuses invalid dates', () => {
  expect(() => buildEventPayload({ ...form, end: 'tomorrow' })).toThrow('Dates must look like');
});

// The ratios decide: 1080 / 168 is about 6.43 and 1280 / 200 is 6.4, which fit, while 1200 / 200
// is 6 and leaves gaps.
it.each([
  [1080, 168, false],
  [1280, 200, false],
  [1200, 200, true],
  [1920, 1080, true],
])('a banner of %i × %i leaves gaps: %s', (width, height, leavesGaps) => {
  expect(shapeAdvisory({ width, height }) !== null).toBe(leavesGaps);
});

/**
 * Already holds three themes, and a frame without a number of days.
 */
const tier = {
  fromRank: 1,
  toRank: 1,
  frameKey: 'a',
  frameDays: null,
  themeKeys: ['x', 'y', 'z'],
  themeDays: 30,
};

it('lends a new frame for a week, and clears its days when it is removed', () => {
  expect(withFrame(tier, 'b').frameDays).toBe(7);
  expect(withFrame(tier, null)).toMatchObject({ frameKey: null, frameDays: null });
});

it('refuses a fourth theme', () => expect(withThemeToggled(tier, 'fourth')).toBeNull());

// The 30 days must not outlive the last theme: they become null, so the next theme starts with 7.
it('lends the first theme for a week, and clears the days when the last one is removed', () => {
  const last = withThemeToggled({ ...tier, themeKeys: ['x'] }, 'x')!;
  expect(last).toMatchObject({ themeKeys: [], themeDays: null });
  expect(withThemeToggled(last, 'y')).toMatchObject({ themeKeys: ['y'], themeDays: 7 });
});

// Indian digit grouping is accepted and fractions are cut off. The last two rows leave the price
// alone, so they also show that a new form starts at 200,000.
it.each([
  [{ price: '2,00,000' }, null, 200_000],
  [{ price: '250000.75' }, null, 250_000],
  [{ price: '1.5 lakh' }, 'Price must be a positive number', 0],
  [{ price: '0' }, 'Price must be a positive number', 0],
  [{ price: 'many' }, 'Price must be a positive number', 0],
  [{ displayName: '' }, 'Display name is required', 200_000],
  [{ userId: ' ' }, 'User ID is required', 200_000],
])('a gift with %j has the mistake: %s', (change, mistake, coinCost) => {
  // Fills the required fields, so that only the changed one can cause the mistake.
  const gift = { userId: 'u', displayName: 'Gift', profileId: 'P', videoUrl: 'v' };
  const typed = { ...giftFormOf(null), ...gift, ...change };
  expect(mistakeIn(typed, true)).toBe(mistake);
  expect(giftBodyOf(typed).coinCost).toBe(coinCost);
});

// Without a settlement date the stored result is ignored. A bonus needs both paid and the reason
// "paid"; a missing amount counts as 0.
it.each([
  [undefined, '{"paid":true}', ' · open'],
  ['2026-11-01', undefined, ' · settled: no bonus (n/a)'],
  ['2026-11-01', 'null', ' · settled: no bonus (n/a)'],
  ['2026-11-01', '{"paid":true,"reason":"time_not_met"}', ' · settled: no bonus (time_not_met)'],
  ['2026-11-01', '{"paid":true,"reason":"paid","tier":3,"hostSd":5}', ' · settled: T3 host 5 SD, owner 0 SD'],
])('describes a month settled at %s with %s as "%s"', (settledAt, settlement, words) => {
  expect(outcomeOf({ id: '', hostId: '', giftValueSc: 0, baseSdPaid: 0, settledAt, settlement })).toBe(words);
});
