import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { serverNow } from '@/lib/time/server-clock';
import { useEvent } from '@/lib/use-event';
import type { LudoMatch } from '@/shared/wire/table-games';
import { AssetImage } from '@/ui/media/asset-image';
import { ITEM_ASSETS } from './board-items';
import { LUDO_STEP_MS } from './diff-moves';
import { LUDO_TRACK_CELLS } from './geometry';

type ItemEvent = NonNullable<LudoMatch['lastItemEvent']>;

const TRACK_SQUARES = 52;
/** How many squares a rocket without a target flies. */
const USUAL_REACH = 5;
const CELL_MS = 110;
/** Tokens don't wait for the rocket of an event that is older. */
const FRESH_MS = 4_000;

/** Delay before the rocket starts, because the token that picks it up has to arrive first. */
const startDelay = (dice: number) => (dice || 1) * LUDO_STEP_MS + 80;
const reachOf = ({ pos, targetPos }: ItemEvent, otherwise: number) =>
  targetPos === undefined ? otherwise : (targetPos - pos + TRACK_SQUARES) % TRACK_SQUARES;

/** How long a token that is hit by a rocket stays in its place, until the rocket has arrived. */
export function rocketHold(match: LudoMatch, userId: string, token: number): number {
  const event = match.lastItemEvent;
  if (event?.type !== 'rocket' || event.blocked) return 0;
  if (event.targetUserId !== userId || event.targetTokenIndex !== token) return 0;
  if (serverNow() - event.at > FRESH_MS) return 0;
  return startDelay(match.lastDiceValue ?? 1) + CELL_MS * reachOf(event, 0);
}

interface RocketFlightProps {
  event?: ItemEvent;
  lastDice: number;
  cell: number;
  playSound: (sound: string) => void;
}

/** Shows a rocket that flies along the track from the square where it was picked up. Other items only play a sound. */
export function RocketFlight({ event, lastDice, cell, playSound }: RocketFlightProps) {
  const handledAt = useRef(event?.at);
  const timers = useRef<ReturnType<typeof setTimeout>[]>([]);
  const [isVisible, setVisible] = useState(false);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const angle = useSharedValue(0);
  const scale = useSharedValue(1);

  const stop = () => {
    for (const timer of timers.current) clearTimeout(timer);
    timers.current = [];
  };
  const fly = useEvent((flight: ItemEvent) => {
    const reach = reachOf(flight, USUAL_REACH);
    const way = Array.from(
      { length: reach + 1 },
      (_, i) => LUDO_TRACK_CELLS[(flight.pos + i) % TRACK_SQUARES]!,
    );
    const delay = startDelay(lastDice);
    const along = (axis: 0 | 1) =>
      way.slice(1).map((to) => withTiming(to[axis] * cell, { duration: CELL_MS, easing: Easing.linear }));
    const angles = way.slice(1).map(([column, row], i) => {
      const [fromColumn, fromRow] = way[i]!;
      // In its picture, the rocket points to the upper right.
      return (Math.atan2(row - fromRow, column - fromColumn) * 180) / Math.PI + 45;
    });
    const [column, row] = way[0]!;
    x.set(column * cell);
    y.set(row * cell);
    scale.set(1);
    angle.set(angles[0] ?? 45);
    if (reach > 0) {
      x.set(withDelay(delay, withSequence(...along(0))));
      y.set(withDelay(delay, withSequence(...along(1))));
      angle.set(
        withDelay(
          delay,
          withSequence(
            ...angles.map((to) =>
              withSequence(withTiming(to, { duration: 60 }), withDelay(50, withTiming(to, { duration: 0 }))),
            ),
          ),
        ),
      );
    }
    const arrival = delay + CELL_MS * reach;
    scale.set(
      withDelay(arrival, withSequence(withTiming(1.8, { duration: 120 }), withTiming(0, { duration: 160 }))),
    );
    timers.current = [
      setTimeout(() => {
        setVisible(true);
        playSound('rocket');
      }, delay),
      setTimeout(() => {
        setVisible(false);
        if (flight.targetPos !== undefined && !flight.blocked) playSound('capture');
      }, arrival + 300),
    ];
  });

  useEffect(() => {
    if (!event || event.at === handledAt.current) return;
    handledAt.current = event.at;
    stop();
    setVisible(false);
    if (event.type === 'rocket') fly(event);
    else playSound('item');
  });
  useEffect(() => {
    const running = timers;
    return () => {
      for (const timer of running.current) clearTimeout(timer);
    };
  }, []);

  const motion = useAnimatedStyle(() => ({
    transform: [
      { translateX: x.get() },
      { translateY: y.get() },
      { rotate: `${angle.get()}deg` },
      { scale: scale.get() },
    ],
  }));
  if (!isVisible) return null;
  return (
    <Animated.View style={[styles.rocket, { width: cell, height: cell }, motion]}>
      <AssetImage uri={ITEM_ASSETS.rocket} width={cell} height={cell} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  rocket: { position: 'absolute', left: 0, top: 0, zIndex: 20, pointerEvents: 'none' },
});
