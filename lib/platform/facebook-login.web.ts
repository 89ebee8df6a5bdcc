import { env } from '@/config/env';
import { openAuthBrowser } from './auth-browser';

export const canLogInToFacebook = (): boolean => true;

/** Opens Facebook's login page. A build without an app id uses the local backend's imitation of it. */
export async function logInToFacebook(appId: string): Promise<string | undefined | null> {
  const page = appId
    ? 'https://www.facebook.com/v21.0/dialog/oauth'
    : `${env.apiBaseUrl}/facebook/dialog/oauth`;
  const address = await openAuthBrowser((redirect) => {
    const query = new URLSearchParams({
      client_id: appId,
      redirect_uri: redirect,
      response_type: 'token',
      scope: 'public_profile,email',
    });
    return `${page}?${query}`;
  });
  if (address === null) return null;
  return new URLSearchParams(new URL(address).hash.slice(1)).get('access_token') ?? undefined;
}
