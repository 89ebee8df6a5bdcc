import { createMMKV } from 'react-native-mmkv';

/** The synchronous key-value store, shared by all users of the phone: per-user keys carry the user id. */
export const storage = createMMKV();

/**
 * Keeps something for later. `storage.set` throws on a full phone, where everything else has to go on: here false says that it
 * was not kept.
 */
export function remember(key: string, value: string | number | boolean): boolean {
  try {
    storage.set(key, value);
    return true;
  } catch (error) {
    console.warn('[Storage] Could not keep', key, error);
    return false;
  }
}
