// Opens a browser window in which another service signs the user in or takes a payment.
import { maybeCompleteAuthSession, openAuthSessionAsync } from 'expo-web-browser';
import { AUTH_REDIRECT } from './auth-redirect';
import { closeAuthWindow } from './close-auth-window';

/** The address to which the service redirects; null if the user closed the window. Rejects if none opens. */
export async function openAuthBrowser(
  addressFor: (redirect: string) => string,
  redirect = AUTH_REDIRECT,
): Promise<string | null> {
  closeAuthWindow();
  const answer = await openAuthSessionAsync(addressFor(redirect), redirect, {
    toolbarColor: '#1d0f36',
    secondaryToolbarColor: '#120824',
    enableBarCollapsing: true,
    showTitle: false,
    showInRecents: false,
  }).catch((error: unknown) => {
    // A browser without storage opens the window before it fails. Nobody should see two pages to pay on.
    closeAuthWindow();
    throw error;
  });
  return answer.type === 'success' ? answer.url : null;
}

/** Called in the window after the redirect: sends its address to the page that opened it and closes it. */
export const completeAuthBrowser = (): boolean => maybeCompleteAuthSession().type === 'success';
