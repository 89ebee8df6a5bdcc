import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { failureText } from '@/lib/api/server-error';
import { withLatinDigits } from '@/lib/digits';
import { confirmOwner } from '@/lib/platform/biometrics';
import { tapSuccess } from '@/lib/platform/haptics';
import { RESEND_SECONDS } from '@/lib/time/cooldown';
import {
  getStoredDeviceToken,
  getStoredPhoneNumber,
  setTrustedDeviceData,
  useAuthStore,
} from '@/store/auth.store';
import { orLogin, type PhoneResetStart, resetPhoneTrusted, resetPhoneVerify, startPhoneReset } from '../api';
import type { ResetForm } from './use-reset-form';

/** Shown if the server sends no part of the recovery address. */
const HIDDEN_EMAIL = '••••@••••';

export type PhoneStep = 'input' | 'trusted_reset' | 'email_reset';

/**
 * Resets the password by phone number: at once on a trusted phone, otherwise with a code sent to the recovery
 * address.
 */
export function usePhoneReset(form: ResetForm) {
  const { t } = useTranslation('auth');
  const [step, setStep] = useState<PhoneStep>('input');
  const [deviceToken, setDeviceToken] = useState<string | null>(null);
  const [maskedEmail, setMaskedEmail] = useState(HIDDEN_EMAIL);
  const [codeSentFor, setCodeSentFor] = useState<string>();
  const setSession = useAuthStore((s) => s.setSession);
  const { fields, attempt, countdown, setNotice, prefillPhone } = form;
  const phone = withLatinDigits(fields.phone.trim());

  // biome-ignore lint/correctness/useExhaustiveDependencies: read once, when the screen opens
  useEffect(() => {
    let isOpen = true;
    void Promise.all([getStoredPhoneNumber(), getStoredDeviceToken()]).then(([number, token]) => {
      if (!isOpen) return;
      if (number) prefillPhone(number);
      if (token) setDeviceToken(token);
    });
    return () => {
      isOpen = false;
    };
  }, []);

  const noteCodeSent = (answer: PhoneResetStart) => {
    setMaskedEmail(answer.maskedEmail || HIDDEN_EMAIL);
    countdown.start(RESEND_SECONDS);
    setCodeSentFor(phone);
    form.change('code')('');
  };

  const mailCode = async () => {
    // If the user only went back, they already have a code, and the server would refuse to send another one
    // so soon.
    if (codeSentFor !== phone || countdown.seconds === 0) noteCodeSent(await startPhoneReset(phone));
    setStep('email_reset');
  };

  return {
    step,
    maskedEmail,
    canStart: phone !== '',

    start: () =>
      attempt(async () => {
        if (!phone) return t('phoneRequired');
        setNotice(null);
        if (!deviceToken) return void (await mailCode());
        const answer = await startPhoneReset(phone, deviceToken);
        if (answer.method !== 'trusted') {
          // The token belongs to another account. Forget it: with a token, every `start` sends another code,
          // even if the user only went back.
          setDeviceToken(null);
          noteCodeSent(answer);
          setStep('email_reset');
        } else if (await confirmOwner(t('verifyIdentityToResetPassword'), t('usePasscode'))) {
          tapSuccess();
          setNotice(t('trustedDeviceVerified'));
          setStep('trusted_reset');
        } else {
          // Without the token, the server sends a code.
          await mailCode();
          setNotice(t('biometricAuthFailedEmailFallback'));
        }
      }, form.describeSendFailure),

    resend: async () => {
      if (countdown.seconds > 0) return;
      await attempt(
        async () => {
          noteCodeSent(await startPhoneReset(phone));
          tapSuccess();
        },
        (failure) => failureText(failure, t('failedToSendResetCode')),
      );
    },

    submit: () =>
      attempt(async () => {
        const needsCode = step !== 'trusted_reset';
        const fault = form.findFault(needsCode);
        if (fault) return fault;
        const { code, newPassword, confirmation } = fields;
        const reset = needsCode
          ? resetPhoneVerify(phone, code.trim(), newPassword, confirmation)
          : resetPhoneTrusted(phone, deviceToken ?? '', newPassword, confirmation);
        const answer = await orLogin(reset, phone, newPassword);
        // An earlier request had already reset the password, and `orLogin` has signed the user in.
        if (!('session' in answer)) return void (await setSession(answer));
        if (answer.deviceToken) await setTrustedDeviceData(answer.deviceToken, phone);
        await setSession(answer.session);
      }, form.describeResetFailure),

    changePhone: () => {
      setStep('input');
      setNotice(null);
    },
  };
}
