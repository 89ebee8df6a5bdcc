/*
 * Tests the calculations behind the agency screens without rendering anything: tier progress and
 * countdowns, the host list, the shareable target table, applicants, roles and rankings. Small
 * builders fill in the required fields, so a case spells out only what matters to it. Tests about
 * time pass in a fixed moment, which keeps the results independent of the day they run on.
 */
import type { AgencyApplication, TargetSheetHost, TargetTier } from '@/shared/wire/agency';
import { applicantOf } from './applications/applicant';
import { sortedMembers, topEarners } from './figures/earners';
import { composeTargetSheet, computeTargetSheetHeight } from './lib/generateTargetSheet';
import { roleOf } from './portal/roles';
import { podiumAmount } from './ranking/podium-amount';
import { chooseHosts, shownStatus, totalsOf } from './roster/host-list';
import {
  countdownText,
  daysLeft,
  entryThreshold,
  isUrgent,
  PALETTES,
  paletteOf,
  progressPercent,
  remainingSc,
  remainingText,
  timeNeeded,
} from './targets/standing';

/**
 * By default tier n needs n times 10 million, and the host bonus is 45 % of that: tier 1 has 10M
 * and 4.5M, the figures expected in the target table below.
 */
const tier = (number: number, scAmount = number * 1e7, more: Partial<TargetTier> = {}): TargetTier => ({
  tier: number,
  scAmount,
  hostBonusSd: scAmount * 0.45,
  ...more,
});
/**
 * An ascending ladder that starts at tier 1, so tiers(3) needs 10M, 20M and 30M.
 */
const tiers = (count: number) => Array.from({ length: count }, (_, index) => tier(index + 1));

// Progress is measured from the reached tier and not from zero: 7.5M between 5M and 15M is 2.5M of
// 10M, hence 25 %. Values outside the span are held at 0 and 100. Two equal amounts leave a span
// of zero, where a plain division would give no usable number.
test.each([
  ['between two tiers', 7.5e6, tier(2, 5e6), tier(3, 15e6), 25, 7.5e6],
  ['below the reached tier', 4e6, tier(2, 5e6), tier(3, 15e6), 0, 11e6],
  ['past the next one', 2e7, tier(2, 5e6), tier(3, 15e6), 100, 0],
  ['two tiers of the same amount', 5e6, tier(2, 5e6), tier(3, 5e6), 0, 0],
  ['on the top tier', 9e9, tier(9), null, 100, 0],
])('progress towards the next tier: %s', (_, giftValueSc, currentTier, nextTier, percent, remaining) => {
  const standing = { giftValueSc, currentTier, nextTier };
  expect([progressPercent(standing), remainingSc(standing)]).toEqual([percent, remaining]);
});

// Shortened amounts are rounded up, so 22,110 reads 22.2K. A host who earns what is shown
// therefore has enough. Rounding can also reach the next unit: 999,950 becomes 1M and not 1000K.
test('never shows less than what is missing for the next tier', () => {
  const missing = (sc: number) => remainingText({ giftValueSc: 2e9 - sc, nextTier: tier(9, 2e9) });
  expect([9_999, 22_110, 999_950, 22_110_995, 7_500_000, 1_000_000_001].map(missing)).toEqual([
    '9,999',
    '22.2K',
    '1M',
    '22.2M',
    '7.5M',
    '1.1B',
  ]);
});

test('spreads the colours over any number of tiers', () => {
  // Gives the index of the palette for each tier, which is easier to compare than the colours.
  // Three tiers skip every second palette, and twelve share six of them in pairs.
  const bands = (count: number) => {
    const ladder = tiers(count);
    return ladder.map((one) => PALETTES.indexOf(paletteOf(ladder, one)));
  };
  expect(bands(3)).toEqual([0, 2, 4]);
  expect(bands(12)).toEqual([0, 0, 1, 1, 2, 2, 3, 3, 4, 4, 5, 5]);
});

test('has colours for a tier that is not in the list, and an entry threshold for an empty list', () => {
  expect(paletteOf(tiers(3), tier(8))).toBe(PALETTES[0]);
  expect(entryThreshold([])).toBe(4_000_000);
});

const now = Date.parse('2026-12-01T00:00:00Z');

// From one day on the seconds are left out, so 86,405 seconds read "1d 0h 0m". Below a day they
// are shown. A cycle that has ended stays at zero, and a date that can't be parsed gives an empty
// text.
test('counts down to the end of the cycle', () => {
  const left = (seconds: number) => ({ cycleEndIso: new Date(now + seconds * 1000).toISOString() });
  expect([86_405, 86_399, -5].map((seconds) => countdownText(left(seconds), now))).toEqual([
    '1d 0h 0m',
    '23h 59m 59s',
    '0h 0m 0s',
  ]);
  expect(countdownText({ monthEndIso: 'soon' }, now)).toBe('');
});

// 864e5 is a day in milliseconds. 2.01 days count as 3, and a past date counts as 0, which is
// still urgent. An unreadable date is not.
test('rounds the remaining days up, and marks the last three as urgent', () => {
  const days = [3.2, 2.01, -4].map((day) => daysLeft(new Date(now + day * 864e5).toISOString(), now));
  expect(days).toEqual([4, 3, 0]);
  expect([...days, daysLeft('soon', now)].map(isUrgent)).toEqual([false, true, true, false]);
});

// If only the hours are set, the days are written as 0. With neither there is no text at all.
test.each([
  [{ minValidDays: 8, minTotalHours: 15 }, '8d · 15h'],
  [{ minTotalHours: 15 }, '0d · 15h'],
  [{}, null],
])('%o requires %s', (needs, text) => expect(timeNeeded(tier(1, 1, needs))).toBe(text));

const host = (username: string, more: Partial<TargetSheetHost> = {}): TargetSheetHost => ({
  userId: username,
  username,
  giftValueSc: 0,
  currentTier: null,
  nextTier: null,
  validDays: 0,
  totalHours: 0,
  baseSdPaid: 0,
  projectedOwnerShareSd: 0,
  ...more,
});

// Zoya and Kavya both have 5, and Omar and Bela both have 0, so the expected orders show that ties
// stay in input order.
test('searches, filters, sorts and counts the hosts, and keeps the order of equal ones', () => {
  const hosts = [
    host('zoya', { displayName: 'Émilie', status: 'failed', giftValueSc: 5 }),
    host('arjun', { giftValueSc: 9 }),
    host('kavya', { displayName: 'Asha', status: 'on_track', currentTier: tier(2), giftValueSc: 5 }),
    host('omar', { status: 'retired' }),
    host('bela', { status: 'achieved', currentTier: tier(1) }),
  ];
  const names = (choice: object) =>
    chooseHosts(hosts, { filter: 'all', sort: 'sc', search: '', ...choice }, 'en').map(
      ({ userId }) => userId,
    );
  expect(names({})).toEqual(['arjun', 'zoya', 'kavya', 'omar', 'bela']);
  // Sorts by display name, or by username if there is none. "Émilie" lands between "bela" and
  // "omar", while a comparison by character codes would put it last.
  expect(names({ sort: 'name' })).toEqual(['arjun', 'kavya', 'bela', 'zoya', 'omar']);
  // Hosts without a tier follow those with one, in input order: Zoya with 5 stays ahead of Arjun
  // with 9.
  expect(names({ sort: 'tier' })).toEqual(['kavya', 'bela', 'zoya', 'arjun', 'omar']);
  // Achieved comes first, then on track, then failed. A status the app doesn't know goes last, and
  // a missing one sorts as on track.
  expect(names({ sort: 'status' })).toEqual(['bela', 'arjun', 'kavya', 'zoya', 'omar']);
  expect(names({ search: '  ARJ ' })).toEqual(['arjun']);
  // A host without a status has the badge "on track", but isn't found by that filter.
  expect(shownStatus(hosts[1]!)).toBe('on_track');
  expect(names({ filter: 'on_track' })).toEqual(['kavya']);
  // Only Kavya counts as on track, since the count reads the real status, as the filter does. The
  // total is 5 + 9 + 5.
  expect(totalsOf(hosts)).toMatchObject({ memberCount: 5, onTrackCount: 1, totalSc: 19 });
});

// The tiers are passed in reverse, yet T1 must stand above T2. Their rows are 34 apart.
test('the target table for sharing contains all tiers in order, and grows with their number', () => {
  const { pieces } = composeTargetSheet({
    agencyName: 'Raagini',
    monthKey: '2026/12',
    tiers: [tier(2), tier(1, 1e7, { minValidDays: 8, minTotalHours: 15 })],
  });
  // Keeps only the text pieces, reduced to position and content, so that other shapes and the
  // styling can change without breaking this test.
  const words = pieces.flatMap((piece) => (piece.kind === 'text' ? [[piece.x, piece.y, piece.text]] : []));
  expect(words).toEqual(
    expect.arrayContaining([
      [40, 78, 'Raagini · 2026/12'],
      [56, 314, 'T1'],
      [150, 314, '10M SC'],
      [360, 314, '8d · 15h'],
      [560, 314, '4.5M SD'],
      [56, 348, 'T2'],
      [360, 348, 'No requirement'],
    ]),
  );
  // The height has a minimum of 900. From 15 rows on it grows by 34 per row: 904 + 5 × 34 = 1074.
  expect([0, 14, 15, 20].map((rows) => computeTargetSheetHeight(rows).height)).toEqual([900, 900, 904, 1074]);
});

const application = (fields: Partial<AgencyApplication>): AgencyApplication => ({
  _id: 'a',
  status: 'pending',
  ...fields,
});

// Only the listed fields are compared. The cases show that country codes match regardless of case,
// that the visible ID is the end of the user ID in capitals, and that an applicant without a
// country counts as Indian, so an agency in AE sees them as being from elsewhere.
test.each<[string, Partial<AgencyApplication>, string | undefined, object]>([
  ['an unknown user', {}, '', { name: 'Applicant', country: 'IN', shownId: null, isFromElsewhere: false }],
  [
    'a record with names in two places',
    { displayName: 'Hina', applicant: { id: 'user-a1b2c3', username: 'hq', country: 'in' } },
    'IN',
    { name: 'Hina', handle: 'hq', shownId: 'A1B2C3', isFromElsewhere: false, flag: '🇮🇳' },
  ],
  ['a country code of three letters', { country: 'PAK' }, 'PK', { flag: '🌐', isFromElsewhere: true }],
  [
    'no country, in an agency outside India',
    { displayId: '7' },
    'AE',
    { shownId: '7', isFromElsewhere: true },
  ],
])('an applicant: %s', (_, fields, agencyCountry, expected) => {
  expect(applicantOf(application(fields), agencyCountry)).toMatchObject(expected);
});

test('a member is the leader if any source says so, but only while they have an agency', () => {
  const role = (user: object, leaderId?: string) =>
    roleOf({ userId: '7', user, sources: [undefined, leaderId ? { leaderId } : undefined] });
  expect(role({ agencyId: 'a' })).toBe('host');
  // The cast passes a number where the type promises a string. The comparison must still find that
  // 7 and '7' are the same user.
  const numericId = 7 as unknown as string;
  expect(role({ agencyId: 'a' }, numericId)).toBe('leader');
  expect(role({ agencyId: 'a', identity: { isAgencyLeader: true } })).toBe('leader');
  expect(role({ agencyId: null, isAgencyLeader: true }, '7')).toBe('unsigned');
});

// Those who earned nothing are left out. 200 of 500 gives a bar of 40 %, while 1 of 500 would be
// 0.2 % and is raised to 4 so that it remains visible.
test('lists the top earners, with bars relative to the first one', () => {
  const earned = [500, 0, 500, 200, 1].map((sdThisMonth, index) => ({
    userId: String(index),
    username: '',
    sdThisMonth,
  }));
  expect(topEarners(earned).map(({ userId, percent }) => [userId, percent])).toEqual([
    ['0', 100],
    ['2', 100],
    ['3', 40],
    ['4', 4],
  ]);
  // Some servers send null instead of an empty list.
  expect(topEarners(null)).toEqual([]);
});

// The indexes serve as IDs. Member 1 leads although their gifts are worth the least, and the
// others follow with 9 before 5.
test('lists the leader first, then the members by the value of their gifts', () => {
  const members = [9, 1, 5].map((totalGiftedValue, _id) => ({
    _id: String(_id),
    username: '',
    totalGiftedValue,
  }));
  const agency = { _id: 'a', name: 'A', leaderId: '1' };
  const all = { agency, members, memberCount: 3, totalContribution: 0 };
  expect(sortedMembers(all).map(({ _id }) => _id)).toEqual(['1', '0', '2']);
});

// The unit is chosen before rounding, so 999,950 stays in thousands and reads "1000.0K", unlike
// the remaining amount tested above.
test.each([
  [undefined, '0'],
  [999, '999'],
  [1_000, '1.0K'],
  [1_250, '1.3K'],
  [999_950, '1000.0K'],
  [2_500_000, '2.5M'],
])('the podium writes %p as %s', (amount, text) => expect(podiumAmount(amount)).toBe(text));
