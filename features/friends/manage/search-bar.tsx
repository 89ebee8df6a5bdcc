import type { ReactNode } from 'react';
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { colors } from '@/ui/theme';

export const SearchBar = ({ children, ...input }: TextInputProps & { children?: ReactNode }) => (
  <View style={styles.row}>
    <View style={styles.field}>
      <Icon name="search" size={17} color={colors.text.quiet} />
      <TextInput
        accessibilityLabel={input.placeholder}
        placeholderTextColor={colors.text.faint}
        autoCapitalize="none"
        autoCorrect={false}
        {...input}
        style={styles.input}
      />
    </View>
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 16, paddingVertical: 12 },
  field: {
    flex: 1,
    minWidth: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 23,
    borderWidth: 1,
    borderColor: colors.border.plain,
    backgroundColor: 'rgba(0, 0, 0, 0.25)',
  },
  input: { flex: 1, minWidth: 0, height: 44, fontSize: 15, color: colors.text.bright },
});
