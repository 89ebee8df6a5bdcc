import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { fs, s, touchTarget } from './scale';
import { Text } from './text';
import { colors, radii, spacing, typography } from './theme';

interface TextFieldProps extends TextInputProps {
  label?: string;
  error?: string | null;
}

/** A text input with its label above and its error message below. */
export function TextField({ label, error, style, ...inputProps }: TextFieldProps) {
  return (
    <View style={styles.field}>
      {label ? <Text style={styles.label}>{label}</Text> : null}
      <TextInput
        accessibilityLabel={label}
        placeholderTextColor={colors.text.muted}
        selectionColor={colors.accent.gold}
        {...inputProps}
        style={[styles.input, error ? styles.inputWithError : null, style]}
      />
      {error ? (
        <Text accessibilityLiveRegion="polite" style={styles.error}>
          {error}
        </Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  field: { marginBottom: s(spacing.md) },
  label: {
    ...typography.caption,
    fontSize: fs(12),
    color: colors.text.secondary,
    marginBottom: s(spacing.xs),
  },
  input: {
    backgroundColor: colors.background.elevated,
    borderRadius: radii.md,
    minHeight: touchTarget(44),
    paddingHorizontal: s(spacing.md),
    paddingVertical: s(spacing.sm + 4),
    color: colors.text.primary,
    fontSize: fs(typography.body.fontSize),
    borderWidth: 1,
    borderColor: 'transparent',
  },
  inputWithError: { borderColor: colors.status.danger },
  error: { ...typography.caption, fontSize: fs(11), color: colors.status.danger, marginTop: s(spacing.xs) },
});
