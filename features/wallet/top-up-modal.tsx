// The coin shop: packs, first-recharge offers and the payment method of this build.

import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { isPlayBuild } from '@/config/env';
import { formatNumber } from '@/lib/formatters';
import { FIRST_RECHARGE_TIERS, type RechargeTier, type TopUpPack } from '@/shared/top-up-packs';
import { AppModal } from '@/ui/app-modal';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { CloseButton } from '@/ui/primitives/close-button';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts, hues, spacing } from '@/ui/theme';
import { CashfreePaymentModal } from './checkout/cashfree-payment-modal';
import { getPlayProductsWithDetails, type ServerProduct } from './play-billing';
import { FirstRechargeModal } from './shop/first-recharge-modal';
import { PackCard } from './shop/pack-card';
import { RewardSummaryModal } from './shop/reward-summary-modal';
import {
  formatPackAmount,
  type PackCurrency,
  packToBeginWith,
  svipProgress,
  tiersOnSale,
  tierToOffer,
} from './shop/shop-rules';
import { useOffers } from './shop/use-offers';
import { usePurchase } from './shop/use-purchase';

export interface TopUpModalProps {
  visible: boolean;
  onClose: () => void;
  /** How many coins the user is missing. */
  targetShortfall?: number;
  /** Currency of the shortfall. Gold by default. */
  currency?: PackCurrency;
  /** The pack that is selected at first. */
  initialPackId?: string;
}

/** Mounted only while open, so that its state resets each time. */
export const TopUpModal = ({ visible, ...props }: TopUpModalProps) => (visible ? <Shop {...props} /> : null);

/** Returns the store's price of a pack or product. Undefined without a store. */
function useStorePrices(): (id: string) => string | undefined {
  // Empty until the store has answered, and for good if it fails or this isn't a Play build.
  // Prices then come from the packs.
  const [products, setProducts] = useState<ServerProduct[]>([]);
  useEffect(() => {
    if (!isPlayBuild) return;
    // Cleared on unmount, so that a late answer doesn't set the state of a shop that is already
    // closed.
    let isCurrent = true;
    // The second callback ignores a failure on purpose: without store prices the shop still works,
    // and the rejection doesn't go unhandled.
    getPlayProductsWithDetails().then(
      (found) => isCurrent && setProducts(found),
      () => {},
    );
    return () => {
      isCurrent = false;
    };
  }, []);
  // Accepts either kind of ID, as the pack cards ask with the ID of a pack. If nothing matches,
  // the result is undefined and the caller has to fall back.
  return (id) => products.find(({ tierId, productId }) => tierId === id || productId === id)?.formattedPrice;
}

/**
 * Picks one of three texts: the highest tier is reached, the way to the next tier, or the way to
 * the first one.
 */
function useSvipLine(user?: { svipTier?: number | null; monthlyRechargeExp?: number }): string {
  const { t } = useTranslation('wallet');
  // A user who isn't loaded and a user without a tier both count as tier 0.
  const tier = user?.svipTier ?? 0;
  const progress = svipProgress(tier, user?.monthlyRechargeExp);
  // No progress means that there is no next tier, so neither `missing` nor `next` may be read
  // before this check.
  if (!progress) return t('svipMaxBanner');
  const exp = formatNumber(progress.missing);
  // Tier 0 has a text of its own, because the general one names the current tier.
  return tier > 0
    ? t('svipProgressBanner', { tier, exp, nextTier: progress.next })
    : t('svipZeroProgressBanner', { exp });
}

/**
 * Joins three sources: `useOffers` supplies the packs and what is claimed, `usePurchase` runs the
 * payment, and the state here holds the selection and the offer. Most values are derived on each
 * render, so they follow when packs or claims load late.
 */
function Shop({ onClose, targetShortfall = 0, currency, initialPackId }: Omit<TopUpModalProps, 'visible'>) {
  const { t } = useTranslation('wallet');
  const bottom = useBottomInset(spacing.md);
  const { packs, isKnown, user, claimed, tierValues } = useOffers();
  // Null means that the user hasn't selected a pack or started to pay. An offer may open by itself
  // only in that state.
  const [chosenId, setChosenId] = useState<string | null>(null);
  // The user's choice comes first, then `initialPackId`, then the pack that suits the shortfall.
  // An ID that isn't in the list falls through to the last rule, so a changed pack list doesn't
  // leave the selection empty while there is a pack to begin with.
  const chosen =
    packs.find(({ id }) => id === (chosenId ?? initialPackId)) ??
    packToBeginWith(packs, targetShortfall, currency);
  // `closeSummary` stays inside `purchase`, because the shop wraps it in a function of the same
  // name.
  const { buy, busy, notice, summary, checkout, ...purchase } = usePurchase(packs);
  // The shop opens with a first-recharge offer, even if the offers load a moment later. It doesn't if the user has
  // selected a pack by then, came because of a shortfall, or has just paid: they may pay for it twice.
  // `laterOffer` is undefined until an offer was opened or closed.
  const [laterOffer, setOffer] = useState<RechargeTier | null>();
  // A notice marked as old doesn't count as news, so it doesn't hold back the offer.
  const hasNews = notice !== null && !notice.isOld;
  // `useState` keeps the value of the first render. If the shop opened with news, the offer stays
  // away even after that notice is gone.
  const [hadNews] = useState(hasNews);
  // Each of the four conditions is enough to hold back the offer. A shortfall of 0, the default,
  // counts as none.
  const mayOffer = chosenId === null && !targetShortfall && !hadNews && !hasNews;
  const tiers = tiersOnSale(packs);
  // Derived and not stored, so that the offer appears as soon as `isKnown` turns true, and
  // disappears if news arrives before the user has touched it.
  const initialOffer = isKnown && mayOffer ? tierToOffer(tiers, claimed) : null;
  // Undefined and null differ here. Undefined still follows `initialOffer`, while null means
  // closed and stays closed, even if the initial offer would still apply. The offer is also hidden
  // while a purchase is busy or a summary is open, without losing its value.
  const offer = laterOffer === undefined ? initialOffer : laterOffer;
  const priceOf = useStorePrices();
  // The store's own price has priority, since that is what the store will charge. Otherwise the
  // pack's price is shown in rupees.
  const priceText = ({ id, storePrice }: TopUpPack) => priceOf(id) ?? `₹${formatNumber(storePrice)}`;
  const svipLine = useSvipLine(user);

  /** Keeps the pack selected while paying, although the preselection changes with the balance. */
  const pay = (pack: TopUpPack) => {
    // This also ends the automatic offer, as `chosenId` is no longer null.
    setChosenId(pack.id);
    void buy(pack);
  };
  // Buys the pack that belongs to a first-recharge tier. It goes through `pay`, so the pack is
  // also selected in the grid behind the offer.
  const buyTier = (tier: RechargeTier) => {
    // Closed before paying, so the offer doesn't come back by itself when the purchase is no
    // longer busy.
    setOffer(null);
    const pack = packs.find(({ id }) => id === FIRST_RECHARGE_TIERS[tier].packId);
    // If the tier's pack isn't in the current list, the offer just closes and nothing is bought.
    if (pack) pay(pack);
  };
  // After the purchase of a tier, leads on to the next offer. Other purchases only close the
  // summary.
  const closeSummary = () => {
    purchase.closeSummary();
    // `summary` is still the value of this render, so it can be read after closing. If no tier is
    // left to offer, null keeps the offer closed.
    if (summary?.tierTitle) setOffer(tierToOffer(tiers, claimed));
  };

  return (
    <AppModal visible animationType="slide" onClose={onClose} safeTop contentStyle={styles.atBottom}>
      <View style={[styles.sheet, glow]}>
        <View style={styles.handle} />
        <View style={styles.header}>
          <Icon name="wallet" size={22} color={colors.accent.gold} />
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {t('topUp')}
          </Text>
          <CloseButton onPress={onClose} />
        </View>
        {isKnown && (
          <View style={styles.svip}>
            <Icon name="ribbon" size={16} color="#e9d5ff" />
            <Text numberOfLines={2} style={styles.svipText}>
              {svipLine}
            </Text>
          </View>
        )}
        {notice && (
          <Text selectable accessibilityLiveRegion="polite" style={[styles.notice, styles[notice.kind]]}>
            {notice.message}
          </Text>
        )}
        <ScrollView
          // Otherwise, while a text field has the focus, the first tap may select nothing. "Pay" would buy another pack.
          keyboardShouldPersistTaps="handled"
          style={styles.scroll}
          contentContainerStyle={styles.grid}
        >
          {packs.map((pack) => (
            <PackCard
              key={pack.id}
              pack={pack}
              isSelected={pack === chosen}
              isFirstRechargeClaimed={
                !isKnown || !tiers.some((tier) => tier === pack.firstRechargeTier && !claimed.includes(tier))
              }
              formattedPrice={priceOf(pack.id)}
              onSelect={({ id }) => setChosenId(id)}
              onOpenFirstRecharge={setOffer}
            />
          ))}
        </ScrollView>
        {chosen && (
          <View style={[styles.bar, { paddingBottom: bottom }]}>
            <View style={styles.total}>
              <View style={styles.line}>
                <CurrencyIcon type="gold" amount={chosen.totalGold} size={20} />
                <Text numberOfLines={1} style={styles.gold}>
                  {`${formatPackAmount(chosen.totalGold)} Gold`}
                </Text>
              </View>
              <Text numberOfLines={1} style={styles.extras}>
                {`+${formatPackAmount(chosen.superCoins)} SC · +${formatNumber(chosen.exp)} SVIP Exp`}
              </Text>
            </View>
            <ZefaGoldButton
              size="lg"
              title={`Pay ${priceText(chosen)}`}
              loading={busy}
              onPress={() => pay(chosen)}
              style={busy && styles.busy}
            />
          </View>
        )}
      </View>
      {checkout && (
        <CashfreePaymentModal
          visible
          {...checkout}
          onClose={purchase.closeCheckout}
          onVerify={purchase.endCheckout}
        />
      )}
      {offer && !summary && !busy && (
        <FirstRechargeModal
          key={offer}
          initialTier={offer}
          tiers={tiers}
          claimedTiers={claimed}
          priceOf={priceOf}
          tierValues={tierValues}
          onBuyTier={buyTier}
          onClose={() => setOffer(null)}
        />
      )}
      <RewardSummaryModal visible={summary !== null} data={summary} onClose={closeSummary} />
    </AppModal>
  );
}

/**
 * Built once for the module, since it depends on nothing in the component.
 */
const glow = gradient(down(['#3b1778', '#1a0a36', '#10061f']));

/**
 * `error`, `success` and `news` are looked up by the kind of the notice, so their names must match
 * those kinds. The sheet has a fixed height and `scroll` takes what is left, which keeps the pay
 * bar at the bottom edge while the packs scroll.
 */
const styles = StyleSheet.create({
  busy: { opacity: 0.7 },
  atBottom: { justifyContent: 'flex-end' },
  sheet: {
    height: '82%',
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderTopWidth: 1.5,
    borderColor: 'rgba(255, 200, 77, 0.5)',
    overflow: 'hidden',
  },
  handle: {
    alignSelf: 'center',
    width: 40,
    height: 4,
    marginTop: 8,
    borderRadius: 2,
    backgroundColor: 'rgba(255, 255, 255, 0.25)',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 16, paddingVertical: 10 },
  title: {
    flex: 1,
    fontFamily: fonts.displayExtraBold,
    fontSize: 22,
    lineHeight: 32,
    color: colors.text.bright,
  },
  svip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 16,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 14,
    backgroundColor: 'rgba(168, 85, 247, 0.28)',
  },
  svipText: { flex: 1, fontSize: 12.5, lineHeight: 18, fontWeight: '600', color: '#f3e8ff' },
  notice: {
    marginHorizontal: 16,
    marginTop: 10,
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderRadius: 12,
    overflow: 'hidden',
    fontSize: 13,
    lineHeight: 19,
    color: colors.text.bright,
  },
  error: { backgroundColor: 'rgba(220, 38, 38, 0.55)' },
  success: { backgroundColor: 'rgba(22, 163, 74, 0.5)' },
  news: { backgroundColor: colors.surface.strong },
  scroll: { flex: 1 },
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: 14,
    paddingHorizontal: 16,
    paddingTop: 16,
    paddingBottom: 18,
  },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingTop: 12,
    borderTopWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: '#160830',
  },
  total: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  gold: { flexShrink: 1, fontSize: 17, lineHeight: 24, fontWeight: '800', color: colors.text.bright },
  extras: { fontSize: 11.5, lineHeight: 17, color: hues.violet[300] },
});
