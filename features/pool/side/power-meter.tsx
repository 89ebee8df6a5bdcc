/*
 * Draws the vertical power gauge for a pool shot: a tube whose coloured fill and metal knob move
 * down as the power rises. The component doesn't compute the power. The aim code supplies it as a
 * shared value together with the touch handlers, which are spread on the outer view. Three
 * animated styles read that value, so a pull moves the knob, fill and lamp without a React render.
 * Knob, fill and tick marks share one scale, from METER.pad at power 0 to height minus METER.pad
 * at power 1.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { EdgeTouches } from '@/ui/edge-touches';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import type { Aim } from '../aim/use-aim';
import { METER } from '../scene/layout';

const TUBE = 16;
const TOP = 6;
/**
 * Half the knob's size. It is subtracted from the knob's offset, so that its centre marks the
 * power and not its top edge.
 */
const KNOB_RADIUS = 12;
/**
 * Runs from top to bottom, so the weak end is green and the strong end red.
 */
const SCALE = [hues.green[500], '#84cc16', hues.yellow[500], hues.orange[500], hues.red[500]] as const;
/**
 * Spread into gradients that must shade across the tube. Without it LinearGradient runs from top
 * to bottom.
 */
const RIGHT = { start: { x: 0, y: 0.5 }, end: { x: 1, y: 0.5 } };

interface PoolPowerMeterProps {
  power: Aim['power'];
  height: number;
  touches: Aim['meterTouches'];
  /** It is not the user's turn. */
  dimmed: boolean;
}

/** The user pulls it down to choose the power, and releases it to strike. */
export const PoolPowerMeter = memo(function PoolPowerMeter({
  power,
  height,
  touches,
  dimmed,
}: PoolPowerMeterProps) {
  // The distance the knob's centre covers. With a height of 300 and a pad of 20 it would be 260,
  // and power 0.5 would put the centre at 20 + 130 = 150, the middle.
  const travel = height - 2 * METER.pad;
  // The height inside the tube: the fill starts at TOP + 2 = 8 and ends 8 above the bottom, so
  // this is height - 16.
  const inner = height - 2 * TOP - 4;
  const knob = useAnimatedStyle(() => ({
    transform: [{ translateY: METER.pad + power.get() * travel - KNOB_RADIUS }],
  }));
  // The fill starts at 8, so taking 8 off the knob's centre makes it end exactly behind the knob.
  // METER.pad must be at least 8, or the height is negative at power 0.
  const fill = useAnimatedStyle(() => ({ height: METER.pad + power.get() * travel - TOP - 2 }));
  const lamp = useAnimatedStyle(() => {
    const pull = power.get();
    // The limits belong to the stronger colour: exactly 0.45 is yellow and exactly 0.75 is red.
    // The opacity goes from 0.35 at rest to 0.9 at full power.
    return {
      backgroundColor: pull < 0.45 ? '#22c55e' : pull < 0.75 ? '#eab308' : '#ef4444',
      opacity: 0.35 + 0.55 * pull,
    };
  });
  // The gradient in the fill keeps the full inner height and is clipped, so a stronger pull
  // uncovers more colours instead of stretching them. Later siblings lie on top, hence the knob
  // comes last. While dimmed, EdgeTouches is gone but the touch handlers stay attached.
  return (
    <View style={[styles.column, dimmed && styles.dimmed]}>
      <View
        accessible
        accessibilityRole="adjustable"
        accessibilityLabel="Shot power"
        style={[styles.touch, { height }]}
        {...touches}
      >
        {!dimmed && <EdgeTouches />}
        <View style={[styles.drawing, { height }]}>
          <LinearGradient
            colors={['#04060F', '#27324D', '#0A0F20']}
            {...RIGHT}
            style={[styles.tube, { height: height - 2 * TOP }]}
          />
          <Animated.View style={[styles.fill, fill]}>
            <LinearGradient colors={SCALE} style={{ height: inner }} />
          </Animated.View>
          <LinearGradient
            colors={['rgba(255, 255, 255, 0.5)', 'rgba(255, 255, 255, 0)', 'rgba(0, 0, 0, 0.4)']}
            locations={[0, 0.5, 1]}
            {...RIGHT}
            style={[styles.glass, { height: inner }]}
          />
          <LinearGradient
            colors={['rgba(255, 255, 255, 0.5)', 'rgba(255, 255, 255, 0.08)', 'rgba(255, 255, 255, 0.22)']}
            style={[styles.glint, { height: height - 26 }]}
          />
          {[0, 1, 2, 3, 4, 5].map((i) => (
            <View
              key={i}
              style={[
                styles.tick,
                { top: METER.pad + (i / 5) * travel },
                (i === 0 || i === 5) && styles.endTick,
              ]}
            />
          ))}
          <Animated.View style={[styles.knob, knob]}>
            <LinearGradient
              colors={[hues.white, '#C9CFDE', '#6C7488', '#A9B1C4']}
              start={{ x: 0.2, y: 0 }}
              end={{ x: 0.8, y: 1 }}
              style={styles.metal}
            >
              <View style={styles.socket}>
                <Animated.View style={[styles.lamp, lamp]} />
              </View>
            </LinearGradient>
            <View style={[styles.light, { left: 10, top: 10, width: 4, height: 4, opacity: 0.85 }]} />
            <View style={[styles.light, { left: 5.5, top: 4, width: 4.6, height: 4.6, opacity: 0.75 }]} />
          </Animated.View>
        </View>
      </View>
      <Text allowFontScaling={false} style={styles.name}>
        POWER
      </Text>
    </View>
  );
});

/**
 * The parts share the centre line x = 15: the tube is 7 + 16 / 2, the fill 9 + 12 / 2, and the
 * knob starts at 15 - 12 = 3. Change one and the others must follow. The drawing ignores touches,
 * so they reach the view that has the handlers.
 */
const styles = StyleSheet.create({
  column: { width: METER.touch, alignItems: 'center' },
  dimmed: { opacity: 0.45 },
  touch: { width: METER.touch, alignItems: 'center', touchAction: 'none' } as object,
  drawing: { width: METER.width, pointerEvents: 'none' },
  tube: {
    position: 'absolute',
    left: 7,
    top: TOP,
    width: TUBE,
    borderRadius: 8,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.32)',
    boxShadow: '0px 3px 6px rgba(0, 0, 0, 0.55)',
  },
  fill: { position: 'absolute', left: 9, top: TOP + 2, width: TUBE - 4, borderRadius: 6, overflow: 'hidden' },
  glass: { position: 'absolute', left: 9, top: TOP + 2, width: TUBE - 4, borderRadius: 6 },
  glint: { position: 'absolute', left: 10.5, top: 13, width: 3, borderRadius: 1.5 },
  tick: { position: 'absolute', left: 25, width: 2, height: 1, backgroundColor: 'rgba(255, 255, 255, 0.4)' },
  endTick: { width: 4, height: 1.6, backgroundColor: 'rgba(255, 255, 255, 0.7)' },
  knob: {
    position: 'absolute',
    left: 15 - KNOB_RADIUS,
    top: 0,
    width: 2 * KNOB_RADIUS,
    height: 2 * KNOB_RADIUS,
    borderRadius: KNOB_RADIUS,
    boxShadow: '0px 4px 6px rgba(0, 0, 0, 0.6)',
  },
  metal: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: KNOB_RADIUS,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.6)',
  },
  socket: {
    width: 13,
    height: 13,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 7,
    backgroundColor: hues.slate[900],
  },
  lamp: { width: 8, height: 8, borderRadius: 4 },
  light: { position: 'absolute', borderRadius: 2.3, backgroundColor: hues.white },
  name: {
    marginTop: 4,
    fontFamily: fonts.displayBold,
    fontSize: 9,
    lineHeight: 12,
    letterSpacing: 0.6,
    color: hues.lilac[100],
  },
});
