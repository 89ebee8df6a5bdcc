/*
 * Asks for a reason and sends it as a report on the date. The text, the error and the sending
 * state live in the dialog; the outcome leaves it through two callbacks, one for closing and one
 * for a report that was accepted. A failed report keeps the dialog open with the text still in it,
 * so the user can send it again.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, TextInput, View } from 'react-native';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { getLocalizedErrorMessage } from '@/lib/api/server-error';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CenterModal } from '@/ui/sheets/center-modal';
import { PremiumCard } from '@/ui/sheets/premium-card';
import { SheetBody } from '@/ui/sheets/sheet-body';
import { Text } from '@/ui/text';
import { colors, fonts, hues } from '@/ui/theme';
import { reportBlindDate } from '../api';

interface ReportDialogProps {
  id: string;
  /**
   * Called when the user cancels or closes the dialog, but not after a successful report: then
   * only `onReported` is called, and its owner has to remove the dialog.
   */
  onClose: () => void;
  onReported: () => void;
}

/** Reports the partner. The date ends only if the report was sent. */
export function ReportDialog({ id, onClose, onReported }: ReportDialogProps) {
  const { t } = useTranslation();
  const [reason, setReason] = useState('');
  // `isSending` locks both buttons and the modal while the request runs.
  const { busy: isSending, run } = useOneAtATime();
  const [error, setError] = useState<string | null>(null);
  const submit = () =>
    run(async () => {
      // Otherwise the message of the previous attempt would stand there while the new one is
      // running.
      setError(null);
      // A reason of spaces only counts as none: '   ' is trimmed to '' and replaced, so the report
      // never goes out without a reason.
      const givenReason = reason.trim() || 'Inappropriate behavior';
      // The failure handler is the second argument of `then`, not a `catch` behind it. An error
      // thrown by `onReported` therefore isn't shown as a failed report, although the report was
      // sent.
      await reportBlindDate(id, givenReason).then(onReported, (failure) =>
        setError(getLocalizedErrorMessage(failure)),
      );
    });
  // Taps beside the card are ignored, so a stray one doesn't lose the written text. The buttons
  // stand outside `SheetBody`, apart from the form. The report button has its own label because
  // the spinner replaces its text during sending.
  return (
    <CenterModal visible ignoresBackdropTaps onClose={onClose} dismissible={!isSending} maxWidth={340}>
      <PremiumCard variant="purple" accentHighlight style={styles.frame}>
        <View style={styles.card}>
          <SheetBody contentContainerStyle={styles.form}>
            <View style={styles.sign}>
              <Icon name="shield" size={26} color="#ff7b7b" />
            </View>
            <Text accessibilityRole="header" style={styles.title}>
              {t('reportDateTitle')}
            </Text>
            <Text style={styles.text}>{t('reportDateDesc')}</Text>
            <TextInput
              multiline
              value={reason}
              onChangeText={setReason}
              placeholder={t('reasonPlaceholder')}
              placeholderTextColor={colors.text.faint}
              style={styles.input}
            />
            {error && <Text style={styles.error}>{error}</Text>}
          </SheetBody>
          <View style={styles.buttons}>
            <Pressable disabled={isSending} onPress={onClose} style={[styles.button, styles.cancel]}>
              <Text style={styles.buttonText}>{t('cancel')}</Text>
            </Pressable>
            <Pressable
              accessibilityLabel={t('submitReport')}
              disabled={isSending}
              onPress={submit}
              style={[styles.button, styles.report]}
            >
              {isSending ? (
                <ActivityIndicator size="small" color={hues.white} />
              ) : (
                <Text style={styles.buttonText}>{t('submitReport')}</Text>
              )}
            </Pressable>
          </View>
        </View>
      </PremiumCard>
    </CenterModal>
  );
}

/**
 * The round shapes use half their height as radius, 26 for 52 and 23 for 46; change both together.
 */
const styles = StyleSheet.create({
  frame: { width: '100%' },
  card: { flexShrink: 1, gap: 10, padding: 18 },
  form: { alignItems: 'center', gap: 10 },
  sign: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    backgroundColor: 'rgba(255, 77, 77, 0.16)',
  },
  title: {
    fontFamily: fonts.displayBold,
    fontSize: 19,
    lineHeight: 27,
    textAlign: 'center',
    color: hues.white,
  },
  text: { fontSize: 13, lineHeight: 19, textAlign: 'center', color: '#cbbde6' },
  input: {
    alignSelf: 'stretch',
    minHeight: 84,
    padding: 12,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
    fontSize: 15,
    textAlignVertical: 'top',
    color: hues.white,
  },
  error: { fontSize: 13, lineHeight: 18, textAlign: 'center', color: '#ff9a9a' },
  buttons: { flexDirection: 'row', alignSelf: 'stretch', gap: 10, marginTop: 4 },
  button: { flex: 1, height: 46, alignItems: 'center', justifyContent: 'center', borderRadius: 23 },
  cancel: { backgroundColor: 'rgba(255, 255, 255, 0.1)' },
  report: { backgroundColor: '#dc2645' },
  buttonText: { fontSize: 15, fontWeight: '800', color: hues.white },
});
