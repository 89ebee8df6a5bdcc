import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { ZefaTokens } from './theme';

const { borderGlass, borderGold, borderPink } = ZefaTokens.colors;

const variants = {
  gold: { body: ['rgba(250, 204, 21, 0.12)', 'rgba(18, 13, 36, 0.95)'], border: borderGold },
  violet: { body: ['rgba(104, 26, 211, 0.22)', 'rgba(18, 13, 36, 0.96)'], border: borderPink },
  elevated: { body: ['rgba(26, 19, 51, 0.95)', 'rgba(18, 13, 36, 0.98)'], border: borderGlass },
  surface: { body: ['rgba(26, 19, 51, 0.82)', 'rgba(18, 13, 36, 0.92)'], border: borderGlass },
} as const;

interface ZefaCardProps extends ViewProps {
  variant?: keyof typeof variants;
}

/** A glass card with a bright border. */
export function ZefaCard({ variant = 'surface', style, children, ...viewProps }: ZefaCardProps) {
  const { body, border } = variants[variant] ?? variants.surface;
  return (
    <View {...viewProps} style={[styles.card, { borderColor: border }, style]}>
      <LinearGradient colors={body} start={{ x: 0, y: 0 }} end={{ x: 0, y: 1 }} style={styles.body}>
        {children}
      </LinearGradient>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    borderRadius: ZefaTokens.radii.lg,
    borderWidth: 1,
    overflow: 'hidden',
    ...ZefaTokens.shadows.cardElevated,
  },
  body: { padding: 16 },
});
