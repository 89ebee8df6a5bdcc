/*
 * Draws one ball as a stack of images and keeps it in step with the shot. React lays out the
 * shadow, paint, caps, number and highlight for the radius `r`; after that, animated styles look
 * up the ball's id in `places` and `faces`, which the parent has to fill. `places` moves, squashes
 * and fades the whole ball, while `faces` moves just the paint inside it, so the shadow and the
 * highlight don't turn with the ball.
 */
import { Image } from 'expo-image';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { BALL_COLORS } from '@/shared/pool/table';
import { hues } from '@/ui/theme';
import { type BallFace, DISC_R, STRIPE_FRAMES } from './ball-face';
import type { BallFrame } from './ball-frame';
import { PICTURES } from './pictures';

/**
 * `left` and `top` are the ball's centre, so a view has to subtract its radius.
 */
export interface Placed extends BallFrame {
  /** Position on the table's image, in pixels. */
  left: number;
  top: number;
}

interface BallViewProps {
  id: string;
  /**
   * 0 draws a ball without a disc. Other numbers pick a cell in a strip of 15, so they must be
   * from 1 to 15.
   */
  num: number;
  isStriped: boolean;
  /** The ball's radius in pixels. */
  r: number;
  places: SharedValue<Record<string, Placed>>;
  faces: SharedValue<Record<string, BallFace>>;
}

/** A ball on the table. React renders it once. After that, it is only moved, rotated and squeezed. */
export const BallView = memo(function BallView({ id, num, isStriped, r, places, faces }: BallViewProps) {
  const size = 2 * r;
  const place = useAnimatedStyle(() => {
    const ball = places.get()[id];
    if (!ball || ball.opacity <= 0.003) return { opacity: 0 };
    const { left, top, sink, squash, squashAngle, opacity } = ball;
    // How much of the squash is horizontal. The ball bulges by 60 % of the squash in the other direction.
    const along = Math.cos(squashAngle) * Math.cos(squashAngle);
    // The translations come first, so the scales don't shrink them. With a `squash` of 0.08 at
    // angle 0, `along` is 1 and the scales are 0.92 and 1.048. At 45 degrees both are 0.984, as
    // the squash is split between the two axes.
    return {
      opacity,
      transform: [
        { translateX: left - r },
        { translateY: top - r },
        { scaleX: sink * (1 - squash * (along - 0.6 * (1 - along))) },
        { scaleY: sink * (1 - squash * (1 - along - 0.6 * along)) },
      ],
    };
  });
  const shade = useAnimatedStyle(() => ({ opacity: places.get()[id]?.dark ?? 0 }));
  const round = { width: size, height: size, borderRadius: r };
  return (
    <Animated.View style={[styles.ball, { width: size, height: size }, place]}>
      <Image
        source={PICTURES.shadow}
        style={{ position: 'absolute', left: -0.1 * r, top: 0.05 * r, width: 2.6 * r, height: 2.6 * r }}
      />
      <View style={[styles.paint, round, { backgroundColor: BALL_COLORS[num] ?? BALL_COLORS[0] }]}>
        {isStriped && <Caps id={id} size={size} faces={faces} />}
        {num > 0 && <Disc id={id} num={num} r={r} faces={faces} />}
      </View>
      <Image source={PICTURES.light} style={styles.cover} />
      <Animated.View style={[styles.paint, styles.dark, round, shade]} />
    </Animated.View>
  );
});

type PartProps = Pick<BallViewProps, 'id' | 'faces'>;

/** The white caps above and below a stripe. */
function Caps({ id, size, faces }: PartProps & { size: number }) {
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${faces.get()[id]?.turn ?? 0}rad` }] }));
  // The strip holds the images side by side, each as wide as the ball. Image 23 shifts it by 23
  // widths, which leaves the last one in the window.
  const shifted = useAnimatedStyle(() => ({
    transform: [{ translateX: -size * (faces.get()[id]?.stripe ?? 0) }],
  }));
  // The shift is inside the rotation, so the strip moves along its own length. A square turned
  // about its centre still covers the round paint.
  return (
    <Animated.View style={[styles.window, { width: size, height: size }, turned]}>
      <Animated.View style={[{ width: size * STRIPE_FRAMES, height: size }, shifted]}>
        <Image source={PICTURES.stripe} contentFit="fill" style={styles.cover} />
      </Animated.View>
    </Animated.View>
  );
}

function Disc({ id, num, r, faces }: PartProps & { num: number; r: number }) {
  const size = 2 * r * DISC_R;
  // The inner view applies `lean` before this style squeezes the disc along `away`. `lean` already
  // makes up for the rotation by `away`; swapping the two would skew the number.
  const squeezed = useAnimatedStyle(() => {
    const face = faces.get()[id];
    if (!face) return { opacity: 0 };
    return {
      opacity: face.opacity,
      transform: [
        { translateX: face.x * r },
        { translateY: face.y * r },
        { rotate: `${face.away}rad` },
        { scaleX: face.squeeze },
      ],
    };
  });
  const leaning = useAnimatedStyle(() => ({ transform: [{ rotate: `${faces.get()[id]?.lean ?? 0}rad` }] }));
  // Centres the disc on the ball, from where `x` and `y` move it.
  const at = r - size / 2;
  return (
    <Animated.View style={[{ position: 'absolute', left: at, top: at, width: size, height: size }, squeezed]}>
      <Animated.View style={[styles.window, { width: size, height: size, borderRadius: size / 2 }, leaning]}>
        <Image
          source={PICTURES.numbers}
          contentFit="fill"
          style={{ position: 'absolute', left: -size * (num - 1), width: size * 15, height: size }}
        />
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  ball: { position: 'absolute', left: 0, top: 0 },
  paint: { position: 'absolute', overflow: 'hidden' },
  dark: { backgroundColor: hues.black },
  window: { position: 'absolute', overflow: 'hidden' },
  cover: { position: 'absolute', width: '100%', height: '100%' },
});
