import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { ScrollableTabs } from '@/ui/primitives/tabs';
import { EVENT_TYPES } from '../api';

interface TypeFiltersProps {
  /** Empty for all types. */
  type: string;
  onType: (type: string) => void;
}

export function TypeFilters({ type, onType }: TypeFiltersProps) {
  const { t } = useTranslation('events');
  const select = (key: string) => {
    tapLightly();
    onType(key);
  };
  return (
    <ScrollableTabs
      tabs={['', ...EVENT_TYPES].map((key) => ({
        key,
        label: key ? t(`type_${key}`, key) : t('all'),
      }))}
      activeKey={type}
      onSelect={select}
      style={styles.filters}
    />
  );
}

const styles = StyleSheet.create({ filters: { marginBottom: 12 } });
