import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTimeToReset } from '@/hooks/use-time-to-reset';
import { formatNumber } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { across, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { goldFill } from './looks';

/** The amount of the lowest SVIP tier, shown while the status has none. */
const USUAL_GOLD = 15_000;

interface DailyGoldBannerProps {
  track: string;
  /** Nothing can be claimed with an expired rank. */
  isTierActive: boolean;
  dailyGoldAmount?: number;
  dailyClaimedToday: boolean;
  isClaiming: boolean;
  onClaim: () => void;
}

/** Free gold once a day. Days change at midnight in India. */
export const DailyGoldBanner = memo(function DailyGoldBanner({
  track,
  isTierActive,
  dailyGoldAmount = 0,
  dailyClaimedToday,
  isClaiming,
  onClaim,
}: DailyGoldBannerProps) {
  const { t } = useTranslation('vip');
  const isSvip = track === 'svip';
  const isUnlocked = isTierActive && (isSvip || dailyGoldAmount > 0);
  const amount = dailyGoldAmount > 0 ? dailyGoldAmount : isSvip ? USUAL_GOLD : 0;
  return (
    <View style={styles.banner}>
      <CurrencyIcon type="gold" tier={4} size={28} />
      <View style={styles.texts}>
        <Text style={styles.title}>
          {amount > 0 ? `${formatNumber(amount)} ${t('dailyGold')}` : t('dailyGold')}
        </Text>
        {!isUnlocked ? (
          <Text style={styles.line}>{t(isSvip ? 'unlockSvipToClaim' : 'upgradeToSvipForGold')}</Text>
        ) : dailyClaimedToday ? (
          <Countdown />
        ) : (
          <Text style={styles.line}>{t('claimOncePerDay')}</Text>
        )}
      </View>
      {!isUnlocked || dailyClaimedToday ? (
        <View style={[styles.pill, isUnlocked && styles.claimed]}>
          <Icon
            name={isUnlocked ? 'checkmark-circle' : 'lock-closed'}
            size={14}
            color={isUnlocked ? hues.green[400] : '#b8aacf'}
          />
          <Text style={styles.pillText}>{t(isUnlocked ? 'claimed' : 'locked')}</Text>
        </View>
      ) : (
        <Pressable
          accessibilityLabel={t('claimDailyGold')}
          accessibilityState={{ disabled: isClaiming, busy: isClaiming }}
          disabled={isClaiming}
          hitSlop={6}
          onPress={() => onClaim()}
          style={[styles.pill, styles.claim, goldFill]}
        >
          {isClaiming ? (
            <ActivityIndicator size="small" color={colors.onGold} />
          ) : (
            <Text style={styles.claimText}>{t('claim')}</Text>
          )}
        </Pressable>
      )}
    </View>
  );
});

function Countdown() {
  const { t } = useTranslation('vip');
  const countdown = useTimeToReset();
  return <Text style={styles.line}>{t('claimedCountdown', { countdown })}</Text>;
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.4)',
    ...gradient(across(['rgba(255, 190, 60, 0.2)', 'rgba(255, 190, 60, 0.06)'])),
  },
  texts: { flex: 1, gap: 1 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '800', color: hues.gold[200] },
  line: { fontSize: 11, lineHeight: 16, color: hues.lilac[300] },
  pill: {
    minWidth: 78,
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    paddingHorizontal: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
  },
  pillText: { fontSize: 12, fontWeight: '700', color: '#d8cbea' },
  claimed: { borderColor: 'rgba(74, 222, 128, 0.5)', backgroundColor: 'transparent' },
  claim: { borderColor: hues.gold[300], boxShadow: '0px 2px 12px rgba(255, 190, 40, 0.5)' },
  claimText: { fontSize: 14, fontWeight: '800', color: colors.onGold },
});
