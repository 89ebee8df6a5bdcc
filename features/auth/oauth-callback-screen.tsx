import { router } from 'expo-router';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import { t } from '@/lib/i18n/i18n';
import { useAuthStore } from '@/store/auth.store';
import { colors } from '@/ui/theme';
import { hasWebSignInBegun, isWebSignInWaiting } from './social-sign-in';

interface Props {
  accessToken?: string;
  refreshToken?: string;
  userId?: string;
}

/** Opened when a sign-in in the browser returns to the application, if the phone treats the URL as a page. */
export function OAuthCallbackScreen({ accessToken, refreshToken, userId }: Props) {
  useEffect(() => {
    const finish = async () => {
      // Only accept a session if a sign-in is waiting for it: otherwise any link could sign users in.
      if (accessToken && refreshToken && userId && isWebSignInWaiting())
        await useAuthStore
          .getState()
          .setSession({ userId, accessToken, refreshToken })
          .catch(() => {});
      // The sign-in screen exists only for signed-out users, the tabs only for signed-in ones.
      const isSignedOut = useAuthStore.getState().userId === null;
      // The form where the sign-in began is still below this screen. Only that one can show what went wrong.
      if (isSignedOut && hasWebSignInBegun() && router.canGoBack()) return router.back();
      router.replace(isSignedOut ? '/(auth)/login' : '/(tabs)');
      // A sign-in that has begun since the application started reports its failure itself.
      if (isSignedOut && !hasWebSignInBegun()) AppAlert.alert(t('auth:googleSignInFailed'));
    };
    void finish();
  }, [accessToken, refreshToken, userId]);

  return (
    <View style={styles.screen}>
      <ActivityIndicator size="large" color={colors.accent.gold} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.background.base,
  },
});
