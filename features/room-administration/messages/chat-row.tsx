/*
 * Draws one chat as a row with avatar, title, a single line of text and a badge for unread
 * messages, and reports a press with the chat's target.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { chatDarkTheme } from '@/features/chat/chat-theme';
import type { ChatTarget } from '@/lib/navigation';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import type { ShownChat } from './chat-tabs';

interface ChatRowProps {
  chat: ShownChat;
  /**
   * Not called for a chat without a target: its row is drawn as usual, but a press does nothing.
   */
  onOpen: (target: ChatTarget) => void;
}

export const ChatRow = ({ chat, onOpen }: ChatRowProps) => {
  const { t } = useTranslation('chat');
  const { target, title, line, avatarUrl, avatarFrame, unreadCount } = chat;
  // The label stands in for the texts inside the row, so a screen reader gets the unread count
  // separately, as the value. The avatar receives a user id for direct chats only, because the
  // target id of a group doesn't name a user.
  return (
    <Pressable
      accessibilityLabel={`${title}, ${line}`}
      accessibilityValue={unreadCount > 0 ? { text: `${t('unread')} ${unreadCount}` } : undefined}
      onPress={() => target && onOpen(target)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Avatar
        size={46}
        uri={avatarUrl}
        label={title}
        avatarFrame={avatarFrame}
        userId={target?.kind === 'dm' ? target.targetId : undefined}
        animated={false}
      />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <Text numberOfLines={1} style={[styles.line, unreadCount > 0 && styles.news]}>
          {line}
        </Text>
      </View>
      {unreadCount > 0 && <Text style={styles.badge}>{unreadCount}</Text>}
    </Pressable>
  );
};

/**
 * The badge's radius of 11 is half its line height and minimum width of 22, so one digit sits in a
 * circle and longer numbers stretch it sideways.
 */
const styles = StyleSheet.create({
  row: { height: 72, flexDirection: 'row', alignItems: 'center', gap: 18, paddingHorizontal: 18 },
  pressed: { backgroundColor: 'rgba(255, 255, 255, 0.05)' },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 15.5, lineHeight: 22, fontWeight: '700', color: hues.white },
  line: { fontSize: 13.5, lineHeight: 19, color: '#9d94ba' },
  news: { fontWeight: '600', color: '#e4dcf8' },
  badge: {
    minWidth: 22,
    overflow: 'hidden',
    paddingHorizontal: 6,
    borderRadius: 11,
    fontSize: 11.5,
    lineHeight: 22,
    fontWeight: '800',
    textAlign: 'center',
    color: hues.white,
    backgroundColor: chatDarkTheme.unreadBadgeBackground,
  },
});
