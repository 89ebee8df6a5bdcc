/*
 * Asks for a PIN in a centered dialog. The parent owns the PIN, the error and the busy flag, while
 * this component reports typing, confirming and cancelling. The boxes and the button submit
 * through the same check, so `onConfirm` isn't called with a PIN of the wrong length or while an
 * earlier one is being checked.
 */
import { StyleSheet, View } from 'react-native';
import { ZefaGoldButton } from '@/ui/gold-button';
import { PIN_LENGTH, PinBoxes } from '@/ui/pin-boxes';
import { Pressable } from '@/ui/pressable';
import { CenterModal } from '@/ui/sheets/center-modal';
import { SheetBody } from '@/ui/sheets/sheet-body';
import { Text } from '@/ui/text';
import { colors, fonts, tint, ZefaTokens } from '@/ui/theme';

interface PinEntryModalProps {
  visible: boolean;
  title: string;
  subtitle?: string;
  confirmLabel?: string;
  /**
   * No copy is kept here, so the parent must store what `onChangePin` reports and pass it back.
   */
  pin: string;
  onChangePin: (pin: string) => void;
  onConfirm: () => void;
  onCancel: () => void;
  /**
   * True while the PIN is being checked. It blocks confirming and disables the Cancel button.
   */
  busy?: boolean;
  /**
   * Null, undefined and an empty text all mean that there is no error.
   */
  error?: string | null;
}

export function PinEntryModal({
  visible,
  title,
  subtitle,
  confirmLabel = 'OK',
  pin,
  onChangePin,
  onConfirm,
  onCancel,
  busy = false,
  error,
}: PinEntryModalProps) {
  // Unmounts the dialog instead of hiding it, so component state inside it starts afresh the next
  // time. This is why `CenterModal` gets a constant `visible` below.
  if (!visible) return null;
  // Checks the length but not the characters. With a length of 4, "123" is held back, and "1234"
  // goes through unless the dialog is busy.
  const canConfirm = pin.length === PIN_LENGTH && !busy;
  // The condition is tested here as well as on the button, because `PinBoxes` submits through its
  // own callback, which the button's disabled state doesn't cover.
  const submit = () => {
    if (canConfirm) onConfirm();
  };
  // While busy, the button gets `loading` and not `disabled`, and `submit` ignores a press.
  // `onClose` is wired to `onCancel` without a busy check, so the parent must be ready for a
  // cancel during a running check. The error text stays mounted when empty, so the live region
  // already exists when a message arrives.
  return (
    <CenterModal visible onClose={onCancel} maxWidth={340} backdropColor="rgba(0, 0, 0, 0.7)">
      <View style={styles.card}>
        <SheetBody contentContainerStyle={styles.form}>
          <View style={styles.halo}>
            <Text style={styles.lock}>🔒</Text>
          </View>
          <Text accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
          <PinBoxes value={pin} onChange={onChangePin} onSubmit={submit} error={!!error} />
          <Text accessibilityLiveRegion="polite" style={styles.error}>
            {error}
          </Text>
        </SheetBody>
        <View style={styles.buttons}>
          <Pressable disabled={busy} onPress={onCancel} style={styles.cancel}>
            <Text style={styles.cancelText}>Cancel</Text>
          </Pressable>
          <ZefaGoldButton
            title={confirmLabel}
            onPress={submit}
            disabled={!canConfirm && !busy}
            loading={busy}
            style={styles.confirm}
          />
        </View>
      </View>
    </CenterModal>
  );
}

/**
 * `cancel` and `confirm` both take `flex: 1`, so they share the width equally whatever
 * `confirmLabel` says. The halo's radius is half its side, so a new size needs a new radius to
 * remain a circle.
 */
const styles = StyleSheet.create({
  card: {
    width: '100%',
    flexShrink: 1,
    padding: 22,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: colors.border.lilac,
    backgroundColor: colors.surface.sheet,
    boxShadow: `0px 18px 48px rgba(0, 0, 0, 0.55), 0px 0px 40px ${tint(colors.accent.purple, 0.25)}`,
  },
  form: { alignItems: 'center' },
  halo: {
    width: 60,
    height: 60,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 30,
    borderWidth: 1,
    borderColor: colors.border.gold,
    backgroundColor: colors.surface.gold,
  },
  lock: { fontSize: 26, lineHeight: 34 },
  title: {
    marginTop: 12,
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 28,
    color: colors.text.primary,
    textAlign: 'center',
  },
  subtitle: {
    marginTop: 2,
    marginBottom: 18,
    fontSize: 14,
    lineHeight: 20,
    color: colors.text.secondary,
    textAlign: 'center',
  },
  // Keeps its height while empty, so that nothing moves when an error appears.
  error: {
    minHeight: 20,
    marginTop: 10,
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '600',
    color: colors.status.dangerText,
    textAlign: 'center',
  },
  buttons: { flexDirection: 'row', alignSelf: 'stretch', gap: 12, marginTop: 10 },
  cancel: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: ZefaTokens.radii.full,
    borderWidth: 1,
    borderColor: colors.border.plain,
    backgroundColor: colors.surface.faint,
  },
  cancelText: { fontSize: 15, fontWeight: '700', color: colors.text.primary },
  confirm: { flex: 1 },
});
