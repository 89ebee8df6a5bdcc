import { Linking } from 'react-native';

/** Opens the application's page in the phone's settings, for permissions. Browsers have none. */
export function openAppSettings(): void {
  Linking.openSettings?.().catch(() => {});
}
