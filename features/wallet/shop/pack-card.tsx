import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/lib/formatters';
import type { RechargeTier, TopUpPack } from '@/shared/top-up-packs';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { formatPackAmount } from './shop-rules';

/** No other file uses this yet. Most cards are 22 points lower, and they grow with large letters. */
export const FIXED_PACK_CARD_HEIGHT = 152;
/** From this price on, packs have a richer design. */
const LARGE_PRICE = 2_000;
/** The extra gold of each first-recharge offer. */
const RIBBONS: Record<RechargeTier, string> = { A: '+500K', B: '+4M', C: '+50M' };

interface PackCardProps {
  pack: TopUpPack;
  isSelected: boolean;
  isFirstRechargeClaimed: boolean;
  formattedPrice?: string;
  onSelect: (pack: TopUpPack) => void;
  onOpenFirstRecharge: (tier: RechargeTier) => void;
}

export const PackCard = memo(function PackCard({
  pack,
  isSelected,
  isFirstRechargeClaimed,
  formattedPrice,
  onSelect,
  onOpenFirstRecharge,
}: PackCardProps) {
  const { t } = useTranslation('wallet');
  const { fs } = useScale();
  const { firstRechargeTier: tier, totalGold, superCoins, bonusPercent, exp, storePrice } = pack;
  const price = formattedPrice ?? `₹${formatNumber(storePrice)}`;
  const badge = pack.isPopular ? t('popularBadge') : pack.isBestValue ? t('bestValueBadge') : null;
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityState={{ checked: isSelected }}
      accessibilityLabel={`${formatPackAmount(totalGold)} Gold, ${price}`}
      onPress={() => onSelect(pack)}
      style={styles.card}
    >
      <LinearGradient
        colors={storePrice >= LARGE_PRICE ? ['#5a3a12', '#2a1640'] : ['#35186b', '#1b0d38']}
        style={[styles.body, storePrice >= LARGE_PRICE && styles.large, isSelected && styles.selected]}
      >
        {badge && (
          <Text numberOfLines={1} style={styles.badge}>
            {badge}
          </Text>
        )}
        <View style={styles.gold}>
          <CurrencyIcon type="gold" amount={totalGold} size={34} />
          <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.amount, { fontSize: fs(27, 20) }]}>
            {formatPackAmount(totalGold)}
          </Text>
          {bonusPercent > 0 && <Text style={styles.bonus}>{`+${bonusPercent}%`}</Text>}
        </View>
        <View style={styles.more}>
          <CurrencyIcon type="superCoins" amount={superCoins} size={15} />
          <Text numberOfLines={1} style={[styles.small, { fontSize: fs(12, 11) }]}>
            {`${formatPackAmount(superCoins)} SC`}
          </Text>
          <Text numberOfLines={1} style={[styles.exp, { fontSize: fs(11, 11) }]}>
            {`+${formatNumber(exp)} SVIP Exp`}
          </Text>
        </View>
        <View style={[styles.price, isSelected && styles.goldPrice]}>
          {isSelected && <Icon name="checkmark" size={15} color={colors.onGold} />}
          <Text numberOfLines={1} style={[styles.priceText, isSelected && styles.dark]}>
            {price}
          </Text>
        </View>
      </LinearGradient>
      {tier && !isFirstRechargeClaimed && (
        <Pressable
          accessibilityLabel={`${t('firstRecharge')} ${RIBBONS[tier]}`}
          hitSlop={8}
          onPress={() => onOpenFirstRecharge(tier)}
          style={styles.ribbon}
        >
          <Icon name="gift" size={11} color={colors.text.bright} />
          <Text style={styles.ribbonText}>{RIBBONS[tier]}</Text>
        </Pressable>
      )}
    </Pressable>
  );
});

const styles = StyleSheet.create({
  card: { width: '48.4%', minHeight: FIXED_PACK_CARD_HEIGHT - 22 },
  body: {
    flex: 1,
    justifyContent: 'flex-end',
    gap: 7,
    paddingTop: 20,
    borderRadius: 18,
    borderWidth: 2,
    borderColor: 'rgba(255, 255, 255, 0.09)',
    overflow: 'hidden',
  },
  large: { borderColor: 'rgba(255, 200, 77, 0.35)' },
  selected: { borderColor: colors.accent.gold, boxShadow: '0px 0px 14px rgba(255, 200, 77, 0.45)' },
  badge: {
    position: 'absolute',
    top: 0,
    start: 0,
    paddingHorizontal: 9,
    paddingVertical: 2,
    borderBottomEndRadius: 10,
    fontSize: 10,
    lineHeight: 16,
    fontWeight: '800',
    textTransform: 'uppercase',
    color: colors.onGold,
    backgroundColor: colors.accent.gold,
  },
  gold: { flexDirection: 'row', alignItems: 'center', gap: 5, paddingHorizontal: 8 },
  amount: { flexShrink: 1, fontFamily: fonts.displayExtraBold, lineHeight: 36, color: colors.text.bright },
  bonus: {
    paddingHorizontal: 5,
    borderRadius: 6,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 17,
    fontWeight: '800',
    color: '#052e16',
    backgroundColor: hues.green[400],
  },
  more: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 3, paddingHorizontal: 8 },
  small: { lineHeight: 17, fontWeight: '700', color: hues.amber[200] },
  exp: { flexShrink: 1, marginStart: 'auto', lineHeight: 16, color: hues.violet[300] },
  price: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    paddingVertical: 7,
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  goldPrice: { backgroundColor: colors.accent.gold },
  priceText: { fontSize: 15, lineHeight: 21, fontWeight: '800', color: colors.text.bright },
  dark: { color: colors.onGold },
  ribbon: {
    position: 'absolute',
    top: -5,
    end: -3,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 99,
    backgroundColor: '#e11d74',
    boxShadow: '0px 2px 8px rgba(225, 29, 116, 0.6)',
  },
  ribbonText: { fontSize: 11, lineHeight: 15, fontWeight: '800', color: colors.text.bright },
});
