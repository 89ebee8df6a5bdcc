import { Image } from 'expo-image';
import { useTranslation } from 'react-i18next';
import { ScrollView, TextInput, View } from 'react-native';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { hitSlopFor } from '@/ui/scale';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import type { GiftDrawerStyles } from './drawer-styles';
import { type GiftRecipient, labelsOf } from './recipients';
import type { Recipients } from './use-recipients';

const NO_FACE = require('@/assets/icon.png');

interface ChipProps {
  person: GiftRecipient;
  label: string;
  isSelected: boolean;
  onPress: () => void;
  styles: GiftDrawerStyles;
}

function Chip({ person: { avatarUrl }, label, isSelected, onPress, styles }: ChipProps) {
  return (
    <Pressable
      isToggle
      accessibilityRole="checkbox"
      aria-checked={isSelected}
      accessibilityLabel={label}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={onPress}
      style={[styles.chip, isSelected && styles.chosenChip]}
    >
      <Image source={avatarUrl || NO_FACE} style={styles.face} contentFit="cover" />
      <Text numberOfLines={1} style={[styles.chipText, isSelected && styles.chosenText]}>
        {label}
      </Text>
      {isSelected && (
        <View style={styles.check}>
          <Text numberOfLines={1} style={styles.checkText}>
            ✓
          </Text>
        </View>
      )}
    </Pressable>
  );
}

function MemberSearch({ recipients, styles }: { recipients: Recipients; styles: GiftDrawerStyles }) {
  const { t } = useTranslation('chat');
  const { search, setSearch } = recipients;
  return (
    <View style={[styles.search, styles.searchBox]}>
      <Icon name="search" size={16} color={colors.text.secondary} />
      <TextInput
        value={search}
        onChangeText={setSearch}
        placeholder={t('search_members')}
        placeholderTextColor={colors.text.secondary}
        accessibilityLabel={t('search_members')}
        autoCapitalize="none"
        autoCorrect={false}
        style={styles.searchField}
      />
      {search !== '' && (
        <Pressable accessibilityLabel="Clear search" hitSlop={hitSlopFor(18)} onPress={() => setSearch('')}>
          <Icon name="close-circle" size={18} color={colors.text.secondary} />
        </Pressable>
      )}
    </View>
  );
}

interface RecipientRowProps {
  recipients: Recipients;
  isGroup: boolean;
  /** Maximum number of recipients. */
  limit: number;
  styles: GiftDrawerStyles;
}

export function RecipientRow({ recipients, isGroup, limit, styles }: RecipientRowProps) {
  const { t } = useTranslation('common');
  const { shown, selected, canSelectAll, hasAll, toggle, toggleAll } = recipients;
  const label = isGroup
    ? t('chat:gift_picker_limit', { count: selected.length })
    : t('giftSendTo', { selected: selected.length, limit });
  const labels = labelsOf(shown);
  return (
    <View style={styles.people}>
      <View style={styles.peopleHead}>
        <Text numberOfLines={1} style={styles.peopleLabel}>
          {label}
        </Text>
        {canSelectAll && (
          <Pressable isToggle hitSlop={hitSlopFor(26)} onPress={toggleAll} style={styles.selectAll}>
            <Text numberOfLines={1} style={styles.selectAllText}>
              {t(hasAll ? 'giftDeselectAll' : 'giftSelectAll')}
            </Text>
          </Pressable>
        )}
      </View>
      {isGroup && <MemberSearch recipients={recipients} styles={styles} />}
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.chips}
      >
        {shown.map((person, index) => (
          <Chip
            key={person.userId}
            person={person}
            label={labels[index]!}
            isSelected={selected.includes(person.userId)}
            onPress={() => toggle(person.userId)}
            styles={styles}
          />
        ))}
      </ScrollView>
    </View>
  );
}
