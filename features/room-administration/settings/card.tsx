/*
 * Provides the frame and the text field that the setting cards share, so that they look alike. The
 * frame puts its content between a header row and an optional note.
 */
import type { ReactNode } from 'react';
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { textSide } from '@/lib/platform/layout-direction';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

interface CardProps {
  title: string;
  icon?: ReactNode;
  /**
   * Ends up at the far edge of the header, because the title takes all the free width.
   */
  right?: ReactNode;
  /**
   * An empty string counts as no note.
   */
  note?: string;
  children?: ReactNode;
}

/** The card of one setting. */
export const Card = ({ title, icon, right, note, children }: CardProps) => (
  <View style={styles.card}>
    <View style={styles.head}>
      {icon}
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {right}
    </View>
    {children}
    {!!note && <Text style={styles.note}>{note}</Text>}
  </View>
);

/**
 * The colours come before the caller's props, so a caller can replace them. `style` is taken out
 * and applied last: it adds to the field's own look and wins where both set the same property.
 */
export const CardInput = ({ style, ...input }: TextInputProps) => (
  <TextInput
    placeholderTextColor="#80759f"
    selectionColor={colors.accent.gold}
    {...input}
    style={[styles.input, input.multiline && styles.tall, textSide, style]}
  />
);

const styles = StyleSheet.create({
  card: { gap: 10, padding: 14, borderRadius: 18, backgroundColor: 'rgba(255, 255, 255, 0.05)' },
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  title: { flex: 1, fontSize: 14.5, lineHeight: 21, fontWeight: '700', color: hues.white },
  note: { fontSize: 12.5, lineHeight: 18, color: hues.lilac[600] },
  input: {
    minHeight: 46,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    fontSize: 15,
    color: hues.white,
    backgroundColor: 'rgba(0, 0, 0, 0.25)',
  },
  tall: { minHeight: 78, textAlignVertical: 'top' },
});
