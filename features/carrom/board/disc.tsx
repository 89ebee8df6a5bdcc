/*
 * Draws one disc, either a piece or the striker. An animated style gathers the place at rest and
 * the record of the shot, lets `discFrame` work out the disc's look at the current clock, and
 * turns the result into opacity and transforms. The image inside never changes its layout while
 * the disc moves.
 */
import { Image } from 'expo-image';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import type { ShotMotion } from '@/features/table-games/use-shot-table';
import { BASELINE_Y, PIECE_R, STRIKER_R } from '@/shared/carrom/board';
import { DISC_SPRITE_META, discFrame } from '@/shared/carrom/disc-motion';
import type { PocketDrop } from '@/shared/carrom/impacts';
import { PICTURES } from './pictures';
import { type BoardLayout, placeOf } from './place';
import type { CarromStage } from './use-carrom-stage';

type Kind = keyof typeof DISC_SPRITE_META;
/**
 * An unknown type is drawn as a white piece, so the lookups of sprite data and picture find an
 * entry. `hasOwn` also refuses inherited names such as `toString`.
 */
const kindOf = (type: string): Kind => (Object.hasOwn(DISC_SPRITE_META, type) ? (type as Kind) : 'white');

export interface DiscProps extends Pick<BoardLayout, 'scale' | 'border'> {
  id: string;
  type: string;
  stage: CarromStage;
  motion: ShotMotion<PocketDrop>;
  /** Position of the striker between shots. */
  strikerX: SharedValue<number>;
}

/** Renders once. Afterwards only shared values change. */
export const Disc = memo(function Disc({ id, type, scale, border, stage, motion, strikerX }: DiscProps) {
  // The id decides the radius and the source of the position. The type decides only the picture.
  const isStriker = id === 'striker';
  const kind = kindOf(type);
  const r = (isStriker ? STRIKER_R : PIECE_R) * scale;
  const { w, h, d, cx, cy } = DISC_SPRITE_META[kind];
  // Scales the image so that `d` of its pixels fill the disc's diameter. If `d` were 100 and `r`
  // 10, the scale would be 0.2. The offsets below then put the image's point (`cx`, `cy`) on the
  // middle of the view.
  const spriteScale = (2 * r) / d;
  const { pieces, quarterTurns, returned, returnProgress } = stage;
  const { clock, isPlaying, keyframes, impacts, drops } = motion;

  const place = useAnimatedStyle(() => {
    const rest = isStriker ? { x: strikerX.get(), y: BASELINE_Y } : null;
    const appliedPiece = isStriker ? null : pieces.get()[id];
    // This comes before the motion is read, so a piece marked as pocketed in the stage is hidden
    // even during a shot. The stage must not mark it before its fall has been shown.
    if (!isStriker && (!appliedPiece || appliedPiece.p)) return { opacity: 0 };
    const turns = quarterTurns.get();
    const frame = discFrame({
      id,
      isStriker,
      t: clock.get(),
      isPlaying: isPlaying.get(),
      strikerRest: rest,
      appliedPiece,
      fallback: { x: 0, y: 0, isPocketed: false },
      keyframes: keyframes.get(),
      impacts: impacts.get(),
      drops: drops.get(),
      isReturned: returned.get().includes(id),
      returnProgress: returnProgress.get(),
    });
    const { x, y } = placeOf(frame.x, frame.y, turns, { scale, border });
    const size = frame.sink * frame.pop;
    // The axis of the squash turns with the viewer: after one quarter turn, an angle of 0 points
    // down the screen, as in `placeOf`. The disc is rotated to this axis, scaled and rotated back,
    // so the picture itself stays upright. A squash of 0.2 gives 0.8 along the axis and 1.12
    // across it.
    const squashAngle = frame.th + (turns * Math.PI) / 2;
    return {
      // Makes a falling piece transparent, so that the black pocket darkens it.
      opacity: frame.opacity * (1 - frame.dark),
      transform: [
        { translateX: x - r },
        { translateY: y - r },
        { rotate: `${squashAngle}rad` },
        { scaleX: size * (1 - frame.squash) },
        { scaleY: size * (1 + 0.6 * frame.squash) },
        { rotate: `${-squashAngle}rad` },
      ],
    };
  });

  return (
    <Animated.View style={[styles.disc, { width: 2 * r, height: 2 * r }, place]}>
      <Image
        source={PICTURES[kind]}
        contentFit="fill"
        style={{
          position: 'absolute',
          left: r - cx * spriteScale,
          top: r - cy * spriteScale,
          width: w * spriteScale,
          height: h * spriteScale,
        }}
      />
    </Animated.View>
  );
});

const styles = StyleSheet.create({ disc: { position: 'absolute', left: 0, top: 0 } });
