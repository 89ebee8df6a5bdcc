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

interface EffectsProps extends Pick<BoardLayout, 'k' | 'off'> {
  stage: CarromStage;
  motion: ShotMotion<PocketDrop>;
}

/** The number of impacts that can be shown at the same time. */
const PUFFS = [0, 1, 2, 3, 4, 5];
const HIDDEN = { opacity: 0 };

export function Puffs({ isLate, ...props }: EffectsProps & { isLate: SharedValue<boolean> }) {
  return PUFFS.map((slot) => <Puff key={slot} slot={slot} isLate={isLate} {...props} />);
}

function Puff({
  slot,
  k,
  off,
  stage: { quarters },
  motion: { clock, impacts, isPlaying },
  isLate,
}: EffectsProps & { slot: number; isLate: SharedValue<boolean> }) {
  /** The latest impact that this view has to show. */
  const shown = useDerivedValue(() => {
    if (!isPlaying.get()) return null;
    const t = clock.get();
    const last = lastAtOrBefore(impacts.get(), t);
    const place = last - ((last - slot + PUFFS.length) % PUFFS.length);
    const impact = last < 0 || place < 0 ? undefined : impacts.get()[place];
    const p = impact ? (t - impact.t) / PUFF_FRAMES : 1;
    if (!impact || p >= 1) return null;
    const isStrong = impact.a === 'striker' || impact.b === 'striker';
    const f = Math.min(1, impact.speed / 1.6) * (isStrong ? 1 : 0.8);
    const { x, y } = placeOf(impact.x, impact.y, quarters.get(), { k, off });
    return { x, y, p, f, place, isWall: impact.b === 'wall' };
  });
  const side = 3.6 * PIECE_R * k;
  const cloud = useAnimatedStyle(() => {
    const now = shown.get();
    if (!now) return HIDDEN;
    return {
      opacity: (1 - now.p) * (0.5 + 0.5 * now.f),
      transform: [
        { translateX: now.x - side / 2 },
        { translateY: now.y - side / 2 },
        { rotate: `${now.place * 1.7}rad` },
        { scale: (0.7 + 1.9 * now.p) * (0.6 + 0.6 * now.f) },
      ],
    };
  });
  // Dust from the frame has a warmer colour than dust from the board.
  const dust = useAnimatedStyle(() => ({ opacity: shown.get()?.isWall ? 0 : 1 }));
  const wallDust = useAnimatedStyle(() => ({ opacity: shown.get()?.isWall ? 1 : 0 }));
  // In the image, the sparks are 0.44 of its width from the centre.
  const reach = 0.067 * k;
  const sparkSide = reach / 0.44;
  const sparks = useAnimatedStyle(() => {
    const now = isLate.get() ? null : shown.get();
    if (!now) return HIDDEN;
    return {
      opacity: (1 - now.p) * now.f,
      transform: [
        { translateX: now.x - sparkSide / 2 },
        { translateY: now.y - sparkSide / 2 },
        { rotate: `${now.place * 0.37}rad` },
        { scale: (0.012 + 0.05 * now.p * (0.5 + now.f)) / 0.067 },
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

const RING_COLORS = { coin: 'rgb(255, 236, 170)', queen: 'rgb(255, 90, 110)', striker: 'rgb(255, 70, 50)' };

export const Nets = (props: EffectsProps) =>
  POCKETS.map((_, pocket) => <Net key={pocket} pocket={pocket} {...props} />);

function Net({
  pocket,
  k,
  off,
  stage: { quarters },
  motion: { clock, drops, isPlaying },
}: EffectsProps & { pocket: number }) {
  const r = POCKET_R * k * 1.15;
  const { x, y } = POCKETS[pocket]!;
  /** The latest piece that fell into this pocket, and its age in frames. */
  const fallen = useDerivedValue(() => {
    if (!isPlaying.get()) return null;
    const t = clock.get();
    let latest: PocketDrop | null = null;
    for (const drop of drops.get())
      if (drop.pocket === pocket && drop.t <= t && (!latest || drop.t > latest.t)) latest = drop;
    return latest && t - latest.t < POCKET_RING_FRAMES ? { age: t - latest.t, kind: latest.kind } : null;
  });
  const net = useAnimatedStyle(() => {
    const place = placeOf(x, y, quarters.get(), { k, off });
    const fall = fallen.get();
    const bulge = fall ? 0.14 * Math.sin(Math.PI * Math.min(1, fall.age / BULGE_FRAMES)) : 0;
    return { transform: [{ translateX: place.x - r }, { translateY: place.y - r }, { scale: 1 + bulge }] };
  });
  const widest = 2.5 * r;
  const ring = useAnimatedStyle(() => {
    const fall = fallen.get();
    if (!fall) return HIDDEN;
    const place = placeOf(x, y, quarters.get(), { k, off });
    const p = fall.age / POCKET_RING_FRAMES;
    return {
      opacity: (1 - p) * 0.9,
      borderColor: RING_COLORS[fall.kind],
      transform: [
        { translateX: place.x - widest },
        { translateY: place.y - widest },
        { scale: (1 + 1.5 * p) / 2.5 },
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
  k,
  off,
  stage: { pieces, quarters, returned, returnProgress },
  motion: { isPlaying },
}: EffectsProps & { slot: number }) {
  const widest = 2.15 * PIECE_R * k;
  const ring = useAnimatedStyle(() => {
    const progress = returnProgress.get();
    const piece = pieces.get()[returned.get()[slot] ?? ''];
    if (!piece || progress >= 1 || isPlaying.get()) return HIDDEN;
    const place = placeOf(piece.x, piece.y, quarters.get(), { k, off });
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
