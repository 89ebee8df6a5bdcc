// The composer of the older design: all buttons in one row, and suggestions after an "@".

import { memo, type ReactNode, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, TextInput, View } from 'react-native';
import { useGrowingField } from '@/lib/platform/growing-field';
import { textSide } from '@/lib/platform/layout-direction';
import type { ChatReply } from '@/shared/wire/chat';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import type { ChatFile } from '../api';
import { chatDarkTheme, chatRadii } from '../chat-theme';
import { ReplyBanner, RoundButton } from '../composer/composer-parts';
import { pickFile, pickPhoto } from '../composer/pick-attachments';
import { useTypingSignal } from '../composer/use-typing-signal';
import { useVoiceRecorder } from '../composer/use-voice-recorder';
import { completeMention, EVERYONE, type MentionUser, mentionChoices, mentionsIn } from './mentions';

const QUICK_EMOJIS = ['❤️', '🔥', '😂', '👏', '🎉', '💯', '👑', '💎', '🌹', '🙏', '🚀', '✨'];
/**
 * The start shared by the three office types below; the first becomes
 * `application/vnd.openxmlformats-officedocument.wordprocessingml.document`.
 */
const OFFICE = 'application/vnd.openxmlformats-officedocument';
const DOCUMENTS = [
  'application/pdf',
  'text/plain',
  `${OFFICE}.wordprocessingml.document`,
  `${OFFICE}.spreadsheetml.sheet`,
  `${OFFICE}.presentationml.presentation`,
];
const MIN_BOTTOM = 16;
/**
 * One shared default for `mentionUsers`, so a chat without it gets the same array at each render.
 */
const NOBODY: MentionUser[] = [];

interface ChatComposerProps {
  /** Mentions are user ids, or "all". */
  onSendText: (text: string, reply?: ChatReply, mentions?: string[]) => void;
  /** JPEG in base64. */
  onSendImage: (base64: string, reply?: ChatReply) => void;
  /**
   * Voice messages leave through it as well, so without it both the document and the microphone
   * button are missing.
   */
  onSendFile?: (file: ChatFile, reply?: ChatReply) => void;
  onTyping?: (isTyping: boolean) => void;
  /**
   * Goes along with the next text, photo, file or voice message, whichever is sent first.
   */
  replyTo?: ChatReply;
  /**
   * Called after each send too, not just by the reply banner; the parent has to clear `replyTo`.
   */
  onCancelReply?: () => void;
  mentionUsers?: MentionUser[];
  /** A text is being sent. */
  sending?: boolean;
  onPressGift?: () => void;
}

/**
 * Keeps the draft and the state of the emoji row itself. Each way of sending hands the content to
 * the parent together with `replyTo` and then ends the reply. If the parent takes the composer
 * away, as the older chat does when a block appears, the draft is lost.
 */
export const ChatComposer = memo(function ChatComposer(props: ChatComposerProps) {
  const { onSendImage, onSendFile, replyTo, onCancelReply, onPressGift } = props;
  const { mentionUsers = NOBODY, sending = false } = props;
  const { t } = useTranslation('chat');
  const bottom = useBottomInset(MIN_BOTTOM);
  const [text, setText] = useState('');
  const [isEmojiRowOpen, setEmojiRowOpen] = useState(false);
  const field = useGrowingField();
  const typing = useTypingSignal(props.onTyping);
  // Takes the result of the file picker and of the recorder. Null sends nothing and leaves the
  // reply open, so the user can pick again.
  const sendFile = (file: ChatFile | null) => {
    if (!file) return;
    onSendFile?.(file, replyTo);
    onCancelReply?.();
  };
  // A finished recording becomes a file of kind 'voice' and takes the same path as a document,
  // reply included.
  const { isRecording, startRecording, stopRecording } = useVoiceRecorder(({ base64, durationMs }) =>
    sendFile({ dataBase64: base64, kind: 'voice', durationMs }),
  );
  // Holds back the photo, gift and document buttons. The microphone looks at `sending` alone,
  // because it has to stay usable to stop a recording.
  const isBusy = sending || isRecording;
  // '  hi ' is sent as 'hi', and a text of spaces alone keeps the send button disabled.
  const trimmed = text.trim();
  const choices = mentionChoices(text, mentionUsers);

  const write = (typed: string) => {
    setText(typed);
    typing.type();
  };
  const send = () => {
    props.onSendText(trimmed, replyTo, mentionsIn(trimmed, mentionUsers));
    setText('');
    onCancelReply?.();
    typing.stop();
  };
  // Without a photo the reply stays open. The `replyTo` that is sent is the one from the moment
  // the button was pressed, even if it changes while the picker is open.
  const sendPhoto = async () => {
    const photo = await pickPhoto();
    if (!photo) return;
    onSendImage(photo, replyTo);
    onCancelReply?.();
  };

  // On the microphone a tap starts a recording or ends it with `stopRecording(true)`, and a long
  // press calls `stopRecording(false)`, which the label describes as discarding. The send button
  // waits for `sending` but not for a recording, so a text can go out while one is running.
  return (
    <View style={[styles.area, { paddingBottom: bottom }]}>
      {choices && (
        <Strip>
          {[EVERYONE, ...choices].map((one) => {
            // The list mixes the string 'all' with user objects, and the type tells them apart for
            // the key, the completion and the label.
            const isEveryone = typeof one === 'string';
            return (
              <Pressable
                key={isEveryone ? one : one.userId}
                onPress={() => setText(completeMention(text, isEveryone ? EVERYONE : one))}
                style={styles.chip}
              >
                <Text style={styles.chipText}>
                  {isEveryone ? '👑 @all' : `@${one.displayName || one.username}`}
                </Text>
              </Pressable>
            );
          })}
        </Strip>
      )}
      {replyTo && (
        <ReplyBanner
          reply={{ ...replyTo, senderName: `Replying to ${replyTo.senderName || 'User'}` }}
          onCancel={onCancelReply}
        />
      )}
      {isEmojiRowOpen && (
        <Strip>
          {QUICK_EMOJIS.map((emoji) => (
            <Pressable key={emoji} accessibilityLabel={emoji} onPress={() => setText(text + emoji)}>
              <Text style={styles.emoji}>{emoji}</Text>
            </Pressable>
          ))}
        </Strip>
      )}
      <View style={styles.tools}>
        <RoundButton icon="camera" label="Photo" disabled={isBusy} onPress={() => void sendPhoto()} />
        {onPressGift && (
          <RoundButton
            icon="gift"
            label={t('gift_button')}
            color={colors.accent.gold}
            disabled={isBusy}
            onPress={onPressGift}
          />
        )}
        {onSendFile && (
          <>
            <RoundButton
              icon="attach"
              label="Document"
              disabled={isBusy}
              onPress={() => void pickFile(DOCUMENTS).then(sendFile)}
            />
            <Pressable
              isToggle
              accessibilityLabel={
                isRecording ? 'Send voice message (long-press to discard)' : 'Record a voice message'
              }
              disabled={sending}
              onPress={() => void (isRecording ? stopRecording(true) : startRecording())}
              onLongPress={() => void stopRecording(false)}
              style={[styles.mic, isRecording && styles.recording]}
            >
              <Icon
                name={isRecording ? 'stop' : 'mic'}
                size={22}
                color={isRecording ? colors.status.danger : chatDarkTheme.textSecondary}
              />
            </Pressable>
          </>
        )}
        <RoundButton
          icon={isEmojiRowOpen ? 'happy' : 'happy-outline'}
          label="Emojis"
          color={isEmojiRowOpen ? colors.accent.gold : undefined}
          onPress={() => setEmojiRowOpen(!isEmojiRowOpen)}
        />
      </View>
      <View style={styles.line}>
        <TextInput
          ref={field}
          multiline
          autoComplete="off"
          accessibilityLabel="Type a message..."
          placeholder="Type a message..."
          placeholderTextColor={chatDarkTheme.inputPlaceholder}
          selectionColor={colors.accent.gold}
          value={text}
          onChangeText={write}
          style={[styles.input, textSide]}
        />
        <RoundButton
          icon="send"
          label="Send message"
          color={colors.text.bright}
          fill={chatDarkTheme.ownBubbleGradient[0]}
          disabled={!trimmed || sending}
          isBusy={sending}
          onPress={send}
        />
      </View>
    </View>
  );
});

/**
 * Without 'always', the first tap on a chip or emoji would just close an open keyboard instead of
 * reaching the button.
 */
const Strip = ({ children }: { children: ReactNode }) => (
  <ScrollView
    horizontal
    keyboardShouldPersistTaps="always"
    showsHorizontalScrollIndicator={false}
    style={styles.strip}
    contentContainerStyle={styles.stripContent}
  >
    {children}
  </ScrollView>
);

/**
 * A field with one line is 42 high: 20 for the line, 20 of padding and 2 of border. It stops
 * growing at 110, which leaves 88 for text, a little over four lines. `strip` needs `flexGrow: 0`,
 * as a scroll view would otherwise stretch.
 */
const styles = StyleSheet.create({
  area: {
    paddingTop: 6,
    borderTopWidth: 1,
    borderTopColor: chatDarkTheme.border,
    backgroundColor: chatDarkTheme.surface,
  },
  strip: { flexGrow: 0 },
  stripContent: { gap: 8, alignItems: 'center', paddingHorizontal: 12, paddingVertical: 6 },
  chip: {
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: chatRadii.pill,
    backgroundColor: 'rgba(183, 155, 255, 0.16)',
  },
  chipText: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: colors.text.link },
  emoji: { fontSize: 24, lineHeight: 33 },
  tools: { flexDirection: 'row', gap: 2, paddingHorizontal: 8 },
  mic: { width: 40, height: 40, borderRadius: 20, alignItems: 'center', justifyContent: 'center' },
  recording: { backgroundColor: 'rgba(239, 68, 68, 0.2)' },
  line: { flexDirection: 'row', alignItems: 'flex-end', gap: 8, paddingHorizontal: 12, paddingTop: 4 },
  input: {
    flex: 1,
    minHeight: 42,
    maxHeight: 110,
    paddingHorizontal: 16,
    paddingTop: 10,
    paddingBottom: 10,
    borderRadius: chatRadii.input,
    borderWidth: 1,
    borderColor: chatDarkTheme.inputBorder,
    backgroundColor: chatDarkTheme.inputBackground,
    fontSize: 15,
    lineHeight: 20,
    color: chatDarkTheme.inputText,
  },
});
