/*
 * Lists the paid pads and lets the user rent them with one of two currencies. A tap on a rent
 * button opens a confirmation, and only its confirm button starts the payment. While a payment
 * runs, a ref keeps out a second one and the state drives the look of both buttons. Success tells
 * the parent and closes the card, while a failure leaves it open for another try.
 */
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import { failureText } from '@/lib/api/server-error';
import { tapLightly } from '@/lib/platform/haptics';
import { AppModal } from '@/ui/app-modal';
import { Icon } from '@/ui/icon';
import { diagonal, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { getSoundboardPadsByPack } from './pads';
import { type PackCurrency, rentAtmospherePack } from './rent-pack';

interface PackCardModalProps {
  visible: boolean;
  onClose: () => void;
  /**
   * Called after a successful rental and before onClose, so the parent can unlock the pads.
   */
  onPurchased: () => void;
  /** The user's rental of the pack has expired. */
  isExpired?: boolean;
}

/** Offers to rent the paid pads for a month. */
export function PackCardModal({ visible, onClose, onPurchased, isExpired = false }: PackCardModalProps) {
  const { t } = useTranslation('soundboard');
  // The currency of the running payment, or null when there is none.
  const [paying, setPaying] = useState<PackCurrency | null>(null);
  // A second tap may come before the buttons are rendered as disabled.
  const isBusy = useRef(false);
  // The state and the ref survive while the card is hidden, since only its output is dropped.
  if (!visible) return null;

  // Nothing is paid or marked as busy here. Cancelling therefore needs no cleanup, and the buttons
  // stay enabled while the question is open.
  const confirmPurchase = (currency: PackCurrency) => {
    const price = t(currency === 'gold' ? 'pack_card_price_gold' : 'pack_card_price_sc');
    AppAlert.alert(t('pack_card_title'), `${t('pack_card_duration')}: ${price}`, [
      { text: t('common:cancel'), style: 'cancel' },
      { text: t('common:confirm'), onPress: () => void handlePurchase(currency) },
    ]);
  };
  const handlePurchase = async (currency: PackCurrency) => {
    // Two quick taps can open two confirmations. If both are confirmed, the second call returns
    // here while the first is still paying.
    if (isBusy.current) return;
    // Has to be set before the first await. A ref changes at once, whereas the new state is seen
    // only in the next render.
    isBusy.current = true;
    tapLightly();
    setPaying(currency);
    try {
      // Throws if the rental fails, so the success message and both callbacks below are skipped.
      await rentAtmospherePack(currency);
      AppAlert.alert(t('pack_card_title'), t('pack_card_success'));
      onPurchased();
      onClose();
    } catch (error) {
      // The English sentence is the fallback for an error that has no better text.
      const reason = failureText(error, 'Could not complete purchase. Please try again.');
      AppAlert.alert(t('pack_card_title'), reason);
    }
    // Reached after success and after failure, because the catch block doesn't throw again.
    // Without this reset, every later attempt would return at the check above.
    isBusy.current = false;
    setPaying(null);
  };

  return (
    <AppModal visible onClose={onClose} safeBottom safeTop contentStyle={styles.centre}>
      <View style={[styles.card, night]}>
        <View style={styles.header}>
          <View style={styles.titles}>
            <Text accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
              {t('pack_card_title')}
            </Text>
            <View style={styles.badge}>
              <Icon name="time" size={12} color={hues.amber[300]} />
              <Text numberOfLines={1} style={styles.badgeText}>
                {t('pack_card_duration')}
              </Text>
            </View>
          </View>
          <CloseButton onPress={onClose} />
        </View>
        <Text style={styles.line}>{t(isExpired ? 'reason_pack_expired' : 'pack_card_desc')}</Text>
        <ScrollView style={styles.scroll} contentContainerStyle={styles.pads}>
          {getSoundboardPadsByPack('atmosphere').map(({ id, name }) => (
            <View key={id} style={styles.pad}>
              <Icon name="volume-medium" size={12} color={hues.purple[400]} />
              <Text numberOfLines={1} style={styles.padName}>
                {name}
              </Text>
            </View>
          ))}
        </ScrollView>
        <RentButton
          currency="gold"
          paying={paying}
          label={t('pack_card_get_gold')}
          onPress={confirmPurchase}
        />
        <RentButton
          currency="super_coins"
          paying={paying}
          label={t('pack_card_get_sc')}
          onPress={confirmPurchase}
        />
      </View>
    </AppModal>
  );
}

/**
 * Both buttons get the same paying value, and each compares it with its own currency.
 */
interface RentButtonProps {
  currency: PackCurrency;
  paying: PackCurrency | null;
  label: string;
  onPress: (currency: PackCurrency) => void;
}

/**
 * If paying is 'gold', both buttons are disabled, but only the gold one reports itself as busy and
 * shows the spinner. The other keeps its icon and label.
 */
function RentButton({ currency, paying, label, onPress }: RentButtonProps) {
  const isGold = currency === 'gold';
  // The same ink colours the spinner, the icon and the label, so that all of them suit the
  // gradient behind.
  const ink = isGold ? colors.onGold : hues.white;
  return (
    <Pressable
      accessibilityLabel={label}
      accessibilityState={{ disabled: paying !== null, busy: paying === currency }}
      disabled={paying !== null}
      onPress={() => onPress(currency)}
      style={[styles.button, isGold ? amber : violet]}
    >
      {paying === currency ? (
        <ActivityIndicator color={ink} />
      ) : (
        <>
          <Icon name={isGold ? 'cash' : 'diamond'} size={18} color={ink} />
          <Text numberOfLines={2} style={[styles.buttonText, { color: ink }]}>
            {label}
          </Text>
        </>
      )}
    </Pressable>
  );
}

/**
 * The gradients don't depend on props, so they are built once for all renders.
 */
const night = gradient(diagonal(['#3b1a78', '#1a0d36', '#120826']));
const amber = gradient(diagonal([hues.amber[200], hues.amber[500]]));
const violet = gradient(diagonal([hues.purple[500], hues.violet[700]]));

/**
 * The card is at most as high as the space around it. Only the list of pads may shrink, so in a
 * low window it scrolls while the title and the rent buttons stay in view. Pads stand two in a
 * row: two bases of 45% and the gap normally fit, a third would make 135% and wraps. flexGrow then
 * widens them to fill the row.
 */
const styles = StyleSheet.create({
  centre: { alignItems: 'center', justifyContent: 'center', padding: 20 },
  card: {
    width: '100%',
    maxWidth: 380,
    maxHeight: '100%',
    padding: 20,
    gap: 12,
    borderRadius: 26,
    borderWidth: 1,
    borderColor: 'rgba(251, 191, 36, 0.4)',
    boxShadow: '0px 20px 60px rgba(0, 0, 0, 0.6)',
  },
  header: { flexDirection: 'row', alignItems: 'flex-start', gap: 8 },
  titles: { flex: 1, alignItems: 'flex-start', gap: 4 },
  title: { fontFamily: fonts.displayBold, fontSize: 22, lineHeight: 32, color: hues.white },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderRadius: 999,
    backgroundColor: 'rgba(251, 191, 36, 0.16)',
  },
  badgeText: { fontSize: 11, lineHeight: 16, fontWeight: '700', color: hues.amber[300] },
  line: { fontSize: 14, lineHeight: 20, color: '#d6cdea' },
  scroll: { flexGrow: 0, flexShrink: 1 },
  pads: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  pad: {
    flexBasis: '45%',
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 6,
    paddingVertical: 7,
    borderRadius: 12,
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  padName: { flex: 1, fontSize: 11, lineHeight: 17, fontWeight: '600', color: '#f1ecfb' },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: 999,
  },
  buttonText: { flexShrink: 1, fontSize: 15, lineHeight: 20, fontWeight: '800', textAlign: 'center' },
});
