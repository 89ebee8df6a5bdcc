import { StyleSheet, View } from 'react-native';
import Animated, { type DerivedValue, useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Defs, LinearGradient, Path, Rect, Stop } from 'react-native-svg';
import type { ShotMotion } from '@/features/table-games/use-shot-table';
import type { PoolPocketDrop } from '@/shared/pool/impacts';
import { BALL_R, TABLE_H, TABLE_W, worldAngleToScreen } from '@/shared/pool/table';
import { FRAME, type TableLayout } from '../scene/layout';
import type { AimGuides } from './guides';
import type { Aim } from './use-aim';

/** How far the cue is drawn back at full power, in metres. */
const PULL = 0.32;
/** How long the cue fades out after the stroke, in frames of the shot. */
const FADE_FRAMES = 6;

interface CueStickProps extends Pick<Aim, 'theta' | 'power' | 'strike'> {
  layout: TableLayout;
  guides: DerivedValue<AimGuides>;
  motion: ShotMotion<PoolPocketDrop>;
  isAiming: boolean;
}

export function CueStick({ layout, guides, theta, power, strike, motion, isAiming }: CueStickProps) {
  const { k } = layout;
  const r = BALL_R * k;
  const length = 1.35 * TABLE_H * k;
  const tip = Math.max(2.6, 0.46 * r);
  const butt = Math.max(5.6, 1.05 * r);
  const { clock, isPlaying } = motion;
  const turned = useAnimatedStyle(() => {
    const { cue } = guides.get();
    const isStruck = isPlaying.get() && strike.get() === 1;
    return {
      opacity: isStruck ? Math.max(0, 1 - clock.get() / FADE_FRAMES) : isAiming && !isPlaying.get() ? 1 : 0,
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
  const shape = `M0 0L${length} ${middle - tip / 2}V${middle + tip / 2}L0 ${butt}z`;
  const stick = [styles.stick, { width: length, height: butt, top: -middle }, drawn];
  return (
    <>
      <View style={styles.shadow}>
        <Animated.View style={[styles.point, turned]}>
          <Animated.View style={stick}>
            <Svg width={length} height={butt}>
              <Path d={shape} fill="#000000" />
            </Svg>
          </Animated.View>
        </Animated.View>
      </View>
      <Animated.View style={[styles.point, turned]}>
        <Animated.View style={stick}>
          <Svg width={length} height={butt}>
            <Defs>
              <LinearGradient id="cueWood" x1="1" y1="0" x2="0" y2="0">
                <Stop offset="0" stopColor="#F8E9C8" />
                <Stop offset="0.5" stopColor="#E6C48B" />
                <Stop offset="0.63" stopColor="#B9762F" />
                <Stop offset="0.64" stopColor="#FFD66B" />
                <Stop offset="0.655" stopColor="#4A1546" />
                <Stop offset="0.8" stopColor="#2A0C33" />
                <Stop offset="0.805" stopColor="#FFD66B" />
                <Stop offset="0.815" stopColor="#2A0C33" />
                <Stop offset="1" stopColor="#12061A" />
              </LinearGradient>
              <LinearGradient id="cueRound" x1="0" y1="0" x2="0" y2="1">
                <Stop offset="0" stopColor="#FFFFFF" stopOpacity="0.1" />
                <Stop offset="0.3" stopColor="#FFFFFF" stopOpacity="0.5" />
                <Stop offset="0.5" stopColor="#000000" stopOpacity="0" />
                <Stop offset="1" stopColor="#000000" stopOpacity="0.5" />
              </LinearGradient>
            </Defs>
            {['url(#cueWood)', 'url(#cueRound)'].map((fill) => (
              <Path key={fill} d={shape} fill={fill} />
            ))}
            <Rect x={length - 9} y={middle - tip / 2} width={6} height={tip} fill="#FBF8F0" />
            <Rect x={length - 3} y={middle - tip / 2} width={3} height={tip} fill="#3B82F6" />
          </Svg>
        </Animated.View>
      </Animated.View>
    </>
  );
}

const styles = StyleSheet.create({
  point: { position: 'absolute', left: 0, top: 0, width: 0, height: 0 },
  stick: { position: 'absolute', left: 0 },
  shadow: { position: 'absolute', left: 4, top: 7, opacity: 0.3 },
});
