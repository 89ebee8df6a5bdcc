import { env } from '@/config/env';
import { apiFetch } from '@/lib/api/client';
import { openAuthBrowser } from '@/lib/platform/auth-browser';
import type { SessionRecord } from '@/shared/wire/account';

let waiting = 0;
let hasBegun = false;

/** Whether a sign-in in the browser has not returned yet. */
export const isWebSignInWaiting = (): boolean => waiting > 0;

/**
 * Whether a sign-in in the browser has begun since the application started. False if Android closed the
 * application during the sign-in, and started it again for the return from the browser.
 */
export const hasWebSignInBegun = (): boolean => hasBegun;

/** Signs in on Google's page, through the backend. Null if the user closed it. */
export async function runWebFlow(): Promise<SessionRecord | null> {
  waiting += 1;
  hasBegun = true;
  const address = await openAuthBrowser(
    (redirect) => `${env.apiBaseUrl}/auth/google/start?redirect_uri=${encodeURIComponent(redirect)}`,
  ).finally(() => {
    waiting -= 1;
  });
  if (!address) return null;

  const answer = new URL(address).searchParams;
  const code = answer.get('code');
  let failure: unknown;
  if (code) {
    try {
      const session = await apiFetch<SessionRecord>('/auth/google/exchange', {
        method: 'POST',
        body: { code },
        unauthenticated: true,
      });
      if (session?.accessToken) return session;
    } catch (error) {
      console.warn('[useGoogleSignIn] Google code exchange failed:', error);
      failure = error;
    }
  }
  // The address may also contain the session itself, beside a code or instead of one.
  const [userId, accessToken, refreshToken] = ['userId', 'accessToken', 'refreshToken'].map((name) =>
    answer.get(name),
  );
  if (userId && accessToken && refreshToken) return { userId, accessToken, refreshToken };
  if (failure) throw failure;
  return null;
}
