/*
 * Shows a room's level as a picture from the CDN, or as a drawn badge when there is no CDN or the
 * picture fails to load. The level is clamped first, and the picture, the drawing and the label
 * all use that result. Failed addresses are remembered for all badges in a shared set. The highest
 * level also gets a glow, which pulses only while it is active and motion isn't reduced.
 */
import { Image } from 'expo-image';
import { useEffect, useId, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';
import Svg, { Circle, Defs, LinearGradient, Path, Polygon, Rect, Stop } from 'react-native-svg';
import { env } from '@/config/env';
import { registerActiveAnimation } from '@/lib/perf-counters';
import { leftToRight } from '@/ui/identity/left-to-right';
import { Text } from '@/ui/text';
import { useActive } from '@/ui/use-active';
import { BADGE_SIZES, badgeTierOf, clampRoomLevel, MAX_ROOM_LEVEL } from './level-badge-look';

/** Pictures that failed to load. They are not requested again until the application restarts. */
const missingPictures = new Set<string>();

/**
 * Level 7 gives a path ending in badge_l7.webp. Null means that no CDN is configured, and the
 * badge is drawn instead.
 */
const pictureOf = (level: number): string | null =>
  env.cdnBaseUrl ? `${env.cdnBaseUrl}/v2/room-levels/badge_l${level}.webp` : null;

interface RoomLevelBadgeProps {
  level?: number | null;
  size?: keyof typeof BADGE_SIZES;
  style?: StyleProp<ViewStyle>;
}

/** The badge of a room's level, from 1 to 20. */
export function RoomLevelBadge({ level: serverLevel, size = 'md', style }: RoomLevelBadgeProps) {
  // Everything below relies on a whole number from 1 to 20; a missing level shows as 1 and 25 as
  // 20.
  const level = clampRoomLevel(serverLevel);
  // Guards against a size that the types rule out but that arrives at run time.
  const box = BADGE_SIZES[size] ?? BADGE_SIZES.md;
  const picture = pictureOf(level);
  // Looks in the shared set on mounting, so a badge that appears after a failure is drawn at once,
  // without another request.
  const [isPictureMissing, setIsPictureMissing] = useState(
    () => picture !== null && missingPictures.has(picture),
  );
  // The glow comes first so that it lies behind the badge.
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={`Room Level ${level} badge`}
      style={[styles.badge, { width: box.width, height: box.height }, leftToRight, style]}
    >
      {level === MAX_ROOM_LEVEL && <Glow />}
      {picture && !isPictureMissing ? (
        <Image
          source={picture}
          contentFit="contain"
          style={{ width: box.width, height: box.height }}
          onError={() => {
            // The set informs badges mounted later, but changing it redraws nothing; the state
            // below makes this badge switch to the drawing.
            missingPictures.add(picture);
            setIsPictureMissing(true);
          }}
        />
      ) : (
        <DrawnBadge level={level} box={box} />
      )}
    </View>
  );
}

interface DrawnBadgeProps {
  level: number;
  box: (typeof BADGE_SIZES)['md'];
}

/**
 * All shapes use a fixed space of 46 by 22, the 'md' size, and are stretched to the box. For 'sm',
 * x shrinks by 38/46 and y by 18/22. The label lies outside the SVG, so it is not stretched.
 */
function DrawnBadge({ level, box }: DrawnBadgeProps) {
  // Makes the gradient ids unique. On the web, ids are shared by the whole page, and badges of
  // different tiers could otherwise take each other's colours.
  const id = useId();
  const { gradient, border, label } = badgeTierOf(level);
  // Ornaments build up with the tiers: side points from level 5, a dot from 9 to 16, a crown from
  // 17 and a gold bead at 20. Level 10 thus has the points and the dot.
  return (
    <>
      <Svg width={box.width} height={box.height} viewBox="0 0 46 22" preserveAspectRatio="none">
        <Defs>
          <LinearGradient id={`bgGrad${id}`} gradientUnits="userSpaceOnUse" x1={0} y1={0} x2={46} y2={22}>
            <Stop offset="0" stopColor={gradient[0]} />
            <Stop offset="0.55" stopColor={gradient[1]} />
            <Stop offset="1" stopColor={gradient[2]} />
          </LinearGradient>
          <LinearGradient id={`shineGrad${id}`} gradientUnits="userSpaceOnUse" x1={0} y1={0} x2={0} y2={10}>
            <Stop offset="0" stopColor="#FFFFFF" stopOpacity={0.45} />
            <Stop offset="1" stopColor="#FFFFFF" stopOpacity={0} />
          </LinearGradient>
        </Defs>
        <Rect
          x={1}
          y={1}
          width={44}
          height={20}
          rx={6}
          fill={`url(#bgGrad${id})`}
          stroke={border}
          strokeWidth={1.2}
        />
        <Path d="M 3 2 Q 23 2 43 2 Q 43 9 23 7 Q 3 9 3 2 Z" fill={`url(#shineGrad${id})`} />
        {level >= 5 && (
          <>
            <Polygon points="2,11 6,7 6,15" fill={border} opacity={0.8} />
            <Polygon points="44,11 40,7 40,15" fill={border} opacity={0.8} />
          </>
        )}
        {level >= 9 && level <= 16 && <Circle cx={8} cy={6} r={1.5} fill="#FFE082" />}
        {level >= 17 && <Path d="M 6 5 L 8 8 L 10 5 L 12 8 L 14 5 L 13 11 L 7 11 Z" fill="#FFD700" />}
        {level === MAX_ROOM_LEVEL && (
          <Circle cx={23} cy={2} r={2} fill="#FFD700" stroke="#FFF" strokeWidth={0.5} />
        )}
      </Svg>
      <Text
        numberOfLines={1}
        allowFontScaling={false}
        style={[styles.label, { color: label, fontSize: box.fontSize, lineHeight: box.height }]}
      >
        {`Lv.${level}`}
      </Text>
    </>
  );
}

function Glow() {
  const isStill = useReducedMotion();
  // `useActive` stands before `&&` so that it is called on every render, as hooks must be.
  const isActive = useActive() && !isStill;
  // Registers the animation while it runs. The returned value serves as the effect's cleanup,
  // which React calls when the glow stops or unmounts.
  useEffect(() => (isActive ? registerActiveAnimation('RoomLevelBadge:glow') : undefined), [isActive]);
  return <Animated.View style={[styles.glow, isActive && pulse]} />;
}

/**
 * Both the still look of the glow and the start of the pulse, so that starting it causes no jump.
 */
const REST = { opacity: 0.4, transform: [{ scale: 1.032 }] };

/**
 * Alternating runs of 1.4 seconds grow and then shrink the glow, so a full cycle takes 2.8
 * seconds.
 */
const pulse = {
  animationName: { from: REST, to: { opacity: 1, transform: [{ scale: 1.08 }] } },
  animationDuration: 1400,
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
  animationTimingFunction: 'ease-in-out',
} as const;

const styles = StyleSheet.create({
  badge: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  label: {
    position: 'absolute',
    left: 0,
    right: 0,
    textAlign: 'center',
    includeFontPadding: false,
    fontWeight: '900',
    letterSpacing: 0.3,
    textShadowColor: 'rgba(0,0,0,0.75)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
  glow: {
    ...REST,
    position: 'absolute',
    top: -4,
    right: -4,
    bottom: -4,
    left: -4,
    borderRadius: 12,
    borderWidth: 1.5,
    borderColor: '#FFD700',
    backgroundColor: 'rgba(255, 215, 0, 0.35)',
  },
});
