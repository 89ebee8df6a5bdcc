/*
 * A bare screen for one direct chat, which drives the same store, history and sending code as the
 * rest of the chat feature. The peer's id comes from the address. An effect hydrates the store,
 * marks the chat as open and loads its newest messages, and the list then renders what the store
 * holds under the peer's key. Without a peer nothing is loaded or sent.
 */
import { useLocalSearchParams } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { setActiveView } from '@/lib/active-view';
import type { ChatMessage } from '@/shared/wire/chat';
import { useAuthStore } from '@/store/auth.store';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { ScreenContainer } from '@/ui/primitives/screen-container';
import { Text } from '@/ui/text';
import { TextField } from '@/ui/text-field';
import { colors, radii, spacing, typography } from '@/ui/theme';
import { EMPTY_MESSAGES, useChatStore } from './chat.store';
import { dmKey } from './chat-keys';
import { loadNewestMessages } from './conversation/history';
import { canRetry, retryMessage, sendText } from './conversation/sending';

/**
 * Oldest first. The list sorts a copy, because `sort` works in place and would otherwise reorder
 * the array that belongs to the store.
 */
const byTime = (a: ChatMessage, b: ChatMessage) => Date.parse(a.createdAt) - Date.parse(b.createdAt);

/** One direct chat without the chat screens, for those who work on what lies below them: /dev/chat?with={userId} */
export default function ChatBench() {
  const { with: peerId = '' } = useLocalSearchParams<{ with?: string }>();
  // The fallback has to be a shared constant. A new `[]` in the selector would look like a change
  // to the store's hook on each call and cause needless renders.
  const messages = useChatStore((s) => s.messagesByConversation[dmKey(peerId)] ?? EMPTY_MESSAGES);
  // Holds only an error from loading the history. A message that could not be sent shows that in
  // its own row.
  const [failure, setFailure] = useState('');
  const [draft, setDraft] = useState('');
  const list = useRef<ScrollView>(null);

  // The "chat:" form of the view is what `catchUpOpenChat` parses, so after a reconnect it can
  // load missed messages for this screen too. The cleanup resets the view, or a chat that is no
  // longer shown would still count as open and could be marked as read.
  useEffect(() => {
    if (!peerId) return;
    useChatStore.getState().hydrate();
    setActiveView(`chat:${peerId}`);
    loadNewestMessages('dm', peerId).catch((error) => setFailure(String(error)));
    return () => setActiveView(null);
  }, [peerId]);

  // The keyboard's submit key calls this too, and the button's `disabled` doesn't stop it, so the
  // checks are repeated here. "  hi " is sent as "hi", and a draft of spaces is ignored. Clearing
  // the draft before sending means a second submit finds nothing to send.
  const send = () => {
    const text = draft.trim();
    if (!text || !peerId) return;
    setDraft('');
    void sendText({ kind: 'dm', targetId: peerId }, text);
  };

  return (
    <ScreenContainer title="Chat">
      <ScrollView
        ref={list}
        contentContainerStyle={styles.list}
        onContentSizeChange={() => list.current?.scrollToEnd({ animated: false })}
      >
        {[...messages].sort(byTime).map((message) => (
          <Row key={message.id} message={message} peerId={peerId} />
        ))}
      </ScrollView>
      <View style={styles.bar}>
        {failure ? <Text style={styles.failure}>{failure}</Text> : null}
        <TextField
          accessibilityLabel="Message"
          placeholder={peerId ? 'Write a message' : 'Name somebody in the address: ?with=<userId>'}
          value={draft}
          onChangeText={setDraft}
          onSubmitEditing={send}
          submitBehavior="submit"
        />
        <PrimaryButton label="Send" onPress={send} disabled={!draft.trim() || !peerId} />
      </View>
    </ScreenContainer>
  );
}

function Row({ message, peerId }: { message: ChatMessage; peerId: string }) {
  const isMine = useAuthStore((s) => s.userId) === message.senderId;
  // A failed status alone is not enough: `canRetry` must also agree before "Send again" is
  // offered.
  const hasFailed = message.status === 'failed' && canRetry(message);
  return (
    <View style={[styles.row, isMine && styles.mine]}>
      <Text testID="message" style={styles.text}>
        {message.content}
      </Text>
      <Text style={styles.status}>{message.status}</Text>
      {hasFailed && (
        <Pressable
          accessibilityRole="button"
          onPress={() => void retryMessage({ kind: 'dm', targetId: peerId }, message)}
        >
          <Text style={styles.retry}>Send again</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { padding: spacing.md, gap: spacing.sm },
  row: {
    alignSelf: 'flex-start',
    maxWidth: '80%',
    paddingVertical: spacing.sm,
    paddingHorizontal: spacing.md,
    borderRadius: radii.lg,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  mine: { alignSelf: 'flex-end', backgroundColor: 'rgba(139, 92, 246, 0.3)' },
  text: { ...typography.body, color: colors.text.primary },
  status: { ...typography.caption, color: colors.text.muted },
  retry: { ...typography.caption, color: colors.accent.gold, paddingVertical: spacing.xs },
  bar: { padding: spacing.md },
  failure: { ...typography.caption, color: colors.status.danger, marginBottom: spacing.sm },
});
