import { Linking } from 'react-native';

/** False in browsers. */
export const hasAppSettings = typeof Linking.openSettings === 'function';

/** Opens the application's page in the phone's settings, for permissions. */
export function openAppSettings(): void {
  Linking.openSettings().catch(() => {});
}
