// The dialog for bans, mutes and ban requests, with duration and reason.

import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, TextInput, View } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { CenterModal } from '@/ui/sheets/center-modal';
import { SheetBody } from '@/ui/sheets/sheet-body';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import {
  BAN_DURATION_OPTIONS,
  type BanDuration,
  MUTE_DURATION_OPTIONS,
  type MuteDuration,
} from '../durations';

/**
 * Picks the colours, durations, hint and wording below. A request asks an admin for a ban, so it
 * offers the ban durations.
 */
export type Sanction = 'ban' | 'mute' | 'request';

/**
 * Owned by the caller. The dialog doesn't change it in place: each edit sends a full copy through
 * onChange, with the other field carried over.
 */
export interface SanctionForm {
  /** The label of the selected duration. */
  duration: string;
  reason: string;
}

const COLORS: Record<Sanction, string> = {
  ban: hues.red[500],
  mute: hues.yellow[400],
  request: hues.amber[500],
};
const DURATIONS = {
  ban: BAN_DURATION_OPTIONS,
  mute: MUTE_DURATION_OPTIONS,
  request: BAN_DURATION_OPTIONS,
};
const HINTS: Record<Sanction, string> = {
  ban: 'Reason for ban',
  mute: 'Reason for mute',
  request: 'Reason for ban request (required)',
};

interface SanctionDialogProps {
  sanction: Sanction;
  form: SanctionForm;
  isBusy: boolean;
  onChange: (form: SanctionForm) => void;
  /**
   * Receives the whole option, not just its label. The intersection type says that the value fits
   * both as a ban and as a mute duration, so one callback serves all three sanctions. The reason
   * comes as typed, with any spaces at the ends.
   */
  onConfirm: (duration: BanDuration & MuteDuration, reason: string) => void;
  onClose: () => void;
}

/**
 * Keeps no state of its own and passes `visible` as a constant, so the caller opens it by mounting
 * it and closes it by unmounting it. Confirming only calls onConfirm; the dialog stays until the
 * caller takes it away.
 */
export function SanctionDialog({
  sanction,
  form,
  isBusy,
  onChange,
  onConfirm,
  onClose,
}: SanctionDialogProps) {
  // The first namespace is the default, so plain keys come from moderation, and 'common:cancel'
  // has to name the other one.
  const { t } = useTranslation(['moderation', 'common']);
  const isRequest = sanction === 'request';
  // `trim`, because the translations of "Mute User" begin with a space.
  const title = {
    ban: `🚫 ${t('banUser')}`,
    mute: `🔇 ${t('MuteUser').trim()}`,
    request: '🛡️ Request User Ban',
  }[sanction];
  const confirm = {
    ban: t('applyBan'),
    mute: t('applyMute'),
    request: 'Submit Request',
  }[sanction];
  // Only a request can turn the button off: it needs a reason that isn't blank, so three spaces
  // count as none, and it waits while isBusy. A ban or a mute goes through with an empty reason.
  const isDisabled = isRequest && (isBusy || !form.reason.trim());
  // These include the durations of mutes.
  const chosen = BAN_DURATION_OPTIONS.find(({ label }) => label === form.duration);
  // When form.duration matches no label in the ban options, `chosen` is undefined and confirming
  // does nothing, so the caller has to start the form with one of those labels. While isBusy, the
  // spinner replaces the text of a request but stands next to it for a ban or a mute.
  return (
    <CenterModal visible onClose={onClose} maxWidth={420}>
      <View style={styles.card}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <SheetBody contentContainerStyle={styles.form}>
          <Text style={styles.subtitle}>
            {isRequest
              ? 'Select duration and provide a clear reason for Admin review:'
              : t('selectDurationAndSpecifyReason')}
          </Text>
          <View style={styles.chips}>
            {DURATIONS[sanction].map(({ label }) => {
              // Selection goes by label, which is also the React key, so labels must be unique
              // within a list. The chosen chip takes the sanction's colour: white text on the red
              // of a ban, dark brown on yellow and amber.
              const isChosen = label === form.duration;
              return (
                <Pressable
                  key={label}
                  accessibilityRole="radio"
                  accessibilityState={{ checked: isChosen }}
                  onPress={() => onChange({ ...form, duration: label })}
                  style={[
                    styles.chip,
                    isChosen && { backgroundColor: COLORS[sanction], borderColor: COLORS[sanction] },
                  ]}
                >
                  <Text
                    style={[
                      styles.chipText,
                      isChosen && (sanction === 'ban' ? styles.onDark : styles.onBright),
                    ]}
                  >
                    {label}
                  </Text>
                </Pressable>
              );
            })}
          </View>
          <TextInput
            accessibilityLabel={HINTS[sanction]}
            placeholder={HINTS[sanction]}
            placeholderTextColor="#7c7399"
            value={form.reason}
            onChangeText={(reason) => onChange({ ...form, reason })}
            multiline={isRequest}
            style={[styles.field, isRequest && styles.tall]}
          />
        </SheetBody>
        <View style={styles.buttons}>
          <Pressable onPress={onClose} style={[styles.button, styles.cancel]}>
            <Text style={styles.cancelText}>{t('common:cancel')}</Text>
          </Pressable>
          <Pressable
            disabled={isDisabled}
            onPress={() => chosen && onConfirm(chosen, form.reason)}
            style={[styles.button, { backgroundColor: COLORS[sanction] }]}
          >
            {isBusy && (
              <ActivityIndicator size="small" color={sanction === 'ban' ? hues.white : hues.brown[900]} />
            )}
            {!(isBusy && isRequest) && (
              <Text style={[styles.confirmText, sanction === 'ban' && styles.onDark]}>{confirm}</Text>
            )}
          </Pressable>
        </View>
      </View>
    </CenterModal>
  );
}

/**
 * onDark and onBright only set a colour, so they must come after chipText or confirmText in a
 * style array to win. confirmText is brown by default, which suits yellow and amber, and a ban
 * swaps it for white. `tall` gives a request's multiline reason more room, and textAlignVertical
 * starts its text at the top on Android.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    flexShrink: 1,
    gap: 12,
    padding: 18,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: '#1a1430',
  },
  title: { color: hues.white, fontSize: 18, lineHeight: 25, fontWeight: '800' },
  subtitle: { color: '#b3a8cc', fontSize: 13, lineHeight: 18 },
  form: { gap: 12 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 7 },
  chip: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 11,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(255, 255, 255, 0.05)',
  },
  chipText: { color: hues.lilac[200], fontSize: 13, lineHeight: 18, fontWeight: '700' },
  onDark: { color: hues.white },
  onBright: { color: hues.brown[900] },
  field: {
    minHeight: 46,
    paddingHorizontal: 13,
    paddingVertical: 10,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(8, 4, 20, 0.6)',
    color: hues.white,
    fontSize: 14,
  },
  tall: { minHeight: 76, textAlignVertical: 'top' },
  buttons: { flexDirection: 'row', gap: 10 },
  button: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 46,
    borderRadius: 14,
  },
  cancel: { backgroundColor: 'rgba(255, 255, 255, 0.09)' },
  cancelText: { color: hues.lilac[100], fontSize: 14, lineHeight: 20, fontWeight: '700' },
  confirmText: { color: hues.brown[900], fontSize: 14, lineHeight: 20, fontWeight: '800' },
});
