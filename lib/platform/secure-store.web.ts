// A browser has no encrypted store: the web client keeps the same entries in the page's local storage.
const PREFIX = 'secure.';

/** Everybody who uses this browser can read the entries. */
export const isEncrypted = false;

const getSync = (key: string): string | null => localStorage.getItem(PREFIX + key);

/** Reloads the page if another tab has changed the entry: what this one shows is outdated then. */
export function restartWhenChangedElsewhere(key: string): void {
  window.addEventListener('storage', (event) => {
    if (event.key === PREFIX + key) window.location.reload();
  });
}

export const secureStore = {
  get: async (key: string): Promise<string | null> => getSync(key),
  set: async (key: string, value: string): Promise<void> => localStorage.setItem(PREFIX + key, value),
  remove: async (key: string): Promise<void> => localStorage.removeItem(PREFIX + key),
  getSync,
};
