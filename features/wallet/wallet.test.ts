/*
 * Checks the wallet's rules against tables of inputs and expected results: titles of history
 * entries, conversion and formatting of amounts, typed numbers, UPI ids and cashout packages.
 */
import { cashoutPackages, fmtSd, goldForDiamonds, isUpiId, wholeNumber } from './exchange/rules';
import { formatEntryType } from './history/entry-texts';

// In an object or its JSON text, `game` goes before `title`. Text that does not parse is shown as
// it stands.
test.each<[unknown, unknown, string]>([
  ['gift_sent', undefined, 'Gift Sent in Voice Room'],
  ['admin_adjustment', '', 'Admin Adjustment'],
  [undefined, undefined, 'Transaction'],
  ['gift_sent', 'Rose × 3', 'Rose × 3'],
  ['game_payout', { game: 'Ludo', title: 'Win' }, 'Ludo'],
  ['game_payout', '{"title":"Ludo"}', 'Ludo'],
  ['game_payout', '{not json}', '{not json}'],
  ['game_payout', { amount: 3 }, 'Transaction'],
])('an entry of type %p with the note %p is called %s', (type, note, title) => {
  expect(formatEntryType(type, note)).toBe(title);
});

test('rounds conversions down', () => {
  // At two gold for five diamonds, 99 is worth 39.6. Rounding to the nearest would give 40.
  expect([99, 101, 1_001].map(goldForDiamonds)).toEqual([39, 40, 400]);
});

test('reads the whole number at the start of a typed text', () => {
  // Reading stops at the `e` of '1e309', which gives 1. 400 nines exceed the largest number and
  // give 0, not Infinity.
  const typed = ['1,000', '250.5', ' 25x', '1e309', '9'.repeat(400), 'x', '', '१,०००', '٢٥٫٥'];
  expect(typed.map(wholeNumber)).toEqual([1_000, 250, 25, 1, 0, 0, 0, 1_000, 25]);
});

test('shortens amounts of super diamonds without rounding them', () => {
  expect([999_999, 12_500, 1_500_000].map(fmtSd)).toEqual(['999.999K', '12.5K', '1.5M']);
});

test.each([
  [' asha.k-9@okbank ', true],
  ['asha', false],
  ['a@bank', false],
  ['asha@1bank', false],
  ['asha@b', false],
  ['asha@bank\nravi@bank', false],
])('%p is a valid UPI id: %s', (id, expected) => {
  expect(isUpiId(id)).toBe(expected);
});

test('uses the server’s prices, and our names for known packages', () => {
  const live = cashoutPackages([
    { sd: 10_000_000, inr: 600 },
    { sd: 20_000_000, inr: 900 },
  ]);
  expect(live.map(({ label, inr }) => [label, inr])).toEqual([
    ['Starter', 600],
    ['Tier 2', 900],
  ]);
  // An empty list from the server still yields four packages.
  expect(cashoutPackages([])).toHaveLength(4);
});
