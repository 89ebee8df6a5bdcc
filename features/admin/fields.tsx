// Input fields of the console.

import type { Ref } from 'react';
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

export interface FieldProps extends TextInputProps {
  label: string;
  /** Shows how the text will be understood. */
  hint?: string | null;
  onClear?: () => void;
  ref?: Ref<TextInput>;
}

/** A labelled input; several lines when `multiline`. */
export const Field = ({ label, hint, onClear, style, ...input }: FieldProps) => (
  <View style={styles.field}>
    <View style={styles.labelRow}>
      <Text style={styles.label}>{label}</Text>
      {onClear && !!input.value && (
        <Pressable accessibilityLabel={`Clear ${label}`} hitSlop={10} onPress={onClear}>
          <Text style={styles.clear}>Clear</Text>
        </Pressable>
      )}
    </View>
    <TextInput
      accessibilityLabel={label}
      placeholderTextColor="#7c7399"
      {...input}
      style={[styles.input, input.multiline && styles.tall, style]}
    />
    {hint ? <Text style={styles.hint}>{hint}</Text> : null}
  </View>
);

interface ChoiceProps {
  text: string;
  isChosen?: boolean;
  disabled?: boolean;
  /** "radio" selects one of several options, "button" adds or fills in something. */
  role?: 'button' | 'radio';
  onPress: () => void;
}

export const Choice = ({ text, isChosen = false, disabled, role = 'radio', onPress }: ChoiceProps) => (
  <Pressable
    accessibilityRole={role}
    accessibilityState={role === 'radio' ? { checked: isChosen, disabled } : { selected: isChosen, disabled }}
    disabled={disabled}
    hitSlop={4}
    onPress={onPress}
    style={[styles.choice, isChosen && styles.chosen]}
  >
    <Text style={[styles.choiceText, isChosen && styles.chosenText]}>{text}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  field: { gap: 6 },
  labelRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  label: { flexShrink: 1, color: '#e4dafa', fontSize: 13, lineHeight: 18, fontWeight: '700' },
  clear: { color: '#ff9d9d', fontSize: 12.5, lineHeight: 18, fontWeight: '700' },
  input: {
    minHeight: 44,
    paddingHorizontal: 12,
    paddingVertical: 9,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.14)',
    backgroundColor: 'rgba(8, 4, 20, 0.6)',
    color: hues.white,
    fontSize: 14,
  },
  tall: { minHeight: 78, textAlignVertical: 'top' },
  hint: { color: hues.lilac[700], fontSize: 11.5, lineHeight: 16, fontVariant: ['tabular-nums'] },
  choice: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 36,
    paddingHorizontal: 13,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(255, 255, 255, 0.07)',
  },
  chosen: { borderColor: colors.accent.gold, backgroundColor: 'rgba(255, 200, 77, 0.18)' },
  choiceText: { color: '#d4c9ea', fontSize: 12.5, lineHeight: 17, fontWeight: '700' },
  chosenText: { color: '#ffe1a0' },
});
