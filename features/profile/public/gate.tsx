// Shown in place of a profile: while it loads, if it is private or gone, and if loading fails.
import { Redirect } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { ApiError } from '@/lib/api/client';
import { failureText } from '@/lib/api/server-error';
import { goBackOrParent } from '@/lib/navigation';
import { useAuthStore } from '@/store/auth.store';
import { Icon } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { StateBlock } from '@/ui/primitives/state-block';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

export function LoadingProfile() {
  const { t } = useTranslation('profile');
  return (
    <View style={[styles.screen, night]}>
      <ActivityIndicator size="large" color={colors.accent.gold} />
      <Text style={styles.text}>{t('loadingProfile')}</Text>
    </View>
  );
}

const REFUSALS = [401, 403];

/** Whether the server refuses the profile or no longer has it. Then cached data must not be shown either. */
export const isRefusedOrGone = (error: Error | null): boolean =>
  error instanceof ApiError && [...REFUSALS, 404].includes(error.status);

interface ClosedProfileProps {
  /** Null if the profile has loaded but is anonymous. */
  error: Error | null;
  onRetry: () => void;
}

/** Only a refusal means that the profile is private. A lost connection doesn't. */
export function ClosedProfile({ error, onRetry }: ClosedProfileProps) {
  const { t } = useTranslation('profile');
  const isRefusal = !error || (error instanceof ApiError && REFUSALS.includes(error.status));
  const isSignedOut = useAuthStore((s) => s.userId === null);
  const leave = () => goBackOrParent('/(tabs)');
  // Visitors who follow a shared link have to sign in first. The profile itself may be public.
  if (isSignedOut && error instanceof ApiError && error.status === 401) return <Redirect href="/login" />;
  const isGone = error instanceof ApiError && error.status === 404;
  return (
    <View style={[styles.screen, night]}>
      {isGone ? (
        <StateBlock
          icon={<Icon name="person-outline" size={30} color={colors.accent.gold} />}
          title={t('thisUserIsGone')}
        >
          <PrimaryButton label={t('goBack')} onPress={leave} />
        </StateBlock>
      ) : isRefusal ? (
        <StateBlock
          icon={<Icon name="eye-off-outline" size={30} color={colors.accent.gold} />}
          title={t('thisUserIsAnonymous')}
          text={t('anonymousUsersCannotBeViewed')}
        >
          <PrimaryButton label={t('goBack')} onPress={leave} />
        </StateBlock>
      ) : (
        <StateBlock tone="failed" icon="⚠️" title={t('common:unableToLoad')} text={failureText(error)}>
          <View style={styles.buttons}>
            <PrimaryButton label={t('common:retry')} onPress={onRetry} />
            <PrimaryButton variant="secondary" label={t('goBack')} onPress={leave} />
          </View>
        </StateBlock>
      )}
    </View>
  );
}

export const night = gradient(down(['#2a1050', '#150726', '#0a0214']));

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  text: { fontSize: 15, lineHeight: 22, color: colors.text.soft },
  buttons: { gap: 10 },
});
