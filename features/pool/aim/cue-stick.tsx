import { StyleSheet } from 'react-native';
import Animated, { type DerivedValue, useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Defs, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import { BALL_R, TABLE_H, TABLE_W, worldAngleToScreen } from '@/shared/pool/table';
import { FRAME, type TableLayout } from '../scene/layout';
import type { AimGuides } from './guides';
import type { Aim } from './use-aim';

/** How far the cue is drawn back at full power, in metres. */
const PULL = 0.32;

interface CueStickProps extends Pick<Aim, 'theta' | 'power' | 'strike'> {
  layout: TableLayout;
  guides: DerivedValue<AimGuides>;
}

export function CueStick({ layout: { k }, guides, theta, power, strike }: CueStickProps) {
  const r = BALL_R * k;
  const length = 1.35 * TABLE_H * k;
  const tip = Math.max(2.2, 0.42 * r);
  const butt = Math.max(4.5, 0.95 * r);
  const turned = useAnimatedStyle(() => {
    const { cue } = guides.get();
    return {
      transform: [
        { translateX: (FRAME + cue.y) * k },
        { translateY: (FRAME + TABLE_W - cue.x) * k },
        { rotate: `${worldAngleToScreen(theta.get())}rad` },
      ],
    };
  });
  const drawn = useAnimatedStyle(() => ({
    transform: [
      { translateX: -(1.05 * r + (0.55 * r + power.get() * k * PULL) * (1 - strike.get())) - length },
    ],
  }));
  const middle = butt / 2;
  return (
    <Animated.View style={[styles.point, turned]}>
      <Animated.View style={[styles.stick, { width: length, height: butt, top: -middle }, drawn]}>
        <Svg width={length} height={butt}>
          <Defs>
            <LinearGradient id="cueWood" x1="1" y1="0" x2="0" y2="0">
              <Stop offset="0" stopColor="#f3e2bd" />
              <Stop offset="0.45" stopColor="#e2c48e" />
              <Stop offset="0.62" stopColor="#b07a3c" />
              <Stop offset="0.7" stopColor="#3b1d0e" />
              <Stop offset="1" stopColor="#1a0d06" />
            </LinearGradient>
          </Defs>
          <Path
            d={`M0 0L${length} ${middle - tip / 2}V${middle + tip / 2}L0 ${butt}z`}
            fill="url(#cueWood)"
          />
          <Rect x={length - 9} y={middle - tip / 2 - 0.2} width={6} height={tip + 0.4} fill="#fbf8f0" />
          <Rect x={length - 3} y={middle - tip / 2} width={3} height={tip} fill="#2b6cb0" />
        </Svg>
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  point: { position: 'absolute', left: 0, top: 0, width: 0, height: 0 },
  stick: { position: 'absolute', left: 0 },
});
