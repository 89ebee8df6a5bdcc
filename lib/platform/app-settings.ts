import { Linking } from 'react-native';

/** The page of this application in the phone's settings, where permissions are given. A browser has none. */
export function openAppSettings(): void {
  Linking.openSettings?.().catch(() => {});
}
