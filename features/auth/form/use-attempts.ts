import { useState } from 'react';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { failureText } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import { useAuthStore } from '@/store/auth.store';
import { useGoogleSignIn } from '../social-sign-in';

/**
 * Runs the actions of a form one at a time, and holds its message. An action returns the text to show, or
 * nothing. `describe` gives the text for an action that throws.
 */
export function useAttempts(firstMessage: string | null = null) {
  const [message, setMessage] = useState(firstMessage);
  const { busy, run } = useOneAtATime();

  const attempt = (action: () => Promise<string | undefined>, describe: (error: unknown) => string) =>
    run(async () => {
      setMessage(null);
      const text = await action().catch(describe);
      if (text) setMessage(text);
    });
  return { message, setMessage, busy, attempt };
}

export type Attempts = ReturnType<typeof useAttempts>;

/**
 * The form's "Continue with Google" button. Once the session is stored, the shell closes the signed-out
 * screens.
 */
export function useGoogleButton({ attempt, setMessage }: Attempts) {
  const setSession = useAuthStore((s) => s.setSession);
  return useGoogleSignIn((session) => {
    // The form stays usable while Google's answer is on its way. By now, the user may have signed in with a password.
    if (useAuthStore.getState().userId !== null) return;
    void attempt(
      async () => void (await setSession(session)),
      (error) => failureText(error, t('auth:googleSignInNotDone')),
    );
  }, setMessage);
}
