/*
 * Turns touches on the table and the power meter into a cue angle, a pull and finally a stroke.
 * Angle and power are written twice, to a ref that the handlers read back at once and to shared
 * values that drive the drawing. Letting go of the meter runs the strike animation, and only its
 * completion calls `strikeNow`, which checks the shot and passes it to `shoot`. A placed cue ball
 * and a called pocket carry the key of their shot, so they lapse by themselves when the next one
 * begins. Spin has no such key and stays.
 */
import { useEffect, useRef, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { Easing, type SharedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import {
  CALL_FIRST,
  canPlaceCueBall,
  type PoolCalledStroke,
  poolRefusal,
  poolStroke,
} from '@/features/table-games/shot-games';
import { tapHeavily, tapWarning, tick } from '@/lib/platform/haptics';
import { sliderActions } from '@/lib/slider-actions';
import { useEvent } from '@/lib/use-event';
import { BALL_R, clampPlacement, feltToWorld } from '@/shared/pool/table';
import type { Point } from '@/shared/shots/record';
import type { PoolState } from '@/shared/wire/table-games';
import { METER, type TableLayout } from '../scene/layout';
import { aimAtBalls, cueBallOf, firstPlacement } from './rules';

/**
 * The pull must be greater than this, so a brief touch of the meter doesn't shoot.
 */
const MIN_PULL = 0.03;
const STROKE = { duration: 85, easing: Easing.in(Easing.quad) };
const BACK = { duration: 120 };
/**
 * A touch counts as a tap that places the cue ball if it lasts at most this many milliseconds and
 * ends within `TAP_REACH` points of its start.
 */
const TAP_MS = 500;
const TAP_REACH = 20;
const POWER_STEP = 0.1;

interface AimInput {
  matchId: string | undefined;
  state: PoolState | null;
  isMyTurn: boolean;
  isPro: boolean;
  layout: TableLayout | null;
  handPos: SharedValue<Point | null>;
  /**
   * Returns whether the stroke was taken. On false the cue glides back.
   */
  shoot: (stroke: PoolCalledStroke) => boolean;
  showError: (error: string) => void;
}

export type Aim = ReturnType<typeof useAim>;

/** Handles the player's touches, from aiming to the stroke. */
export function useAim({ matchId, state, isMyTurn, isPro, layout, handPos, shoot, showError }: AimInput) {
  /** The angle of the cue. */
  const theta = useSharedValue(0);
  /** How far the power meter is pulled down, from 0 to 1. */
  const power = useSharedValue(0);
  /** Progress of the cue towards the ball, from 0 to 1. */
  const strike = useSharedValue(0);
  /** A copy of `theta` and `power` for the JavaScript thread, which triggers the stroke. */
  const held = useRef({ theta: 0, power: 0 });
  const [spin, setSpin] = useState<Point>({ x: 0, y: 0 });
  // `placed` and `called` belong to one shot, and are ignored in the next one.
  const [placed, setPlaced] = useState<{ shot: string; at: Point } | null>(null);
  const [called, setCalled] = useState<{ shot: string; pocket: number } | null>(null);

  // Identifies one shot. A new sequence number or match changes it, which makes `placed` and
  // `called` stale without a reset.
  const shot = `${matchId} ${state?.expectedSeq}`;
  const balls = state?.balls ?? [];
  const isInHand = isMyTurn && !!state?.ballInHand;
  const isPlaced = isMyTurn && placed?.shot === shot;
  const calledPocket = called?.shot === shot ? called.pocket : null;
  /** Position of the cue ball if the user may place it in this turn. */
  const hand = isInHand ? (isPlaced ? placed.at : firstPlacement(balls)) : null;
  // Plain numbers as effect dependencies: `hand` may be a new object on each render although the
  // position is the same.
  const [handX, handY] = [hand?.x, hand?.y];

  // Keeps the ref and the shared value equal. Null, which means that no balls are left to aim at,
  // keeps the old angle.
  const turnCueTo = useEvent((angle: number | null) => {
    if (angle === null) return;
    held.current.theta = angle;
    theta.set(angle);
  });
  useEffect(() => {
    handPos.set(handX === undefined || handY === undefined ? null : { x: handX, y: handY });
  }, [handPos, handX, handY]);
  const beginTurn = useEvent(() => turnCueTo(aimAtBalls(hand ?? cueBallOf(balls), balls)));
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs before each shot
  useEffect(() => {
    // Depends on the turn and the shot only, so other state updates don't undo the player's aim.
    if (isMyTurn) beginTurn();
  }, [isMyTurn, shot]);

  // Callers must have checked that `layout` is set. The touch is relative to the table view, so
  // the frame is taken off first.
  const worldAt = ({ x, y }: Point) => feltToWorld(x - layout!.frame, y - layout!.frame, layout!.k);
  const aimAt = (touch: Point) => {
    if (!isMyTurn || !layout || (isInHand && !isPlaced)) return;
    const [from, to] = [hand ?? cueBallOf(balls), worldAt(touch)];
    const [dx, dy] = [to.x - from.x, to.y - from.y];
    // Closer than one ball radius, a tiny movement would swing the cue wildly, so the angle stays.
    if (Math.hypot(dx, dy) > BALL_R) turnCueTo(Math.atan2(dy, dx));
  };
  // Clamps the spot to the allowed area first, then refuses it if it is still not free. An earlier
  // placement survives a refusal.
  const placeCueBall = (touch: Point) => {
    if (!isInHand || !layout || !state) return;
    const at = clampPlacement(worldAt(touch));
    if (!canPlaceCueBall(at, state)) {
      tapWarning();
      return showError("Pick a free spot: it can't touch another ball or the rail");
    }
    setPlaced({ shot, at });
    // Aims from `at`, because `hand` still has the old position until the next render.
    turnCueTo(aimAtBalls(at, balls));
  };

  // Runs after the animation, when the turn may already be over, so it checks the turn again. Pull
  // and angle are passed in, since `held` has moved on by then.
  const strikeNow = useEvent((pull: number, angle: number) => {
    if (!state || !isMyTurn) return strike.set(0);
    const aim = { theta: angle, pull, spin, calledPocket, handPos: hand, isPlaced };
    const refusal = poolRefusal(state, aim, isPro);
    if (refusal) {
      showError(refusal);
      if (refusal === CALL_FIRST) tapWarning();
    } else if (shoot(poolStroke(state, aim))) {
      tapHeavily();
      // The stroke was taken, so the cue resets at once. After a refusal it glides back instead.
      return strike.set(0);
    }
    strike.set(withTiming(0, BACK));
  });
  const pullTo = (pull: number) => {
    if (!isMyTurn) return;
    held.current.power = Math.min(1, Math.max(0, pull));
    power.set(held.current.power);
  };
  // Steps from the ref, so quick repeats add up before a render. From 0.3, one step up returns
  // "40%".
  const pullBy = (step: number) => () => {
    pullTo(held.current.power + step);
    return `${Math.round(held.current.power * 100)}%`;
  };
  // Ends a pull, with or without a stroke. The ref is cleared first, so a second call finds no
  // power and can't shoot again.
  const release = (isStroke: boolean) => {
    const { power: pull, theta: angle } = held.current;
    held.current.power = 0;
    if (isStroke && isMyTurn && pull > MIN_PULL) {
      strike.set(
        withTiming(1, STROKE, (isComplete) => {
          'worklet';
          // An interrupted animation reports false and causes no stroke. The callback runs on the
          // UI thread, so `strikeNow` has to be scheduled on the JavaScript thread.
          if (isComplete) scheduleOnRN(strikeNow, pull, angle);
        }),
      );
    }
    power.set(withTiming(0, BACK));
  };

  /** Where on the page the touch began, when, and which finger it was. `left` and `top` are the touched view's corner. */
  const touchStart = useRef({ x: 0, y: 0, left: 0, top: 0, since: 0, finger: '' });
  const pointOf = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): Point => ({
    x: pageX - touchStart.current.left,
    y: pageY - touchStart.current.top,
  });
  const beginTouch = ({ nativeEvent }: GestureResponderEvent) => {
    const { pageX, pageY, locationX, locationY, identifier } = nativeEvent;
    touchStart.current = {
      x: pageX,
      y: pageY,
      left: pageX - locationX,
      top: pageY - locationY,
      since: Date.now(),
      finger: identifier,
    };
  };
  /** On Android, the event itself is about the last finger on the screen. */
  const fingerIn = ({ nativeEvent }: GestureResponderEvent, finger: string | undefined) =>
    nativeEvent.touches.find(({ identifier }) => identifier === finger);
  /** The finger that began the touch. */
  const firstFinger = (event: GestureResponderEvent) => fingerIn(event, touchStart.current.finger);
  /** A second finger that pulls the meter while the first one rests on the table. Only the table gets its events. */
  const puller = useRef<{ finger: string; y: number } | null>(null);
  // Measures the drag from its start, not the place on the meter. With 200 points between the
  // pads, pulling down by 50 gives 0.25.
  const pullFrom = (start: number, finger: { pageY: number } | undefined) => {
    if (layout && finger) pullTo((finger.pageY - start) / (layout.meterHeight - 2 * METER.pad));
  };
  // Does nothing without a second finger. Clearing `puller` lets `onResponderEnd` shoot and makes
  // the `endPull(false)` of the release that follows harmless.
  const endPull = (isStroke: boolean) => {
    if (puller.current) release(isStroke);
    puller.current = null;
  };
  const isSingleTouch = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.touches.length < 2;
  const claimTouches = {
    onStartShouldSetResponder: () => true,
    onResponderTerminationRequest: () => false,
  };

  return {
    theta,
    power,
    strike,
    spin,
    setSpin,
    isInHand,
    isPlaced,
    isPlaceable: !hand || !state || canPlaceCueBall(hand, state),
    calledPocket,
    callPocket(pocket: number) {
      if (!isPro || !isMyTurn) return;
      tick();
      setCalled({ shot, pocket });
    },
    tableTouches: {
      ...claimTouches,
      onResponderGrant(event: GestureResponderEvent) {
        beginTouch(event);
        aimAt(pointOf(event));
      },
      onResponderStart(event: GestureResponderEvent) {
        const { identifier, pageY } = event.nativeEvent;
        if (!layout || identifier === touchStart.current.finger) return;
        const { x, y } = pointOf(event);
        // Table coordinates continue past the right edge, where the meter stands, so `x` beyond
        // the width means beside the table.
        const isAtMeter = x > layout.w && y > layout.meterTop && y < layout.meterTop + layout.meterHeight;
        if (isAtMeter) puller.current = { finger: identifier, y: pageY };
      },
      onResponderMove(event: GestureResponderEvent) {
        // While a second finger pulls, the angle is frozen.
        if (puller.current) pullFrom(puller.current.y, fingerIn(event, puller.current.finger));
        else if (isSingleTouch(event) && firstFinger(event)) aimAt(pointOf(event));
      },
      onResponderEnd(event: GestureResponderEvent) {
        // Only lifting the pulling finger shoots; lifting the resting one doesn't.
        if (event.nativeEvent.identifier === puller.current?.finger) endPull(true);
      },
      onResponderTerminate: () => endPull(false),
      onResponderRelease(event: GestureResponderEvent) {
        endPull(false);
        const { x, y, since } = touchStart.current;
        const { pageX, pageY } = event.nativeEvent;
        // Without ball in hand, `placeCueBall` returns at once, so ordinary taps only aim.
        if (Date.now() - since <= TAP_MS && Math.hypot(pageX - x, pageY - y) <= TAP_REACH)
          placeCueBall(pointOf(event));
      },
    },
    meterTouches: {
      ...claimTouches,
      onResponderGrant: beginTouch,
      onResponderMove(event: GestureResponderEvent) {
        pullFrom(touchStart.current.y, firstFinger(event));
      },
      onResponderRelease: () => release(true),
      onResponderTerminate: () => release(false),
      ...sliderActions({
        increment: pullBy(POWER_STEP),
        decrement: pullBy(-POWER_STEP),
        // Shoots with the power set by the steps before.
        activate() {
          release(true);
          return '';
        },
      }),
    },
  };
}
