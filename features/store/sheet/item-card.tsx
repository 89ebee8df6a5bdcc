/*
 * Draws one item of a shelf as a card that selects instead of buying: the whole card is a single
 * button that hands its item to onPress. Selection and ownership come in as props, and for an
 * owned item a mark takes the place of both prices. The card is memoised, so a change of selection
 * need not redraw those whose props stay the same.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { StoreItem } from '@/shared/wire/store';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { CosmeticPicture } from '../parts/cosmetic-picture';
import { Price } from '../parts/price';
import { edgeOf, lightOf, Stage } from '../parts/stage';
import { priceOf } from '../shelves';

interface StoreItemCardProps {
  item: StoreItem;
  width: number;
  isSelected: boolean;
  isOwned: boolean;
  /**
   * Receives the item as its argument, so the parent can share one function among the cards
   * instead of making a closure for each.
   */
  onPress: (item: StoreItem) => void;
}

const STAGE = 84;

export const StoreItemCard = memo(function StoreItemCard({
  item,
  width,
  isSelected,
  isOwned,
  onPress,
}: StoreItemCardProps) {
  const { t } = useTranslation('store');
  // The light colours both the stage and the border. The selected style comes later in the style
  // list, so its gold border wins.
  const light = lightOf(item.collection);
  // Asked without a number of days, so this price doesn't follow the rental period chosen
  // elsewhere in the sheet.
  const price = priceOf(item);
  return (
    <Pressable
      accessibilityState={{ selected: isSelected }}
      onPress={() => onPress(item)}
      testID={`store-item-${item.assetKey}`}
      style={[styles.card, { width, borderColor: edgeOf(light) }, isSelected && styles.selected]}
    >
      <Stage light={light} height={STAGE}>
        <CosmeticPicture item={item} />
      </Stage>
      <View style={styles.foot}>
        <Text numberOfLines={1} style={styles.name}>
          {item.name}
        </Text>
        {isOwned ? (
          <Text numberOfLines={1} style={styles.owned}>{`✓ ${t('owned')}`}</Text>
        ) : (
          <View style={styles.prices}>
            <Price type="gold" amount={price.gold} size={11} />
            <Price type="superCoins" amount={price.superCoins} size={11} />
          </View>
        )}
      </View>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  card: {
    overflow: 'hidden',
    borderRadius: 18,
    borderWidth: 1.5,
    backgroundColor: 'rgba(255, 255, 255, 0.045)',
  },
  selected: {
    borderColor: colors.accent.gold,
    backgroundColor: 'rgba(255, 200, 77, 0.1)',
    boxShadow: '0px 0px 16px rgba(255, 200, 77, 0.4)',
  },
  foot: {
    gap: 3,
    paddingHorizontal: 8,
    paddingTop: 6,
    paddingBottom: 9,
    backgroundColor: 'rgba(8, 3, 20, 0.4)',
  },
  name: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: hues.white, textAlign: 'center' },
  owned: {
    fontSize: 12,
    lineHeight: 18,
    fontWeight: '800',
    color: colors.status.success,
    textAlign: 'center',
  },
  prices: { minHeight: 18, flexDirection: 'row', justifyContent: 'center', gap: 8 },
});
