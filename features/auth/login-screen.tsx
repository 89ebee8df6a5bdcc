/*
 * Shows the login form and hands the user's input to useSignIn, which holds both field values, the
 * message and the busy state. The keyboard and the main button call the same signIn, while the
 * Google and Facebook buttons go through askProvider. Those two are disabled while the form is
 * busy or their provider isn't ready. The Facebook button appears only if canLogInToFacebook
 * accepts the configured app id.
 */
import { router } from 'expo-router';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import type { TextInput } from 'react-native';
import { env } from '@/config/env';
import { canLogInToFacebook } from '@/lib/platform/facebook-login';
import { tapLightly } from '@/lib/platform/haptics';
import { AuthScaffold } from './auth-scaffold';
import { AuthField } from './form/auth-field';
import { MessageLine } from './form/message-line';
import { OrDivider } from './form/or-divider';
import { PasswordField } from './form/password-field';
import { SocialButton } from './form/social-button';
import { SubmitButton } from './form/submit-button';
import { Dot, LinkRow, TextLink } from './form/text-link';
import { useSignIn } from './sign-in/use-sign-in';

export function LoginScreen() {
  const { t } = useTranslation('auth');
  const form = useSignIn();
  // Lets the first field's "next" key move the focus to the password. That field submits without
  // losing focus by itself, so the keyboard doesn't close in between.
  const passwordInput = useRef<TextInput>(null);
  // Takes the function rather than its promise, so that the haptic comes before the prompt starts.
  // The press handler doesn't wait for the outcome.
  const askProvider = (promptAsync: () => Promise<void>) => {
    tapLightly();
    void promptAsync();
  };

  // The clear button exists only while the identifier has text: after "a" it is there, after ""
  // the action is undefined and the field draws none. Clearing goes through changeIdentifier, just
  // as typing does.
  return (
    <AuthScaffold title={t('welcome')} subtitle={t('signInToVoiceRoomsGifts')}>
      <AuthField
        label={t('emailOrPhone')}
        icon="person-outline"
        placeholder={t('emailOrPhonePlaceholder')}
        value={form.identifier}
        onChangeText={form.changeIdentifier}
        action={
          form.identifier
            ? { icon: 'close-circle', label: 'Clear input', onPress: () => form.changeIdentifier('') }
            : undefined
        }
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="username"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => passwordInput.current?.focus()}
      />
      <PasswordField
        ref={passwordInput}
        label={t('password')}
        placeholder={t('enterPassword')}
        value={form.password}
        onChangeText={form.changePassword}
        autoComplete="current-password"
        returnKeyType="go"
        onSubmitEditing={form.signIn}
      />
      <MessageLine text={form.message} />
      <SubmitButton title={t('login')} loading={form.busy} disabled={!form.canSignIn} onPress={form.signIn} />

      <OrDivider>{t('orContinueWith')}</OrDivider>
      <SocialButton
        provider="Google"
        label="Sign in with Google"
        title={t('continueWithGoogle')}
        disabled={!form.google.ready || form.busy}
        onPress={() => askProvider(form.google.promptAsync)}
      />
      {canLogInToFacebook(env.facebookAppId) && (
        <SocialButton
          provider="Facebook"
          label="Sign in with Facebook"
          title={t('continueWithFacebook')}
          disabled={!form.facebook.ready || form.busy}
          onPress={() => askProvider(form.facebook.promptAsync)}
        />
      )}

      <LinkRow>
        <TextLink title={t('forgotPassword')} onPress={() => router.navigate('/(auth)/forgot-password')} />
        <Dot />
        <TextLink title={t('createAnAccount')} onPress={() => router.navigate('/(auth)/register')} />
      </LinkRow>
    </AuthScaffold>
  );
}
