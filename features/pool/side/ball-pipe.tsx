/*
 * Shows the pocketed balls of one group in a glass pipe beside the table, stacked from the bottom
 * in the order in which they fell. The parent passes the current numbers in any order; the pipe
 * remembers the sequence and which balls it has already held. From this it decides whether a ball
 * falls in from the top or is simply there. Each ball then runs its own animation once, and the
 * sizes come from the functions that the table's layout also uses.
 */
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { BALL_COLORS } from '@/shared/pool/table';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { glassHeight, PIPE, pipeBallSize } from '../scene/layout';
import { PICTURES } from '../scene/pictures';

const GOLD = hues.yellow[400];
const METAL = ['#5A6072', '#E8ECF5', '#8D95A8', '#3A4052'] as const;
/**
 * Makes a gradient run from left to right, which gives the pipe its round look.
 */
const RIGHT = { start: { x: 0, y: 0.5 }, end: { x: 1, y: 0.5 } };
const FALL = Easing.bezier(0.42, 0, 0.3, 1);

export type BallKind = 'solid' | 'stripe';

interface PoolBallPipeProps {
  kind: BallKind;
  /** The pocketed balls. */
  nums: readonly number[];
  /**
   * Width of the glass. The whole component is wider by `PIPE.attach`, for the brackets.
   */
  width: number;
  /** The side of the table. */
  side: 'left' | 'right';
  /**
   * Replaces the group's name on the label.
   */
  owner?: string;
  accent?: string;
}

/** Keeps the balls in the order in which they fell. */
export function inPipeOrder(held: readonly number[], nums: readonly number[]): readonly number[] {
  // Balls that are no longer pocketed leave, and new ones go to the end. With [3, 5] held and [5,
  // 1, 3] passed in, the result is [3, 5, 1].
  const next = [...held.filter((num) => nums.includes(num)), ...nums.filter((num) => !held.includes(num))];
  // Returns `held` itself if nothing has changed. The caller compares by identity, so a new array
  // with equal content would set the state again on each render, without end.
  return next.length === held.length && next.every((num, i) => num === held[i]) ? held : next;
}

/** Collects the pocketed balls of one group beside the table. */
export const PoolBallPipe = memo(function PoolBallPipe({
  kind,
  nums,
  width,
  side,
  owner,
  accent,
}: PoolBallPipeProps) {
  // A ball that was in the pipe before reappears in its place, without falling again.
  const [{ order, seen }, setHeld] = useState({ order: nums, seen: nums });
  const next = inPipeOrder(order, nums);
  // Setting the state while rendering makes React render again at once, before anything is shown.
  // `seen` receives the old order, not the new one, so a ball that has just arrived isn't in it
  // and falls. Balls that leave stay in `seen`. The balls of the first render are in it too, and
  // therefore don't fall.
  if (next !== order) setHeld({ order: next, seen: [...new Set([...seen, ...order])] });

  const size = pipeBallSize(width);
  const glass = glassHeight(width);
  // With a width of 36, a ball is 24 high, a step is 27 and the glass is 192. The first ball's top
  // is at 18 + 192 - 27 + 3 = 186, so it stands on the bottom of the glass. It falls by 165 and
  // starts at 21, just below the cap, as do the balls after it.
  const step = size + PIPE.gap;
  const isFull = order.length >= PIPE.slots;
  const name = owner ?? (kind === 'solid' ? 'SOLIDS' : 'STRIPES');
  // The strip for the brackets is on the side that faces the table: to the right of a left pipe,
  // and to the left of a right one. The label is padded by the same amount to stay centred below
  // the glass.
  const left = side === 'left' ? 0 : PIPE.attach;
  const height = PIPE.top + glass + PIPE.bottom;
  // Later children cover earlier ones. The balls must come after the back and before the tinted
  // glass, and the cap is last because it covers the upper edge of the back.
  return (
    <View style={{ width: width + PIPE.attach }}>
      <View style={{ height }}>
        {[24, height - 38].map((top) => (
          <LinearGradient
            key={top}
            colors={['#FFE7A0', '#C98A24', '#7A4A10']}
            style={[styles.bracket, { top, left: side === 'left' ? width - 2 : 0 }]}
          />
        ))}
        <LinearGradient
          colors={['#05060D', '#262C44', '#0B0E1B']}
          {...RIGHT}
          style={[styles.back, { left, width, height: glass + 16 }, isFull && styles.full]}
        />
        <LinearGradient
          colors={METAL}
          {...RIGHT}
          style={[styles.foot, { left: left - 1.5, top: height - PIPE.bottom, width: width + 3 }]}
        />
        {order.map((num, i) => (
          <View
            key={num}
            style={{
              position: 'absolute',
              left: left + (width - size) / 2,
              top: PIPE.top + glass - (i + 1) * step + PIPE.gap,
            }}
          >
            <PipeBall
              num={num}
              size={size}
              kind={kind}
              fall={seen.includes(num) ? 0 : glass - (i + 1) * step}
            />
          </View>
        ))}
        <LinearGradient
          colors={[
            'rgba(255, 255, 255, 0.36)',
            'rgba(255, 255, 255, 0.06)',
            'rgba(0, 0, 0, 0)',
            'rgba(0, 0, 0, 0.42)',
          ]}
          {...RIGHT}
          style={[
            styles.glass,
            {
              left,
              width,
              height: glass,
              borderColor: isFull ? GOLD : (accent ?? 'rgba(255, 255, 255, 0.4)'),
            },
          ]}
        />
        <LinearGradient
          colors={['rgba(255, 255, 255, 0.55)', 'rgba(255, 255, 255, 0)']}
          style={[styles.glint, { left: left + 4, height: glass - 16 }]}
        />
        <LinearGradient
          colors={METAL}
          {...RIGHT}
          style={[styles.cap, { left: left - 2.5, width: width + 5 }]}
        >
          <View style={styles.mouth} />
        </LinearGradient>
      </View>
      <View
        style={[
          styles.labels,
          side === 'left' ? { paddingRight: PIPE.attach } : { paddingLeft: PIPE.attach },
        ]}
      >
        <Text
          allowFontScaling={false}
          numberOfLines={1}
          adjustsFontSizeToFit
          style={[
            styles.label,
            { color: accent ?? hues.slate[400], fontSize: Math.min(9, (1.55 * width) / name.length) },
          ]}
        >
          {name}
        </Text>
        <Text
          allowFontScaling={false}
          numberOfLines={1}
          style={[styles.label, { color: isFull ? GOLD : hues.slate[300] }]}
        >
          {isFull ? '8 NEXT' : `${order.length}/${PIPE.slots}`}
        </Text>
      </View>
    </View>
  );
});

interface PipeBallProps {
  num: number;
  size: number;
  kind: BallKind;
  /** How far above its place it starts to fall, in pixels. */
  fall: number;
}

/** One ball in a pipe. It falls into its place once. */
function PipeBall({ num, size, kind, fall }: PipeBallProps) {
  // Keeps the first value. When the next ball arrives, this one is added to `seen` and its `fall`
  // becomes 0, which must not disturb a fall that is still running.
  const [from] = useState(fall);
  const distance = useSharedValue(from);
  // Longer falls take longer, but not in proportion: 165 pixels take about 460 ms, and 3 pixels
  // about 283 ms.
  useEffect(() => {
    if (from > 0) distance.set(withTiming(0, { duration: 280 + 1.1 * from, easing: FALL }));
  }, [from, distance]);
  const falling = useAnimatedStyle(() => ({ transform: [{ translateY: -distance.get() }] }));
  // Rolls without slipping: the angle is the remaining distance divided by the ball's
  // circumference. It reaches 0 together with the distance, so the number is upright once the ball
  // rests.
  const rolling = useAnimatedStyle(() => ({
    transform: [{ rotate: `${(-360 * distance.get()) / (Math.PI * size)}deg` }],
  }));
  const color = BALL_COLORS[num] ?? '#888888';
  // The number's image is a strip of 15 cells, scaled so that one cell fills the disc. Ball 8
  // shifts it by 7 discs to the left.
  const disc = 0.5 * size;
  // The outer view falls and the two chips inside it roll. The highlight between them only falls,
  // so the light seems to come from a fixed direction.
  return (
    <Animated.View style={[{ width: size, height: size }, falling]}>
      <Animated.View
        style={[
          styles.chip,
          { borderRadius: size / 2, backgroundColor: kind === 'stripe' ? '#f8f6ef' : color },
          rolling,
        ]}
      >
        {kind === 'stripe' && (
          <View style={[styles.band, { top: 0.23 * size, height: 0.54 * size, backgroundColor: color }]} />
        )}
      </Animated.View>
      <Image source={PICTURES.light} style={StyleSheet.absoluteFill} />
      {/* Drawn over the highlight, which would hide half of such a small number. */}
      <Animated.View style={[styles.chip, rolling]}>
        <View style={[styles.window, { width: disc, height: disc, borderRadius: disc / 2 }]}>
          <Image
            source={PICTURES.numbers}
            contentFit="fill"
            style={{ position: 'absolute', left: -disc * (num - 1), width: disc * 15, height: disc }}
          />
        </View>
      </Animated.View>
    </Animated.View>
  );
}

/**
 * `back` starts 4 above the glass, hidden by the cap. With its height of the glass plus 16 it ends
 * level with the foot, so a change to `PIPE.top` or `PIPE.bottom` has to be matched here.
 */
const styles = StyleSheet.create({
  bracket: { position: 'absolute', width: 14, height: 10, borderRadius: 2.5 },
  back: { position: 'absolute', top: 14, borderRadius: 6, boxShadow: '0px 5px 12px rgba(0, 0, 0, 0.6)' },
  full: { boxShadow: '0px 0px 12px rgba(250, 204, 21, 0.95)' },
  foot: { position: 'absolute', height: PIPE.bottom, borderRadius: 5 },
  glass: { position: 'absolute', top: PIPE.top, borderRadius: 5, borderWidth: 1.2 },
  glint: { position: 'absolute', top: 26, width: 3.5, borderRadius: 1.75 },
  cap: {
    position: 'absolute',
    top: 0,
    height: PIPE.top,
    borderRadius: 6,
    padding: 4,
    boxShadow: '0px 2px 5px rgba(0, 0, 0, 0.5)',
  },
  mouth: { flex: 1, borderRadius: 4, backgroundColor: '#080A14' },
  labels: { height: PIPE.label, alignItems: 'center' },
  label: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 9,
    lineHeight: 12,
    textShadowColor: 'rgba(0, 0, 0, 0.9)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
  chip: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  band: { position: 'absolute', left: 0, right: 0 },
  window: { overflow: 'hidden' },
});
