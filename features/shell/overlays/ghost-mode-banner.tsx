import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getSpecialPower } from '@/features/admin/special-power';
import { getUsersByIds } from '@/features/users/api';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useAuthStore } from '@/store/auth.store';
import { Icon } from '@/ui/icon';
import { useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

const POLL_MS = 15_000;

/** Reminds administrators that they are invisible to others. Only their phones poll the status. */
export function GhostModeBanner() {
  const { t } = useTranslation('admin');
  const top = useTopInset(24);
  const userId = useAuthStore((s) => s.userId);
  const { data: users } = useQuery({
    queryKey: APP_QUERY_KEYS.user.records(userId),
    queryFn: () => getUsersByIds([userId!]),
    enabled: userId !== null,
    staleTime: 60_000,
  });
  const me = users?.[0];
  const isAdmin = userId !== null && Boolean(me?.isAdmin || me?.identity?.isAdmin);
  const { data: power } = useQuery({
    queryKey: APP_QUERY_KEYS.staff.specialPower,
    queryFn: () => getSpecialPower().catch(() => ({ enabled: false })),
    enabled: isAdmin,
    refetchInterval: POLL_MS,
  });

  if (!isAdmin || power?.enabled !== true) return null;
  return (
    <View style={[styles.place, { top }]}>
      <View style={styles.pill}>
        <Icon name="eye-off" size={14} />
        <Text style={styles.text}>{t('ghostModeActive')}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    zIndex: 99999,
    pointerEvents: 'none',
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 16,
    backgroundColor: colors.status.dangerDeep,
  },
  text: { fontSize: 12, lineHeight: 17, fontWeight: '700', letterSpacing: 0.3, color: colors.text.bright },
});
