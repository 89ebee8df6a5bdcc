import { lookOf } from './gift-looks';

test.each([
  [{ rarity: 'rare', coinCost: 1 }, 'rarityRare'],
  [{ coinCost: 1_000_000 }, 'rarityEpic'],
  [{}, 'rarityCommon'],
  [{ rarity: 'mythic', coinCost: 9_000_000 }, 'rarityCommon'],
])('%p reads %p', (gift, textKey) => expect(lookOf(gift as never).textKey).toBe(textKey));
