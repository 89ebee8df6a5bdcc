import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';
import { AppBackground } from '@/ui/app-background';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Text } from '@/ui/text';
import { colors, spacing, typography } from '@/ui/theme';
import { TABS } from './tabs';

const LINES: Record<string, string> = {
  messages: 'Your chats are safe, and open here soon. Until then, say hello in a room.',
  games: 'Ludo, cards and carrom are warming up. Until then, the party is in the rooms.',
};

/** A tab whose screen is not part of this version yet. */
export function TabPlaceholder({ tab }: { tab: string }) {
  const { label, icon: TabIcon } = TABS.find((t) => t.route === tab)!;
  return (
    <AppBackground>
      <View style={styles.screen}>
        <TabIcon active size={72} />
        <Text style={styles.title}>{label}</Text>
        <Text style={styles.body}>{LINES[tab]}</Text>
        <View style={styles.wayOn}>
          <ZefaGoldButton title="Find a Room" onPress={() => router.navigate('/(tabs)')} />
        </View>
      </View>
    </AppBackground>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.sm, padding: spacing.lg },
  title: { ...typography.title, color: colors.text.primary },
  body: { ...typography.body, color: colors.text.secondary, textAlign: 'center', maxWidth: 300 },
  wayOn: { marginTop: spacing.md, minWidth: 200 },
});
