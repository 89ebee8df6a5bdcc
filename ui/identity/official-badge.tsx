/*
 * Shows a staff role as a red pill with an optional flag and a light that sweeps across it. The
 * pill reports its laid-out width through a shared value, which `BadgeShine` reads in its animated
 * style, so a measurement moves the light without rendering the badge again. The sweep repeats for
 * as long as `isActive` holds.
 */
import { memo, useEffect } from 'react';
import { Image, type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { getCountryMeta } from '@/lib/countries';
import { Text } from '../text';
import { hues } from '../theme';
import { useActive } from '../use-active';
import { across, diagonal, gradient, white } from './gradient';

/** Not translated: these are the same in every language. */
const LABELS: Record<string, string> = {
  trial: 'Official Trial',
  organizer: 'EVENT ORGANIZER',
  helper: 'Official CS',
  bd: 'Official BD',
  supervisor: 'Official Super Admin',
  super_admin: 'Official Super Admin',
  manager: 'Official Manager',
};

const SMALL = {
  pill: { paddingHorizontal: 7, paddingVertical: 2, borderWidth: 1, gap: 3 },
  label: { fontSize: 9.5, lineHeight: 13, letterSpacing: 0.3 },
  flag: { width: 12, height: 8 },
  emoji: { fontSize: 9, lineHeight: 11 },
  glow: '0px 0px 5px rgba(255, 65, 108, 0.75)',
};
const MEDIUM = {
  pill: { paddingHorizontal: 10, paddingVertical: 3, borderWidth: 1.2, gap: 4 },
  label: { fontSize: 11, lineHeight: 14, letterSpacing: 0.4 },
  flag: { width: 14, height: 10 },
  emoji: { fontSize: 11, lineHeight: 13 },
  glow: '0px 0px 8px rgba(255, 65, 108, 0.85)',
};
const LARGE = {
  pill: { paddingHorizontal: 14, paddingVertical: 5, borderWidth: 1.5, gap: 6 },
  label: { fontSize: 13, lineHeight: 17, letterSpacing: 0.5 },
  flag: { width: 18, height: 12 },
  emoji: { fontSize: 14, lineHeight: 16 },
  glow: '0px 0px 10px rgba(255, 65, 108, 0.9)',
};
/**
 * Short and long names point to the same measurements.
 */
const SIZES = { small: SMALL, sm: SMALL, medium: MEDIUM, md: MEDIUM, large: LARGE, lg: LARGE };

interface OfficialBadgeProps {
  /** The user's role, or null for none. Unknown roles are shown as "Official Manager". */
  tier?: string | null;
  /**
   * Ignored for managers, including when the role is left out.
   */
  country?: string | null;
  size?: keyof typeof SIZES;
}

/** The badge of the application's own staff. */
export const OfficialBadge = memo(function OfficialBadge({
  tier,
  country,
  size = 'medium',
}: OfficialBadgeProps) {
  // Must stay above the early return, because hooks have to run in the same order on every render.
  const width = useSharedValue(0);
  // Only null hides the badge. Undefined and an empty string count as "manager" on the next line.
  if (tier === null) return null;
  const role = tier || 'manager';
  const measures = SIZES[size] ?? MEDIUM;
  const homeCountry = role === 'manager' || !country ? undefined : getCountryMeta(country);
  const measure = (event: LayoutChangeEvent) => width.set(Math.round(event.nativeEvent.layout.width));
  // The picture of the flag is preferred, then its emoji; without country data neither is drawn.
  // `Object.hasOwn` keeps a role such as "toString" from finding an inherited member of `LABELS`,
  // so it gets the manager's label.
  return (
    <View style={[styles.pill, measures.pill, { boxShadow: measures.glow }]} onLayout={measure}>
      <BadgeShine width={width} />
      {homeCountry?.flagAsset ? (
        <Image source={homeCountry.flagAsset} style={[styles.flag, measures.flag]} resizeMode="contain" />
      ) : (
        homeCountry && (
          <Text allowFontScaling={false} style={measures.emoji}>
            {homeCountry.flagEmoji}
          </Text>
        )
      )}
      <Text numberOfLines={1} allowFontScaling={false} style={[styles.label, measures.label]}>
        {Object.hasOwn(LABELS, role) ? LABELS[role] : LABELS.manager}
      </Text>
    </View>
  );
});

/**
 * One round lasts 2500 ms: 1100 ms of movement and a pause of 1400 ms.
 */
const SWEEP = { duration: 1100, easing: Easing.inOut(Easing.quad) };
const PAUSE_MS = 1400;

function BadgeShine({ width }: { width: { get: () => number } }) {
  const isActive = useActive({ allowWithSheet: true });
  const progress = useSharedValue(0);
  useEffect(() => {
    if (!isActive) return;
    const pass = withSequence(withTiming(1, SWEEP), withDelay(PAUSE_MS, withTiming(0, { duration: 0 })));
    // -1 repeats without end, so the cleanup is what stops the animation when the badge becomes
    // inactive or unmounts.
    progress.set(withRepeat(pass, -1));
    return () => {
      cancelAnimation(progress);
      progress.set(0);
    };
  }, [isActive, progress]);
  // The light stays hidden until the width is known, and also during the pause and the jump back
  // to the start. In a pill 100 wide it travels from -50 to 140. As it is 45% of the width, it
  // starts beyond the left edge and ends beyond the right one.
  const moving = useAnimatedStyle(() => {
    const [p, w] = [progress.get(), width.get()];
    return {
      opacity: p > 0 && p < 1 && w > 0 ? 1 : 0,
      transform: [{ translateX: (-0.5 + 1.9 * p) * w }, { skewX: '-20deg' }],
    };
  });
  return <Animated.View style={[styles.shine, moving]} />;
}

/**
 * `overflow` on the pill cuts the slanted light to the rounded shape. The light extends 2 points
 * past the top and bottom.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    borderRadius: 999,
    borderColor: white(0.7),
    overflow: 'hidden',
    ...gradient(
      diagonal([white(0.6), white(0.1), white(0)]),
      diagonal(['#ff416c', '#ff4b2b', '#e11d48', '#be123c']),
    ),
  },
  flag: { borderRadius: 1.5 },
  label: {
    color: hues.white,
    fontWeight: '900',
    includeFontPadding: false,
    textShadowColor: 'rgba(0, 0, 0, 0.4)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
  shine: {
    position: 'absolute',
    top: -2,
    bottom: -2,
    left: 0,
    width: '45%',
    pointerEvents: 'none',
    ...gradient(across([white(0), white(0.85), white(0)])),
  },
});
