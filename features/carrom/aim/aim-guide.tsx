/*
 * Draws the aim of a carrom shot in two layers, one below the pieces and one with the line and the
 * outline. Both read the shared values of aim inside Reanimated functions, so a drag moves the
 * pictures without a React render. Positions are worked out in board units and turned into points
 * by placeOf and scale. Before the pull the glow is shown; during it the shadow, line and outline
 * take over.
 */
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

/**
 * Hiding by opacity keeps the views mounted, so they can appear again without a render.
 */
const HIDDEN = { opacity: 0 };
/** Only the current player sees the aim, and positions are from their view already. */
const NO_TURNS = 0;
/** Half the size of the shadow's image, in points. */
const SHADOW_RADIUS = 100;

/** Drawn below the pieces: a glow around the striker, and a shadow that grows while it is pulled back. */
export function StrikerGlow({
  layout: { scale, border },
  motion: { isPlaying },
  aim,
}: {
  layout: BoardLayout;
  motion: ShotMotion<PocketDrop>;
  aim: Aim;
}) {
  const r = STRIKER_R * scale;
  // Shown only when the player may aim but has not begun, and no shot is playing. The circle is
  // 3.4 r wide, so moving it back by 1.7 r centres it on the striker.
  const glow = useAnimatedStyle(() => {
    if (!aim.canAim.get() || aim.isAiming.get() || isPlaying.get()) return HIDDEN;
    const { x, y } = placeOf(aim.strikerX.get(), BASELINE_Y, NO_TURNS, { scale, border });
    return { opacity: 1, transform: [{ translateX: x - 1.7 * r }, { translateY: y - 1.7 * r }] };
  });
  // The radius is 0.7 of the reach, but at least 1.3 r. With r = 10, a reach of 100 gives 70 and a
  // scale of 0.7, while a reach of 10 gives 13 and 0.13. Scaling works from the image's centre, so
  // the shift by SHADOW_RADIUS holds for every size.
  const shadow = useAnimatedStyle(() => {
    if (!aim.canAim.get() || !aim.isAiming.get()) return HIDDEN;
    const { x, y } = placeOf(aim.strikerX.get(), BASELINE_Y, NO_TURNS, { scale, border });
    const radius = Math.max(1.3 * r, 0.7 * aim.reach.get());
    return {
      opacity: 1,
      transform: [
        { translateX: x - SHADOW_RADIUS },
        { translateY: y - SHADOW_RADIUS },
        { scale: radius / SHADOW_RADIUS },
      ],
    };
  });
  return (
    <>
      <Animated.View style={[styles.layer, styles.shadow, shadow]}>
        <Image source={PICTURES.pull} style={StyleSheet.absoluteFill} />
      </Animated.View>
      <Animated.View
        style={[styles.layer, styles.glow, { width: 3.4 * r, height: 3.4 * r, borderRadius: 1.7 * r }, glow]}
      />
    </>
  );
}

/** Width of the aim line. */
const LINE = 6;

/** The path of the striker, and its outline at the place where it will touch a piece. */
export function AimGuide({ layout: { size, scale, border }, aim }: { layout: BoardLayout; aim: Aim }) {
  const r = STRIKER_R * scale;
  const full = AIM_GUIDE_MAX * scale;
  // Worked out once for the three styles below, and null unless the player is aiming. The contact
  // is the striker's centre at the end of its path, and a negative hit means that no piece is met.
  const target = useDerivedValue(() => {
    if (!aim.canAim.get() || !aim.isAiming.get()) return null;
    const from = { x: aim.strikerX.get(), y: BASELINE_Y };
    const angle = aim.angle.get();
    const { len, hit } = carromAimTarget(from, angle, aim.targets.get());
    const contact = { x: from.x + len * Math.cos(angle), y: from.y + len * Math.sin(angle) };
    return {
      from: placeOf(from.x, from.y, NO_TURNS, { scale, border }),
      contact: placeOf(contact.x, contact.y, NO_TURNS, { scale, border }),
      angle,
      len,
      isPiece: hit >= 0,
    };
  });
  // Half the thickness is taken off to centre the line on the striker. The angle is negated
  // because a positive rotation turns clockwise on the screen.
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
    transform: [{ translateX: clampCarromAimGuide(target.get()?.len ?? 0) * scale - full }],
  }));
  // Without a piece, or with one beyond the longest line, there is no outline, as it would float
  // apart from the line's end.
  const ghost = useAnimatedStyle(() => {
    const now = target.get();
    if (!now?.isPiece || now.len > AIM_GUIDE_MAX) return HIDDEN;
    return {
      opacity: 1,
      transform: [{ translateX: now.contact.x - r }, { translateY: now.contact.y - r }],
    };
  });
  // The line keeps its full width and clips the dashes inside it. If full is 300 points and the
  // path takes 120, the dashes shift by -180 and 120 points stay visible.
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

/**
 * No layer takes touches, so they reach the board below. The line turns about its left end, which
 * lies on the striker; the default origin, its middle, would swing that end away.
 */
const styles = StyleSheet.create({
  layer: { position: 'absolute', left: 0, top: 0, pointerEvents: 'none' },
  shadow: { width: 2 * SHADOW_RADIUS, height: 2 * SHADOW_RADIUS },
  glow: { backgroundColor: 'rgba(255, 255, 255, 0.3)' },
  line: { height: LINE, overflow: 'hidden', transformOrigin: 'left center' },
  ghost: {
    borderWidth: 1.6,
    borderColor: 'rgba(255, 255, 255, 0.95)',
    backgroundColor: 'rgba(255, 255, 255, 0.18)',
  },
});
