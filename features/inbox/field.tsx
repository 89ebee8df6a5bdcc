import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { chatDarkTheme } from '@/features/chat/chat-theme';
import { textSide } from '@/lib/platform/layout-direction';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

export const Field = ({ label, ...input }: TextInputProps & { label: string }) => (
  <>
    <Text style={styles.label}>{label}</Text>
    <TextInput
      accessibilityLabel={label}
      placeholderTextColor={chatDarkTheme.inputPlaceholder}
      selectionColor={colors.accent.gold}
      {...input}
      style={[styles.input, input.multiline && styles.tall, textSide]}
    />
  </>
);

const styles = StyleSheet.create({
  label: { marginTop: 6, fontSize: 13, lineHeight: 18, fontWeight: '700', color: colors.text.soft },
  input: {
    minHeight: 46,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: chatDarkTheme.inputBorder,
    fontSize: 15,
    color: chatDarkTheme.inputText,
    backgroundColor: chatDarkTheme.inputBackground,
  },
  tall: { minHeight: 72, textAlignVertical: 'top' },
});
