/*
 * Covers the screen with a card for a win, while the amount counts up and gems fly out from behind
 * the card to its edges. The tier picks the title, colours and icon, and a tier without a look
 * shows nothing. The count runs on a timer that ends at the exact amount. A tap anywhere calls
 * `onDone`, even while the count is still running, so the parent decides when the banner goes
 * away.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';
import { formatNumber } from '@/lib/formatters';
import { useEvent } from '@/lib/use-event';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon, type IconName } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { GemPicture } from '../board/gem';
import type { Win } from '../play/use-gem-spins';

/**
 * At most 30 ticks of 50 ms, so a count takes 1.5 seconds at the longest.
 */
const TICKS = 30;
const TICK_MS = 50;

interface Look {
  title: string;
  colors: string[];
  border: string;
  icon: IconName;
}

/**
 * Has no entry for the tier `none`. Because the keys are plain strings, the compiler won't report
 * a tier that is missing here, and its banner would stay empty.
 */
const LOOKS: Record<string, Look> = {
  nice: {
    title: 'NICE WIN',
    colors: ['#1e3a8a', hues.blue[600], '#1d4ed8'],
    border: hues.blue[400],
    icon: 'sparkles',
  },
  great: {
    title: 'GREAT WIN',
    colors: ['#064e3b', hues.emerald[600], '#047857'],
    border: hues.emerald[400],
    icon: 'trophy',
  },
  super: {
    title: 'SUPER PRIZE',
    colors: ['#7f1d1d', hues.red[600], '#b91c1c'],
    border: hues.red[400],
    icon: 'flame',
  },
  mega: {
    title: 'MEGA PRIZE',
    colors: [hues.violet[900], hues.violet[600], hues.violet[700]],
    border: hues.purple[400],
    icon: 'star',
  },
};

interface WinBannerProps extends Win {
  onDone: () => void;
  /**
   * Called on each tick of the count except the last one.
   */
  onTickSound?: () => void;
}

/** Counts up to the won amount. It stays until the player taps it. */
export function GemCascadeWinBanner({ tier, amount, multiplier, onDone, onTickSound }: WinBannerProps) {
  // Must stay above the early return, since React needs the same hooks in the same order on each
  // render.
  const shown = useCountUp(amount, onTickSound);
  const look = LOOKS[tier];
  if (!look) return null;
  return (
    <Pressable isPlain onPress={onDone} style={[StyleSheet.absoluteFill, styles.layer]}>
      <View style={styles.stage}>
        {FLYING.map(({ symbol, x, y, turn, delay }) => (
          <Animated.View
            key={symbol}
            style={[
              styles.gem,
              {
                animationName: {
                  from: {
                    opacity: 0,
                    transform: [{ translateX: 0 }, { translateY: 0 }, { scale: 0.2 }, { rotate: '0deg' }],
                  },
                  to: {
                    opacity: 1,
                    transform: [{ translateX: x }, { translateY: y }, { scale: 1 }, { rotate: turn }],
                  },
                },
                animationDuration: '520ms',
                animationDelay: `${delay}ms`,
                animationFillMode: 'both',
                animationTimingFunction: POP,
              },
            ]}
          >
            <GemPicture symbol={symbol} size={58} />
          </Animated.View>
        ))}
        <Animated.View
          style={[styles.card, { borderColor: look.border }, gradient(diagonal(look.colors)), rise]}
        >
          <View style={styles.row}>
            <Icon name={look.icon} size={26} color={hues.yellow[200]} />
            <Text style={styles.title}>{look.title}</Text>
            <Icon name={look.icon} size={26} color={hues.yellow[200]} />
          </View>
          <View style={styles.pill}>
            <Text style={styles.pillText}>{`×${multiplier.toFixed(2)}`}</Text>
          </View>
          <View style={styles.row}>
            <CurrencyIcon type="gold" amount={amount} size={38} />
            <Text numberOfLines={1} adjustsFontSizeToFit style={styles.amount}>
              {formatNumber(shown)}
            </Text>
          </View>
          <Text style={styles.hint}>Tap to continue</Text>
        </Animated.View>
      </View>
    </Pressable>
  );
}

/**
 * Returns the number to show now, starting at 0. A changed amount starts the count again.
 */
function useCountUp(amount: number, onTick?: () => void): number {
  const [shown, setShown] = useState(0);
  // The effect doesn't depend on this callback, so a parent that passes a new function on each
  // render doesn't restart the count.
  const tick = useEvent(() => onTick?.());
  useEffect(() => {
    // Rounding up keeps the steps whole and the count within the limit of ticks. An amount of 900
    // takes 30 steps of 30. An amount of 1,000 takes steps of 34, which reach 986 after 29 ticks.
    // An amount of 7 takes 7 steps of 1 and ends after 350 ms.
    const step = Math.ceil(amount / TICKS);
    let count = 0;
    const timer = setInterval(() => {
      // Cuts off the last step, which could go too far: 986 + 34 would be 1,020 instead of 1,000.
      count = Math.min(amount, count + step);
      setShown(count);
      // The final tick stops the timer and is silent. With an amount of 0 that is already the
      // first tick.
      if (count < amount) tick();
      else clearInterval(timer);
    }, TICK_MS);
    // Stops a count that is still running when the player closes the banner early.
    return () => clearInterval(timer);
  }, [amount]);
  return shown;
}

/**
 * The second value lies above 1, so the movement overshoots its target and springs back. It must
 * be declared before `rise`, which reads it while the module loads.
 */
const POP = cubicBezier(0.2, 1.5, 0.5, 1);
const rise = {
  animationName: {
    from: { opacity: 0, transform: [{ scale: 0.5 }] },
    to: { opacity: 1, transform: [{ scale: 1 }] },
  },
  animationDuration: 420,
  animationTimingFunction: POP,
} as const;

/** Where the gems around the card end up. */
const FLYING = [
  { symbol: 4, x: -138, y: -92, turn: '-18deg', delay: 120 },
  { symbol: 1, x: 138, y: -96, turn: '16deg', delay: 180 },
  { symbol: 3, x: -146, y: 84, turn: '12deg', delay: 240 },
  { symbol: 2, x: 146, y: 82, turn: '-14deg', delay: 300 },
  { symbol: 6, x: 0, y: -142, turn: '0deg', delay: 80 },
];

/**
 * The gems are positioned absolutely in the centred stage, so they take no space and their offsets
 * count from its centre. Half of the card's width is 146, which puts the gems at the sides on its
 * left and right edges. Digits of equal width keep the amount from jittering while it counts.
 */
const styles = StyleSheet.create({
  layer: { alignItems: 'center', justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.7)' },
  stage: { alignItems: 'center', justifyContent: 'center' },
  gem: { position: 'absolute', zIndex: 1 },
  card: {
    width: 292,
    alignItems: 'center',
    gap: 12,
    paddingVertical: 26,
    paddingHorizontal: 18,
    borderRadius: 30,
    borderWidth: 3,
    boxShadow: '0px 0px 50px rgba(250, 204, 21, 0.35), inset 0px 0px 30px rgba(255, 255, 255, 0.16)',
  },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 10 },
  title: { fontFamily: fonts.displayExtraBold, fontSize: 27, lineHeight: 33, color: hues.white },
  pill: {
    paddingHorizontal: 16,
    paddingVertical: 4,
    borderRadius: 16,
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  pillText: { fontSize: 17, fontWeight: '900', color: hues.amber[200] },
  amount: {
    flexShrink: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 42,
    lineHeight: 50,
    color: hues.yellow[200],
    fontVariant: ['tabular-nums'],
    textShadowColor: 'rgba(0, 0, 0, 0.45)',
    textShadowOffset: { width: 0, height: 2 },
    textShadowRadius: 4,
  },
  hint: { fontSize: 13, fontWeight: '600', color: 'rgba(255, 255, 255, 0.8)' },
});
