import { useTranslation } from 'react-i18next';
import { CodeField } from '../form/code-field';
import { NewPasswordPair } from '../form/new-password-pair';
import { SubmitButton } from '../form/submit-button';
import type { ResetForm } from './use-reset-form';

interface Props {
  form: ResetForm;
  needsCode: boolean;
  onSubmit: () => void;
}

/** The last step of a password reset: the mailed code, if one is needed, and the new password twice. */
export function NewPasswordFields({ form, needsCode, onSubmit }: Props) {
  const { t } = useTranslation('auth');
  const { fields, change } = form;
  return (
    <>
      {needsCode && (
        <CodeField code={fields.code} onChange={change('code')} hint={t('checkSpamFolderHint')} />
      )}
      <NewPasswordPair
        password={{
          label: t('newPassword'),
          placeholder: t('passwordMinLength'),
          value: fields.newPassword,
          onChangeText: change('newPassword'),
        }}
        confirmation={{
          label: t('confirmNewPassword'),
          placeholder: t('passwordMinLength'),
          value: fields.confirmation,
          onChangeText: change('confirmation'),
        }}
        onSubmit={onSubmit}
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
