/*
 * Connects the buttons of the family browser to the two server calls behind them, and announces
 * how each call ended. Joining runs at once for a signed-in user and sends a guest to the login
 * page, while withdrawing starts only after a confirmation. Each call hands `useDeed` the query
 * keys it affects and the texts for a failure, and the returned busy flags let the page show
 * progress.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import type { FamilyRecord } from '@/shared/wire/family';
import { useAuthStore } from '@/store/auth.store';
import { joinClan, withdrawClanApplication } from '../api';
import { useMyFamilyApplication } from '../apply/use-my-family-application';
import { CLAN_KEYS, FAMILY_KEYS } from '../refresh';

/** Joins a family, and withdraws an application. */
export function useJoining() {
  const { t } = useTranslation('clans');
  const isSignedIn = useAuthStore((s) => s.userId !== null);
  const { isPendingFor } = useMyFamilyApplication();
  const joining = useDeed(({ _id }: FamilyRecord) => joinClan(_id), {
    changes: FAMILY_KEYS,
    failure: [t('genericError'), t('failedToJoinClan')],
    // A successful call doesn't have to mean membership. The status `pending` means that the
    // family still has to decide, so the user isn't welcomed yet. Any other answer, even an empty
    // one, counts as having joined.
    onDone(answer, { name }) {
      if (answer?.status === 'pending')
        AppAlert.alert(t('familyApplied'), t('familyAppliedDesc', { clanName: name }));
      else AppAlert.alert(t('welcome'), t('joinedClanSuccess'));
    },
  });
  const withdrawing = useDeed(withdrawClanApplication, {
    changes: [CLAN_KEYS.myApplications],
    failure: [t('withdrawError'), t('genericError')],
    onDone: () => AppAlert.alert(t('applicationWithdrawn'), t('applicationWithdrawnDesc')),
  });

  const join = (family: FamilyRecord) => {
    if (isSignedIn) void joining.run(family);
    else router.push('/login');
  };
  const askToWithdraw = ({ _id, name }: FamilyRecord) =>
    AppAlert.alert(t('withdrawApplication'), t('withdrawApplicationPrompt', { clanName: name }), [
      { text: t('cancel'), style: 'cancel' },
      { text: t('withdrawApplication'), style: 'destructive', onPress: () => void withdrawing.run(_id) },
    ]);

  return { join, isJoining: joining.busy, isPendingFor, askToWithdraw, isWithdrawing: withdrawing.busy };
}
