import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import type { TextInput } from 'react-native';
import { CodeField } from '../form/code-field';
import { PasswordField } from '../form/password-field';
import { SubmitButton } from '../form/submit-button';
import type { ResetForm } from './use-reset-form';

interface Props {
  form: ResetForm;
  needsCode: boolean;
  onSubmit: () => void;
}

/** The last step of either way: the mailed code, where one is needed, and the new password twice. */
export function NewPasswordFields({ form, needsCode, onSubmit }: Props) {
  const { t } = useTranslation('auth');
  const { fields, change } = form;
  const confirmationInput = useRef<TextInput>(null);
  return (
    <>
      {needsCode && (
        <CodeField code={fields.code} onChange={change('code')} hint={t('checkSpamFolderHint')} />
      )}
      <PasswordField
        label={t('newPassword')}
        placeholder={t('atLeast8Characters')}
        value={fields.newPassword}
        onChangeText={change('newPassword')}
        autoComplete="new-password"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => confirmationInput.current?.focus()}
      />
      <PasswordField
        ref={confirmationInput}
        label={t('confirmNewPassword')}
        placeholder={t('atLeast8Characters')}
        value={fields.confirmation}
        onChangeText={change('confirmation')}
        autoComplete="new-password"
        returnKeyType="go"
        onSubmitEditing={onSubmit}
      />
      <SubmitButton
        title={t('resetPasswordLogIn')}
        loading={form.busy}
        disabled={!form.isReady(needsCode)}
        onPress={onSubmit}
      />
    </>
  );
}
