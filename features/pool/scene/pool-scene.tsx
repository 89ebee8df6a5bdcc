import { Image } from 'expo-image';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { type SharedValue, useDerivedValue } from 'react-native-reanimated';
import type { ShotMotion } from '@/features/table-games/use-shot-table';
import type { PoolPocketDrop } from '@/shared/pool/impacts';
import { IDENTITY, orientAt } from '@/shared/pool/orientation';
import { BALL_R, TABLE_W } from '@/shared/pool/table';
import type { PoolBall } from '@/shared/wire/table-games';
import { type BallFace, faceOf } from './ball-face';
import { ballFrame } from './ball-frame';
import { BallView, type Placed } from './ball-view';
import { PocketNets, Puffs } from './effects';
import { FRAME, type TableLayout } from './layout';
import { PICTURES } from './pictures';
import type { PoolStage } from './use-pool-stage';

interface PoolSceneProps {
  layout: TableLayout;
  balls: readonly PoolBall[];
  stage: PoolStage;
  motion: ShotMotion<PoolPocketDrop>;
  /**
   * True if the phone can't keep up with the frames: balls slide instead of rolling, and hits cause no sparks.
   */
  isLate: SharedValue<boolean>;
}

export const PoolTable = memo(function PoolTable({ w, h }: Pick<TableLayout, 'w' | 'h'>) {
  return (
    <View style={[styles.table, { width: w, height: h, borderRadius: 0.06 * w }]}>
      <Image source={PICTURES.table} contentFit="fill" style={styles.cover} />
    </View>
  );
});

/**
 * Everything that moves on the table. For each frame, `places` and `faces` are computed, and the views follow
 * them without another render.
 */
export const PoolScene = memo(function PoolScene({ layout, balls, stage, motion, isLate }: PoolSceneProps) {
  const { k } = layout;
  const { board, restOrientations, shotOrientations, handPos } = stage;
  const { clock, isPlaying, keyframes, impacts, drops } = motion;
  const places = useDerivedValue(() => {
    const moment = {
      t: clock.get(),
      isPlaying: isPlaying.get(),
      keyframes: keyframes.get(),
      impacts: impacts.get(),
      drops: drops.get(),
    };
    const hand = handPos.get();
    const placed: Record<string, Placed> = {};
    for (const ball of board.get()) {
      const drawn = ballFrame(ball, ball.id === 'cue' && !moment.isPlaying ? hand : null, moment);
      placed[ball.id] = {
        ...drawn,
        // On the screen, the table's y axis points to the right and its x axis up. `FRAME` is the wood around
        // the cloth.
        left: (FRAME + drawn.y) * k,
        top: (FRAME + TABLE_W - drawn.x) * k,
      };
    }
    return placed;
  });
  const faces = useDerivedValue(() => {
    const resting = restOrientations.get();
    const isRolling = isPlaying.get() && !isLate.get();
    const seen: Record<string, BallFace> = {};
    for (const { id } of board.get()) {
      const rest = resting[id] ?? IDENTITY;
      const q = isRolling ? orientAt(keyframes.get(), shotOrientations.get(), clock.get(), id, rest) : rest;
      seen[id] = faceOf(q);
    }
    return seen;
  });
  const r = BALL_R * k;
  // The cue ball is drawn last, over the others.
  const inOrder = [...balls].sort((a, b) => Number(a.id === 'cue') - Number(b.id === 'cue'));
  return (
    <View style={styles.layer}>
      {inOrder.map(({ id, num, type }) => (
        <BallView
          key={id}
          id={id}
          num={id === 'cue' ? 0 : num}
          isStriped={type === 'stripe'}
          r={r}
          places={places}
          faces={faces}
        />
      ))}
      <Puffs k={k} motion={motion} isLate={isLate} />
      <PocketNets k={k} motion={motion} />
    </View>
  );
});

const styles = StyleSheet.create({
  table: {
    position: 'absolute',
    pointerEvents: 'none',
    boxShadow: '0px 10px 26px rgba(0, 0, 0, 0.7), 0px 0px 46px rgba(45, 190, 140, 0.22)',
  },
  cover: { position: 'absolute', width: '100%', height: '100%' },
  layer: { position: 'absolute', inset: 0, pointerEvents: 'none' },
});
