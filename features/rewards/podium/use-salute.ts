import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { showOutcome } from '@/lib/server-error';
import type { DailySpotlight, SaluteAnswer } from '@/shared/wire/rewards';
import { SPOTLIGHT_KEY, salutePodium } from '../api';

/** Applause for the winners, once a day. */
export function useSalute() {
  const { t } = useTranslation('common');
  const [hasSaluted, setSaluted] = useState(false);
  const { busy, run } = useOneAtATime();

  const salute = async () => {
    let answer: SaluteAnswer;
    try {
      answer = (await salutePodium()) ?? {};
    } catch (error) {
      showOutcome(error, t('error', 'Error'), t('saluteFailed', 'Failed to salute'));
      return;
    }
    const { saluteCount, allowed, alreadySaluted } = answer;
    setSaluted(true);
    queryClient.setQueryData<DailySpotlight>(
      SPOTLIGHT_KEY,
      (known) =>
        known && { ...known, hasSaluted: true, saluteCount: saluteCount ?? (known.saluteCount ?? 0) + 1 },
    );
    queryClient.invalidateQueries({ queryKey: SPOTLIGHT_KEY });
    queryClient.invalidateQueries({ queryKey: APP_QUERY_KEYS.user.wallet });
    if (allowed === false) {
      AppAlert.alert(
        t('deviceLimitNoticeTitle', 'Device Limit Reached'),
        t(
          'deviceLimitNoticeBody',
          'This device has reached its daily reward limit. Your salute was recorded!',
        ),
      );
    } else if (!alreadySaluted) {
      AppAlert.alert(
        t('saluteSuccessTitle', 'Saluted!'),
        t('saluteSuccessBody', 'You saluted the champions and earned 10,000 Gold!'),
      );
    }
  };

  return { hasSaluted, busy, salute: () => run(salute) };
}
