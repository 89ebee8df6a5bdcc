import { Linking } from 'react-native';

/** Fails on a phone without WhatsApp: asking first would need a right to see which applications are there. */
export const openWhatsApp = async (address: string): Promise<void> => {
  await Linking.openURL(address);
};
