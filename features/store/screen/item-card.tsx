/*
 * Draws one store item as a card with two kinds of press: the upper part hands the item to
 * onOpenPreview, and a price below hands it to onBuy with its currency. The card keeps no state of
 * its own. The parent runs the purchase and reports it back through isPending, which blocks both
 * price buttons but leaves the preview open to presses.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { StoreCurrency, StoreItem } from '@/shared/wire/store';
import { Text } from '@/ui/text';
import { CosmeticPicture } from '../parts/cosmetic-picture';
import { Price } from '../parts/price';
import { edgeOf, lightOf, Stage } from '../parts/stage';

const STAGE = 84;

interface StoreItemCardProps {
  item: StoreItem;
  width: number;
  /** A purchase runs, or this was bought a moment ago. */
  isPending: boolean;
  /**
   * Best kept the same function between renders: memo compares props by identity, so a new one
   * would redraw the card.
   */
  onBuy: (item: StoreItem, currency: StoreCurrency) => void;
  onOpenPreview: (item: StoreItem) => void;
}

/** Bought from the card, at the press of a price. */
export const StoreItemCard = memo(function StoreItemCard({
  item,
  width,
  isPending,
  onBuy,
  onOpenPreview,
}: StoreItemCardProps) {
  // Without a superCoinCost the second button shows coinCost: at 500 gold both buttons read 500. A
  // superCoinCost of 0 is kept, because ?? replaces only null and undefined. Without durationDays
  // a single space fills the rental line, so that the card doesn't become shorter.
  const { name, coinCost, superCoinCost, durationDays, collection } = item;
  const light = lightOf(collection);
  return (
    <View style={[styles.card, { width, borderColor: edgeOf(light) }]}>
      <Pressable
        accessibilityRole="button"
        onPress={() => onOpenPreview(item)}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <Stage light={light} height={STAGE}>
          <CosmeticPicture item={item} height={STAGE - 12} />
        </Stage>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Text style={styles.days}>{durationDays ? `${durationDays}d rental` : ' '}</Text>
      </Pressable>
      <View style={styles.prices}>
        <PriceButton item={item} currency="gold" price={coinCost} {...{ isPending, onBuy }} />
        <PriceButton
          item={item}
          currency="super_coins"
          price={superCoinCost ?? coinCost}
          {...{ isPending, onBuy }}
        />
      </View>
    </View>
  );
});

interface PriceButtonProps extends Pick<StoreItemCardProps, 'item' | 'isPending' | 'onBuy'> {
  currency: StoreCurrency;
  price: number;
}

/**
 * Hands on the item and the currency, but not the price, which serves only for the label and the
 * display. While isPending is set the button takes no presses, so a second tap can't start another
 * purchase.
 */
function PriceButton({ item, currency, price, isPending, onBuy }: PriceButtonProps) {
  const isGold = currency === 'gold';
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`Buy ${item.name} for ${formatNumber(price)} ${isGold ? 'Gold' : 'SC'}`}
      accessibilityState={{ disabled: isPending }}
      disabled={isPending}
      onPress={() => onBuy(item, currency)}
      style={({ pressed }) => [
        styles.price,
        isGold ? styles.gold : styles.superCoins,
        (pressed || isPending) && styles.pressed,
      ]}
    >
      <Price type={isGold ? 'gold' : 'superCoins'} amount={price} size={12} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    overflow: 'hidden',
    borderRadius: 16,
    borderWidth: 1,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  name: {
    paddingHorizontal: 6,
    marginTop: 4,
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '700',
    color: '#ffffff',
    textAlign: 'center',
  },
  days: { fontSize: 10.5, lineHeight: 15, color: '#b9addb', textAlign: 'center' },
  prices: { gap: 5, padding: 7 },
  price: {
    minHeight: 30,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 15,
    borderWidth: 1,
  },
  gold: { borderColor: 'rgba(255, 200, 77, 0.55)', backgroundColor: 'rgba(255, 200, 77, 0.16)' },
  superCoins: { borderColor: 'rgba(255, 150, 80, 0.45)', backgroundColor: 'rgba(255, 150, 80, 0.12)' },
  pressed: { opacity: 0.55 },
});
