/*
 * Renders a row that scrolls sideways, with one membership card followed by cards for coin packs.
 * The membership card takes its tier and price from the status, while the coin cards come from a
 * fixed list. Nothing is bought here: each press tells the parent which offering to open, through
 * the same callback.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { formatCompact } from '@/lib/format-compact';
import { formatNumber } from '@/lib/formatters';
import { DEFAULT_TOPUP_PACKS, type TopUpPack } from '@/shared/top-up-packs';
import type { VipStatus } from '@/shared/wire/vip';
import { CurrencyIcon } from '@/ui/currency-icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { TierBadge } from '@/ui/identity/tier-badge';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { Heading } from '../parts/heading';
import { perkTrackOf } from '../perks';
import { goldFill, trackLook } from '../standing/looks';
import { standingOf } from './offer';

/**
 * At most the first five packs are offered, in the order of the list.
 */
const PACKS = DEFAULT_TOPUP_PACKS.slice(0, 5);
/**
 * In super coins. Shown when the status has no price for the tier, or hasn't been loaded.
 */
const USUAL_PRICE = 1_000_000;

interface PurchaseCardsProps {
  track: string;
  /**
   * Without it, the membership card shows tier 1.
   */
  status?: VipStatus;
  /**
   * Gets 'tier' from the membership card, and the whole pack from a coin card.
   */
  onOpenOfferingModal: (offering: 'tier' | TopUpPack) => void;
}

/** Offers a membership and coins, side by side. */
export const PurchaseCards = memo(function PurchaseCards(props: PurchaseCardsProps) {
  const { t } = useTranslation('vip');
  return (
    <View>
      <Heading title={t('purchaseAndTopup')} line={t('chooseMembershipOrCoins')} />
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.scroll}
        contentContainerStyle={styles.row}
      >
        <MembershipCard {...props} />
        {PACKS.map((pack) => (
          <CoinCard key={pack.id} pack={pack} onPress={() => props.onOpenOfferingModal(pack)} />
        ))}
      </ScrollView>
    </View>
  );
});

/** Shows the user's own rank and its price, or those of the first one. */
function MembershipCard({ track, status, onOpenOfferingModal }: PurchaseCardsProps) {
  const { t } = useTranslation('vip');
  // The tracks differ in the pill at the bottom: SVIP gets a text about recharging instead of an
  // amount, so no price is looked up for it.
  const isSvip = track === 'svip';
  // standingOf gives 0 for users without a tier, which becomes 1 here. Whether the tier is still
  // active isn't considered, so an expired rank 3 is still shown as 3, with the price of rank 3.
  const tier = standingOf(track, status).currentTier || 1;
  return (
    <Pressable
      accessibilityLabel={isSvip ? 'SVIP Recharge Pass' : 'Royal Patent 30 Days'}
      onPress={() => onOpenOfferingModal('tier')}
      style={[styles.card, styles.membership, trackLook[perkTrackOf(track)].card]}
    >
      <View style={styles.top}>
        <TierBadge kind={perkTrackOf(track)} tier={tier} size="small" />
        <Text numberOfLines={1} style={styles.chip}>
          {t('membership')}
        </Text>
      </View>
      <Text style={styles.title}>{isSvip ? 'SVIP Pass' : 'Royal Patent'}</Text>
      <Text numberOfLines={2} style={styles.subtitle}>
        {t(isSvip ? 'monthlyRechargeActivation' : 'thirtyDayPatent')}
      </Text>
      <View style={[styles.pill, styles.last]}>
        {isSvip ? (
          <Text numberOfLines={1} style={styles.pillText}>
            {t('activeWithRecharge')}
          </Text>
        ) : (
          <>
            <CurrencyIcon type="superCoin" tier={4} size={16} />
            <Text style={styles.pillText}>
              {`${formatCompact(status?.vipPricesScTable?.[tier] ?? USUAL_PRICE)} SC`}
            </Text>
          </>
        )}
      </View>
    </Pressable>
  );
}

/**
 * The visible amount is shortened to fit the narrow card, while the accessibility label has the
 * full number.
 */
function CoinCard({ pack, onPress }: { pack: TopUpPack; onPress: () => void }) {
  const { t } = useTranslation('vip');
  // superCoins decides both the icon and the bonus line. The line is guarded by `superCoins > 0`
  // because a bare `superCoins &&` would yield the number 0, which React Native can't render
  // outside a Text.
  const { totalGold, superCoins, storePrice } = pack;
  return (
    <Pressable
      accessibilityLabel={`${formatNumber(totalGold)} Coins for ₹${storePrice}`}
      onPress={onPress}
      style={[styles.card, styles.coins]}
    >
      <CurrencyIcon type="gold" tier={superCoins ? 3 : 2} size={40} />
      <Text style={styles.amount}>{formatCompact(totalGold)}</Text>
      <Text style={styles.subtitle}>{t('goldCoins')}</Text>
      {superCoins > 0 && (
        <View style={styles.bonus}>
          <CurrencyIcon type="superCoin" tier={2} size={13} />
          <Text style={styles.bonusText}>{`+${superCoins} SC`}</Text>
        </View>
      )}
      <View style={[styles.pill, styles.last]}>
        <Text style={styles.pillText}>{`₹${storePrice}`}</Text>
      </View>
    </Pressable>
  );
}

/**
 * The negative margin of `scroll` lets the cards slide to the edges of a parent with a padding of
 * 16, and the same padding in `row` keeps the first card aligned with the heading. The cards in
 * the row stretch to equal height, and the automatic top margin of `last` pushes each pill to the
 * bottom, so the pills line up. `membership` comes after `card` in the style array, so its border
 * width of 1.5 replaces 1.
 */
const styles = StyleSheet.create({
  scroll: { marginHorizontal: -16 },
  row: { gap: 10, paddingHorizontal: 16, paddingBottom: 6 },
  card: { minHeight: 164, padding: 12, borderRadius: 20, borderWidth: 1 },
  membership: {
    width: 186,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 215, 0, 0.7)',
    boxShadow: '0px 2px 14px rgba(255, 200, 77, 0.28)',
  },
  coins: {
    width: 122,
    alignItems: 'center',
    borderColor: 'rgba(190, 140, 255, 0.28)',
    ...gradient(diagonal(['rgba(98, 52, 170, 0.5)', 'rgba(30, 14, 58, 0.8)'])),
  },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  chip: {
    flexShrink: 1,
    overflow: 'hidden',
    paddingHorizontal: 8,
    borderRadius: 9,
    fontSize: 10,
    lineHeight: 18,
    fontWeight: '700',
    color: hues.gold[200],
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  title: { marginTop: 8, fontFamily: fonts.displayBold, fontSize: 20, lineHeight: 28, color: hues.white },
  subtitle: { fontSize: 11, lineHeight: 16, color: hues.lilac[200] },
  amount: { marginTop: 4, fontSize: 18, lineHeight: 24, fontWeight: '800', color: hues.gold[300] },
  bonus: { flexDirection: 'row', alignItems: 'center', gap: 3, marginTop: 2 },
  bonusText: { fontSize: 10, lineHeight: 14, fontWeight: '700', color: '#f0abfc' },
  pill: {
    minHeight: 28,
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    borderRadius: 14,
    ...goldFill,
  },
  last: { marginTop: 'auto' },
  pillText: { fontSize: 13, lineHeight: 18, fontWeight: '800', color: colors.onGold },
});
