// Opens a browser window in which another service signs the user in or takes a payment.
import { maybeCompleteAuthSession, openAuthSessionAsync } from 'expo-web-browser';
import { currentAppState, onAppStateChange } from './app-state';
import { AUTH_REDIRECT } from './auth-redirect';
import { closeAuthWindow } from './close-auth-window';

const nextReturn = () =>
  new Promise<void>((resolve) => {
    const stop = onAppStateChange((state) => {
      if (state !== 'active') return;
      stop();
      resolve();
    });
  });

/**
 * Returns the address to which the service has redirected, or null if the user closed the window. Rejects if no
 * window can be opened.
 */
export async function openAuthBrowser(
  addressFor: (redirect: string) => string,
  redirect = AUTH_REDIRECT,
): Promise<string | null> {
  // On phones, the browser counts as closed as soon as the user returns to the application. After another window has failed, such
  // as Google's list of accounts, Android reports the failure first and the return next.
  if (currentAppState() === 'background') await nextReturn();
  closeAuthWindow();
  const answer = await openAuthSessionAsync(addressFor(redirect), redirect, {
    toolbarColor: '#1d0f36',
    secondaryToolbarColor: '#120824',
    enableBarCollapsing: true,
    showTitle: false,
    showInRecents: false,
  }).catch((error: unknown) => {
    // A browser without storage opens the window before it fails. The caller then shows the payment page in another
    // way, and nobody should see two of them.
    closeAuthWindow();
    throw error;
  });
  return answer.type === 'success' ? answer.url : null;
}

/**
 * Call it in the window after the redirect: passes the window's address to the page that opened it, which closes the
 * window. False if no page has opened this window.
 */
export const completeAuthBrowser = (): boolean => maybeCompleteAuthSession().type === 'success';
