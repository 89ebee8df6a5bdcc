import { remember, storage } from './mmkv';
import { getAndroidId } from './platform/app-info';
import { secureStore } from './platform/secure-store';

const KEY = 'tavrio_persistent_device_id';
const FALLBACK_ALPHABET = 'abcdef0123456789';

let cached = '';

/** The id of this phone, the same for the life of the installation. */
export function getDeviceId(): string {
  cached ||= stored() || derived() || fallback();
  return cached;
}

/** Call it at startup, so that the id exists early. */
export async function initDeviceId(): Promise<string> {
  return getDeviceId();
}

function stored(): string | undefined {
  const id = storage.getString(KEY)?.trim();
  if (id) return id;
  const secured = attempt(() => secureStore.getSync(KEY))?.trim();
  if (secured) remember(KEY, secured);
  return secured;
}

/** Doesn't wait for the result: at the first start, Android creates a key for the store, which can take seconds. */
function keepSecured(id: string): void {
  secureStore.set(KEY, id).catch(() => {});
}

function derived(): string | undefined {
  return attempt(() => {
    const androidId = getAndroidId()?.trim();
    if (!androidId) return undefined;
    const id = `android_${androidId}`;
    remember(KEY, id);
    keepSecured(id);
    return id;
  });
}

function fallback(): string {
  const random = Array.from(
    { length: 32 },
    () => FALLBACK_ALPHABET[Math.floor(Math.random() * FALLBACK_ALPHABET.length)],
  ).join('');
  const id = `dev_${Date.now()}_${random}`;
  remember(KEY, id);
  keepSecured(id);
  return id;
}

/** Either store may fail. The application needs an id all the same. */
function attempt<T>(work: () => T): T | undefined {
  try {
    return work();
  } catch {
    return undefined;
  }
}
