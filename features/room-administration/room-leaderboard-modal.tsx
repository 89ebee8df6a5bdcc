import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet } from 'react-native';
import { usePersonCard } from '@/features/friends/use-person-card';
import { useRoomPresence } from '@/features/friends/use-room-presence';
import { UserRoomChip } from '@/features/friends/user-room-chip';
import { getRoomLeaderboard } from '@/features/rooms/api';
import { UserProfilePopoutModal } from '@/features/social/user-card';
import { useNewDays } from '@/hooks/use-new-days';
import { listOf } from '@/lib/api/json';
import { failureText } from '@/lib/api/server-error';
import { formatLeaderboardAmount } from '@/lib/format-compact';
import { isAnonymousId } from '@/shared/anonymous-id';
import type { UserIdentity } from '@/shared/wire/identity';
import type { LeaderboardPeriod, RoomContributor } from '@/shared/wire/room-administration';
import { useAuthStore } from '@/store/auth.store';
import { Icon } from '@/ui/icon';
import { LevelBadge } from '@/ui/identity/level-badges';
import { Pressable } from '@/ui/pressable';
import { EmptyState } from '@/ui/primitives/empty-state';
import { Loaded } from '@/ui/primitives/loaded';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { SheetOverlay } from '@/ui/sheets/sheet-overlay';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { nameOf } from './people/person-row';
import { Podium } from './supporters/podium';
import { SupporterRow } from './supporters/supporter-row';

interface RoomLeaderboardModalProps {
  visible: boolean;
  roomId: string;
  onClose: () => void;
}

const PERIODS: { id: LeaderboardPeriod; label: string; rule: string }[] = [
  { id: 'today', label: 'Today ☀️', rule: 'Resets daily at 11:59:59 PM IST midnight.' },
  { id: 'weekly', label: 'Weekly 📅', rule: 'Resets every Sunday at 11:59:59 PM IST.' },
  { id: 'monthly', label: 'Monthly 🗓️', rule: 'Resets on the last day of each month at 11:59:59 PM IST.' },
  {
    id: 'lifetime',
    label: 'Lifetime ♾️',
    rule: 'All-time accumulated coins donated since room inception.',
  },
];
const PODIUM_PLACES = 3;

const isNameless = (person: RoomContributor) =>
  !person.userId || isAnonymousId(person.userId) || nameOf(person) === 'Anonymous';

/** Shown on a person's card if their own record can't be loaded. */
const identityFrom = (person: RoomContributor): UserIdentity => ({
  userId: person.userId,
  username: nameOf(person).toLowerCase().replace(/\s+/g, '_'),
  displayName: nameOf(person),
  avatarUrl: person.avatarUrl ?? null,
  identity: { blueLevel: person.level ?? 1, pinkLevel: 1, vipTier: 0, svipTier: 0, isAdmin: false },
});

/** Ranks who has given the most in this room, by day, week, month and in total. */
export function RoomLeaderboardModal({ visible, roomId, onClose }: RoomLeaderboardModalProps) {
  const { t } = useTranslation('rooms');
  const bottom = useBottomInset();
  const myUserId = useAuthStore((state) => state.userId);
  const [period, setPeriod] = useState<LeaderboardPeriod>('today');
  const [areRulesShown, setRulesShown] = useState(false);
  const card = usePersonCard();
  const leaderboardKey = ['room-leaderboard', roomId];
  const ranking = useQuery({
    queryKey: [...leaderboardKey, period],
    queryFn: () => getRoomLeaderboard(roomId, period),
    enabled: visible && roomId !== '',
    staleTime: 5_000,
    placeholderData: keepPreviousData,
  });
  useNewDays(leaderboardKey);
  const entries = listOf(ranking.data?.entries);
  // Doesn't load where anonymous givers are right now, because their room would reveal who they are.
  const named = entries.filter((person) => !isNameless(person));
  const presence = useRoomPresence(
    named.map(({ userId }) => userId),
    visible,
  );
  const shared = {
    amountOf: ({ value }: RoomContributor) => formatLeaderboardAmount(value),
    chipOf: (person: RoomContributor) =>
      isNameless(person) ? null : (
        <UserRoomChip presence={presence[person.userId]} size={20} onBeforeJoin={onClose} />
      ),
    onPress: (person: RoomContributor) => {
      if (!isNameless(person)) card.open(person.userId, identityFrom(person));
    },
  };
  return (
    <RoomSheet
      visible={visible}
      onClose={onClose}
      title={`🏆 ${t('RoomLeaderboard').trim()}`}
      height="80%"
      headerRight={
        <Pressable
          // Without the emoji at the start of the title.
          accessibilityLabel={t('ResetRulesIst').replace(/^\P{L}+/u, '')}
          hitSlop={8}
          onPress={() => setRulesShown(true)}
          style={styles.info}
        >
          <Icon name="information-circle-outline" size={24} color={colors.accent.gold} />
        </Pressable>
      }
    >
      <Tabs
        look="underline"
        isUneven
        tabs={PERIODS.map(({ id, label }) => ({ key: id, label }))}
        activeKey={period}
        onSelect={setPeriod}
        style={styles.tabs}
      />
      {entries.length === 0 ? (
        <Loaded
          of={ranking}
          message={failureText(ranking.error, 'Failed to load leaderboard. Please try again.')}
        >
          <EmptyState icon="🎁" title={t('noDonationsYet')} description={t('sendGiftsInThisRoomTo')} />
        </Loaded>
      ) : (
        <ScrollView contentContainerStyle={[styles.body, { paddingBottom: bottom + 14 }]}>
          <Podium people={entries} {...shared} />
          {entries.slice(PODIUM_PLACES).map((person, index) => (
            <SupporterRow
              key={person.userId}
              person={person}
              rank={index + PODIUM_PLACES + 1}
              detail={
                <LevelBadge
                  variant="gifter"
                  size="xs"
                  level={person.level ?? 1}
                  animated={false}
                  style={styles.badge}
                />
              }
              {...shared}
            />
          ))}
        </ScrollView>
      )}
      {areRulesShown && (
        <SheetOverlay
          icon="🗓️"
          title={t('ResetRulesIst')}
          buttons={[{ text: t('understood'), tone: 'gold', onPress: () => setRulesShown(false) }]}
        >
          <ScrollView style={styles.rules}>
            {PERIODS.map(({ id, rule }) => (
              <Text key={id} style={styles.rule}>
                {'• '}
                <Text style={styles.period}>{t(id)}</Text>
                {`: ${rule}`}
              </Text>
            ))}
          </ScrollView>
        </SheetOverlay>
      )}
      <UserProfilePopoutModal
        visible={card.user !== null}
        user={card.user}
        isSelf={card.user?.userId === myUserId}
        onClose={card.close}
        onLeave={onClose}
      />
    </RoomSheet>
  );
}

const styles = StyleSheet.create({
  info: { width: 38, height: 38, alignItems: 'center', justifyContent: 'center' },
  tabs: { marginHorizontal: 12, marginVertical: 10 },
  body: { gap: 8, paddingHorizontal: 14 },
  badge: { alignSelf: 'flex-start' },
  rules: { maxHeight: 240, flexGrow: 0, alignSelf: 'stretch' },
  rule: { paddingVertical: 4, fontSize: 13, lineHeight: 19, color: hues.lilac[300] },
  period: { fontWeight: '800', color: colors.accent.gold },
});
