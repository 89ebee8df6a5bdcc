import { useInfiniteQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';
import { listStarredMessages, unstarMessage } from '@/features/chat/api';
import { useChatStore } from '@/features/chat/chat.store';
import { conversationKeyOf } from '@/features/chat/chat-keys';
import { useDeed } from '@/hooks/use-deed';
import { formatMoment } from '@/lib/formatters';
import { goBackOrParent } from '@/lib/navigation';
import { joinPages, loadNextPage, nextCursorOf } from '@/lib/pages';
import { CHAT_QUERY_KEYS } from '@/lib/query-keys';
import type { StarredMessage } from '@/shared/wire/chat';
import { Pressable } from '@/ui/pressable';
import { EmptyState } from '@/ui/primitives/empty-state';
import { ErrorState } from '@/ui/primitives/error-state';
import { Loaded } from '@/ui/primitives/loaded';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { openConversation } from './open-conversation';

const idOf = ({ id, messageId }: StarredMessage) => id ?? messageId;

/** The messages that the user has starred, from all chats. */
export function StarredMessagesScreen() {
  const { t } = useTranslation('chat');
  const stars = useInfiniteQuery({
    queryKey: CHAT_QUERY_KEYS.stars,
    queryFn: ({ pageParam }) => listStarredMessages({ limit: 30, cursor: pageParam }),
    initialPageParam: null as string | null,
    getNextPageParam: nextCursorOf,
    staleTime: 0,
  });
  return (
    <ScreenContainer title={t('starred_title')} onBack={() => goBackOrParent('/(tabs)/messages')}>
      {stars.isError && !stars.isFetching ? (
        <ErrorState message={t('starred_load_error')} onRetry={() => void stars.refetch()} />
      ) : (
        <Loaded of={stars}>
          {({ pages }) => (
            <FlatList
              data={joinPages(pages, idOf)}
              keyExtractor={idOf}
              renderItem={({ item }) => <StarredRow star={item} />}
              initialNumToRender={12}
              maxToRenderPerBatch={10}
              windowSize={7}
              contentContainerStyle={styles.list}
              onEndReachedThreshold={0.4}
              onEndReached={() => loadNextPage(stars)}
              ListFooterComponent={
                stars.isFetchingNextPage ? <ActivityIndicator color={colors.accent.gold} /> : null
              }
              ListEmptyComponent={<EmptyState icon="⭐" title={t('starred_empty')} />}
            />
          )}
        </Loaded>
      )}
    </ScreenContainer>
  );
}

function open(chatKey?: string) {
  // The key of a chat consists of its kind, a colon, and the id of the peer or group.
  const [kind, id] = conversationKeyOf(chatKey ?? '').split(/:(.*)/s);
  if (id && (kind === 'dm' || kind === 'group')) openConversation(kind, id);
}

function StarredRow({ star }: { star: StarredMessage }) {
  const { t } = useTranslation('chat');
  const { run } = useDeed(unstarMessage, {
    changes: [CHAT_QUERY_KEYS.stars],
    failure: [t('social_action_failed'), t('social_action_failed_body')],
    onDone: (_, messageId) =>
      useChatStore.getState().setMessageStarred(conversationKeyOf(star.chatKey ?? ''), messageId, false),
  });
  return (
    <View style={styles.row}>
      <Pressable onPress={() => open(star.chatKey)} style={styles.main}>
        <Text numberOfLines={3} style={styles.text}>
          {star.message?.content || star.content || '📎'}
        </Text>
        {!!star.createdAt && <Text style={styles.time}>{formatMoment(star.createdAt)}</Text>}
      </Pressable>
      <Pressable
        accessibilityLabel={t('action_unstar')}
        hitSlop={8}
        onPress={() => void run(star.messageId || (star.message?.id ?? ''))}
      >
        <Text style={styles.star}>⭐</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 1, gap: 10, padding: 16 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderRadius: 16,
    backgroundColor: colors.surface.faint,
  },
  main: { flex: 1, gap: 4 },
  text: { fontSize: 15, lineHeight: 21, color: colors.text.primary },
  time: { fontSize: 12, lineHeight: 17, color: colors.text.quiet },
  star: { fontSize: 20, lineHeight: 27 },
});
