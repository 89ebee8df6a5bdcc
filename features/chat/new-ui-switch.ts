// Setting to go back to the older design of chats and inbox.
import { remember, storage } from '@/lib/mmkv';

const KEY = 'feature_flag:messages_new_ui';

export function isMessagesNewUiEnabled(): boolean {
  try {
    return storage.getBoolean(KEY) !== false;
  } catch {
    return true;
  }
}

/** Returns false if the storage is full: the setting stays as it was. */
export const setMessagesNewUiEnabled = (enabled: boolean): boolean => remember(KEY, enabled);
