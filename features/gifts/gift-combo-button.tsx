// The button for sending the last gift again with each tap.

import { useQueryClient } from '@tanstack/react-query';
import { LinearGradient } from 'expo-linear-gradient';
import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { isLowEndDevice } from '@/lib/animation-slots';
import { onAppStateChange } from '@/lib/platform/app-state';
import { tapLightly } from '@/lib/platform/haptics';
import { useEvent } from '@/lib/use-event';
import type { GiftComboSeed, LuckyGiftResult } from '@/shared/wire/gift';
import { AssetImage } from '@/ui/media/asset-image';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { COMBO_IDLE_MS, ComboBatchBuffer } from './combo/combo-batch-buffer';
import { playComboChime, releaseComboChime } from './combo/combo-chime';
import { ComboParticles } from './combo/combo-particles';
import { getComboTierColors, isComboMilestone } from './combo/combo-rules';

/** This shows the remaining time, so it also runs with reduced motion. */
const COUNTDOWN = { duration: COMBO_IDLE_MS, easing: Easing.linear, reduceMotion: ReduceMotion.Never };
/**
 * Shared by the ring and the disc, so that their colours run in the same direction.
 */
const DIAGONAL = { start: { x: 0, y: 0 }, end: { x: 1, y: 1 } };

/**
 * Starts from the current value, so a tap during a beat does not make the size jump. It always
 * ends at 1.
 */
const beat = (value: SharedValue<number>, to: number, upMs: number, downMs: number) =>
  value.set(withSequence(withTiming(to, { duration: upMs }), withTiming(1, { duration: downMs })));

/**
 * A hook, so its calls within the JSX below must stay unconditional.
 */
function useScaling(value: SharedValue<number>) {
  return useAnimatedStyle(() => ({ transform: [{ scale: value.get() }] }));
}

/** The countdown below the button. Calls `onEmpty` unless it is refilled in time. */
function useIdleBar(onEmpty: () => void) {
  // Share of the time that is left, from 1 (full) to 0 (empty).
  const timeLeft = useSharedValue(1);
  // Changes together with `onEmpty`, and the effect below then starts the countdown anew. Callers
  // must therefore pass a function that stays the same between renders, or the bar would never run
  // out while they keep rendering.
  const refill = useCallback(() => {
    // Back to full first, because the animation starts from the current value: a bar at 0.4 would
    // otherwise take the whole time for its remaining 40%.
    timeLeft.set(1);
    timeLeft.set(
      withTiming(0, COUNTDOWN, (isComplete) => {
        'worklet';
        // Refilling or unmounting cancels the running countdown, which also calls back, but with
        // false. Only a countdown that reached zero may end the combo. The callback runs on the UI
        // thread, so `onEmpty` has to be scheduled on the JavaScript thread.
        if (isComplete) scheduleOnRN(onEmpty);
      }),
    );
  }, [timeLeft, onEmpty]);
  useEffect(() => {
    refill();
    return () => cancelAnimation(timeLeft);
  }, [timeLeft, refill]);
  const fill = useAnimatedStyle(() => ({ width: `${timeLeft.get() * 100}%` }));
  return { fill, refill };
}

interface GiftComboButtonProps {
  seed: GiftComboSeed;
  bottom: number;
  right: number;
  /**
   * Called at most once, when the countdown is empty or the buffer reports an error. Unmounting
   * alone does not call it.
   */
  onEnd: () => void;
  onLuckyResult?: (result: LuckyGiftResult) => void;
}

/** Use the seed's id as key, so that the state resets with each combo. */
export function GiftComboButton({ seed, bottom, right, onEnd, onLuckyResult }: GiftComboButtonProps) {
  const queryClient = useQueryClient();
  const styles = getGiftComboStyles(useScale().scale);
  // Starts at 1, so the first tap shows x2.
  const [count, setCount] = useState(1);
  /** Counted in a ref, because several taps can happen before the next render. */
  const taps = useRef(1);
  const [isBursting, setBursting] = useState(false);
  const endBurst = useCallback(() => setBursting(false), []);
  // A ref, because it has to take effect at once, even for a tap before the next render.
  const hasEnded = useRef(false);

  // The countdown and a failed batch can both get here; only the first one tells the parent.
  const end = useEvent(() => {
    if (hasEnded.current) return;
    hasEnded.current = true;
    releaseComboChime();
    onEnd();
  });
  const tellLuck = useEvent((result: LuckyGiftResult) => onLuckyResult?.(result));
  const { fill, refill } = useIdleBar(end);
  // Created once per mounted button, with the seed of the first render. A later seed would be
  // ignored, which is why each combo needs its own key.
  const [buffer] = useState(
    () => new ComboBatchBuffer(seed, queryClient, { onLuckyResult: tellLuck, onError: end }),
  );

  useEffect(() => {
    const endListening = onAppStateChange((state) => {
      // The app may be suspended at any moment after leaving the foreground, so waiting taps are
      // not left to a later time. The combo itself goes on.
      if (state === 'active') return;
      void buffer.flush();
      releaseComboChime();
    });
    return () => {
      endListening();
      // Must come before `destroy`, so that the taps still waiting are handed over first.
      void buffer.flush();
      buffer.destroy();
      releaseComboChime();
    };
  }, [buffer]);

  // Separate values let the button, ring and number beat with different strength. The number lies
  // inside the button, so the scales multiply: 1.18 and 1.35 give at most about 1.59.
  const bump = useSharedValue(1);
  const ringPulse = useSharedValue(1);
  const textPop = useSharedValue(1);

  const tap = () => {
    // The button may still be on screen for a moment after the end. Such a tap must not be counted
    // or reach the buffer.
    if (hasEnded.current) return;
    taps.current += 1;
    const next = taps.current;
    setCount(next);
    // Each tap gives the user the full idle time again.
    refill();
    beat(bump, 1.18, 70, 110);
    beat(ringPulse, 1.08, 80, 120);
    beat(textPop, 1.35, 80, 120);
    // A milestone during a running burst does not restart it, since the state is already true.
    // `endBurst` makes room for the next one.
    if (isComboMilestone(next) && !isLowEndDevice) setBursting(true);
    playComboChime(next);
    tapLightly();
    // The feedback above does not wait for the server. If sending fails, the buffer's `onError`
    // ends the combo.
    buffer.recordTap();
  };

  // Based on the state, not the ref, so that colours and the displayed number always agree.
  const { gradient, text, shadow } = getComboTierColors(count);
  const { gift } = seed;
  return (
    <Animated.View style={[styles.button, { bottom, right }, useScaling(bump)]}>
      <Pressable
        isPlain
        accessibilityLabel={`Combo times ${count}. Tap to send ${gift.name} again`}
        onPress={tap}
        style={styles.touch}
      >
        <View style={styles.circles}>
          <Animated.View
            style={[styles.ring, { boxShadow: `0px 0px 16px ${shadow}` }, useScaling(ringPulse)]}
          >
            <LinearGradient colors={gradient} {...DIAGONAL} style={StyleSheet.absoluteFill} />
          </Animated.View>
          <LinearGradient
            colors={gradient}
            {...DIAGONAL}
            style={[styles.disc, { boxShadow: `0px 0px 12px ${shadow}` }]}
          >
            <View style={styles.inner}>
              <AssetImage uri={gift.iconUrl || gift.animationAssetUrl} {...styles.picture} animated={false} />
              <Animated.View style={useScaling(textPop)}>
                <Text
                  maxFontSizeMultiplier={1.1}
                  style={[styles.count, { color: text, textShadowColor: shadow }]}
                >{`x${count}`}</Text>
              </Animated.View>
            </View>
          </LinearGradient>
          {isBursting && <ComboParticles onDone={endBurst} />}
        </View>
        <View style={styles.track}>
          <Animated.View style={[styles.fill, fill]} />
        </View>
        <Text style={styles.label}>COMBO</Text>
      </Pressable>
    </Animated.View>
  );
}

/**
 * The circles are nested: 84 for the box, 80 for the ring, 72 for the disc and 66 for the dark
 * centre. This leaves 4 of the ring visible around the disc, and a gradient rim of 3 around the
 * centre. Each radius is half its circle's size, so both must change together.
 */
export const getGiftComboStyles = perScale((px, font) =>
  StyleSheet.create({
    // Above the other floating widgets of the room.
    button: { position: 'absolute', zIndex: 950, width: px(84) },
    touch: { alignItems: 'center' },
    circles: { width: px(84), height: px(84), alignItems: 'center', justifyContent: 'center' },
    ring: {
      position: 'absolute',
      width: px(80),
      height: px(80),
      borderRadius: px(40),
      overflow: 'hidden',
      opacity: 0.6,
    },
    disc: {
      width: px(72),
      height: px(72),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: px(36),
    },
    inner: {
      width: px(66),
      height: px(66),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: px(33),
      backgroundColor: 'rgba(24, 8, 40, 0.92)',
    },
    picture: { width: px(30), height: px(30) },
    count: {
      fontSize: font(18),
      lineHeight: font(18) + 4,
      fontWeight: '900',
      textShadowOffset: { width: 0, height: 0 },
      textShadowRadius: 6,
    },
    track: {
      width: px(60),
      height: px(4),
      marginTop: px(3),
      borderRadius: px(2),
      overflow: 'hidden',
      backgroundColor: 'rgba(255, 255, 255, 0.2)',
    },
    fill: { height: '100%', backgroundColor: hues.gold[600] },
    label: {
      marginTop: px(2),
      fontSize: font(10, 8),
      lineHeight: font(10, 8) + 3,
      fontWeight: '900',
      letterSpacing: 1.2,
      color: colors.text.bright,
    },
  }),
);
