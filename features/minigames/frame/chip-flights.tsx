// Animates chips from the tray to the tiles on which the player bets.
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { ChipArt, type ChipColors } from '../decor/bet-chips';

interface Point {
  x: number;
  y: number;
}

interface Flight {
  id: number;
  from: Point;
  to: Point;
  colors: ChipColors;
}

const FLIGHT_TIMING = { duration: 360, easing: Easing.out(Easing.cubic) };
const MAX_IN_THE_AIR = 12;

export function useChipFlights(size: number) {
  const [flights, setFlights] = useState<Flight[]>([]);
  const land = (id: number) => setFlights((all) => all.filter((flight) => flight.id !== id));
  return {
    fly: (colors: ChipColors, from: Point, targets: Point[]) =>
      setFlights((all) => {
        // Ids grow along the list, so the last one is the highest. After a last id of 4, three
        // targets get 5, 6 and 7. An empty list starts again at 1.
        const nextId = (all.at(-1)?.id ?? 0) + 1;
        const added = targets.map((to, place) => ({ id: nextId + place, from, to, colors }));
        // Beyond 12 chips the oldest are dropped in mid-flight.
        return [...all, ...added].slice(-MAX_IN_THE_AIR);
      }),
    chips: flights.map((flight) => (
      <FlyingChip key={flight.id} size={size} {...flight} onLand={() => land(flight.id)} />
    )),
  };
}

function FlyingChip({ size, from, to, colors, onLand }: Flight & { size: number; onLand: () => void }) {
  const progress = useSharedValue(0);
  // Keeps the first callback, because a new one would restart the animation.
  const [land] = useState(() => onLand);
  useEffect(() => {
    progress.set(
      withTiming(1, FLIGHT_TIMING, () => {
        'worklet';
        // The animation's callback runs on the UI thread, but removing the chip changes React
        // state, which has to happen on the JS thread.
        scheduleOnRN(land);
      }),
    );
  }, [land, progress]);
  const position = useAnimatedStyle(() => {
    // For a chip of 40 points the arc peaks at 44 points halfway and is 0 at both ends.
    const done = progress.get();
    // The chip flies in an arc.
    const lift = Math.sin(Math.PI * done) * size * 1.1;
    // Opacity stays at 1 for the first 80% of the way, is 0.5 at 90% and 0 on landing. Subtracting
    // half the size puts the chip's centre, not its corner, on the points.
    return {
      opacity: Math.min(1, (1 - done) * 5),
      transform: [
        { translateX: from.x + (to.x - from.x) * done - size / 2 },
        { translateY: from.y + (to.y - from.y) * done - lift - size / 2 },
        { scale: 1.15 - 0.45 * done },
        { rotate: `${300 * done}deg` },
      ],
    };
  });
  return (
    <Animated.View style={[styles.chip, position]}>
      <ChipArt size={size} colors={colors} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ chip: { position: 'absolute', left: 0, top: 0, pointerEvents: 'none' } });
