/*
 * Lays out the settings page as a scrolling column of sections. The user's own record is loaded
 * here once and handed down: the account section gets only the country, the privacy section the
 * whole record. The preference rows merely open other routes, and the remaining sections need no
 * data from here.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useOwnRecord } from '@/features/users/use-own-record';
import { goBackOrParent } from '@/lib/navigation';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useAuthStore } from '@/store/auth.store';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { colors } from '@/ui/theme';
import { AboutSection } from './main/about-section';
import { AccountSection } from './main/account-section';
import { Footer } from './main/footer';
import { PrivacySection } from './main/privacy-section';
import { NavigationRow, Section } from './main/section';

export function SettingsScreen() {
  const { t } = useTranslation('settings');
  // The selector picks only the id, so other changes in the auth store don't render the screen
  // again. The id goes into the query key for `PrivacySection`, which therefore changes with the
  // user.
  const userId = useAuthStore((s) => s.userId);
  // The record may be missing, hence `me?.country` below. The page is laid out regardless, and the
  // sections must cope with undefined.
  const { user: me } = useOwnRecord();

  return (
    <ScreenContainer
      title={t('settings')}
      onBack={() => goBackOrParent('/(tabs)/profile')}
      scroll
      contentContainerStyle={styles.body}
      extraBottomPadding={28}
    >
      <AccountSection country={me?.country} />
      <PrivacySection me={me} meKey={APP_QUERY_KEYS.user.records(userId)} />
      <Section title={t('preferences')}>
        <NavigationRow
          icon="language"
          tint={colors.accent.gold}
          label={t('language')}
          onPress={() => router.push('/settings/language')}
        />
        <NavigationRow
          icon="ban"
          tint="#FF8A8A"
          label={t('blockedUsers')}
          onPress={() => router.push('/settings/blocked-users')}
        />
      </Section>
      <AboutSection />
      <Footer />
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  body: { gap: 22, paddingHorizontal: 16, paddingTop: 8 },
});
