// The keys of encrypted assets: fetched with every session, kept on the phone, and handed to the native players.
import { env } from '@/config/env';
import { isSuccess } from '@/lib/api/error';
import { fetchWithTimeout } from '@/lib/api/http';
import { secureStore } from '@/lib/platform/secure-store';
import { session } from '@/lib/session';
import { signInSteps } from '@/lib/sign-in';
import { getNativeModule, TavrioTorv, type TorvModule } from '@/modules/tavrio-torv';

export { isTorvContainer, parseTorvHeader } from '@/modules/tavrio-torv/container';

const KEYS_KEY = 'assets.encryption_keys.v1';
const ACTIVE_KID_KEY = 'assets.active_kid.v1';

/** The id of the current key. The server may name another one. */
let activeKid = 'qmfmfe-y0';
let keys: Record<string, string> = {};

const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';

function pushToPlayers(): void {
  const key = keys[activeKid];
  if (!key) return;
  const players = ['TavrioVap', 'TavrioPag', 'TavrioSvga'].map((name) => getNativeModule<TorvModule>(name));
  for (const player of [TavrioTorv, ...players]) {
    try {
      player?.setDecryptionKey?.(activeKid, key);
    } catch {
      // The other players still need the key.
    }
  }
}

let hydration: Promise<void> | undefined;

/** Loads the keys of earlier runs, once. */
export function hydrateKeysFromSecureStore(): Promise<void> {
  hydration ??= readKeys().catch(() => {});
  return hydration;
}

async function readKeys(): Promise<void> {
  const stored = await secureStore.get(KEYS_KEY);
  const kid = await secureStore.get(ACTIVE_KID_KEY);
  const parsed: unknown = stored && JSON.parse(stored);
  if (typeof parsed === 'object' && parsed) keys = { ...(parsed as typeof keys) };
  if (kid) activeKid = kid;
  pushToPlayers();
}

let fetching: Promise<boolean> | undefined;

/** Resolves to true when a key was received and installed. */
export function fetchAssetKey(): Promise<boolean> {
  const token = session.accessToken();
  if (!token) return Promise.resolve(false);
  fetching ??= requestKey(token)
    .catch(() => false)
    .finally(() => {
      fetching = undefined;
    });
  return fetching;
}

async function requestKey(token: string): Promise<boolean> {
  const answer = await fetchWithTimeout(`${env.apiBaseUrl}/assets/key`, {
    headers: { Authorization: `Bearer ${token}` },
  });
  if (!isSuccess(answer)) return false;
  const { kid, key } = JSON.parse(answer.text) as Record<string, unknown>;
  if (!isText(kid) || !isText(key)) return false;
  // Load the stored keys first, so that they can't replace this newer one.
  await hydrateKeysFromSecureStore();
  activeKid = kid;
  keys = { ...keys, [kid]: key };
  pushToPlayers();
  await persist().catch(() => {});
  return true;
}

async function persist(): Promise<void> {
  await secureStore.set(ACTIVE_KID_KEY, activeKid);
  await secureStore.set(KEYS_KEY, JSON.stringify(keys));
}

/** The key, or "" if it isn't loaded yet. In that case it is also requested. */
export function getAssetKey(kid = activeKid): string {
  const key = Object.hasOwn(keys, kid) ? keys[kid] : undefined;
  if (!key) fetchAssetKey();
  return key ?? '';
}

export const getActiveKid = (): string => activeKid;

// A session may have started before this module was loaded, and then the key is still missing.
hydrateKeysFromSecureStore().then(() => getAssetKey());
signInSteps.register('fetchAssetKey', fetchAssetKey);
