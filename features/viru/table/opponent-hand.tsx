/*
 * Draws an opponent's hand as a fan of card backs along the top, left or right edge, with the seat
 * badge beyond it and a bubble with the count. All positions follow from the number of backs
 * shown, so the badge and bubble move along as the hand grows. Nothing here takes touches.
 */
import { Image } from 'expo-image';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { VIRU_CARD_IMAGES } from '../cards/faces';
import type { Side } from '../match/players';
import { SeatBadge, type ViruSeat } from './seat-badge';

const CARD = { width: 52, height: 70 };
/**
 * Larger hands look the same as ten cards, but the bubble still tells the exact count.
 */
const MAX_SHOWN = 10;

interface OpponentHandProps {
  seat: ViruSeat;
  side: Side;
  count: number;
  active: boolean;
  accent: string;
  /**
   * Gets the outer view. `collapsable={false}` keeps Android from dropping that view, so it
   * remains measurable.
   */
  anchorRef: (view: View | null) => void;
}

/** The backs of an opponent's cards, at an edge of the table. */
export const OpponentHand = memo(function OpponentHand(props: OpponentHandProps) {
  const { seat, side, count, active, accent, anchorRef } = props;
  const shown = Math.min(count, MAX_SHOWN);
  // Cards are 22 apart until the fan would exceed 170. Five cards span 88, while ten move together
  // to about 18.9 and span 170. One card or none needs no step.
  const step = shown > 1 ? Math.min(22, 170 / (shown - 1)) : 0;
  const span = Math.max(0, shown - 1) * step;
  const isTop = side === 'top';
  // At the sides, this is the height. A turned card keeps its 52 by 70 layout box, so the offsets
  // of 9 below, half the difference, align it with the 70 wide strip.
  const handLength = span + CARD.width;
  const facing = { top: 180, left: 90, right: -90 }[side];
  // Degrees between neighbours, spread around the middle of the fan. Five cards at the top get
  // 172, 176, 180, 184 and 188. The sign differs between left and right so that the two fans
  // mirror each other.
  const lean = isTop ? 4 : side === 'left' ? 3 : -3;
  return (
    <View
      ref={anchorRef}
      collapsable={false}
      style={[
        styles.hand,
        isTop
          ? { top: 18, width: handLength, height: CARD.height }
          : { top: '30%', width: 70, height: handLength },
        isTop ? styles.top : side === 'left' ? styles.left : styles.right,
      ]}
    >
      {Array.from({ length: shown }, (_, i) => (
        <Image
          key={i}
          source={VIRU_CARD_IMAGES.back}
          contentFit="fill"
          style={[
            styles.card,
            isTop ? { left: i * step, top: 0 } : { left: 9, top: i * step - 9 },
            { transform: [{ rotate: `${facing + (i - (shown - 1) / 2) * lean}deg` }] },
          ]}
        />
      ))}
      <View
        style={[styles.seat, isTop ? { right: handLength + 8, top: 0 } : { left: -2, top: handLength + 16 }]}
      >
        <SeatBadge seat={seat} accent={accent} isTurn={active} />
      </View>
      <View
        style={[
          styles.bubble,
          { borderColor: active ? accent : 'rgba(255, 255, 255, 0.5)' },
          isTop ? styles.below : { top: span / 2 + 15, [side]: 64 },
        ]}
      >
        <Text allowFontScaling={false} style={[styles.count, count === 1 && styles.last]}>
          {count}
        </Text>
      </View>
    </View>
  );
});

/**
 * The bubble's height of 22 belongs to the `span / 2 + 15` above: half the hand's length is `span
 * / 2 + 26`, less 11 for half the bubble.
 */
const styles = StyleSheet.create({
  hand: { position: 'absolute', pointerEvents: 'none' },
  top: { alignSelf: 'center', alignItems: 'center' },
  left: { left: 2 },
  right: { right: 2 },
  card: {
    position: 'absolute',
    ...CARD,
    borderRadius: 6,
    boxShadow: '0px 2px 5px rgba(0, 0, 0, 0.5)',
  },
  seat: { position: 'absolute' },
  bubble: {
    position: 'absolute',
    minWidth: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 5,
    borderRadius: 11,
    borderWidth: 1.5,
    backgroundColor: '#1A0A33',
  },
  below: { bottom: -10 },
  count: { fontFamily: fonts.displayExtraBold, fontSize: 13, lineHeight: 18, color: hues.yellow[300] },
  last: { color: hues.red[400] },
});
