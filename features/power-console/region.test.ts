/*
 * Pins down the rounding, fallbacks and merging that the console's lists rely on, by calling the
 * pure functions of the region module with small literal inputs.
 */
import { citizensIn, listIn, requestedLength, shortBalance, superCoinFlow } from './region';

// The unit is chosen before rounding: 999,950 is below a million, so it is divided to 999.95 and
// rounds up to 1000k, not 1M.
it.each([
  [999, '999'],
  [1_000, '1k'],
  [1_250, '1.3k'],
  [999_950, '1000k'],
  [2_500_000, '2.5M'],
  [-1_500, '-1.5k'],
  [undefined, '0'],
])('formats a balance of %p as %s', (amount, text) => expect(shortBalance(amount)).toBe(text));

it('formats the flow of super coins in thousands only', () => {
  const flow = (superCoins?: number) => superCoinFlow({ circulationSample: { superCoins } });
  expect([flow(1_234_567), flow(999), flow(0), flow()]).toEqual(['1234.6k', '1.0k', '0', '0']);
});

it.each([
  [undefined, '1 Days'],
  [3, '3 Days'],
  [1 / 24, '1 hour'],
  [999, 'Permanent'],
  [3_650, 'Permanent'],
])('shows the length of a requested ban of %p days as %s', (durationDays, text) =>
  expect(requestedLength({ durationDays })).toBe(text),
);

it('lists each user once, with the latest record', () => {
  const pages = [
    { items: [{ _id: 'a' }, { _id: 'b' }] },
    { items: [{ _id: 'b', isBanned: true }, { _id: 'c' }] },
    { users: [{ _id: 'x' }] },
  ];
  // The user b keeps the place of its first record but has the content of the second, because a
  // Map does not move a key that is set again.
  expect(citizensIn(pages)).toEqual([{ _id: 'a' }, { _id: 'b', isBanned: true }, { _id: 'c' }, { _id: 'x' }]);
});

it('gets a list from a field or from the response itself', () => {
  expect([listIn({ staff: [1] }, 'staff'), listIn([2], 'staff'), listIn(undefined, 'staff')]).toEqual([
    [1],
    [2],
    [],
  ]);
});
