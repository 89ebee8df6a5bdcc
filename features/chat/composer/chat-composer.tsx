// The composer of a chat. The caller sends the messages.
import { memo, useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { type GestureResponderEvent, StyleSheet, TextInput, View } from 'react-native';
import { useTypedText } from '@/hooks/use-typed-text';
import { useGrowingField } from '@/lib/platform/growing-field';
import { useKeyboardState } from '@/lib/platform/keyboard';
import { textSide } from '@/lib/platform/layout-direction';
import { isByKey } from '@/lib/platform/screen-reader';
import { useEvent } from '@/lib/use-event';
import type { ChatReply } from '@/shared/wire/chat';
import { useBackLayer } from '@/ui/back-layers';
import { useBottomInset } from '@/ui/safe-insets';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { useScreenFocus } from '@/ui/use-active';
import type { ChatFile } from '../api';
import { clearChatDraft, getChatDraft, setChatDraft } from '../chat-drafts';
import { chatDarkTheme, chatRadii } from '../chat-theme';
import { type Attachment, AttachmentTray, RecordingBar, ReplyBanner, RoundButton } from './composer-parts';
import { pickFile, pickPhoto } from './pick-attachments';
import { useTypingSignal } from './use-typing-signal';
import { useVoiceRecorder } from './use-voice-recorder';

/**
 * Bottom padding while the keyboard is open. Otherwise useBottomInset works out the padding from
 * it.
 */
const MIN_BOTTOM = 6;
const DOUBLE_TAP_MS = 500;

/**
 * The optional callbacks also decide what is offered. Without `onSendViewOnceImage`, `onSendFile`
 * or `onPressGift`, their tray entries are left out, and without `onSendFile` there is no
 * microphone button either.
 */
export interface ChatComposerProps {
  /** The draft is stored under this key. */
  chatKey: string;
  /**
   * The text arrives trimmed and is never empty. The field and the draft are cleared right after
   * this call, without waiting for a result.
   */
  onSendText: (text: string, reply?: ChatReply) => void;
  /** JPEG in base64. */
  onSendImage?: (base64: string, reply?: ChatReply) => void;
  onSendViewOnceImage?: (base64: string, reply?: ChatReply) => void;
  /**
   * Receives voice messages as well as documents. A voice message has the kind 'voice' and a
   * duration, but no file name.
   */
  onSendFile?: (file: ChatFile, reply?: ChatReply) => void;
  /**
   * Called with true on each change of the text, not just the first, and with false after two
   * seconds without a change or on sending.
   */
  onTyping?: (isTyping: boolean) => void;
  replyTo?: ChatReply;
  onCancelReply?: () => void;
  /** A text is being sent. */
  sending?: boolean;
  onPressGift?: () => void;
  /** Shows `blockedNotice` instead of the composer. */
  isBlocked?: boolean;
  /**
   * An empty string falls back to the English sentence too.
   */
  blockedNotice?: string;
}

/**
 * The memo helps only if the caller keeps the identity of its callbacks and of `replyTo`, since
 * props are compared shallowly.
 */
export const ChatComposerV2 = memo(function ChatComposerV2(props: ChatComposerProps) {
  const { isBlocked, blockedNotice } = props;
  const inset = useBottomInset(MIN_BOTTOM);
  // The open keyboard covers the phone's navigation bar, so the composer needs no space for it.
  const isKeyboardOpen = useKeyboardState((s) => s.isVisible);
  return (
    <View style={[styles.area, { paddingBottom: isKeyboardOpen ? MIN_BOTTOM : inset }]}>
      {isBlocked ? (
        <Text style={styles.notice}>{blockedNotice || 'You cannot message this user.'}</Text>
      ) : (
        // The key resets the composer, so that a draft never shows up in another chat.
        <Bar key={props.chatKey} {...props} />
      )}
    </View>
  );
});

/**
 * Lives for one chat only. Blocking the user unmounts it: typed text survives in the stored draft,
 * but a running recording is discarded.
 */
function Bar(props: ChatComposerProps) {
  const { chatKey, replyTo, onCancelReply, sending = false, onSendFile, onPressGift } = props;
  const { t } = useTranslation('chat');
  const [text, setText, newestText] = useTypedText(() => getChatDraft(chatKey));
  // The same chat may also be open in a room or on a screen above this one, where the draft was changed or sent.
  const isFocused = useScreenFocus();
  const showDraft = useEvent(() => setText(getChatDraft(chatKey)));
  // Also runs on mounting. `write` stores each change, so taking over the stored draft loses
  // nothing that was typed here.
  useEffect(() => {
    if (isFocused) showDraft();
  }, [isFocused]);
  const [isTrayOpen, setTrayOpen] = useState(false);
  const typing = useTypingSignal(props.onTyping);
  // Runs for a recording sent with the button and for one that reaches the five-minute limit, so
  // the reply is used up in both cases.
  const recorder = useVoiceRecorder(({ base64, durationMs }) => {
    onSendFile?.({ dataBase64: base64, kind: 'voice', durationMs }, replyTo);
    onCancelReply?.();
  });
  // The tray can stay open underneath another screen. It must not take the back action there,
  // hence the check for focus.
  useBackLayer({
    id: 'attachments',
    isCard: true,
    active: isFocused && isTrayOpen,
    onDismiss: () => setTrayOpen(false),
  });
  // False throws the recording away. True hands it to the callback above, provided that it lasted
  // at least 700 ms.
  const cancelRecording = () => void recorder.stopRecording(false);
  // Needs no check for focus, because useVoiceRecorder stops the recording when the screen loses
  // it.
  useBackLayer({ id: 'recording', isCard: true, active: recorder.isRecording, onDismiss: cancelRecording });
  // Only decides which buttons show. A field with nothing but spaces counts as empty, so "Send"
  // stays hidden.
  const trimmed = text.trim();
  const field = useGrowingField();
  // Zero means that nothing was sent yet, so the first press passes. A ref is enough, because no
  // output depends on it.
  const sentAt = useRef(0);
  // After sending, other buttons replace "Send". They must ignore the second tap of a double tap.
  const unlessJustSent = (action: () => unknown) => () => {
    // With a message sent at 1000 ms, a press at 1300 ms is dropped (300 is not above 500), and
    // one at 1501 ms runs the action.
    if (Date.now() - sentAt.current > DOUBLE_TAP_MS) void action();
  };

  // The draft keeps the text untrimmed, so spaces at the end are still there when the user comes
  // back.
  const write = (typed: string) => {
    setText(typed);
    setChatDraft(chatKey, typed);
    typing.type();
  };
  const send = (event: GestureResponderEvent) => {
    // Asks for the newest text, because `text` is only the value of the last render.
    const written = newestText().trim();
    // Comes before any change, so a refused press leaves the field and the draft as they were.
    if (!written || sending) return;
    // The "Send" button disappears, so keyboard users would lose the focus.
    if (isByKey(event)) field.current?.focus();
    // Must be set before the text is cleared, since the empty field brings up the microphone and
    // gift buttons that check it.
    sentAt.current = Date.now();
    props.onSendText(written, replyTo);
    setText('');
    // Without this, the sent text would return to the field when the screen next gains focus.
    clearChatDraft(chatKey);
    typing.stop();
  };

  const attach = async (onPicked: ChatComposerProps['onSendImage']) => {
    const photo = await pickPhoto();
    // Null means cancelled or failed. pickPhoto has already reported a failure, so there is
    // nothing to show here.
    if (photo) onPicked?.(photo, replyTo);
  };
  const attachFile = async () => {
    const file = await pickFile();
    // Null also stands for a document over 10 MB. The reply stays in place, so the user can pick
    // another file for it.
    if (!file) return;
    onSendFile?.(file, replyTo);
    onCancelReply?.();
  };
  // Closes the tray first, so it is gone while a picker is open. The result can be ignored,
  // because the pickers catch their own errors.
  const fromTray = (action: () => unknown) => () => {
    setTrayOpen(false);
    void action();
  };
  // A missing callback leaves undefined in the list, which is filtered out on rendering. The order
  // here is the order on the screen.
  const attachments: (Attachment | false | undefined)[] = [
    {
      icon: 'image',
      label: t('image'),
      color: hues.violet[600],
      onPress: fromTray(() => attach(props.onSendImage)),
    },
    props.onSendViewOnceImage && {
      icon: 'timer',
      label: t('viewOnce'),
      color: '#b7791f',
      onPress: fromTray(() => attach(props.onSendViewOnceImage)),
    },
    onSendFile && {
      icon: 'document-text',
      label: t('document'),
      color: hues.blue[600],
      onPress: fromTray(attachFile),
    },
    onPressGift && { icon: 'gift', label: t('gift'), color: hues.pink[600], onPress: fromTray(onPressGift) },
  ];

  // Recording removes the text field, but the text is state of this component and is back in the
  // field afterwards.
  return (
    <>
      {replyTo && <ReplyBanner reply={replyTo} onCancel={onCancelReply} />}
      {isTrayOpen && <AttachmentTray attachments={attachments.filter((one): one is Attachment => !!one)} />}
      <View style={styles.bar}>
        <RoundButton
          icon={isTrayOpen ? 'close-circle' : 'add-circle'}
          label="Open attachments"
          color={chatDarkTheme.ownBubbleGradient[0]}
          disabled={recorder.isRecording}
          onPress={() => setTrayOpen(!isTrayOpen)}
        />
        {recorder.isRecording ? (
          <RecordingBar
            recordedMs={recorder.recordedMs}
            onCancel={cancelRecording}
            onSend={() => void recorder.stopRecording(true)}
          />
        ) : (
          <>
            <TextInput
              ref={field}
              multiline
              autoComplete="off"
              accessibilityLabel={t('type_message')}
              placeholder={t('type_message')}
              placeholderTextColor={chatDarkTheme.inputPlaceholder}
              selectionColor={colors.accent.gold}
              value={text}
              onChangeText={write}
              style={[styles.input, textSide]}
            />
            {/* The button is only hidden, because a new one would take a quick press for the second tap of a double tap. */}
            <View style={!trimmed && styles.hidden}>
              <RoundButton
                icon="arrow-up"
                label="Send message"
                color={colors.text.bright}
                fill={chatDarkTheme.ownBubbleGradient[0]}
                disabled={sending}
                isBusy={sending}
                keepsKeyboardOpen
                onPress={send}
              />
            </View>
            {!trimmed && (
              <>
                {onSendFile && (
                  <RoundButton
                    icon="mic"
                    label="Record voice message"
                    onPress={unlessJustSent(recorder.startRecording)}
                  />
                )}
                {onPressGift && (
                  <RoundButton
                    icon="gift"
                    label="Send gift"
                    color={colors.accent.gold}
                    onPress={unlessJustSent(onPressGift)}
                  />
                )}
              </>
            )}
          </>
        )}
      </View>
    </>
  );
}

/**
 * A field with one line is 44 high: 20 for the line, 22 for padding and 2 for borders. At 120 it
 * stops growing, with 96 left for text, which is four full lines and most of a fifth. The bar
 * aligns its items at the bottom, so the buttons stay beside the last line.
 */
const styles = StyleSheet.create({
  area: {
    borderTopWidth: 1,
    borderTopColor: chatDarkTheme.border,
    backgroundColor: chatDarkTheme.surface,
  },
  notice: {
    paddingVertical: 16,
    paddingHorizontal: 24,
    fontSize: 13,
    lineHeight: 19,
    textAlign: 'center',
    color: chatDarkTheme.textMuted,
  },
  bar: { flexDirection: 'row', alignItems: 'flex-end', gap: 4, paddingHorizontal: 8, paddingTop: 8 },
  hidden: { display: 'none' },
  input: {
    flex: 1,
    minHeight: 44,
    maxHeight: 120,
    paddingHorizontal: 16,
    paddingTop: 11,
    paddingBottom: 11,
    borderRadius: chatRadii.input,
    borderWidth: 1,
    borderColor: chatDarkTheme.inputBorder,
    backgroundColor: chatDarkTheme.inputBackground,
    fontSize: 15,
    lineHeight: 20,
    color: chatDarkTheme.inputText,
  },
});
