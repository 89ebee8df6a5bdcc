// Files in a browser. Their contents are in IndexedDB; names and addresses are also in memory, as players
// need them while rendering.
import type { FileFolder } from './files';

const STORE = 'files';
/** A download counts as failed after this time without new data, as on a phone. */
const SILENCE_MS = 10_000;

const settled = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

const database = (async () => {
  const request = indexedDB.open('tavrio-files', 1);
  request.onupgradeneeded = () => request.result.createObjectStore(STORE);
  return settled(request);
})();

const files = new Map<string, Blob>();
const addresses = new Map<string, string>();
let isLoaded = false;

const loaded = (async () => {
  try {
    const store = (await database).transaction(STORE).objectStore(STORE);
    const [keys, bodies] = await Promise.all([settled(store.getAllKeys()), settled<Blob[]>(store.getAll())]);
    keys.forEach((key, i) => {
      const body = bodies[i];
      if (body) files.set(String(key), body);
    });
  } catch {
    // A private window may have no database: files then last as long as the page.
  }
  isLoaded = true;
})();

/** Ignores errors: the page uses the copy in memory, and only has to download the file again next time. */
async function persist(change: (store: IDBObjectStore) => IDBRequest): Promise<void> {
  try {
    await settled(change((await database).transaction(STORE, 'readwrite').objectStore(STORE)));
  } catch {
    // The page still has the file in memory.
  }
}

async function fetchFile(address: string): Promise<Blob> {
  const controller = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const restartTimer = () => {
    clearTimeout(timer);
    timer = setTimeout(() => controller.abort(), SILENCE_MS);
  };
  try {
    restartTimer();
    const response = await fetch(address, { signal: controller.signal });
    if (!response.ok) throw new Error(`${address} answered ${response.status}`);
    const parts: BlobPart[] = [];
    const reader = response.body?.getReader();
    for (let part = await reader?.read(); part && !part.done; part = await reader?.read()) {
      restartTimer();
      parts.push(part.value);
    }
    return new Blob(parts, { type: response.headers.get('content-type') ?? '' });
  } finally {
    clearTimeout(timer);
  }
}

/** Browsers limit what a page may store. */
export const hasSpareSpace = (): boolean => true;

export function openFolder(name: string, _place?: 'document' | 'cache'): FileFolder {
  const prefix = `${name}/`;
  const keyOf = (fileName: string) => prefix + fileName;

  return {
    ready: loaded,
    isReady: () => isLoaded,
    open: () =>
      [...files.keys()].filter((key) => key.startsWith(prefix)).map((key) => key.slice(prefix.length)),
    size: (fileName) => files.get(keyOf(fileName))?.size ?? 0,
    uri(fileName) {
      const key = keyOf(fileName);
      const body = files.get(key);
      if (!body) return '';
      const address = addresses.get(key) ?? URL.createObjectURL(body);
      addresses.set(key, address);
      return address;
    },
    async start(fileName, length) {
      const body = files.get(keyOf(fileName));
      return new Uint8Array((await body?.slice(0, length).arrayBuffer()) ?? []);
    },
    remove(fileName) {
      const key = keyOf(fileName);
      // The address isn't revoked: something on the page may still play it.
      addresses.delete(key);
      if (files.delete(key)) persist((store) => store.delete(key));
    },
    async download(address, fileName, moreThan) {
      const body = await fetchFile(address);
      if (body.size <= moreThan) return false;
      const key = keyOf(fileName);
      addresses.delete(key);
      files.set(key, body);
      persist((store) => store.put(body, key));
      return true;
    },
  };
}
