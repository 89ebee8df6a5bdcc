/*
 * Lets a signed-out user set a new password, by phone number or by e-mail. Both flows share one
 * form object, which holds the typed fields, the busy state, the countdown and the messages, while
 * each flow keeps a step of its own. The chosen method decides whose step counts, and that step
 * selects the subtitle, the inputs and the links. Past the first step the tabs disappear, and the
 * user gets back to them through the change link or the back layer.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useBackLayer } from '@/ui/back-layers';
import { Tabs } from '@/ui/primitives/tabs';
import { AuthScaffold } from './auth-scaffold';
import { AuthField } from './form/auth-field';
import { sized } from './form/auth-size';
import { EmailField } from './form/email-field';
import { MessageLine } from './form/message-line';
import { SubmitButton } from './form/submit-button';
import { Dot, LinkRow, ResendLink, TextLink } from './form/text-link';
import { NewPasswordFields } from './password-reset/new-password-fields';
import { useEmailReset } from './password-reset/use-email-reset';
import { usePhoneReset } from './password-reset/use-phone-reset';
import { useResetForm } from './password-reset/use-reset-form';

export function ForgotPasswordScreen() {
  const { t } = useTranslation('auth');
  // Can only change at a first step, because the tabs that set it aren't shown later. A flow that
  // waits for a code therefore can't be swapped for the other one halfway.
  const [method, setMethod] = useState<'phone' | 'email'>('phone');
  const form = useResetForm();
  const byPhone = usePhoneReset(form);
  const byEmail = useEmailReset(form);
  const { fields, change, busy, countdown } = form;

  // Both hooks run on every render, as React requires, but only the chosen flow's step is shown.
  const step = method === 'phone' ? byPhone.step : byEmail.step;
  // Each flow has its own name for its first step: "input" for the phone, "email" for e-mail. At
  // "reset", for example, this is false, so the tabs go and the back layer becomes active.
  const isFirstStep = step === 'input' || step === 'email';
  // Dismissing the layer calls the same function as the change link of the current flow, so both
  // ways back do the same.
  useBackLayer({
    id: 'password-reset',
    onDismiss: method === 'phone' ? byPhone.changePhone : byEmail.changeEmail,
    active: !isFirstStep,
  });
  // The keys are the steps of both flows together. A new step needs an entry here, or it has no
  // subtitle.
  const subtitle = {
    email: t('enterRegisteredEmailPrompt'),
    reset: t('codeSentNotice'),
    input: t('enterPhonePrompt'),
    trusted_reset: t('trustedDeviceVerified'),
    email_reset: t('codeSentToRecoveryEmail', { email: byPhone.maskedEmail }),
  }[step];

  // The messages belong to the shared form, so an error from the phone flow would otherwise stay
  // visible on the e-mail tab. What was typed is kept.
  const choose = (wanted: 'phone' | 'email') => {
    setMethod(wanted);
    form.setError(null);
    form.setNotice(null);
  };

  return (
    <AuthScaffold title={t('resetPassword')} subtitle={subtitle} subtitleLines={3}>
      {isFirstStep && (
        <Tabs
          tabs={[
            { key: 'phone', label: t('phone'), icon: 'phone-portrait-outline' },
            { key: 'email', label: t('email'), icon: 'mail-outline' },
          ]}
          activeKey={method}
          onSelect={choose}
          style={styles.tabs}
        />
      )}
      <MessageLine kind="notice" text={form.notice} />
      <MessageLine text={form.error} />

      {step === 'input' && (
        <>
          <AuthField
            label={t('phoneNumber')}
            icon="call-outline"
            placeholder="+91 98765 43210"
            value={fields.phone}
            onChangeText={change('phone')}
            keyboardType="phone-pad"
            autoComplete="tel"
            returnKeyType="send"
            onSubmitEditing={byPhone.start}
          />
          <SubmitButton
            title={t('sendRecoveryCode')}
            loading={busy}
            disabled={!byPhone.canStart}
            onPress={byPhone.start}
          />
        </>
      )}
      {(step === 'trusted_reset' || step === 'email_reset') && (
        <>
          <NewPasswordFields form={form} needsCode={step === 'email_reset'} onSubmit={byPhone.submit} />
          <LinkRow>
            {step === 'email_reset' && (
              <>
                <ResendLink countdown={countdown} busy={busy} onPress={byPhone.resend} />
                <Dot />
              </>
            )}
            <TextLink role="button" title={t('changePhone')} onPress={byPhone.changePhone} />
          </LinkRow>
        </>
      )}

      {step === 'email' && (
        <>
          <EmailField
            label={t('registeredEmail')}
            value={fields.email}
            onChangeText={change('email')}
            returnKeyType="send"
            onSubmitEditing={byEmail.sendCode}
          />
          <SubmitButton
            title={t('sendRecoveryCode')}
            loading={busy}
            disabled={!byEmail.canSend}
            onPress={byEmail.sendCode}
          />
        </>
      )}
      {step === 'reset' && (
        <>
          <NewPasswordFields form={form} needsCode onSubmit={byEmail.submit} />
          <LinkRow>
            <ResendLink countdown={countdown} busy={busy} onPress={byEmail.sendCode} />
            <Dot />
            <TextLink role="button" title={t('changeEmail')} onPress={byEmail.changeEmail} />
          </LinkRow>
        </>
      )}

      <LinkRow>
        <TextLink title={t('backToLogIn')} onPress={() => router.dismissTo('/(auth)/login')} />
      </LinkRow>
    </AuthScaffold>
  );
}

const styles = StyleSheet.create({ tabs: { marginBottom: sized(12, 18) } });
