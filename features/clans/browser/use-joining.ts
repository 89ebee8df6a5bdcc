import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/server-error';
import type { FamilyRecord } from '@/shared/wire/family';
import { useAuthStore } from '@/store/auth.store';
import { joinClan, withdrawClanApplication } from '../api';
import { useMyFamilyApplication } from '../apply/use-my-family-application';
import { refreshFamily } from '../refresh';

/** Joining a family, and taking an application back. */
export function useJoining() {
  const { t } = useTranslation('clans');
  const isSignedIn = useAuthStore((s) => s.userId !== null);
  const { isPendingFor, invalidate } = useMyFamilyApplication();
  const joining = useOneAtATime();
  const withdrawing = useOneAtATime();

  const join = ({ _id, name }: FamilyRecord) => {
    if (!isSignedIn) return router.push('/login');
    void joining.run(async () => {
      try {
        const answer = await joinClan(_id);
        if (answer?.status === 'pending')
          AppAlert.alert(t('familyApplied'), t('familyAppliedDesc', { clanName: name }));
        else AppAlert.alert(t('welcome'), t('joinedClanSuccess'));
        await refreshFamily();
      } catch (error) {
        showOutcome(error, t('genericError'), t('failedToJoinClan'));
      }
    });
  };

  const withdraw = (id: string) =>
    withdrawing.run(async () => {
      try {
        await withdrawClanApplication(id);
        AppAlert.alert(t('applicationWithdrawn'), t('applicationWithdrawnDesc'));
        await invalidate();
      } catch (error) {
        showOutcome(error, t('withdrawError'), t('genericError'));
      }
    });
  const askToWithdraw = ({ _id, name }: FamilyRecord) =>
    AppAlert.alert(t('withdrawApplication'), t('withdrawApplicationPrompt', { clanName: name }), [
      { text: t('cancel'), style: 'cancel' },
      { text: t('withdrawApplication'), style: 'destructive', onPress: () => void withdraw(_id) },
    ]);

  return { join, isJoining: joining.busy, isPendingFor, askToWithdraw, isWithdrawing: withdrawing.busy };
}
