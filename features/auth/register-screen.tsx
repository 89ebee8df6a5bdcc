import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { askToDiscard } from '@/lib/ask-to-discard';
import { useBackLayer } from '@/ui/back-layers';
import { AuthScaffold } from './auth-scaffold';
import { LinkLead, LinkRow, TextLink } from './form/text-link';
import { CodeStep } from './register/code-step';
import { FormStep } from './register/form-step';
import { useRegistration } from './register/use-registration';

export function RegisterScreen() {
  const { t } = useTranslation('auth');
  const registration = useRegistration();
  const isForm = registration.step === 'form';
  const logIn = () => router.dismissTo('/(auth)/login');
  const leave = () => (registration.hasBegun ? askToDiscard(logIn) : logIn());
  useBackLayer({
    id: 'registration',
    onDismiss: leave,
    onBack: isForm ? leave : registration.changeEmail,
    active: registration.hasBegun,
  });
  return (
    <AuthScaffold
      title={isForm ? t('createAnAccount') : t('verifyCompleteAccount')}
      subtitle={isForm ? t('signInToVoiceRoomsGifts') : registration.fields.email}
    >
      {isForm ? <FormStep registration={registration} /> : <CodeStep registration={registration} />}
      <LinkRow>
        <LinkLead>{t('alreadyHaveAccount')}</LinkLead>
        <TextLink title={t('login')} onPress={leave} />
      </LinkRow>
    </AuthScaffold>
  );
}
