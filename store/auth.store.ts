import { create } from 'zustand';
import { env } from '@/config/env';
import { useDialogStore, useInAppToastStore } from '@/lib/alert';
import { checkedSession } from '@/lib/api/session-refresh';
import { clearGoogleCredentialState, setForcedLogoutReason } from '@/lib/google-credential-state';
import { useLanguageStore } from '@/lib/i18n/language.store';
import { isJwtExpired } from '@/lib/jwt';
import { queryClient } from '@/lib/query-client';
import { connectSession } from '@/lib/session';
import { signInSteps } from '@/lib/sign-in';
import { signOutSteps } from '@/lib/sign-out';
import type { SessionRecord } from '@/shared/wire/account';
import { getStoredRefreshToken, readSession, removeSession, writeSession } from './stored-session';

export { getFreshAccessToken } from '@/lib/api/session-refresh';
export { isJwtExpired } from '@/lib/jwt';
export {
  clearTrustedDevice,
  getStoredAccessToken,
  getStoredDeviceToken,
  getStoredPhoneNumber,
  getStoredRefreshToken,
  LAST_PHONE_KEY,
  setTrustedDeviceData,
  TRUSTED_DEVICE_TOKEN_KEY,
} from './stored-session';

interface AuthState {
  userId: string | null;
  accessToken: string | null;
  /** False while it is not known yet whether a user is signed in. */
  isHydrated: boolean;
  /** Stores the session of a new sign-in. */
  setSession: (record: SessionRecord) => Promise<void>;
  /** Restores the session at start-up. `refresh` returns null for a session that can no longer be refreshed. */
  hydrate: (refresh: (refreshToken: string) => Promise<SessionRecord | null>) => Promise<void>;
  /** `reason` is for forced sign-outs. The sign-in screen shows it. */
  logout: (reason?: string) => Promise<void>;
}

/** How long the splash screen waits for the refresh of an expired session. */
const REFRESH_PATIENCE_MS = 3_000;

let epoch = 0;
let signIns = 0;
let isSigningOut = false;

/** Increases with every new or refreshed session. Compare it before and after an await. */
export const getSessionEpoch = (): number => epoch;

// Changes of the stored session run one after another: a late refresh must not slip in between the steps of a sign-out.
let lastChange: Promise<unknown> = Promise.resolve();
function exclusively<T>(change: () => Promise<T>): Promise<T> {
  const result = lastChange.then(change, change);
  lastChange = result;
  return result;
}

export const useAuthStore = create<AuthState>((set, get) => ({
  userId: null,
  accessToken: null,
  isHydrated: false,

  setSession: async (record) => {
    checkedSession(record);
    epoch += 1;
    signIns += 1;
    return exclusively(async () => {
      // Otherwise the previous session's refresh token would stay.
      if (!record.refreshToken) await removeSession();
      await storeSession(record);
      startServices();
    });
  },

  hydrate: async (refresh) => {
    const { accessToken, refreshToken, userId } = await readSession();
    if (accessToken && userId && !isJwtExpired(accessToken)) {
      set({ userId, accessToken, isHydrated: true });
      signInSteps.run('fetchAssetKey');
      return;
    }
    if (!refreshToken) {
      set({ isHydrated: true });
      return;
    }
    const epochBefore = epoch;
    const keepSession = () => {
      if (!get().isHydrated) set({ userId, accessToken, isHydrated: true });
    };
    // On a bad connection, a refresh takes up to 15 seconds. Requests with the old token wait for the same one, but those
    // without any token would fail.
    const patience = userId && accessToken ? setTimeout(keepSession, REFRESH_PATIENCE_MS) : undefined;
    try {
      const record = await refresh(refreshToken);
      // `refresh` may have stored the session itself, through `replaceSession`, which does everything below.
      if (epoch !== epochBefore) set({ isHydrated: true });
      else if (record) {
        await exclusively(() => storeSession(record));
        signInSteps.run('fetchAssetKey');
      } else if (get().userId) {
        await get().logout('session_revoked');
      } else {
        await exclusively(removeSession);
        set({ userId: null, accessToken: null, isHydrated: true });
      }
    } catch {
      // Without a network the user stays signed in, and the next request tries to refresh again.
      keepSession();
    } finally {
      clearTimeout(patience);
    }
  },

  logout: async (reason) => {
    if (isSigningOut) return;
    isSigningOut = true;
    try {
      await signOut(reason);
    } finally {
      isSigningOut = false;
    }
  },
}));

async function storeSession(record: SessionRecord): Promise<void> {
  await writeSession(record);
  useAuthStore.setState({ userId: record.userId, accessToken: record.accessToken, isHydrated: true });
  if (record.language) useLanguageStore.getState().syncFromServer(record.language);
}

function startServices(): void {
  signInSteps.run('fetchAssetKey');
  signInSteps.run('setupPushNotifications');
}

async function signOut(reason?: string): Promise<void> {
  // These two steps need a valid session, so they come first. They may refresh it. If somebody signs in meanwhile, the
  // sign-out ends here.
  const signInsBefore = signIns;
  await Promise.all([signOutSteps.run('unregisterPushToken'), signOutSteps.run('teardownRoom')]);
  if (signIns !== signInsBefore) return;

  await exclusively(async () => {
    const refreshToken = await getStoredRefreshToken().catch(() => null);
    if (refreshToken) revoke(refreshToken);
    await removeSession();
  });
  await clearGoogleCredentialState();
  setForcedLogoutReason(reason ?? null);
  queryClient.clear();
  await signOutSteps.run('clearLocalChatStore');
  await signOutSteps.run('stopVoiceService');
  await signOutSteps.run('clearPrewarmedMediaToken');
  await signOutSteps.run('emptyWardrobe');
  await signOutSteps.run('forgetGames');
  await signOutSteps.run('resetLatestBalanceVersion');
  // On a bad connection, all this takes up to 15 seconds, and the user may have entered another room meanwhile.
  await signOutSteps.run('teardownRoom');

  if (signIns !== signInsBefore) return;
  useAuthStore.setState({ userId: null, accessToken: null });
  // Screens that were still open may have fetched again meanwhile.
  queryClient.clear();
  // Otherwise a question or notice to this user would cover the sign-in form.
  useDialogStore.getState().dismissDialog();
  useInAppToastStore.getState().dismissToast();
}

/** Ends the session on the server. Not awaited, because the phone is cleared even if this fails. */
function revoke(refreshToken: string): void {
  fetch(`${env.apiBaseUrl}/auth/logout`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ refreshToken }),
  }).catch(() => {});
}

connectSession({
  userId: () => useAuthStore.getState().userId,
  accessToken: () => useAuthStore.getState().accessToken,
  epoch: getSessionEpoch,
  storedRefreshToken: getStoredRefreshToken,
  replaceSession: (record, refreshToken) =>
    exclusively(async () => {
      if ((await getStoredRefreshToken()) !== refreshToken) return false;
      epoch += 1;
      await storeSession(record);
      // During a sign-out this would register for push again, just after it was unregistered.
      if (!isSigningOut) startServices();
      return true;
    }),
  logout: (reason) => useAuthStore.getState().logout(reason),
});
