import { FlashList, type ListRenderItemInfo } from '@shopify/flash-list';
import { useQuery } from '@tanstack/react-query';
import { router, useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { BlockConfirmSheet } from '@/features/chat/block-confirm-sheet';
import { chatDarkTheme } from '@/features/chat/chat-theme';
import { SearchField } from '@/features/chat/search-field';
import { listFriends } from '@/features/friends/api';
import { useBlockActions } from '@/features/friends/use-block-actions';
import { useRoomPresence } from '@/features/friends/use-room-presence';
import { useToday } from '@/hooks/use-today';
import { showView } from '@/lib/active-view';
import type { InboxFolder, InboxItem } from '@/shared/wire/chat';
import { AppBackground } from '@/ui/app-background';
import { Icon } from '@/ui/icon';
import { EmptyState } from '@/ui/primitives/empty-state';
import { GoldRefreshControl } from '@/ui/primitives/gold-refresh-control';
import { SkeletonList } from '@/ui/primitives/skeleton-list';
import { useBottomInset, useTopInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { FOLDERS } from './folders';
import { InboxRow, ROW_HEIGHT } from './inbox-row';
import { findRows } from './inbox-rules';
import { isAround, OnlineFriends } from './online-friends';
import { useInboxPages } from './use-inbox-pages';

const ABOVE_TABS = 85;
const FRIENDS_FRESH_MS = 30_000;

/** All conversations, as the server files them. */
export function MessagesNewInbox() {
  const { t } = useTranslation('chat');
  const top = useTopInset(6);
  const bottom = ABOVE_TABS + useBottomInset(16);
  const [folder, setFolder] = useState<InboxFolder>('main');
  const [search, setSearch] = useState('');
  const pages = useInboxPages(folder);
  const friends = useQuery({ queryKey: ['friends'], queryFn: listFriends, staleTime: FRIENDS_FRESH_MS });
  useFocusEffect(useCallback(() => showView('messages'), []));

  const around = search.trim() ? [] : (friends.data ?? []).filter(isAround);
  return (
    <AppBackground style={{ paddingTop: top }}>
      <View style={styles.header}>
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {t('messages')}
        </Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Friends"
          onPress={() => router.push('/friends?manage=friends')}
          style={styles.button}
        >
          <Icon name="people" size={16} color={colors.accent.gold} />
          <Text style={styles.buttonText}>{t('friends')}</Text>
        </Pressable>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="New Group"
          onPress={() => router.push('/(tabs)/messages/new-group')}
          style={styles.button}
        >
          <Text style={styles.buttonText}>{`+ ${t('group')}`}</Text>
        </Pressable>
      </View>
      {pages.isError && (
        <View accessibilityLiveRegion="polite" style={styles.offline}>
          <Icon name="cloud-offline-outline" size={16} color="#000000" />
          <Text style={styles.offlineText}>{t('offline_banner')}</Text>
        </View>
      )}
      <View style={styles.search}>
        <SearchField placeholder="Search conversations..." value={search} onChange={setSearch} />
      </View>
      {around.length > 0 && <OnlineFriends friends={around} />}
      <View accessibilityRole="tablist" style={styles.tabs}>
        {FOLDERS.map(({ key, label }) => (
          <Pressable
            key={key}
            accessibilityRole="tab"
            aria-selected={key === folder}
            onPress={() => setFolder(key)}
            style={[styles.tab, key === folder && styles.chosenTab]}
          >
            <Text numberOfLines={1} style={[styles.tabText, key === folder && styles.chosenText]}>
              {t(label)}
            </Text>
          </Pressable>
        ))}
      </View>
      <FolderList key={folder} folder={folder} search={search} pages={pages} bottom={bottom} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Start New Conversation"
        onPress={() => router.push('/(tabs)/messages/new-dm')}
        style={({ pressed }) => [styles.start, { bottom }, pressed && styles.pressed]}
      >
        <Icon name="chatbubble-ellipses" size={26} color="#2b1600" />
      </Pressable>
    </AppBackground>
  );
}

interface FolderListProps {
  folder: InboxFolder;
  search: string;
  pages: ReturnType<typeof useInboxPages>;
  bottom: number;
}

const keyOf = ({ chatKey }: InboxItem) => chatKey;

function FolderList({ folder, search, pages, bottom }: FolderListProps) {
  const { t } = useTranslation('chat');
  const today = useToday();
  const [target, setTarget] = useState<{ id: string; name: string } | null>(null);
  const blocking = useBlockActions(target?.id);
  const rows = findRows(pages.data?.pages.flatMap(({ items }) => items) ?? [], search);
  const presence = useRoomPresence(
    rows.flatMap(({ kind, peerUserId }) => (kind === 'dm' ? [peerUserId] : [])),
  );
  const { icon, title, text, action } = FOLDERS.find(({ key }) => key === folder)!;

  const block = async () => {
    try {
      if (await blocking.block()) setTarget(null);
    } catch {
      // The question stays: it can be confirmed again.
    }
  };
  const renderItem = ({ item }: ListRenderItemInfo<InboxItem>) => (
    <InboxRow
      item={item}
      now={today}
      isInRoom={!!item.peerUserId && !!presence[item.peerUserId]?.roomId}
      isRequest={folder === 'unknown'}
      onBlock={setTarget}
    />
  );
  return (
    <View style={styles.list}>
      <FlashList
        data={rows}
        renderItem={renderItem}
        extraData={[presence, today]}
        keyExtractor={keyOf}
        drawDistance={1_000}
        contentContainerStyle={{ paddingBottom: bottom }}
        keyboardShouldPersistTaps="handled"
        onEndReachedThreshold={0.5}
        onEndReached={() => {
          if (pages.hasNextPage && !pages.isFetchingNextPage) void pages.fetchNextPage();
        }}
        refreshControl={
          <GoldRefreshControl
            refreshing={pages.isRefetching && !pages.isFetchingNextPage}
            onRefresh={() => void pages.refetch()}
          />
        }
        ListEmptyComponent={
          pages.isLoading ? (
            <SkeletonList rowHeight={ROW_HEIGHT} avatarSize={50} hasAction={false} />
          ) : (
            <EmptyState
              icon={<Icon name={icon} size={44} color={colors.accent.gold} />}
              title={t(title)}
              description={t(text)}
              actionLabel={action && t(action.label)}
              onAction={action && (() => router.push(action.route))}
              style={styles.empty}
            />
          )
        }
      />
      <BlockConfirmSheet
        visible={target !== null}
        name={target?.name ?? ''}
        busy={blocking.busy}
        onConfirm={() => void block()}
        onCancel={() => setTarget(null)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 16, paddingBottom: 10 },
  title: { flex: 1, fontFamily: fonts.displayExtraBold, fontSize: 26, lineHeight: 38, color: '#ffffff' },
  button: {
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 201, 60, 0.35)',
    backgroundColor: 'rgba(255, 201, 60, 0.1)',
  },
  buttonText: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: colors.accent.gold },
  offline: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingVertical: 6,
    paddingHorizontal: 16,
    marginBottom: 10,
    backgroundColor: colors.accent.gold,
  },
  offlineText: { flexShrink: 1, fontSize: 12.5, lineHeight: 18, fontWeight: '700', color: '#000000' },
  search: { flexDirection: 'row', paddingHorizontal: 16 },
  tabs: {
    flexDirection: 'row',
    marginHorizontal: 16,
    marginVertical: 10,
    padding: 4,
    borderRadius: 22,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  tab: {
    flex: 1,
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 18,
  },
  chosenTab: { backgroundColor: chatDarkTheme.ownBubbleGradient[0] },
  tabText: { fontSize: 13, lineHeight: 18, fontWeight: '600', color: '#a79dc6' },
  chosenText: { fontWeight: '800', color: '#ffffff' },
  list: { flex: 1 },
  empty: { paddingTop: 40 },
  start: {
    position: 'absolute',
    end: 18,
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 28,
    backgroundColor: colors.accent.gold,
    boxShadow: '0 6px 18px rgba(255, 184, 0, 0.35)',
  },
  pressed: { opacity: 0.85, transform: [{ scale: 0.96 }] },
});
