// What the phone's secure store keeps of a session, and of this phone as a trusted device.
import { restartWhenChangedElsewhere, secureStore } from '@/lib/platform/secure-store';
import type { SessionRecord } from '@/shared/wire/account';

const ACCESS_TOKEN_KEY = 'tavrio.accessToken';
const REFRESH_TOKEN_KEY = 'tavrio.refreshToken';
const USER_ID_KEY = 'tavrio.userId';
/** Both outlive a sign-out, so that a password can still be reset on this phone. */
export const TRUSTED_DEVICE_TOKEN_KEY = 'tavrio.trustedDeviceToken';
export const LAST_PHONE_KEY = 'tavrio.lastPhoneNumber';

// Somebody else signs in beside: whoever is still shown here must not act in their name.
restartWhenChangedElsewhere(USER_ID_KEY);

const readOrNull = (key: string): Promise<string | null> => secureStore.get(key).catch(() => null);

export const getStoredAccessToken = (): Promise<string | null> => secureStore.get(ACCESS_TOKEN_KEY);
export const getStoredRefreshToken = (): Promise<string | null> => secureStore.get(REFRESH_TOKEN_KEY);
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
    secureStore.set(ACCESS_TOKEN_KEY, accessToken),
    refreshToken && secureStore.set(REFRESH_TOKEN_KEY, refreshToken),
    secureStore.set(USER_ID_KEY, userId),
    deviceToken && secureStore.set(TRUSTED_DEVICE_TOKEN_KEY, deviceToken),
    phone && secureStore.set(LAST_PHONE_KEY, phone),
  ]);
}

export async function removeSession(): Promise<void> {
  await Promise.allSettled([ACCESS_TOKEN_KEY, REFRESH_TOKEN_KEY, USER_ID_KEY].map(secureStore.remove));
}

export async function setTrustedDeviceData(deviceToken: string, phone?: string): Promise<void> {
  await Promise.all([
    secureStore.set(TRUSTED_DEVICE_TOKEN_KEY, deviceToken),
    phone && secureStore.set(LAST_PHONE_KEY, phone),
  ]);
}

export async function clearTrustedDevice(): Promise<void> {
  await Promise.allSettled([TRUSTED_DEVICE_TOKEN_KEY, LAST_PHONE_KEY].map(secureStore.remove));
}
