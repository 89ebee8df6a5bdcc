import { useEffect, useMemo, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import {
  FlatList,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { withoutBlocked } from '@/features/rooms';
import { openRoomSheet } from '@/features/rooms/room-modals.store';
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { useRoomStore } from '@/store/room.store';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { DIM } from '../looks/palette';
import { countNewLines, hasNoProfile, listedLines } from './dock-lines';
import { MessageRow } from './message-row';

/** Distance from the newest line, in points, beyond which the user counts as reading older lines. */
const SCROLLED_UP_FROM = 40;
const MAX_HEIGHT = 540;

function openCard(userId: string, name: string): void {
  if (hasNoProfile(userId)) return;
  const known = useIdentityCacheStore.getState().usersById[userId];
  openRoomSheet('userCard', { user: known ?? { userId, displayName: name, username: name } });
}

/** The room's chat, covering the lower part of a game. */
export function ChatPanel({ myUserId, onClose }: { myUserId: string; onClose: () => void }) {
  const { t } = useTranslation('games');
  const { height } = useWindowDimensions();
  const allMessages = useRoomStore((s) => s.chatMessages);
  const blockedIds = useRoomStore((s) => s.room?.blockedIds);
  const messages = useMemo(() => withoutBlocked(allMessages, blockedIds), [allMessages, blockedIds]);
  const lines = useMemo(() => listedLines(messages), [messages]);
  // Outside of rooms, a game shows the chat of the room that the user listens to. Its cards open only in the room.
  const hasCards = useRoomStore((s) => s.isInRoomScreen && !s.isMinimized);
  const list = useRef<FlatList>(null);
  const seen = useRef(messages);
  const [isScrolledUp, setScrolledUp] = useState(false);
  const [missed, setMissed] = useState(0);

  useEffect(() => {
    const count = countNewLines(seen.current, messages, myUserId);
    seen.current = messages;
    if (isScrolledUp && count > 0) setMissed((held) => held + count);
  }, [messages, isScrolledUp, myUserId]);

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const isNowScrolledUp = nativeEvent.contentOffset.y > SCROLLED_UP_FROM;
    if (isNowScrolledUp === isScrolledUp) return;
    setScrolledUp(isNowScrolledUp);
    if (!isNowScrolledUp) setMissed(0);
  };
  const showNewest = () => {
    list.current?.scrollToOffset({ offset: 0, animated: true });
    setMissed(0);
  };

  return (
    <View style={[styles.panel, { height: Math.min(Math.round(height * 0.62), MAX_HEIGHT) }]}>
      <Pressable accessibilityLabel="Collapse chat" onPress={onClose} style={styles.grip}>
        <View style={styles.grabber} />
      </Pressable>
      {lines.length === 0 ? (
        <Text style={styles.empty}>No messages yet. Say hello!</Text>
      ) : (
        <FlatList
          ref={list}
          inverted
          data={lines}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => (
            <MessageRow
              line={item}
              isOwn={item.userId === myUserId}
              onPressSender={hasCards ? openCard : undefined}
            />
          )}
          initialNumToRender={12}
          maxToRenderPerBatch={10}
          windowSize={5}
          keyboardShouldPersistTaps="handled"
          onScroll={onScroll}
          scrollEventThrottle={64}
          contentContainerStyle={styles.lines}
        />
      )}
      {isScrolledUp && missed > 0 && (
        <Pressable onPress={showNewest} style={styles.chip}>
          <Text numberOfLines={1} style={styles.chipText}>{`${t('newMessages')} (${missed})`}</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    borderTopLeftRadius: 22,
    borderTopRightRadius: 22,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: 'rgba(255, 214, 107, 0.35)',
    backgroundColor: '#14092E',
    boxShadow: '0px -10px 30px rgba(0, 0, 0, 0.5)',
  },
  grip: { alignItems: 'center', paddingVertical: 10 },
  grabber: { width: 44, height: 5, borderRadius: 3, backgroundColor: 'rgba(255, 255, 255, 0.35)' },
  empty: { marginTop: 48, fontSize: 14, lineHeight: 20, color: DIM, textAlign: 'center' },
  lines: { paddingHorizontal: 12, paddingVertical: 6 },
  chip: {
    position: 'absolute',
    bottom: 10,
    alignSelf: 'center',
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderRadius: 16,
    backgroundColor: colors.accent.gold,
    boxShadow: '0px 4px 12px rgba(0, 0, 0, 0.5)',
  },
  chipText: { fontSize: 13, lineHeight: 18, fontWeight: '800', color: '#2A1204' },
});
