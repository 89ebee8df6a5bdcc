import { citizensIn, listIn, shortBalance, superCoinFlow } from './region';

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
  const pages = [
    { items: [{ _id: 'a' }, { _id: 'b' }] },
    { items: [{ _id: 'b', isBanned: true }, { _id: 'c' }] },
    { users: [{ _id: 'x' }] },
  ];
  expect(citizensIn(pages)).toEqual([{ _id: 'a' }, { _id: 'b', isBanned: true }, { _id: 'c' }, { _id: 'x' }]);
});

it('takes a list under its name or bare', () => {
  expect([listIn({ staff: [1] }, 'staff'), listIn([2], 'staff'), listIn(undefined, 'staff')]).toEqual([
    [1],
    [2],
    [],
  ]);
});
