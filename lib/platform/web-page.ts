import { Linking } from 'react-native';

/** Opens a web page, an e-mail form or another application. Does nothing if the phone can't open it. */
export function openWebPage(address: string): void {
  Linking.openURL(address).catch(() => {});
}

/** Opens the first address for which the phone has an application. Rejects if it has none for any of them. */
export async function openFirstThatWorks([address, ...others]: string[]): Promise<void> {
  if (!address) throw new Error('Nothing opens this address.');
  await Linking.openURL(address).catch(() => openFirstThatWorks(others));
}
