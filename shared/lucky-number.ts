// Lucky emojis, such as a tossed coin, have a random result, which the seat shows for a moment. Results are sent as
// asset keys. A number has no asset, so its key is made from the number.

export const LUCKY_NUMBER_KEY_PREFIX = 'lucky-number:';

export const luckyNumberKey = (value: number): string => LUCKY_NUMBER_KEY_PREFIX + value;

export const parseLuckyNumberKey = (key: unknown): string | null =>
  typeof key === 'string' && key.startsWith(LUCKY_NUMBER_KEY_PREFIX)
    ? key.slice(LUCKY_NUMBER_KEY_PREFIX.length)
    : null;

/** The letter on a tossed coin. */
export function coinSideLabel(key: unknown): 'H' | 'T' | null {
  if (key === 'emojis/lucky/coin_heads') return 'H';
  return key === 'emojis/lucky/coin_tails' ? 'T' : null;
}
