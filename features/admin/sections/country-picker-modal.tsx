/*
 * Shows a modal list of the supported countries, searchable by name or code, and reports the
 * picked code to the caller. The search text is the only state kept here: the choice belongs to
 * the caller, who passes it back as `selectedCountry`. Each render filters the list again and
 * marks the row that matches the normalized selection. Picking a row reports the code and then
 * asks the caller to close.
 */
import { memo, useState } from 'react';
import { FlatList, Image, StyleSheet, View } from 'react-native';
import { type CountryMeta, normalizeCountryCode, SUPPORTED_COUNTRY_METAS } from '@/lib/countries';
import { AppModal } from '@/ui/app-modal';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { SearchField } from '@/ui/primitives/search-field';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

interface CountryPickerModalProps {
  visible: boolean;
  /**
   * Also called after a selection, even if `dismissible` is false, so the caller has to hide the
   * picker here.
   */
  onClose: () => void;
  /**
   * Gets the country's code, though `selectedCountry` may be a name.
   */
  onSelectCountry: (code: string) => void;
  /** A country's code or name. */
  selectedCountry?: string | null;
  title?: string;
  subtitle?: string;
  /** If false, the only way out is to select a country. */
  dismissible?: boolean;
}

/**
 * Replaces `onClose` when the picker isn't dismissible, so a close request from the modal does
 * nothing.
 */
const nothing = () => {};

/**
 * Keeps the countries whose name or code contains the text, ignoring case and outer spaces. For
 * example, " IN " becomes "in", which matches the code "IN" and also a name like "China". A blank
 * search becomes an empty string, which every name contains, so the whole list is returned.
 */
function countriesLike(search: string): readonly CountryMeta[] {
  const wanted = search.trim().toLowerCase();
  return SUPPORTED_COUNTRY_METAS.filter(
    ({ name, code }) => name.toLowerCase().includes(wanted) || code.toLowerCase().includes(wanted),
  );
}

export const CountryPickerModal = memo(function CountryPickerModal({
  visible,
  onClose,
  onSelectCountry,
  selectedCountry,
  title = 'Select Country',
  subtitle,
  dismissible = true,
}: CountryPickerModalProps) {
  const [search, setSearch] = useState('');
  // Rows compare their code with this value, so a selection given as a name has to be normalized
  // first.
  const chosen = normalizeCountryCode(selectedCountry);
  return (
    <AppModal
      visible={visible}
      safeBottom
      dismissOnBackdropPress={dismissible}
      onClose={dismissible ? onClose : nothing}
      contentStyle={styles.place}
    >
      <View style={styles.card}>
        <View style={styles.header}>
          <View style={styles.grow}>
            <Text accessibilityRole="header" style={styles.title}>
              {title}
            </Text>
            {!!subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
          </View>
          {dismissible && <CloseButton onPress={onClose} />}
        </View>
        <View style={styles.search}>
          <SearchField value={search} placeholder="Search country..." onChangeText={setSearch} />
        </View>
        <FlatList
          data={countriesLike(search)}
          keyExtractor={({ code }) => code}
          initialNumToRender={12}
          keyboardShouldPersistTaps="handled"
          style={styles.list}
          renderItem={({ item }) => (
            <CountryRow
              country={item}
              isChosen={item.code === chosen}
              onPress={() => {
                // Reported before closing, so the caller has the new code by the time its close
                // handler runs.
                onSelectCountry(item.code);
                onClose();
              }}
            />
          )}
          ListEmptyComponent={<Text style={styles.empty}>No matching countries found</Text>}
        />
      </View>
    </AppModal>
  );
});

interface CountryRowProps {
  country: CountryMeta;
  isChosen: boolean;
  onPress: () => void;
}

/**
 * Prefers the flag image and falls back to the emoji. Both are 24 wide, so the names line up
 * either way.
 */
const CountryRow = ({
  country: { name, code, flagEmoji, flagAsset },
  isChosen,
  onPress,
}: CountryRowProps) => (
  <Pressable
    accessibilityRole="radio"
    accessibilityState={{ checked: isChosen }}
    onPress={onPress}
    style={[styles.row, isChosen && styles.chosen]}
  >
    {flagAsset ? (
      <Image source={flagAsset} style={styles.flag} />
    ) : (
      <Text style={styles.emoji}>{flagEmoji}</Text>
    )}
    <Text numberOfLines={1} style={[styles.name, isChosen && styles.chosenName]}>
      {name} <Text style={styles.code}>{`(${code})`}</Text>
    </Text>
    {isChosen && <Icon name="checkmark-circle" size={19} color={colors.accent.gold} />}
  </Pressable>
);

/**
 * `flexGrow: 0` stops the list from filling the free height, so a short search result makes the
 * card shorter, while a long one scrolls within 380.
 */
const styles = StyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'center' },
  card: {
    width: '92%',
    maxWidth: 400,
    maxHeight: 520,
    flexShrink: 1,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.12)',
    overflow: 'hidden',
    backgroundColor: '#1a1430',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 14, paddingBottom: 10 },
  grow: { flex: 1 },
  title: { color: hues.white, fontSize: 17, lineHeight: 24, fontWeight: '800' },
  subtitle: { color: hues.lilac[700], fontSize: 12, lineHeight: 17 },
  search: { marginHorizontal: 14, marginBottom: 8 },
  list: { flexGrow: 0, maxHeight: 380 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 11, minHeight: 44, paddingHorizontal: 16 },
  chosen: { backgroundColor: 'rgba(255, 200, 77, 0.13)' },
  flag: { width: 24, height: 16, borderRadius: 2 },
  emoji: { width: 24, fontSize: 17, lineHeight: 24, textAlign: 'center' },
  name: { flex: 1, color: '#e9e2fa', fontSize: 14, lineHeight: 20 },
  chosenName: { color: colors.accent.gold, fontWeight: '800' },
  code: { color: colors.text.faint, fontSize: 12.5, fontWeight: '400' },
  empty: { padding: 26, color: hues.lilac[700], fontSize: 13.5, lineHeight: 19, textAlign: 'center' },
});
