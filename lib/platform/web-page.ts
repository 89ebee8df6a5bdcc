import { Linking } from 'react-native';

/** Leaves for a page, a mail form or another application. A phone without one for it stays where it is. */
export function openWebPage(address: string): void {
  Linking.openURL(address).catch(() => {});
}

/** Opens the first address that some application takes; fails when none does. */
export async function openFirstThatWorks([address, ...others]: string[]): Promise<void> {
  if (!address) throw new Error('Nothing opens this address.');
  await Linking.openURL(address).catch(() => openFirstThatWorks(others));
}
