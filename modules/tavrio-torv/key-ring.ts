const fromBase64Url = (text: string) =>
  Uint8Array.from(atob(text.replaceAll('-', '+').replaceAll('_', '/')), (char) => char.charCodeAt(0));

/** Keys of encrypted files, by id. `get` waits for a key that has not arrived yet. */
export function createKeyRing<Key>(importKey: (bytes: Uint8Array<ArrayBuffer>) => Promise<Key>) {
  const keys = new Map<string, Promise<Key>>();
  const awaited = new Map<string, (key: Promise<Key>) => void>();
  return {
    set(kid: string, text: string): void {
      const key = importKey(fromBase64Url(text));
      // The player that uses a bad key reports it.
      key.catch(() => {});
      keys.set(kid, key);
      awaited.get(kid)?.(key);
      awaited.delete(kid);
    },
    get(kid: string): Promise<Key> {
      const key = keys.get(kid) ?? new Promise<Key>((resolve) => awaited.set(kid, resolve));
      keys.set(kid, key);
      return key;
    },
  };
}
