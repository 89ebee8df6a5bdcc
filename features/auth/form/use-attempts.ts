import { useState } from 'react';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { failureText } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import { useAuthStore } from '@/store/auth.store';
import { useGoogleSignIn } from '../social-sign-in';

/**
 * The actions of a form, one at a time, and the one line in which it says what went wrong. An action gives the text to
 * show, or nothing; `describe` words one that fails.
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

/** "Continue with Google" of a form. A stored session makes the shell leave the signed-out screens. */
export function useGoogleButton({ attempt, setMessage }: Attempts) {
  const setSession = useAuthStore((s) => s.setSession);
  return useGoogleSignIn(
    (session) =>
      void attempt(
        async () => void (await setSession(session)),
        (error) => failureText(error, t('auth:googleSignInNotDone')),
      ),
    setMessage,
  );
}
