import { Linking } from 'react-native';

/** Leaves for a page, a mail form or another application. A phone without one for it stays where it is. */
export function openWebPage(address: string): void {
  Linking.openURL(address).catch(() => {});
}
