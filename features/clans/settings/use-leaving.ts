import { useTranslation } from 'react-i18next';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/server-error';
import { disbandClan, leaveClan } from '../api';
import { refreshFamily } from '../refresh';

/** The two ways out of a family: members leave it, the leader disbands it. */
export function useLeaving() {
  const { t } = useTranslation('clans');
  const { busy, run } = useOneAtATime();

  const leave = () =>
    run(async () => {
      try {
        await leaveClan();
      } catch (error) {
        return showOutcome(error, t('common:error'), t('couldNotLeaveFamily'));
      }
      AppAlert.alert(t('leftFamilyTitle'), t('leftFamilyDesc'));
      await refreshFamily();
    });
  const disband = () =>
    run(async () => {
      try {
        await disbandClan();
      } catch (error) {
        return showOutcome(error, t('common:error'), t('familyNotDisbanded'));
      }
      AppAlert.alert(t('familyDisbanded'), t('familyDisbandedDesc'));
      await refreshFamily();
    });

  return {
    isLeaving: busy,
    askToLeave: () =>
      AppAlert.alert(t('leaveFamilyTitle'), t('leaveFamilyDesc'), [
        { text: t('stay'), style: 'cancel' },
        { text: t('leaveFamilyConfirm'), style: 'destructive', onPress: () => void leave() },
      ]),
    askToDisband: () =>
      AppAlert.alert(
        'Disband Family',
        'Are you sure you want to permanently disband this family? All members will be removed and family progress lost.',
        [
          { text: 'Cancel', style: 'cancel' },
          { text: 'Disband Forever', style: 'destructive', onPress: () => void disband() },
        ],
      ),
  };
}
