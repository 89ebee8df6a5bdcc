// Buys a membership: finds the offer, pays it once, and shows the outcome.
import { type UseQueryResult, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { useWallet } from '@/hooks/use-wallet';
import { doOnce } from '@/lib/api/deeds';
import { failureText } from '@/lib/api/server-error';
import { queryClient, refreshAll } from '@/lib/query-client';
import { APP_QUERY_KEYS, OWN_RECORD_KEYS } from '@/lib/query-keys';
import type { VipStatus } from '@/shared/wire/vip';
import { COURT_KEYS, getVipTiers, purchaseSvip, purchaseVip } from '../api';
import type { Notice } from '../center/notice-card';
import { offerOf, standingOf } from './offer';

const FRESH_MS = 60_000;

interface Purchase {
  track: string;
  selectedTier: number;
  status: UseQueryResult<VipStatus>;
  onNotice: (notice: Notice) => void;
}

export function usePurchase({ track, selectedTier, status, onNotice }: Purchase) {
  const { t } = useTranslation('vip');
  const isSvip = track === 'svip';
  const tiers = useQuery({ queryKey: ['vip-tiers'], queryFn: getVipTiers, staleTime: FRESH_MS });
  const wallet = useWallet();
  const { busy, run } = useOneAtATime();
  const [isOpen, setOpen] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const offer = offerOf(track, selectedTier, status.data, tiers.data);
  const [tierAtOpening, setTierAtOpening] = useState<number | null>(null);
  // If the user gets the tier while the dialog is open, the offer changes to the next tier. Close the dialog then,
  // because another press would buy that tier, too.
  if (isOpen && status.data && tierAtOpening !== offer.targetTier)
    if (tierAtOpening === null) setTierAtOpening(offer.targetTier);
    else setOpen(false);

  const celebrate = () => {
    setOpen(false);
    const { inventory, vipPerks, vouchers, wallet: purse } = APP_QUERY_KEYS.user;
    void refreshAll([vipPerks, purse, inventory, vouchers(), ...OWN_RECORD_KEYS, COURT_KEYS.overview]);
    onNotice({
      type: 'success',
      title: t('purchaseSuccessTitle'),
      message: t(isSvip ? 'svipPurchasedMsg' : 'patentPurchasedMsg'),
    });
  };

  const buy = async () => {
    setError(null);
    const { targetTier } = offer;
    const hasTier = async () => {
      const { data } = await status.refetch({ throwOnError: true });
      const { currentTier, isTierActive } = standingOf(track, data);
      return (isTierActive && currentTier >= targetTier) || undefined;
    };
    try {
      await doOnce({
        name: `rank ${track} ${targetTier}`,
        noticeTitle: `${isSvip ? 'SVIP' : 'VIP'} ${targetTier}`,
        send: (key) => (isSvip ? purchaseSvip : purchaseVip)(targetTier, key).then(() => true),
        findResult: hasTier,
      });
    } catch (failure) {
      return setError(failureText(failure, t('purchaseFailed')));
    }
    // Update the cached status, so that the same tier can't be bought again even if the new status fails to
    // load.
    queryClient.setQueryData<VipStatus>(APP_QUERY_KEYS.user.vipStatus, (old) => ({
      ...old,
      ...(isSvip ? { svipTier: targetTier, isSvipActive: true } : { vipTier: targetTier, isVipActive: true }),
    }));
    celebrate();
    await status.refetch();
  };

  return {
    offer,
    /** Undefined while it is unknown. */
    balance: wallet.superCoins ?? status.data?.walletSuperCoins,
    busy,
    error,
    isOpen,
    open: () => {
      setError(null);
      setTierAtOpening(null);
      setOpen(true);
    },
    close: () => setOpen(false),
    buy: () => void run(buy),
  };
}
