/*
 * Shows the card that ends a round, with badge, winning tile or combo, multiplier, payout, stake
 * and leaderboard. The memoised wrapper mounts the card only while `visible` is set, and the card
 * picks its colours and wording mainly from the amount won, the bet and the combo, if the winning
 * symbol names one. It can't hide itself: its button and the modal's close request both call
 * `onClose`, after which the caller has to clear `visible`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { RoundLeaderboard } from '@/features/games-hub/round-leaderboard';
import { formatNumber } from '@/lib/formatters';
import type { TopEarner } from '@/shared/wire/minigames';
import { CurrencyIcon } from '@/ui/currency-icon';
import { perScale } from '@/ui/per-scale';
import { Pressable } from '@/ui/pressable';
import { SafeModal } from '@/ui/safe-modal';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { ParticleBurst } from '../decor/particle-burst';
import { MAX_FONT_SCALE_MULTIPLIER } from '../game-scale';
import { StakeLine } from './stake-line';
import { type ComboSymbol, comboNamed, resolveSymbolGlyph } from './symbols';
import { useCountUp } from './use-count-up';

interface RoundResultModalProps {
  visible: boolean;
  onClose: () => void;
  /**
   * Decides whether the combo layout is used. For a single tile it also finds the emoji, together
   * with `game`, unless `winningIcon` is given.
   */
  winningSymbol: string;
  /**
   * Ignored for a combo, which brings its own name. If it is missing or empty, the symbol in
   * capitals stands in, so 'corn' becomes 'CORN'.
   */
  winningLabel?: string;
  /** Replaces the symbol's emoji. */
  winningIcon?: ReactNode;
  /**
   * Rounded to two decimals for display, without trailing zeros: 2.456 gives 245.6, then 246, then
   * 2.46×, while 5 stays 5×. A combo shows MIXED instead and lists the multiplier of each member.
   */
  multiplier: number;
  /** What the round has paid the player, including the stake. */
  userWonAmount: number;
  /**
   * A missing stake counts as 0. If nothing was won either, the card then treats the player as one
   * who watched without betting.
   */
  userTotalBet?: number;
  /** Not shown: some games pass it, but the card shows the credited amount. */
  grossPayout?: number;
  fee?: number;
  game?: string;
  leaderboard?: TopEarner[];
  myUserId?: string | null;
}

type TwoColors = readonly [string, string];

/**
 * Caps how far the system's font size setting can enlarge the text, so that it still fits the
 * card. The emoji opts out of that scaling altogether, since its circle doesn't grow with the
 * setting.
 */
const fontProps = { maxFontSizeMultiplier: MAX_FONT_SCALE_MULTIPLIER };

/** The player's result of a round. Shown until the player closes it. */
export const RoundResultModal = memo(({ visible, ...props }: RoundResultModalProps) =>
  // The amount counts up only once per card, so another amount needs a new card.
  visible ? <ResultCard key={props.userWonAmount} {...props} /> : null,
);

/**
 * The first rule that matches decides, so the combo has to come before the ordinary win and loss.
 * Without a combo, 500 won on a bet of 100 gives YOU WON, 0 on a bet of 100 gives BETTER LUCK NEXT
 * TIME, and 0 without a bet gives ROUND RESULT.
 */
function badgeOf(
  combo: ComboSymbol | undefined,
  won: number,
  bet: number,
): [text: string, colors: TwoColors] {
  if (combo)
    return won > 0
      ? [combo.banner, [hues.gold.pure, hues.amber[500]]]
      : ['🌟 MIXED COMBO RESULT 🌟', [hues.sky[400], hues.sky[600]]];
  if (won > 0) return ['🎉 YOU WON! 🎉', [hues.gold.pure, hues.amber[500]]];
  // The bet is checked too, so that someone who only watched isn't told that they lost.
  if (won === 0 && bet > 0) return ['BETTER LUCK NEXT TIME', [hues.red[400], hues.red[600]]];
  return ['ROUND RESULT', [hues.slate[400], hues.slate[500]]];
}

/**
 * Separate from the wrapper so that its hooks live only as long as the card is open: closing
 * unmounts it and drops the count, and the next opening counts anew.
 */
function ResultCard(props: Omit<RoundResultModalProps, 'visible'>) {
  const { onClose, winningSymbol, winningLabel, winningIcon, multiplier, userWonAmount: won } = props;
  const { userTotalBet: bet = 0, game = '' } = props;
  const { scale } = useScale();
  const styles = getRoundResultModalStyles(scale);
  // Lags behind `won` while the number runs up, so it serves only for the printed amount. The win
  // check, the currency icon and the stake line use `won` itself, which keeps the layout steady
  // during the count.
  const counted = useCountUp(won);
  const combo = comboNamed(winningSymbol);
  // `won` includes the stake, so a payout below the bet also counts as a win here: 40 paid on a
  // bet of 100 shows YOU WON and +40.
  const isWin = won > 0;
  const [badge, badgeColors] = badgeOf(combo, won, bet);
  // A combo's gradient is used even if the player won nothing, so there the badge and the glow
  // have to show the difference. `as const` keeps the colours a tuple, where a plain array would
  // widen to string[].
  const gradient =
    combo?.gradient ??
    (isWin
      ? ([hues.violet[900], '#1e1b4b', hues.slate[900]] as const)
      : ([hues.slate[700], '#1e293b', hues.slate[900]] as const));

  // The overlay has no press handler, so a tap beside the card doesn't close it and can't dismiss
  // the result by accident.
  return (
    <SafeModal visible transparent animationType="fade" onRequestClose={onClose}>
      <View style={styles.overlay}>
        <LinearGradient colors={gradient} style={[styles.card, isWin && styles.winner]}>
          {isWin && (
            <View style={styles.burst}>
              <ParticleBurst active color={hues.gold.pure} count={28} size={240} />
            </View>
          )}
          <LinearGradient colors={badgeColors} style={styles.badge}>
            <Text
              {...fontProps}
              accessibilityRole="header"
              numberOfLines={1}
              adjustsFontSizeToFit
              style={styles.badgeText}
            >
              {badge}
            </Text>
          </LinearGradient>
          <View style={[styles.halo, (isWin || combo) && styles.goldHalo]}>
            {winningIcon ?? (
              <Text allowFontScaling={false} style={styles.glyph}>
                {combo?.glyph ?? resolveSymbolGlyph(winningSymbol, game)}
              </Text>
            )}
          </View>
          {/* Screen readers announce this line instead of the amount, which counts up step by step. */}
          <Text {...fontProps} accessibilityLiveRegion="polite" style={styles.name}>
            {combo?.name ?? (winningLabel || winningSymbol.toUpperCase())}
          </Text>
          <View style={styles.pill}>
            <Text {...fontProps} style={styles.pillText}>
              {combo ? 'MIXED' : `${Math.round(multiplier * 100) / 100}×`}
            </Text>
          </View>
          {combo && (
            <>
              <Text {...fontProps} style={styles.hint}>
                EACH TILE PAYS ITS OWN MULTIPLIER:
              </Text>
              <View style={styles.members}>
                {combo.members.map(([name, pays]) => (
                  <View key={name} style={styles.member}>
                    <Text {...fontProps} style={styles.memberText}>
                      {name} ×{pays}
                    </Text>
                  </View>
                ))}
              </View>
            </>
          )}
          <View style={styles.payout}>
            <Text {...fontProps} style={styles.payoutLabel}>
              {isWin ? 'YOU WON' : 'ROUND RESULT'}
            </Text>
            {isWin ? (
              <View style={styles.sum}>
                <CurrencyIcon type="gold" amount={won} size={24} />
                <Text {...fontProps} numberOfLines={1} adjustsFontSizeToFit style={styles.won}>
                  +{formatNumber(counted)}
                </Text>
              </View>
            ) : (
              <Text {...fontProps} style={styles.consolation}>
                {bet > 0 ? 'Next round starts in a moment' : 'No bet placed this round'}
              </Text>
            )}
          </View>
          <StakeLine payout={won} bet={bet} />
          <RoundLeaderboard entries={props.leaderboard} myUserId={props.myUserId} compact />
          <Pressable onPress={onClose} style={styles.button}>
            <LinearGradient
              colors={isWin ? [hues.amber[500], hues.amber[600]] : [hues.slate[500], hues.slate[600]]}
              style={StyleSheet.absoluteFill}
            />
            <Text {...fontProps} style={styles.buttonText}>
              {isWin ? 'COLLECT & CONTINUE' : 'NEXT ROUND'}
            </Text>
          </Pressable>
        </LinearGradient>
      </View>
    </SafeModal>
  );
}

/**
 * `px` scales lengths and `font` scales text. The burst's width stays unscaled because it has to
 * match the size of 240 given to ParticleBurst. The button's height has a floor: if px(50) comes
 * to 40, it is still 46. Its hidden overflow clips the gradient behind the label to the round
 * corners. Tabular digits are equally wide, so the amount doesn't jitter while it counts.
 */
export const getRoundResultModalStyles = perScale((px, font) =>
  StyleSheet.create({
    overlay: {
      flex: 1,
      alignItems: 'center',
      justifyContent: 'center',
      padding: px(20),
      backgroundColor: 'rgba(0, 0, 0, 0.75)',
    },
    card: {
      width: '100%',
      maxWidth: px(340),
      alignItems: 'center',
      gap: px(10),
      padding: px(20),
      borderRadius: px(26),
      borderWidth: 2,
      borderColor: 'rgba(255, 215, 0, 0.4)',
      boxShadow: '0px 10px 30px rgba(0, 0, 0, 0.55)',
    },
    winner: { boxShadow: '0px 0px 36px rgba(255, 200, 60, 0.4)' },
    burst: { position: 'absolute', top: px(-30), alignSelf: 'center', width: 240, zIndex: 2 },
    badge: {
      maxWidth: '100%',
      paddingHorizontal: px(18),
      paddingVertical: px(7),
      borderRadius: px(20),
    },
    badgeText: { fontSize: font(14), fontWeight: '900', letterSpacing: 0.4, color: '#1b1230' },
    halo: {
      width: px(80),
      height: px(80),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: px(40),
      borderWidth: 2,
      borderColor: 'rgba(255, 255, 255, 0.18)',
      backgroundColor: 'rgba(255, 255, 255, 0.06)',
    },
    goldHalo: {
      borderColor: hues.gold.pure,
      backgroundColor: 'rgba(255, 215, 0, 0.14)',
      boxShadow: '0px 0px 22px rgba(255, 215, 0, 0.45)',
    },
    glyph: { fontSize: font(40), textAlign: 'center' },
    name: { fontSize: font(22), fontWeight: '900', textAlign: 'center', color: hues.white },
    pill: {
      paddingHorizontal: px(14),
      paddingVertical: px(3),
      borderRadius: px(12),
      backgroundColor: 'rgba(255, 215, 0, 0.18)',
    },
    pillText: { fontSize: font(15), fontWeight: '900', color: hues.gold.pure },
    hint: { fontSize: font(10), fontWeight: '800', letterSpacing: 0.4, color: hues.slate[300] },
    members: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: px(6) },
    member: {
      paddingHorizontal: px(10),
      paddingVertical: px(4),
      borderRadius: px(10),
      backgroundColor: 'rgba(255, 255, 255, 0.12)',
    },
    memberText: { fontSize: font(12), fontWeight: '700', color: hues.white },
    payout: {
      width: '100%',
      alignItems: 'center',
      gap: px(4),
      padding: px(12),
      borderRadius: px(16),
      backgroundColor: 'rgba(0, 0, 0, 0.28)',
    },
    payoutLabel: { fontSize: font(11), fontWeight: '800', letterSpacing: 1, color: hues.slate[300] },
    sum: { flexDirection: 'row', alignItems: 'center', gap: px(8) },
    won: {
      flexShrink: 1,
      fontSize: font(32),
      fontWeight: '900',
      fontVariant: ['tabular-nums'],
      color: hues.green[300],
    },
    consolation: { fontSize: font(14), textAlign: 'center', color: hues.slate[200] },
    button: {
      width: '100%',
      minHeight: Math.max(46, px(50)),
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: px(25),
      overflow: 'hidden',
    },
    buttonText: { fontSize: font(16), fontWeight: '900', letterSpacing: 0.4, color: hues.white },
  }),
);
