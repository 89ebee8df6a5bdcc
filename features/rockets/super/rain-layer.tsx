/*
 * Runs one rain of ten seconds: it lays out the bags, counts down, and shows the bags caught and
 * the gold won. A tap goes from the bag through this layer to the parent's onGrab, and the new
 * totals come back as props. The layer itself only adds the haptic tap and the pulse of the
 * counter. Both the countdown and the close button end the rain through onEnd.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
} from 'react-native-reanimated';
import { useSecondsLeft } from '@/hooks/use-seconds-left';
import { formatNumber } from '@/lib/formatters';
import { tapFirmly } from '@/lib/platform/haptics';
import { serverNow } from '@/lib/time/server-clock';
import { useEvent } from '@/lib/use-event';
import { CurrencyIcon } from '@/ui/currency-icon';
import { CloseButton } from '@/ui/primitives/close-button';
import { SETTLING, springOf } from '@/ui/spring';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { FallingBag } from './falling-bag';
import { makeBags } from './rain';

/**
 * Belongs with the times in makeBags: delays stay below 6,200 ms, so even the last bag has more
 * than 3.8 seconds of the rain left when it starts.
 */
const RAIN_MS = 10_000;

interface RainLayerProps {
  grabbed: number;
  won: number;
  /** Returns false if the bag was caught before. */
  onGrab: (bagId: number) => boolean;
  onEnd: () => void;
}

export function RainLayer({ grabbed, won, onGrab, onEnd }: RainLayerProps) {
  const { width, height } = useWindowDimensions();
  // Made once, on mount. Each catch renders this layer again, and new bags would then jump to
  // other random places.
  const [bags] = useState(() => makeBags(width));
  // Keeps the first height, because a new one would make every bag start its delay and fall again.
  const [screenHeight] = useState(height);
  // A fixed moment, so later renders don't push the end back.
  const [endsAt] = useState(() => serverNow() + RAIN_MS);
  const secondsLeft = useSecondsLeft(endsAt, onEnd);
  const pulse = useSharedValue(1);
  const beat = useAnimatedStyle(() => ({ transform: [{ scale: pulse.get() }] }));
  // The bags are memoised, so a handler with a new identity on each render would draw them all
  // again.
  const handleTapBag = useEvent((bagId: number) => {
    // A bag caught before gives no second haptic tap or pulse.
    if (!onGrab(bagId)) return;
    tapFirmly();
    // springOf is spread last, so its values win over equal names in SETTLING. The way back to 1
    // starts when the first spring has finished.
    pulse.set(withSequence(withSpring(1.35, { ...SETTLING, ...springOf(4) }), withSpring(1, springOf(6))));
  });
  return (
    <View style={StyleSheet.absoluteFill}>
      {bags.map((bag) => (
        <FallingBag key={bag.id} bag={bag} screenHeight={screenHeight} onCatch={handleTapBag} />
      ))}
      <View style={styles.top}>
        <View style={styles.pill}>
          <Text style={styles.text}>{`⏱️ ${secondsLeft}s`}</Text>
        </View>
        <Animated.View style={[styles.pill, beat]}>
          <Text style={styles.text}>{`🧧 Grabbed: ${grabbed}`}</Text>
        </Animated.View>
        <CloseButton accessibilityLabel="End the rain" onPress={onEnd} style={styles.close} />
      </View>
      {won > 0 && (
        <View style={[styles.pill, styles.won]}>
          <CurrencyIcon type="gold" amount={won} size={15} />
          <Text style={[styles.text, styles.gold]}>{`+${formatNumber(won)} Gold Won`}</Text>
        </View>
      )}
    </View>
  );
}

/**
 * The top bar and its pills let touches through, so a bag behind them can still be caught; the
 * close button takes its own.
 */
const styles = StyleSheet.create({
  top: {
    position: 'absolute',
    top: 54,
    start: 16,
    end: 16,
    flexDirection: 'row',
    alignItems: 'center',
    // Leaves room for the counter, which grows for a moment with every caught bag.
    gap: 22,
    pointerEvents: 'box-none',
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 211, 78, 0.5)',
    backgroundColor: 'rgba(30, 8, 66, 0.88)',
    pointerEvents: 'none',
  },
  text: {
    fontSize: 15,
    lineHeight: 20,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
    color: hues.white,
  },
  close: { marginStart: 'auto', backgroundColor: 'rgba(30, 8, 66, 0.88)' },
  won: { position: 'absolute', bottom: 50, alignSelf: 'center' },
  gold: { color: hues.gold[400] },
});
