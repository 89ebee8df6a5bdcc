// What a rank offers: daily gold, cosmetics and perks. Also sells the next rank.

import { type UseQueryResult, useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { refreshAfterVoucher } from '@/features/store/refresh';
import { setPrivacySettings } from '@/features/users/api';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { invalidateWallet } from '@/hooks/use-wallet';
import { perform } from '@/lib/api/perform';
import { outcomeOf } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { APP_QUERY_KEYS, OWN_RECORD_KEYS } from '@/lib/query-keys';
import { useEvent } from '@/lib/use-event';
import type { TopUpPack } from '@/shared/top-up-packs';
import type { UserRecord } from '@/shared/wire/identity';
import type { VipStatus, Voucher } from '@/shared/wire/vip';
import { useScale } from '@/ui/scale';
import { claimDailySvipCoins, getResolvedPerks, getVouchers, redeemVoucher } from '../api';
import { CosmeticCards } from '../cosmetics/cosmetic-cards';
import { HIGHEST_TIER, perkTrackOf } from '../perks';
import { type PrivacyField, PrivilegeGrid } from '../privileges/privilege-grid';
import type { Offer } from '../purchase/offer';
import { PurchaseCards } from '../purchase/purchase-cards';
import { switchAnonymous } from '../show-yourself';
import { Checklist } from '../standing/checklist';
import { DailyGoldBanner } from '../standing/daily-gold-banner';
import { TierHeader } from '../standing/tier-header';
import { TierLadder } from '../standing/tier-ladder';
import { isCustomIdVoucher } from '../vouchers';
import type { Notice } from './notice-card';
import type { CenterSheet } from './sheets';
import { Vault } from './vault';

/**
 * Perks and vouchers younger than this are taken from the cache when the page is mounted again,
 * for instance after a change of tab. An invalidation still reloads them.
 */
const FRESH_MS = 30_000;

/**
 * Tiers count from 1, not 0: a length of 3 gives [1, 2, 3].
 */
const tiersUpTo = (length: number) => Array.from({ length }, (_, index) => index + 1);
/**
 * Built once, so that the ladder gets the same array in every render. The keys are those of
 * `perkTrackOf`, not the values of `track`.
 */
const TIERS = { vip: tiersUpTo(HIGHEST_TIER.vip), svip: tiersUpTo(HIGHEST_TIER.svip) };

interface PrivilegesPageProps {
  track: string;
  user?: UserRecord;
  /**
   * The query itself, needed to load the status again after a claim. `data` is its result, which
   * the parent passes only once it is there.
   */
  status: UseQueryResult<VipStatus>;
  data: VipStatus;
  /** What the next purchase would buy, and its price. */
  offer: Offer;
  /**
   * To be read together with `isTierActive`: the checklist, for example, gets 0 instead of this
   * tier when it isn't active.
   */
  currentTier: number;
  isTierActive: boolean;
  /**
   * The tier being looked at in the ladder, which may differ from the user's own.
   */
  selectedTier: number;
  selectTier: (tier: number) => void;
  onOpenPurchase: () => void;
  /** The user has tapped a locked perk. `tier` is the lowest one that has it. */
  onUnlock: (tier: number) => void;
  /**
   * Sheets, notices and the purchase belong to the parent, since they lie over the whole screen.
   */
  onOpen: (sheet: CenterSheet) => void;
  onNotice: (notice: Notice) => void;
}

/**
 * Lays out the sections for one loaded status. The daily gold and the vault have hooks that send
 * their requests and report through `onNotice`; whatever needs a sheet or a purchase goes up
 * through the callbacks.
 */
export function PrivilegesPage({
  track,
  user,
  status,
  data,
  offer,
  currentTier,
  isTierActive,
  selectedTier,
  selectTier,
  onOpenPurchase,
  onUnlock,
  onOpen,
  onNotice,
}: PrivilegesPageProps) {
  const { scale } = useScale();
  // The props that the header, the cosmetics and the perk grid have in common.
  const standing = { track, currentTier, isTierActive, userProfile: user };
  const gold = useDailyGold(status, onNotice);
  const vault = useVault(onNotice);
  // Here the perks only decide where `setUpId` leads. Until they have loaded, it opens the custom
  // ID sheet; if they then show no free characters, it opens the store's.
  const { data: perks } = useQuery({
    queryKey: APP_QUERY_KEYS.user.vipPerks,
    queryFn: getResolvedPerks,
    staleTime: FRESH_MS,
  });

  // The switches show the server's state: they only move once it has been loaded again, and stay after a refusal.
  const changePrivacy = (change: () => Promise<unknown>) =>
    void perform(change, {
      changes: [APP_QUERY_KEYS.user.vipStatus, ...OWN_RECORD_KEYS],
      failure: () => {},
    });
  // Sends only the setting that was switched, so the other one can't be overwritten with an
  // outdated value. Any field but `hideCountry` is sent as `hideLastSeen`, so a third field would
  // need its own case.
  const togglePrivacy = useEvent((field: PrivacyField, value: boolean) =>
    changePrivacy(() =>
      setPrivacySettings(field === 'hideCountry' ? { hideCountry: value } : { hideLastSeen: value }),
    ),
  );
  // Takes another call than the two settings above, but reloads the same records afterwards.
  const toggleAnonymous = useEvent((value: boolean) => changePrivacy(() => switchAnonymous(value)));
  const setUpTitle = useEvent(() => onOpen({ name: 'identity' }));
  // The lowest ranks have no free ID, only a discount in the store.
  const setUpId = useEvent(() => onOpen({ name: perks && !perks.customIdFreeChars ? 'idShop' : 'customId' }));
  const select = useEvent(selectTier);
  // The string 'tier' stands for the membership, anything else is a coin pack, whose id is handed
  // to the top-up sheet.
  const takeOffer = useEvent((offering: 'tier' | TopUpPack) =>
    offering === 'tier' ? onOpenPurchase() : onOpen({ name: 'topUp', packId: offering.id }),
  );

  return (
    <>
      <TierHeader {...standing} status={data} offer={offer} onOpenPurchase={onOpenPurchase} scale={scale} />
      <DailyGoldBanner
        track={track}
        isTierActive={isTierActive}
        dailyGoldAmount={data.dailyGoldAmount ?? (track === 'svip' ? data.svipDailyGold : data.vipDailyGold)}
        dailyClaimedToday={data.dailyClaimedToday === true}
        isClaiming={gold.busy}
        onClaim={gold.claim}
      />
      <Checklist user={user} currentTier={isTierActive ? currentTier : 0} />
      <TierLadder
        track={track}
        ladderArray={TIERS[perkTrackOf(track)]}
        selectedLadderTier={selectedTier}
        currentTier={currentTier}
        onSelectTier={select}
        status={data}
      />
      <CosmeticCards {...standing} selectedTier={selectedTier} />
      <PrivilegeGrid
        {...standing}
        selectedLadderTier={selectedTier}
        onTogglePrivacy={togglePrivacy}
        onToggleAnonymous={toggleAnonymous}
        onSetupTitle={setUpTitle}
        onSetupCustomId={setUpId}
        onOpenPurchase={onUnlock}
      />
      <PurchaseCards track={track} status={data} onOpenOfferingModal={takeOffer} />
      <Vault
        vouchers={vault.vouchers}
        busy={vault.busy}
        onUse={(voucher) =>
          isCustomIdVoucher(voucher) ? onOpen({ name: 'customId', voucher }) : vault.redeem(voucher)
        }
      />
    </>
  );
}

/**
 * Claims the gold in a fixed order: request, notice, wallet, status. The steps after the notice
 * run whether or not the claim succeeded.
 */
function useDailyGold(status: UseQueryResult<VipStatus>, onNotice: (notice: Notice) => void) {
  const { t } = useTranslation('vip');
  const { busy, run } = useOneAtATime();
  const claim = async () => {
    try {
      const { coinsGranted } = await claimDailySvipCoins();
      // `count` lets i18next choose the plural form, while `amount` is the formatted number for
      // the text.
      const message = t('dailyGoldClaimedMsg', {
        count: coinsGranted,
        amount: formatNumber(coinsGranted),
      });
      onNotice({ type: 'success', title: t('claimSuccess'), message });
    } catch (error) {
      // `outcomeOf` supplies the title and the message that a notice needs.
      onNotice({ type: 'error', ...outcomeOf(error, t('claimFailed'), 'Could not claim daily Gold.') });
    }
    // Needed after an error, too: the gold may have been credited although the answer got lost.
    invalidateWallet();
    // The button stays disabled until the status tells whether today's gold was claimed.
    await status.refetch();
  };
  // `void` drops the promise, as the banner doesn't wait for a result.
  return { busy, claim: useEvent(() => void run(claim)) };
}

/**
 * Loads the vouchers and redeems those that need no further input. A voucher for a custom ID
 * doesn't get here: the page opens a sheet for it, where the ID is chosen. `busy` is shared by the
 * whole list, not kept for each voucher.
 */
function useVault(onNotice: (notice: Notice) => void) {
  const vouchers = useQuery({
    queryKey: APP_QUERY_KEYS.user.vouchers('active'),
    // Asks for one page of up to 20. The state is part of the query key, too, and the two must
    // agree.
    queryFn: () => getVouchers({ limit: 20, state: 'active' }),
    staleTime: FRESH_MS,
  });
  const { busy, run } = useOneAtATime();
  const redeem = async ({ id }: Voucher) => {
    try {
      // Sent without a custom ID, so the body is the default empty object.
      await redeemVoucher(id);
      const message = 'Your benefit has been successfully activated!';
      onNotice({ type: 'success', title: 'Voucher Redeemed 🎉', message });
    } catch (error) {
      const otherwise = 'Voucher redemption failed. Please try again.';
      onNotice({ type: 'error', ...outcomeOf(error, 'Redemption Notice', otherwise) });
    }
    // Also runs after a failure, because the server may have redeemed the voucher before the
    // connection broke.
    refreshAfterVoucher();
    // By default, `refetch` doesn't reject when the request fails, so `redeem` still ends
    // normally.
    await vouchers.refetch();
  };
  return {
    vouchers,
    busy,
    // Wraps the voucher in a function, since `run` takes the task to start, not a promise already
    // running.
    redeem: (voucher: Voucher) => void run(() => redeem(voucher)),
  };
}
