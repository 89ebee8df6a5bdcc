/*
 * A floating card with a row of pranks to throw at a player. A press goes through pick, which lets
 * one prank at a time reach the caller and stays locked for a short pause after the caller's
 * promise has settled. The card is placed below a target in the upper part of the screen and
 * otherwise at a fixed distance from the bottom. It doesn't close itself after a choice; that is
 * up to the caller.
 */
import { useRef } from 'react';
import { Dimensions, ScrollView, StyleSheet, View } from 'react-native';
import { COMPACT_PRANKS } from '@/shared/pranks';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

/**
 * Read once, when the module loads. Both the placement and the maximum height of the card are
 * based on it.
 */
const { height } = Dimensions.get('window');
const PAUSE_MS = 800;

interface CompactPrankPickerProps {
  /**
   * A missing or empty name is shown as "Player".
   */
  targetName?: string;
  /** Vertical position of the target. The picker opens near it. */
  targetY?: number;
  /** While its promise is pending, and for a moment afterwards, no other prank can be selected. */
  onSelectPrank: (emoteKey: string) => unknown;
  onClose: () => void;
}

/** Selects a prank to throw at another player. */
export function CompactPrankPicker({ targetName, targetY, onSelectPrank, onClose }: CompactPrankPickerProps) {
  // A ref and not state: a second tap sees the new value at once, without waiting for a render,
  // and nothing on screen depends on it.
  const isBusy = useRef(false);
  const pick = async (key: string) => {
    if (isBusy.current) return;
    // Has to be set before the await, or a second tap could get past the check while the first
    // prank is pending.
    isBusy.current = true;
    try {
      await onSelectPrank(key);
    } catch {
      // The caller has already shown the error.
    }
    // Reached after a failure too, since the catch swallows the error. Without that, one failed
    // prank would lock the picker for good.
    setTimeout(() => {
      isBusy.current = false;
    }, PAUSE_MS);
  };
  const isHigh = typeof targetY === 'number' && targetY < 0.45 * height;
  // With a height of 800, a target counts as high above 360. At 200 the card starts at 270; at 300
  // the cap of 320 applies instead of 370. As the card is at most 200 tall, it then ends at 520 or
  // higher up.
  const place = isHigh ? { top: Math.min(targetY + 70, 0.4 * height) } : { bottom: 110 };
  return (
    <View style={[styles.card, place]}>
      <View style={styles.head}>
        <Text numberOfLines={1} style={styles.title}>{`Throw at ${targetName || 'Player'}`}</Text>
        <Text numberOfLines={1} style={styles.price}>
          1,000 Gold each
        </Text>
        <CloseButton accessibilityLabel="Close prank picker" onPress={onClose} />
      </View>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
        {COMPACT_PRANKS.map(({ key, emoji, name, price }) => (
          <Pressable
            key={key}
            accessibilityLabel={`${name}, ${price} Gold`}
            onPress={() => void pick(key)}
            style={({ pressed }) => [styles.prank, pressed && styles.pressed]}
          >
            <Text style={styles.emoji}>{emoji}</Text>
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
            <Text style={styles.cost}>1K</Text>
          </Pressable>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * Being absolute with both sides set, the card spans the width of its parent less 14 on either
 * side, and takes no room in the layout.
 */
const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    left: 14,
    right: 14,
    zIndex: 800,
    maxHeight: height / 4,
    padding: 10,
    gap: 8,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 214, 107, 0.55)',
    backgroundColor: 'rgba(24, 10, 52, 0.97)',
    boxShadow: '0px 12px 32px rgba(0, 0, 0, 0.6)',
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, fontFamily: fonts.displayBold, fontSize: 15, lineHeight: 21, color: hues.white },
  price: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: hues.gold[500] },
  row: { gap: 8 },
  prank: {
    width: 66,
    alignItems: 'center',
    paddingVertical: 6,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  pressed: {
    transform: [{ scale: 0.94 }],
    borderColor: hues.gold[500],
    backgroundColor: 'rgba(255, 200, 77, 0.3)',
  },
  emoji: { fontSize: 25, lineHeight: 34 },
  name: { fontSize: 11, lineHeight: 15, color: hues.lilac[100] },
  cost: { fontSize: 10, lineHeight: 14, fontWeight: '800', color: hues.gold[500] },
});
