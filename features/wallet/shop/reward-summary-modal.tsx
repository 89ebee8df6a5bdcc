// Shows everything that a purchase has brought.

import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { RewardItem } from '@/shared/top-up-packs';
import { AppModal } from '@/ui/app-modal';
import { Confetti } from '@/ui/confetti';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, hues, spacing } from '@/ui/theme';
import { REWARD_ICONS } from './reward-preview-card';

export interface RewardSummary {
  goldCredited: number;
  superCoinsCredited: number;
  expEarned: number;
  /** Only set after a first purchase. */
  tierTitle?: string;
  items?: RewardItem[];
}

interface RewardSummaryModalProps {
  visible: boolean;
  data: RewardSummary | null;
  onClose: () => void;
}

export function RewardSummaryModal({ visible, data, onClose }: RewardSummaryModalProps) {
  const { t } = useTranslation('wallet');
  const bottom = useBottomInset(spacing.md);
  if (!visible || !data) return null;
  const { goldCredited, superCoinsCredited, expEarned, tierTitle, items = [] } = data;
  return (
    <AppModal visible animationType="slide" onClose={onClose} contentStyle={styles.atBottom}>
      <View style={[styles.sheet, glow, { paddingBottom: bottom }]}>
        <Confetti style={styles.confetti} />
        <View style={styles.handle} />
        <View style={styles.ring}>
          <Icon name="sparkles" size={30} color={colors.accent.gold} />
        </View>
        <Text accessibilityRole="header" style={styles.title}>
          {t('rewardSummaryTitle')}
        </Text>
        <Text style={styles.subtitle}>{t('rewardSummarySub')}</Text>
        <ScrollView style={styles.scroll} contentContainerStyle={styles.body}>
          <View style={styles.figures}>
            {goldCredited > 0 && (
              <Figure
                icon={<CurrencyIcon type="gold" amount={goldCredited} size={20} />}
                label={t('goldCredited')}
                value={`+${formatNumber(goldCredited)}`}
              />
            )}
            {superCoinsCredited > 0 && (
              <Figure
                icon={<CurrencyIcon type="superCoins" amount={superCoinsCredited} size={20} />}
                label={t('superCoinsCredited')}
                value={`+${formatNumber(superCoinsCredited)}`}
              />
            )}
            {expEarned > 0 && (
              <Figure
                icon={<Icon name="ribbon" size={20} color={hues.purple[400]} />}
                label={t('expRecorded')}
                value={`+${formatNumber(expEarned)} SVIP Exp`}
              />
            )}
          </View>
          {items.length > 0 && (
            <>
              <View style={styles.heading}>
                <Icon name="gift" size={16} color={colors.accent.gold} />
                <Text style={styles.headingText}>
                  {tierTitle ? `${tierTitle} Rewards` : t('unlockedPerks')}
                </Text>
              </View>
              {items.map(({ id, type, name, duration }) => (
                <View key={id} style={styles.item}>
                  <Icon
                    name={type === 'theme' || type === 'voucher' ? 'card' : (REWARD_ICONS[type] ?? 'card')}
                    size={20}
                    color={hues.violet[300]}
                  />
                  <View style={styles.texts}>
                    <Text numberOfLines={1} style={styles.name}>
                      {name}
                    </Text>
                    <Text style={styles.duration}>{duration}</Text>
                  </View>
                </View>
              ))}
            </>
          )}
        </ScrollView>
        <ZefaGoldButton title={t('done')} onPress={onClose} />
      </View>
    </AppModal>
  );
}

const Figure = ({ icon, label, value }: { icon: ReactNode; label: string; value: string }) => (
  <View style={styles.figure}>
    {icon}
    <Text numberOfLines={1} style={styles.label}>
      {label}
    </Text>
    <Text numberOfLines={1} style={styles.value}>
      {value}
    </Text>
  </View>
);

const glow = gradient(down(['#4a1a86', '#1d0b3d']));

const styles = StyleSheet.create({
  atBottom: { justifyContent: 'flex-end' },
  confetti: {
    position: 'absolute',
    top: -150,
    alignSelf: 'center',
    width: 400,
    height: 400,
    pointerEvents: 'none',
  },
  sheet: {
    maxHeight: '85%',
    alignItems: 'stretch',
    paddingHorizontal: 20,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1.5,
    borderColor: 'rgba(255, 200, 77, 0.55)',
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    marginVertical: 10,
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.25)',
  },
  ring: {
    alignSelf: 'center',
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    borderWidth: 2,
    borderColor: colors.accent.gold,
    backgroundColor: colors.surface.gold,
  },
  title: {
    marginTop: 8,
    fontFamily: fonts.displayExtraBold,
    fontSize: 22,
    lineHeight: 32,
    textAlign: 'center',
    color: colors.text.bright,
  },
  subtitle: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: '#c9c4de' },
  scroll: { maxHeight: 360, flexShrink: 1, marginVertical: 14 },
  body: { gap: 8 },
  figures: { paddingHorizontal: 14, borderRadius: 18, backgroundColor: 'rgba(255, 255, 255, 0.07)' },
  figure: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 46 },
  label: { flex: 1, fontSize: 14, color: '#e6e1f7' },
  value: { fontSize: 15, fontWeight: '800', color: colors.accent.gold },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6, marginTop: 6 },
  headingText: { fontSize: 14, fontWeight: '700', color: colors.text.bright },
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 9,
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  texts: { flex: 1 },
  name: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.text.bright },
  duration: { fontSize: 12, lineHeight: 16, color: hues.lilac[700] },
});
