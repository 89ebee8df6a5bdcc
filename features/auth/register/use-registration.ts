import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useCountdown } from '@/hooks/use-countdown';
import { ApiError } from '@/lib/api/error';
import { failureText } from '@/lib/api/server-error';
import { cooldownSeconds, RESEND_SECONDS } from '@/lib/time/cooldown';
import { dobError } from '@/lib/time/date-of-birth';
import { useAuthStore } from '@/store/auth.store';
import { orLogin, register, sendRegisterOtp } from '../api';
import { CODE_LENGTH, SHORTEST_PASSWORD } from '../form/rules';
import { useAttempts, useGoogleButton } from '../form/use-attempts';
import { useCountry } from './use-country';

const EMPTY = { email: '', username: '', password: '', confirmation: '', code: '' };

export type RegistrationField = keyof typeof EMPTY;

/** State and actions of the registration: first the form, then the code sent by e-mail. */
export function useRegistration() {
  const { t } = useTranslation('auth');
  const [step, setStep] = useState<'form' | 'otp'>('form');
  const [fields, setFields] = useState(EMPTY);
  const [dateOfBirth, setDateOfBirth] = useState('2000-01-01');
  const [hasAccepted, setHasAccepted] = useState(true);
  const [suggestions, setSuggestions] = useState<string[]>([]);
  const [codeSentTo, setCodeSentTo] = useState<string>();
  const countdown = useCountdown();
  const country = useCountry();
  const setSession = useAuthStore((s) => s.setSession);
  const attempts = useAttempts();
  const { message, setMessage, busy, attempt } = attempts;
  const google = useGoogleButton(attempts);

  const email = fields.email.trim();
  const username = fields.username.trim();
  const { password, confirmation, code } = fields;
  const texts = [email, username, password, confirmation];
  const isFilledIn = texts.every((text) => text !== '');

  const findFault = (): string | undefined => {
    if (!isFilledIn) return t('fillRequiredFields');
    if (!dateOfBirth) return t('dateOfBirthRequired');
    if (password.length < SHORTEST_PASSWORD) return t('passwordMinLength');
    if (password !== confirmation) return t('passwordsDoNotMatch');
    const dateFault = dobError(dateOfBirth);
    if (dateFault) return dateFault;
    return hasAccepted ? undefined : t('acceptTermsRequired');
  };

  const showSuggestionsOf = (error: unknown) => {
    if (error instanceof ApiError && error.suggestions) setSuggestions(error.suggestions);
  };

  const describeSendFailure = (error: unknown): string => {
    if (error instanceof ApiError && error.code === 'EMAIL_DELIVERY_FAILED') return t('emailDeliveryFailed');
    const wait = cooldownSeconds(error, countdown.seconds);
    if (wait !== undefined) {
      countdown.startUnlessRunning(wait);
      return t('pleaseWaitNSeconds', { seconds: wait });
    }
    showSuggestionsOf(error);
    return failureText(error, t('emailDeliveryFailed'));
  };

  return {
    step,
    fields,
    dateOfBirth,
    hasAccepted,
    suggestions,
    countdown,
    message,
    busy,
    google,
    /** The user has typed something that would be lost. */
    hasBegun: texts.some((text) => text !== ''),
    canSend: isFilledIn && dateOfBirth !== '',
    canVerify: code.length === CODE_LENGTH,

    change: (field: RegistrationField) => (text: string) => {
      setFields((now) => ({ ...now, [field]: text }));
      setMessage(null);
    },
    toggleAccepted: () => setHasAccepted((now) => !now),
    takeSuggestion: (name: string) => {
      setFields((now) => ({ ...now, username: name }));
      setSuggestions([]);
      // The code step doesn't show the name's field, so "This name is taken" would seem to be about the new
      // name.
      if (step === 'otp') setMessage(null);
    },
    /** Keeps the previous date if this one is invalid. */
    confirmDateOfBirth: (date: string) => {
      const dateFault = dobError(date);
      setMessage(dateFault ?? null);
      if (!dateFault) setDateOfBirth(date);
    },
    changeEmail: () => setStep('form'),

    sendCode: () =>
      attempt(async () => {
        const fault = findFault();
        if (fault) return fault;
        setSuggestions([]);
        // If the user only went back to correct the form, they already have a code, and the server would
        // refuse to send another one so soon.
        if (codeSentTo !== email || countdown.seconds === 0) {
          await sendRegisterOtp(email);
          setCodeSentTo(email);
          setFields((now) => ({ ...now, code: '' }));
          countdown.start(RESEND_SECONDS);
        }
        // If the user has gone back while another code was being sent, stay on the form.
        if (step === 'form') setStep('otp');
      }, describeSendFailure),

    verify: () =>
      attempt(
        async () => {
          const otp = code.trim();
          if (otp.length < CODE_LENGTH) return t('enterCodeSentToEmail');
          const account = {
            email,
            username,
            password,
            acceptedTerms: hasAccepted,
            dateOfBirth,
            country,
            otp,
          };
          await setSession(await orLogin(register(account), email, password));
        },
        (error) => {
          // The name may turn out to be taken only now. It can be changed without a new code.
          showSuggestionsOf(error);
          // An invalid name can only be corrected on the form.
          if (error instanceof ApiError && error.code === 'INVALID_NAME') setStep('form');
          return failureText(error, t('invalidVerificationCode'));
        },
      ),
  };
}

export type Registration = ReturnType<typeof useRegistration>;
