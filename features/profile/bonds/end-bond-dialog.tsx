/*
 * Asks the user to confirm an action on a bond, in a centred card with two buttons. The parent
 * owns the state: it supplies the wording, mounts the dialog to show it, unmounts it to hide it,
 * and sets isBusy while the request that onConfirm started is running. Taps are reported through
 * onConfirm and onClose; the dialog sends no request itself.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { SafeModal } from '@/ui/safe-modal';
import { Text } from '@/ui/text';
import { colors, fonts, tint } from '@/ui/theme';

interface EndBondDialogProps {
  title: string;
  text: string;
  /**
   * Serves as both the red button's text and its accessibility label, so screen readers still get
   * a name when the spinner replaces the text.
   */
  action: string;
  /**
   * Disables both buttons, so a second tap can't confirm twice, and swaps the action text for a
   * spinner.
   */
  isBusy: boolean;
  /** Keeps the dialog open until the response has arrived. */
  staysWhileBusy?: boolean;
  onConfirm: () => void;
  onClose: () => void;
}

/**
 * SafeModal gets mustNotDismiss only while staysWhileBusy and isBusy are both true. With isBusy
 * alone it stays false: the buttons are locked, but a system request to close, such as Android's
 * back button, isn't held back.
 */
export const EndBondDialog = (props: EndBondDialogProps) => {
  const { title, text, action, isBusy, staysWhileBusy, onConfirm, onClose } = props;
  return (
    <SafeModal
      visible
      transparent
      statusBarTranslucent
      animationType="fade"
      mustNotDismiss={!!staysWhileBusy && isBusy}
      onRequestClose={onClose}
    >
      <View style={styles.screen}>
        <View style={styles.card} accessibilityViewIsModal>
          <View style={styles.disc}>
            <Icon name="heart-dislike" size={28} color={colors.status.dangerText} />
          </View>
          <Text accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          <Text style={styles.text}>{text}</Text>
          <View style={styles.buttons}>
            <Pressable disabled={isBusy} onPress={onClose} style={styles.button}>
              <Text style={styles.buttonText}>Cancel</Text>
            </Pressable>
            <Pressable
              accessibilityLabel={action}
              disabled={isBusy}
              onPress={onConfirm}
              style={[styles.button, styles.red]}
            >
              {isBusy ? (
                <ActivityIndicator size="small" color={colors.text.bright} />
              ) : (
                <Text numberOfLines={1} style={styles.buttonText}>
                  {action}
                </Text>
              )}
            </Pressable>
          </View>
        </View>
      </View>
    </SafeModal>
  );
};

/**
 * The two buttons share the row equally through flex: 1, so a long action text is cut to one line
 * instead of squeezing Cancel.
 */
const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 24,
    backgroundColor: colors.surface.backdrop,
  },
  card: {
    width: '100%',
    maxWidth: 350,
    alignItems: 'center',
    gap: 12,
    padding: 20,
    borderRadius: 26,
    borderWidth: 1,
    borderColor: tint(colors.status.danger, 0.45),
    backgroundColor: colors.surface.sheet,
  },
  disc: {
    width: 58,
    height: 58,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 29,
    backgroundColor: tint(colors.status.danger, 0.15),
  },
  title: {
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 29,
    textAlign: 'center',
    color: colors.text.bright,
  },
  text: { fontSize: 14, lineHeight: 21, textAlign: 'center', color: colors.text.soft },
  buttons: { alignSelf: 'stretch', flexDirection: 'row', gap: 12, marginTop: 4 },
  button: {
    flex: 1,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 23,
    backgroundColor: colors.surface.strong,
  },
  red: { backgroundColor: colors.status.dangerFill },
  buttonText: { fontSize: 15, lineHeight: 22, fontWeight: '800', color: colors.text.bright },
});
