// Buys or equips the item that is selected in the store.

import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { useWallet } from '@/hooks/use-wallet';
import { outcomeOf } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { equipSlotForCategory } from '@/shared/equip-slots';
import type { StoreItem } from '@/shared/wire/store';
import { wear } from '../inventory';
import type { StoreNotice } from '../parts/notice';
import { rent } from '../renting';
import { priceOf } from '../shelves';
import type { Terms } from './terms';

function shortBalanceNotice({ currency }: Terms, price: number): StoreNotice {
  const amount = formatNumber(price);
  return currency === 'super_coins'
    ? {
        type: 'error',
        title: 'Insufficient Super Coins',
        message: `You need ${amount} Super Coins to buy this item. Please top up your wallet.`,
      }
    : {
        type: 'error',
        title: 'Insufficient Coins',
        message: `You need ${amount} Coins to buy this item. Please recharge your wallet.`,
      };
}

export function useItemActions(showNotice: (notice: StoreNotice) => void) {
  const { goldCoins, superCoins } = useWallet();
  const { busy, run } = useOneAtATime();

  const buy = async (item: StoreItem, terms: Terms) => {
    const { currency, days } = terms;
    const prices = priceOf(item, days);
    const [price, balance] =
      currency === 'super_coins' ? [prices.superCoins, superCoins] : [prices.gold, goldCoins];
    if ((balance ?? price) < price) return showNotice(shortBalanceNotice(terms, price));
    try {
      const isWorn = await rent(item, { currency, days });
      const message =
        item.category === 'room_theme'
          ? `Unlocked ${item.name}! You can now apply it to your room.`
          : `Unlocked${isWorn ? ' and equipped' : ''} ${item.name} for ${days} days. Find it in your Backpack.`;
      showNotice({ type: 'success', title: 'Purchase Successful! ✨', message });
    } catch (error) {
      showNotice({ type: 'error', ...outcomeOf(error, 'Purchase Failed', 'Could not complete purchase.') });
    }
  };

  const equip = async ({ category, name }: StoreItem, ownKey: string) => {
    const slot = equipSlotForCategory(category);
    if (!slot) {
      const message = 'You already own this theme. You can apply it directly from the Room Theme picker.';
      return showNotice({ type: 'success', title: 'Theme Owned', message });
    }
    // Ignore a refusal: the item stays in the backpack, which shows the reason.
    const isWorn = await wear(slot, ownKey).then(
      () => true,
      () => false,
    );
    if (isWorn)
      showNotice({
        type: 'success',
        title: 'Item Equipped! ✨',
        message: `${name} is now active on your profile.`,
      });
  };

  return {
    busy,
    /** Buys the item. If the user already has it, `ownKey` is their asset key for it, and it is equipped instead. */
    act: (item: StoreItem, ownKey: string | undefined, terms: Terms) =>
      void run(() => (ownKey ? equip(item, ownKey) : buy(item, terms))),
  };
}
