// The three first-recharge offers: packs with extra gold and items, each of which a user can buy once.

import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { formatCompact } from '@/lib/format-compact';
import { formatNumber } from '@/lib/formatters';
import { FIRST_RECHARGE_TIERS, type RechargeTier } from '@/shared/top-up-packs';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { CenterModal } from '@/ui/sheets/center-modal';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { trackFirstRechargeEvent } from '../top-up-packs';
import { RewardPreviewCard } from './reward-preview-card';

const TABS: [RechargeTier, string][] = [
  ['A', '₹59'],
  ['B', '₹579'],
  ['C', '₹5,799'],
];

interface FirstRechargeModalProps {
  initialTier: RechargeTier;
  /** The tiers on sale. */
  tiers: readonly RechargeTier[];
  claimedTiers: readonly string[];
  priceOf: (packId: string) => string | undefined;
  tierValues?: Record<string, { itemsValueInr?: number }>;
  onBuyTier: (tier: RechargeTier, inr: number) => void;
  onClose: () => void;
}

export function FirstRechargeModal(props: FirstRechargeModalProps) {
  const { initialTier, tiers, claimedTiers, tierValues, onBuyTier, onClose } = props;
  const { t } = useTranslation('wallet');
  const { height } = useWindowDimensions();
  const [chosen, setChosen] = useState(initialTier);
  const { packId, storePriceInr, totalGold, superCoins, items } = FIRST_RECHARGE_TIERS[chosen];
  const isClaimed = claimedTiers.includes(chosen);
  const worth = tierValues?.[chosen]?.itemsValueInr ?? 0;

  useEffect(() => {
    trackFirstRechargeEvent('first_recharge_modal_view');
    trackFirstRechargeEvent('first_recharge_tab_view', { tier: initialTier });
  }, [initialTier]);
  const choose = (tier: RechargeTier) => {
    setChosen(tier);
    trackFirstRechargeEvent('first_recharge_tab_view', { tier });
  };
  const dismiss = () => {
    trackFirstRechargeEvent('first_recharge_dismiss');
    onClose();
  };
  const pay = () => {
    trackFirstRechargeEvent('first_recharge_claim_click', { tier: chosen });
    onBuyTier(chosen, storePriceInr);
  };

  // In low windows, the pay button scrolls with the content.
  const isLow = height < 480;
  const content = (
    <>
      <View style={styles.header}>
        <Icon name="sparkles" size={20} color={colors.accent.gold} />
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {t('firstRecharge')}
        </Text>
        <CloseButton onPress={dismiss} />
      </View>
      <View accessibilityRole="tablist" style={styles.tabs}>
        {TABS.filter(([tier]) => tiers.includes(tier)).map(([tier, price]) => (
          <Pressable
            key={tier}
            accessibilityRole="tab"
            accessibilityState={{ selected: tier === chosen }}
            onPress={() => choose(tier)}
            style={[styles.tab, tier === chosen && styles.chosen]}
          >
            <Text numberOfLines={1} style={[styles.tabText, tier === chosen && styles.chosenText]}>
              {price}
            </Text>
            {claimedTiers.includes(tier) && (
              <Text numberOfLines={1} style={styles.claimed}>
                {t('claimed')}
              </Text>
            )}
          </Pressable>
        ))}
      </View>
      <View style={styles.worth}>
        <Icon name="trending-up" size={14} color={colors.status.successText} />
        <Text numberOfLines={1} style={styles.worthText}>
          {worth > 0
            ? t('estWorthInr', { amount: formatNumber(worth) })
            : [
                `${t('gold')} ${formatCompact(totalGold)}`,
                `${t('superCoins')} ${formatCompact(superCoins)}`,
                t('itemsCount', { count: items.length }),
              ].join(', ')}
        </Text>
      </View>
      <View style={styles.coins}>
        <Amount type="gold" amount={totalGold} label={t('goldCoins')} />
        <View style={styles.rule} />
        <Amount type="superCoins" amount={superCoins} label={t('superCoins')} />
      </View>
      <Text style={styles.heading}>{t('bundleContents')}</Text>
      <ScrollView style={!isLow && styles.contents} contentContainerStyle={styles.items}>
        {items.map((item) => (
          <RewardPreviewCard key={item.id} item={item} />
        ))}
      </ScrollView>
      <ZefaGoldButton
        disabled={isClaimed}
        title={
          isClaimed
            ? t('claimed')
            : t('payAmount', { price: props.priceOf(packId) ?? `₹${formatNumber(storePriceInr)}` })
        }
        onPress={pay}
      />
      <Pressable hitSlop={6} onPress={dismiss}>
        <Text numberOfLines={1} style={styles.later}>
          {t('maybeLater')}
        </Text>
      </Pressable>
    </>
  );
  return (
    <CenterModal visible onClose={dismiss} maxWidth={440}>
      <View style={[styles.card, glow, { maxHeight: Math.round(height * 0.78) }]}>
        {isLow ? (
          <ScrollView contentContainerStyle={styles.inside}>{content}</ScrollView>
        ) : (
          <View style={[styles.inside, styles.shrink]}>{content}</View>
        )}
      </View>
    </CenterModal>
  );
}

const Amount = ({ type, amount, label }: { type: string; amount: number; label: string }) => (
  <View style={styles.amount}>
    <CurrencyIcon type={type} amount={amount} size={18} />
    <View style={styles.shrink}>
      <Text numberOfLines={1} style={styles.number}>
        {formatCompact(amount)}
      </Text>
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
    </View>
  </View>
);

const glow = gradient(down(['#5b2399', '#2a1055', '#160830']));

const styles = StyleSheet.create({
  card: {
    width: '100%',
    borderRadius: 26,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 200, 77, 0.55)',
    overflow: 'hidden',
  },
  inside: { gap: 10, padding: 16 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: {
    flex: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 20,
    lineHeight: 29,
    color: colors.text.bright,
  },
  tabs: { flexDirection: 'row', gap: 8, marginTop: 4 },
  tab: {
    flex: 1,
    alignItems: 'center',
    paddingVertical: 9,
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: 'transparent',
    backgroundColor: colors.surface.soft,
  },
  chosen: { borderColor: colors.accent.gold, backgroundColor: colors.surface.gold },
  tabText: { fontSize: 15, lineHeight: 21, fontWeight: '800', color: '#c9c4de' },
  chosenText: { color: colors.accent.gold },
  claimed: {
    position: 'absolute',
    top: -9,
    paddingHorizontal: 7,
    borderRadius: 99,
    overflow: 'hidden',
    fontSize: 10,
    lineHeight: 16,
    fontWeight: '700',
    color: '#052e16',
    backgroundColor: hues.green[400],
  },
  worth: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  worthText: { flexShrink: 1, fontSize: 13, lineHeight: 18, fontWeight: '700', color: '#bbf7d0' },
  coins: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 10,
    borderRadius: 16,
    backgroundColor: 'rgba(0, 0, 0, 0.28)',
  },
  rule: { width: 1, height: 30, backgroundColor: 'rgba(255, 255, 255, 0.15)' },
  amount: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 7 },
  shrink: { flexShrink: 1 },
  number: { fontSize: 17, lineHeight: 23, fontWeight: '800', color: colors.text.bright },
  label: { fontSize: 11, lineHeight: 15, color: '#c9c4de' },
  heading: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: '#e6e1f7' },
  contents: { minHeight: 100, maxHeight: 280, flexShrink: 1 },
  items: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  later: { textAlign: 'center', fontSize: 13, lineHeight: 20, color: hues.lilac[500] },
});
