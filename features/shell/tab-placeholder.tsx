import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { useAuthStore } from '@/store/auth.store';
import { AppBackground } from '@/ui/app-background';
import { Text } from '@/ui/text';
import { colors, radii, spacing, typography } from '@/ui/theme';
import { TABS } from './tabs';

/** A tab whose screen is not part of this version yet. */
export function TabPlaceholder({ tab }: { tab: string }) {
  const { label, icon: TabIcon } = TABS.find((t) => t.route === tab)!;
  const { t } = useTranslation('settings');
  const logout = useAuthStore((s) => s.logout);
  return (
    <AppBackground>
      <View style={styles.screen}>
        <TabIcon active size={72} />
        <Text style={styles.title}>{label}</Text>
        <Text style={styles.body}>Nothing here yet. This place is being built.</Text>
        {tab === 'profile' && (
          <View style={styles.buttons}>
            <Pressable
              accessibilityRole="button"
              onPress={() => router.push('/settings')}
              style={styles.button}
            >
              <Text style={styles.buttonText}>{t('settings')}</Text>
            </Pressable>
            <Pressable accessibilityRole="button" onPress={() => void logout()} style={styles.button}>
              <Text style={styles.buttonText}>{t('logout')}</Text>
            </Pressable>
          </View>
        )}
      </View>
    </AppBackground>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.sm, padding: spacing.lg },
  title: { ...typography.title, color: colors.text.primary },
  body: { ...typography.body, color: colors.text.secondary, textAlign: 'center' },
  buttons: { marginTop: spacing.lg, flexDirection: 'row', gap: spacing.md },
  button: {
    borderRadius: radii.pill,
    borderWidth: 1,
    borderColor: colors.text.muted,
    paddingHorizontal: spacing.lg,
    paddingVertical: 12,
  },
  buttonText: { ...typography.body, color: colors.text.primary },
});
