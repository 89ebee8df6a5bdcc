import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { goBackOrParent } from '@/lib/navigation';
import { Icon, type IconName } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, typography } from '@/ui/theme';
import { useReadScreen } from '@/ui/use-read-first';
import { chatDarkTheme } from '../chat-theme';

export interface ChatHeaderProps {
  title: string;
  avatarUrl?: string | null;
  /** Everything except "dm" is shown as a group. */
  kind: 'dm' | 'group' | 'clan';
  /** Null if a block hides the status, or it has not loaded yet. */
  isOnline?: boolean | null;
  isTyping?: boolean;
  /** Says who is typing. Without it, the header only shows "typing...". */
  typingText?: string;
  memberCount?: number;
  onPressTitleOrAvatar: () => void;
  onPressSearch?: () => void;
  onPressInfo?: () => void;
  onPressGift?: () => void;
}

/** The status line below the title, and its colour. Empty if the status is unknown. */
function presenceOf(props: ChatHeaderProps): { text: string; color: string } {
  const { kind, isOnline, isTyping, typingText, memberCount } = props;
  if (isTyping) return { text: typingText || 'typing...', color: chatDarkTheme.ownBubbleGradient[0] };
  if (kind === 'dm' && isOnline === null) return { text: '', color: chatDarkTheme.textMuted };
  if (kind === 'dm')
    return isOnline
      ? { text: 'Online', color: chatDarkTheme.activeNowDot }
      : { text: 'Offline', color: chatDarkTheme.textMuted };
  return { text: memberCount === undefined ? '' : `${memberCount} members`, color: chatDarkTheme.textMuted };
}

interface ActionProps {
  icon: IconName;
  label: string;
  color?: string;
  onPress: () => void;
}

const Action = ({ icon, label, color = chatDarkTheme.textPrimary, onPress }: ActionProps) => (
  <Pressable accessibilityLabel={label} hitSlop={8} onPress={onPress} style={styles.action}>
    <Icon name={icon} size={22} color={color} />
  </Pressable>
);

export const ChatHeader = memo(function ChatHeader(props: ChatHeaderProps) {
  const { title, avatarUrl, isOnline, onPressSearch, onPressInfo, onPressGift } = props;
  const presence = presenceOf(props);
  const readFirst = useReadScreen<View>();
  return (
    <View style={styles.bar}>
      <Pressable accessibilityLabel="Go back" hitSlop={12} onPress={() => goBackOrParent()}>
        <Icon name="chevron-back" size={26} color={chatDarkTheme.textPrimary} />
      </Pressable>
      <Pressable
        ref={readFirst}
        accessibilityLabel={`${title}, ${presence.text}`}
        onPress={props.onPressTitleOrAvatar}
        style={styles.profile}
      >
        <View>
          <Avatar size={38} label={title} uri={avatarUrl} animated={false} />
          {isOnline && <View style={styles.dot} />}
        </View>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          {presence.text !== '' && (
            <Text numberOfLines={1} style={[styles.presence, { color: presence.color }]}>
              {presence.text}
            </Text>
          )}
        </View>
      </Pressable>
      <View style={styles.actions}>
        {onPressGift && (
          <Action icon="gift" label="Send gift" color={colors.accent.gold} onPress={onPressGift} />
        )}
        {onPressSearch && <Action icon="search" label="Search in chat" onPress={onPressSearch} />}
        {onPressInfo && <Action icon="ellipsis-vertical" label="Chat info" onPress={onPressInfo} />}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  bar: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 10,
    borderBottomWidth: 1,
    borderBottomColor: chatDarkTheme.border,
    backgroundColor: chatDarkTheme.surface,
  },
  profile: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  dot: {
    position: 'absolute',
    end: -1,
    bottom: -1,
    zIndex: 20,
    width: 14,
    height: 14,
    borderRadius: 7,
    borderWidth: 2,
    borderColor: chatDarkTheme.surface,
    backgroundColor: chatDarkTheme.activeNowDot,
  },
  texts: { flex: 1 },
  title: { ...typography.body, lineHeight: 20, fontWeight: '700', color: chatDarkTheme.textPrimary },
  presence: { ...typography.caption, fontSize: 11, lineHeight: 15 },
  actions: { flexDirection: 'row', gap: 4 },
  action: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center' },
});
