/*
 * Checks that a named rarity beats the price and that unknown names count as common.
 */
import { lookOf } from './gift-looks';

test.each([
  [{ rarity: 'rare', coinCost: 1 }, 'rarityRare'],
  [{ coinCost: 1_000_000 }, 'rarityEpic'],
  [{}, 'rarityCommon'],
  [{ rarity: 'mythic', coinCost: 9_000_000 }, 'rarityCommon'],
])('a gift with %p has the label %p', (gift, textKey) => expect(lookOf(gift as never).textKey).toBe(textKey));
