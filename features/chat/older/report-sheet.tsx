/*
 * Lets the user pick a reason, add details and report a message, a user or a group. Both inputs
 * live in the sheet and are joined into one text for `reportAbuse`. Success closes the sheet and
 * thanks the user; failure leaves it open with the input kept, so that they can try again.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ScrollView, StyleSheet, TextInput } from 'react-native';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { textSide } from '@/lib/platform/layout-direction';
import { Pressable } from '@/ui/pressable';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { reportAbuse } from '../api';

export type ReportTarget = { type: 'message' | 'user' | 'room'; id: string };

/**
 * A target of type 'room' is called a group in the question; the request still gets 'room'.
 */
const TARGET_NAMES = { message: 'message', user: 'user', room: 'group' };

/**
 * The first entry of each list is preselected, so no list may be empty. The texts are sent as they
 * stand, in English, and serve as React keys, so they must differ within a list.
 */
const REASONS = {
  direct: [
    'Harassment or bullying',
    'Inappropriate content or nudity',
    'Scam or fraud',
    'Spam or advertising',
    'Hate speech',
    'Other abuse',
  ],
  group: [
    'Spam or advertising',
    'Harassment or toxicity',
    'Inappropriate content or violence',
    'Scam or misleading activity',
    'Other abuse',
  ],
};

interface ReportSheetProps {
  target: ReportTarget;
  reasons: keyof typeof REASONS;
  onClose: () => void;
}

export function ReportSheet({ target, reasons, ...props }: ReportSheetProps) {
  // The sheet can be closed by hand while the request is still running, so `submit` uses this
  // function after its wait instead of calling `onClose` directly.
  const close = useCloseIfMounted(props.onClose);
  const { t } = useTranslation('chat');
  const { busy, run } = useOneAtATime();
  // Read once, when the sheet mounts: 'Harassment or bullying' for a direct chat, 'Spam or
  // advertising' for a group. There is thus a reason from the start, and submitting needs no check
  // for one.
  const [reason, setReason] = useState(REASONS[reasons][0]);
  const [details, setDetails] = useState('');

  const submit = () =>
    run(async () => {
      const more = details.trim();
      try {
        // 'Hate speech' with the details ' twice today ' becomes 'Hate speech: twice today'. Blank
        // details add neither text nor colon.
        await reportAbuse(target.type, target.id, more ? `${reason}: ${more}` : `${reason}`);
        close();
        AppAlert.alert('Report Submitted', 'Thank you. Our moderation team will review this report shortly.');
      } catch (error) {
        // Doesn't call `close`, which would throw away the chosen reason and the details.
        showOutcome(error, 'Report Failed', 'Could not submit report');
      }
    });

  // With 'handled', a tap on a reason or on the submit button counts even while the keyboard is
  // open, instead of just closing it.
  return (
    <RoomSheet visible title={`⚠️${t('ReportAbuse')}`} maxHeight="85%" onClose={close}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
        <Text style={styles.question}>
          {`Please select the reason for reporting this ${TARGET_NAMES[target.type]}:`}
        </Text>
        {REASONS[reasons].map((one) => (
          <Pressable
            key={one}
            accessibilityRole="radio"
            aria-checked={one === reason}
            onPress={() => setReason(one)}
            style={[styles.reason, one === reason && styles.chosen]}
          >
            <Text style={styles.reasonText}>{one}</Text>
          </Pressable>
        ))}
        <TextInput
          multiline
          accessibilityLabel="Additional details (optional)..."
          placeholder="Additional details (optional)..."
          placeholderTextColor={colors.text.faint}
          value={details}
          onChangeText={setDetails}
          style={[styles.details, textSide]}
        />
        <PrimaryButton
          label={busy ? 'Submitting...' : 'Submit Report'}
          disabled={busy}
          onPress={() => void submit()}
        />
      </ScrollView>
    </RoomSheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: 8, padding: 16 },
  question: { fontSize: 13.5, lineHeight: 19, color: colors.text.soft },
  reason: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: colors.border.plain,
  },
  chosen: { borderColor: colors.accent.gold, backgroundColor: colors.surface.gold },
  reasonText: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.text.bright },
  details: {
    minHeight: 72,
    padding: 12,
    borderRadius: 12,
    fontSize: 14,
    lineHeight: 20,
    color: colors.text.bright,
    textAlignVertical: 'top',
    backgroundColor: colors.surface.faint,
  },
});
