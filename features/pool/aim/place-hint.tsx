import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { useActive } from '@/ui/use-active';

const PULSE = { duration: 550, easing: Easing.inOut(Easing.quad) };

interface PoolPlaceHintProps {
  visible: boolean;
  /** The table's width. */
  width: number;
}

/** Asks the user to place the cue ball. The letters shrink until the text fits across the table in one line. */
export const PoolPlaceHint = ({ visible, width }: PoolPlaceHintProps) =>
  visible ? <Hint fontSize={Math.min(12, (0.84 * width - 24) / 20)} /> : null;

function Hint({ fontSize }: { fontSize: number }) {
  const isSeen = useActive({ allowWithSheet: true });
  const isStill = useReducedMotion();
  const opacity = useSharedValue(1);
  useEffect(() => {
    if (!isSeen || isStill) return;
    opacity.set(withRepeat(withTiming(0.15, PULSE), -1, true));
    return () => {
      cancelAnimation(opacity);
      opacity.set(1);
    };
  }, [isSeen, isStill, opacity]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <View style={styles.layer}>
      <Animated.View style={[styles.pill, pulse]}>
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          maxFontSizeMultiplier={1.2}
          style={[styles.text, { fontSize }]}
        >
          TAP ANYWHERE TO PLACE YOUR BALL
        </Text>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  pill: {
    maxWidth: '84%',
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 15,
    backgroundColor: 'rgba(6, 3, 16, 0.74)',
  },
  text: {
    fontFamily: fonts.displayBold,
    fontSize: 12,
    lineHeight: 17,
    color: hues.white,
    textAlign: 'center',
  },
});
