// Signs in with a Google or Facebook account. The callers store the session.
import { useRef } from 'react';
import { env } from '@/config/env';
import {
  canAutoSignInWithGoogle,
  getSessionCancelCount,
  hasAttemptedSilentSignInThisLaunch,
  incrementSessionCancelCount,
  isForcedLogoutOrBanned,
  markAttemptedSilentSignInThisLaunch,
  setForcedLogoutReason,
  setGoogleNoAutoSignIn,
} from '@/lib/google-credential-state';
import { t } from '@/lib/i18n/i18n';
import { completeAuthBrowser } from '@/lib/platform/auth-browser';
import { logInToFacebook } from '@/lib/platform/facebook-login';
import { hasGoogleServices, lastGoogleAccount, pickGoogleAccount } from '@/lib/platform/google-sign-in';
import type { SessionRecord } from '@/shared/wire/account';
import { loginWithGoogle } from './api';
import { type AuthError, isCancellationError, resolveAuthErrorMessage } from './social/auth-error-message';
import { runWebFlow } from './social/google-web-flow';

export { hasWebSignInBegun, isWebSignInWaiting } from './social/google-web-flow';

// This window may be the one in which a browser sign-in has just returned.
completeAuthBrowser();

const MAX_CANCELS = 2;
/** Shown if the failure has no text of its own. The same in every language. */
export const FACEBOOK_FAILED = 'Facebook sign-in failed';
const BANS: unknown[] = ['ACCOUNT_BANNED', 'DEVICE_BANNED'];

const hasServices = (): Promise<boolean> =>
  hasGoogleServices().catch((error: AuthError) => {
    console.warn('[GoogleSignIn] hasPlayServices check failed:', error.code ?? error.message);
    return false;
  });

/**
 * `promptAsync` lets the user choose an account, `tryOneTap` (not used yet) takes the last one without asking. Both
 * call `onSession`.
 */
export function useGoogleSignIn(
  onSession: (session: SessionRecord) => void,
  onError?: (text: string) => void,
) {
  const isPicking = useRef(false);

  const report = (error: AuthError) => {
    const text = resolveAuthErrorMessage(error);
    if (onError) onError(text);
    else console.warn('[GoogleSignIn]', text);
  };

  const noteCancellation = () => {
    incrementSessionCancelCount();
    onError?.(t('auth:googleSignInCancelled'));
  };

  const signInOnPage = async (reason: string) => {
    console.warn(`[GoogleSignIn] ${reason}, falling back to web flow`);
    const session = await runWebFlow();
    if (session) onSession(session);
  };

  /** Signs in with a token from Google. Resolves to false if the backend refuses it. */
  const signInWith = async (idToken: string): Promise<boolean> => {
    try {
      onSession(await loginWithGoogle(idToken));
      return true;
    } catch (error) {
      const { code } = error as AuthError;
      if (BANS.includes(code)) {
        setForcedLogoutReason(String(code));
        setGoogleNoAutoSignIn(true);
      }
      report(error as AuthError);
      return false;
    }
  };

  const promptAsync = async (): Promise<void> => {
    setGoogleNoAutoSignIn(false);
    if (!(await hasServices())) return signInOnPage('Play Services not available').catch(report);
    // The phone's list of accounts takes a moment to appear. A second one would end the first with an error.
    if (isPicking.current) return;
    isPicking.current = true;
    try {
      const { isCancelled, idToken } = await pickGoogleAccount(env.googleWebClientId);
      if (isCancelled) noteCancellation();
      else if (idToken) await signInWith(idToken);
      else await signInOnPage('Native signIn did not return idToken');
    } catch (failure) {
      const error = failure as AuthError;
      if (isCancellationError(error)) return noteCancellation();
      const { code = 'UNKNOWN', message = 'No message' } = error;
      const reason = `Native signIn failed (code=${code}, msg=${message.slice(0, 100)})`;
      await signInOnPage(reason).catch(report);
    } finally {
      isPicking.current = false;
    }
  };

  const tryOneTap = async (): Promise<boolean> => {
    const isUnwanted = !canAutoSignInWithGoogle() || getSessionCancelCount() >= MAX_CANCELS;
    if (isUnwanted || hasAttemptedSilentSignInThisLaunch() || isForcedLogoutOrBanned()) return false;
    markAttemptedSilentSignInThisLaunch();
    if (!(await hasServices())) return false;
    try {
      const { idToken } = await lastGoogleAccount(env.googleWebClientId);
      return idToken !== null && (await signInWith(idToken));
    } catch (error) {
      if (isCancellationError(error as AuthError)) incrementSessionCancelCount();
      return false;
    }
  };

  // Nothing has to be loaded first, so the button is always ready.
  return { ready: true, promptAsync, tryOneTap };
}

/**
 * `promptAsync` calls `onToken` with a Facebook access token, or `onError` with a text. It calls neither if
 * the user cancels.
 */
export function useFacebookSignIn(onToken: (accessToken: string) => void, onError?: (text: string) => void) {
  const isRunning = useRef(false);

  const promptAsync = async (): Promise<void> => {
    if (isRunning.current) return;
    isRunning.current = true;
    try {
      const token = await logInToFacebook(env.facebookAppId);
      if (token) onToken(token);
      else if (token !== null) onError?.(FACEBOOK_FAILED);
    } catch (error) {
      onError?.((error as Error).message || FACEBOOK_FAILED);
    } finally {
      isRunning.current = false;
    }
  };
  return { ready: true, promptAsync };
}
