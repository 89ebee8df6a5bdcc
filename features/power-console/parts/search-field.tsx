/*
 * Draws a search box whose text belongs to the caller: typing and the clear button both report
 * through onChangeText, and the button appears only while there is text.
 */
import { Pressable, StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { Icon } from '@/ui/icon';

interface SearchFieldProps extends TextInputProps {
  label: string;
  value: string;
  onChangeText: (text: string) => void;
}

/**
 * The remaining props are spread after the defaults, so a caller can override autoCapitalize or
 * the placeholder colour. A style passed this way replaces styles.input as a whole and is not
 * merged with it.
 */
export const SearchField = ({ label, value, onChangeText, ...input }: SearchFieldProps) => (
  <View style={styles.field}>
    <Icon name="search" size={17} color="#8f82ad" />
    <TextInput
      accessibilityLabel={label}
      placeholderTextColor="#7c7399"
      value={value}
      onChangeText={onChangeText}
      autoCapitalize="none"
      autoCorrect={false}
      style={styles.input}
      {...input}
    />
    {value !== '' && (
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Clear"
        hitSlop={10}
        onPress={() => onChangeText('')}
      >
        <Icon name="close-circle" size={18} color="#8f82ad" />
      </Pressable>
    )}
  </View>
);

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(8, 4, 20, 0.6)',
  },
  input: { flex: 1, minWidth: 0, minHeight: 42, color: '#ffffff', fontSize: 13.5 },
});
