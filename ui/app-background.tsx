import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { colors } from './theme';

const { top, mid, bottom } = colors.background.app;

export const APP_BACKGROUND_GRADIENT = [top, mid, bottom] as const;

interface AppBackgroundProps {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** The dark violet background of the main screens. */
export function AppBackground({ children, style, testID = 'app-background' }: AppBackgroundProps) {
  return (
    <View style={[styles.screen, style]} testID={testID}>
      <LinearGradient
        colors={APP_BACKGROUND_GRADIENT}
        start={{ x: 0.1, y: 0 }}
        end={{ x: 0.9, y: 1 }}
        style={[StyleSheet.absoluteFill, styles.untouchable]}
      />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'transparent' },
  untouchable: { pointerEvents: 'none' },
});
