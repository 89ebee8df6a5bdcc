import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { ownRecordKey, useOwnRecord } from '@/features/users/use-own-record';
import { goBackOrParent } from '@/lib/navigation';
import { useAuthStore } from '@/store/auth.store';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { AboutSection } from './main/about-section';
import { AccountSection } from './main/account-section';
import { Footer } from './main/footer';
import { PrivacySection } from './main/privacy-section';
import { NavigationRow, Section } from './main/section';

export function SettingsScreen() {
  const { t } = useTranslation('settings');
  const userId = useAuthStore((s) => s.userId);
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
      <PrivacySection me={me} meKey={ownRecordKey(userId)} />
      <Section title={t('preferences')}>
        <NavigationRow
          icon="language"
          tint="#FFC84D"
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
