import { Image } from 'expo-image';
import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface PartyBackdropProps {
  /** The shade between the picture and what stands before it, from top to bottom. */
  colors: LinearGradientProps['colors'];
  locations: LinearGradientProps['locations'];
  /** Lights over the shade. */
  children?: ReactNode;
}

/** The party that waits behind the sign-in form and a newcomer's questions. */
export const PartyBackdrop = ({ colors, locations, children }: PartyBackdropProps) => (
  <View style={styles.fill}>
    <Image
      source={require('@/assets/auth_backdrop.jpg')}
      style={StyleSheet.absoluteFill}
      contentFit="cover"
      contentPosition="top"
      priority="high"
      cachePolicy="memory-disk"
    />
    <LinearGradient colors={colors} locations={locations} style={StyleSheet.absoluteFill} />
    {children}
  </View>
);

const styles = StyleSheet.create({
  fill: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
});
