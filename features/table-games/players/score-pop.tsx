import { useEffect, useRef } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Text } from '@/ui/text';

interface ScorePopProps {
  text: string;
  /** The number that `text` shows. */
  value: number;
  style?: StyleProp<TextStyle>;
}

/** A score that is animated when it increases. */
export function ScorePop({ text, value, style }: ScorePopProps) {
  const last = useRef(value);
  const scale = useSharedValue(1);
  useEffect(() => {
    if (value > last.current)
      scale.set(withSequence(withTiming(1.45, { duration: 140 }), withTiming(1, { duration: 260 })));
    last.current = value;
  }, [value, scale]);
  const motion = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return (
    <Animated.View style={motion}>
      <Text style={style}>{text}</Text>
    </Animated.View>
  );
}
