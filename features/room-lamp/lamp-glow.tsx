import { useEffect, useId } from 'react';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';
import { registerActiveAnimation } from '@/lib/app-activity';
import { useActive } from '@/ui/use-active';

const STEP = { duration: 1_100, easing: Easing.inOut(Easing.quad) };
const REACH = 1.5;

const breathing = (most: number, least: number) =>
  withRepeat(withSequence(withTiming(most, STEP), withTiming(least, STEP)), -1);

/** The glow around a lit lantern. It pulses while it is visible. */
export function LampGlow({ active, size }: { active: boolean; size: number }) {
  const isSeen = useActive();
  const isOn = active && isSeen;
  const opacity = useSharedValue(0.55);
  const scale = useSharedValue(1);
  const id = `glow${useId().replace(/[^a-z0-9]/gi, '_')}`;

  useEffect(() => {
    if (!isOn) {
      opacity.set(0);
      scale.set(1);
      return;
    }
    const release = registerActiveAnimation('LampGlow');
    opacity.set(breathing(1, 0.5));
    scale.set(breathing(1.12, 0.96));
    return () => {
      release();
      cancelAnimation(opacity);
      cancelAnimation(scale);
    };
  }, [isOn, opacity, scale]);

  const light = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ scale: scale.get() }],
  }));
  const width = size * REACH;
  return (
    <Animated.View style={[{ position: 'absolute', width, height: width, pointerEvents: 'none' }, light]}>
      <Svg width={width} height={width} viewBox="0 0 100 100">
        <Defs>
          <RadialGradient id={id} cx="50%" cy="50%" r="50%">
            <Stop offset="0" stopColor="#ffa62b" stopOpacity={0.85} />
            <Stop offset="0.55" stopColor="#ff6a00" stopOpacity={0.28} />
            <Stop offset="1" stopColor="#ff6a00" stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={50} cy={50} r={50} fill={`url(#${id})`} />
      </Svg>
    </Animated.View>
  );
}
