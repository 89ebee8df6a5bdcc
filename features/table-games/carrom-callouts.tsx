import { type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { leftToRight } from '@/ui/identity/left-to-right';
import { inPlainWeight } from '@/ui/text';

export interface Callout {
  text: string;
  color: string;
  /** Position in the layer. The text is centred on `x`. */
  x: number;
  y: number;
  big?: boolean;
}

export interface CalloutsHandle {
  push: (callout: Callout) => void;
  clear: () => void;
}

/** How many earlier texts stay when a new one appears. */
const MAX_OLDER = 5;
type Timers = Map<number, ReturnType<typeof setTimeout>>;

function stopAll(timers: Timers): void {
  for (const timer of timers.values()) clearTimeout(timer);
  timers.clear();
}

/** Long texts are smaller, and the longest wrap to two lines. */
const sizeOf = (text: string) => Math.max(15, Math.min(26, 340 / text.length));

const durationOf = (big?: boolean) => (big ? 2_100 : 1_500);

/** Short texts that float up over the board, also in other games than Carrom. */
export function CarromCallouts({ ref }: { ref?: Ref<CalloutsHandle> }) {
  const [shown, setShown] = useState<(Callout & { id: number })[]>([]);
  const lastId = useRef(0);
  const timers = useRef<Timers>(new Map());

  useImperativeHandle(
    ref,
    () => ({
      push(callout) {
        lastId.current += 1;
        const id = lastId.current;
        setShown((held) => [...held.slice(-MAX_OLDER), { ...callout, id }]);
        const remove = () => {
          timers.current.delete(id);
          setShown((held) => held.filter((one) => one.id !== id));
        };
        timers.current.set(id, setTimeout(remove, durationOf(callout.big)));
      },
      clear() {
        stopAll(timers.current);
        setShown([]);
      },
    }),
    [],
  );
  useEffect(() => {
    const running = timers.current;
    return () => stopAll(running);
  }, []);

  return (
    <View style={[styles.layer, leftToRight]}>
      {shown.map((callout) => (
        <FloatingText key={callout.id} {...callout} />
      ))}
    </View>
  );
}

function FloatingText({ text, color, x, y, big = false }: Callout) {
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.set(withTiming(1, { duration: durationOf(big), easing: Easing.out(Easing.cubic) }));
  }, [progress, big]);
  const motion = useAnimatedStyle(() => {
    const p = progress.get();
    return {
      opacity: p < 0.65 ? 1 : 1 - (p - 0.65) / 0.35,
      transform: [
        { translateY: -(big ? 18 : 46) * p },
        { scale: p < 0.12 ? 0.6 + (p / 0.12) * 0.55 : 1.15 - Math.min(0.15, (p - 0.12) * 0.4) },
      ],
    };
  });
  const place = big ? { left: x - 130, top: y - 16 } : { left: x - 60, top: y - 12 };
  return (
    <Animated.Text
      numberOfLines={big ? 2 : 1}
      adjustsFontSizeToFit
      style={[
        inPlainWeight(styles.text),
        big ? [styles.big, { fontSize: sizeOf(text) }] : styles.small,
        place,
        { color },
        motion,
      ]}
    >
      {text}
    </Animated.Text>
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  text: {
    position: 'absolute',
    fontWeight: '900',
    textAlign: 'center',
    textShadowColor: 'rgba(0, 0, 0, 0.75)',
    textShadowOffset: { width: 0, height: 2 },
    textShadowRadius: 4,
  },
  small: { width: 120, fontSize: 20 },
  big: { width: 260, letterSpacing: 0.8, zIndex: 1 },
});
