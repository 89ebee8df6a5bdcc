import { createMMKV } from 'react-native-mmkv';

/** The synchronous key-value store, shared by all users of the phone: per-user keys carry the user id. */
export const storage = createMMKV();

type Copies = () => Iterable<string>;
let copies: Copies = () => [];

/** Names entries that may be deleted when the storage is full, as the server has them, too. The least important come first. */
export const makeRoomOf = (keys: Copies): void => {
  copies = keys;
};

/** Deletes copies until the value can be stored. False if that doesn't help. */
function storeInPlaceOfCopies(key: string, value: string | number | boolean): boolean {
  let room = 0;
  for (const copy of copies()) {
    if (copy === key) continue;
    // More than enough was deleted already, so the storage isn't full: writing fails for another reason.
    if (room > 2 * String(value).length) return false;
    room += storage.getString(copy)?.length ?? 0;
    storage.remove(copy);
    try {
      storage.set(key, value);
      return true;
    } catch {
      // Still no room: delete the next one.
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
    if (storeInPlaceOfCopies(key, value)) return true;
    console.warn('[Storage] Could not keep', key, error);
    return false;
  }
}
