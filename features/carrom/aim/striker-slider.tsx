/*
 * Turns a touch on the track into the striker's place on the baseline. The gesture's worklets
 * write `strikerX`, and the knob's animated style reads it back, so the knob follows the finger
 * without a React render. Only the press goes through React state, because it swaps the picture of
 * the track.
 */
import { Image } from 'expo-image';
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { STRIKER_MAX_X, STRIKER_MIN_X } from '@/shared/carrom/board';
import { EdgeTouches } from '@/ui/edge-touches';
import { leftToRight } from '@/ui/identity/left-to-right';
import { PICTURES } from '../board/pictures';
import type { Aim } from './use-aim';

/** Where the middle of the track is, as a share of the image's height. */
const TRACK_CENTER = 65 / 164;
const RANGE = STRIKER_MAX_X - STRIKER_MIN_X;

interface StrikerSliderBarProps extends Pick<Aim, 'canAim' | 'strikerX'> {
  sliderW: number;
  sliderH: number;
  isMyTurn: boolean;
}

/** Moves the striker along the baseline. */
export const StrikerSliderBar = memo(function StrikerSliderBar({
  sliderW,
  sliderH,
  isMyTurn,
  canAim,
  strikerX,
}: StrikerSliderBarProps) {
  const [isPressed, setPressed] = useState(false);
  const knob = 0.62 * sliderH;
  // The knob's middle starts and ends half a knob from the edges, so this is the way it can go. At
  // least 1, or `moveStriker` would divide by zero while the slider has no width.
  const travel = Math.max(1, sliderW - knob);
  const moveStriker = ({ x }: { x: number }) => {
    'worklet';
    // Checked for each touch event, so the striker stops if the turn ends during a drag.
    if (!canAim.get()) return;
    // With a slider of 223 by 41 points, the knob is 25.42 and the travel 197.58. A touch at 111.5
    // gives 98.79 / 197.58 = 0.5, the middle of the range. Touches beyond the ends are held at 0
    // or 1.
    strikerX.set(STRIKER_MIN_X + Math.min(1, Math.max(0, (x - knob / 2) / travel)) * RANGE);
  };
  const slide = Gesture.Pan()
    .minDistance(0)
    .onBegin((touch) => {
      'worklet';
      if (canAim.get()) scheduleOnRN(setPressed, true);
      moveStriker(touch);
    })
    .onUpdate(moveStriker)
    .onFinalize(() => {
      'worklet';
      // Runs after a cancelled touch, too, and doesn't ask `canAim`: otherwise the track would
      // keep its held look if the turn ended under the finger.
      scheduleOnRN(setPressed, false);
    });
  // The reverse of `moveStriker`: the share of the range becomes points from the left end.
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: ((strikerX.get() - STRIKER_MIN_X) / RANGE) * (sliderW - knob) }],
  }));
  const track = isMyTurn ? (isPressed ? PICTURES.sliderHeld : PICTURES.slider) : PICTURES.sliderOff;
  return (
    <GestureDetector gesture={slide}>
      <View
        accessible
        accessibilityLabel="Place the striker"
        collapsable={false}
        style={[leftToRight, { width: sliderW, height: sliderH }]}
      >
        {isMyTurn && <EdgeTouches />}
        <Image source={track} contentFit="fill" style={StyleSheet.absoluteFill} />
        <Animated.View
          style={[
            styles.knob,
            {
              top: sliderH * TRACK_CENTER - knob / 2,
              width: knob,
              height: knob,
              opacity: isMyTurn ? 1 : 0.55,
            },
            place,
          ]}
        >
          <Image source={PICTURES.striker} contentFit="contain" style={StyleSheet.absoluteFill} />
        </Animated.View>
      </View>
    </GestureDetector>
  );
});

const styles = StyleSheet.create({
  knob: { position: 'absolute', left: 0, pointerEvents: 'none' },
});
