/*
 * Puts a question before each way out: the ask functions only open an alert, its destructive
 * button runs the deed, and the deed's onDone reports success. Both deeds list FAMILY_KEYS, since
 * either one ends the user's membership, on which all those queries depend.
 */
import { useTranslation } from 'react-i18next';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { disbandClan, leaveClan } from '../api';
import { FAMILY_KEYS } from '../refresh';

/** The two ways out of a family: members leave it, the leader disbands it. */
export function useLeaving() {
  const { t } = useTranslation('clans');
  const leave = useDeed(leaveClan, {
    changes: FAMILY_KEYS,
    failure: [t('common:error'), t('couldNotLeaveFamily')],
    onDone: () => AppAlert.alert(t('leftFamilyTitle'), t('leftFamilyDesc')),
  });
  const disband = useDeed(disbandClan, {
    changes: FAMILY_KEYS,
    failure: ['Error', 'Could not disband family.'],
    onDone: () => AppAlert.alert('Family Disbanded', 'Your family has been disbanded.'),
  });

  // isLeaving follows the leave deed alone and stays false while a family is being disbanded.
  return {
    isLeaving: leave.busy,
    // Returns as soon as the alert is open. Nothing is sent if the user chooses to stay, as that
    // button has no handler.
    askToLeave: () =>
      AppAlert.alert(t('leaveFamilyTitle'), t('leaveFamilyDesc'), [
        { text: t('stay'), style: 'cancel' },
        { text: t('leaveFamilyConfirm'), style: 'destructive', onPress: () => void leave.run() },
      ]),
    askToDisband: () =>
      AppAlert.alert(
        'Disband Family',
        'Are you sure you want to permanently disband this family? All members will be removed and family progress lost.',
        [
          { text: 'Cancel', style: 'cancel' },
          { text: 'Disband Forever', style: 'destructive', onPress: () => void disband.run() },
        ],
      ),
  };
}
