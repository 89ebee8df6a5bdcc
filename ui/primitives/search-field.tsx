import type { Ref } from 'react';
import {
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';
import { textSide } from '@/lib/platform/layout-direction';
import { Icon } from '../icon';
import { Pressable } from '../pressable';
import { colors } from '../theme';

interface SearchFieldProps extends Omit<TextInputProps, 'style'> {
  ref?: Ref<TextInput>;
  value: string;
  onChangeText: (text: string) => void;
  /** Called after the clear button has emptied the field. */
  onClear?: () => void;
  clearLabel?: string;
  /** Style of the frame. */
  style?: StyleProp<ViewStyle>;
}

/** The usual search field, with a button that clears it. */
export const SearchField = ({
  value,
  onChangeText,
  onClear,
  clearLabel = 'Clear search',
  style,
  ...input
}: SearchFieldProps) => (
  <View style={[styles.field, style]}>
    <Icon name="search" size={18} color={colors.text.quiet} />
    <TextInput
      accessibilityLabel={input.placeholder}
      placeholderTextColor={colors.text.faint}
      selectionColor={colors.accent.gold}
      autoCapitalize="none"
      autoCorrect={false}
      // Otherwise Android's keyboards offer passwords and addresses instead of words.
      autoComplete="off"
      returnKeyType="search"
      value={value}
      onChangeText={onChangeText}
      style={[styles.input, textSide]}
      {...input}
    />
    {value !== '' && (
      <Pressable
        accessibilityLabel={clearLabel}
        hitSlop={12}
        onPress={() => {
          onChangeText('');
          onClear?.();
        }}
      >
        <Icon name="close-circle" size={18} color={colors.text.quiet} />
      </Pressable>
    )}
  </View>
);

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 46,
    paddingHorizontal: 14,
    borderRadius: 23,
    borderWidth: 1,
    borderColor: colors.border.violet,
    backgroundColor: colors.surface.sunken,
  },
  input: { flex: 1, minWidth: 0, minHeight: 44, color: colors.text.bright, fontSize: 15 },
});
