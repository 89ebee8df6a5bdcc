// Why the last session ended, and whether Google may sign the user in automatically.
import { env } from '@/config/env';
import { remember, storage } from './mmkv';
import { signOutOfGoogle } from './platform/google-sign-in';

export const GOOGLE_NO_AUTO_SIGNIN_KEY = 'tavrio.google.no_auto_signin';

let forcedLogoutReason: string | null = null;
let isLogoutExpected = false;
let cancelCount = 0;
let hasTriedSilentSignIn = false;

export const getForcedLogoutReason = (): string | null => forcedLogoutReason;
export const isForcedLogoutOrBanned = (): boolean => forcedLogoutReason !== null;
export const resetForcedLogoutReason = (): void => setForcedLogoutReason(null);
export function setForcedLogoutReason(reason: string | null): void {
  forcedLogoutReason = isLogoutExpected ? null : reason;
}
/** While users delete their account, no reason is kept: the login screen would show it. */
export function expectLogout(isExpected: boolean): void {
  isLogoutExpected = isExpected;
}

/** How often the user has cancelled the sign-in with Google since the application started. */
export const getSessionCancelCount = (): number => cancelCount;
export const incrementSessionCancelCount = (): number => ++cancelCount;
export function resetSessionCancelCount(): void {
  cancelCount = 0;
}

export const hasAttemptedSilentSignInThisLaunch = (): boolean => hasTriedSilentSignIn;
export function markAttemptedSilentSignInThisLaunch(): void {
  hasTriedSilentSignIn = true;
}
export function resetAttemptedSilentSignInThisLaunch(): void {
  hasTriedSilentSignIn = false;
}

export function setGoogleNoAutoSignIn(isForbidden: boolean): void {
  if (isForbidden) remember(GOOGLE_NO_AUTO_SIGNIN_KEY, 'true');
  else storage.remove(GOOGLE_NO_AUTO_SIGNIN_KEY);
}

export function canAutoSignInWithGoogle(): boolean {
  try {
    return storage.getString(GOOGLE_NO_AUTO_SIGNIN_KEY) !== 'true';
  } catch {
    return false;
  }
}

/** After a sign-out Google must not sign the user in again by itself. */
export async function clearGoogleCredentialState(): Promise<void> {
  setGoogleNoAutoSignIn(true);
  await signOutOfGoogle(env.googleWebClientId).catch(() => {});
}
