/*
 * Draws the moving light over a chat bubble's fill: sweeping bands, pulsing or colour-changing
 * outlines and a flying rocket. `Motion` picks the pieces by the look's motion name and hands them
 * one clock, plus the measured width if they travel sideways. The pieces treat the clock as a
 * fraction of a loop, from 0 to 1, and derive their animated styles from it without a React
 * render. While the app is in the background, each piece falls back to a fixed opacity or colour.
 */
import { type LayoutChangeEvent, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, {
  interpolate,
  interpolateColor,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
} from 'react-native-reanimated';
import { useWithin } from '../modal-window';
import { colors as themeColors } from '../theme';
import { useActive } from '../use-active';
import type { BubbleMotion, BubbleStyle } from './bubble-skins';
import { useCosmeticClock } from './cosmetic-clock';
import { across, gradient } from './gradient';
import { leftToRight } from './left-to-right';
import { OrnamentGlyph } from './ornament-glyph';

/** Corner radius inside the bubble's outline. */
const INNER_RADIUS = 6.5;

/**
 * A combined name stands in two of these lists, so `shimmer_pulse` mounts both a band and a
 * pulsing ring.
 */
const SHIMMERS: BubbleMotion[] = ['shimmer', 'shimmer_pulse', 'cycle_shimmer'];
const CYCLES: BubbleMotion[] = ['cycle', 'cycle_shimmer'];
const PULSES: BubbleMotion[] = ['pulse', 'shimmer_pulse'];

interface MotionProps {
  def: BubbleStyle;
  /** Whether the application is in the foreground. */
  isActive: boolean;
}

interface PieceProps extends MotionProps {
  clock: SharedValue<number>;
}

interface MovingPieceProps extends PieceProps {
  /** The bubble's width; 0 until it is laid out. */
  width: SharedValue<number>;
}

/** The animated parts of a chat bubble. They all read one clock, on the animation thread. */
export function Motion({ def, isActive }: MotionProps) {
  // Bubbles in the chat pause behind a sheet; bubbles in the sheet itself keep moving.
  const isInSheet = useWithin().length > 0;
  const clock = useCosmeticClock(useActive({ allowWithSheet: isInSheet }));
  const width = useSharedValue(0);
  const { motion, glow } = def;
  // A shared value passes a new width to the moving pieces without rendering them again.
  const measure = (event: LayoutChangeEvent) => width.set(event.nativeEvent.layout.width);
  const piece = { def, isActive, clock };
  const is = (kinds: BubbleMotion[]) => !!motion && kinds.includes(motion);
  return (
    <View style={[styles.layer, leftToRight]} onLayout={measure}>
      {is(SHIMMERS) && <Band {...piece} width={width} {...SHIMMER} />}
      {motion === 'solar_gold' && (
        <>
          <Band {...piece} width={width} {...SOLAR} />
          <PulseRing {...piece} minOpacity={0.55} />
        </>
      )}
      {motion === 'rocket_streak' && (
        <>
          <Band {...piece} width={width} {...SHIMMER} light={`${glow}55`} />
          <RocketFlyer {...piece} width={width} />
        </>
      )}
      {is(CYCLES) && <CycleRing {...piece} />}
      {is(PULSES) && <PulseRing {...piece} minOpacity={0.35} />}
    </View>
  );
}

interface Light {
  light: string;
  /**
   * Multiplies the alpha of `light`: 0.42 × 0.65 leaves the middle of the shimmer at about 0.27.
   */
  opacity: number;
  skew: string;
  /** Start and end of the movement, in multiples of the bubble's width. */
  from: number;
  to: number;
}

const SHIMMER: Light = {
  light: 'rgba(255, 255, 255, 0.42)',
  opacity: 0.65,
  skew: '-20deg',
  from: -0.7,
  to: 1.4,
};
const SOLAR: Light = { light: 'rgba(255, 235, 170, 0.55)', opacity: 0.85, skew: '-25deg', from: -1, to: 1.8 };

function Band({ clock, width, isActive, light, opacity, skew, from, to }: MovingPieceProps & Light) {
  // In a bubble 200 wide, the shimmer moves from -140 to 280. The band is 96 wide, so it starts
  // and ends outside the bubble, where the layer clips it and the jump back stays unseen.
  const moving = useAnimatedStyle(() => ({
    transform: [{ translateX: (from + (to - from) * clock.get()) * width.get() }, { skewX: skew }],
  }));
  const look = gradient(across(['transparent', light, 'transparent']));
  return <Animated.View style={[styles.band, look, { opacity: isActive ? opacity : 0 }, moving]} />;
}

function PulseRing({ def, clock, isActive, minOpacity }: PieceProps & { minOpacity: number }) {
  // One loop is a full sine wave, so its end meets its start. With a minimum of 0.35, the opacity
  // is 0.675 at clock 0, 1 at 0.25 and 0.35 at 0.75.
  const pulsing = useAnimatedStyle(() => ({
    opacity: isActive ? interpolate(Math.sin(2 * Math.PI * clock.get()), [-1, 1], [minOpacity, 1]) : 1,
  }));
  const light: ViewStyle = { borderColor: def.glow, boxShadow: `0px 0px 8px ${def.glow}E6` };
  return <Animated.View style={[styles.ring, light, pulsing]} />;
}

function CycleRing({ def, clock, isActive }: PieceProps) {
  const { border } = def;
  const colors = def.cycle ?? [border, def.glow];
  // Repeating the first colour closes the loop without a jump. Four colours get the stops 0, 0.25,
  // 0.5, 0.75 and 1, one for each entry of `loop`. A `cycle` must not be empty, or there is no
  // first colour to repeat.
  const loop = [...colors, colors[0]!];
  const stops = loop.map((_, i) => i / colors.length);
  const cycling = useAnimatedStyle(() => ({
    borderColor: isActive ? interpolateColor(clock.get(), stops, loop) : border,
  }));
  return <Animated.View style={[styles.ring, cycling]} />;
}

function RocketFlyer({ def, clock, width, isActive }: MovingPieceProps) {
  const flying = useAnimatedStyle(() => {
    const [t, w] = [clock.get(), width.get()];
    // In a bubble 200 wide, the flyer moves from -24 to 240. The fades at both ends hide its jump
    // back, and the check of the width hides it until the bubble is laid out.
    return {
      opacity: isActive && w > 0 ? interpolate(t, [0, 0.05, 0.92, 1], [0, 1, 1, 0]) : 0,
      transform: [{ translateX: -24 + (w + 64) * t }],
    };
  });
  const trail = gradient(across(['transparent', `${def.glow}33`, def.glow, themeColors.text.bright]));
  return (
    <Animated.View style={[styles.flyer, flying]}>
      <View style={[styles.trail, trail]} />
      <View style={styles.rocket}>
        <OrnamentGlyph type="rocket" color={def.ornamentColor} size={11} />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0, borderRadius: INNER_RADIUS, overflow: 'hidden' },
  band: { position: 'absolute', top: -4, bottom: -4, left: 0, width: '48%' },
  ring: { position: 'absolute', inset: 0, borderWidth: 1.5, borderRadius: INNER_RADIUS },
  flyer: { position: 'absolute', top: -2, left: 0, height: 14, flexDirection: 'row', alignItems: 'center' },
  trail: { width: 26, height: 3, borderRadius: 2 },
  rocket: { marginLeft: -2, transform: [{ rotate: '90deg' }] },
});
