/*
 * Stacks the picture of the board, the striker's glow, the discs and the effects, where later
 * children cover earlier ones. React decides only which discs exist. Where they are comes from the
 * shared values in `stage`, `motion` and `aim`, which the children read themselves.
 */
import { Image } from 'expo-image';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import type { ShotMotion } from '@/features/table-games/use-shot-table';
import type { PocketDrop } from '@/shared/carrom/impacts';
import type { CarromPiece } from '@/shared/wire/table-games';
import { leftToRight } from '@/ui/identity/left-to-right';
import { StrikerGlow } from '../aim/aim-guide';
import type { Aim } from '../aim/use-aim';
import { Disc } from './disc';
import { Nets, Puffs, ReturnRings } from './effects';
import { PICTURES } from './pictures';
import type { BoardLayout } from './place';
import type { CarromStage } from './use-carrom-stage';

interface CarromBoardProps {
  layout: BoardLayout;
  /**
   * Only `id` and `type` are used here. The comparison below looks just at the ids and their
   * order, so new coordinates don't cause a render and have to reach the discs through `stage`.
   */
  pieces: readonly CarromPiece[];
  /**
   * Compared by identity, like the other props except `pieces`: a new object renders the board
   * again.
   */
  stage: CarromStage;
  motion: ShotMotion<PocketDrop>;
  aim: Aim;
  /** True on slow phones, which leave some effects out. See `useLateFrames`. */
  isLate: SharedValue<boolean>;
}

/** The board with its pieces. React renders it once per match. During a shot only shared values change. */
export const CarromBoard = memo(
  function CarromBoard({ layout, pieces, stage, motion, aim, isLate }: CarromBoardProps) {
    const { size, scale, border } = layout;
    // A new object in each render, but it is spread into the children, so the memoized `Disc`
    // compares the four values and not this wrapper.
    const scene = { scale, border, stage, motion };
    return (
      <View style={[styles.board, leftToRight, { width: size, height: size }]}>
        <Image source={PICTURES.board} contentFit="fill" style={StyleSheet.absoluteFill} />
        <StrikerGlow layout={layout} motion={motion} aim={aim} />
        {pieces.map(({ id, type }) => (
          <Disc key={id} id={id} type={type} strikerX={aim.strikerX} {...scene} />
        ))}
        <Disc id="striker" type="striker" strikerX={aim.strikerX} {...scene} />
        <Puffs isLate={isLate} {...scene} />
        <Nets {...scene} />
        <ReturnRings {...scene} />
      </View>
    );
  },
  ({ pieces, ...before }, { pieces: next, ...now }) =>
    pieces.length === next.length &&
    pieces.every(({ id }, i) => id === next[i]!.id) &&
    (Object.keys(now) as (keyof typeof now)[]).every((field) => before[field] === now[field]),
);

/**
 * The board takes no touches, so a gesture has to be on a view around or behind it.
 */
const styles = StyleSheet.create({
  board: { position: 'absolute', left: 0, top: 0, pointerEvents: 'none' },
});
