import { createMMKV } from 'react-native-mmkv';

/** The synchronous key-value store, shared by all users of the phone: per-user keys carry the user id. */
export const storage = createMMKV();

type ListKeys = () => Iterable<string>;
let listDeletableKeys: ListKeys = () => [];

/** When the storage is full, these entries are deleted, the first ones first. The server must have them, too. */
export const registerDeletableKeys = (keys: ListKeys): void => {
  listDeletableKeys = keys;
};

/** Deletes entries of `registerDeletableKeys` until the value can be stored. False if that doesn't help. */
function storeAfterDeleting(key: string, value: string | number | boolean): boolean {
  let freedLength = 0;
  for (const deletable of listDeletableKeys()) {
    if (deletable === key) continue;
    // More than enough was deleted already, so the storage isn't full: writing fails for another reason.
    if (freedLength > 2 * String(value).length) return false;
    freedLength += storage.getString(deletable)?.length ?? 0;
    storage.remove(deletable);
    try {
      storage.set(key, value);
      return true;
    } catch {
      // Still no space: delete the next one.
    }
  }
  return false;
}

/** Stores a value; false if that failed. Use it instead of `storage.set`, which throws without free space. */
export function remember(key: string, value: string | number | boolean): boolean {
  try {
    storage.set(key, value);
    return true;
  } catch (error) {
    if (storeAfterDeleting(key, value)) return true;
    console.warn('[Storage] Could not keep', key, error);
    return false;
  }
}
