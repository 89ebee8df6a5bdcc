/*
 * Draws a text input with an icon in a rounded box, beneath its label.
 */
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import { Icon, type IconName } from '@/ui/icon';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';

interface Props extends TextInputProps {
  label: string;
  icon: IconName;
}

/**
 * The order of the props matters. Those of the caller follow the defaults and can replace them,
 * for instance the placeholder colour, but `style` comes last, so a style from the caller has no
 * effect. `editable` is taken out of the rest because it also fades the box.
 */
export const LabelledField = ({ label, icon, editable = true, ...input }: Props) => (
  <View>
    <Text style={styles.label}>{label}</Text>
    <View style={[styles.box, !editable && styles.locked]}>
      <Icon name={icon} size={20} color={colors.accent.gold} />
      <TextInput
        accessibilityLabel={label}
        placeholderTextColor="#8D86A8"
        selectionColor={colors.accent.gold}
        editable={editable}
        {...input}
        style={styles.input}
      />
    </View>
  </View>
);

/**
 * The input fills the height of the box, so a tap above or below the text still lands on it.
 */
const styles = StyleSheet.create({
  label: { marginBottom: 6, fontSize: 13, fontWeight: '600', color: ZefaTokens.colors.textSecondary },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 50,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGlass,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  locked: { opacity: 0.55 },
  input: { flex: 1, minWidth: 0, height: '100%', padding: 0, fontSize: 15, color: colors.text.primary },
});
