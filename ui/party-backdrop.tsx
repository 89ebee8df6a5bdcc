import { Image } from 'expo-image';
import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface PartyBackdropProps {
  /** The gradient between the picture and the content, from top to bottom. */
  colors: LinearGradientProps['colors'];
  locations: LinearGradientProps['locations'];
  /** Light effects above the gradient. */
  children?: ReactNode;
}

/** The picture of a party behind the sign-in form and the questions for new users. */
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
