import { Image } from 'expo-image';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { HUNTER_ASSETS } from '../hunter-assets';

const COUNT = 16;
/** Long enough for all coins, which start one after the other. */
const FLIGHT_MS = 1_100;
/** How long the coins wait, because the lid opens first. */
const LATE_MS = 60;
/** How long one coin flies. */
const COIN_MS = 850;

interface Coin {
  /** The path, in points: how far the coin moves sideways, and how strongly it rises and falls. */
  dx: number;
  rise: number;
  fall: number;
  /** In milliseconds. */
  delay: number;
  spin: 1 | -1;
}

const COINS = Array.from({ length: COUNT }, (_, i): Coin => {
  const isEven = i % 2 === 0;
  return {
    dx: ((2 * i) / (COUNT - 1) - 1) * 120 + (isEven ? 10 : -10),
    rise: 110 + ((37 * i) % 70),
    fall: 40 + ((53 * i) % 60),
    delay: 45 * (i % 5),
    spin: isEven ? 1 : -1,
  };
});

/** All coins share one progress from 0 to 1, and each has its own path. */
function FlyingCoin({ coin, progress }: { coin: Coin; progress: SharedValue<number> }) {
  const { dx, rise, fall, delay, spin } = coin;
  const flight = useAnimatedStyle(() => {
    const p = Math.min(1, Math.max(0, (FLIGHT_MS * progress.get() - delay) / COIN_MS));
    const opacity = p === 0 ? 0 : p < 0.1 ? p / 0.1 : p > 0.85 ? (1 - p) / 0.15 : 1;
    return {
      opacity,
      transform: [
        { translateX: dx * p },
        { translateY: -4 * rise * p * (1 - p) + 2 * fall * p * p - 25 },
        { rotate: `${spin * 540 * p}deg` },
        { scale: 0.6 + 0.5 * (1 - Math.abs(0.5 - p)) },
      ],
    };
  });
  return (
    <Animated.View style={[styles.holder, flight]}>
      <Image source={HUNTER_ASSETS.coin} style={styles.coin} />
    </Animated.View>
  );
}

/** Gold coins that fly out of the chest. */
export function CoinFlight() {
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.set(withDelay(LATE_MS, withTiming(1, { duration: FLIGHT_MS, easing: Easing.linear })));
  }, [progress]);
  return (
    <View style={styles.stage}>
      {COINS.map((coin) => (
        <FlyingCoin key={coin.dx} coin={coin} progress={progress} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  stage: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  holder: {
    position: 'absolute',
    left: '50%',
    top: '50%',
    width: 28,
    height: 28,
    marginLeft: -14,
    marginTop: -14,
    alignItems: 'center',
    justifyContent: 'center',
  },
  coin: { width: 24, height: 24 },
});
