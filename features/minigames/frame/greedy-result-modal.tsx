/*
 * Shows a player what a finished round paid, in a modal card with a ribbon, the winning tile, the
 * amount, the stake and a leaderboard. Payout, bet and multiplier are first reduced to three
 * cases, lost, mixed or won, and these choose the texts and colours. The card springs in on mount,
 * while the amount comes from a counting hook. The backdrop, the button and the system's close
 * request all just call `onClose`, so the parent decides when the modal goes away.
 */
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import Svg, {
  Circle,
  Defs,
  Ellipse,
  RadialGradient,
  Stop,
  LinearGradient as SvgGradient,
} from 'react-native-svg';
import { RoundLeaderboard } from '@/features/games-hub/round-leaderboard';
import { formatNumber } from '@/lib/formatters';
import type { TopEarner } from '@/shared/wire/minigames';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { SafeModal } from '@/ui/safe-modal';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { ParticleBurst } from '../decor/particle-burst';
import { MAX_FONT_SCALE_MULTIPLIER } from '../game-scale';
import { StakeLine } from './stake-line';
import { useCountUp } from './use-count-up';

interface GreedyResultModalProps {
  winningIcon: ReactNode;
  winningName: string;
  /** 0 for a combo, because each of its tiles has its own multiplier. */
  multiplier: number;
  /** What the round has paid to the player. The stake is not subtracted. */
  payout: number;
  bet: number;
  /**
   * This and the user id are handed on as they are, so `RoundLeaderboard` has to cope with missing
   * values.
   */
  leaderboard?: TopEarner[];
  myUserId?: string | null;
  onClose: () => void;
}

/**
 * `as const` keeps the pairs as tuples, which the gradient's `colors` type asks for instead of a
 * plain array.
 */
const SLATE = ['#64748b', '#475569'] as const;
const GOLD = ['#ffe07a', '#f0a21c'] as const;
const BRIGHT_GOLD = ['#ffd700', '#f59e0b'] as const;

const fontProps = { maxFontSizeMultiplier: MAX_FONT_SCALE_MULTIPLIER };

/** The player's result of a round. Shown until the parent unmounts it. */
export function GreedyResultModal(props: GreedyResultModalProps) {
  const { winningIcon, winningName, multiplier, payout, bet, onClose } = props;
  const { scale } = useScale();
  const styles = getGreedyResultModalStyles(scale);
  // Holds the intermediate amounts. The cases and texts below use `payout` itself, so they do not
  // change while the number runs. The amount shows a plain 0 until the count exceeds it, which
  // avoids "+0".
  const counted = useCountUp(payout);
  const cardScale = useSharedValue(0.82);
  useEffect(() => {
    // The damping is low for this stiffness, so the card swings slightly past its full size before
    // it settles.
    cardScale.set(withSpring(1, { damping: 12, stiffness: 140, mass: 1 }));
  }, [cardScale]);
  // Opacity begins at about 0.9 (1.1 × 0.82) and reaches 1 at a scale of about 0.91. `Math.min`
  // caps it from there on, also while the spring overshoots.
  const entrance = useAnimatedStyle(() => ({
    opacity: Math.min(1, 1.1 * cardScale.get()),
    transform: [{ scale: cardScale.get() }],
  }));

  // A payout below the stake is not a loss here: 1,000 back from 3,000 shows as won, and
  // `StakeLine` gets both amounts.
  const isLost = payout <= 0 && bet > 0;
  // With a payout of 7,000, a multiplier of 0 means a mixed win and a multiplier of 5 an ordinary
  // one.
  const isMixed = !isLost && payout > 0 && multiplier === 0;
  const ribbon = isLost ? 'BETTER LUCK NEXT TIME' : isMixed ? '🌟 MIXED WIN! 🌟' : 'YOU WON!';
  // Tests the cases in the same order as the ribbon, so the two cannot disagree. A lost round
  // without a name gets a neutral text.
  const line = isLost
    ? winningName
      ? `Landed on ${winningName}`
      : 'Round completed'
    : isMixed
      ? 'Covered 4 tiles! Winning added to your balance'
      : `${formatNumber(payout)} won in ${winningName}`;

  // The order decides the layering. The full-screen `Pressable` comes first and lies behind the
  // card, where it catches taps beside it. The ribbon comes after the card and covers its top
  // edge, for which `place` has a top padding of about half the ribbon's minimum height. The burst
  // comes before the card but is raised by its `zIndex`.
  return (
    <SafeModal visible transparent animationType="fade" onRequestClose={onClose}>
      <View style={styles.overlay}>
        <Pressable
          isPlain
          accessibilityLabel="Close result"
          onPress={onClose}
          style={StyleSheet.absoluteFill}
        />
        <Animated.View style={[styles.place, entrance]}>
          {payout > 0 && (
            <View style={styles.burst}>
              <ParticleBurst active color="#ffd24a" count={32} size={320} />
            </View>
          )}
          <LinearGradient
            colors={['#5a2fd0', '#2b1a7a', '#160d44']}
            style={[styles.card, isLost && styles.lost]}
          >
            <View style={styles.bubble}>
              <ResultBubble />
              {winningIcon}
            </View>
            <Text {...fontProps} style={styles.name}>
              {winningName}
              {multiplier > 0 && <Text style={styles.multiplier}> x{multiplier}</Text>}
            </Text>
            {/* Screen readers announce this line instead of the amount, which counts up step by step. */}
            <Text {...fontProps} accessibilityLiveRegion="polite" style={styles.line}>
              {line}
            </Text>
            <Text
              {...fontProps}
              numberOfLines={1}
              adjustsFontSizeToFit
              style={isLost ? styles.nothing : styles.amount}
            >
              {isLost ? '0 Gold' : counted > 0 ? `+${formatNumber(counted)}` : '0'}
            </Text>
            <StakeLine payout={payout} bet={bet} />
            <RoundLeaderboard entries={props.leaderboard} myUserId={props.myUserId} />
            <Pressable onPress={onClose} style={styles.button}>
              <LinearGradient
                colors={isLost ? ['#475569', '#334155'] : ['#ffd24a', '#e08a00']}
                style={StyleSheet.absoluteFill}
              />
              <Text {...fontProps} style={[styles.buttonText, isLost && styles.white]}>
                {isLost ? 'Continue' : 'Awesome!'}
              </Text>
            </Pressable>
          </LinearGradient>
          <LinearGradient colors={isLost ? SLATE : isMixed ? BRIGHT_GOLD : GOLD} style={styles.ribbon}>
            <Text
              {...fontProps}
              accessibilityRole="header"
              numberOfLines={1}
              style={[styles.ribbonText, isLost && styles.white]}
            >
              {ribbon}
            </Text>
          </LinearGradient>
        </Animated.View>
      </View>
    </SafeModal>
  );
}

/**
 * In points, not scaled with the screen. The drawing and the box that centres the icon over it
 * share this value, so they stay the same size.
 */
const BUBBLE = 132;

/**
 * Drawn in a box of 100 units. The rim's stroke runs from 45.5 to 48.5 and so covers the body's
 * edge at 48. The gradients are found by id, so the ids must match the `url(#...)` references.
 */
const ResultBubble = () => (
  <Svg width={BUBBLE} height={BUBBLE} viewBox="0 0 100 100" style={StyleSheet.absoluteFill}>
    <Defs>
      <RadialGradient id="result-body" cx="50%" cy="38%" r="70%">
        <Stop offset="0" stopColor="#4a44c8" />
        <Stop offset="0.6" stopColor="#1d1766" />
        <Stop offset="1" stopColor="#0b0838" />
      </RadialGradient>
      <SvgGradient id="result-rim" x1="0" y1="0" x2="1" y2="1">
        <Stop offset="0" stopColor="#ffffff" stopOpacity={0.95} />
        <Stop offset="1" stopColor="#ffd24a" stopOpacity={0.9} />
      </SvgGradient>
    </Defs>
    <Circle cx={50} cy={50} r={48} fill="url(#result-body)" />
    <Circle cx={50} cy={50} r={47} fill="none" stroke="url(#result-rim)" strokeWidth={3} />
    <Ellipse cx={31} cy={20} rx={17} ry={7} fill="#ffffff" fillOpacity={0.5} transform="rotate(-32 31 20)" />
  </Svg>
);

/**
 * Sizes that skip `px` and `font` stay fixed on all screens. One of them is the burst's width of
 * 320, which has to match the `size` given to `ParticleBurst`. The button keeps a minimum height
 * of 44 even where `px(48)` comes out smaller, so it stays easy to tap.
 */
export const getGreedyResultModalStyles = perScale((px, font) =>
  StyleSheet.create({
    overlay: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      padding: px(24),
      backgroundColor: 'rgba(6, 3, 28, 0.82)',
    },
    place: { width: '100%', maxWidth: 360, paddingTop: px(19) },
    burst: { position: 'absolute', top: px(-40), alignSelf: 'center', width: 320, zIndex: 2 },
    card: {
      alignItems: 'center',
      gap: px(8),
      paddingTop: px(38),
      paddingHorizontal: px(20),
      paddingBottom: px(20),
      borderRadius: px(28),
      borderWidth: 2,
      borderColor: '#ffd24a',
      boxShadow: '0px 0px 34px rgba(255, 210, 74, 0.35)',
    },
    lost: { borderColor: '#64748b', boxShadow: '0px 8px 24px rgba(0, 0, 0, 0.5)' },
    ribbon: {
      position: 'absolute',
      top: 0,
      alignSelf: 'center',
      minHeight: px(38),
      justifyContent: 'center',
      paddingHorizontal: px(24),
      borderRadius: px(19),
      boxShadow: '0px 4px 10px rgba(0, 0, 0, 0.4)',
    },
    ribbonText: { fontSize: font(16), fontWeight: '900', letterSpacing: 0.6, color: '#4a2a00' },
    white: { color: '#ffffff' },
    bubble: { width: BUBBLE, height: BUBBLE, alignItems: 'center', justifyContent: 'center' },
    name: { fontSize: font(18), fontWeight: '800', textAlign: 'center', color: '#ffffff' },
    multiplier: { color: '#ffd24a' },
    line: { fontSize: font(13), textAlign: 'center', color: '#cfc6f4' },
    amount: {
      fontSize: font(44),
      fontWeight: '900',
      color: '#ffd24a',
      fontVariant: ['tabular-nums'],
      textShadowColor: 'rgba(255, 180, 40, 0.65)',
      textShadowOffset: { width: 0, height: 0 },
      textShadowRadius: 14,
    },
    nothing: { fontSize: font(28), fontWeight: '800', color: '#94a3b8' },
    button: {
      width: '100%',
      minHeight: Math.max(44, px(48)),
      alignItems: 'center',
      justifyContent: 'center',
      marginTop: px(6),
      borderRadius: px(24),
      overflow: 'hidden',
    },
    buttonText: { fontSize: font(17), fontWeight: '900', color: '#4a2a00' },
  }),
);
