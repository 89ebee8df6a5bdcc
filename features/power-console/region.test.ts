import { listIn, NO_CITIZENS, shortBalance, superCoinFlow, withPage } from './region';

it.each([
  [999, '999'],
  [1_000, '1k'],
  [1_250, '1.3k'],
  [999_950, '1000k'],
  [2_500_000, '2.5M'],
  [-1_500, '-1.5k'],
  [undefined, '0'],
])('a balance of %p reads %s', (amount, text) => expect(shortBalance(amount)).toBe(text));

it('writes the flow of super coins in thousands only', () => {
  const flow = (superCoins?: number) => superCoinFlow({ circulationSample: { superCoins } });
  expect([flow(1_234_567), flow(999), flow(0), flow()]).toEqual(['1234.6k', '1.0k', '0', '0']);
});

it('lists nobody twice, and shows who was banned on a page of before', () => {
  const first = withPage(NO_CITIZENS, 1, {
    items: [{ _id: 'a' }, { _id: 'b' }],
    page: 1,
    totalPages: 2,
    total: 3,
  });
  const second = withPage(first, 2, {
    items: [{ _id: 'b', isBanned: true }, { _id: 'c' }],
    page: 2,
    totalPages: 2,
    total: 3,
  });
  expect(second.rows).toEqual([{ _id: 'a' }, { _id: 'b', isBanned: true }, { _id: 'c' }]);
  expect(withPage(second, 1, { users: [{ _id: 'x' }] })).toEqual({
    rows: [{ _id: 'x' }],
    page: 1,
    totalPages: 1,
    total: 1,
  });
});

it('takes a list under its name or bare', () => {
  expect([listIn({ staff: [1] }, 'staff'), listIn([2], 'staff'), listIn(undefined, 'staff')]).toEqual([
    [1],
    [2],
    [],
  ]);
});
