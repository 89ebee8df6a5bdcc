import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { colors, radii, tint } from '../theme';
import { splitPadding } from './split-padding';

export { splitPadding } from './split-padding';

const VARIANTS = {
  default: { colors: ['#1e1038', '#120824'], border: 'rgba(168, 85, 247, 0.28)' },
  purple: { colors: ['#261545', '#140a28'], border: 'rgba(192, 132, 252, 0.32)' },
  gold: { colors: ['#2a1c06', '#170f03'], border: 'rgba(255, 215, 0, 0.35)' },
  dark: { colors: ['#160c26', '#0c0517'], border: 'rgba(255, 255, 255, 0.10)' },
  elevated: { colors: ['#23123d', '#150926'], border: 'rgba(168, 85, 247, 0.20)' },
} as const;

interface PremiumCardProps {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  variant?: keyof typeof VARIANTS;
  borderColor?: string;
  borderRadius?: number;
  /** Adds a highlight along the top edge. */
  accentHighlight?: boolean;
}

/** The card around the content of a dialog. */
export function PremiumCard({
  children,
  style,
  variant = 'default',
  borderColor,
  borderRadius = radii.xl,
  accentHighlight = false,
}: PremiumCardProps) {
  const { colors, border } = VARIANTS[variant] ?? VARIANTS.default;
  const { outerStyle, innerPadding } = splitPadding(style);
  return (
    <View style={[styles.frame, { borderRadius, borderColor: borderColor || border }, outerStyle]}>
      <LinearGradient
        colors={colors}
        start={{ x: 0, y: 0 }}
        end={{ x: 0.8, y: 1 }}
        style={[styles.body, { borderRadius }, innerPadding]}
      >
        {accentHighlight && (
          <View style={[styles.highlight, variant === 'gold' ? styles.goldLight : styles.violetLight]} />
        )}
        {children}
      </LinearGradient>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flexShrink: 1, borderWidth: 1, overflow: 'hidden', boxShadow: '0px 6px 12px rgba(0, 0, 0, 0.45)' },
  body: { width: '100%', flexShrink: 1, minHeight: 0 },
  highlight: {
    position: 'absolute',
    top: 0,
    left: '15%',
    right: '15%',
    height: 1.5,
    borderRadius: 1,
    pointerEvents: 'none',
  },
  goldLight: { backgroundColor: 'rgba(255, 215, 0, 0.45)' },
  violetLight: { backgroundColor: tint(colors.accent.purple, 0.3) },
});
