// The page to which a payment outside of the application returns. Shows whether the coins have arrived.

import { router } from 'expo-router';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import { formatNumber } from '@/lib/formatters';
import { completeAuthBrowser } from '@/lib/platform/auth-browser';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { usePaymentCheck } from './checkout/use-payment-check';

/** If the shop is waiting for this page, it closes the window within this time. */
const HANDED_OVER_MS = 3_000;
const LATER = 'If money was debited, your coins will be added automatically within a few minutes.';

export function PaymentStatusScreen({ orderId }: { orderId?: string }) {
  const { t } = useTranslation('common');
  // In a browser's payment window, the shop waits for this page, closes it and checks the order. But the shop
  // may have been closed or reloaded meanwhile, and this page can't find out.
  const [canCheck, setCanCheck] = useState(() => !completeAuthBrowser());
  useEffect(() => {
    const timer = setTimeout(() => setCanCheck(true), HANDED_OVER_MS);
    return () => clearTimeout(timer);
  }, []);
  const { state, retry } = usePaymentCheck(orderId, canCheck);

  const report = () =>
    AppAlert.alert(
      'Report Payment Issue',
      `Order reference: ${orderId || 'unknown'}\n\nPlease share this reference with Tavrio Support so our team can immediately locate your transaction.`,
    );
  return (
    <ScreenContainer>
      <View style={styles.column}>
        {state.kind === 'checking' && (
          <>
            <ActivityIndicator size="large" color={colors.accent.gold} />
            <Text style={styles.text}>{t('confirmingYourPayment')}</Text>
          </>
        )}
        {state.kind === 'credited' && (
          <>
            <Sign icon="checkmark" color={hues.green[500]} />
            <Text accessibilityRole="header" style={styles.title}>
              {t('coinsAdded')}
            </Text>
            {state.coins > 0 ? (
              <View style={styles.coins}>
                <CurrencyIcon type="gold" amount={state.coins} size={28} />
                <Text style={styles.amount}>{`${formatNumber(state.coins)} coins are in your wallet.`}</Text>
              </View>
            ) : (
              <Text style={styles.text}>This payment is already in your wallet.</Text>
            )}
          </>
        )}
        {state.kind === 'pending' && (
          <>
            <Sign icon="hourglass-outline" color={hues.amber[500]} />
            <Text accessibilityRole="header" style={styles.title}>
              {t('paymentProcessing')}
            </Text>
            <Text style={styles.text}>{t('ifYouCompletedThePaymentYour')}</Text>
            {!!orderId && <Text selectable style={styles.reference}>{`Ref: ${orderId}`}</Text>}
          </>
        )}
        {state.kind === 'error' && (
          <>
            <Sign icon="warning" color={colors.status.dangerFill} />
            <Text accessibilityRole="header" style={styles.title}>
              {t('couldnapostConfirmThePayment')}
            </Text>
            <Text style={styles.text}>{`${state.message} ${LATER}`}</Text>
            {!!state.orderId && <Text selectable style={styles.reference}>{`Ref: ${state.orderId}`}</Text>}
            <View style={styles.buttons}>
              <ZefaGoldButton title="Retry" onPress={retry} style={styles.grow} />
              <Pressable onPress={report} style={styles.plain}>
                <Text style={styles.plainText}>Report Issue</Text>
              </Pressable>
            </View>
          </>
        )}
        {state.kind !== 'checking' && (
          <ZefaGoldButton
            title={t('goToWallet')}
            size="lg"
            onPress={() => router.replace('/wallet')}
            style={styles.wallet}
          />
        )}
      </View>
    </ScreenContainer>
  );
}

const Sign = ({ icon, color }: { icon: IconName; color: string }) => (
  <View style={[styles.sign, { borderColor: color, backgroundColor: `${color}26` }]}>
    <Icon name={icon} size={42} color={color} />
  </View>
);

const styles = StyleSheet.create({
  column: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 14, padding: 28 },
  sign: {
    width: 92,
    height: 92,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 46,
    borderWidth: 2,
  },
  title: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 24,
    lineHeight: 34,
    textAlign: 'center',
    color: colors.text.bright,
  },
  text: { maxWidth: 340, fontSize: 15, lineHeight: 22, textAlign: 'center', color: hues.lilac[200] },
  coins: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  amount: { flexShrink: 1, fontSize: 17, lineHeight: 24, fontWeight: '700', color: colors.accent.gold },
  reference: { fontSize: 12, lineHeight: 17, color: hues.lilac[700] },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 12, alignSelf: 'stretch' },
  grow: { flex: 1 },
  plain: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.3)',
  },
  plainText: { fontSize: 15, fontWeight: '700', color: colors.text.bright },
  wallet: { alignSelf: 'stretch', marginTop: 10 },
});
