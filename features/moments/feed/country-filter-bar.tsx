/*
 * Shows a row of tabs for choosing a country, each with a flag and a name. The regions come from a
 * query, with a built-in list standing in when there are none. The choice itself belongs to the
 * parent, which passes it in and is told of each tap.
 */
import { useQuery } from '@tanstack/react-query';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { getExploreRegions } from '@/features/rooms/api';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useAuthStore } from '@/store/auth.store';
import { ScrollableTabs } from '@/ui/primitives/tabs';

/**
 * One hour, as regions seldom need to be asked for again.
 */
const FRESH_MS = 3_600_000;

/**
 * "ALL" goes to `onSelectCountry` like a country's code, so the parent has to handle it.
 */
const DEFAULT_REGIONS = [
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
}

export const CountryFilterBar = memo(function CountryFilterBar({
  selectedCountry,
  onSelectCountry,
}: CountryFilterBarProps) {
  const userId = useAuthStore((s) => s.userId);
  // Shares its cache entry with the explore list.
  const { data } = useQuery({
    queryKey: APP_QUERY_KEYS.catalog.regions(userId),
    queryFn: getExploreRegions,
    staleTime: FRESH_MS,
  });
  // Covers loading, failure and an empty answer, so the bar is never blank.
  const regions = data?.regions.length ? data.regions : DEFAULT_REGIONS;
  return (
    <ScrollableTabs
      look="outline"
      tabs={regions.map(({ id, label, flag }) => ({ key: id, label: `${flag} ${label}` }))}
      activeKey={selectedCountry}
      onSelect={onSelectCountry}
      style={styles.bar}
    />
  );
});

const styles = StyleSheet.create({ bar: { marginHorizontal: 14, marginBottom: 12 } });
