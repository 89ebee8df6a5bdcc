/*
 * Draws the card that tells the user how the opening ended. `outcomeOf` has already chosen one of
 * three banners, and this component turns that choice into texts and a border. The final reward in
 * `outcome` is not read here: the number shown is `amount`, which the parent raises step by step.
 * The component keeps no state or timers of its own.
 */
import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatCompactNumber } from '@/lib/formatters';
import { Text } from '@/ui/text';
import { fonts, hues, radii, spacing } from '@/ui/theme';
import { HUNTER_ASSETS } from '../hunter-assets';
import type { ChestOutcome } from './chest-outcome';

interface OutcomeBannerProps {
  outcome: ChestOutcome;
  /** Counts up to the reward. */
  amount: number;
}

/** What this user has won. */
export function OutcomeBanner({ outcome: { banner, isOwner }, amount }: OutcomeBannerProps) {
  const { t } = useTranslation('rooms');
  // A withheld banner shows no sum, even if the outcome carries a reward, because `outcomeOf`
  // checks the withholding before the amount.
  if (banner === 'withheld')
    return (
      <View style={[styles.card, styles.plain]}>
        <Text style={styles.title}>{t('hunter.withheldTitle')}</Text>
        <Text style={styles.message}>{t('hunter.withheldMsg')}</Text>
      </View>
    );
  // This is the case of a reward of 0, where a "+0" would make no sense.
  if (banner === 'notice')
    return (
      <View style={[styles.card, styles.golden]}>
        <Text style={styles.title}>{t('hunter.openedNotice')}</Text>
      </View>
    );
  // Only `reward` is left here. The row starts at "+0" and follows `amount` in compact form, so
  // 25,000 ends as "+25K".
  return (
    <View style={[styles.card, styles.golden]}>
      <Text style={styles.heading}>
        {t(isOwner ? 'hunter.rewardOwnerTitle' : 'hunter.rewardMemberTitle')}
      </Text>
      <View style={styles.row}>
        <Image source={HUNTER_ASSETS.coin} style={styles.coin} />
        <Text style={styles.amount}>{`+${formatCompactNumber(amount)}`}</Text>
        <Text style={styles.gold}>Gold</Text>
      </View>
    </View>
  );
}

/**
 * `card` sets the width of the border but no colour, so each card also needs `plain` or `golden`.
 */
const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.lg,
    paddingVertical: 12,
    borderRadius: radii.lg,
    borderWidth: 1.5,
    backgroundColor: 'rgba(20, 9, 38, 0.95)',
  },
  plain: { maxWidth: 240, borderColor: '#71717a' },
  golden: { borderColor: hues.yellow[400], boxShadow: '0px 0px 22px rgba(250, 204, 21, 0.5)' },
  title: {
    fontFamily: fonts.displayBold,
    fontSize: 18,
    lineHeight: 25,
    textAlign: 'center',
    color: hues.white,
  },
  message: { fontSize: 12, lineHeight: 17, textAlign: 'center', color: '#c9c4de' },
  heading: {
    fontFamily: fonts.displayBold,
    fontSize: 12,
    lineHeight: 17,
    letterSpacing: 0.6,
    textTransform: 'uppercase',
    textAlign: 'center',
    color: hues.yellow[200],
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  coin: { width: 22, height: 22 },
  amount: { fontFamily: fonts.displayExtraBold, fontSize: 30, lineHeight: 39, color: hues.white },
  gold: { fontFamily: fonts.displayBold, fontSize: 17, lineHeight: 24, color: hues.gold[600] },
});
