import { ScrollView, type ScrollViewProps, StyleSheet } from 'react-native';

/** The scrolling part of a sheet. It is as high as its content, but no higher than the sheet allows. */
export const SheetBody = ({ style, contentContainerStyle, ...props }: ScrollViewProps) => (
  <ScrollView
    nestedScrollEnabled
    keyboardShouldPersistTaps="handled"
    showsVerticalScrollIndicator={false}
    {...props}
    style={[styles.body, style]}
    contentContainerStyle={[styles.content, contentContainerStyle]}
  />
);

const styles = StyleSheet.create({
  body: { width: '100%', flexGrow: 0, flexShrink: 1, minHeight: 0 },
  content: { flexGrow: 0 },
});
