// A browser window in which another service signs the user in, until it comes back to the application.
import { maybeCompleteAuthSession, openAuthSessionAsync } from 'expo-web-browser';
import { AUTH_REDIRECT } from './auth-redirect';

/** The address that the window ends at; null when the user closed it. */
export async function openAuthBrowser(addressFor: (redirect: string) => string): Promise<string | null> {
  const answer = await openAuthSessionAsync(addressFor(AUTH_REDIRECT), AUTH_REDIRECT, {
    toolbarColor: '#1d0f36',
    secondaryToolbarColor: '#120824',
    enableBarCollapsing: true,
    showTitle: false,
    showInRecents: false,
  });
  return answer.type === 'success' ? answer.url : null;
}

/** In a window that has come back: hands its address to the one that waits for it. */
export const completeAuthBrowser = (): void => void maybeCompleteAuthSession();
