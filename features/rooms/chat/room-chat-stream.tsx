import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { setStringAsync } from 'expo-clipboard';
import { memo, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { showToast } from '@/lib/platform/toast';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { ChatCell, setRowsInSight } from './chat-cell';
import { ChatMessageRow, type ChatRowCommon } from './chat-message-row';
import { getRoomChatStreamStyles } from './chat-styles';
import { getItemType, withoutBlocked } from './line-kinds';
import { useReadingBack } from './use-reading-back';

export { ChatMessageRow } from './chat-message-row';
export { createRoomChatStreamStyles, getRoomChatStreamStyles } from './chat-styles';
export { getItemType } from './line-kinds';

const DEFAULT_HEIGHT = 255;
/** The list starts at the bottom. While it follows new lines, there is no position to keep. */
const FOLLOWING = { disabled: true, startRenderingFromBottom: true };
const KEEPING_PLACE = { startRenderingFromBottom: true };

interface RoomChatStreamProps extends ChatRowCommon {
  /** Shown instead of the active room's lines. */
  messages?: RoomChatLine[];
  height?: number;
}

/** The chat and the announcements of a room, with the newest line at the bottom. */
export const RoomChatStream = memo(function RoomChatStream(props: RoomChatStreamProps) {
  const { messages, height = DEFAULT_HEIGHT, identityByUserId, onPressAvatar, onJoinTable } = props;
  const { t } = useTranslation('rooms');
  const styles = getRoomChatStreamStyles(useScale().scale);
  const roomLines = useRoomStore((s) => s.chatMessages);
  const blockedIds = useRoomStore((s) => s.room?.blockedIds);
  const list = useRef<FlashListRef<RoomChatLine>>(null);
  const reader = useReadingBack(messages ?? roomLines, (animated) => list.current?.scrollToEnd({ animated }));
  const lines = withoutBlocked(reader.lines, blockedIds);

  const copied = t('copied');
  const copy = async (text: string) => {
    tapLightly();
    try {
      await setStringAsync(text);
      showToast(copied);
    } catch {
      // The missing toast tells the user that nothing was copied.
    }
  };

  return (
    <View onLayout={reader.stayAtEnd} style={{ height }} {...reader.hand}>
      <FlashList
        ref={list}
        testID="room-chat"
        data={lines}
        keyExtractor={idOf}
        CellRendererComponent={ChatCell}
        getItemType={getItemType}
        maintainVisibleContentPosition={reader.isReadingBack ? KEEPING_PLACE : FOLLOWING}
        onScroll={reader.onScroll}
        onViewableItemsChanged={setRowsInSight}
        // Without it, browsers report only the start and the end of a scroll.
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
        renderItem={({ item }) => (
          <ChatMessageRow
            item={item}
            identityByUserId={identityByUserId}
            onPressAvatar={onPressAvatar}
            onJoinTable={onJoinTable}
            onCopyText={copy}
          />
        )}
      />
      {reader.hasNew && (
        <Pressable hitSlop={10} onPress={reader.showNewest} style={styles.newest}>
          <Text numberOfLines={1} style={styles.newestText}>
            {t('games:newMessages')}
          </Text>
        </Pressable>
      )}
    </View>
  );
});

const idOf = ({ id }: RoomChatLine) => id;
