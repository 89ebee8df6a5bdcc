// One chat in the room's messages. It shows the application's usual conversation below a header of its own.

import { StyleSheet, View } from 'react-native';
import { useChatStore } from '@/features/chat/chat.store';
import { dmKey } from '@/features/chat/chat-keys';
import { Conversation } from '@/features/chat/chat-screen';
import { chatDarkTheme } from '@/features/chat/chat-theme';
import { usePeerOrGroup } from '@/features/chat/use-conversation';
import { useBlockActions } from '@/features/friends/use-block-actions';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { AppAlert } from '@/lib/alert';
import type { ChatTarget } from '@/lib/navigation';
import { Icon, type IconName } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';

/**
 * Takes its fields from `ChatTarget`, so that a stored target can be spread into the props.
 */
interface InRoomChatThreadViewProps extends ChatTarget {
  /**
   * Leaves the chat for the list, while `onClose` closes the whole sheet.
   */
  onBack: () => void;
  onClose: () => void;
}

/**
 * There are two header components because the one for a person needs hooks for typing and
 * blocking, and hooks can't be called under a condition. The conversation below is the same for
 * both kinds.
 */
export const InRoomChatThreadView = (props: InRoomChatThreadViewProps) => (
  <View style={styles.thread}>
    {props.kind === 'dm' ? <PersonHeader {...props} /> : <GroupHeader {...props} />}
    <Conversation kind={props.kind} targetId={props.targetId} />
  </View>
);

function PersonHeader({ targetId, onBack, ...props }: InRoomChatThreadViewProps) {
  const close = useCloseIfMounted(props.onClose);
  const { name, avatarUrl, profile } = usePeerOrGroup('dm', targetId);
  // Selects a single value, so typing in other chats doesn't redraw this header. A conversation
  // without an entry gives `undefined`, which counts as not typing.
  const isTyping = useChatStore((state) => state.typingByConversation[dmKey(targetId)]?.isTyping);
  const { block } = useBlockActions(targetId);
  // Also used in the question before blocking, so that it has a subject even when the name is
  // empty or not loaded yet.
  const title = name || 'Direct Message';

  const blockAndClose = async () => {
    // The sheet closes only if `block` gives a truthy result. Otherwise the chat stays open.
    if (await block()) close();
  };
  const askToBlock = () =>
    AppAlert.alert('Block User', `Are you sure you want to block ${title}?`, [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Block', style: 'destructive', onPress: () => void blockAndClose() },
    ]);
  // Typing takes precedence over being online. If neither applies, the empty subtitle makes
  // `Header` leave that line out.
  return (
    <Header
      title={title}
      subtitle={isTyping ? 'typing...' : profile?.isOnline ? 'online' : ''}
      avatarUrl={avatarUrl}
      userId={targetId}
      onBack={onBack}
      onClose={close}
      onBlock={askToBlock}
    />
  );
}

/**
 * Passes neither `userId` nor `onBlock`: the target id belongs to a group here, and without a
 * handler the header has no block button.
 */
function GroupHeader({ targetId, onBack, onClose }: InRoomChatThreadViewProps) {
  const { name, avatarUrl, memberCount } = usePeerOrGroup('group', targetId);
  return (
    <Header
      title={name || 'Group Chat'}
      subtitle={`${memberCount ?? 1} members`}
      avatarUrl={avatarUrl}
      onBack={onBack}
      onClose={onClose}
    />
  );
}

interface HeaderProps {
  title: string;
  subtitle: string;
  avatarUrl?: string | null;
  userId?: string;
  onBack: () => void;
  onClose: () => void;
  onBlock?: () => void;
}

/**
 * The texts take all the width that is left, so the buttons keep their place at the end and a long
 * title is cut to one line.
 */
const Header = ({ title, subtitle, avatarUrl, userId, onBack, onClose, onBlock }: HeaderProps) => (
  <View style={styles.header}>
    <HeaderButton icon="arrow-back" label="Back to messages" onPress={onBack} />
    <Avatar size={36} uri={avatarUrl} label={title} userId={userId} animated={false} />
    <View style={styles.texts}>
      <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      {subtitle !== '' && (
        <Text numberOfLines={1} style={styles.subtitle}>
          {subtitle}
        </Text>
      )}
    </View>
    {onBlock && <HeaderButton icon="ban" label="Block user" color="#ff6b7d" onPress={onBlock} />}
    <HeaderButton icon="close" label="Close" onPress={onClose} />
  </View>
);

interface HeaderButtonProps {
  icon: IconName;
  label: string;
  color?: string;
  onPress: () => void;
}

/**
 * The label is required because the button shows nothing but an icon. With `hitSlop`, the 40
 * points of the button grow by 4 on each side to a touch area of 48.
 */
const HeaderButton = ({ icon, label, color = hues.white, onPress }: HeaderButtonProps) => (
  <Pressable
    accessibilityLabel={label}
    hitSlop={4}
    onPress={onPress}
    style={({ pressed }) => [styles.button, pressed && styles.pressed]}
  >
    <Icon name={icon} size={20} color={color} />
  </Pressable>
);

/**
 * The header's height is fixed at 60, and both text lines fit in it (21 + 16 = 37). A subtitle
 * that comes and goes therefore doesn't move the conversation below.
 */
const styles = StyleSheet.create({
  thread: { flex: 1 },
  header: {
    height: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 8,
    borderBottomWidth: 1,
    borderBottomColor: chatDarkTheme.border,
  },
  texts: { flex: 1 },
  title: { fontSize: 15.5, lineHeight: 21, fontWeight: '700', color: hues.white },
  subtitle: { fontSize: 12, lineHeight: 16, color: '#b79bff' },
  button: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderRadius: 20 },
  pressed: { backgroundColor: 'rgba(255, 255, 255, 0.1)' },
});
