import { useEffect } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useEvent } from '@/lib/use-event';
import {
  BASELINE_Y,
  BOARD,
  type Piece,
  STRIKER_MAX_X,
  STRIKER_MIN_X,
  screenDirToAngle,
} from '@/shared/carrom/board';
import type { BoardLayout } from '../board/place';

/** Distance from the striker within which a finger doesn't change the aim. */
const DEAD = 6;
const MIN_POWER = 0.04;
const FADE_MS = 120;

interface AimInput {
  layout: BoardLayout;
  isMyTurn: boolean;
  pieces: readonly Piece[];
  onShoot: (angle: number, power: number, strikerX: number) => void;
}

export type Aim = ReturnType<typeof useAim>['aim'];

/** State of the aim: position of the striker, direction and power. It changes without React renders. */
export function useAim({ layout, isMyTurn, pieces, onShoot }: AimInput) {
  /** The striker's position and the angle are kept from turn to turn. */
  const strikerX = useSharedValue((STRIKER_MIN_X + STRIKER_MAX_X) / 2);
  const angle = useSharedValue(Math.PI / 2);
  /** From 0 to 1. */
  const power = useSharedValue(0);
  /** How far the striker is pulled back, in points. */
  const reach = useSharedValue(0);
  const isAiming = useSharedValue(false);
  const canAim = useSharedValue(false);
  const targets = useSharedValue<readonly Piece[]>([]);
  useEffect(() => canAim.set(isMyTurn), [canAim, isMyTurn]);
  useEffect(
    () => targets.set(pieces.map(({ id, x, y, isPocketed }) => ({ id, x, y, isPocketed }))),
    [targets, pieces],
  );
  const shoot = useEvent(onShoot);

  const { size, scale, border } = layout;
  const maxReach = Math.max(84, 0.28 * size);
  const track = ({ x, y }: { x: number; y: number }) => {
    'worklet';
    if (!canAim.get()) return;
    const dx = x - (strikerX.get() * scale + border);
    const dy = y - ((BOARD - BASELINE_Y) * scale + border);
    const distance = Math.sqrt(dx * dx + dy * dy);
    if (distance <= DEAD) return;
    angle.set(screenDirToAngle(-dx, -dy));
    reach.set(Math.min(maxReach, distance));
    power.set(Math.min(1, distance / maxReach));
    isAiming.set(true);
  };
  const pull = Gesture.Pan()
    .maxPointers(1)
    .minDistance(0)
    .onBegin(track)
    .onUpdate(track)
    // A second finger or Android's back gesture ends the pull, too, but must not shoot.
    .onEnd((_, isLifted) => {
      'worklet';
      if (isLifted && canAim.get() && isAiming.get() && power.get() > MIN_POWER)
        scheduleOnRN(shoot, angle.get(), power.get(), strikerX.get());
    })
    .onFinalize(() => {
      'worklet';
      power.set(withTiming(0, { duration: FADE_MS }));
      reach.set(0);
      isAiming.set(false);
    });

  return { pull, aim: { strikerX, angle, reach, isAiming, canAim, targets } };
}
