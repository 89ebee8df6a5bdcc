import { router } from 'expo-router';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, Text, type TextInput, View } from 'react-native';
import { ZefaGoldButton } from '@/ui/gold-button';
import { colors, ZefaTokens } from '@/ui/theme';
import { AuthScaffold } from './auth-scaffold';
import { AuthField } from './form/auth-field';
import { isCompact, sized } from './form/auth-size';
import { MessageLine } from './form/message-line';
import { SocialButton } from './form/social-button';
import { useSignIn } from './sign-in/use-sign-in';

export function LoginScreen() {
  const { t } = useTranslation('auth');
  const form = useSignIn();
  const [passwordShown, setPasswordShown] = useState(false);
  const passwordInput = useRef<TextInput>(null);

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
      <AuthField
        ref={passwordInput}
        label={t('password')}
        icon="lock-closed-outline"
        placeholder="Enter your password"
        value={form.password}
        onChangeText={form.changePassword}
        action={{
          icon: passwordShown ? 'eye-off-outline' : 'eye-outline',
          label: passwordShown ? 'Hide password' : 'Show password',
          onPress: () => setPasswordShown(!passwordShown),
        }}
        secureTextEntry={!passwordShown}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="current-password"
        returnKeyType="go"
        onSubmitEditing={form.signIn}
      />
      <MessageLine text={form.message} />
      <ZefaGoldButton
        title={t('login')}
        size={isCompact ? 'sm' : 'md'}
        loading={form.busy}
        disabled={!form.canSignIn}
        onPress={form.signIn}
        style={styles.login}
        textStyle={!form.canSignIn && styles.loginWaiting}
      />

      <View style={styles.divider}>
        <View style={styles.rule} />
        <Text style={styles.dividerText}>{t('orContinueWith')}</Text>
        <View style={styles.rule} />
      </View>
      <SocialButton
        provider="Google"
        title={t('continueWithGoogle')}
        disabled={!form.google.ready || form.busy}
        onPress={form.google.promptAsync}
      />
      <SocialButton
        provider="Facebook"
        title={t('continueWithFacebook')}
        disabled={!form.facebook.ready || form.busy}
        onPress={form.facebook.promptAsync}
      />

      <View style={styles.links}>
        <TextLink title={t('forgotPassword')} route="/(auth)/forgot-password" />
        <Text style={styles.dot}>•</Text>
        <TextLink title={t('createAnAccount')} route="/(auth)/register" />
      </View>
    </AuthScaffold>
  );
}

const TextLink = ({ title, route }: { title: string; route: string }) => (
  <Pressable
    accessibilityRole="link"
    hitSlop={8}
    onPress={() => router.navigate(route)}
    style={styles.linkArea}
  >
    <Text style={styles.link}>{title}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  login: { marginTop: sized(2, 4) },
  loginWaiting: { color: colors.text.primary },
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: sized(12, 18), marginBottom: 2 },
  rule: { flex: 1, height: 1, backgroundColor: 'rgba(255, 255, 255, 0.12)' },
  dividerText: { fontSize: 12, color: ZefaTokens.colors.textMuted },
  links: {
    flexDirection: 'row',
    justifyContent: 'center',
    alignItems: 'center',
    columnGap: 10,
    marginTop: sized(10, 14),
  },
  linkArea: { flexShrink: 1 },
  link: {
    paddingVertical: 6,
    fontSize: 13,
    fontWeight: '600',
    color: colors.accent.gold,
    textAlign: 'center',
  },
  dot: { color: ZefaTokens.colors.textMuted },
});
