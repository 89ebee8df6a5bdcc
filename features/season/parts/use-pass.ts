import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { VOUCHER_KEYS } from '@/features/store/refresh';
import { useDeed } from '@/hooks/use-deed';
import { useIsMounted } from '@/hooks/use-is-mounted';
import { AppAlert } from '@/lib/alert';
import { groupAmounts } from '@/lib/amounts';
import { ApiError } from '@/lib/api/error';
import { showOutcome } from '@/lib/api/server-error';
import { formatNumber } from '@/lib/formatters';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { Season, SeasonTrack } from '@/shared/wire/season';
import { claimSeasonReward, purchaseSeasonPremium } from '../api';

/** A reward may contain the same kinds of things as a voucher, so it changes the same queries. */
const CHANGES = [APP_QUERY_KEYS.user.season, ...VOUCHER_KEYS];

/** How many super coins are missing for a purchase: null for any other error, 0 if the server doesn't say. */
function shortfallOf(error: unknown): number | null {
  if (!(error instanceof ApiError) || (error.code !== 'INSUFFICIENT_BALANCE' && error.status !== 402))
    return null;
  const { shortfall } = (error.data ?? {}) as { shortfall?: unknown };
  return typeof shortfall === 'number' ? shortfall : 0;
}

/** Claims rewards and buys the premium pass. */
export function usePass(season: Season) {
  const { t } = useTranslation('season');
  const [isPurchaseSheetOpen, setPurchaseSheetOpen] = useState(false);
  /** The open coin shop, with the missing amount; null while it is closed. */
  const [shop, setShop] = useState<{ shortfall?: number } | null>(null);
  const isMounted = useIsMounted();

  const claiming = useDeed((tier: number, track: SeasonTrack) => claimSeasonReward(season.id, tier, track), {
    changes: CHANGES,
    failure: [t('common:error'), 'Failed to claim reward'],
    onDone: ({ grantSummary }) =>
      AppAlert.alert(t('claimed'), groupAmounts(grantSummary || 'Reward claimed successfully!')),
  });

  const offerTopUp = (shortfall: number) =>
    AppAlert.alert(
      'Insufficient Super Coins',
      `${
        shortfall
          ? `You need ${formatNumber(shortfall)} more Super Coins to unlock the Premium Season Pass.`
          : 'You have insufficient Super Coins to unlock the Premium Season Pass.'
      } Would you like to top up now?`,
      [
        { text: 'Cancel', style: 'cancel' },
        {
          text: 'Top Up',
          onPress: () => {
            // On a slow line, the user may have closed the season pass and its coin shop by now.
            if (!isMounted()) return router.push('/wallet');
            setPurchaseSheetOpen(false);
            setShop({ shortfall: shortfall || undefined });
          },
        },
      ],
    );

  const buying = useDeed(() => purchaseSeasonPremium(season.id), {
    changes: CHANGES,
    failure(error) {
      const shortfall = shortfallOf(error);
      if (shortfall !== null) offerTopUp(shortfall);
      else showOutcome(error, t('common:error'), 'Failed to purchase premium pass');
    },
    onDone() {
      setPurchaseSheetOpen(false);
      AppAlert.alert(t('premiumActive'), 'You have unlocked the Premium Season Pass!');
    },
  });

  return {
    claim: claiming.run,
    isClaiming: claiming.busy,
    buy: buying.run,
    isBuying: buying.busy,
    isPurchaseSheetOpen,
    setPurchaseSheetOpen,
    shop,
    closeShop: () => setShop(null),
  };
}
