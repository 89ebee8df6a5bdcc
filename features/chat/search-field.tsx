import { StyleSheet, TextInput, View } from 'react-native';
import { textSide } from '@/lib/platform/layout-direction';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { colors } from '@/ui/theme';
import { chatDarkTheme, chatRadii } from './chat-theme';

interface SearchFieldProps {
  placeholder: string;
  /** Label for screen readers, instead of the placeholder. */
  label?: string;
  value: string;
  onChange: (value: string) => void;
  autoFocus?: boolean;
}

export const SearchField = ({
  placeholder,
  label = placeholder,
  value,
  onChange,
  autoFocus,
}: SearchFieldProps) => (
  <View style={styles.field}>
    <Icon name="search" size={18} color={chatDarkTheme.textMuted} />
    <TextInput
      autoFocus={autoFocus}
      accessibilityLabel={label}
      placeholder={placeholder}
      placeholderTextColor={chatDarkTheme.inputPlaceholder}
      selectionColor={colors.accent.gold}
      autoCapitalize="none"
      autoCorrect={false}
      returnKeyType="search"
      value={value}
      onChangeText={onChange}
      style={[styles.input, textSide]}
    />
    {value !== '' && (
      <Pressable accessibilityLabel="Clear" hitSlop={10} onPress={() => onChange('')}>
        <Icon name="close" size={16} color={chatDarkTheme.textSecondary} />
      </Pressable>
    )}
  </View>
);

const styles = StyleSheet.create({
  field: {
    flexGrow: 1,
    flexShrink: 1,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: chatRadii.input,
    borderWidth: 1,
    borderColor: chatDarkTheme.inputBorder,
    backgroundColor: chatDarkTheme.inputBackground,
  },
  input: { flex: 1, minWidth: 0, fontSize: 15, color: chatDarkTheme.inputText },
});
