// Buying a pack, from the press to the coins. One purchase at a time; what ends after the shop was closed changes no
// screen, only the balance.
import { useEffect, useRef, useState } from 'react';
import { env, isPlayBuild } from '@/config/env';
import { BOOTSTRAP_KEY } from '@/features/start-up/bootstrap';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { invalidateWallet, WALLET_QUERY_KEY } from '@/hooks/use-wallet';
import { openAuthBrowser } from '@/lib/platform/auth-browser';
import { PAYMENT_REDIRECT } from '@/lib/platform/auth-redirect';
import { queryClient } from '@/lib/query-client';
import { failureText } from '@/lib/server-error';
import { useEvent } from '@/lib/use-event';
import { FIRST_RECHARGE_TIERS, type TopUpPack } from '@/shared/top-up-packs';
import type { BootstrapRecord } from '@/shared/wire/account';
import type { WalletRecord } from '@/shared/wire/wallet';
import { type CashfreeVerdict, createCashfreeOrder } from '../api';
import {
  getPlayAccountHash,
  type PurchaseOutcome,
  playProductId,
  purchasePlayProduct,
  restoreAndProcessPlayPurchases,
  setupPlayBillingListeners,
} from '../play-billing';
import { type Credit, creditBootstrap, creditWallet } from './credit';
import { isCredited, pollCashfreeVerify } from './poll-order';
import type { RewardSummary } from './reward-summary-modal';

export interface ShopNotice {
  kind: 'error' | 'success';
  message: string;
}

export interface Checkout {
  orderId: string;
  paymentUrl: string;
  inrAmount: number;
  expectedCoins: number;
}

const ALREADY = 'This payment was already credited.';
const SHORTLY = 'If completed, your balance will be credited shortly.';
const SUPER_COINS_PER_RUPEE = 10_000;

const checkoutAddress = (paymentUrl: string | undefined, session: string) =>
  paymentUrl || `${env.apiBaseUrl}/payments/cashfree/checkout?session_id=${encodeURIComponent(session)}`;

function creditOfVerdict(verdict: CashfreeVerdict, pack: TopUpPack): Credit {
  const { coinsCredited = 0, baseCoins, inrAmount = 0, isFirstRecharge } = verdict;
  return {
    goldCredited: coinsCredited,
    superCoinsCredited: baseCoins ? Math.round(inrAmount * SUPER_COINS_PER_RUPEE) : 0,
    expEarned: pack.exp,
    tierId: pack.id,
    isFirstRecharge,
  };
}

export function usePurchase(packs: readonly TopUpPack[]) {
  const [notice, setNotice] = useState<ShopNotice | null>(null);
  const [summary, setSummary] = useState<RewardSummary | null>(null);
  const [checkout, setCheckout] = useState<Checkout | null>(null);
  const { busy, run } = useOneAtATime();
  const isOpen = useRef(true);
  const bought = useRef<TopUpPack | undefined>(undefined);

  const tell = (kind: ShopNotice['kind'], message: string) => {
    if (isOpen.current) setNotice({ kind, message });
  };

  /** Shows the coins at once; the server's own figures follow. */
  const credit = (given: Credit) => {
    const pack = packs.find(({ id }) => id === given.tierId) ?? bought.current;
    const tier = given.isFirstRecharge ? pack?.firstRechargeTier : undefined;
    queryClient.setQueryData<WalletRecord>(WALLET_QUERY_KEY, (wallet) => creditWallet(wallet, given));
    queryClient.setQueryData<BootstrapRecord>(BOOTSTRAP_KEY, (record) =>
      creditBootstrap(record, given, tier),
    );
    invalidateWallet();
    setNotice(null);
    setSummary({
      ...given,
      tierTitle: tier && FIRST_RECHARGE_TIERS[tier].title,
      items: tier && FIRST_RECHARGE_TIERS[tier].items,
    });
  };

  const settle = (verdict: CashfreeVerdict, pack: TopUpPack) => {
    if (isCredited(verdict)) credit(creditOfVerdict(verdict, pack));
    else tell('success', SHORTLY);
  };

  const payThroughGateway = async (pack: TopUpPack) => {
    try {
      const order = await createCashfreeOrder(pack.id);
      const { orderId, inrAmount, totalCoins, baseCoins = 0 } = order;
      const paymentUrl = checkoutAddress(order.paymentUrl, order.paymentSessionId);
      try {
        await openAuthBrowser(() => paymentUrl, PAYMENT_REDIRECT);
      } catch {
        // No window can be opened: the page comes into the application.
        if (isOpen.current)
          setCheckout({ orderId, paymentUrl, inrAmount, expectedCoins: totalCoins ?? baseCoins });
        return;
      }
      const result = await pollCashfreeVerify(orderId, () => isOpen.current);
      if (!isOpen.current) return invalidateWallet();
      if (result.kind === 'credited') settle(result.res, pack);
      else tell('success', result.kind === 'already' ? ALREADY : SHORTLY);
      if (result.kind !== 'credited') invalidateWallet();
    } catch (error) {
      tell('error', failureText(error, 'Could not initialize payment gateway.'));
    }
  };

  const payInStore = async (pack: TopUpPack) => {
    try {
      const account = await getPlayAccountHash();
      if (!account)
        throw new Error('Unable to retrieve account verification details. Check your connection.');
      await purchasePlayProduct(playProductId(pack.id), account);
    } catch (error) {
      const message = failureText(error, 'Google Play transaction failed.');
      if (!/cancel/i.test(message)) tell('error', message);
    }
  };

  const onStoreResult = useEvent(({ status, res }: PurchaseOutcome) => {
    invalidateWallet();
    if (status !== 'credited' || !isOpen.current) return;
    // Slow payments end while another pack is chosen: the answer says which one was bought.
    const pack = packs.find(({ id }) => id === res?.tierId) ?? bought.current;
    credit({
      goldCredited: res?.coinsCredited ?? pack?.totalGold ?? 0,
      superCoinsCredited: res?.superCoinsCredited ?? pack?.superCoins ?? 0,
      expEarned: pack?.exp ?? 0,
      tierId: pack?.id,
      isFirstRecharge: res?.isFirstRecharge,
    });
  });

  useEffect(() => {
    isOpen.current = true;
    void restoreAndProcessPlayPurchases();
    const detach = setupPlayBillingListeners(onStoreResult, ({ isUserCancel, message }) => {
      if (!isUserCancel && isOpen.current) setNotice({ kind: 'error', message });
    });
    return () => {
      isOpen.current = false;
      detach();
    };
  }, []);

  return {
    busy,
    notice,
    summary,
    checkout,
    buy: (pack: TopUpPack) =>
      run(async () => {
        bought.current = pack;
        await (isPlayBuild ? payInStore(pack) : payThroughGateway(pack));
      }),
    closeSummary: () => setSummary(null),
    closeCheckout: () => setCheckout(null),
    onCheckoutError: (message: string) => tell('error', message),
    onCheckoutDone(verdict: CashfreeVerdict | 'already') {
      setCheckout(null);
      if (verdict !== 'already') return bought.current && settle(verdict, bought.current);
      tell('success', ALREADY);
      invalidateWallet();
    },
  };
}
