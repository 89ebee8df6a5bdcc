/*
 * Animates the bottle and reports when it has landed. A new spin key found during rendering marks
 * the bottle as moving, and an effect then starts the rotation and a fallback timer. Whichever
 * ends first clears isMoving, but only a completed rotation sets landedUserId, which is cleared
 * again after a few seconds.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { tapSuccess } from '@/lib/platform/haptics';
import type { BottleState } from '@/shared/wire/room-activity';
import { computeSpinTargetDegrees } from './ring';

const SPIN_MS = 4300;
const SETTLE_MS = 450;
/**
 * Must be longer than the whole rotation of 4300 + 450 = 4750 ms, or the timer would report the
 * end while the bottle still turns.
 */
const SAFETY_MS = 5150;
const GLOW_MS = 4000;
const OVERSHOOT = 7;
const GROWTH = 1.12;

const spinning = Easing.bezier(0.1, 0.75, 0.2, 1);
const settling = Easing.bezier(0.33, 1, 0.68, 1);
const growing = Easing.bezier(0.5, 1, 0.89, 1);

/** Identifies a spin, so that a repeated event doesn't start it again. */
function spinKeyOf({ phase, roundId, targetUserId, targetAngle }: BottleState): string | null {
  // The type check lets an angle of 0 through, which a plain truth test would reject.
  return phase === 'spinning' && roundId && typeof targetAngle === 'number'
    ? `${roundId}:${targetUserId ?? ''}`
    : null;
}

/** Turns the bottle to the person whom the server has chosen. It stays there until the next spin. */
export function useBottleSpin(bottle: BottleState) {
  const rotation = useSharedValue(0);
  const scale = useSharedValue(1);
  const [spin, setSpin] = useState<{ key: string | null; isMoving: boolean }>({ key: null, isMoving: false });
  const [landedUserId, setLandedUserId] = useState<string | null>(null);

  const key = spinKeyOf(bottle);
  // Setting state during rendering makes isMoving true before anything is painted with the new
  // key. The comparison ends the repetition. A null key is ignored, so a spin continues when the
  // phase moves on early.
  if (key && key !== spin.key) {
    setSpin({ key, isMoving: true });
    setLandedUserId(null);
  }

  // Reads the newest bottle without making it a dependency of the effect below, so other changes
  // to the bottle don't restart the animation.
  const start = useEffectEvent(() => {
    const { targetUserId, targetAngle } = bottle;
    const current = rotation.get();
    const end = computeSpinTargetDegrees(current, targetAngle ?? 0);
    const land = () => {
      setSpin({ key: spin.key, isMoving: false });
      setLandedUserId(targetUserId);
      tapSuccess();
    };
    rotation.set(
      withSequence(
        withTiming(end + OVERSHOOT, { duration: SPIN_MS, easing: spinning }),
        withTiming(end, { duration: SETTLE_MS, easing: settling }, (isComplete) => {
          // A rotation that is cancelled or replaced reports false here and must not land. The
          // callback runs on the UI thread, so land has to be scheduled on the JavaScript thread.
          if (isComplete) scheduleOnRN(land);
        }),
      ),
    );
    // Lasts as long as the rotation: 450 ms growing, 3850 ms waiting and 450 ms shrinking make
    // 4750 ms.
    scale.set(
      withSequence(
        withTiming(GROWTH, { duration: SETTLE_MS, easing: growing }),
        withDelay(SPIN_MS - SETTLE_MS, withTiming(1, { duration: SETTLE_MS, easing: settling })),
      ),
    );
  });
  useEffect(() => {
    if (!spin.key) return;
    start();
    // Animations don't run or end while the screen is hidden, so a timer ends the spin.
    const timer = setTimeout(() => setSpin({ key: spin.key, isMoving: false }), SAFETY_MS);
    return () => clearTimeout(timer);
  }, [spin.key]);
  useEffect(
    () => () => {
      cancelAnimation(rotation);
      cancelAnimation(scale);
    },
    [rotation, scale],
  );

  useEffect(() => {
    if (!landedUserId) return;
    const timer = setTimeout(() => setLandedUserId(null), GLOW_MS);
    return () => clearTimeout(timer);
  }, [landedUserId]);

  const style = useAnimatedStyle(() => ({
    transform: [{ rotate: `${rotation.get()}deg` }, { scale: scale.get() }],
  }));
  return { isSpinning: spin.isMoving, landedUserId, spinKey: spin.key, style };
}
