import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, Text } from 'react-native';
import { ZefaGoldButton } from '@/ui/gold-button';
import { ZefaTokens } from '@/ui/theme';
import { AuthScaffold } from './auth-scaffold';

interface Props {
  title: string;
  subtitle: string;
  body: string;
}

/** Stands where a signed-out screen is still missing: says so, and leads back. */
function ComingScreen({ title, subtitle, body }: Props) {
  // The button uses dismissTo, which goes back to a login screen already in the stack. A push
  // would put a second one on top and leave this notice behind it.
  const { t } = useTranslation('auth');
  return (
    <AuthScaffold title={title} subtitle={subtitle}>
      <Text style={styles.body}>{body}</Text>
      <ZefaGoldButton title={t('backToLogIn')} onPress={() => router.dismissTo('/(auth)/login')} />
    </AuthScaffold>
  );
}

/**
 * Needs its own translation hook, because the title is looked up before the shared component
 * renders.
 */
export function RegisterComingScreen() {
  const { t } = useTranslation('auth');
  return (
    <ComingScreen
      title={t('createAnAccount')}
      subtitle="Your own name in every room"
      body="New accounts can't be opened in this version yet. If you have one, log in and join the party."
    />
  );
}

export function ForgotPasswordComingScreen() {
  const { t } = useTranslation('auth');
  return (
    <ComingScreen
      title={t('resetPassword')}
      subtitle="Back into your rooms in a minute"
      body="Passwords can't be reset in this version yet. Log in with the password you have."
    />
  );
}

const styles = StyleSheet.create({
  body: {
    marginBottom: 18,
    fontSize: 15,
    lineHeight: 22,
    color: ZefaTokens.colors.textSecondary,
    textAlign: 'center',
  },
});
