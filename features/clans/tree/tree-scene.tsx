import { Image } from 'expo-image';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { down, gradient } from '@/ui/identity/gradient';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useActive } from '@/ui/use-active';
import { TREE_STAGES, treePicture } from './tree-stages';

const SPARKS = [
  { left: '22%', top: 112, size: 5 },
  { left: '76%', top: 96, size: 6 },
  { left: '32%', top: 58, size: 4 },
  { left: '66%', top: 140, size: 4 },
  { left: '16%', top: 70, size: 5 },
  { left: '84%', top: 134, size: 5 },
] as const;
const DROPS = [-62, -40, -16, 6, 28, 50, 70];
const RAIN_MS = 900;

interface TreeSceneProps {
  stage: number;
  /** Increases with each watering while the scene is shown. */
  waterings: number;
}

/** The tree on its hill at night. */
export function TreeScene({ stage, waterings }: TreeSceneProps) {
  const row = TREE_STAGES[stage - 1] ?? TREE_STAGES[0]!;
  const isStill = useReducedMotion();
  const isActive = useActive() && !isStill;
  const pulse = useSharedValue(1);
  const sway = useSharedValue(0);
  /** Progress of the drops that fall after each watering, from 0 to 1. */
  const rain = useSharedValue(0);

  useEffect(() => {
    if (waterings === 0 || isStill) return;
    pulse.set(withSequence(withTiming(1.15, { duration: 250 }), withTiming(1, { duration: 250 })));
    rain.set(0);
    rain.set(withTiming(1, { duration: RAIN_MS, easing: Easing.linear }));
    return () => {
      cancelAnimation(pulse);
      cancelAnimation(rain);
    };
  }, [waterings, isStill, pulse, rain]);
  useEffect(() => {
    if (!isActive) return;
    sway.set(withRepeat(withTiming(1, { duration: 2_800, easing: Easing.inOut(Easing.sin) }), -1, true));
    return () => cancelAnimation(sway);
  }, [isActive, sway]);

  const scale = 0.88 + 0.06 * stage;
  const treeStyle = useAnimatedStyle(() => ({
    transform: [{ scale: scale * pulse.get() }, { rotate: `${sway.get() * 1.6 - 0.8}deg` }],
  }));
  const sparks = SPARKS.slice(0, stage >= 4 ? 6 : 4);
  return (
    <View style={styles.scene}>
      <Image
        source={require('@/assets/clans/garden.jpg')}
        contentFit="cover"
        style={StyleSheet.absoluteFill}
      />
      <View
        style={[
          styles.aura,
          gradient(`radial-gradient(circle, ${row.aura[0]}, ${row.aura[1]} 52%, transparent 70%)`),
        ]}
      />
      <Animated.View style={[styles.tree, treeStyle]}>
        <Image source={treePicture(stage)} contentFit="contain" style={StyleSheet.absoluteFill} />
      </Animated.View>
      {sparks.map((spark, index) => (
        <Spark key={spark.left} {...spark} color={row.spark} index={index} isActive={isActive} />
      ))}
      {stage === 5 && <Spark left="50%" top={12} size={8} color={hues.white} index={6} isActive={isActive} />}
      {waterings > 0 &&
        DROPS.map((x, index) => <Drop key={x} x={x} delay={(index % 3) * 0.16} rain={rain} />)}
      <View style={styles.foot}>
        <Text style={styles.badge}>{`Stage ${stage}: ${row.title}`}</Text>
      </View>
    </View>
  );
}

interface SparkProps {
  left: `${number}%`;
  top: number;
  size: number;
  color: string;
  index: number;
  isActive: boolean;
}

function Spark({ left, top, size, color, index, isActive }: SparkProps) {
  const glow = useSharedValue(0.6);
  useEffect(() => {
    if (!isActive) return;
    glow.set(withRepeat(withTiming(1, { duration: 1_100 + index * 260 }), -1, true));
    return () => cancelAnimation(glow);
  }, [glow, index, isActive]);
  const style = useAnimatedStyle(() => ({
    opacity: glow.get(),
    transform: [{ translateY: (1 - glow.get()) * 14 }, { scale: 0.7 + glow.get() * 0.5 }],
  }));
  return (
    <Animated.View
      style={[
        styles.spark,
        { left, top, width: size, height: size, borderRadius: size, backgroundColor: color },
        { boxShadow: `0px 0px 10px 2px ${color}` },
        style,
      ]}
    />
  );
}

/** Falls after `delay`, which is a share of the whole rain. */
function Drop({ x, delay, rain }: { x: number; delay: number; rain: SharedValue<number> }) {
  const style = useAnimatedStyle(() => {
    const progress = Math.min(1, Math.max(0, (rain.get() - delay) / 0.62));
    return {
      opacity: progress > 0 && progress < 1 ? 1 - progress * 0.4 : 0,
      transform: [{ translateX: x }, { translateY: progress * progress * 150 }],
    };
  });
  return <Animated.View style={[styles.drop, style]} />;
}

const styles = StyleSheet.create({
  scene: {
    height: 230,
    alignItems: 'center',
    justifyContent: 'flex-end',
    borderRadius: 20,
    overflow: 'hidden',
    backgroundColor: hues.violet[950],
  },
  aura: { position: 'absolute', bottom: 6, width: 260, height: 230 },
  tree: { width: 190, height: 190, marginBottom: 30, transformOrigin: '50% 94%' },
  spark: { position: 'absolute' },
  drop: {
    position: 'absolute',
    top: 4,
    width: 6,
    height: 12,
    borderRadius: 4,
    backgroundColor: '#a5e8ff',
    boxShadow: '0px 0px 8px rgba(125, 211, 252, 0.9)',
  },
  foot: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    alignItems: 'center',
    paddingTop: 20,
    paddingBottom: 10,
    ...gradient(down(['rgba(10, 4, 32, 0)', 'rgba(10, 4, 32, 0.65)'])),
  },
  badge: {
    paddingHorizontal: 13,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.6)',
    overflow: 'hidden',
    backgroundColor: 'rgba(22, 8, 52, 0.85)',
    color: hues.gold[300],
    fontSize: 12.5,
    lineHeight: 25,
    fontWeight: '800',
  },
});
