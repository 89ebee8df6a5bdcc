import { memo, useEffect } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Icon, type IconName } from '../icon';
import { Text } from '../text';
import { type FamilyTier, familyTierTokens } from '../theme';
import { useActive } from '../use-active';
import { across, diagonal, gradient, white } from './gradient';

const SIZES = {
  sm: { height: 14, icon: 8, fontSize: 9, padding: 4, radius: 3, border: 0.5, gap: 2 },
  md: { height: 18, icon: 10, fontSize: 11, padding: 6, radius: 4, border: 1, gap: 3 },
  lg: { height: 24, icon: 12, fontSize: 13, padding: 8, radius: 6, border: 1, gap: 4 },
};

const ICONS: Record<FamilyTier, IconName> = {
  bronze: 'shield-checkmark',
  jade: 'shield-checkmark',
  gold: 'star',
  platinum: 'sparkles',
  diamond: 'diamond',
  crown: 'trophy',
  celestial: 'planet',
};

const SHIMMERING: FamilyTier[] = ['crown', 'celestial'];
const TAG_LENGTH = 4;

function familyTierOf(tier?: string | null): FamilyTier {
  const name = tier?.toLowerCase() ?? '';
  return Object.hasOwn(ICONS, name) ? (name as FamilyTier) : 'bronze';
}

interface FamilyTierBadgeProps {
  tag?: string | null;
  tier?: string | null;
  size?: keyof typeof SIZES;
  /** Adds a shimmer to the two highest tiers. */
  animated?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** The short tag of a user's family, in the colours of its tier. */
export const FamilyTierBadge = memo(function FamilyTierBadge({
  tag,
  tier,
  size = 'md',
  animated = false,
  style,
}: FamilyTierBadgeProps) {
  const text = (tag ?? '').trim().slice(0, TAG_LENGTH).toUpperCase();
  if (!text) return null;
  const key = familyTierOf(tier);
  const tokens = familyTierTokens[key];
  const measures = SIZES[size] ?? SIZES.md;
  return (
    <View
      style={[
        styles.chip,
        gradient(diagonal(tokens.gradient)),
        {
          height: measures.height,
          paddingHorizontal: measures.padding,
          gap: measures.gap,
          borderRadius: measures.radius,
          borderWidth: measures.border,
          borderColor: tokens.border,
        },
        style,
      ]}
    >
      <Icon name={ICONS[key]} size={measures.icon} color={tokens.text} />
      <Text
        numberOfLines={1}
        allowFontScaling={false}
        style={[styles.tag, { fontSize: measures.fontSize, color: tokens.text }]}
      >
        {text}
      </Text>
      {animated && SHIMMERING.includes(key) && <Shimmer />}
    </View>
  );
});

function Shimmer() {
  const isActive = useActive();
  const offset = useSharedValue(-60);
  useEffect(() => {
    if (!isActive) return;
    offset.set(withRepeat(withTiming(60, { duration: 1800, easing: Easing.linear }), -1));
    return () => {
      cancelAnimation(offset);
      offset.set(-60);
    };
  }, [isActive, offset]);
  const moving = useAnimatedStyle(() => ({ transform: [{ translateX: offset.get() }] }));
  return isActive ? <Animated.View style={[styles.shimmer, moving]} /> : null;
}

const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'center',
    overflow: 'hidden',
  },
  tag: {
    fontWeight: '800',
    includeFontPadding: false,
    letterSpacing: 0.3,
    textShadowColor: 'rgba(0, 0, 0, 0.45)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 1,
  },
  shimmer: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: '50%',
    width: 25,
    marginLeft: -12.5,
    pointerEvents: 'none',
    ...gradient(across([white(0), white(0.45), white(0)])),
  },
});
