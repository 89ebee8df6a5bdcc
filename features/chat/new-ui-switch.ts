// Chats and inbox have an older form, which this phone can go back to.
import { remember, storage } from '@/lib/mmkv';

const KEY = 'feature_flag:messages_new_ui';

export function isMessagesNewUiEnabled(): boolean {
  try {
    return storage.getBoolean(KEY) !== false;
  } catch {
    return true;
  }
}

/** On a full phone the screens stay as they are. */
export const setMessagesNewUiEnabled = (enabled: boolean): boolean => remember(KEY, enabled);
