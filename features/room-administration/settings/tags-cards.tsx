/*
 * Edits a room's tags without keeping a copy of them: the list comes in as a prop, and changes
 * leave through `onChange` as a new array. Only the text being typed is local state. The chips of
 * both cards share one toggle, typed text has its own path, and both paths add through the same
 * check of the limit.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { POPULAR_ROOM_TAGS } from '@/features/home/explore-config';
import { AppAlert } from '@/lib/alert';
import { tapLightly } from '@/lib/platform/haptics';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { Chips } from '../parts/chips';
import { RowButton } from '../people/person-row';
import { Card, CardInput } from './card';

/**
 * The alert in `add` spells this number out, so the two have to change together.
 */
const MAX_TAGS = 6;

interface TagsCardsProps {
  tags: string[];
  onChange: (tags: string[]) => void;
}

/** The tags of the room: custom ones, and common ones to choose from. */
export function TagsCards({ tags, onChange }: TagsCardsProps) {
  const { t } = useTranslation('rooms');
  const [custom, setCustom] = useState('');

  // Tells the caller whether the tag went in. It doesn't look for duplicates, so callers check
  // that first.
  const add = (tag: string): boolean => {
    if (tags.length >= MAX_TAGS) {
      AppAlert.alert('Tag Limit', 'You can select up to 6 categories.');
      return false;
    }
    onChange([...tags, tag]);
    return true;
  };
  const toggle = (tag: string) => {
    // Removing comes before the limit check, so a full list can still be reduced.
    if (tags.includes(tag)) onChange(tags.filter((other) => other !== tag));
    else add(tag);
  };
  // A tag that is already in the list just clears the field. With six tags, a new one is refused
  // and the typed text stays. The comparison is exact, so "Music" and "music" are two tags.
  const addCustom = () => {
    const tag = custom.trim();
    if (!tag) return;
    if (!tags.includes(tag)) {
      if (!add(tag)) return;
      tapLightly();
    }
    setCustom('');
  };
  return (
    <>
      <Card title="Room Tags" right={<Text style={styles.count}>{`${tags.length}/${MAX_TAGS}`}</Text>}>
        <Chips tags={tags} chosen={tags} labelOf={(tag) => `${tag}  ✕`} onToggle={toggle} />
        <View style={styles.row}>
          <CardInput
            accessibilityLabel={t('customTag')}
            placeholder="Add custom tag..."
            maxLength={20}
            value={custom}
            onChangeText={setCustom}
            onSubmitEditing={addCustom}
            submitBehavior="submit"
            style={styles.input}
          />
          <RowButton label="Add" disabled={!custom.trim()} onPress={addCustom} />
        </View>
      </Card>
      <Card title="Popular Categories">
        <Chips
          tags={POPULAR_ROOM_TAGS}
          chosen={tags}
          labelOf={(tag, isChosen) => `${isChosen ? '✓' : '+'} ${tag}`}
          onToggle={toggle}
        />
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  count: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: hues.lilac[600] },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  input: { flex: 1 },
});
