/*
 * Centres a one-line title on a gradient band, with a notched end piece peeking out on either
 * side. The chosen look supplies the band's colours, the darker fold and the text colour together.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';

/**
 * `as const` keeps the colours as fixed tuples, and the keys double as the allowed values of
 * `look`.
 */
const LOOKS = {
  gold: { colors: ['#ffe9a3', hues.amber[400], hues.amber[600]], fold: '#92400e', ink: hues.brown[700] },
  violet: {
    colors: [hues.violet[400], hues.violet[600], hues.violet[800]],
    fold: '#6b21a8',
    ink: hues.white,
  },
} as const;

/** How far the ribbon overlaps the lower edge of a picture. */
export const RIBBON_OVERLAP = 14;

/** A title on a ribbon with folded ends. */
export function Ribbon({ title, look }: { title: string; look: keyof typeof LOOKS }) {
  const { colors, fold, ink } = LOOKS[look];
  // Both ends come before the band, which therefore covers their inner parts and makes them seem
  // to fold behind it.
  return (
    <View style={styles.ribbon}>
      <View style={[styles.end, styles.left, { borderBlockColor: fold }]} />
      <View style={[styles.end, styles.right, { borderBlockColor: fold }]} />
      <LinearGradient colors={colors} style={styles.band}>
        <Text accessibilityRole="header" numberOfLines={1} style={[styles.title, { color: ink }]}>
          {title}
        </Text>
      </LinearGradient>
    </View>
  );
}

/**
 * Depth of the cut in each end, in points.
 */
const NOTCH = 9;

/**
 * An end is 28 points wide but the ribbon's padding is 16, so 12 points lie under the band. With a
 * top of 8 and a height of 30, it reaches 38, 4 below the band's 34.
 */
const styles = StyleSheet.create({
  ribbon: { alignSelf: 'center', maxWidth: '92%', paddingHorizontal: 16 },
  band: {
    height: 34,
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderRadius: 6,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.45)',
    boxShadow: '0px 4px 12px rgba(0, 0, 0, 0.45)',
  },
  title: { fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 24, letterSpacing: 0.3 },
  // The notch is a transparent side border between two coloured ones.
  end: {
    position: 'absolute',
    top: 8,
    width: 28,
    height: 30,
    borderTopWidth: 15,
    borderBottomWidth: 15,
  },
  left: { left: 0, borderLeftWidth: NOTCH, borderLeftColor: 'transparent' },
  right: { right: 0, borderRightWidth: NOTCH, borderRightColor: 'transparent' },
});
