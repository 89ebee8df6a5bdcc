// Keeps the session, and the token of a trusted device, in the phone's secure store.
import { isEncrypted, restartWhenChangedElsewhere, secureStore } from '@/lib/platform/secure-store';
import type { SessionRecord } from '@/shared/wire/account';

const ACCESS_TOKEN_KEY = 'tavrio.accessToken';
const REFRESH_TOKEN_KEY = 'tavrio.refreshToken';
const USER_ID_KEY = 'tavrio.userId';
/** The entries under these two keys outlive a sign-out, so that a password can still be reset on this phone. */
export const TRUSTED_DEVICE_TOKEN_KEY = 'tavrio.trustedDeviceToken';
export const LAST_PHONE_KEY = 'tavrio.lastPhoneNumber';

// If another tab signs in as another user, this one reloads, so that it doesn't act in that user's name.
restartWhenChangedElsewhere(USER_ID_KEY);

/** Values that the secure store failed to save. They are lost when the application ends. */
const unstored = new Map<string, string>();

const read = async (key: string): Promise<string | null> => unstored.get(key) ?? secureStore.get(key);
const readOrNull = (key: string): Promise<string | null> => read(key).catch(() => null);

async function write(key: string, value: string): Promise<void> {
  try {
    await secureStore.set(key, value);
    unstored.delete(key);
  } catch {
    unstored.set(key, value);
    // The next start must not mix an older session's value with this session.
    if ((await secureStore.get(key).catch(() => null)) !== value)
      await secureStore.remove(key).catch(() => {});
  }
}

async function remove(key: string): Promise<void> {
  unstored.delete(key);
  await secureStore.remove(key);
}

/**
 * With this token and the phone number, anybody can set a new password, even after the user has signed out. So browsers
 * don't keep it.
 */
const writeDeviceToken = async (token: string): Promise<void> => {
  if (isEncrypted) await write(TRUSTED_DEVICE_TOKEN_KEY, token);
};

// Earlier versions stored it in browsers, too.
if (!isEncrypted) remove(TRUSTED_DEVICE_TOKEN_KEY).catch(() => {});

export const getStoredAccessToken = (): Promise<string | null> => read(ACCESS_TOKEN_KEY);
export const getStoredRefreshToken = (): Promise<string | null> => read(REFRESH_TOKEN_KEY);
export const getStoredDeviceToken = (): Promise<string | null> => readOrNull(TRUSTED_DEVICE_TOKEN_KEY);
export const getStoredPhoneNumber = (): Promise<string | null> => readOrNull(LAST_PHONE_KEY);

export async function readSession() {
  const [accessToken, refreshToken, userId] = await Promise.all(
    [ACCESS_TOKEN_KEY, REFRESH_TOKEN_KEY, USER_ID_KEY].map(readOrNull),
  );
  return { accessToken: accessToken ?? null, refreshToken: refreshToken ?? null, userId: userId ?? null };
}

export async function writeSession(record: SessionRecord): Promise<void> {
  const { accessToken, refreshToken, userId, deviceToken, phone } = record;
  await Promise.all([
    write(ACCESS_TOKEN_KEY, accessToken),
    refreshToken && write(REFRESH_TOKEN_KEY, refreshToken),
    write(USER_ID_KEY, userId),
    deviceToken && writeDeviceToken(deviceToken),
    phone && write(LAST_PHONE_KEY, phone),
  ]);
}

export async function removeSession(): Promise<void> {
  await Promise.allSettled([ACCESS_TOKEN_KEY, REFRESH_TOKEN_KEY, USER_ID_KEY].map(remove));
}

export async function setTrustedDeviceData(deviceToken: string, phone?: string): Promise<void> {
  await Promise.all([writeDeviceToken(deviceToken), phone && write(LAST_PHONE_KEY, phone)]);
}

export async function clearTrustedDevice(): Promise<void> {
  await Promise.allSettled([TRUSTED_DEVICE_TOKEN_KEY, LAST_PHONE_KEY].map(remove));
}
