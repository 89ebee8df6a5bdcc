import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, StyleSheet } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { Text } from '@/ui/text';
import { colors, hues, spacing } from '@/ui/theme';
import { EVENT_TYPES } from '../api';

interface TypeFiltersProps {
  /** Empty for all types. */
  type: string;
  onType: (type: string) => void;
}

export function TypeFilters({ type, onType }: TypeFiltersProps) {
  const { t } = useTranslation('events');
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.scroll}
      contentContainerStyle={styles.row}
    >
      {['', ...EVENT_TYPES].map((name) => (
        <Pressable
          key={name}
          accessibilityRole="button"
          accessibilityState={{ selected: name === type }}
          onPress={() => {
            tapLightly();
            onType(name);
          }}
          style={[styles.chip, name === type && styles.chosen]}
        >
          <Text style={[styles.text, name === type && styles.chosenText]}>
            {name ? t(`type_${name}`, name) : t('all', 'All')}
          </Text>
        </Pressable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  // Extends to the edges of the screen, beyond the padding of the list.
  scroll: { marginHorizontal: -spacing.md, marginBottom: 12 },
  row: { gap: 8, paddingHorizontal: spacing.md },
  chip: {
    justifyContent: 'center',
    height: 32,
    paddingHorizontal: 13,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.1)',
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  chosen: { borderColor: colors.accent.gold, backgroundColor: 'rgba(255, 200, 77, 0.16)' },
  text: { color: '#c9c2dd', fontSize: 12.5, fontWeight: '600' },
  chosenText: { color: hues.gold[500], fontWeight: '800' },
});
