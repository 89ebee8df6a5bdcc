// Buying a membership: one request at a time, and never a second one before the first is known to have failed.
import { type UseQueryResult, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { refresh } from '@/features/store/refresh';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { useWallet } from '@/hooks/use-wallet';
import { tapSuccess } from '@/lib/platform/haptics';
import { failureText, isOpenQuestion } from '@/lib/server-error';
import type { VipStatus } from '@/shared/wire/vip';
import { getVipTiers, purchaseSvip, purchaseVip } from '../api';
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
  /** A tier that has been paid, or may have been, while the status could not be read. */
  const [paidTier, setPaidTier] = useState<number | null>(null);
  const offer = offerOf(track, selectedTier, status.data, tiers.data);

  /** Undefined when it cannot be told. */
  const holds = async (tier: number): Promise<boolean | undefined> => {
    const { data, isSuccess } = await status.refetch();
    setPaidTier(isSuccess ? null : tier);
    if (!isSuccess) return undefined;
    const { currentTier, isTierActive } = standingOf(track, data);
    return isTierActive && currentTier >= tier;
  };

  const celebrate = () => {
    setOpen(false);
    refresh(
      'vip-perks',
      'wallet',
      'user-profile',
      'user-me',
      'users-batch',
      'court-overview',
      'store-inventory',
    );
    tapSuccess();
    onNotice({
      type: 'success',
      title: t('purchaseSuccessTitle'),
      message: t(isSvip ? 'svipPurchasedMsg' : 'patentPurchasedMsg'),
    });
  };

  const buy = async () => {
    setError(null);
    const { targetTier } = offer;
    if (paidTier !== null) {
      const isHeld = await holds(paidTier);
      if (isHeld) return celebrate();
      if (isHeld === undefined) return setError(t('purchaseFailed'));
    }
    try {
      await (isSvip ? purchaseSvip(targetTier) : purchaseVip(targetTier));
    } catch (failure) {
      if (isOpenQuestion(failure) && (await holds(targetTier))) return celebrate();
      return setError(failureText(failure, t('purchaseFailed')));
    }
    celebrate();
    // Until the new status is here a confirmation opened again would sell the same tier once more.
    await holds(targetTier);
  };

  return {
    offer,
    balance: wallet.isKnown ? wallet.superCoins : (status.data?.walletSuperCoins ?? 0),
    busy,
    error,
    isOpen,
    open: () => {
      setError(null);
      setOpen(true);
    },
    close: () => setOpen(false),
    buy: () => void run(buy),
  };
}
