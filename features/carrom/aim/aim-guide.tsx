import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useDerivedValue } from 'react-native-reanimated';
import type { ShotMotion } from '@/features/table-games/use-shot-table';
import {
  AIM_GUIDE_MAX,
  BASELINE_Y,
  carromAimTarget,
  clampCarromAimGuide,
  STRIKER_R,
} from '@/shared/carrom/board';
import type { PocketDrop } from '@/shared/carrom/impacts';
import { leftToRight } from '@/ui/identity/left-to-right';
import { PICTURES } from '../board/pictures';
import { type BoardLayout, placeOf } from '../board/place';
import type { Aim } from './use-aim';

const HIDDEN = { opacity: 0 };

/** Drawn below the pieces: a glow around the striker, and a shadow that grows while it is pulled back. */
export function StrikerGlow({
  layout: { k, off },
  motion: { isPlaying },
  aim,
}: {
  layout: BoardLayout;
  motion: ShotMotion<PocketDrop>;
  aim: Aim;
}) {
  const r = STRIKER_R * k;
  const glow = useAnimatedStyle(() => {
    if (!aim.canAim.get() || aim.isAiming.get() || isPlaying.get()) return HIDDEN;
    const { x, y } = placeOf(aim.strikerX.get(), BASELINE_Y, 0, { k, off });
    return { opacity: 1, transform: [{ translateX: x - 1.5 * r }, { translateY: y - 1.5 * r }] };
  });
  const dark = useAnimatedStyle(() => {
    if (!aim.canAim.get() || !aim.isAiming.get()) return HIDDEN;
    const { x, y } = placeOf(aim.strikerX.get(), BASELINE_Y, 0, { k, off });
    const radius = Math.max(1.3 * r, 0.7 * aim.reach.get());
    return {
      opacity: 1,
      transform: [{ translateX: x - 100 }, { translateY: y - 100 }, { scale: radius / 100 }],
    };
  });
  return (
    <>
      <Animated.View style={[styles.layer, styles.pull, dark]}>
        <Image source={PICTURES.pull} style={StyleSheet.absoluteFill} />
      </Animated.View>
      <Animated.View
        style={[styles.layer, styles.glow, { width: 3 * r, height: 3 * r, borderRadius: 1.5 * r }, glow]}
      />
    </>
  );
}

const LINE = 6;

/** The path of the striker, and the place where it will hit something. */
export function AimGuide({ layout: { size, k, off }, aim }: { layout: BoardLayout; aim: Aim }) {
  const r = STRIKER_R * k;
  const full = AIM_GUIDE_MAX * k;
  const target = useDerivedValue(() => {
    if (!aim.canAim.get() || !aim.isAiming.get()) return null;
    const from = { x: aim.strikerX.get(), y: BASELINE_Y };
    const angle = aim.angle.get();
    const { len, hit } = carromAimTarget(from, angle, aim.targets.get());
    const contact = placeOf(from.x + len * Math.cos(angle), from.y + len * Math.sin(angle), 0, { k, off });
    return { from: placeOf(from.x, from.y, 0, { k, off }), angle, len, hit, contact };
  });
  const line = useAnimatedStyle(() => {
    const now = target.get();
    if (!now) return HIDDEN;
    return {
      opacity: 1,
      transform: [
        { translateX: now.from.x },
        { translateY: now.from.y - LINE / 2 },
        { rotate: `${-now.angle}rad` },
      ],
    };
  });
  // The dashes move out from below the striker, so that their faded end is always at the end of the line.
  const dashes = useAnimatedStyle(() => ({
    transform: [{ translateX: clampCarromAimGuide(target.get()?.len ?? 0) * k - full }],
  }));
  const ghost = useAnimatedStyle(() => {
    const now = target.get();
    if (!now || now.hit < 0 || now.len > AIM_GUIDE_MAX) return HIDDEN;
    return {
      opacity: 1,
      transform: [{ translateX: now.contact.x - r }, { translateY: now.contact.y - r }],
    };
  });
  return (
    <View style={[styles.layer, leftToRight, { width: size, height: size }]}>
      <Animated.View style={[styles.layer, styles.line, { width: full }, line]}>
        <Animated.View style={[StyleSheet.absoluteFill, dashes]}>
          <Image source={PICTURES.aim} contentFit="fill" style={StyleSheet.absoluteFill} />
        </Animated.View>
      </Animated.View>
      <Animated.View
        style={[styles.layer, styles.ghost, { width: 2 * r, height: 2 * r, borderRadius: r }, ghost]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', left: 0, top: 0, pointerEvents: 'none' },
  pull: { width: 200, height: 200 },
  glow: {
    backgroundColor: 'rgba(255, 255, 255, 0.42)',
    boxShadow: '0px 0px 14px 3px rgba(255, 226, 140, 0.95)',
  },
  line: { height: LINE, overflow: 'hidden', transformOrigin: 'left center' },
  ghost: {
    borderWidth: 1.6,
    borderColor: 'rgba(255, 255, 255, 0.95)',
    backgroundColor: 'rgba(255, 255, 255, 0.22)',
  },
});
