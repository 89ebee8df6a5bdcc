// Shows the gateway's payment page inside the application, if no browser window can be opened.

import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { formatNumber } from '@/lib/formatters';
import { logger } from '@/lib/logger';
import { EmbeddedPage, type EmbeddedPageHandle } from '@/lib/platform/embedded-page';
import { openFirstThatWorks, openWebPage } from '@/lib/platform/web-page';
import { AppModal } from '@/ui/app-modal';
import { CurrencyIcon } from '@/ui/currency-icon';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { isReturn, judgeAddress, readPageMessage } from './load-filter';

/**
 * Sent by the embedded page as its user agent, whatever device the application runs on: mobile
 * Chrome on Android.
 */
const USER_AGENT =
  'Mozilla/5.0 (Linux; Android 14; Mobile) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/124.0.0.0 Mobile Safari/537.36';
/**
 * Stands in on the error screen when `renderError` gets an empty description, so the user still
 * sees a possible cause and a way on.
 */
const BLOCKED =
  'A network or ad-blocker issue prevented loading. If you use Private DNS (e.g. AdGuard), turn it off or open in browser.';

/**
 * `orderId` and `visible` just decide whether the modal mounts. `Payment` does not read them, so
 * `onVerify` must already know which order it checks.
 */
interface CashfreePaymentModalProps {
  visible: boolean;
  orderId: string;
  paymentUrl: string;
  /**
   * The two amounts are for the title bar. Neither is passed to the page, so changing them changes
   * the display and not the payment.
   */
  inrAmount: number;
  expectedCoins: number;
  /**
   * Leaves the checkout without a check: the close button calls it directly and not through
   * `verify`.
   */
  onClose: () => void;
  /**
   * Called when the page reports that the payment has ended, or when the user asks. Checks the order, then closes the
   * checkout.
   */
  onVerify: () => Promise<void>;
}

/**
 * An empty address or order id renders nothing, even if `visible` is true. Hiding the modal
 * unmounts `Payment`, which drops the page and any reported problem, so the next opening starts
 * from `paymentUrl` again.
 */
export const CashfreePaymentModal = (props: CashfreePaymentModalProps) =>
  props.visible && props.paymentUrl && props.orderId ? <Payment {...props} /> : null;

function Payment({ paymentUrl, inrAmount, expectedCoins, onClose, onVerify }: CashfreePaymentModalProps) {
  const { t } = useTranslation('wallet');
  const bottom = useBottomInset();
  // Needed for the Retry button, which reloads the page in place. The handle is null until the
  // page has mounted, hence the `?.` at the call.
  const page = useRef<EmbeddedPageHandle>(null);
  const { busy, run } = useOneAtATime();
  /** An error that the page has reported. The page stays open, so that the user can pay in another way. */
  const [problem, setProblem] = useState('');
  // Opens the first address of the payment, not the one that the page has moved on to. The modal
  // stays open behind the browser, so the user can come back and press the status button.
  const openBrowser = () => openWebPage(paymentUrl);
  const verify = () => run(onVerify);

  const mayLoad = (address: string) => {
    const verdict = judgeAddress(address);
    // A web address that contains `/payments/cashfree/return` passes here too, because
    // `judgeAddress` looks at the scheme alone. `isReturn` in `onNavigate` recognises it and
    // starts the check.
    if (verdict === 'load') return true;
    if (verdict === 'verify') void verify();
    // The link contains payee and amount, so don't log it.
    else openFirstThatWorks(verdict).catch(() => logger.warn('No application took the payment link.'));
    // Reached before the check or the opening of the other application has finished, as neither is
    // awaited. The answer has to be given at once, so failures are handled apart from it.
    return false;
  };
  // Takes the raw text that the page sends. `readPageMessage` gives null for text such as `hello`
  // or an unknown type, and then none of the three conditions holds.
  const handleMessage = (text: string) => {
    const message = readPageMessage(text);
    // The message is just a signal. No coins are credited here on the word of the page; the
    // outcome comes from `onVerify`.
    if (message?.type === 'PAYMENT_DONE') void verify();
    if (message?.type === 'OPEN_BROWSER') openBrowser();
    // `readPageMessage` puts a fixed sentence in place of a missing error text, so the banner
    // appears even for `{"type":"CF_ERROR","error":{}}`. A later error replaces the earlier one.
    if (message?.type === 'CF_ERROR') setProblem(message.message);
  };

  return (
    <AppModal visible animationType="slide" onClose={onClose} safeTop>
      <View style={styles.screen}>
        <View style={styles.bar}>
          <CloseButton onPress={onClose} />
          <View style={styles.titles}>
            <View style={styles.line}>
              <Icon name="lock-closed" size={12} color={colors.status.successText} />
              <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
                {t('cashfreeSecureGateway')}
              </Text>
            </View>
            <View style={styles.line}>
              <Text style={styles.price}>{`₹${formatNumber(inrAmount)} •`}</Text>
              <CurrencyIcon type="gold" amount={expectedCoins} size={14} />
              <Text numberOfLines={1} style={styles.price}>{`${formatNumber(expectedCoins)} Coins`}</Text>
            </View>
          </View>
          <Pressable accessibilityLabel="Open in browser" hitSlop={10} onPress={openBrowser}>
            <Icon name="open-outline" size={20} color={hues.lilac[200]} />
          </Pressable>
          <Pressable disabled={busy} onPress={verify} style={styles.check}>
            {busy ? (
              <ActivityIndicator size="small" color={colors.text.bright} />
            ) : (
              <Text style={styles.checkText}>{t('checkStatus')}</Text>
            )}
          </Pressable>
        </View>
        {!!problem && (
          <Text accessibilityLiveRegion="assertive" style={styles.problem}>
            {problem}
          </Text>
        )}
        <View style={[styles.page, { paddingBottom: bottom }]}>
          <EmbeddedPage
            ref={page}
            address={paymentUrl}
            userAgent={USER_AGENT}
            mayLoad={mayLoad}
            onNavigate={(address) => isReturn(address) && void verify()}
            onMessage={handleMessage}
            renderLoading={() => (
              <Waiting
                title={t('connectingToCashfreeSecureCheckout')}
                text={t('supportsUpiGpayPhonepePaytmCards')}
              />
            )}
            renderError={(description) => (
              <View style={styles.waiting}>
                <Icon name="warning" size={40} color={colors.status.dangerText} />
                <Text style={styles.waitingTitle}>Could not load payment gateway</Text>
                <Text style={styles.waitingText}>{description || BLOCKED}</Text>
                <ZefaGoldButton title="Retry" onPress={() => page.current?.reload()} />
                <ZefaGoldButton title="Open in Browser" onPress={openBrowser} />
              </View>
            )}
          />
        </View>
        {busy && (
          <View style={styles.cover}>
            <Waiting title={t('verifyingPayment')} text={t('contactingBankCashfreeServersToCredit')} />
          </View>
        )}
      </View>
    </AppModal>
  );
}

/**
 * Serves both as the loading view of the page and as the content of the cover during a check. It
 * fills its parent by absolute position, so the parent must have a size of its own.
 */
const Waiting = ({ title, text }: { title: string; text: string }) => (
  <View style={styles.waiting}>
    <ActivityIndicator size="large" color={colors.accent.gold} />
    <Text style={styles.waitingTitle}>{title}</Text>
    <Text style={styles.waitingText}>{text}</Text>
  </View>
);

/**
 * `cover` is rendered last in `screen` and spans all of it, so during a check it lies over the bar
 * as well as the page. `waiting` has an opaque background, which hides the white of `page` behind
 * the loading and error views.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#140828' },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 12 },
  titles: { flex: 1, gap: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  title: { flexShrink: 1, fontSize: 11, fontWeight: '700', textTransform: 'uppercase', color: '#bbf7d0' },
  price: { flexShrink: 1, fontSize: 13, lineHeight: 18, fontWeight: '700', color: colors.text.bright },
  check: {
    minWidth: 96,
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 18,
    backgroundColor: hues.violet[600],
  },
  checkText: { fontSize: 12, fontWeight: '700', color: colors.text.bright },
  problem: {
    paddingHorizontal: 16,
    paddingVertical: 10,
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '600',
    color: colors.text.bright,
    backgroundColor: '#b91c1c',
  },
  page: { flex: 1, backgroundColor: hues.white },
  cover: { position: 'absolute', inset: 0, backgroundColor: 'rgba(10, 4, 20, 0.94)' },
  waiting: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: 28,
    backgroundColor: '#140828',
  },
  waitingTitle: {
    fontSize: 17,
    lineHeight: 24,
    fontWeight: '700',
    textAlign: 'center',
    color: colors.text.bright,
  },
  waitingText: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: '#c9c4de' },
});
