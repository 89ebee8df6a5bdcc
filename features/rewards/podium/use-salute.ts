/*
 * Sends the applause, records it in the cached spotlight so that the podium changes at once, and
 * then shows an alert that fits the answer.
 */
import { useTranslation } from 'react-i18next';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { DailySpotlight } from '@/shared/wire/rewards';
import { SPOTLIGHT_KEY, salutePodium } from '../api';

/** Applauds yesterday's winners. Possible once a day. */
export function useSalute() {
  const { t } = useTranslation('common');
  // An empty answer becomes `{}`, because `onDone` destructures it.
  return useDeed(async () => (await salutePodium()) ?? {}, {
    changes: [SPOTLIGHT_KEY, APP_QUERY_KEYS.user.wallet],
    failure: [t('error'), t('saluteFailed')],
    onDone({ saluteCount, allowed, alreadySaluted }) {
      // Does nothing if no spotlight is cached. Without a count in the answer, a known 4 becomes
      // 5.
      queryClient.setQueryData<DailySpotlight>(
        SPOTLIGHT_KEY,
        (known) =>
          known && { ...known, hasSaluted: true, saluteCount: saluteCount ?? (known.saluteCount ?? 0) + 1 },
      );
      if (allowed === false) {
        AppAlert.alert(t('deviceLimitNoticeTitle'), t('deviceLimitNoticeBody'));
      } else if (!alreadySaluted) {
        AppAlert.alert(t('saluteSuccessTitle'), t('saluteSuccessBody'));
      }
    },
  });
}
