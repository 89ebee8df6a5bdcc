import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { refreshAfterVoucher } from '@/features/store/refresh';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { ApiError } from '@/lib/api-error';
import { formatNumber } from '@/lib/formatters';
import { queryClient } from '@/lib/query-client';
import { showOutcome } from '@/lib/server-error';
import type { Season, SeasonTrack } from '@/shared/wire/season';
import { claimSeasonReward, purchaseSeasonPremium } from '../api';

/** Rewards may be anything. The buttons stay off until the progress has been read again. */
async function readAnew() {
  refreshAfterVoucher();
  await queryClient.invalidateQueries({ queryKey: ['season-me'] });
}

/** Super coins that were missing; null when something else went wrong, 0 when the answer does not say how many. */
function shortfallOf(error: unknown): number | null {
  if (!(error instanceof ApiError) || (error.code !== 'INSUFFICIENT_BALANCE' && error.status !== 402))
    return null;
  const { shortfall } = (error.data ?? {}) as { shortfall?: unknown };
  return typeof shortfall === 'number' ? shortfall : 0;
}

/** Claiming and buying. */
export function usePass(season: Season) {
  const { t } = useTranslation('season');
  const claiming = useOneAtATime();
  const buying = useOneAtATime();
  const [isOffered, setOffered] = useState(false);
  /** What is to be bought; null while the coin shop is closed. */
  const [shop, setShop] = useState<{ shortfall?: number } | null>(null);

  const fail = (error: unknown, otherwise: string) => showOutcome(error, t('common:error'), otherwise);

  const claim = (tier: number, track: SeasonTrack) =>
    claiming.run(async () => {
      try {
        const { grantSummary } = await claimSeasonReward(season.id, tier, track);
        AppAlert.alert(t('claimed'), grantSummary || 'Reward claimed successfully!');
      } catch (error) {
        fail(error, 'Failed to claim reward');
      }
      await readAnew();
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
            setOffered(false);
            setShop({ shortfall: shortfall || undefined });
          },
        },
      ],
    );

  const buy = () =>
    buying.run(async () => {
      try {
        await purchaseSeasonPremium(season.id);
        setOffered(false);
        AppAlert.alert(t('premiumActive'), 'You have unlocked the Premium Season Pass!');
      } catch (error) {
        const shortfall = shortfallOf(error);
        if (shortfall !== null) return offerTopUp(shortfall);
        fail(error, 'Failed to purchase premium pass');
      }
      await readAnew();
    });

  return {
    claim,
    isClaiming: claiming.busy,
    buy,
    isBuying: buying.busy,
    isOffered,
    setOffered,
    shop,
    closeShop: () => setShop(null),
  };
}
