import { Linking } from 'react-native';

/** Rejects if WhatsApp isn't installed. Checking first would need a permission to list applications. */
export const openWhatsApp = async (address: string): Promise<void> => {
  await Linking.openURL(address);
};
