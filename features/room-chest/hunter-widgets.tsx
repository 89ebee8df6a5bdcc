// The chest on the room screen.

import { memo, useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { registerActiveAnimation } from '@/lib/app-activity';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { scaledLength, useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { useActive } from '@/ui/use-active';
import { variantOf } from './countdown/chest-countdown';
import { useChestCountdown } from './countdown/use-chest-countdown';
import { HunterChestArt } from './hunter-chest-art';

/**
 * Lengths go through `px` and the font size through `font`, so a fixed number added here would not
 * follow the scale. The holders leave room around the art, for example 58 for an art of 56 in the
 * carousel. The negative margin pulls the badge 4 units up over the chest.
 */
export const createHunterChestStyles = perScale((px, font) =>
  StyleSheet.create({
    slide: { width: px(64), alignItems: 'center' },
    slideHolder: { width: px(58), height: px(58), alignItems: 'center', justifyContent: 'center' },
    button: { position: 'absolute', right: px(12), zIndex: 150, pointerEvents: 'box-none' },
    buttonTouch: { width: px(60), alignItems: 'center' },
    buttonHolder: { width: px(52), height: px(48), alignItems: 'center', justifyContent: 'center' },
    badge: {
      minWidth: px(42),
      marginTop: px(-4),
      paddingHorizontal: px(6),
      paddingVertical: px(1),
      alignItems: 'center',
      borderRadius: px(20),
      borderWidth: 1,
      boxShadow: '0px 1px 3px rgba(0, 0, 0, 0.4)',
    },
    badgeText: { fontFamily: fonts.displayBold, fontSize: font(10, 10), lineHeight: px(14) },
  }),
);

/**
 * Colours and fonts do not depend on the scale, so one sheet is enough. The badge builds the keys
 * from the state, such as `ready` and `readyText`, so a renamed or new state needs both entries.
 */
const stateStyles = StyleSheet.create({
  waiting: { backgroundColor: 'rgba(39, 39, 42, 0.9)', borderColor: '#A1A1AA' },
  waitingText: { fontFamily: fonts.displaySemiBold, color: '#E4E4E7' },
  counting: { backgroundColor: 'rgba(20, 83, 45, 0.9)', borderColor: hues.green[400] },
  countingText: { color: hues.white },
  ready: { backgroundColor: hues.amber[500], borderColor: hues.amber[200] },
  readyText: { fontFamily: fonts.displayExtraBold, color: hues.black },
});

/**
 * The scale is returned as well, because `HunterChestArt` takes its size as a number and not from
 * the styles.
 */
const useStyles = () => {
  const { scale } = useScale();
  return { scale, styles: createHunterChestStyles(scale) };
};

/** The time left, "READY", or the number of occupied seats while the chest waits for more. */
export const HunterCountdownBadge = memo(function HunterCountdownBadge() {
  const { t } = useTranslation('rooms');
  const { styles } = useStyles();
  const { state, formatted, seatProgress } = useChestCountdown();
  // This return has to stay below the hooks. It also narrows `state` to the three values for which
  // a text and styles exist.
  if (state === 'off' || state === 'done') return null;
  const text = { waiting: seatProgress, ready: t('hunter.badgeReady'), counting: formatted }[state];
  return (
    <View style={[styles.badge, stateStyles[state]]}>
      <Text numberOfLines={1} style={[styles.badgeText, stateStyles[`${state}Text`]]}>
        {text}
      </Text>
    </View>
  );
});

/**
 * One beat lasts 600 ms, so a full pulse of growing and shrinking takes 1,200 ms.
 */
const BEAT = { duration: 600, easing: Easing.inOut(Easing.ease) };

/** A style that makes the chest pulse. `label` names the animation for `registerActiveAnimation`. */
function usePulse(isPulsing: boolean, label: string) {
  const size = useSharedValue(1);
  useEffect(() => {
    if (!isPulsing) return;
    // The -1 repeats the pulse without end, so it runs until the cleanup cancels it.
    size.set(withRepeat(withSequence(withTiming(1.12, BEAT), withTiming(1, BEAT)), -1));
    const release = registerActiveAnimation(label);
    return () => {
      // The registration lasts exactly as long as the pulse, so every start needs this release.
      release();
      cancelAnimation(size);
      // Cancelling leaves the chest at the size it has just reached, for example 1.07, so it is
      // put back to 1.
      size.set(1);
    };
  }, [isPulsing, label, size]);
  return useAnimatedStyle(() => ({ transform: [{ scale: size.get() }] }));
}

/** The chest in the room's carousel. The carousel handles the taps. */
export const HunterCarouselSlide = memo(function HunterCarouselSlide() {
  const { scale, styles } = useStyles();
  const { state } = useChestCountdown();
  const isActive = useActive();
  // The pulse needs both a ready chest and a true `useActive`. When either ends, the cleanup in
  // `usePulse` stops it.
  const pulse = usePulse(state === 'ready' && isActive, 'HunterCarouselSlide:glow');
  return (
    <View style={styles.slide}>
      <Animated.View style={[styles.slideHolder, pulse]}>
        <HunterChestArt variant={variantOf(state)} size={scaledLength(56, scale)} />
      </Animated.View>
      <HunterCountdownBadge />
    </View>
  );
});

interface HunterChestButtonProps {
  /** Distance from the lower edge of the parent. */
  bottomOffset: number;
  /**
   * The button stays mounted while hidden but draws nothing, so its hooks go on running.
   */
  hidden?: boolean;
  onPress: () => void;
}

/** The chest as a button of its own, for rooms without a carousel. */
export const HunterChestButton = memo(function HunterChestButton({
  bottomOffset,
  hidden = false,
  onPress,
}: HunterChestButtonProps) {
  const { t } = useTranslation('rooms');
  const { scale, styles } = useStyles();
  const { state } = useChestCountdown();
  const isActive = useActive();
  // `hidden` counts here too, because the hook runs before the return below. Without it, the
  // endless pulse would go on for a chest that is not drawn.
  const pulse = usePulse(state === 'ready' && !hidden && isActive, 'HunterChestButton:glow');
  // After the last chest, in state `done`, the button remains and can be tapped, while its badge
  // disappears.
  if (state === 'off' || hidden) return null;
  // `bottomOffset` is used as given and not multiplied by the scale, so the caller passes a final
  // length.
  return (
    <View style={[styles.button, { bottom: bottomOffset }]}>
      <Pressable
        accessibilityLabel={t('hunter.buttonLabel')}
        onPress={onPress}
        style={styles.buttonTouch}
        pressedOpacity={0.85}
      >
        <Animated.View style={[styles.buttonHolder, pulse]}>
          <HunterChestArt variant={variantOf(state)} size={scaledLength(48, scale)} />
        </Animated.View>
        <HunterCountdownBadge />
      </Pressable>
    </View>
  );
});
