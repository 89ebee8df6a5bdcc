// Edits the user's custom title, name colour and frame.
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { getUserById } from '@/features/users/api';
import { getResolvedPerks } from '@/features/vip/api';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import type { UserIdentity } from '@/shared/wire/identity';
import { Icon } from '@/ui/icon';
import { golden } from '@/ui/identity/gradient';
import { CloseButton } from '@/ui/primitives/close-button';
import { Tabs } from '@/ui/primitives/tabs';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { FrameEditor, NameColorEditor, TitleEditor } from './identity/editors';
import { gatesOf, savedIdentity } from './identity/gates';
import { STORE_KEYS } from './refresh';

const TABS = [
  ['title', 'Title', TitleEditor],
  ['frame', 'Frame', FrameEditor],
  ['name', 'Name Color', NameColorEditor],
] as const;

interface CustomIdentityProps {
  onClose: () => void;
  currentUser: Partial<UserIdentity>;
  /** Called after each save, before the dialog closes. */
  onSuccess?: () => void;
}

/** Mounted only while open, so that each opening starts with the saved values. */
export const CustomIdentityModal = ({ visible, ...props }: CustomIdentityProps & { visible: boolean }) =>
  visible ? <IdentityEditor {...props} /> : null;

function IdentityEditor({ currentUser, onSuccess, ...props }: CustomIdentityProps) {
  const close = useCloseIfMounted(props.onClose);
  const { userId = '' } = currentUser;
  const [tab, setTab] = useState<(typeof TABS)[number][0]>('title');
  const perks = useQuery({ queryKey: APP_QUERY_KEYS.user.vipPerks, queryFn: getResolvedPerks });
  const record = useQuery({
    queryKey: STORE_KEYS.identity(userId),
    queryFn: () => getUserById(userId),
    enabled: userId !== '',
    staleTime: 0,
  });
  // The editors appear when both requests have finished, since callers may not know the tiers that decide whether the
  // saved frame is allowed. Later refreshes don't hide them again.
  const [isReady, setReady] = useState(false);
  if (!isReady && !perks.isLoading && !record.isFetching) setReady(true);
  const user = { ...currentUser, ...record.data };
  const gates = gatesOf(perks.data, currentUser);

  return (
    <CenterModal visible onClose={close} maxWidth={410}>
      <PremiumCard variant="purple" accentHighlight style={styles.card}>
        <View style={styles.header}>
          <View style={[styles.disc, golden]}>
            <Icon name="diamond" size={20} color={colors.onGold} />
          </View>
          <View style={styles.titles}>
            <Text style={styles.small}>ROYAL ATELIER</Text>
            <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
              VIP Identity Customizer
            </Text>
          </View>
          <CloseButton onPress={close} />
        </View>
        <Tabs
          look="goldGradient"
          tabs={TABS.map(([key, label]) => ({ key, label }))}
          activeKey={tab}
          onSelect={setTab}
          style={styles.tabs}
        />
        {isReady ? (
          TABS.map(([key, , Editor]) => (
            // All tabs stay mounted, so that they keep what was typed.
            <View key={key} style={key === tab ? styles.shown : styles.hidden}>
              <Editor
                user={user}
                gates={gates}
                saved={savedIdentity(user, gates)}
                onSaved={() => {
                  onSuccess?.();
                  close();
                }}
              />
            </View>
          ))
        ) : (
          <View style={styles.waiting}>
            <ActivityIndicator size="large" color={colors.accent.gold} />
            <Text style={styles.loading}>Loading VIP perks...</Text>
          </View>
        )}
      </PremiumCard>
    </CenterModal>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%' },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 16, paddingBottom: 12 },
  disc: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 20 },
  titles: { flex: 1 },
  small: { fontSize: 10, fontWeight: '800', letterSpacing: 1.5, color: colors.accent.gold },
  title: { fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 25, color: hues.white },
  tabs: { marginHorizontal: 16, marginBottom: 12 },
  shown: { flexShrink: 1, minHeight: 0 },
  hidden: { display: 'none' },
  waiting: { minHeight: 260, alignItems: 'center', justifyContent: 'center', gap: 12 },
  loading: { fontSize: 13, color: '#c9b8dc' },
});
