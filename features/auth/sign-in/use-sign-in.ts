import { useState } from 'react';
import { env } from '@/config/env';
import { ApiError } from '@/lib/api/error';
import { failureText } from '@/lib/api/server-error';
import { idOrName } from '@/lib/digits';
import { getForcedLogoutReason } from '@/lib/google-credential-state';
import { t } from '@/lib/i18n/i18n';
import { useAuthStore } from '@/store/auth.store';
import { login, loginWithFacebook } from '../api';
import { useAttempts, useGoogleButton } from '../form/use-attempts';
import { FACEBOOK_FAILED, useFacebookSignIn } from '../social-sign-in';
import { isPhoneNumber } from './is-phone-number';

/**
 * State and actions of the sign-in form. Once the session is stored, the shell closes the signed-out screens.
 */
export function useSignIn() {
  const [identifier, setIdentifier] = useState('');
  const [password, setPassword] = useState('');
  const attempts = useAttempts(forcedLogoutNotice());
  const { message, setMessage, busy, attempt } = attempts;
  const setSession = useAuthStore((s) => s.setSession);
  const google = useGoogleButton(attempts);
  const facebook = useFacebookSignIn(
    (token) =>
      void attempt(
        async () => void (await setSession(await loginWithFacebook(token))),
        (error) => failureText(error, FACEBOOK_FAILED),
      ),
    setMessage,
  );
  const canSignIn = identifier.trim() !== '' && password !== '';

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
          const name = idOrName(identifier.trim());
          const session = await login(name, password);
          await setSession({ ...session, phone: isPhoneNumber(name) ? name : undefined });
          return undefined;
        },
        (error) => {
          console.warn('[login] failed:', error, `at ${env.apiBaseUrl}`);
          const reason = failureText(error);
          if (error instanceof ApiError && error.code?.endsWith('_BANNED')) return withAppeal(reason);
          return error instanceof ApiError ? reason : t('auth:couldntLogIn', { reason });
        },
      );
    },
  };
}

const withAppeal = (ban: string) => `${ban}\n${t('auth:appealByMail', { email: env.supportEmail })}`;

function forcedLogoutNotice(): string | null {
  const reason = getForcedLogoutReason();
  // Show only what follows the first colon of "ACCOUNT_BANNED@/me: Your account is suspended for good: Insults".
  const ban = reason?.match(/^\w+_BANNED@\S+: (.+)$/s)?.[1];
  return ban ? withAppeal(ban) : reason && t('auth:signedOutAutomatically', { reason });
}
