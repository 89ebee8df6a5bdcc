// Effects of impacts and of pieces that fall into a pocket. A few views are used again and again.

import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle, useDerivedValue } from 'react-native-reanimated';
import type { ShotMotion } from '@/features/table-games/use-shot-table';
import { PIECE_R, POCKET_R, POCKETS } from '@/shared/carrom/board';
import { BULGE_FRAMES, POCKET_RING_FRAMES, PUFF_FRAMES } from '@/shared/carrom/disc-motion';
import { lastAtOrBefore, type PocketDrop } from '@/shared/carrom/impacts';
import { hues } from '@/ui/theme';
import { PICTURES } from './pictures';
import { type BoardLayout, placeOf } from './place';
import type { CarromStage } from './use-carrom-stage';

interface EffectsProps extends Pick<BoardLayout, 'scale' | 'border'> {
  stage: CarromStage;
  motion: ShotMotion<PocketDrop>;
}

/** One view for each impact that can be shown at the same time. Impacts use the views in turn. */
const PUFFS = [0, 1, 2, 3, 4, 5];
/** Distance of the sparks from the impact if their image isn't scaled, in metres. */
const SPARK_REACH = 0.067;
const HIDDEN = { opacity: 0 };

export function Puffs({ isLate, ...props }: EffectsProps & { isLate: SharedValue<boolean> }) {
  // The views stay mounted, so an impact during a shot only changes shared values.
  return PUFFS.map((slot) => <Puff key={slot} slot={slot} isLate={isLate} {...props} />);
}

function Puff({
  slot,
  scale,
  border,
  stage: { quarterTurns },
  motion: { clock, impacts, isPlaying },
  isLate,
}: EffectsProps & { slot: number; isLate: SharedValue<boolean> }) {
  /** The latest impact that this view has to show. */
  const shown = useDerivedValue(() => {
    // Without a running shot there is no puff, whatever the clock and the impacts still hold.
    if (!isPlaying.get()) return null;
    const t = clock.get();
    const last = lastAtOrBefore(impacts.get(), t);
    // The newest impact whose index belongs to this slot. For slot 1 and a last index of 8, (8 - 1
    // + 6) % 6 is 1, so the slot shows impact 7. For a last index of 0 it gets -5, which means
    // that the slot hasn't had an impact yet. Adding the length keeps the left side of `%` from
    // going below zero.
    const index = last - ((last - slot + PUFFS.length) % PUFFS.length);
    const impact = last < 0 || index < 0 ? undefined : impacts.get()[index];
    const progress = impact ? (t - impact.t) / PUFF_FRAMES : 1;
    // A slot is free again after `PUFF_FRAMES`. If six newer impacts come sooner, its puff is
    // replaced before it has faded.
    if (!impact || progress >= 1) return null;
    const isOfStriker = impact.a === 'striker' || impact.b === 'striker';
    // Full strength from a speed of 1.6. At 0.8, an impact of the striker has 0.5 and one without
    // it 0.4.
    const force = Math.min(1, impact.speed / 1.6) * (isOfStriker ? 1 : 0.8);
    const { x, y } = placeOf(impact.x, impact.y, quarterTurns.get(), { scale, border });
    return { x, y, progress, force, index, isWall: impact.b === 'wall' };
  });
  const side = 3.6 * PIECE_R * scale;
  // At full force the cloud grows from 0.84 to 3.12 times its box while it fades. The angle
  // depends on the index, so it stays the same during one puff and differs in the next.
  const cloud = useAnimatedStyle(() => {
    const now = shown.get();
    if (!now) return HIDDEN;
    return {
      opacity: (1 - now.progress) * (0.5 + 0.5 * now.force),
      transform: [
        { translateX: now.x - side / 2 },
        { translateY: now.y - side / 2 },
        { rotate: `${now.index * 1.7}rad` },
        { scale: (0.7 + 1.9 * now.progress) * (0.6 + 0.6 * now.force) },
      ],
    };
  });
  // Dust from the frame has a warmer colour than dust from the board.
  const dust = useAnimatedStyle(() => ({ opacity: shown.get()?.isWall ? 0 : 1 }));
  // The two pictures lie on each other and exactly one is opaque, so switching the kind of dust
  // needs no render.
  const wallDust = useAnimatedStyle(() => ({ opacity: shown.get()?.isWall ? 1 : 0 }));
  // In the image, the sparks are 0.44 of its width from the centre.
  const sparkSide = (SPARK_REACH * scale) / 0.44;
  // Divided by `SPARK_REACH`, the scale puts the sparks at a chosen distance in metres. At full
  // force they fly from 0.012 to 0.087 metres, a scale of about 0.18 to 1.3.
  const sparks = useAnimatedStyle(() => {
    // Slow phones show no sparks.
    const now = isLate.get() ? null : shown.get();
    if (!now) return HIDDEN;
    return {
      opacity: (1 - now.progress) * now.force,
      transform: [
        { translateX: now.x - sparkSide / 2 },
        { translateY: now.y - sparkSide / 2 },
        { rotate: `${now.index * 0.37}rad` },
        { scale: (0.012 + 0.05 * now.progress * (0.5 + now.force)) / SPARK_REACH },
      ],
    };
  });
  const box = { width: side, height: side };
  return (
    <>
      <Animated.View style={[styles.effect, box, cloud]}>
        <Animated.View style={[StyleSheet.absoluteFill, dust]}>
          <Image source={PICTURES.powder} style={StyleSheet.absoluteFill} />
        </Animated.View>
        <Animated.View style={[StyleSheet.absoluteFill, wallDust]}>
          <Image source={PICTURES.wallPowder} style={StyleSheet.absoluteFill} />
        </Animated.View>
      </Animated.View>
      <Animated.View style={[styles.effect, { width: sparkSide, height: sparkSide }, sparks]}>
        <Image source={PICTURES.sparks} style={StyleSheet.absoluteFill} />
      </Animated.View>
    </>
  );
}

/**
 * The keys are the kinds of a `PocketDrop`, so `Net` can look up the colour directly.
 */
const RING_COLORS = { coin: 'rgb(255, 236, 170)', queen: 'rgb(255, 90, 110)', striker: 'rgb(255, 70, 50)' };

/** The nets below the pockets. A falling piece makes its net bulge, and a ring appear around the pocket. */
export const Nets = (props: EffectsProps) =>
  POCKETS.map((_, pocket) => <Net key={pocket} pocket={pocket} {...props} />);

function Net({
  pocket,
  scale,
  border,
  stage: { quarterTurns },
  motion: { clock, drops, isPlaying },
}: EffectsProps & { pocket: number }) {
  // The net is a little larger than the pocket. The ring's size is derived from this radius, too.
  const r = POCKET_R * scale * 1.15;
  const { x, y } = POCKETS[pocket]!;
  /** The latest piece that fell into this pocket, and its age in frames. */
  const fallen = useDerivedValue(() => {
    if (!isPlaying.get()) return null;
    const t = clock.get();
    let latest: PocketDrop | null = null;
    // The drops can include later ones of the same shot, so those after the clock are skipped. Of
    // several in this pocket the latest wins, and its ring starts again from the beginning. If two
    // have the same time, the first in the list stays.
    for (const drop of drops.get())
      if (drop.pocket === pocket && drop.t <= t && (!latest || drop.t > latest.t)) latest = drop;
    // The ring's duration limits both effects: once it is over, the net is flat as well.
    return latest && t - latest.t < POCKET_RING_FRAMES ? { age: t - latest.t, kind: latest.kind } : null;
  });
  const net = useAnimatedStyle(() => {
    const place = placeOf(x, y, quarterTurns.get(), { scale, border });
    const fall = fallen.get();
    // Half a sine wave: the net starts at its normal size, is 1.14 times as large halfway through
    // and returns. `Math.min` holds it at the end of the wave, or it would swing inwards while the
    // ring is still visible.
    const bulge = fall ? 0.14 * Math.sin(Math.PI * Math.min(1, fall.age / BULGE_FRAMES)) : 0;
    return { transform: [{ translateX: place.x - r }, { translateY: place.y - r }, { scale: 1 + bulge }] };
  });
  // The ring is laid out at its largest size and only scaled down, so its layout stays the same in
  // each frame. The scale goes from 1 / 2.5 = 0.4, the edge of the net, to 1. The border gets
  // thicker with it.
  const widest = 2.5 * r;
  const ring = useAnimatedStyle(() => {
    const fall = fallen.get();
    if (!fall) return HIDDEN;
    const place = placeOf(x, y, quarterTurns.get(), { scale, border });
    const progress = fall.age / POCKET_RING_FRAMES;
    return {
      opacity: (1 - progress) * 0.9,
      borderColor: RING_COLORS[fall.kind],
      transform: [
        { translateX: place.x - widest },
        { translateY: place.y - widest },
        { scale: (1 + 1.5 * progress) / 2.5 },
      ],
    };
  });
  return (
    <>
      <Animated.View style={[styles.effect, { width: 2 * r, height: 2 * r }, net]}>
        <Image source={PICTURES.net} style={StyleSheet.absoluteFill} />
      </Animated.View>
      <Animated.View
        style={[
          styles.effect,
          styles.ring,
          { width: 2 * widest, height: 2 * widest, borderRadius: widest },
          ring,
        ]}
      />
    </>
  );
}

/** Golden rings around pieces that are put back on the board. */
export const ReturnRings = (props: EffectsProps) =>
  [0, 1, 2].map((slot) => <ReturnRing key={slot} slot={slot} {...props} />);

function ReturnRing({
  slot,
  scale,
  border,
  stage: { pieces, quarterTurns, returned, returnProgress },
  motion: { isPlaying },
}: EffectsProps & { slot: number }) {
  // Largest radius of the ring, again with scaling down only: it grows from 1.05 to 2.15 times the
  // radius of a piece.
  const widest = 2.15 * PIECE_R * scale;
  const ring = useAnimatedStyle(() => {
    const progress = returnProgress.get();
    // The slot is a position in `returned`. There are three slots, so a fourth returned piece
    // would get no ring.
    const piece = pieces.get()[returned.get()[slot] ?? ''];
    // The progress rests at 1, which hides the ring between animations. A new shot hides it at
    // once, even if the animation is still running.
    if (!piece || progress >= 1 || isPlaying.get()) return HIDDEN;
    // The place comes from the stage, so the ring is right only once the stage shows the piece
    // back on the board.
    const place = placeOf(piece.x, piece.y, quarterTurns.get(), { scale, border });
    return {
      opacity: (1 - progress) * 0.9,
      transform: [
        { translateX: place.x - widest },
        { translateY: place.y - widest },
        { scale: (1.05 + 1.1 * progress) / 2.15 },
      ],
    };
  });
  const size = { width: 2 * widest, height: 2 * widest, borderRadius: widest };
  return <Animated.View style={[styles.effect, styles.returned, size, ring]} />;
}

const styles = StyleSheet.create({
  effect: { position: 'absolute', left: 0, top: 0 },
  ring: { borderWidth: 4, boxShadow: '0px 0px 18px rgba(255, 236, 170, 0.8)' },
  returned: { borderWidth: 2.5, borderColor: hues.amber[300] },
});
