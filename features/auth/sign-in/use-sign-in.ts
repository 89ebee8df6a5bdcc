import { useState } from 'react';
import { ApiError } from '@/lib/api-error';
import { getForcedLogoutReason } from '@/lib/google-credential-state';
import { useAuthStore } from '@/store/auth.store';
import { login, loginWithFacebook } from '../api';
import { useOneAtATime } from '../form/use-one-at-a-time';
import { useFacebookSignIn, useGoogleSignIn } from '../social-sign-in';
import { isPhoneNumber } from './is-phone-number';

/** The state and actions of the sign-in form. A stored session makes the shell leave the signed-out screens. */
export function useSignIn() {
  const [identifier, setIdentifier] = useState('');
  const [password, setPassword] = useState('');
  const [message, setMessage] = useState(forcedLogoutNotice);
  const { busy, run } = useOneAtATime();
  const setSession = useAuthStore((s) => s.setSession);
  const canSignIn = identifier.trim() !== '' && password !== '';

  /** Runs an attempt; `describe` words a failure that the server did not put into words. */
  const attempt = (signIn: () => Promise<void>, describe: (error: unknown) => string) =>
    run(async () => {
      setMessage(null);
      await signIn().catch((error) => {
        console.warn('[login] failed:', error);
        setMessage(error instanceof ApiError ? error.message : describe(error));
      });
    });

  const google = useGoogleSignIn(
    (session) =>
      void attempt(
        () => setSession(session),
        () => 'Google sign-in failed',
      ),
    setMessage,
  );
  const facebook = useFacebookSignIn(
    (token) =>
      void attempt(
        async () => setSession(await loginWithFacebook(token)),
        () => 'Facebook sign-in failed',
      ),
    setMessage,
  );

  return {
    identifier,
    password,
    message,
    busy,
    canSignIn,
    google,
    facebook,
    changeIdentifier: (text: string) => {
      setIdentifier(text);
      setMessage(null);
    },
    changePassword: (text: string) => {
      setPassword(text);
      setMessage(null);
    },
    signIn: async () => {
      if (!canSignIn) return;
      await attempt(
        async () => {
          const name = identifier.trim();
          const session = await login(name, password);
          await setSession({ ...session, phone: isPhoneNumber(identifier) ? name : undefined });
        },
        (error) => `Couldn't log in: ${error instanceof Error ? error.message : error}`,
      );
    },
  };
}

function forcedLogoutNotice(): string | null {
  const reason = getForcedLogoutReason();
  return (
    reason &&
    `You were signed out automatically (${reason}). If this keeps happening, please send this message to support.`
  );
}
