/*
 * Draws the pieces around the chat's text field: round icon buttons, the banner with the quoted
 * message, the tray of attachments, and the bar that takes the field's place during a recording.
 * None of them keeps state. The composer passes in what to show, and a press goes straight back to
 * it through a callback, so closing the tray or ending the recording is up to the composer. The
 * recording bar is built from the same round button that stands beside the text field.
 */
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { keepFocusProps } from '@/lib/platform/let-go-of-focus';
import { minutesAndSeconds } from '@/lib/time/duration';
import type { ChatReply } from '@/shared/wire/chat';
import { Icon, type IconName } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { chatDarkTheme, chatRadii } from '../chat-theme';

interface RoundButtonProps {
  icon: IconName;
  /**
   * For screen readers only, as the button shows no text.
   */
  label: string;
  /**
   * Gets the event of the press, which `send` in the composer needs to tell whether a key was
   * used.
   */
  onPress: (event: GestureResponderEvent) => void;
  color?: string;
  /** Background colour. Without it, only the icon shows. */
  fill?: string;
  disabled?: boolean;
  /**
   * Shows a spinner in place of the icon. "Send" sets it together with `disabled`.
   */
  isBusy?: boolean;
  /**
   * For "Send": the user usually goes on typing, so the press should not take the focus from the
   * field.
   */
  keepsKeyboardOpen?: boolean;
}

/**
 * The hit slop of 4 on each side extends the circle of 40 to a touch area of up to 48. The spinner
 * ignores `color` and is always bright, which suits a filled button.
 */
export const RoundButton = ({
  icon,
  label,
  onPress,
  color,
  fill,
  disabled,
  isBusy,
  keepsKeyboardOpen,
}: RoundButtonProps) => (
  <Pressable
    {...(keepsKeyboardOpen && keepFocusProps)}
    isPlain={isBusy}
    accessibilityLabel={label}
    disabled={disabled}
    hitSlop={4}
    onPress={onPress}
    style={[styles.round, fill && { backgroundColor: fill }]}
  >
    {isBusy ? (
      <ActivityIndicator size="small" color={colors.text.bright} />
    ) : (
      <Icon name={icon} size={22} color={color ?? chatDarkTheme.textSecondary} />
    )}
  </Pressable>
);

/** The message that the user is replying to. */
export function ReplyBanner({ reply, onCancel }: { reply: ChatReply; onCancel?: () => void }) {
  const { t } = useTranslation('chat');
  // Each text is cut to one line, so a long message cannot make the banner taller. The fallback
  // also covers an empty sender name.
  return (
    <View style={styles.reply}>
      <View style={styles.replyTexts}>
        <Text numberOfLines={1} style={styles.replySender}>
          {reply.senderName || 'Replying'}
        </Text>
        <Text numberOfLines={1} style={styles.replyText}>
          {reply.content}
        </Text>
      </View>
      <Pressable accessibilityLabel={t('cancelReply')} hitSlop={10} onPress={onCancel}>
        <Icon name="close" size={18} color={chatDarkTheme.textSecondary} />
      </Pressable>
    </View>
  );
}

export interface Attachment {
  icon: IconName;
  /**
   * Also the React key in the tray, so two entries must not share a label.
   */
  label: string;
  /**
   * Fills the disc behind the icon, not the icon itself.
   */
  color: string;
  onPress: () => void;
}

/**
 * The entries stand in a single row that does not wrap. The composer offers four at most, which
 * take 4 × 76 = 304, or 320 with the padding at the sides.
 */
export const AttachmentTray = ({ attachments }: { attachments: Attachment[] }) => (
  <View style={styles.tray}>
    {attachments.map(({ icon, label, color, onPress }) => (
      <Pressable key={label} onPress={onPress} style={styles.attachment}>
        <View style={[styles.disc, { backgroundColor: color }]}>
          <Icon name={icon} size={24} />
        </View>
        <Text numberOfLines={1} style={styles.attachmentText}>
          {label}
        </Text>
      </Pressable>
    ))}
  </View>
);

interface RecordingBarProps {
  /**
   * Moves on in steps of about half a second, the tick of useVoiceRecorder, and is never negative.
   */
  recordedMs: number;
  onCancel: () => void;
  /**
   * Ends the recording. One shorter than 700 ms gives no message.
   */
  onSend: () => void;
}

export const RecordingBar = ({ recordedMs, onCancel, onSend }: RecordingBarProps) => (
  <View style={styles.recording}>
    <View style={styles.redDot} />
    <Text style={styles.recordedTime}>{minutesAndSeconds(recordedMs)}</Text>
    <RoundButton
      icon="trash"
      label="Cancel recording"
      color={colors.text.bright}
      fill={colors.status.danger}
      onPress={onCancel}
    />
    <RoundButton
      icon="send"
      label="Send voice message"
      color={colors.text.bright}
      fill="#1f9d57"
      onPress={onSend}
    />
  </View>
);

/**
 * The recording bar has the minimum height and the radius of the text field, so swapping it with a
 * field of one line does not move the layout. Digits of equal width keep the recorded time from
 * jittering as it counts. The start and end sides follow the reading direction.
 */
const styles = StyleSheet.create({
  round: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  reply: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginHorizontal: 10,
    marginTop: 8,
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderRadius: 10,
    borderStartWidth: 3,
    borderStartColor: chatDarkTheme.quotedBorder,
    backgroundColor: chatDarkTheme.quotedBackground,
  },
  replyTexts: { flex: 1 },
  replySender: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: chatDarkTheme.ownBubbleGradient[0] },
  replyText: { fontSize: 12, lineHeight: 17, color: chatDarkTheme.textSecondary },
  tray: { flexDirection: 'row', justifyContent: 'space-around', paddingTop: 14, paddingHorizontal: 8 },
  attachment: { width: 76, alignItems: 'center', gap: 6 },
  disc: { width: 50, height: 50, borderRadius: 25, alignItems: 'center', justifyContent: 'center' },
  attachmentText: { fontSize: 11, lineHeight: 15, color: chatDarkTheme.textSecondary },
  recording: {
    flex: 1,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingStart: 16,
    paddingEnd: 2,
    borderRadius: chatRadii.input,
    backgroundColor: chatDarkTheme.inputBackground,
  },
  redDot: { width: 10, height: 10, borderRadius: 5, backgroundColor: colors.status.danger },
  recordedTime: {
    flex: 1,
    fontSize: 15,
    lineHeight: 20,
    fontVariant: ['tabular-nums'],
    color: colors.text.bright,
  },
});
