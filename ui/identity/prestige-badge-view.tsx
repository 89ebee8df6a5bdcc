import { memo, useEffect, useId } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Defs, G, LinearGradient, Path, Stop, Text } from 'react-native-svg';
import { colors } from '../theme';
import { useActive } from '../use-active';
import {
  BADGE_BASE_H,
  BADGE_PAD_X,
  buildInnerBevelPath,
  buildOuterChamferPath,
  getBadgePlateDimensions,
} from './badge-plate';
import { across, gradient } from './gradient';
import { leftToRight } from './left-to-right';
import { BADGE_THEMES, PRESTIGE_BADGES } from './prestige-badges';

const SWEEP = { duration: 2400, easing: Easing.inOut(Easing.quad) };
const METAL_STOPS = [0, 0.35, 0.7, 1];
const FILL_STOPS = [0, 0.55, 1];

const ownOf = <T,>(table: Record<string, T>, key: string): T | undefined =>
  Object.hasOwn(table, key) ? table[key] : undefined;

interface PrestigeBadgeViewProps {
  badgeKey: string;
  /** The height. */
  size?: number;
  style?: StyleProp<ViewStyle>;
  customTitle?: string;
}

/** A prestige badge. Renders nothing for any other badge. */
export const PrestigeBadgeView = memo(function PrestigeBadgeView({
  badgeKey,
  size = 24,
  style,
  customTitle,
}: PrestigeBadgeViewProps) {
  const id = useId();
  const plain = badgeKey.replace(/^badges\/(?:special\/)?/, '');
  const theme = ownOf(BADGE_THEMES, plain);
  if (!theme || !ownOf(PRESTIGE_BADGES, plain)) return null;

  const title = (customTitle || theme.title).toUpperCase();
  const { plateW, textWidth, textX, fontSize } = getBadgePlateDimensions(title);
  const width = Math.round((plateW * size) / BADGE_BASE_H);
  const metal = `url(#${theme.borderGradId}${id})`;
  const letterMetal = `letters${id}`;
  const letters = {
    fontSize,
    fontFamily: 'sans-serif',
    fontWeight: '900',
    letterSpacing: 0.5,
    // Fits the title to its plate, whatever font the phone uses.
    textLength: textWidth,
    lengthAdjust: 'spacingAndGlyphs',
  } as const;
  return (
    <View testID={theme.testID} style={[styles.badge, leftToRight, { width, height: size }, style]}>
      <Svg width={width} height={size} viewBox={`0 0 ${plateW} ${BADGE_BASE_H}`}>
        <Defs>
          <LinearGradient
            id={theme.borderGradId + id}
            gradientUnits="userSpaceOnUse"
            x1={0}
            y1={0}
            x2={plateW}
            y2={BADGE_BASE_H}
          >
            {theme.borderStops.map((color, i) => (
              <Stop key={color} offset={METAL_STOPS[i]} stopColor={color} />
            ))}
          </LinearGradient>
          <LinearGradient
            id={theme.fillGradId + id}
            gradientUnits="userSpaceOnUse"
            x1={0}
            y1={0}
            x2={0}
            y2={BADGE_BASE_H}
          >
            {theme.fillStops.map((color, i) => (
              <Stop key={color} offset={FILL_STOPS[i]} stopColor={color} />
            ))}
          </LinearGradient>
          {theme.isDarkMetal && (
            <LinearGradient id={letterMetal} gradientUnits="userSpaceOnUse" x1={0} y1={4} x2={0} y2={44}>
              {theme.borderStops.map((color, i) => (
                <Stop key={color} offset={METAL_STOPS[i]} stopColor={color} />
              ))}
            </LinearGradient>
          )}
        </Defs>
        <Path
          d={buildOuterChamferPath(plateW, BADGE_BASE_H)}
          fill={`url(#${theme.fillGradId}${id})`}
          stroke={metal}
          strokeWidth={2}
          strokeLinejoin="round"
        />
        <Path
          d={buildInnerBevelPath(plateW, BADGE_BASE_H)}
          fill="none"
          stroke={theme.innerBevelColor}
          strokeWidth={1}
        />
        <Emblem badge={plain} metal={metal} />
        <Text {...letters} x={textX} y={28.5} fill={theme.textShadowColor}>
          {title}
        </Text>
        <Text {...letters} x={textX - 0.5} y={28} fill={theme.isDarkMetal ? `url(#${letterMetal})` : metal}>
          {title}
        </Text>
      </Svg>
      {theme.hasShine && <Shine width={width} />}
    </View>
  );
});

const CROWN = 'M1 15L3 4L6.5 7L9 1L11.5 7L15 4L17 15zM1 17H17V19H1z';
const JEWELS = 'M8 1h2v2h-2zM2 3.5h2v2h-2zM14 3.5h2v2h-2z';
const STAR = 'M9 0L11.5 6.5L18 9L11.5 11.5L9 18L6.5 11.5L0 9L6.5 6.5z';
const CHEVRONS = 'M2 4L9 10L16 4M2 8L9 14L16 8M2 12L9 18L16 12';

function Emblem({ badge, metal }: { badge: string; metal: string }) {
  if (badge === 'heirloom_badge_old_guard') {
    return (
      <G x={BADGE_PAD_X} y={9}>
        <Path d={CHEVRONS} fill="none" stroke={metal} strokeWidth={2} strokeLinecap="round" />
      </G>
    );
  }
  const isFounder = badge === 'founder_badge';
  return (
    <G x={BADGE_PAD_X} y={11}>
      <Path
        d={isFounder ? CROWN : STAR}
        fill={metal}
        stroke={isFounder ? '#FFFBEB' : colors.text.bright}
        strokeWidth={0.8}
        strokeLinejoin="round"
      />
      <Path d={isFounder ? JEWELS : 'M8 8h2v2h-2z'} fill={colors.text.bright} />
    </G>
  );
}

function Shine({ width }: { width: number }) {
  const prefersReducedMotion = useReducedMotion();
  const isActive = useActive();
  const runs = isActive && !prefersReducedMotion;
  const progress = useSharedValue(0);
  useEffect(() => {
    if (!runs) return;
    progress.set(withRepeat(withTiming(1, SWEEP), -1));
    return () => {
      cancelAnimation(progress);
      progress.set(0);
    };
  }, [runs, progress]);

  const moving = useAnimatedStyle(() => ({
    transform: [{ translateX: (-0.8 + 2.3 * progress.get()) * width }, { skewX: '-22deg' }],
  }));
  return runs ? <Animated.View style={[styles.shine, moving]} /> : null;
}

const styles = StyleSheet.create({
  badge: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', borderRadius: 3 },
  shine: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: '20%',
    width: '60%',
    opacity: 0.45,
    pointerEvents: 'none',
    ...gradient(across(['transparent', 'rgba(255, 251, 235, 0.42)', 'transparent'])),
  },
});
