import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { RESEND_SECONDS } from '@/lib/time/cooldown';
import { useAuthStore } from '@/store/auth.store';
import { orLogin, resetPasswordOtp, sendForgotOtp } from '../api';
import type { ResetForm } from './use-reset-form';

/** Resets the password by e-mail address, with a mailed code. */
export function useEmailReset(form: ResetForm) {
  const { t } = useTranslation('auth');
  const [step, setStep] = useState<'email' | 'reset'>('email');
  const [codeSentTo, setCodeSentTo] = useState<string>();
  const setSession = useAuthStore((s) => s.setSession);
  const { fields, attempt, countdown, setNotice } = form;
  const email = fields.email.trim();

  return {
    step,
    canSend: email !== '',

    sendCode: () =>
      attempt(async () => {
        if (!email) return t('emailRequired');
        setNotice(null);
        // If the user only went back, they already have a code, and the server would refuse to send another
        // one so soon.
        if (codeSentTo !== email || countdown.seconds === 0) {
          await sendForgotOtp(email);
          setCodeSentTo(email);
          form.change('code')('');
          countdown.start(RESEND_SECONDS);
        }
        // If the user has gone back while another code was being sent, stay on the first step.
        if (step === 'email') setStep('reset');
      }, form.describeSendFailure),

    submit: () =>
      attempt(async () => {
        const needsCode = true;
        const fault = form.findFault(needsCode);
        if (fault) return fault;
        const { code, newPassword } = fields;
        const reset = resetPasswordOtp(email, code.trim(), newPassword).then((answer) => answer?.session);
        const session = await orLogin(reset, email, newPassword);
        if (session) await setSession(session);
        else router.dismissTo('/(auth)/login');
      }, form.describeResetFailure),

    changeEmail: () => setStep('email'),
  };
}
