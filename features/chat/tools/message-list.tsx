import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { memo, useEffect, useRef, useState } from 'react';
import {
  ActivityIndicator,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  View,
} from 'react-native';
import { useToday } from '@/hooks/use-today';
import { useEvent } from '@/lib/use-event';
import type { ChatMessage } from '@/shared/wire/chat';
import { Icon } from '@/ui/icon';
import { ChatListCell } from '@/ui/list-cell';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { chatDarkTheme, chatRadii } from '../chat-theme';
import { dayLabel } from '../chat-times';
import { isLocal } from '../conversation/sending';
import { getMessageItemType, type MessageActions, MessageBubble } from '../message-bubble';
import { type MessageRow, rowsOf } from './message-rows';

/** Opens at the newest message, and follows new ones only while the user is near the end. */
const SCROLL_POSITION = {
  startRenderingFromBottom: true,
  autoscrollToBottomThreshold: 0.2,
  animateAutoScrollToBottom: true,
};
const SCROLL_POSITION_WHILE_JUMPING = { ...SCROLL_POSITION, autoscrollToBottomThreshold: -1 };
const FAR_FROM_END = 200;
const NEAR_TOP = 120;
const HIGHLIGHT_MS = 1600;

interface MessageListProps extends MessageActions {
  messages: ChatMessage[];
  myUserId: string | null;
  /** In groups, each bubble shows its sender. */
  isGroup: boolean;
  hasMore: boolean;
  isLoadingMore: boolean;
  onLoadMore: () => void;
  /**
   * The message to scroll to, as a new object for each jump. Until this is null again, the list doesn't follow new
   * messages. The id is empty while older pages are searched for the message.
   */
  jumpTarget?: { id: string } | null;
  /** Called when the list has scrolled to `jumpTarget` and no longer highlights it. */
  onArrived?: () => void;
}

export const MessageList = memo(function MessageList(props: MessageListProps) {
  const { messages, myUserId, isGroup, jumpTarget, onArrived, ...others } = props;
  const { hasMore, isLoadingMore, onLoadMore, ...actions } = others;
  const list = useRef<FlashListRef<MessageRow>>(null);
  const offset = useRef<number | null>(null);
  const [isFar, setFar] = useState(false);
  const [highlightedId, setHighlightedId] = useState<string | null>(null);
  const today = useToday();
  const rows = rowsOf(messages, hasMore);

  const scrollToEnd = () => void list.current?.scrollToEnd({ animated: true });
  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    setFar(contentSize.height - layoutMeasurement.height - contentOffset.y > FAR_FROM_END);
    // The first layout reports the top, although the user has not scrolled there.
    const isMovedUp = offset.current !== null && contentOffset.y < offset.current;
    offset.current = contentOffset.y;
    if (isMovedUp && contentOffset.y <= NEAR_TOP && hasMore && !isLoadingMore) onLoadMore();
  };

  // Scroll to the user's own new message from any position.
  const lastId = rows.at(-1)?.message.id;
  const followOwn = useEvent((id: string) => {
    if (isLocal(id) && isFar) scrollToEnd();
  });
  useEffect(() => {
    if (lastId) followOwn(lastId);
  }, [lastId]);

  // Stay at the end when the height of the list changes. FlashList misses this while it is scrolling.
  const keepEnd = () => {
    if (offset.current !== null && !isFar && !jumpTarget) scrollToEnd();
  };

  const show = useEvent((id: string) => {
    const index = rows.findIndex(({ key }) => key === id);
    if (index < 0) return;
    void list.current?.scrollToIndex({ index, animated: true, viewPosition: 0.4 });
    setHighlightedId(id);
  });
  const arrive = useEvent(() => {
    setHighlightedId(null);
    onArrived?.();
  });
  useEffect(() => {
    if (!jumpTarget?.id) return;
    show(jumpTarget.id);
    const timer = setTimeout(arrive, HIGHLIGHT_MS);
    return () => clearTimeout(timer);
  }, [jumpTarget]);

  return (
    <View onLayout={keepEnd} style={styles.fill}>
      <FlashList
        ref={list}
        testID="messages"
        drawDistance={150}
        data={rows}
        extraData={[highlightedId, today, isGroup]}
        keyExtractor={({ key }) => key}
        CellRendererComponent={ChatListCell}
        getItemType={({ message, isDay }) => (isDay ? 'day' : getMessageItemType(message))}
        maintainVisibleContentPosition={jumpTarget ? SCROLL_POSITION_WHILE_JUMPING : SCROLL_POSITION}
        onScroll={onScroll}
        scrollEventThrottle={32}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.list}
        renderItem={({ item: { message, isDay } }) => {
          if (isDay) return <Text style={styles.day}>{dayLabel(message.createdAt, today)}</Text>;
          const isMine = message.senderId === myUserId;
          return (
            <View style={message.id === highlightedId && styles.found}>
              <MessageBubble
                message={message}
                isMine={isMine}
                senderLabel={isGroup && !isMine ? message.senderName : undefined}
                {...actions}
              />
            </View>
          );
        }}
      />
      {isLoadingMore && <ActivityIndicator color={colors.accent.gold} style={styles.loading} />}
      {isFar && (
        <Pressable accessibilityLabel="Scroll to newest messages" onPress={scrollToEnd} style={styles.newest}>
          <Icon name="chevron-down" size={20} />
        </Pressable>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  list: { paddingHorizontal: 12, paddingVertical: 8 },
  found: { borderRadius: 12, backgroundColor: 'rgba(139, 92, 246, 0.22)' },
  day: {
    alignSelf: 'center',
    marginVertical: 10,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: chatRadii.pill,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 15,
    fontWeight: '500',
    color: chatDarkTheme.textMuted,
    backgroundColor: colors.surface.faint,
  },
  loading: { position: 'absolute', top: 10, alignSelf: 'center' },
  newest: {
    position: 'absolute',
    end: 14,
    bottom: 12,
    width: 38,
    height: 38,
    borderRadius: 19,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: chatDarkTheme.ownBubbleGradient[0],
    boxShadow: '0px 3px 10px rgba(0, 0, 0, 0.45)',
  },
});
