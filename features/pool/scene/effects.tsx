// Short effects: dust where balls collide, and flashing pockets. `p` is the progress of an effect, from 0 to 1.

import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';
import Animated, {
  type DerivedValue,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated';
import type { ShotMotion } from '@/features/table-games/use-shot-table';
import type { PoolPocketDrop } from '@/shared/pool/impacts';
import { BALL_R, POCKET_R, POCKETS, TABLE_W } from '@/shared/pool/table';
import { lastAtOrBefore } from '@/shared/shots/motion';
import { FRAME } from './layout';
import { PICTURES } from './pictures';

/** Durations of the effects. */
const PUFF_FRAMES = 9;
/**
 * Also the age given to a pocket without a drop, which makes its ring and glow invisible.
 */
const RING_FRAMES = 12;
/**
 * Shorter than the ring, so the net is still again while the ring fades.
 */
const BULGE_FRAMES = 7;
/** Only this many puffs of dust are shown, the latest ones. The break causes more. */
const MAX_PUFFS = 7;
const RING_COLORS = { ball: '#ffecaa', eight: '#ffbe3c', cue: '#ff4632' };

interface EffectsProps {
  k: number;
  motion: ShotMotion<PoolPocketDrop>;
}

/**
 * One visible puff. `left` and `top` are its centre.
 */
interface Puff {
  left: number;
  top: number;
  scale: number;
  opacity: number;
  /**
   * In radians.
   */
  turn: number;
  isAtRail: boolean;
}

/**
 * Draws the dust from the shot's clock alone. Nothing is started or stopped, so a clock that jumps
 * still gives the right puffs.
 */
export function Puffs({ k, motion, isLate }: EffectsProps & { isLate: SharedValue<boolean> }) {
  const { impacts, clock, isPlaying } = motion;
  const puffs = useDerivedValue(() => {
    const seen: Puff[] = [];
    if (!isPlaying.get()) return seen;
    const [list, t] = [impacts.get(), clock.get()];
    // Goes from the latest impact back to older ones, so place 0 holds the newest puff and the
    // limit drops the oldest.
    for (let j = lastAtOrBefore(list, t); j >= 0 && seen.length < MAX_PUFFS; j--) {
      const { x, y, a, b, speed, t: since } = list[j]!;
      const p = (t - since) / PUFF_FRAMES;
      // Ends the search, since the impacts are in order of time and the ones before this are older
      // still.
      if (p >= 1) break;
      // Full strength is reached at a speed of 2.2, and hits without the cue ball are weaker. A
      // speed of 1.1 between two other balls gives 0.5 * 0.85 = 0.425, so that puff starts with an
      // opacity of 0.475.
      const strength = Math.min(1, speed / 2.2) * (a === 'cue' || b === 'cue' ? 1 : 0.85);
      // `turn` depends on the impact's index in the list, not on its place. A puff therefore keeps
      // its angle when a newer hit pushes it to the next place.
      seen.push({
        left: (FRAME + y) * k,
        top: (FRAME + TABLE_W - x) * k,
        scale: (0.5 + 1.9 * p) * (0.6 + 0.6 * strength),
        opacity: (1 - p) * (0.22 + 0.6 * strength),
        turn: 0.37 * j,
        isAtRail: b === 'rail',
      });
    }
    return seen;
  });
  // The number of views is fixed, so new hits need no render. Places without a puff are hidden.
  return Array.from({ length: MAX_PUFFS }, (_, i) => (
    <PuffView key={i} place={i} r={BALL_R * k} puffs={puffs} isLate={isLate} />
  ));
}

interface PuffViewProps {
  place: number;
  r: number;
  puffs: DerivedValue<Puff[]>;
  isLate: SharedValue<boolean>;
}

/**
 * Both kinds of dust are mounted, and their opacities choose between them. An empty place selects
 * the chalk, but `moved` hides the whole view.
 */
function PuffView({ place, r, puffs, isLate }: PuffViewProps) {
  const moved = useAnimatedStyle(() => {
    const puff = puffs.get()[place];
    if (!puff) return { opacity: 0 };
    return {
      opacity: puff.opacity,
      transform: [
        { translateX: puff.left - r },
        { translateY: puff.top - r },
        { scale: puff.scale },
        { rotate: `${puff.turn}rad` },
      ],
    };
  });
  const dust = useAnimatedStyle(() => ({ opacity: puffs.get()[place]?.isAtRail ? 1 : 0 }));
  const chalk = useAnimatedStyle(() => ({ opacity: puffs.get()[place]?.isAtRail ? 0 : 1 }));
  // The sparks lie inside the chalk's view, so a hit at the rail shows none.
  const sparks = useAnimatedStyle(() => ({ opacity: isLate.get() ? 0 : 1 }));
  return (
    <Animated.View style={[styles.corner, { width: 2 * r, height: 2 * r }, moved]}>
      <Animated.View style={[styles.cover, dust]}>
        <Image source={PICTURES.railPuff} style={styles.cover} />
      </Animated.View>
      <Animated.View style={[styles.cover, chalk]}>
        <Image source={PICTURES.puff} style={styles.cover} />
        <Animated.View style={[styles.cover, sparks]}>
          <Image source={PICTURES.sparks} style={styles.cover} />
        </Animated.View>
      </Animated.View>
    </Animated.View>
  );
}

/** The pockets' nets, which flash when a ball falls. They are drawn over the balls, so that pocketed ones disappear. */
export function PocketNets({ k, motion }: EffectsProps) {
  const { drops, clock, isPlaying } = motion;
  // Finds the latest drop up to now for each pocket, without relying on the order of `drops`.
  // Drops that are still ahead are skipped, as the list can hold them before the clock gets there.
  const flashes = useDerivedValue(() => {
    const t = clock.get();
    return POCKETS.map((_, pocket) => {
      let last: PoolPocketDrop | undefined;
      if (isPlaying.get())
        for (const drop of drops.get())
          if (drop.pocket === pocket && drop.t <= t && (!last || drop.t > last.t)) last = drop;
      const since = last ? t - last.t : RING_FRAMES;
      // The bulge is half a sine wave: it peaks at 0.14 after 3.5 frames and is back to 0 after 7.
      // `p` stops at 1, where ring and glow have faded out, so the fallback colour is never seen.
      return {
        p: Math.min(1, since / RING_FRAMES),
        bulge: last ? 0.14 * Math.sin(Math.PI * Math.min(1, since / BULGE_FRAMES)) : 0,
        color: RING_COLORS[last?.kind ?? 'ball'],
      };
    });
  });
  // The index links a pocket to its entry in `flashes`, which is built from the same list. A
  // pocket at x = `TABLE_W` lies at the top of the screen, one `FRAME` below the image's edge.
  return POCKETS.map(({ x, y }, i) => (
    <PocketView
      key={`${x} ${y}`}
      pocket={i}
      left={(FRAME + y) * k}
      top={(FRAME + TABLE_W - x) * k}
      r={POCKET_R * k * 0.95}
      flashes={flashes}
    />
  ));
}

interface PocketViewProps {
  pocket: number;
  left: number;
  top: number;
  r: number;
  flashes: DerivedValue<{ p: number; bulge: number; color: string }[]>;
}

function PocketView({ pocket, left, top, r, flashes }: PocketViewProps) {
  const net = useAnimatedStyle(() => ({ transform: [{ scale: 1 + flashes.get()[pocket]!.bulge }] }));
  const glow = useAnimatedStyle(() => ({ opacity: (1 - flashes.get()[pocket]!.p) * 0.55 }));
  // Grows from 1 to 2.5 times the pocket's size while it fades from 0.9 to 0.
  const ring = useAnimatedStyle(() => {
    const { p, color } = flashes.get()[pocket]!;
    return { opacity: (1 - p) * 0.9, borderColor: color, transform: [{ scale: 1 + 1.5 * p }] };
  });
  // A square around the pocket's centre that extends by `reach` to each side.
  const around = (reach: number) => ({
    position: 'absolute' as const,
    left: left - reach,
    top: top - reach,
    width: 2 * reach,
    height: 2 * reach,
  });
  return (
    <>
      <Animated.View style={[around(r), net]}>
        <Image source={PICTURES.net} style={styles.cover} />
      </Animated.View>
      <Animated.View style={[around(1.5 * r), glow]}>
        <Image source={PICTURES.glow} style={styles.cover} />
      </Animated.View>
      <Animated.View style={[around(r), { borderWidth: 2.5, borderRadius: r }, ring]} />
    </>
  );
}

const styles = StyleSheet.create({
  corner: { position: 'absolute', left: 0, top: 0 },
  cover: { position: 'absolute', width: '100%', height: '100%' },
});
