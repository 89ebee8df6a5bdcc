import { t } from '@/lib/i18n/i18n';
import type { SessionRecord } from '@/shared/wire/account';

// No provider is connected to this version: every attempt ends with its failure text.

/** `promptAsync` ends in a session, or in a text to show. */
export function useGoogleSignIn(
  _onSession: (session: SessionRecord) => void,
  onError?: (text: string) => void,
) {
  return {
    ready: true,
    promptAsync: async () => onError?.(t('auth:googleSignInFailed')),
  };
}

/** `promptAsync` ends in a Facebook access token, or in a text to show. */
export function useFacebookSignIn(_onToken: (accessToken: string) => void, onError?: (text: string) => void) {
  return {
    ready: true,
    promptAsync: async () => onError?.('Facebook sign-in failed'),
  };
}
