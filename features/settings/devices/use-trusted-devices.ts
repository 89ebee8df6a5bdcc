/*
 * Loads the trusted devices and lets the user forget one. `askToForget` just opens a question; the
 * destructive button in it starts the deed, which does the removal and names the list as changed.
 */
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { getTrustedDevices, revokeTrustedDevice, type TrustedDevice } from '@/features/auth/api';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { clearTrustedDevice } from '@/store/auth.store';

/**
 * Used by the query and by the deed's `changes`, which must name the same cache entry.
 */
const queryKey = ['trusted-devices'];
const FORGET_QUESTION =
  'Are you sure you want to forget this device? Quick login will no longer work on this device until you sign in with password again.';

export function useTrustedDevices() {
  const { t } = useTranslation('settings');
  const devices = useQuery({ queryKey, queryFn: getTrustedDevices });
  const forget = useDeed(
    async ({ id, isCurrent }: TrustedDevice) => {
      await revokeTrustedDevice(id);
      // Comes after the revoke on purpose: if the server refuses, the error skips this line and
      // the phone keeps its own record.
      if (isCurrent) await clearTrustedDevice();
    },
    {
      each: ({ id }) => id,
      changes: [queryKey],
      failure: ['Error', 'Failed to remove trusted device.'],
      onDone: () =>
        AppAlert.alert('Device Removed', 'This device has been removed from your trusted devices.'),
    },
  );

  const askToForget = (device: TrustedDevice) =>
    AppAlert.alert(t('forgetThisDevice'), FORGET_QUESTION, [
      { text: t('common:cancel'), style: 'cancel' },
      { text: t('forgetThisDevice'), style: 'destructive', onPress: () => void forget.run(device) },
    ]);

  return { devices, isBeingRemoved: forget.isBusy, askToForget };
}
