/*
 * Draws one card face at any width, with an optional halo behind it and an optional shade over it,
 * and fills the image cache ahead of time. Both components lay their images out at BASE, and the
 * visible card then gets its size by scaling. The warm-up mounts everything off-screen and removes
 * it again when its timer ends.
 */
import { Image } from 'expo-image';
import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { hues } from '@/ui/theme';
import { faceImage, VIRU_CARD_IMAGES, VIRU_GLOW_COLORS } from './faces';

/**
 * Height divided by width: a card 100 wide is 148 tall. CARD_HEIGHT in fan.ts and the 0.74 (half
 * of it) in viru-hand-fan.tsx repeat this number and must change with it.
 */
export const CARD_RATIO = 1.48;
/** All faces have this size and are scaled, so that the phone decodes each image only once. */
const BASE = { width: 128, height: 128 * CARD_RATIO };
const WARM_UP_MS = 1_800;

interface ViruCardProps {
  color: string;
  value: string;
  width: number;
  dimmed?: boolean;
  glow?: boolean;
}

export const ViruCard = memo(function ViruCard({ color, value, width, dimmed, glow }: ViruCardProps) {
  // At width 100 the corner is 12 and that of the halo 17, since the halo reaches 5 px further out
  // on each side.
  const borderRadius = width * 0.12;
  // Has to be a six-digit hex colour, because 66 is appended below as its alpha: 102 of 255, or 40
  // %. A colour name without an entry gets the sky hue.
  const halo = VIRU_GLOW_COLORS[color.toLowerCase()] ?? hues.sky[400];
  return (
    <View style={{ width, height: width * CARD_RATIO }}>
      {glow && (
        <View
          style={[
            styles.halo,
            {
              borderRadius: borderRadius + 5,
              borderColor: halo,
              backgroundColor: `${halo}66`,
              boxShadow: `0px 0px 12px ${halo}`,
            },
          ]}
        />
      )}
      <View style={[styles.body, { borderRadius }]}>
        <Image
          source={faceImage({ color, value })}
          contentFit="contain"
          cachePolicy="memory-disk"
          style={[BASE, styles.face, { transform: [{ scale: width / BASE.width }] }]}
        />
        {dimmed && <View style={styles.shade} />}
      </View>
    </View>
  );
});

const TABLE_IMAGES = [
  require('@/assets/games/viru/table.webp'),
  require('@/assets/games/viru/deck.webp'),
  require('@/assets/games/viru/deck_lit.webp'),
  require('@/assets/games/viru/wheel.webp'),
];

/** Decodes the images of the table and the cards before they are needed. It is invisible. */
export function ViruCardWarmup() {
  const [isWarm, setWarm] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setWarm(true), WARM_UP_MS);
    return () => clearTimeout(timer);
  }, []);
  if (isWarm) return null;
  return (
    <View style={styles.warmUp}>
      {[...TABLE_IMAGES, ...Object.values(VIRU_CARD_IMAGES)].map((image, i) => (
        <Image key={i} source={image} cachePolicy="memory-disk" style={[BASE, styles.waiting]} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  // Darkens the card instead of making it transparent, because cards in a hand overlap.
  shade: { position: 'absolute', inset: 0, backgroundColor: 'rgba(10, 3, 24, 0.45)' },
  halo: { position: 'absolute', inset: -5, borderWidth: 2 },
  body: {
    flex: 1,
    overflow: 'hidden',
    backgroundColor: hues.white,
    boxShadow: '0px 3px 4px rgba(0, 0, 0, 0.4)',
  },
  face: { transformOrigin: 'top left' },
  warmUp: { position: 'absolute', left: -2_000, top: 0, opacity: 0.01, pointerEvents: 'none' },
  waiting: { position: 'absolute', left: 0, top: 0 },
});
