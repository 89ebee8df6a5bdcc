/*
 * Draws a name card over three gold circles and reports the end of the entrance by a timer. The
 * movement lives in shared values that usePulse starts, stops and turns into two styles, one for
 * the pulsing rings and one for the glow. Timer and movement don't depend on each other, so the
 * entrance also ends where reduced motion keeps the rings still. Both start anew when the
 * component becomes active or inactive.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Avatar } from '@/ui/identity/avatar';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useActive } from '@/ui/use-active';
import type { RideDetail } from './effects.store';
import { RoyalCourtCrestIcon } from './royal-court-crest-icon';

/**
 * Also the time that the effects layer passes in for an entrance without a duration of its own.
 */
export const COURT_ENTRANCE_MS = 3500;

interface CourtEntranceHonorAuraProps {
  /** Pass a stable function: a new one restarts the timer. */
  onEnd?: () => void;
  durationMs?: number;
  user?: RideDetail;
}

/**
 * Half the diameter as radius makes the square round: 280 gets a radius of 140.
 */
const circle = (diameter: number) => ({ width: diameter, height: diameter, borderRadius: diameter / 2 });

/**
 * Moves there, and then back and forth without end. The first move is not repeated: each round of `withRepeat` jumps to
 * where the first round began.
 */
function swing(there: number, thereMs: number, back: number, backMs: number): number {
  // A function, so that the opening move and the repeated round each get an animation of their
  // own.
  const go = () => withTiming(there, { duration: thereMs });
  // Goes back first and ends at `there`, which is where the repetition begins, so the jump between
  // rounds can't be seen. For swing(1.35, 1400, 0.85, 1000) the value reaches 1.35 after 1.4
  // seconds, then each round takes 2.4 seconds: down to 0.85 and up again.
  const round = withSequence(withTiming(back, { duration: backMs }), go());
  return withSequence(go(), withRepeat(round, -1));
}

function usePulse(isActive: boolean, isStill: boolean) {
  // The opening moves start from these values: the rings grow from 0.8 to 1.35 while they fade
  // from 0.9 to 0.3.
  const scale = useSharedValue(0.8);
  const opacity = useSharedValue(0.9);
  const glow = useSharedValue(0.5);

  useEffect(() => {
    // If inactive or with reduced motion, the values are set to fixed numbers instead, which
    // leaves the rings at full size and the crest fully opaque.
    const moves = isActive && !isStill;
    scale.set(moves ? swing(1.35, 1400, 0.85, 1000) : 1);
    opacity.set(moves ? swing(0.3, 1400, 0.85, 1000) : 0.8);
    glow.set(moves ? swing(1, 800, 0.4, 800) : 1);
    // The swings repeat without end, so they must be cancelled on unmount and before a change of
    // state starts new ones.
    return () => {
      for (const value of [scale, opacity, glow]) cancelAnimation(value);
    };
  }, [isActive, isStill, scale, opacity, glow]);

  // The outer and inner ring share one style and so pulse together. The crest style never gets
  // fainter than its base: a glow of 0.4 gives an opacity of 0.76, a glow of 1 gives 1.
  return {
    ring: useAnimatedStyle(() => ({ opacity: opacity.get(), transform: [{ scale: scale.get() }] })),
    crest: useAnimatedStyle(() => ({ opacity: 0.6 + 0.4 * glow.get() })),
  };
}

/**
 * The entrance of a member of the royal court, the users with a rank that is bought by the month: pulsing gold rings
 * around a card with the name.
 */
export function CourtEntranceHonorAura({
  onEnd,
  durationMs = COURT_ENTRANCE_MS,
  user,
}: CourtEntranceHonorAuraProps) {
  const isActive = useActive();
  const isStill = useReducedMotion();
  const { fs } = useScale();
  const { ring, crest } = usePulse(isActive, isStill);

  // biome-ignore lint/correctness/useExhaustiveDependencies: after a pause the entrance gets its full time again
  useEffect(() => {
    // Each change of a dependency clears the running timer and starts a whole one: a change 3000
    // ms into an entrance of 3500 ms moves the end to 6500 ms.
    const timer = setTimeout(() => onEnd?.(), durationMs);
    return () => clearTimeout(timer);
  }, [isActive, isStill, durationMs, onEnd]);

  const isAnonymous = user?.isAnonymous ?? false;
  // `||` rather than `??`, so that an empty username also gets the general title. For an anonymous
  // user the name, picture and frame are all withheld, even if the ride carries them.
  const name = isAnonymous ? 'Anonymous' : user?.username || 'Royal Member';

  // The circle of 240 has only the crest style, so it glows but keeps its size between the two
  // that pulse.
  return (
    <View style={[StyleSheet.absoluteFill, styles.centred]} pointerEvents="none">
      <Animated.View style={[styles.ring, styles.outer, circle(280), ring]}>
        <LinearGradient colors={['rgba(245,158,11,0.45)', 'rgba(245,158,11,0.05)']} style={styles.fill} />
      </Animated.View>
      <Animated.View style={[styles.ring, styles.inner, circle(200), ring]}>
        <LinearGradient colors={['rgba(252,211,77,0.6)', 'rgba(245,158,11,0.1)']} style={styles.fill} />
      </Animated.View>
      <Animated.View style={[styles.ring, circle(240), crest]}>
        <LinearGradient colors={['rgba(245,158,11,0.35)', 'rgba(245,158,11,0)']} style={styles.fill} />
      </Animated.View>
      <View style={styles.card}>
        <Animated.View style={[styles.pill, crest]}>
          <RoyalCourtCrestIcon size={18} />
          <Text style={[styles.honors, { fontSize: fs(12) }]}>COURT OF HONORS</Text>
        </Animated.View>
        <View style={styles.avatar}>
          <Avatar
            size={56}
            animated={false}
            uri={isAnonymous ? undefined : (user?.avatarUrl ?? undefined)}
            avatarFrame={isAnonymous ? undefined : user?.avatarFrame}
            label={name}
            isAnonymous={isAnonymous}
          />
        </View>
        <Text style={[styles.name, { fontSize: fs(20) }]} numberOfLines={1}>
          {name}
        </Text>
        <Text style={[styles.line, { fontSize: fs(13) }]}>entered with Royal Court Honors</Text>
      </View>
    </View>
  );
}

const AMBER = hues.amber[500];

/**
 * Rings are positioned absolutely so that they lie on one another behind the card, and they clip
 * their gradient to the circle.
 */
const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  ring: { position: 'absolute', overflow: 'hidden' },
  outer: { borderWidth: 2, borderColor: AMBER },
  inner: { borderWidth: 1.5, borderColor: hues.amber[300] },
  fill: { flex: 1 },
  card: {
    alignItems: 'center',
    gap: 8,
    paddingVertical: 16,
    paddingHorizontal: 24,
    borderRadius: 20,
    borderWidth: 1.5,
    borderColor: AMBER,
    backgroundColor: 'rgba(15, 23, 42, 0.88)',
    boxShadow: '0px 8px 32px rgba(245, 158, 11, 0.35)',
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderRadius: 999,
    backgroundColor: 'rgba(245, 158, 11, 0.16)',
  },
  honors: { color: '#fef3c7', fontWeight: '800', letterSpacing: 1 },
  avatar: { padding: 3, borderWidth: 2, borderColor: AMBER, borderRadius: 999 },
  name: { maxWidth: 200, color: hues.yellow[400], fontWeight: '800' },
  line: { color: hues.slate[300] },
});
