import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { useAuthStore } from '@/store/auth.store';
import { AppBackground } from '@/ui/app-background';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Text } from '@/ui/text';
import { colors, radii, spacing, typography } from '@/ui/theme';
import { TABS } from './tabs';

const LINES: Record<string, string> = {
  friends: 'Soon you follow the moments of your friends here. Until then, meet them in a room.',
  messages: 'Your chats are safe, and open here soon. Until then, say hello in a room.',
  games: 'Ludo, cards and carrom are warming up. Until then, the party is in the rooms.',
  profile: 'Soon you show here who you are.',
};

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
        <Text style={styles.body}>{LINES[tab]}</Text>
        {tab === 'profile' ? (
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
        ) : (
          <View style={styles.wayOn}>
            <ZefaGoldButton title="Find a Room" onPress={() => router.navigate('/(tabs)')} />
          </View>
        )}
      </View>
    </AppBackground>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.sm, padding: spacing.lg },
  title: { ...typography.title, color: colors.text.primary },
  body: { ...typography.body, color: colors.text.secondary, textAlign: 'center', maxWidth: 300 },
  wayOn: { marginTop: spacing.md, minWidth: 200 },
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
