/*
 * Draws a gift as an image or emoji with three particles, and moves them through shared values.
 * The gift's name chooses the emojis and the motion, which lists steps for each channel. One
 * effect starts the channels, and the animated styles read them, so the flight needs no further
 * renders. Nothing here reports the end: the overlay around it measures the time itself.
 */
import { Image } from 'expo-image';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  type SharedValue,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
} from 'react-native-reanimated';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { radii, ZefaTokens } from '@/ui/theme';
import { emojiOf, particlesOf } from './gift-emojis';
import { animate, CHANNELS, type Channel, motionOf, STILL } from './gift-motion';

/**
 * The label appears from exactly this total: 50,000 coins show it, 49,999 do not.
 */
const MEGA_GIFT_COINS = 50_000;

interface DrawnGiftProps {
  name: string;
  iconUrl?: string | null;
  coinsSpent: number;
}

function useChannels(name: string): Record<Channel, SharedValue<number>> {
  const { width, height } = useScale();
  const isStill = useReducedMotion();
  // The start values keep everything invisible until the effect runs. A channel that the motion
  // leaves out is not animated: a jet has no particle steps, so its particles stay in the centre
  // and only fade.
  const channels: Record<Channel, SharedValue<number>> = {
    opacity: useSharedValue(0),
    scale: useSharedValue(0.2),
    rotation: useSharedValue(0),
    x: useSharedValue(0),
    y: useSharedValue(0),
    x1: useSharedValue(0),
    y1: useSharedValue(0),
    x2: useSharedValue(0),
    y2: useSharedValue(0),
    y3: useSharedValue(0),
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: one flight for each gift; a turned phone does not repeat it
  useEffect(() => {
    // Size and motion setting are read once, when the flight starts.
    const motion = isStill ? STILL : motionOf(name, width, height);
    for (const channel of CHANNELS) {
      const steps = motion[channel];
      if (steps) channels[channel].set(animate(steps));
    }
    // Stops the running channels before another gift's flight starts, and when the component is
    // removed.
    return () => {
      for (const channel of CHANNELS) cancelAnimation(channels[channel]);
    };
  }, [name]);
  return channels;
}

function Particle({ emoji, size, opacity, x, y }: ParticleProps) {
  // `x` is missing for the third particle, which only moves vertically.
  const place = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateX: x?.get() ?? 0 }, { translateY: y.get() }],
  }));
  return <Animated.Text style={[styles.particle, { fontSize: size }, place]}>{emoji}</Animated.Text>;
}

interface ParticleProps {
  emoji: string;
  size: number;
  opacity: SharedValue<number>;
  x?: SharedValue<number>;
  y: SharedValue<number>;
}

/** The default animation, for gifts without their own, or if that has not loaded in time. */
export function DrawnGift({ name, iconUrl, coinsSpent }: DrawnGiftProps) {
  const { t } = useTranslation('common');
  const { s, fs } = useScale();
  const { opacity, scale, rotation, x, y, x1, y1, x2, y2, y3 } = useChannels(name);
  const [first, second, third] = particlesOf(name);
  // The particles share the gift's opacity, so all of them fade together, but not its scale or
  // rotation.
  const particle = { size: fs(34), opacity };
  // The order matters: moving comes before scaling and rotating, so that distances stay in screen
  // points. After scaling by 2, a shift of 100 would cover 200 points, and after a rotation it
  // would go in a slanted direction.
  const flight = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [
      { translateX: x.get() },
      { translateY: y.get() },
      { scale: scale.get() },
      { rotate: `${rotation.get()}deg` },
    ],
  }));

  // Particles come first, so that the gift is painted over them. An icon address that is missing
  // or does not start with http(s) leads to the emoji.
  return (
    <View style={[styles.stage, { width: s(220), height: s(220) }]}>
      <Particle {...particle} emoji={first} x={x1} y={y1} />
      <Particle {...particle} emoji={second} x={x2} y={y2} />
      <Particle {...particle} emoji={third} y={y3} />
      <Animated.View style={[styles.gift, flight]}>
        {/^https?:/.test(iconUrl ?? '') ? (
          <Image source={iconUrl} style={{ width: s(72), height: s(72) }} contentFit="contain" />
        ) : (
          <Text style={[styles.emoji, { fontSize: fs(88) }]}>{emojiOf(name)}</Text>
        )}
        {coinsSpent >= MEGA_GIFT_COINS && (
          <Text style={[styles.mega, { fontSize: fs(11, 8) }]}>⭐ {t('megaGift')}</Text>
        )}
      </Animated.View>
    </View>
  );
}

/**
 * The particles are positioned absolutely but without offsets, so the stage still centres them,
 * and they take no room from the gift.
 */
const styles = StyleSheet.create({
  stage: { alignItems: 'center', justifyContent: 'center' },
  gift: { alignItems: 'center' },
  particle: { position: 'absolute' },
  emoji: {
    textShadowColor: 'rgba(250, 204, 21, 0.75)',
    textShadowRadius: 18,
    textShadowOffset: { width: 0, height: 0 },
  },
  mega: {
    marginTop: 4,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderRadius: radii.pill,
    overflow: 'hidden',
    backgroundColor: 'rgba(250, 204, 21, 0.22)',
    color: ZefaTokens.colors.gold,
    fontWeight: '800',
  },
});
