/*
 * Shows a view-once photo as a small tile in the chat, and opens the modal that fetches it when
 * the recipient presses the tile. Whether the tile looks opened depends on the message's viewedAt
 * and on a note kept here about a lost response. The modal reports back to both: a released photo
 * is written to the chat store, and each answer updates the note.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AppAlert } from '@/lib/alert';
import type { ChatMessage } from '@/shared/wire/chat';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { useChatStore } from '../chat.store';
import { dmKey } from '../chat-keys';
import { LONG_PRESS_MS } from './long-press';
import { ViewOncePhotoModal } from './view-once-photo-modal';

interface ViewOnceTileProps {
  message: ChatMessage;
  isMine: boolean;
  onLongPress: () => void;
}

/** A photo that the recipient can open once. */
export function ViewOnceTile({ message, isMine, onLongPress }: ViewOnceTileProps) {
  /** The message whose photo is open. The list may meanwhile reuse this row for another one. */
  const [shown, setShown] = useState<ChatMessage | null>(null);
  /** A message whose photo was requested here but did not arrive. It can be opened again. */
  const [lostId, setLostId] = useState<string | null>(null);
  const { id, viewedAt } = message;
  // A lost response can leave the photo marked as viewed though it was never shown. With id 'm1',
  // a viewedAt and lostId 'm1', the tile still counts as unopened; once an answer resets lostId to
  // null, it counts as opened. Comparing the ids keeps the note away from other messages in a
  // reused row.
  const isOpened = !!viewedAt && lostId !== id;
  // The whole message is kept, because the store update needs its senderId too. Only the recipient
  // gets that far, so the sender is the other person in the conversation.
  const press = () =>
    isMine
      ? AppAlert.alert('View-Once Photo', 'View-once photos can only be opened by the recipient.')
      : setShown(message);
  // For the sender the tile stays pressable after the photo was opened, so the explanation and the
  // long press keep working.
  return (
    <>
      <Pressable
        isPlain
        disabled={isOpened && !isMine}
        delayLongPress={LONG_PRESS_MS}
        onPress={press}
        onLongPress={onLongPress}
        style={[styles.tile, isOpened && !isMine && styles.inert]}
      >
        <View style={[styles.circle, isOpened && styles.openedCircle]}>
          <Icon
            name={isOpened ? 'checkmark-circle-outline' : 'timer'}
            size={20}
            color={isOpened ? 'rgba(255, 255, 255, 0.4)' : colors.accent.gold}
          />
        </View>
        <View>
          <Text style={[styles.title, isOpened && styles.openedTitle]}>
            {isOpened ? 'Opened' : isMine ? 'View-once photo' : 'Photo'}
          </Text>
          {!isMine && !isOpened && <Text style={styles.invitation}>Tap to view</Text>}
        </View>
      </Pressable>
      {shown && (
        <ViewOncePhotoModal
          visible
          messageId={shown.id}
          onClose={() => setShown(null)}
          onViewed={(at) => useChatStore.getState().updateViewOnceStatus(dmKey(shown.senderId), shown.id, at)}
          onAnswer={(isLost) => setLostId(isLost ? shown.id : null)}
        />
      )}
    </>
  );
}

/**
 * With pointerEvents 'none', an opened tile is never the target of a touch, which also switches
 * off its own long press.
 */
const styles = StyleSheet.create({
  tile: { minWidth: 140, flexDirection: 'row', alignItems: 'center', gap: 10, paddingVertical: 2 },
  inert: { pointerEvents: 'none' },
  circle: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 200, 77, 0.18)',
  },
  openedCircle: { backgroundColor: colors.surface.soft },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: colors.text.bright },
  openedTitle: { fontWeight: '400', fontStyle: 'italic', color: 'rgba(255, 255, 255, 0.5)' },
  invitation: { fontSize: 11, lineHeight: 15, color: colors.accent.gold },
});
