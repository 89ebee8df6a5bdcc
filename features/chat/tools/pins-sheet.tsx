/*
 * Lists the pinned messages of a chat in a sheet, or a placeholder if there are none. A press on a
 * row hands the pin to the caller and closes the sheet, while the button inside the row asks the
 * caller to unpin the message. The list comes from the props alone, so an unpinned row disappears
 * only when the caller passes new `pins`.
 */
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { formatDay } from '@/lib/formatters';
import type { PinnedMessage } from '@/shared/wire/chat';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { chatDarkTheme } from '../chat-theme';
import { ChatSheet, ListState } from './chat-sheet';
import { pinText } from './pin-banner';

interface PinsSheetProps {
  visible: boolean;
  pins: PinnedMessage[];
  /**
   * Unpinning is offered if this is omitted; a caller has to pass false to hide the button.
   */
  canUnpin?: boolean;
  onClose: () => void;
  onSelectPin: (pin: PinnedMessage) => void;
  onUnpin: (messageId: string) => void;
}

export const PinsSheet = memo(function PinsSheet(props: PinsSheetProps) {
  const { visible, pins, canUnpin = true, onClose, onSelectPin, onUnpin } = props;
  const { t } = useTranslation('chat');
  // The hook above has to run before this return, because React expects the same hooks on each
  // render.
  if (!visible) return null;
  return (
    <ChatSheet title={t('Pinned messages')} onClose={onClose} height="60%" minHeight={220}>
      {pins.length === 0 ? (
        <ListState icon="📌" text={t('noMessages')} />
      ) : (
        <FlatList
          data={pins}
          keyExtractor={({ id, messageId }) => id ?? messageId}
          renderItem={({ item }) => (
            <Pressable
              onPress={() => {
                // Selecting closes the sheet after the pin has been handed over. Unpinning below
                // doesn't close it, so several pins can be removed in a row.
                onSelectPin(item);
                onClose();
              }}
              style={styles.row}
            >
              <Icon name="pin" size={18} color={colors.accent.gold} />
              <View style={styles.texts}>
                <Text numberOfLines={2} style={styles.text}>
                  {pinText(item, 'Message')}
                </Text>
                {!!item.createdAt && <Text style={styles.date}>{formatDay(item.createdAt)}</Text>}
              </View>
              {canUnpin && (
                <Pressable hitSlop={8} onPress={() => onUnpin(item.messageId)}>
                  <Text style={styles.unpin}>{t('Unpin message')}</Text>
                </Pressable>
              )}
            </Pressable>
          )}
        />
      )}
    </ChatSheet>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12, paddingHorizontal: 16 },
  texts: { flex: 1 },
  text: { fontSize: 14, lineHeight: 20, color: chatDarkTheme.textPrimary },
  date: { fontSize: 11, lineHeight: 15, color: chatDarkTheme.textMuted },
  unpin: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: chatDarkTheme.ownBubbleGradient[0] },
});
