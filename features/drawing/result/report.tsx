/*
 * Lets a player report the artist's drawing by choosing a reason and, if wanted, adding some
 * details. The choice and the text are local state. On submit they are joined into one string and
 * sent with the match id, and an alert then tells how it went. After a failure the form stays open
 * with its input, and after a success the OK button of the alert closes it.
 */
import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { useGameHaptics } from '@/features/minigames/use-game-haptics';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { SafeModal } from '@/ui/safe-modal';
import { SheetBody } from '@/ui/sheets/sheet-body';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { reportDrawingApi } from '../drawing-api';
import { QuietButton } from './quiet-button';

/**
 * Shown as options and also sent word for word as the start of the report, so changing a text here
 * changes what is sent.
 */
const REASONS = [
  'Inappropriate or NSFW drawing',
  'Writing text / letters instead of drawing',
  'Harassment or offensive content',
  'Other',
] as const;
/**
 * Limits the typed details only. The reason is added on top: with the longest reason, 41
 * characters, and the separator, a report can reach 41 + 2 + 200 = 243.
 */
const MAX_DETAILS = 200;

interface DrawingReportModalProps {
  visible: boolean;
  matchId: string;
  /**
   * For display only. The request identifies the drawing by `matchId` alone.
   */
  artistName: string;
  onClose: () => void;
}

/** Reports the current drawing to the moderators. */
export function DrawingReportModal({ visible, matchId, artistName, onClose }: DrawingReportModalProps) {
  const haptics = useGameHaptics();
  // The first reason is chosen from the start, so a report always has one and the submit button
  // needs no check.
  const [reason, setReason] = useState<string>(REASONS[0]);
  const [details, setDetails] = useState('');
  // While `busy` is true both buttons are disabled, and the submit button changes its title.
  const { busy, run } = useOneAtATime();
  // Comes after the hooks, because their number must not change between a hidden and a visible
  // render.
  if (!visible) return null;

  const submit = () =>
    run(async () => {
      // Details made only of spaces count as none. The reason Other with the text " has a name "
      // is sent as "Other: has a name", and without details just as "Other".
      const more = details.trim();
      try {
        await reportDrawingApi(matchId, more ? `${reason}: ${more}` : reason);
      } catch {
        // Leaves before the success message and without calling `onClose`, so the reason and the
        // details are still there for another try.
        return AppAlert.alert('Report Failed', 'Could not submit report. Please try again.');
      }
      haptics.stop();
      // `onClose` is tied to the OK button, so the form stays behind the message until the user
      // confirms it.
      AppAlert.alert(
        'Report Submitted',
        'Thank you. A snapshot of this drawing has been preserved for moderation review.',
        [{ text: 'OK', onPress: onClose }],
      );
    });
  return (
    <SafeModal visible transparent animationType="fade" safeTop onRequestClose={onClose}>
      <View style={styles.backdrop}>
        <View style={styles.card}>
          <Text accessibilityRole="header" style={styles.title}>
            Report Drawing
          </Text>
          <Text style={styles.line}>
            Reporting artist: <Text style={styles.artist}>{artistName}</Text>
          </Text>
          <SheetBody contentContainerStyle={styles.form}>
            <Text style={styles.label}>Select Reason:</Text>
            {REASONS.map((one) => {
              // Exactly one reason matches, since the state only ever holds a text from `REASONS`.
              // A tap replaces the choice and cannot clear it.
              const isChosen = one === reason;
              return (
                <Pressable
                  key={one}
                  accessibilityRole="radio"
                  accessibilityState={{ selected: isChosen, checked: isChosen }}
                  onPress={() => {
                    haptics.tap();
                    setReason(one);
                  }}
                  style={[styles.reason, isChosen && styles.chosen]}
                >
                  <Icon
                    name={isChosen ? 'radio-button-on' : 'radio-button-off'}
                    size={18}
                    color={isChosen ? hues.amber[500] : '#B9AFD0'}
                  />
                  <Text style={styles.reasonText}>{one}</Text>
                </Pressable>
              );
            })}
            <TextInput
              value={details}
              onChangeText={setDetails}
              multiline
              maxLength={MAX_DETAILS}
              accessibilityLabel="Optional additional details..."
              placeholder="Optional additional details..."
              placeholderTextColor={hues.lilac[800]}
              style={styles.details}
            />
          </SheetBody>
          <View style={styles.buttons}>
            <QuietButton title="Cancel" disabled={busy} onPress={onClose} />
            <QuietButton
              isDanger
              title={busy ? 'Submitting...' : 'Submit Report'}
              disabled={busy}
              onPress={submit}
            />
          </View>
        </View>
      </View>
    </SafeModal>
  );
}

/**
 * `flexShrink` lets the card give up height when the space is short, as React Native does not
 * shrink views by default. The title and the buttons are outside the SheetBody, so they are not
 * part of the form's content.
 */
const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 18,
    backgroundColor: 'rgba(8, 3, 22, 0.8)',
  },
  card: {
    width: '100%',
    maxWidth: 360,
    flexShrink: 1,
    gap: 8,
    padding: 18,
    borderRadius: 24,
    borderWidth: 1.5,
    borderColor: hues.amber[500],
    backgroundColor: '#24124A',
  },
  title: {
    fontFamily: fonts.displayExtraBold,
    fontSize: 21,
    lineHeight: 29,
    color: hues.white,
    textAlign: 'center',
  },
  line: { fontSize: 14, lineHeight: 20, color: '#D5CCEB', textAlign: 'center' },
  artist: { fontWeight: '800', color: hues.amber[400] },
  form: { gap: 8 },
  label: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: '#D5CCEB' },
  reason: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    minHeight: 42,
    paddingHorizontal: 12,
    paddingVertical: 7,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
  },
  chosen: { borderColor: hues.amber[500], backgroundColor: 'rgba(245, 158, 11, 0.14)' },
  reasonText: { flex: 1, fontSize: 14, lineHeight: 19, color: hues.white },
  details: {
    minHeight: 62,
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderRadius: 13,
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
    fontSize: 14,
    color: hues.white,
    textAlignVertical: 'top',
  },
  buttons: { flexDirection: 'row', gap: 10, marginTop: 4 },
});
