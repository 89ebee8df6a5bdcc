// The administrators' console. It renders only the sections of the open tab. The server checks every request.

import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, View } from 'react-native';
import { goBackOrParent } from '@/lib/navigation';
import { KeyboardAvoidingView } from '@/lib/platform/keyboard';
import { useAuthStore } from '@/store/auth.store';
import { Icon } from '@/ui/icon';
import { down, gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { BackButton } from '@/ui/primitives/back-button';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, hues, spacing } from '@/ui/theme';
import { ScrollToTop } from './section';
import { AdminTabGrid } from './tab-grid';
import { ADMIN_TABS } from './tabs';
import { askFirst } from './use-action';

export function AdminScreen() {
  const { t } = useTranslation('admin');
  const top = useTopInset(16);
  const bottom = useBottomInset(16);
  const logout = useAuthStore((s) => s.logout);
  const [activeTab, setActiveTab] = useState('users');
  const scroll = useRef<ScrollView>(null);
  const tab = ADMIN_TABS.find(({ key }) => key === activeTab);
  return (
    <KeyboardAvoidingView style={styles.screen}>
      <View style={[styles.header, { paddingTop: top + 8 }]}>
        <BackButton label={t('common:back')} onPress={() => goBackOrParent('/(tabs)')} />
        <View style={styles.words}>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {t('adminConsole')}
          </Text>
          <View style={styles.badge}>
            <Icon name="shield" size={11} color={colors.accent.gold} />
            <Text style={styles.badgeText}>SUPER ADMIN</Text>
          </View>
        </View>
        <View style={styles.asWideAsBackButton} />
      </View>
      <ScrollView
        ref={scroll}
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.content, { paddingBottom: bottom + 32 }]}
      >
        <AdminTabGrid activeTab={activeTab} onSelect={setActiveTab} />
        <ScrollToTop value={() => scroll.current?.scrollTo({ y: 0, animated: false })}>
          {tab?.sections.map((TabSection, index) => (
            <TabSection key={`${tab.key}-${index}`} />
          ))}
        </ScrollToTop>
        <Pressable
          onPress={() =>
            askFirst(
              `${t('logOutOfAdminAccount')}?`,
              'You need your password to come back.',
              'Log Out',
              logout,
            )
          }
          style={styles.logout}
        >
          <Icon name="log-out" size={19} color="#ff7b7b" />
          <Text style={styles.logoutText}>{t('logOutOfAdminAccount')}</Text>
        </Pressable>
      </ScrollView>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, ...gradient(down(['#24123f', '#120b22 38%', colors.background.base])) },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: spacing.md,
    paddingBottom: 8,
  },
  words: { flex: 1, alignItems: 'center', gap: 2 },
  title: { color: hues.white, fontSize: 18, lineHeight: 25, fontWeight: '800' },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 9,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.45)',
    backgroundColor: 'rgba(255, 200, 77, 0.13)',
  },
  badgeText: {
    color: colors.accent.gold,
    fontSize: 10,
    lineHeight: 17,
    fontWeight: '900',
    letterSpacing: 0.8,
  },
  asWideAsBackButton: { width: 36 },
  content: { gap: spacing.md, padding: spacing.md },
  logout: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 9,
    minHeight: 48,
    borderRadius: 15,
    borderWidth: 1,
    borderColor: 'rgba(255, 77, 77, 0.45)',
    backgroundColor: 'rgba(255, 77, 77, 0.1)',
  },
  logoutText: { color: '#ff9d9d', fontSize: 14, lineHeight: 20, fontWeight: '800' },
});
