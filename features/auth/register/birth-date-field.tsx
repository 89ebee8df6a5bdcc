import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { tick } from '@/lib/platform/haptics';
import { Icon } from '@/ui/icon';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';
import { sized } from '../form/auth-size';

interface Props {
  /** "YYYY-MM-DD", or "" */
  date: string;
  onPress: () => void;
}

/** Looks like the text fields around it, and opens the picker. */
export function BirthDateField({ date, onPress }: Props) {
  const { t } = useTranslation('auth');
  return (
    <View style={styles.field}>
      <Text style={styles.label}>{t('dateOfBirth')}</Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Select Date of Birth"
        accessibilityValue={{ text: date }}
        onPress={() => {
          tick();
          onPress();
        }}
        style={({ pressed }) => [styles.box, date !== '' && styles.boxSet, pressed && styles.pressed]}
      >
        <Icon
          name="calendar-outline"
          size={20}
          color={date ? colors.accent.gold : ZefaTokens.colors.textMuted}
        />
        <Text style={[styles.date, !date && styles.placeholder]}>{date || t('selectDateOfBirth')}</Text>
        <Icon name="chevron-down" size={18} color={ZefaTokens.colors.textSecondary} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  field: { marginBottom: sized(10, 14) },
  label: {
    marginBottom: sized(4, 6),
    fontSize: 13,
    fontWeight: '600',
    color: ZefaTokens.colors.textSecondary,
  },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: sized(44, 50),
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: ZefaTokens.colors.borderGlass,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  boxSet: { borderColor: 'rgba(255, 200, 77, 0.4)' },
  pressed: { backgroundColor: 'rgba(255, 255, 255, 0.12)' },
  date: { flex: 1, fontSize: 15, color: colors.text.primary, fontVariant: ['tabular-nums'] },
  placeholder: { color: '#8D86A8' },
});
