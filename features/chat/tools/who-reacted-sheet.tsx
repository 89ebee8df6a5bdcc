/*
 * Shows who reacted to a message and with which emoji, loading the list page by page. The outer
 * component mounts the inner one only when the sheet is visible and has a message, so nothing is
 * requested before that. The inner one gets its joined items from `usePages` and asks for more as
 * the user nears the end of the list.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import type { ChatKind, MessageReaction } from '@/shared/wire/chat';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { listMessageReactions } from '../api';
import { chatDarkTheme } from '../chat-theme';
import { ChatSheet, ListState, MoreSpinner } from './chat-sheet';
import { usePages } from './use-pages';

interface WhoReactedSheetProps {
  visible: boolean;
  /**
   * Without an id the sheet stays closed, even if `visible` is true.
   */
  messageId?: string | null;
  messageKind: ChatKind;
  onClose: () => void;
}

/**
 * The check sits in a component of its own because hooks can't be called conditionally:
 * `Reactions` can rely on a message id and start its query at once.
 */
export const WhoReactedSheet = memo(({ visible, messageId, ...props }: WhoReactedSheetProps) =>
  visible && messageId ? <Reactions messageId={messageId} {...props} /> : null,
);

interface ReactionsProps extends Omit<WhoReactedSheetProps, 'visible'> {
  messageId: string;
}

/**
 * Serves both for joining the pages and for the keys of the rows, so both agree on which reactions
 * are the same.
 */
const idOf = ({ id }: MessageReaction) => id;

function Reactions({ messageId, messageKind, onClose }: ReactionsProps) {
  const { t } = useTranslation('chat');
  // The kind is part of the id, so that messages of different kinds with equal ids don't share a
  // query. The cursor is null for the first page of 30, and later comes from the page before.
  const { pages, items, loadMore } = usePages(
    `${messageKind}:${messageId}`,
    (cursor) => listMessageReactions(messageKind, messageId, { limit: 30, cursor }),
    idOf,
  );
  // The threshold of 0.4 asks for the next page when the end is less than 0.4 of the list's
  // visible height away.
  return (
    <ChatSheet title={t('Who Reacted')} onClose={onClose} height="65%" minHeight={280}>
      {items.length === 0 ? (
        <ListState of={[pages]} icon="❤️" text={t('noMessages')} />
      ) : (
        <FlatList
          data={items}
          keyExtractor={idOf}
          onEndReached={loadMore}
          onEndReachedThreshold={0.4}
          ListFooterComponent={pages.isFetchingNextPage ? MoreSpinner : null}
          renderItem={({ item: { emoji, user } }) => (
            <View style={styles.row}>
              <Avatar size={44} label={user.displayName} uri={user.avatarUrl} />
              <View style={styles.texts}>
                <Text numberOfLines={1} style={styles.name}>
                  {user.displayName || 'User'}
                </Text>
                {!!user.username && (
                  <Text numberOfLines={1} style={styles.username}>{`@${user.username}`}</Text>
                )}
              </View>
              <Text style={styles.emoji}>{emoji}</Text>
            </View>
          )}
        />
      )}
    </ChatSheet>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8, paddingHorizontal: 16 },
  texts: { flex: 1 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '600', color: chatDarkTheme.textPrimary },
  username: { fontSize: 12, lineHeight: 17, color: chatDarkTheme.textSecondary },
  emoji: { fontSize: 24, lineHeight: 33 },
});
