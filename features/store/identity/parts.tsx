// Parts that the three editors share.
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, TextInput, View } from 'react-native';
import { gradient } from '@/ui/identity/gradient';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

interface EditorProps {
  preview: ReactNode;
  children: ReactNode;
}

export const Editor = ({ preview, children }: EditorProps) => (
  <ScrollView
    keyboardShouldPersistTaps="handled"
    showsVerticalScrollIndicator={false}
    style={styles.scroll}
    contentContainerStyle={styles.column}
  >
    <View style={[styles.preview, light]}>
      <Text style={styles.live}>LIVE PREVIEW</Text>
      {preview}
    </View>
    {children}
  </ScrollView>
);

export const Heading = ({ text, note }: { text: string; note?: string }) => (
  <View style={styles.heading}>
    <Text style={styles.headingText}>{text}</Text>
    {!!note && <Text style={styles.note}>{note}</Text>}
  </View>
);

interface FieldProps {
  label: string;
  value: string;
  maxLength: number;
  placeholder: string;
  onChange: (text: string) => void;
}

export const Field = ({ label, value, maxLength, placeholder, onChange }: FieldProps) => (
  <View style={styles.field}>
    <Heading text={label} note={`${value.length}/${maxLength}`} />
    <TextInput
      accessibilityLabel={label}
      value={value}
      onChangeText={onChange}
      placeholder={placeholder}
      placeholderTextColor={colors.text.muted}
      selectionColor={colors.accent.gold}
      style={styles.input}
    />
  </View>
);

interface ChipProps {
  label: string;
  isChosen: boolean;
  isLocked?: boolean;
  onPress: () => void;
  accessibilityLabel?: string;
  children?: ReactNode;
}

export const Chip = ({ label, isChosen, isLocked, onPress, accessibilityLabel, children }: ChipProps) => (
  <Pressable
    accessibilityRole="radio"
    accessibilityLabel={accessibilityLabel}
    accessibilityState={{ checked: isChosen, disabled: isLocked }}
    disabled={isLocked}
    onPress={onPress}
    style={[styles.chip, isChosen && styles.chosen]}
  >
    {children}
    <Text style={[styles.chipText, isChosen && styles.chosenText]}>{label}</Text>
  </Pressable>
);

export const Chips = ({ children }: { children: ReactNode }) => <View style={styles.chips}>{children}</View>;

const light = gradient(
  'radial-gradient(ellipse 70% 80% at 50% 50%, rgba(200, 110, 255, 0.4), rgba(200, 110, 255, 0))',
);

const styles = StyleSheet.create({
  scroll: { flexGrow: 0, flexShrink: 1 },
  column: { gap: 14, paddingHorizontal: 16, paddingTop: 4, paddingBottom: 18 },
  preview: {
    minHeight: 168,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 14,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.3)',
    backgroundColor: 'rgba(0, 0, 0, 0.28)',
    overflow: 'hidden',
  },
  live: { fontSize: 10, fontWeight: '800', letterSpacing: 1.5, color: hues.lilac[600] },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  headingText: { flexShrink: 1, fontSize: 13, fontWeight: '800', color: hues.white },
  note: { fontSize: 12, fontWeight: '700', color: '#ffb86b' },
  field: { gap: 7 },
  input: {
    minHeight: 48,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 200, 77, 0.4)',
    fontSize: 16,
    fontWeight: '700',
    color: hues.white,
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  chip: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    paddingHorizontal: 12,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  chosen: { borderColor: colors.accent.gold, backgroundColor: 'rgba(255, 200, 77, 0.16)' },
  chipText: { fontSize: 12, fontWeight: '700', color: hues.lilac[200] },
  chosenText: { color: hues.white },
});
