import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { getTrustedDevices, revokeTrustedDevice, type TrustedDevice } from '@/features/auth/api';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/server-error';
import { clearTrustedDevice } from '@/store/auth.store';

export function useTrustedDevices() {
  const { t } = useTranslation('settings');
  /** Undefined until the first answer. */
  const [devices, setDevices] = useState<TrustedDevice[]>();
  const [hasFailed, setHasFailed] = useState(false);
  const [removingId, setRemovingId] = useState<string | null>(null);

  const load = () => {
    setHasFailed(false);
    getTrustedDevices().then(setDevices, () => setHasFailed(true));
  };
  useEffect(load, []);

  const forget = async (device: TrustedDevice) => {
    setRemovingId(device.id);
    try {
      await revokeTrustedDevice(device.id);
      if (device.isCurrent) await clearTrustedDevice();
      // The device is gone, whether or not the list can be had again.
      await getTrustedDevices().then(setDevices, () => {});
      AppAlert.alert('Device Removed', 'This device has been removed from your trusted devices.');
    } catch (error) {
      showOutcome(error, 'Error', 'Failed to remove trusted device.');
    } finally {
      setRemovingId(null);
    }
  };

  const askToForget = (device: TrustedDevice) =>
    AppAlert.alert(
      t('forgetThisDevice'),
      t(
        'forgetDeviceConfirm',
        'Are you sure you want to forget this device? Quick login will no longer work on this device until you sign in with password again.',
      ),
      [
        { text: t('common:cancel'), style: 'cancel' },
        { text: t('forgetThisDevice'), style: 'destructive', onPress: () => void forget(device) },
      ],
    );

  return { devices, hasFailed, removingId, load, askToForget };
}
