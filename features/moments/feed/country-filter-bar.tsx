import { useQuery } from '@tanstack/react-query';
import { memo } from 'react';
import { Pressable, ScrollView, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { getExploreRegions } from '@/features/rooms/api';
import { useAuthStore } from '@/store/auth.store';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';

const FRESH_MS = 3_600_000;

const USUAL = [
  { id: 'ALL', label: 'Global', flag: '🌐' },
  { id: 'IN', label: 'India', flag: '🇮🇳' },
  { id: 'PK', label: 'Pakistan', flag: '🇵🇰' },
  { id: 'BD', label: 'Bangladesh', flag: '🇧🇩' },
  { id: 'SA', label: 'Saudi', flag: '🇸🇦' },
  { id: 'AE', label: 'UAE', flag: '🇦🇪' },
  { id: 'NP', label: 'Nepal', flag: '🇳🇵' },
  { id: 'LK', label: 'Sri Lanka', flag: '🇱🇰' },
];

interface CountryFilterBarProps {
  selectedCountry: string;
  onSelectCountry: (id: string) => void;
  style?: StyleProp<ViewStyle>;
}

export const CountryFilterBar = memo(function CountryFilterBar({
  selectedCountry,
  onSelectCountry,
  style,
}: CountryFilterBarProps) {
  const userId = useAuthStore((s) => s.userId);
  // Shares its cache entry with the explore list.
  const { data } = useQuery({
    queryKey: ['discovery', 'regions', userId],
    queryFn: getExploreRegions,
    staleTime: FRESH_MS,
  });
  const regions = data?.regions.length ? data.regions : USUAL;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={[styles.bar, style]}
      contentContainerStyle={styles.row}
    >
      {regions.map(({ id, label, flag }) => {
        const isSelected = id === selectedCountry;
        return (
          <Pressable
            key={id}
            accessibilityRole="button"
            accessibilityState={{ selected: isSelected }}
            hitSlop={6}
            onPress={() => onSelectCountry(id)}
            style={[styles.chip, isSelected && styles.selected]}
          >
            <Text style={styles.flag}>{flag}</Text>
            <Text style={[styles.label, isSelected && styles.selectedLabel]}>{label}</Text>
          </Pressable>
        );
      })}
    </ScrollView>
  );
});

const styles = StyleSheet.create({
  bar: { flexGrow: 0, flexShrink: 0 },
  row: { gap: 8, paddingHorizontal: 14, paddingTop: 12 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 34,
    paddingHorizontal: 12,
    borderRadius: 17,
    borderWidth: 1,
    borderColor: colors.border.plain,
    backgroundColor: colors.surface.faint,
  },
  selected: { borderColor: colors.accent.gold, backgroundColor: colors.surface.gold },
  flag: { fontSize: 14, lineHeight: 20 },
  label: { fontSize: 13, lineHeight: 19, fontWeight: '500', color: colors.text.soft },
  selectedLabel: { fontWeight: '800', color: colors.accent.gold },
});
