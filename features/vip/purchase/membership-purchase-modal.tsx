/*
 * Shows what a membership costs next to the user's balance, with one main button whose meaning
 * depends on the props. It closes the sheet if nothing can be bought, confirms if the balance
 * suffices, and otherwise asks for a top-up of the missing amount. The component holds no state
 * and sends no request: the parent controls visibility, sets `busy` while it works, and passes
 * back any error.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { formatKnown } from '@/lib/formatters';
import { CurrencyIcon } from '@/ui/currency-icon';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { TierBadge } from '@/ui/identity/tier-badge';
import { Pressable } from '@/ui/pressable';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { perkTrackOf } from '../perks';
import { goldFill } from '../standing/looks';

interface MembershipPurchaseModalProps {
  visible: boolean;
  onClose: () => void;
  track: string;
  /** 0 means that there is nothing to buy. */
  targetTier: number;
  price: number;
  /** Undefined while it is unknown. Then only the server checks whether it is enough. */
  balance?: number;
  /** Why nothing can be bought. */
  unavailableReason?: string;
  /**
   * While true, the sheet can neither be closed nor confirmed, and a spinner replaces the button's
   * label.
   */
  busy: boolean;
  /**
   * Shown below either kind of content. Null and an empty string show nothing.
   */
  error?: string | null;
  /**
   * Pressing the button doesn't close the sheet by itself. The parent has to set `visible` to
   * false once the purchase is done.
   */
  onConfirm: () => void;
  /**
   * The shortfall is above 0 whenever this is called, since a shortfall of 0 leads to onConfirm.
   */
  onTopUp: (shortfall: number) => void;
}

/** Asks for confirmation before a month of membership is paid. */
export function MembershipPurchaseModal({
  visible,
  onClose,
  track,
  targetTier,
  price,
  balance,
  unavailableReason,
  busy,
  error,
  onConfirm,
  onTopUp,
}: MembershipPurchaseModalProps) {
  const { t } = useTranslation('vip');
  // Any other track gets the Royal Patent's texts and the gold look.
  const isSvip = track === 'svip';
  // An unknown balance is replaced by the price, which gives a shortfall of 0 and leaves the
  // button on buying. With a price of 700, a balance of 500 gives 200, and one of 900 gives 0
  // instead of -200.
  const shortfall = Math.max(0, price - (balance ?? price));
  const canPay = shortfall === 0;
  // Serves both the close button and requests from CenterModal, so that neither can dismiss the
  // sheet during a purchase.
  const close = () => {
    if (!busy) onClose();
  };
  const press = () => {
    if (busy) return;
    // The reason has to be checked first. An offer that isn't for sale can have a price of 0,
    // which makes canPay true, and the button would then confirm a purchase.
    if (unavailableReason) onClose();
    else if (canPay) onConfirm();
    else onTopUp(shortfall);
  };
  // Follows the same order of cases as `press`. Change both together, or the button will do
  // something other than it says.
  const label = unavailableReason ? t('close') : canPay ? t('buyNow') : t('topUpSuperCoins');
  // Gold stands for closing and buying, violet for topping up. The colours of the spinner and the
  // label depend on it too, to stay readable on the fill.
  const isGold = !!unavailableReason || canPay;
  return (
    <CenterModal visible={visible} onClose={close} maxWidth={340}>
      <PremiumCard variant={isSvip ? 'purple' : 'gold'} accentHighlight style={styles.card}>
        <View style={[styles.hero, isSvip ? svipHero : vipHero]}>
          {targetTier > 0 && (
            <View style={styles.badge}>
              <TierBadge kind={perkTrackOf(track)} tier={targetTier} size="large" />
            </View>
          )}
          <Text accessibilityRole="header" style={styles.title}>
            {t(isSvip ? 'svipPassTitle' : 'royalPatentTitle')}
          </Text>
          {targetTier > 0 && <Text style={styles.tier}>{`${isSvip ? 'SVIP' : 'VIP'} ${targetTier}`}</Text>}
          <Pressable
            accessibilityLabel={t('close')}
            disabled={busy}
            hitSlop={8}
            onPress={close}
            style={styles.close}
          >
            <Icon name="close" size={18} color={hues.white} />
          </Pressable>
        </View>
        <View style={styles.body}>
          {unavailableReason ? (
            <Text style={styles.reason}>{unavailableReason}</Text>
          ) : (
            <>
              <Text style={styles.perk}>{t(isSvip ? 'svipPassPerk' : 'thirtyDayPatent')}</Text>
              <View style={styles.panel}>
                <Amount label={t('price')} amount={price} tier={4} />
                <View style={styles.line} />
                <Amount label={t('yourBalance')} amount={balance} tier={2} isShort={!canPay} />
                {!canPay && <Text style={styles.missing}>{t('needMoreSc', { count: shortfall })}</Text>}
              </View>
            </>
          )}
          {!!error && (
            <Text accessibilityRole="alert" style={styles.error}>
              {error}
            </Text>
          )}
          <Pressable
            accessibilityLabel={label}
            accessibilityState={{ disabled: busy, busy }}
            disabled={busy}
            onPress={press}
            style={[styles.button, isGold ? goldFill : violet]}
          >
            {busy ? (
              <ActivityIndicator size="small" color={isGold ? colors.onGold : hues.white} />
            ) : (
              <Text numberOfLines={1} style={[styles.buttonText, isGold && styles.ink]}>
                {label}
              </Text>
            )}
          </Pressable>
        </View>
      </PremiumCard>
    </CenterModal>
  );
}

interface AmountProps {
  label: string;
  /**
   * Undefined for an unknown balance. formatKnown receives it as it is, and the callback formats
   * known amounts only.
   */
  amount?: number;
  tier: number;
  isShort?: boolean;
}

/**
 * The label takes up the free width, which pushes the icon and the number to the end, so the rows
 * for price and balance line up. The fixed locale writes 2700 as "2,700" whatever the language of
 * the app.
 */
const Amount = ({ label, amount, tier, isShort }: AmountProps) => (
  <View style={styles.amount}>
    <Text style={styles.amountLabel}>{label}</Text>
    <CurrencyIcon type="superCoin" tier={tier} size={18} />
    <Text style={[styles.amountText, isShort && styles.red]}>
      {formatKnown(amount, (known) => known.toLocaleString('en-US'))}
    </Text>
  </View>
);

/**
 * Built once when the module loads, since these fills don't depend on props.
 */
const svipHero = gradient(diagonal([hues.violet[600], hues.violet[900], hues.violet[950]]));
const vipHero = gradient(diagonal([hues.amber[700], '#78350f', '#3b1a05']));
const violet = gradient(diagonal([hues.purple[500], hues.violet[600]]));

/**
 * The side padding of 44 in `hero` equals the close button's width of 32 plus its offset of 12, so
 * a long title can't run under the button. Scaling the badge doesn't change its layout size, so
 * its margin has to leave room for the enlarged picture. The minimum height of `button` keeps it
 * from shrinking when the spinner replaces the label.
 */
const styles = StyleSheet.create({
  card: { width: '100%' },
  hero: { alignItems: 'center', paddingHorizontal: 44, paddingTop: 26, paddingBottom: 16 },
  badge: { marginBottom: 14, transform: [{ scale: 1.5 }] },
  title: {
    fontFamily: fonts.displayBold,
    fontSize: 23,
    lineHeight: 32,
    color: hues.white,
    textAlign: 'center',
  },
  tier: { fontSize: 14, lineHeight: 19, fontWeight: '800', color: hues.gold[500] },
  close: {
    position: 'absolute',
    top: 12,
    end: 12,
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  body: { gap: 12, padding: 18 },
  perk: { fontSize: 13, lineHeight: 19, color: '#e2d5f2', textAlign: 'center' },
  reason: { paddingVertical: 14, fontSize: 15, lineHeight: 21, color: hues.white, textAlign: 'center' },
  panel: {
    gap: 10,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(0, 0, 0, 0.3)',
  },
  line: { height: StyleSheet.hairlineWidth, backgroundColor: 'rgba(255, 255, 255, 0.25)' },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  amountLabel: { flex: 1, fontSize: 13, color: hues.lilac[300] },
  amountText: { fontSize: 16, fontWeight: '800', color: hues.white },
  red: { color: '#ff6b6b' },
  missing: { fontSize: 12, lineHeight: 17, color: '#ffb4b4', textAlign: 'right' },
  error: { fontSize: 13, lineHeight: 18, color: '#ffb4b4', textAlign: 'center' },
  button: { minHeight: 48, alignItems: 'center', justifyContent: 'center', borderRadius: 24 },
  buttonText: { fontSize: 16, lineHeight: 22, fontWeight: '800', color: hues.white },
  ink: { color: colors.onGold },
});
