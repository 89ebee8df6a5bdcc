// Parts that the cards of both kinds of battle share.

import { type ReactNode, useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { formatCompactNumber, formatNumber } from '@/lib/formatters';
import type { PkBattle } from '@/shared/wire/room-activity';
import confetti from '@/ui/celebration-confetti';
import { CurrencyIcon } from '@/ui/currency-icon';
import { across, gradient } from '@/ui/identity/gradient';
import { LottieView } from '@/ui/media/lottie-view';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { BattleControls } from './battle-controls';
import { type BattleView, blueShare, type PkSide, resultOf, SIDE_COLORS } from './pk-view';

/**
 * `view` has to be derived from this same `battle`: `resultOf` takes the winner from the view but
 * the names of the rooms from the battle.
 */
export interface BattleCardProps {
  battle: PkBattle;
  view: BattleView;
  roomId: string;
  canControl: boolean;
  onOpenRules: () => void;
}

interface BattleMiddleProps extends BattleCardProps {
  badge: string;
  /**
   * Read out together with the time, because the label of the pressable replaces the texts inside
   * it for screen readers.
   */
  rulesLabel: string;
  /** Puts everything in one line. */
  isSlim?: boolean;
}

/** The badge, the time and the buttons, shown between both sides. */
export function BattleMiddle(props: BattleMiddleProps) {
  // The badge and the time form one button that opens the rules. The controls go away with
  // `isOver`, which is true as soon as the time is up, so nobody can stop a battle that only waits
  // for the server's decision.
  const { view, roomId, canControl, onOpenRules, badge, rulesLabel, isSlim } = props;
  const styles = battleStyles(useScale().scale);
  return (
    <View style={[styles.middle, isSlim && styles.line]}>
      <Pressable
        accessibilityLabel={`${rulesLabel}, ${view.timer}`}
        hitSlop={8}
        onPress={onOpenRules}
        style={[styles.clock, isSlim && styles.line]}
      >
        <Text style={[styles.badge, badgeGradient]}>{badge}</Text>
        <Text style={[styles.timer, view.isUrgent && styles.urgent]}>{view.timer}</Text>
      </Pressable>
      {canControl && !view.isOver && (
        <BattleControls roomId={roomId} isPending={view.isPending} isSlim={isSlim} />
      )}
    </View>
  );
}

/**
 * The whole track is pink and the blue part lies on top of it. Only the blue width has to be
 * animated, and pink gets whatever is left.
 */
export function ScoreBar({ battle, isSlim }: { battle: PkBattle; isSlim?: boolean }) {
  const wanted = blueShare(battle);
  // Starts in the middle, so a card that has just been mounted slides from half to the real share.
  const share = useSharedValue(0.5);
  // Depends on the share, not on the battle, so the ticking clock doesn't restart the animation.
  // Going from 3:1 to 6:2 keeps the share at 0.75 and moves nothing.
  useEffect(() => {
    share.set(withTiming(wanted, { duration: 300, easing: Easing.out(Easing.cubic) }));
  }, [share, wanted]);
  const filled = useAnimatedStyle(() => ({ width: `${share.get() * 100}%` }));
  return (
    <View style={[bar.track, isSlim && bar.slim, gradient(across(SIDE_COLORS.B.fill))]}>
      <Animated.View style={[bar.blue, gradient(across(SIDE_COLORS.A.fill)), filled]} />
    </View>
  );
}

/** Grows briefly when a score changes, but not for the first score. */
export function Bump({ battle, style, children }: { battle: PkBattle; style?: object; children: ReactNode }) {
  // Taken out as plain numbers, so that a new battle object with the same scores doesn't run the
  // effect below.
  const { scoreA, scoreB } = battle;
  // A ref, since remembering the scores must not cause another render. 0:0 stands for "nothing
  // seen yet".
  const previous = useRef([0, 0]);
  const scale = useSharedValue(1);
  useEffect(() => {
    const [a, b] = previous.current;
    // Updated before the check and whatever its outcome, so the next run compares with the latest
    // scores.
    previous.current = [scoreA, scoreB];
    // Mounting with 10:4 compares it with 0:0 and stays still, and then 11:4 bumps for 120 + 180
    // ms. The first points of a battle that starts at 0:0 don't bump either.
    if ((a || b) && (a !== scoreA || b !== scoreB))
      scale.set(withSequence(withTiming(1.15, { duration: 120 }), withTiming(1, { duration: 180 })));
  }, [scoreA, scoreB, scale]);
  const scaled = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  // `scaled` comes last, so a `transform` in the given style would be overridden.
  return <Animated.View style={[style, scaled]}>{children}</Animated.View>;
}

/**
 * Side B is mirrored: its coin is on the right of the number, while side A has it on the left.
 */
export function Score({ amount, side }: { amount: number; side: PkSide }) {
  const { scale, s } = useScale();
  const styles = battleStyles(scale);
  return (
    <View style={[styles.score, side === 'B' && styles.reversed]}>
      <CurrencyIcon type="gold" amount={amount} size={s(20)} />
      <Text numberOfLines={1} style={[styles.scoreText, { color: SIDE_COLORS[side].text }]}>
        {formatNumber(amount)}
      </Text>
    </View>
  );
}

interface SimpleDiamondPillProps {
  diamonds: number;
  /**
   * Moves the whole pill to the right edge. The icon stays to the left of the number, unlike in
   * `Score`.
   */
  align?: 'left' | 'right';
}

/** The diamonds that the gifts of one side have earned. */
export function SimpleDiamondPill({ diamonds, align = 'left' }: SimpleDiamondPillProps) {
  const { t } = useTranslation('rooms');
  const { scale, s } = useScale();
  const styles = battleStyles(scale);
  // Used for both the label and the visible text, so a screen reader announces the same shortened
  // number.
  const count = formatCompactNumber(diamonds);
  return (
    <View
      accessible
      accessibilityLabel={`${t('pkSimpleDiamonds')}: ${count}`}
      style={[styles.diamonds, align === 'right' && styles.toTheRight]}
    >
      <CurrencyIcon type="diamonds" size={s(14)} />
      <Text style={styles.diamondText}>{count}</Text>
    </View>
  );
}

/** The result of a battle, until the user closes it. */
export function ResultBanner({ battle, view, roomId }: BattleCardProps) {
  const { t } = useTranslation('rooms');
  const styles = battleStyles(useScale().scale);
  // Someone who has asked the system for less motion gets the result without confetti, just as
  // everyone does for a tie.
  const isStill = useReducedMotion();
  // Holds the id of the closed battle instead of a flag. Closing the result of battle `one`
  // therefore doesn't hide the result of the next battle, even if this component stays mounted.
  const [dismissed, setDismissed] = useState<string>();
  // Has to stay below the hooks, which must run in the same order on every render.
  if (!view.isOver || dismissed === battle.battleId) return null;
  // Computed on each render, so an open banner changes its text in place when the server decides
  // differently from the scores.
  const { text, color } = resultOf(battle, view, roomId);
  return (
    <Pressable
      accessibilityLabel={text}
      accessibilityHint={t('tapToDismiss')}
      onPress={() => setDismissed(battle.battleId)}
      style={styles.result}
    >
      {view.winner && !isStill && (
        <LottieView source={confetti} style={styles.confetti} pointerEvents="none" />
      )}
      <Text numberOfLines={2} style={[styles.resultText, { color }]}>
        {text}
      </Text>
      <Text style={styles.hint}>{t('tapToDismiss')}</Text>
    </Pressable>
  );
}

const badgeGradient = gradient(across(['#0ea5e9', hues.violet[500], hues.pink[500]]));

/**
 * The blue part keeps its height of 12 in the slim bar too. The track is then 6 high and cuts off
 * the rest through `overflow`, which also rounds the outer corners.
 */
const bar = StyleSheet.create({
  track: { height: 12, borderRadius: 6, overflow: 'hidden', marginVertical: 5 },
  slim: { height: 6, marginVertical: 1 },
  blue: { height: 12, borderRightWidth: 2, borderRightColor: hues.white },
});

/**
 * `tabular-nums` gives all digits the same width, so the clock doesn't jitter. That style has a
 * cast of its own because `as const` would make the array readonly, which the text style type
 * rejects. `urgent` enlarges the digits from 18 to 23 but keeps the line height of 24, so the card
 * doesn't grow in the last seconds. The confetti is positioned absolutely and takes up no space:
 * it reaches from 110 above the banner to 170 below its top.
 */
const battleStyles = perScale((px, font) => ({
  middle: { alignItems: 'center', paddingHorizontal: px(6) } as const,
  clock: { alignItems: 'center', minWidth: px(70) } as const,
  line: { flexDirection: 'row', gap: px(6) } as const,
  badge: {
    paddingHorizontal: px(10),
    borderRadius: px(10),
    overflow: 'hidden',
    color: hues.white,
    fontFamily: fonts.displayExtraBold,
    fontSize: font(15, 12),
    lineHeight: font(21, 17),
  } as const,
  timer: {
    color: hues.white,
    fontSize: font(18, 14),
    lineHeight: font(24, 19),
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
  } as { fontVariant: ['tabular-nums'] },
  urgent: { color: '#ff5a5a', fontSize: font(23, 18) },
  score: { flexDirection: 'row', alignItems: 'center', gap: 4 } as const,
  reversed: { flexDirection: 'row-reverse' } as const,
  scoreText: { fontSize: font(17, 13), lineHeight: font(23, 18), fontWeight: '800' } as const,
  diamonds: { flexDirection: 'row', alignItems: 'center', gap: 3 } as const,
  toTheRight: { alignSelf: 'flex-end' } as const,
  diamondText: { color: hues.cyan[300], fontSize: font(12, 11), lineHeight: 16, fontWeight: '700' } as const,
  result: {
    alignItems: 'center',
    marginTop: px(4),
    paddingVertical: px(5),
    borderRadius: px(12),
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  } as const,
  confetti: { position: 'absolute', top: -px(110), width: px(280), height: px(280) } as const,
  resultText: {
    fontFamily: fonts.displayBold,
    fontSize: font(18, 14),
    lineHeight: font(26, 21),
    textAlign: 'center',
  } as const,
  hint: { color: 'rgba(255, 255, 255, 0.6)', fontSize: font(11, 10), lineHeight: 15 } as const,
}));
