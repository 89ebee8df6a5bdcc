/*
 * Lets a moderator pick a duration and an optional reason, and bans the user from the room's chat.
 * The draft belongs to the caller, so it survives closing and reopening the form. Pressing Apply
 * runs the request through useDeed, and success and failure both end in onDone with a notice to
 * show. The form never closes itself: onClose is called only by Cancel, so the caller decides in
 * onDone what happens to it.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput, View } from 'react-native';
import { createRoomChatBan } from '@/features/rooms/api';
import { useDeed } from '@/hooks/use-deed';
import { failureText, outcomeOf } from '@/lib/api/server-error';
import { Pressable } from '@/ui/pressable';
import { SheetOverlay } from '@/ui/sheets/sheet-overlay';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import type { Notice } from './notice';

/**
 * minutes goes to the server and also serves as the key, so it must be unique. label is for the
 * chips, inWords for the sentence in the success notice.
 */
const DURATIONS = [
  { minutes: 10, label: '10 Mins', inWords: '10 minutes' },
  { minutes: 60, label: '1 Hour', inWords: '1 hour' },
  { minutes: 1440, label: '24 Hours', inWords: '24 hours' },
  { minutes: 10_080, label: '7 Days', inWords: '7 days' },
];

/** Keeps what the moderator has entered while the card is open. */
export const useChatBanDraft = () => useState({ minutes: 60, reason: '' });

interface ChatBanFormProps {
  roomId: string;
  userId: string;
  name: string;
  /**
   * The whole pair from useChatBanDraft, value and setter. Call that hook in a component that
   * stays mounted while the form is closed.
   */
  draft: ReturnType<typeof useChatBanDraft>;
  onClose: () => void;
  onDone: (notice: Notice) => void;
}

export function ChatBanForm({ roomId, userId, name, draft, onClose, onDone }: ChatBanFormProps) {
  const { t } = useTranslation();
  // setDraft replaces the whole object, so each change below has to pass the other field along, or
  // it would be lost.
  const [{ minutes, reason }, setDraft] = draft;
  // The assertion holds because minutes starts at 60 and is later set only from this list. If the
  // 60-minute entry is removed, change the draft's initial value too. The chips compare with this
  // object by identity.
  const chosen = DURATIONS.find((duration) => duration.minutes === minutes)!;

  // A reason of only spaces is trimmed to nothing and sent as undefined.
  const ban = useDeed(() => createRoomChatBan(roomId, userId, minutes, reason.trim() || undefined), {
    changes: [],
    failure(error) {
      // Recognises a protected user by the error code or, if that is different or missing, by
      // "protect" anywhere in the failure text, in any case.
      const isProtected =
        (error as { code?: string }).code === 'TARGET_PROTECTED' || /protect/i.test(failureText(error));
      const title = isProtected ? '👑 Target Protected' : 'Chat Ban Failed';
      onDone({
        type: isProtected ? 'warning' : 'info',
        ...outcomeOf(error, title, 'Failed to chat-ban user'),
      });
    },
    onDone() {
      const message = `${name} is now chat-banned in this room for ${chosen.inWords}.`;
      onDone({ type: 'success', title: 'Chat Banned', message });
    },
  });

  // While the request runs, the sheet is disabled and the Apply button is marked busy.
  return (
    <SheetOverlay
      icon="🔇"
      title={`Chat Ban ${name}`}
      text="Blocks typing and images in room chat. Voice, seats, and gifts are unaffected."
      disabled={ban.busy}
      buttons={[
        { text: t('common:cancel'), onPress: onClose },
        { text: 'Apply Ban', onPress: () => ban.run(), tone: 'danger', busy: ban.busy },
      ]}
    >
      <View style={styles.chips}>
        {DURATIONS.map((duration) => (
          <Pressable
            key={duration.minutes}
            accessibilityRole="radio"
            accessibilityState={{ checked: duration === chosen }}
            onPress={() => setDraft({ minutes: duration.minutes, reason })}
            style={[styles.chip, duration === chosen && styles.chosen]}
          >
            <Text style={styles.chipText}>{duration.label}</Text>
          </Pressable>
        ))}
      </View>
      <TextInput
        value={reason}
        onChangeText={(text) => setDraft({ minutes, reason: text })}
        placeholder="Reason (optional)"
        placeholderTextColor={colors.text.faint}
        style={styles.field}
      />
    </SheetOverlay>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8, marginTop: 4 },
  chip: {
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 99,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: 'rgba(255, 255, 255, 0.1)',
  },
  chosen: { borderColor: hues.red[400], backgroundColor: 'rgba(248, 113, 113, 0.25)' },
  chipText: { fontSize: 13, fontWeight: '700', color: colors.text.bright },
  field: {
    alignSelf: 'stretch',
    minHeight: 44,
    paddingHorizontal: 14,
    borderRadius: 14,
    color: colors.text.bright,
    backgroundColor: colors.surface.soft,
  },
});
