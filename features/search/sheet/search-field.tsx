/*
 * Connects the app's general search input to the search state: typing goes straight to `setQuery`,
 * and the shown text comes back from `query`, so the field holds no text of its own.
 */
import type { RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import type { TextInput } from 'react-native';
import { tapLightly } from '@/lib/platform/haptics';
import { SearchField as Field } from '@/ui/primitives/search-field';
import type { useUniversalSearch } from '../use-universal-search';

interface SearchFieldProps {
  /**
   * Created by the owner, which also uses it to focus the field after opening.
   */
  ref: RefObject<TextInput | null>;
  search: Pick<ReturnType<typeof useUniversalSearch>, 'query' | 'setQuery' | 'resetResults'>;
}

export function SearchField({ ref, search }: SearchFieldProps) {
  const { t } = useTranslation('rooms');
  return (
    <Field
      ref={ref}
      value={search.query}
      onChangeText={search.setQuery}
      placeholder={t('universalSearchPlaceholder')}
      clearButtonMode="never"
      clearLabel={t('searchClear')}
      onClear={() => {
        tapLightly();
        search.resetResults();
        // Gives the focus back after clearing, so that the user can type the next query at once.
        ref.current?.focus();
      }}
    />
  );
}
