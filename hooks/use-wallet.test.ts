import { normalizeWalletBalances } from './use-wallet';

const nothing = { goldCoins: 0, superCoins: 0, diamonds: 0, superDiamonds: 0 };

test.each([
  [undefined, nothing],
  [{ coins: 500 }, { ...nothing, goldCoins: 500 }],
  [{ goldCoins: 0, coins: 500 }, nothing],
  [
    { superCoins: '1200', diamonds: 'abc', superDiamonds: -5 },
    { ...nothing, superCoins: 1200 },
  ],
  [
    { superCoins: Number.POSITIVE_INFINITY, diamonds: 12.5 },
    { ...nothing, diamonds: 12.5 },
  ],
])('%o holds %o', (record, balances) => {
  expect(normalizeWalletBalances(record as object)).toEqual(balances);
});
