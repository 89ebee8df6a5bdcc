import type { RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, TextInput, View } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { colors } from '@/ui/theme';
import type { useUniversalSearch } from '../use-universal-search';

interface SearchFieldProps {
  ref: RefObject<TextInput | null>;
  search: Pick<ReturnType<typeof useUniversalSearch>, 'query' | 'setQuery' | 'resetResults'>;
}

export function SearchField({ ref, search }: SearchFieldProps) {
  const { t } = useTranslation('rooms');
  const clear = () => {
    tapLightly();
    search.setQuery('');
    search.resetResults();
    ref.current?.focus();
  };
  return (
    <View style={styles.field}>
      <Icon name="search" size={19} color="#c4a0ff" />
      <TextInput
        ref={ref}
        value={search.query}
        onChangeText={search.setQuery}
        placeholder={t('universalSearchPlaceholder', 'Search by Room ID, User ID or name')}
        placeholderTextColor={colors.text.secondary}
        returnKeyType="search"
        autoCapitalize="none"
        autoCorrect={false}
        clearButtonMode="never"
        style={styles.input}
      />
      {search.query !== '' && (
        <Pressable accessibilityLabel={t('searchClear', 'Clear')} hitSlop={10} onPress={clear}>
          <Icon name="close-circle" size={20} color={colors.text.secondary} />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 48,
    paddingHorizontal: 14,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(168, 85, 247, 0.45)',
    backgroundColor: 'rgba(10, 4, 24, 0.55)',
  },
  input: { flex: 1, minWidth: 0, height: 46, fontSize: 15, color: colors.text.primary, outlineWidth: 0 },
});
