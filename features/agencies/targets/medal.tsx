/*
 * Draws a round badge with a tier label on a two-colour gradient. The text, corner radius and
 * shadow are derived from the one size given, so the badge keeps its proportions.
 */
import { StyleSheet, View } from 'react-native';
import { gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import type { Palette } from './standing';

interface MedalProps {
  /** "T3", or "—" for no tier. */
  label: string;
  /**
   * Light colour first; it also tints the shadow with 88 as alpha, so it must be six-digit hex.
   */
  palette: Palette;
  size: number;
  dim?: boolean;
}

/**
 * A size of 34 gives a font size of 11.56 and a line height of 17. System font scaling is off
 * because the circle would not grow with the text.
 */
export const Medal = ({ label, palette: [light, dark], size, dim = false }: MedalProps) => (
  <View
    style={[
      styles.medal,
      gradient(
        'radial-gradient(circle at 32% 22%, rgba(255, 255, 255, 0.55), transparent 46%)',
        `linear-gradient(150deg, ${light}, ${dark})`,
      ),
      {
        width: size,
        height: size,
        borderRadius: size / 2,
        boxShadow: `0px 2px ${Math.round(size / 4)}px ${light}88`,
      },
      dim && styles.dim,
    ]}
  >
    <View style={[styles.ring, { borderRadius: size / 2 }]} />
    <Text
      allowFontScaling={false}
      style={[styles.label, { fontSize: size * 0.34, lineHeight: Math.ceil(size * 0.5) }]}
    >
      {label}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  medal: { alignItems: 'center', justifyContent: 'center' },
  dim: { opacity: 0.5 },
  ring: {
    position: 'absolute',
    top: 3,
    left: 3,
    right: 3,
    bottom: 3,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.55)',
  },
  label: { color: hues.brown[900], fontFamily: fonts.displayExtraBold },
});
