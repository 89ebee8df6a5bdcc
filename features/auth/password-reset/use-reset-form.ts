import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { type Ticker, useCountdown } from '@/hooks/use-countdown';
import { failureText } from '@/lib/api/server-error';
import { sharedTicker } from '@/lib/app-activity';
import { cooldownSeconds } from '@/lib/time/cooldown';
import { CODE_LENGTH, SHORTEST_PASSWORD } from '../form/rules';
import { useAttempts } from '../form/use-attempts';

/** Drives the countdown, and pauses while the application is in the background. */
const tickInForeground: Ticker = (tick) => sharedTicker.subscribe(tick);

const EMPTY = { email: '', phone: '', code: '', newPassword: '', confirmation: '' };

export type ResetField = keyof typeof EMPTY;

/** What both ways to reset a password share: the fields, the messages, and the countdown to the next code. */
export function useResetForm() {
  const { t } = useTranslation('auth');
  const [fields, setFields] = useState(EMPTY);
  const [notice, setNotice] = useState<string | null>(null);
  const countdown = useCountdown(tickInForeground);
  const { message: error, setMessage: setError, busy, attempt } = useAttempts();
  const { code, newPassword, confirmation } = fields;

  return {
    fields,
    notice,
    setNotice,
    error,
    setError,
    busy,
    attempt,
    countdown,
    change: (field: ResetField) => (text: string) => {
      setFields((now) => ({ ...now, [field]: text }));
      setError(null);
    },
    /** Keeps a number that was typed meanwhile. */
    prefillPhone: (phone: string) => setFields((now) => ({ ...now, phone: now.phone || phone })),

    isReady: (needsCode: boolean) =>
      newPassword !== '' && confirmation !== '' && (!needsCode || code.trim().length >= CODE_LENGTH),
    /** Says what is missing or wrong in the fields. */
    findFault: (needsCode: boolean): string | undefined => {
      if (needsCode && code.trim().length < CODE_LENGTH) return t('enter6digitVerificationCode');
      if (!newPassword) return t('enterNewPasswordPrompt');
      if (newPassword.length < SHORTEST_PASSWORD) return t('passwordMinLength');
      return newPassword === confirmation ? undefined : t('passwordsDoNotMatch');
    },
    describeSendFailure: (failure: unknown): string => {
      const wait = cooldownSeconds(failure, countdown.seconds);
      if (wait === undefined) return failureText(failure, t('failedToSendResetCode'));
      countdown.startUnlessRunning(wait);
      return t('pleaseWaitNSeconds', { seconds: wait });
    },
    describeResetFailure: (failure: unknown): string => failureText(failure, t('failedToResetPassword')),
  };
}

export type ResetForm = ReturnType<typeof useResetForm>;
