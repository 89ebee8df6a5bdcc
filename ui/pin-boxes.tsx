import { StyleSheet, TextInput, View } from 'react-native';
import { digitsOnly } from '@/lib/digits';
import { useKeyboardState } from '@/lib/platform/keyboard';
import { useFirstField } from './first-field';
import { leftToRight } from './identity/left-to-right';
import { Pressable } from './pressable';
import { colors, tint, ZefaTokens } from './theme';

export const PIN_LENGTH = 4;

interface PinBoxesProps {
  value: string;
  onChange: (digits: string) => void;
  onSubmit?: () => void;
  autoFocus?: boolean;
  error?: boolean;
}

/** Four boxes that fill with dots as the digits of a PIN are typed. */
export function PinBoxes({ value, onChange, onSubmit, autoFocus = true, error = false }: PinBoxesProps) {
  const field = useFirstField(autoFocus);
  const isTyping = useKeyboardState((state) => state.isVisible);
  const openKeyboard = () => {
    // After the back button has closed the keyboard, the field still has the focus, and would ignore `focus()`.
    if (!isTyping) field.current?.blur();
    field.current?.focus();
  };

  const next = Math.min(value.length, PIN_LENGTH - 1);
  return (
    <Pressable isPlain accessible={false} onPress={openKeyboard} style={[styles.row, leftToRight]}>
      {Array.from({ length: PIN_LENGTH }, (_, index) => (
        <View key={index} style={[styles.box, index === next && styles.next, error && styles.wrong]}>
          {index < value.length && <View style={styles.dot} />}
        </View>
      ))}
      <TextInput
        ref={field}
        accessibilityLabel="4-digit PIN"
        value={value}
        onChangeText={(text) => onChange(digitsOnly(text, PIN_LENGTH))}
        onSubmitEditing={onSubmit}
        keyboardType="number-pad"
        inputMode="numeric"
        submitBehavior="submit"
        caretHidden
        style={styles.field}
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  box: {
    width: 50,
    height: 58,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: colors.border.plain,
    backgroundColor: colors.surface.scrim,
  },
  next: { borderColor: ZefaTokens.colors.gold, boxShadow: `0px 0px 12px ${tint(colors.accent.gold, 0.35)}` },
  wrong: { borderColor: ZefaTokens.colors.error },
  dot: {
    width: 14,
    height: 14,
    borderRadius: 7,
    backgroundColor: ZefaTokens.colors.gold,
    boxShadow: `0px 0px 10px ${tint(colors.accent.gold, 0.7)}`,
  },
  // As high as the boxes, because scroll views make only the focused field visible.
  field: { position: 'absolute', top: 0, bottom: 0, width: 1, opacity: 0 },
});
