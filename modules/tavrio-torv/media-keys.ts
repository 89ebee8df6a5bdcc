// The keys of encrypted files as texts, for the page that plays the phone's great effects.

let keys: Record<string, string> = {};
const listeners = new Set<() => void>();

export const mediaKeys = {
  get: () => keys,
  set(kid: string, key: string): void {
    if (keys[kid] === key) return;
    keys = { ...keys, [kid]: key };
    for (const listener of listeners) listener();
  },
  subscribe(listener: () => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};
