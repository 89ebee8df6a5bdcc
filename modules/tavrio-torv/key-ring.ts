const fromBase64Url = (text: string) =>
  Uint8Array.from(atob(text.replaceAll('-', '+').replaceAll('_', '/')), (char) => char.charCodeAt(0));

/** The keys of encrypted files by their ids. One asked for before it is here is handed out when it comes. */
export function createKeyRing<Key>(importKey: (bytes: Uint8Array<ArrayBuffer>) => Promise<Key>) {
  const keys = new Map<string, Promise<Key>>();
  const awaited = new Map<string, (key: Promise<Key>) => void>();
  return {
    set(kid: string, text: string): void {
      const key = importKey(fromBase64Url(text));
      // A bad key is the player's failure, when it needs it.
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
