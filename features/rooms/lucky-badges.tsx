// Badges with the result of a lucky emoji, for seats and chat lines.

import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

/**
 * The circle is one element for screen readers, which read the label instead of the bare digits.
 */
export function LuckyNumberBadge({ value, size }: { value: string; size: number }) {
  // Three or more characters get a smaller font: at size 40, "7" is drawn at 20 and "100" at 16.
  // If the text is still too wide, it may shrink to half of that.
  const fontSize = Math.round(size * (value.length >= 3 ? 0.4 : 0.5));
  return (
    <View
      accessible
      accessibilityLabel={`Number ${value}`}
      style={[styles.badge, { width: size, height: size, borderRadius: size / 2 }]}
    >
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.5}
        style={[styles.number, { fontSize }]}
      >
        {value}
      </Text>
    </View>
  );
}

/** The letter for heads or tails, in a corner of the view that shows the coin. */
export function CoinSideMark({ label, size }: { label: string; size: number }) {
  // Both sizes derive from the coin: at 50, the circle measures 20 and the letter 13.
  const diameter = Math.round(size * 0.4);
  return (
    <View style={[styles.mark, { width: diameter, height: diameter, borderRadius: diameter / 2 }]}>
      <Text style={[styles.side, { fontSize: Math.round(size * 0.26) }]}>{label}</Text>
    </View>
  );
}

/**
 * Sizes that depend on `size` are set in the components. `includeFontPadding: false` removes
 * Android's extra space around the glyphs, which would push them off the centre.
 */
const styles = StyleSheet.create({
  badge: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.accent.gold,
    borderWidth: 2,
    borderColor: hues.amber[500],
  },
  number: { color: hues.brown[700], fontWeight: '900', textAlign: 'center', includeFontPadding: false },
  mark: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: hues.violet[950],
    borderWidth: 1,
    borderColor: colors.accent.gold,
  },
  side: { color: hues.yellow[200], fontWeight: '900', includeFontPadding: false },
});
