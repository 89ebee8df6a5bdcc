import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { tick } from '@/lib/platform/haptics';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { Text } from '@/ui/text';
import { colors, ZefaTokens } from '@/ui/theme';
import { fieldStyles } from '../form/field-styles';

interface Props {
  /** "YYYY-MM-DD", or "" */
  date: string;
  onPress: () => void;
}

/** Looks like a text field, and opens the date picker. */
export function BirthDateField({ date, onPress }: Props) {
  const { t } = useTranslation('auth');
  return (
    <View style={fieldStyles.field}>
      <Text style={fieldStyles.label}>{`${t('dateOfBirth')} (18+)`}</Text>
      <Pressable
        accessibilityLabel="Select Date of Birth"
        accessibilityValue={{ text: date }}
        onPress={() => {
          tick();
          onPress();
        }}
        style={({ pressed }) => [
          fieldStyles.box,
          styles.box,
          date !== '' && styles.boxSet,
          pressed && styles.pressed,
        ]}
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
  box: { gap: 10, paddingHorizontal: 14 },
  boxSet: { borderColor: 'rgba(255, 200, 77, 0.4)' },
  pressed: { backgroundColor: 'rgba(255, 255, 255, 0.12)' },
  date: { flex: 1, fontSize: 15, color: colors.text.primary, fontVariant: ['tabular-nums'] },
  placeholder: { color: '#8D86A8' },
});
