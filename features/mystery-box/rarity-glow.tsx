/*
 * Paints a radial gradient on a square that is centred over the parent's whole area, with the
 * colour chosen by rarity and the strength by opacity.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { gradient } from '@/ui/identity/gradient';

/**
 * Bare RGB parts instead of hex, so that the gradient can give one colour three different alphas.
 */
const COLORS = {
  common: '74, 222, 128',
  rare: '56, 189, 248',
  epic: '192, 132, 252',
  super_prize: '255, 215, 0',
} as const;

type Rarity = keyof typeof COLORS;

interface RarityGlowProps {
  /** Unknown values look like "common". */
  rarity?: Rarity | (string & {});
  /**
   * Side of the square. A CSS circle reaches the farthest corner by default: for 200 that is a
   * radius of about 141, and 69% of it is 97.6. The glow thus fades out just inside the edge at
   * 100.
   */
  size?: number;
  intensity?: number;
}

/** A soft glow behind a prize, centred in its parent. */
export const RarityGlow = memo(({ rarity = 'common', size = 200, intensity = 0.8 }: RarityGlowProps) => {
  // A plain lookup would also find inherited names such as "constructor"; the own-key test sends
  // those to "common".
  const color = Object.hasOwn(COLORS, rarity) ? COLORS[rarity as Rarity] : COLORS.common;
  return (
    <View style={[StyleSheet.absoluteFill, styles.middle]}>
      <View
        style={[
          { width: size, height: size, opacity: intensity },
          gradient(
            `radial-gradient(circle, rgba(${color}, 1), rgba(${color}, 0.42) 38%, rgba(${color}, 0) 69%)`,
          ),
        ]}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  middle: { alignItems: 'center', justifyContent: 'center', zIndex: 0, pointerEvents: 'none' },
});
