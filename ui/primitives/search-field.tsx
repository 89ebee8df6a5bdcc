import {
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';
import { Icon } from '../icon';
import { Pressable } from '../pressable';
import { colors } from '../theme';

interface SearchFieldProps extends Omit<TextInputProps, 'style'> {
  value: string;
  onChangeText: (text: string) => void;
  /** Style of the frame. */
  style?: StyleProp<ViewStyle>;
}

/** A search field, with a button that clears it. */
export const SearchField = ({ value, onChangeText, style, ...input }: SearchFieldProps) => (
  <View style={[styles.field, style]}>
    <Icon name="search" size={18} color={colors.text.quiet} />
    <TextInput
      accessibilityLabel={input.placeholder}
      placeholderTextColor={colors.text.faint}
      selectionColor={colors.accent.gold}
      autoCapitalize="none"
      autoCorrect={false}
      value={value}
      onChangeText={onChangeText}
      style={styles.input}
      {...input}
    />
    {value !== '' && (
      <Pressable accessibilityLabel="Clear search" hitSlop={12} onPress={() => onChangeText('')}>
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
    minHeight: 44,
    paddingHorizontal: 14,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: colors.border.plain,
    backgroundColor: colors.surface.sunken,
  },
  input: { flex: 1, minWidth: 0, minHeight: 42, color: colors.text.bright, fontSize: 14 },
});
