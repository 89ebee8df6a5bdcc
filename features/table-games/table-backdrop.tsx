import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { backdropOf } from './looks/backdrops';

/** The game's background image with a dark overlay. */
export function TableBackdrop({ gameType }: { gameType: string }) {
  const picture = backdropOf(gameType);
  if (!picture) return null;
  return (
    <View style={styles.layer}>
      <Image source={picture} contentFit="cover" style={StyleSheet.absoluteFill} />
      <View style={[StyleSheet.absoluteFill, styles.shade]} />
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  shade: { backgroundColor: 'rgba(8, 3, 22, 0.34)' },
});
