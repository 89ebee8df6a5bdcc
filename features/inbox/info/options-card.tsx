import { StyleSheet } from 'react-native';
import { Pressable } from '@/ui/pressable';
import { CenterModal } from '@/ui/sheets/center-modal';
import { Text } from '@/ui/text';
import { colors, fonts, type HexColor } from '@/ui/theme';

export interface Option {
  label: string;
  color?: HexColor;
  onPress: () => void;
}

interface OptionsCardProps {
  title: string;
  options: Option[];
  onClose: () => void;
}

/** A few options in a card above the sheet. */
export const OptionsCard = ({ title, options, onClose }: OptionsCardProps) => (
  <CenterModal visible onClose={onClose} maxWidth={320} contentStyle={styles.card}>
    <Text accessibilityRole="header" numberOfLines={2} style={styles.title}>
      {title}
    </Text>
    {[...options, { label: 'Cancel', color: colors.text.quiet, onPress: onClose }].map(
      ({ label, color, onPress }) => (
        <Pressable
          key={label}
          onPress={onPress}
          style={({ pressed }) => [styles.option, pressed && styles.pressed]}
        >
          <Text style={[styles.label, !!color && { color }]}>{label}</Text>
        </Pressable>
      ),
    )}
  </CenterModal>
);

const styles = StyleSheet.create({
  card: {
    paddingTop: 18,
    paddingBottom: 8,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: colors.border.violet,
    backgroundColor: colors.background.elevated,
  },
  title: {
    alignSelf: 'stretch',
    paddingHorizontal: 20,
    paddingBottom: 8,
    fontFamily: fonts.displayBold,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
    color: colors.text.bright,
  },
  option: {
    alignSelf: 'stretch',
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border.plain,
  },
  pressed: { backgroundColor: colors.surface.soft },
  label: { fontSize: 15.5, lineHeight: 22, fontWeight: '600', color: colors.text.bright },
});
