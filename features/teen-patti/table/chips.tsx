/*
 * Draws the chips in the pot, and throws chips there from a player's seat when that player's total
 * bet rises. The pile depends on a count alone. `ThrownChips` compares each new set of bets with
 * the previous one and adds three chips to its state for each raise; every `ThrownChip` then runs
 * its own animation and asks to be removed at the end.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Ellipse, G, Path } from 'react-native-svg';
import { scheduleOnRN } from 'react-native-worklets';
import { useAppActiveStore } from '@/lib/app-activity';
import { useEvent } from '@/lib/use-event';

/**
 * Light top and dark side of a chip. Both the stack number, 0 to 3, and the index within a thrown
 * bet select from this list.
 */
const PAINTS = [
  ['#E23B4E', '#8E1230'],
  ['#F2B632', '#9A5B0A'],
  ['#3F7BF0', '#153A94'],
  ['#35B57A', '#0B5D3C'],
] as const;
/**
 * With a stake of 10, a pot of 10 gives 2 + round(2.6) = 5 chips. A pot of 310 would give 2 + 13 =
 * 15, which is cut to this maximum.
 */
const MAX_CHIPS = 14;
/**
 * The centres are at x = 18, 45, 72 and 99. Odd stacks stand 7 lower, and so in front.
 */
const STACKS = [0, 1, 2, 3].map((i) => ({ x: 18 + i * 27, y: i % 2 ? 46 : 39 }));

/** A single chip, seen from the side. */
const Chip = ({ x, y, paint: [light, dark] }: { x: number; y: number; paint: readonly [string, string] }) => (
  <G>
    <Path d={`M${x - 14} ${y}v4a14 7 0 0 0 28 0v-4z`} fill={dark} />
    <Ellipse cx={x} cy={y} rx={14} ry={7} fill={light} />
    <Ellipse
      cx={x}
      cy={y}
      rx={11.6}
      ry={5.6}
      fill="none"
      stroke="#FFFFFF"
      strokeWidth={2}
      strokeDasharray="5 4.4"
    />
    <Ellipse cx={x} cy={y} rx={7.6} ry={3.5} fill={dark} fillOpacity={0.55} />
  </G>
);

/** The number of chips grows logarithmically with the pot. */
export const chipCount = (pot: number, stake: number): number =>
  pot > 0 ? Math.min(MAX_CHIPS, 2 + Math.round(Math.log2(1 + pot / Math.max(1, stake)) * 2.6)) : 0;

export function PotChips({ count }: { count: number }) {
  const chips = Array.from({ length: count }, (_, i) => {
    // The two middle stacks are filled first: of six chips, the last two form the second level of
    // stacks 1 and 2. The sorting then puts rear stacks before front ones and low chips before
    // high ones, because SVG paints later elements on top.
    const stack = [1, 2, 0, 3][i % 4]!;
    return { stack, level: Math.floor(i / 4) };
  }).sort((a, b) => STACKS[a.stack]!.y - STACKS[b.stack]!.y || a.level - b.level);
  return (
    <Svg width={118} height={58} viewBox="0 0 118 58">
      <Ellipse cx={59} cy={49} rx={56} ry={9} fill="#000000" fillOpacity={0.3} />
      {chips.map(({ stack, level }) => {
        const { x, y } = STACKS[stack]!;
        return <Chip key={`${stack}:${level}`} x={x} y={y - level * 5} paint={PAINTS[stack]!} />;
      })}
    </Svg>
  );
}

/** The distance from the pot to a player. */
interface Offset {
  x: number;
  y: number;
}

interface Throw {
  id: number;
  from: Offset;
  /** Which of the chips of one bet it is. */
  index: number;
}

interface ThrownChipsProps {
  /** Total bet of each player. */
  bets: Record<string, number>;
  offsetOf: (userId: string) => Offset;
}

const CHIPS_PER_BET = 3;

/** Throws chips into the middle when a player bets. */
export function ThrownChips({ bets, offsetOf }: ThrownChipsProps) {
  const start = useEvent(offsetOf);
  // Starts with the bets at mounting, so those already made throw nothing.
  const known = useRef(bets);
  const lastId = useRef(0);
  const [thrown, setThrown] = useState<Throw[]>([]);
  useEffect(() => {
    const before = known.current;
    known.current = bets;
    // A player who is new in the list throws nothing, nor does one whose total has fallen.
    const betters = Object.keys(bets).filter((id) => id in before && bets[id]! > before[id]!);
    // On a locked phone, the chips would wait, and all fly at the user's return.
    if (betters.length === 0 || !useAppActiveStore.getState().active) return;
    const chips = betters.flatMap((id) =>
      Array.from({ length: CHIPS_PER_BET }, (_, index) => ({ id: ++lastId.current, from: start(id), index })),
    );
    setThrown((held) => [...held, ...chips]);
  }, [bets]);
  const drop = (id: number) => setThrown((held) => held.filter((chip) => chip.id !== id));
  return thrown.map((chip) => <ThrownChip key={chip.id} {...chip} onDone={drop} />);
}

function ThrownChip({ id, from, index, onDone }: Throw & { onDone: (id: number) => void }) {
  const progress = useSharedValue(0);
  useEffect(() => {
    // The callback runs on the UI thread, so the state change has to be scheduled on the React
    // Native thread. An interrupted animation doesn't report itself as done.
    const motion = withTiming(1, { duration: 430, easing: Easing.out(Easing.cubic) }, (isComplete) => {
      if (isComplete) scheduleOnRN(onDone, id);
    });
    progress.set(withDelay(index * 55, motion));
  }, [progress, id, index, onDone]);
  // From t = 0 at the seat to t = 1 at the pot, the sine adds an arc that is 44 high halfway. The
  // three chips land at -16, 0 and 16.
  const motion = useAnimatedStyle(() => {
    const t = progress.get();
    return {
      opacity: t === 0 ? 0 : 1,
      transform: [
        { translateX: from.x * (1 - t) + (index - 1) * 16 * t },
        { translateY: from.y * (1 - t) - Math.sin(Math.PI * t) * 44 },
        { rotate: `${(1 - t) * 200}deg` },
      ],
    };
  });
  return (
    <Animated.View style={[styles.thrown, motion]}>
      <Svg width={30} height={20} viewBox="0 0 30 20">
        <Chip x={15} y={8} paint={PAINTS[index]!} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ thrown: { position: 'absolute', pointerEvents: 'none' } });
