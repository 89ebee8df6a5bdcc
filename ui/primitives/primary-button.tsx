/*
 * Draws a pill that shrinks while it is held and shows a spinner instead of its label while
 * loading. A press first passes the check for second taps, then gives light haptic feedback and
 * runs the caller's action. The scale lives in a shared value, so the animation needs no new
 * render.
 */
import {
  ActivityIndicator,
  type GestureResponderEvent,
  Pressable,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native';
import Animated, {
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { tapLightly } from '@/lib/platform/haptics';
import { fs, s, touchTarget } from '../scale';
import { useSecondTaps } from '../second-taps';
import { Text } from '../text';
import { colors, motion, radii, shadows, typography } from '../theme';

/**
 * Created once, outside the component: a new component type on each render would make React mount
 * the button again.
 */
const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

/**
 * Colours of the label and the spinner. The keys also define the allowed variants, so a new one
 * needs an entry here and a style of the same name below.
 */
const inks = {
  primary: colors.background.base,
  secondary: colors.text.primary,
  danger: colors.text.primary,
} as const;

interface PrimaryButtonProps {
  label: string;
  onPress: () => void;
  loading?: boolean;
  disabled?: boolean;
  variant?: keyof typeof inks;
  /**
   * Comes last in the style list. A `transform` in it would replace the shrinking.
   */
  style?: StyleProp<ViewStyle>;
}

/** The large pill button of the screens. */
export function PrimaryButton({
  label,
  onPress,
  loading = false,
  disabled = false,
  variant = 'primary',
  style,
}: PrimaryButtonProps) {
  const prefersReducedMotion = useReducedMotion();
  const scale = useSharedValue(1);
  const scaled = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  // Loading blocks presses just as `disabled` does, so an action in progress can't be started
  // again.
  const isInactive = disabled || loading;

  const scaleTo = (value: number) => {
    // With reduced motion the scale is never changed and stays at 1.
    if (!prefersReducedMotion) scale.set(withTiming(value, { duration: motion.duration.fast }));
  };
  const isSecondTap = useSecondTaps();
  const press = (event: GestureResponderEvent) => {
    // This must come first, or a second tap would vibrate although nothing happens.
    if (isSecondTap(event)) return;
    tapLightly();
    onPress();
  };

  // The label is also set for accessibility, because the spinner replaces the visible text while
  // loading and the button would lose its name.
  return (
    <AnimatedPressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ disabled: isInactive, busy: loading }}
      disabled={isInactive}
      onPressIn={() => scaleTo(0.96)}
      onPressOut={() => scaleTo(1)}
      onPress={press}
      style={[styles.button, styles[variant], isInactive && styles.inactive, scaled, style]}
    >
      {loading ? (
        <ActivityIndicator size="small" color={inks[variant]} />
      ) : (
        <Text style={[styles.label, { color: inks[variant] }]}>{label}</Text>
      )}
    </AnimatedPressable>
  );
}

const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: touchTarget(44),
    paddingVertical: s(12),
    paddingHorizontal: s(24),
    borderRadius: radii.pill,
  },
  primary: {
    backgroundColor: colors.accent.gold,
    ...shadows.glowGold,
  },
  secondary: {
    backgroundColor: colors.background.elevated,
    borderWidth: 1,
    borderColor: colors.border.plain,
  },
  danger: { backgroundColor: colors.status.danger },
  inactive: { opacity: 0.45, boxShadow: 'none' },
  // The last argument of `fs` is the smallest font size, for narrow phones.
  label: { ...typography.title, fontSize: fs(16, undefined, 14), letterSpacing: 0.3, textAlign: 'center' },
});
