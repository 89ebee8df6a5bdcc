import * as SecureStore from 'expo-secure-store';

/** Whether the entries can only be read by this application. */
export const isEncrypted = true;

/** Only needed in browsers, where several tabs share the store. */
export const restartWhenChangedElsewhere = (_key: string): void => {};

/** Small secrets, encrypted by the phone. */
export const secureStore = {
  get: (key: string): Promise<string | null> => SecureStore.getItemAsync(key),
  set: (key: string, value: string): Promise<void> => SecureStore.setItemAsync(key, value),
  remove: (key: string): Promise<void> => SecureStore.deleteItemAsync(key),
  getSync: (key: string): string | null => SecureStore.getItem(key),
};
