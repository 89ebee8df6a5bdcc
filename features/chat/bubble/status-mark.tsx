/*
 * Draws the small print of a chat bubble: a delivery mark for the user's own message, and the
 * message's time. Both take what they show from the message and keep no state, so a changed status
 * appears with the next render. Only a failed message that can be retried offers something to
 * press.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import type { ChatMessage } from '@/shared/wire/chat';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { timeOfDay } from '../chat-times';
import { canRetry } from '../conversation/sending';

interface StatusMarkProps {
  message: ChatMessage;
  isMine: boolean;
  onRetry?: (message: ChatMessage) => void;
}

/** Delivery status of the user's own message. */
export function StatusMark({ message, isMine, onRetry }: StatusMarkProps) {
  const { t } = useTranslation('chat');
  if (!isMine) return null;
  // A status without a case of its own ends in the default and looks like a sent message, with a
  // single tick.
  switch (message.status) {
    case 'sending':
      return (
        <Text accessibilityLabel={t('statusSending')} style={styles.mark}>
          🕒
        </Text>
      );
    case 'delivered':
      return (
        <Text accessibilityLabel={t('statusDelivered')} style={[styles.mark, styles.delivered]}>
          ✓✓
        </Text>
      );
    // The ticks are the same as for a delivered message; only the colour and the spoken label
    // differ.
    case 'read':
      return (
        <Text accessibilityLabel={t('statusRead')} style={[styles.mark, styles.read]}>
          ✓✓
        </Text>
      );
    case 'failed':
      // The press hands the whole message to the parent; nothing is sent again from here.
      return canRetry(message) ? (
        <Pressable hitSlop={8} onPress={() => onRetry?.(message)}>
          <Text style={[styles.mark, styles.failed]}>⚠️ Tap to retry</Text>
        </Pressable>
      ) : (
        <Text style={[styles.mark, styles.failed]}>{`⚠️ ${t('notSent')}`}</Text>
      );
    default:
      return (
        <Text accessibilityLabel={t('statusSent')} style={styles.mark}>
          ✓
        </Text>
      );
  }
}

/**
 * A false entry in a style array is ignored, so the faint colour stays unless isBright adds the
 * later one, which overrides it.
 */
export const TimeStamp = ({ message, isBright }: { message: ChatMessage; isBright: boolean }) => (
  <Text style={[styles.time, isBright && styles.brightTime]}>{timeOfDay(message.createdAt)}</Text>
);

const styles = StyleSheet.create({
  mark: { fontSize: 10, lineHeight: 14, fontWeight: '800', color: 'rgba(255, 255, 255, 0.6)' },
  delivered: { color: 'rgba(255, 255, 255, 0.85)' },
  read: { color: colors.accent.gold },
  failed: {
    paddingHorizontal: 5,
    borderRadius: 7,
    overflow: 'hidden',
    fontWeight: '700',
    color: colors.status.dangerText,
    // Red text is unreadable on the light bubbles of the user's own messages.
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  time: { fontSize: 10, lineHeight: 14, color: colors.text.faint },
  brightTime: { color: colors.text.bright },
});
