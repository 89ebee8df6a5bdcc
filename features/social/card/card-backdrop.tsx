/*
 * Draws a 330-high layer pinned to the top of the card: the glow, and over it the theme's picture
 * with a shade if there is one. The layer takes no touches, so it can't block what it overlaps.
 */
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { getProfileThemeImage } from '@/features/cosmetics/profile-themes';
import { down, gradient } from '@/ui/identity/gradient';

/** The profile's theme behind the upper part of the card, or a glow. */
export function CardBackdrop({ theme }: { theme?: string | null }) {
  const picture = getProfileThemeImage(theme);
  return (
    <View style={[styles.backdrop, glow]}>
      {picture && <Image source={picture} contentFit="cover" transition={200} style={styles.fill} />}
      {picture && <View style={[styles.fill, shade]} />}
    </View>
  );
}

const glow = gradient(down(['#34125f', '#1d0a38', '#120824']));
/**
 * Ends in the same opaque colour as the glow, so the layer finishes alike with or without a
 * picture.
 */
const shade = gradient(down(['rgba(18, 8, 36, 0.25)', 'rgba(18, 8, 36, 0.82)', '#120824']));

const styles = StyleSheet.create({
  backdrop: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 330,
    borderTopLeftRadius: 27,
    borderTopRightRadius: 27,
    overflow: 'hidden',
    pointerEvents: 'none',
  },
  fill: { position: 'absolute', inset: 0 },
});
