/*
 * Puts a search field in a padded row with optional children after it; the field's style is set
 * last, so one passed in is ignored.
 */
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { SearchField } from '@/ui/primitives/search-field';

export const SearchBar = ({
  children,
  ...field
}: ComponentProps<typeof SearchField> & { children?: ReactNode }) => (
  <View style={styles.row}>
    <SearchField {...field} style={styles.field} />
    {children}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 16, paddingVertical: 12 },
  field: { flex: 1 },
});
