import { fireEvent, render, screen } from '@testing-library/react-native';
import { CurrencyIcon, getCurrencyAssetKey } from './currency-icon';

it.each([
  ['coins', -5, undefined, 'currency/gold_coin_1'],
  ['gold', 1_000, undefined, 'currency/gold_coin_1'],
  ['gold', 1_001, undefined, 'currency/gold_coin_2'],
  ['diamonds', 99_999, undefined, 'currency/diamond_2'],
  ['superCoin', 999_999, undefined, 'currency/super_coin_3'],
  ['superDiamonds', 1_000_000, undefined, 'currency/super_diamond_4'],
  ['gold', 5, 4, 'currency/gold_coin_4'],
])('%s of %d (tier %p) has the picture %s', (currency, amount, tier, key) =>
  expect(getCurrencyAssetKey(currency, amount, tier)).toBe(key),
);

it("uses the small picture at small sizes, and a drawing if it can't be loaded", async () => {
  await render(<CurrencyIcon type="diamond" size={32} testID="icon" />);
  const picture = screen.getByTestId('icon');
  expect(picture.props.source).toEqual([{ uri: expect.stringContaining('/currency/diamond_1_64.webp') }]);
  await fireEvent(picture, 'error', { nativeEvent: { error: 'gone' } });
  expect(screen.queryByTestId('icon')?.props.source).toBeUndefined();
});
