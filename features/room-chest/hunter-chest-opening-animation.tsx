/*
 * Plays the opening of the chest over the room and then reports that it is finished. The event in
 * the hunter store becomes an outcome, which decides the banner, the sound, the haptics and
 * whether coins fly. Two clocks start at mounting: `useEntrance` drives the visual entrance, while
 * timers in the component drive the reveal, the counting and the end. Both rely on the same
 * constants, so a change to one time must keep their order. The parent has to unmount the
 * component in `onDismiss`, because unmounting is what stops the remaining timers after a tap.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { ParticleBurst } from '@/features/minigames/round-decor';
import { useGameHaptics } from '@/features/minigames/use-game-haptics';
import { useHunterStore } from '@/features/rooms/hunter';
import { useChestSounds } from '@/features/voice/use-chest-sounds';
import { formatNumber } from '@/lib/formatters';
import { t } from '@/lib/i18n/i18n';
import { announce } from '@/lib/platform/screen-reader';
import { useEvent } from '@/lib/use-event';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import { Pressable } from '@/ui/pressable';
import { spacing } from '@/ui/theme';
import { countUp, outcomeOf } from './opening/chest-outcome';
import { CoinFlight } from './opening/coin-flight';
import { OutcomeBanner } from './opening/outcome-banner';

const CHEST = 'gifts/animations/gift_treasure_chest_purple';
// Times after the start: the lid opens, the banner appears, the reward begins to count up, and the animation ends.
const REVEAL_MS = 1_300;
const BANNER_MS = 1_750;
/**
 * The first step comes 30 ms later, when the banner has already begun to fade in.
 */
const COUNT_START_MS = 1_800;
/**
 * This must leave room for the longest count. That is a reward of 39, which grows by 1 in 39 steps
 * and ends at about 2,970 ms.
 */
const END_MS = 5_200;
/** The reward grows this often while it counts up. */
const COUNT_STEP_MS = 30;

/** What screen readers say, by the banner that is shown. */
const ANNOUNCEMENTS = {
  // These are functions, so the text is translated when it is announced and not when the module
  // loads.
  withheld: () => t('rooms:hunter.withheldTitle'),
  notice: () => t('rooms:hunter.openedNotice'),
  reward: (gold: string) => `${t('rooms:hunter.rewardMemberTitle')} ${gold} Gold`,
};

/**
 * Fades in the backdrop and the chest within 250 ms. The chest meanwhile grows from 0.2 to 1.1 in
 * 320 ms and settles at 1 after another 130 ms. The banner is laid out from the start but stays
 * transparent until `BANNER_MS`, then rises by 20 points. The effect does not depend on the
 * reward, so a new reward does not replay the entrance.
 */
function useEntrance() {
  const backdrop = useSharedValue(0);
  const chest = useSharedValue(0);
  const chestSize = useSharedValue(0.2);
  const banner = useSharedValue(0);
  useEffect(() => {
    backdrop.set(withTiming(1, { duration: 250 }));
    chest.set(withTiming(1, { duration: 250 }));
    chestSize.set(
      withSequence(
        withTiming(1.1, { duration: 320, easing: Easing.out(Easing.back(1.6)) }),
        withTiming(1, { duration: 130 }),
      ),
    );
    banner.set(withDelay(BANNER_MS, withTiming(1, { duration: 300, easing: Easing.out(Easing.quad) })));
  }, [backdrop, chest, chestSize, banner]);
  return {
    backdropStyle: useAnimatedStyle(() => ({ opacity: backdrop.get() })),
    chestStyle: useAnimatedStyle(() => ({
      opacity: chest.get(),
      transform: [{ scale: chestSize.get() }],
    })),
    bannerStyle: useAnimatedStyle(() => ({
      opacity: banner.get(),
      transform: [{ translateY: 20 * (1 - banner.get()) }],
    })),
  };
}

/** Opens the room's chest and shows what this user has won. */
export function HunterChestOpeningAnimation({ onDismiss }: { onDismiss: () => void }) {
  // Without an event the outcome is a reward of 0 and the plain notice.
  const outcome = outcomeOf(useHunterStore((s) => s.hunterOpenedEvent));
  const { reward } = outcome;
  const [isRevealed, setRevealed] = useState(false);
  const [amount, setAmount] = useState(0);
  const playSound = useChestSounds();
  const haptics = useGameHaptics();
  const { backdropStyle, chestStyle, bannerStyle } = useEntrance();

  const reveal = useEvent(() => {
    setRevealed(true);
    announce(ANNOUNCEMENTS[outcome.banner](formatNumber(reward)));
    // Haptics and sound follow the reward, not the banner, so a withheld chest with a reward of 0
    // feels and sounds like an empty one.
    haptics.trigger(reward > 0 ? 'super_prize' : 'stop');
    void playSound(reward > 0);
  });
  const end = useEvent(onDismiss);

  // A different reward clears the old timers, resets the display and starts the whole schedule
  // again.
  useEffect(() => {
    setRevealed(false);
    setAmount(0);
    let counting: ReturnType<typeof setInterval> | undefined;
    const count = () => {
      // The running number lives in this variable, because the interval would keep seeing the
      // `amount` of the render that created it.
      let shown = 0;
      counting = setInterval(() => {
        shown = countUp(shown, reward);
        setAmount(shown);
        // `countUp` caps its result at the reward, so the two become equal: 2,345 grows by 117 and
        // reaches the exact sum at step 21.
        if (shown === reward) clearInterval(counting);
      }, COUNT_STEP_MS);
    };
    const timers = [
      setTimeout(reveal, REVEAL_MS),
      setTimeout(() => reward > 0 && count(), COUNT_START_MS),
      setTimeout(end, END_MS),
    ];
    return () => {
      for (const timer of timers) clearTimeout(timer);
      // `counting` is still undefined if the count has not begun, and clearing that does nothing.
      clearInterval(counting);
    };
  }, [reward]);

  // Touches beside the 320 by 420 area reach the room below, since neither the overlay nor the
  // backdrop takes them. `CoinFlight` is mounted at the reveal because its flight starts on
  // mounting.
  return (
    <View style={styles.overlay}>
      <Animated.View style={[styles.backdrop, backdropStyle]} />
      <Pressable isPlain accessibilityLabel="Dismiss chest reward" onPress={onDismiss} style={styles.area}>
        <Animated.View style={[styles.chest, chestStyle]}>
          <ZefaAnimation assetId={CHEST} format="vap" loop={false} autoPlay muted style={styles.film} />
        </Animated.View>
        <Animated.View style={bannerStyle}>
          <OutcomeBanner outcome={outcome} amount={amount} />
        </Animated.View>
        <View style={styles.burst}>
          <ParticleBurst active={isRevealed} count={32} />
        </View>
        {isRevealed && reward > 0 && <CoinFlight />}
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: {
    position: 'absolute',
    inset: 0,
    zIndex: 999,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  backdrop: {
    position: 'absolute',
    inset: 0,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
    pointerEvents: 'none',
  },
  area: { width: 320, height: 420, alignItems: 'center', gap: spacing.md },
  chest: { width: 320, height: 257 },
  film: { width: '100%', height: '100%' },
  burst: { position: 'absolute', top: 10, left: 40, width: 240, height: 240, pointerEvents: 'none' },
});
