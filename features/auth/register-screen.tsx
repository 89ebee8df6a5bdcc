import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { AuthScaffold } from './auth-scaffold';
import { LinkLead, LinkRow, TextLink } from './form/text-link';
import { CodeStep } from './register/code-step';
import { FormStep } from './register/form-step';
import { useRegistration } from './register/use-registration';

export function RegisterScreen() {
  const { t } = useTranslation('auth');
  const registration = useRegistration();
  const isForm = registration.step === 'form';
  return (
    <AuthScaffold
      title={isForm ? t('createAnAccount') : t('verifyCompleteAccount')}
      subtitle={isForm ? t('signInToVoiceRoomsGifts') : registration.fields.email}
    >
      {isForm ? <FormStep registration={registration} /> : <CodeStep registration={registration} />}
      <LinkRow>
        <LinkLead>{t('alreadyHaveAccount')}</LinkLead>
        <TextLink title={t('login')} onPress={() => router.dismissTo('/(auth)/login')} />
      </LinkRow>
    </AuthScaffold>
  );
}
