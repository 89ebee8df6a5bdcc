import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import type { ChatMessage } from '@/shared/wire/chat';
import { AppModal } from '@/ui/app-modal';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Spoken } from '@/ui/spoken';
import { Text } from '@/ui/text';
import { colors, hues, typography } from '@/ui/theme';
import { chatDarkTheme } from '../chat-theme';
import { isLocal } from '../conversation/sending';
import { ReactionRow } from './reaction-row';

interface MessageActionMenuProps {
  visible: boolean;
  message?: ChatMessage | null;
  isMine: boolean;
  canPin?: boolean;
  canDeleteForEveryone?: boolean;
  onClose: () => void;
  onReact?: (emoji: string) => void;
  /** Actions that are missing are not shown in the menu. */
  onCopy?: () => void;
  onReply?: () => void;
  onForward?: () => void;
  onPin?: () => void;
  onStar?: () => void;
  onReport?: () => void;
  onDelete?: () => void;
}

interface Row {
  icon: IconName;
  label: string;
  action?: () => void;
  isShown?: boolean;
  color?: string;
}

/** Menu of actions for a message. */
export const MessageActionMenu = memo(function MessageActionMenu(props: MessageActionMenuProps) {
  const { visible, message, isMine, onClose, onReact } = props;
  const { t } = useTranslation('chat');
  if (!visible || !message) return null;
  // The server doesn't know messages that are still being sent or have failed.
  const isOnServer = !isLocal(message.id);
  const isIntact = isOnServer && !message.unsentAt;

  const rows: Row[] = [
    {
      icon: 'copy',
      label: t('copyText'),
      action: props.onCopy,
      isShown: message.type === 'text' && !!message.content && !message.unsentAt,
    },
    { icon: 'arrow-undo', label: t('reply'), action: props.onReply, isShown: isIntact },
    {
      icon: 'arrow-redo',
      label: t('forward'),
      action: props.onForward,
      isShown: isIntact && !message.viewOnce,
    },
    {
      icon: message.isPinned ? 'pin-outline' : 'pin',
      label: t(message.isPinned ? 'action_unpin' : 'action_pin'),
      action: props.onPin,
      isShown: isIntact && props.canPin,
    },
    {
      icon: message.isStarred ? 'star-outline' : 'star',
      label: t(message.isStarred ? 'action_unstar' : 'action_star'),
      action: props.onStar,
      isShown: isIntact,
    },
    {
      icon: 'flag',
      label: t('report'),
      action: props.onReport,
      isShown: !isMine,
      color: hues.amber[500],
    },
    {
      icon: 'trash',
      label: t('deleteMessage'),
      action: props.onDelete,
      isShown: isMine || props.canDeleteForEveryone,
      color: colors.status.dangerFill,
    },
  ];
  const shown = rows.filter(({ action, isShown }) => action && isShown);

  return (
    <AppModal visible onClose={onClose} backdropColor="rgba(0, 0, 0, 0.5)" contentStyle={styles.centred}>
      <View style={styles.card}>
        <Spoken isTitle text={t('messageActions')} />
        {isIntact && onReact && (
          <View style={styles.reactions}>
            <ReactionRow
              onReact={(emoji) => {
                onReact(emoji);
                onClose();
              }}
            />
          </View>
        )}
        {shown.map(({ icon, label, action, color = chatDarkTheme.textPrimary }, place) => (
          <Pressable
            key={label}
            accessibilityRole="menuitem"
            onPress={() => {
              action?.();
              onClose();
            }}
            style={({ pressed }) => [
              styles.row,
              (place > 0 || isIntact) && styles.divided,
              pressed && styles.pressed,
            ]}
          >
            <Icon name={icon} size={20} color={color} />
            <Text style={[styles.label, { color }]}>{label}</Text>
          </Pressable>
        ))}
      </View>
    </AppModal>
  );
});

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  card: {
    width: '82%',
    maxWidth: 320,
    borderRadius: 20,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.3)',
    backgroundColor: colors.surface.sheet,
  },
  reactions: { paddingVertical: 12, paddingHorizontal: 14 },
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 14, paddingHorizontal: 18 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: chatDarkTheme.border },
  pressed: { backgroundColor: colors.surface.faint },
  label: { ...typography.body },
});
