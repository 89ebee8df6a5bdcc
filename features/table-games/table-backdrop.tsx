/*
 * Fills its parent with the game's picture, cropped to cover it, under a translucent shade, and
 * lets touches through to what lies behind.
 */
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { backdropOf } from './looks/backdrops';

interface TableBackdropProps {
  gameType: string;
  /** Colour of the overlay. */
  shade?: string;
}

/** The game's background image with a dark overlay. */
export function TableBackdrop({ gameType, shade = 'rgba(8, 3, 22, 0.34)' }: TableBackdropProps) {
  const picture = backdropOf(gameType);
  // Without a picture the shade is left out too, so the parent's own background keeps its colours.
  if (!picture) return null;
  return (
    <View style={styles.layer}>
      <Image source={picture} contentFit="cover" style={StyleSheet.absoluteFill} />
      <View style={[StyleSheet.absoluteFill, { backgroundColor: shade }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0, pointerEvents: 'none' },
});
