/*
 * Shows the rings as a shelf of cards with two presses each: the upper part selects the ring, and
 * the button below it starts a gift. The parent owns the list, the query behind it and the
 * selection. The shelf passes these on and reports a press together with the ring it concerns.
 */
import { StyleSheet, View } from 'react-native';
import type { CpRing } from '@/shared/wire/social';
import { Pressable } from '@/ui/pressable';
import { EmptyState } from '@/ui/primitives/empty-state';
import type { Load } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { Price } from '../parts/price';
import { Shelf } from '../parts/shelf';
import { edgeOf, Stage } from '../parts/stage';
import { RingPicture } from '../rings/ring-picture';
import { ringIdOf } from '../rings/rings';

interface RingShelfProps {
  rings: readonly CpRing[];
  query: Load;
  /**
   * Must be an object out of the current rings array, because it is compared by identity: a copy
   * with the same ID would mark no card.
   */
  selected?: CpRing;
  onPress: (ring: CpRing) => void;
  onGift: (ring: CpRing) => void;
}

/**
 * The selection is passed as extraData as well, because selecting another ring changes nothing in
 * the rings themselves.
 */
export const RingShelf = ({ rings, query, selected, onPress, onGift }: RingShelfProps) => (
  <Shelf
    items={rings}
    keyOf={ringIdOf}
    query={query}
    extraData={selected}
    pace={[8, 4]}
    empty={<EmptyState icon="💍" title="No Rings Available" description="Rings will appear here shortly." />}
    render={(ring, width) => (
      <RingCard ring={ring} width={width} isSelected={ring === selected} {...{ onPress, onGift }} />
    )}
  />
);

interface RingCardProps extends Pick<RingShelfProps, 'onPress' | 'onGift'> {
  ring: CpRing;
  width: number;
  isSelected: boolean;
}

/**
 * The gift button stands beside the selecting area, not inside it, so a press on it calls onGift
 * alone; if selection is wanted too, the parent has to do it. A ring without a coinCost shows 0
 * SC, the same value with which sortRings places it.
 */
const RingCard = ({ ring, width, isSelected, onPress, onGift }: RingCardProps) => (
  <View style={[styles.card, { width }, isSelected && styles.selected]}>
    <Pressable
      accessibilityState={{ selected: isSelected }}
      onPress={() => onPress(ring)}
      testID={`ring-${ringIdOf(ring)}`}
    >
      <Stage light="rose" height={84}>
        <RingPicture ring={ring} size={58} />
      </Stage>
      <Text numberOfLines={1} style={styles.name}>
        {ring.name}
      </Text>
      <View style={styles.price}>
        <Price type="superCoins" amount={ring.coinCost ?? 0} unit="SC" size={12} />
      </View>
    </Pressable>
    <Pressable
      accessibilityLabel={`Gift Ring: ${ring.name}`}
      onPress={() => onGift(ring)}
      style={styles.gift}
    >
      <Text style={styles.giftText}>Gift Ring</Text>
    </Pressable>
  </View>
);

const styles = StyleSheet.create({
  card: {
    overflow: 'hidden',
    paddingBottom: 9,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: edgeOf('rose'),
    backgroundColor: 'rgba(255, 90, 160, 0.06)',
  },
  selected: { borderColor: colors.accent.gold, boxShadow: '0px 0px 16px rgba(255, 200, 77, 0.35)' },
  name: { paddingHorizontal: 8, fontSize: 13, fontWeight: '700', color: hues.white, textAlign: 'center' },
  price: { flexDirection: 'row', justifyContent: 'center', marginTop: 2, marginBottom: 8 },
  gift: {
    minHeight: 32,
    alignItems: 'center',
    justifyContent: 'center',
    marginHorizontal: 12,
    borderRadius: 16,
    backgroundColor: '#ec3f8c',
  },
  giftText: { fontSize: 13, fontWeight: '800', color: hues.white },
});
