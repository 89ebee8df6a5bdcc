// The keys of encrypted files as text, for the phone's effect page.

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
