import { memo, type ReactNode, useEffect } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { looksOf } from '@/lib/look-alike';
import { Text } from '../text';
import { hues } from '../theme';
import { useActive } from '../use-active';
import { diagonal, gradient } from './gradient';
import { plainColor } from './plain-color';

const SIZES = {
  sm: { paddingHorizontal: 6, paddingVertical: 1, borderRadius: 8, fontSize: 10 },
  md: { paddingHorizontal: 8, paddingVertical: 2, borderRadius: 10, fontSize: 11 },
  lg: { paddingHorizontal: 10, paddingVertical: 3, borderRadius: 10, fontSize: 13 },
};

export interface CustomTitleRecord {
  text?: string | null;
  color1?: string | null;
  color2?: string | null;
  effect?: string | null;
}

/** Words on the badges of staff and coin sellers. */
const RESERVED = ['official', 'merchant', 'tavrio'].map(looksOf);
/** Words that contain a reserved one, but say something else: "Unofficial King", "Merchant Navy". */
const HARMLESS = /unofficial|officially|merchant navy/gi;

/** Whether a title could be mistaken for a badge that users can't choose. */
export const isReservedTitle = (text: string): boolean => {
  const looks = looksOf(String(text).replace(HARMLESS, ''));
  return RESERVED.some((word) => looks.includes(word));
};

interface CustomTitleProps {
  customTitle?: CustomTitleRecord | null;
  size?: keyof typeof SIZES;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/**
 * A title that the user chose, in the user's colours. Reserved titles are never drawn, not even for officials and
 * merchants: they have real badges.
 */
export const CustomTitle = memo(function CustomTitle({
  customTitle,
  size = 'md',
  style,
  textStyle,
}: CustomTitleProps) {
  if (!customTitle?.text || isReservedTitle(customTitle.text)) return null;
  const { text, effect } = customTitle;
  const color1 = plainColor(customTitle.color1);
  const color2 = plainColor(customTitle.color2);
  const { fontSize, ...box } = SIZES[size] ?? SIZES.md;
  const look: StyleProp<ViewStyle> = [
    styles.pill,
    box,
    gradient(diagonal([color1 ?? hues.gold.pure, color2 ?? color1 ?? '#FFA500'])),
    effect === 'glow' && { boxShadow: `0px 0px 8px ${color1 ?? hues.gold.pure}` },
    style,
  ];
  const words = (
    <Text
      numberOfLines={1}
      style={[styles.text, { fontSize, lineHeight: Math.round(fontSize * 1.3) }, textStyle]}
    >
      {text}
    </Text>
  );
  if (effect !== 'pulse' && effect !== 'shimmer') return <View style={look}>{words}</View>;
  return (
    <MovingPill key={effect} effect={effect} style={look}>
      {words}
    </MovingPill>
  );
});

const PULSE = { duration: 700, easing: Easing.inOut(Easing.ease) };
const SHIMMER = { duration: 900, easing: Easing.inOut(Easing.quad) };

interface MovingPillProps {
  effect: 'pulse' | 'shimmer';
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

function MovingPill({ effect, style, children }: MovingPillProps) {
  const isActive = useActive();
  const value = useSharedValue(0);
  const isPulse = effect === 'pulse';
  useEffect(() => {
    if (!isActive) return;
    value.set(withRepeat(withTiming(1, isPulse ? PULSE : SHIMMER), -1, true));
    return () => {
      cancelAnimation(value);
      value.set(0);
    };
  }, [isActive, isPulse, value]);
  const moving = useAnimatedStyle(() =>
    isPulse ? { transform: [{ scale: 1 + 0.08 * value.get() }] } : { opacity: 0.7 + 0.3 * value.get() },
  );
  return <Animated.View style={[style, moving]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  pill: { alignSelf: 'center', alignItems: 'center', borderWidth: 0.5, borderColor: 'rgba(255,255,255,0.4)' },
  text: {
    color: hues.white,
    fontWeight: '700',
    letterSpacing: 0.3,
    textShadowColor: 'rgba(0,0,0,0.6)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
});
