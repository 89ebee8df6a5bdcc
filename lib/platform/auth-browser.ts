// A browser window in which another service signs the user in or takes a payment, until it comes back.
import { maybeCompleteAuthSession, openAuthSessionAsync } from 'expo-web-browser';
import { AUTH_REDIRECT } from './auth-redirect';
import { closeAuthWindow } from './close-auth-window';

/** The address that the window ends at; null when the user closed it. Fails where no window can be opened. */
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
    // A full browser opens the window before it fails: nobody should find two pages to pay on.
    closeAuthWindow();
    throw error;
  });
  return answer.type === 'success' ? answer.url : null;
}

/** In a window that has come back: hands its address to the one that waits for it, which then closes it. */
export const completeAuthBrowser = (): boolean => maybeCompleteAuthSession().type === 'success';
