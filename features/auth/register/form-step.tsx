import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { TextInput } from 'react-native';
import { AuthField } from '../form/auth-field';
import { EmailField } from '../form/email-field';
import { MessageLine } from '../form/message-line';
import { NewPasswordPair } from '../form/new-password-pair';
import { OrDivider } from '../form/or-divider';
import { SocialButton } from '../form/social-button';
import { SubmitButton } from '../form/submit-button';
import { BirthDateField } from './birth-date-field';
import { BirthDatePicker } from './birth-date-picker';
import { ConsentRow } from './consent-row';
import { Suggestions } from './suggestions';
import type { Registration } from './use-registration';

export function FormStep({ registration }: { registration: Registration }) {
  const { t } = useTranslation('auth');
  const { fields, change, busy, google, sendCode } = registration;
  const [isPickerOpen, setIsPickerOpen] = useState(false);
  const usernameInput = useRef<TextInput>(null);

  return (
    <>
      <EmailField
        label={t('emailAddress')}
        value={fields.email}
        onChangeText={change('email')}
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => usernameInput.current?.focus()}
      />
      <AuthField
        ref={usernameInput}
        label={t('username')}
        icon="person-outline"
        placeholder={t('chooseUsername')}
        value={fields.username}
        onChangeText={change('username')}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="username"
      />
      <BirthDateField date={registration.dateOfBirth} onPress={() => setIsPickerOpen(true)} />
      <NewPasswordPair
        password={{
          label: t('password'),
          placeholder: t('atLeast8Characters'),
          value: fields.password,
          onChangeText: change('password'),
        }}
        confirmation={{
          label: t('confirmPassword'),
          placeholder: t('reenterPassword'),
          value: fields.confirmation,
          onChangeText: change('confirmation'),
        }}
        onSubmit={sendCode}
      />
      <ConsentRow isAccepted={registration.hasAccepted} onToggle={registration.toggleAccepted} />
      <MessageLine text={registration.message} />
      <Suggestions names={registration.suggestions} onPick={registration.takeSuggestion} />
      <SubmitButton
        title={t('sendVerificationCode')}
        loading={busy}
        disabled={!registration.canSend}
        onPress={sendCode}
      />
      <OrDivider>{t('orSignUpWith')}</OrDivider>
      <SocialButton
        provider="Google"
        label="Sign up with Google"
        title={t('continueWithGoogle')}
        disabled={!google.ready || busy}
        onPress={google.promptAsync}
      />
      {isPickerOpen && (
        <BirthDatePicker
          date={registration.dateOfBirth}
          onConfirm={registration.confirmDateOfBirth}
          onClose={() => setIsPickerOpen(false)}
        />
      )}
    </>
  );
}
