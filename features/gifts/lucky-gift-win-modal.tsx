import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { LuckyGiftResult } from '@/shared/wire/gift';
import { AppModal } from '@/ui/app-modal';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { perScale } from '@/ui/per-scale';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, fonts, hues, radii } from '@/ui/theme';

const MAX_PILLS = 10;

function Draws({ draws, styles }: Pick<LuckyGiftResult, 'draws'> & { styles: Styles }) {
  const winning = draws.filter(({ winCoins }) => winCoins > 0).length;
  return (
    <View style={styles.draws}>
      <Text style={styles.drawsTitle}>{`${draws.length} Draws (${winning} Won)`}</Text>
      <View style={styles.pills}>
        {draws.slice(0, MAX_PILLS).map(({ multiplier }, place) => (
          <View key={place} style={[styles.pill, multiplier > 0 && styles.wonPill]}>
            <Text style={[styles.pillText, multiplier > 0 && styles.wonPillText]}>{`${multiplier}x`}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

function Win({ result, styles }: { result: LuckyGiftResult; styles: Styles }) {
  const { draws, totalWinCoins } = result;
  const best = Math.max(0, ...draws.map(({ multiplier }) => multiplier));
  return (
    <>
      <View style={styles.multiplier}>
        <Text style={styles.multiplierText}>{`${best}x MULTIPLIER`}</Text>
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        Congratulations!
      </Text>
      <View style={styles.won}>
        <CurrencyIcon type="coins" amount={totalWinCoins} size={24} />
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.amount}>
          {`+${formatNumber(totalWinCoins)}`}
        </Text>
      </View>
      <Text style={styles.line}>Gold Coins Won</Text>
      {draws.length > 1 && <Draws draws={draws} styles={styles} />}
    </>
  );
}

interface LuckyGiftWinModalProps {
  visible: boolean;
  result: LuckyGiftResult | null;
  onClose: () => void;
}

/** Shows the result of a lucky gift to its sender. */
export function LuckyGiftWinModal({ visible, result, onClose }: LuckyGiftWinModalProps) {
  const styles = getLuckyGiftWinStyles(useScale().scale);
  if (!visible || !result) return null;
  const { isBigWin, totalWinCoins, giftName } = result;
  const hasWon = totalWinCoins > 0;
  const badge = isBigWin ? '🌟 MEGA WIN 🌟' : hasWon ? '🎉 LUCKY WIN 🎉' : '🍀 LUCKY DRAW 🍀';
  return (
    <AppModal visible onClose={onClose} backdropColor="rgba(0, 0, 0, 0.75)" contentStyle={styles.centre}>
      <View style={styles.frame}>
        <LinearGradient
          colors={hasWon ? ['#4a2384', '#1a0b36'] : ['#2b1a52', '#150a2c']}
          style={[styles.card, isBigWin && styles.bigCard]}
        >
          {!isBigWin && hasWon ? (
            <CurrencyIcon type="gold" amount={totalWinCoins} size={48} style={styles.coins} />
          ) : (
            <Text style={styles.picture}>{isBigWin ? '🎰' : '💫'}</Text>
          )}
          {hasWon ? (
            <Win result={result} styles={styles} />
          ) : (
            <>
              <Text accessibilityRole="header" style={styles.title}>
                Better luck next time!
              </Text>
              <Text style={styles.line}>
                {`${giftName} didn't trigger a multiplier this time. Keep trying for up to 500x win!`}
              </Text>
            </>
          )}
          <ZefaGoldButton
            title={hasWon ? 'Collect Gold' : 'Got It'}
            size="lg"
            onPress={onClose}
            style={styles.button}
          />
        </LinearGradient>
        <View style={[styles.badge, hasWon && styles.wonBadge]}>
          <Text style={[styles.badgeText, hasWon && styles.wonBadgeText]}>{badge}</Text>
        </View>
      </View>
    </AppModal>
  );
}

export const getLuckyGiftWinStyles = perScale((px, font) =>
  StyleSheet.create({
    centre: { alignItems: 'center', justifyContent: 'center', padding: 24 },
    frame: { width: '100%', maxWidth: 340, paddingTop: 18 },
    card: {
      alignItems: 'center',
      paddingHorizontal: 20,
      paddingTop: 36,
      paddingBottom: 20,
      borderRadius: 28,
      borderWidth: 1.5,
      borderColor: 'rgba(168, 85, 247, 0.45)',
      boxShadow: '0px 18px 50px rgba(0, 0, 0, 0.6)',
    },
    bigCard: { borderColor: '#ffcc00', boxShadow: '0px 0px 44px rgba(255, 204, 0, 0.55)' },
    badge: {
      position: 'absolute',
      top: 0,
      alignSelf: 'center',
      height: 36,
      justifyContent: 'center',
      paddingHorizontal: 18,
      borderRadius: radii.pill,
      backgroundColor: '#4a3c68',
    },
    wonBadge: { backgroundColor: '#ffaa00', boxShadow: '0px 4px 16px rgba(255, 170, 0, 0.5)' },
    badgeText: { fontFamily: fonts.displayBold, fontSize: 16, lineHeight: 24, color: hues.lilac[100] },
    wonBadgeText: { color: colors.onGold },
    coins: { marginVertical: 6 },
    picture: { fontSize: font(60, 44), lineHeight: font(60, 44) + 12, textAlign: 'center' },
    multiplier: {
      marginTop: 8,
      paddingHorizontal: 14,
      paddingVertical: 5,
      borderRadius: radii.pill,
      borderWidth: 1,
      borderColor: 'rgba(255, 200, 77, 0.5)',
      backgroundColor: colors.surface.gold,
    },
    multiplierText: { fontSize: 14, fontWeight: '900', letterSpacing: 0.6, color: colors.accent.gold },
    title: {
      marginTop: 10,
      fontFamily: fonts.displayBold,
      fontSize: 22,
      lineHeight: 32,
      color: colors.text.bright,
      textAlign: 'center',
    },
    won: { flexDirection: 'row', alignItems: 'center', gap: 8, maxWidth: '100%' },
    amount: {
      flexShrink: 1,
      fontFamily: fonts.displayExtraBold,
      fontSize: font(46, 34),
      lineHeight: font(46, 34) + 12,
      color: '#ffd95e',
    },
    line: { fontSize: 14, lineHeight: 20, color: colors.text.secondary, textAlign: 'center' },
    draws: {
      alignSelf: 'stretch',
      gap: 8,
      marginTop: 14,
      padding: 12,
      borderRadius: radii.md,
      backgroundColor: 'rgba(0, 0, 0, 0.25)',
    },
    drawsTitle: { fontSize: 13, fontWeight: '700', color: colors.text.primary, textAlign: 'center' },
    pills: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: px(8) },
    pill: {
      minWidth: 40,
      alignItems: 'center',
      paddingHorizontal: 8,
      paddingVertical: 3,
      borderRadius: radii.pill,
      backgroundColor: 'rgba(255, 255, 255, 0.09)',
    },
    wonPill: { backgroundColor: 'rgba(34, 197, 94, 0.24)' },
    pillText: { fontSize: 12, fontWeight: '800', color: hues.slate[400] },
    wonPillText: { color: colors.status.successText },
    button: { alignSelf: 'stretch', marginTop: 18 },
  }),
);

type Styles = ReturnType<typeof getLuckyGiftWinStyles>;
