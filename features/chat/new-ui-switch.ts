// Chats and inbox have an older form, which this phone can go back to.
import { storage } from '@/lib/mmkv';

const KEY = 'feature_flag:messages_new_ui';

export function isMessagesNewUiEnabled(): boolean {
  try {
    return storage.getBoolean(KEY) !== false;
  } catch {
    return true;
  }
}

export function setMessagesNewUiEnabled(enabled: boolean): void {
  try {
    storage.set(KEY, enabled);
  } catch {
    // The screens stay as they are.
  }
}
