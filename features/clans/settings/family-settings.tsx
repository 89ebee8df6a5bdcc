/*
 * Lets the leader edit the family in a modal. formOf turns the record into form values, which are
 * kept twice: original stays as it was at opening, and form takes the edits. The difference
 * between them drives both ways out. Saving sends what changesOf makes of the two, and closing
 * asks first if isChanged finds a difference.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { askToDiscard } from '@/lib/ask-to-discard';
import { CHAT_QUERY_KEYS } from '@/lib/query-keys';
import type { FamilyRecord } from '@/shared/wire/family';
import { CenterModal } from '@/ui/sheets/center-modal';
import { Switch } from '@/ui/switch';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { updateClan } from '../api';
import { FormCard, FormField } from '../parts/form-card';
import { IconPicker } from '../parts/icon-picker';
import { FAMILY_KEYS } from '../refresh';
import { changesOf, formOf, isChanged } from './settings-form';

interface FamilySettingsProps {
  /**
   * Says which family to update. The record beside it only supplies the starting values and the
   * picture and name shown until they are edited.
   */
  id: string;
  family: FamilyRecord;
  onClose: () => void;
}

/** The family's settings, for its leader. */
export function FamilySettings({ id, family, ...props }: FamilySettingsProps) {
  // Saving and discarding both end in this wrapper and not in onClose itself, because each comes
  // after a wait, for the server or for an answer, and the modal may be gone by then.
  const close = useCloseIfMounted(props.onClose);
  const { t } = useTranslation('clans');
  // The values at the time of opening, whatever is loaded later.
  const [original] = useState(() => formOf(family));
  // Starts as the very same object as original, so edits must replace it and never write into it.
  // Otherwise both would change together and no difference could be found. The picture and the
  // tag's blur handler build on the latest state through an updater, so they don't undo an edit
  // made since the last render.
  const [form, setForm] = useState(original);
  // A name is sent only if it was edited. A name or tag left blank isn't sent at all, so blanking
  // it changes nothing, whereas an empty motto is sent and clears the description. A tag typed as
  // " ab" goes out as "AB". The group chat query is listed beside the family's own keys, as it
  // isn't among them.
  const save = useDeed(() => updateClan(id, changesOf(form, original)), {
    changes: [...FAMILY_KEYS, CHAT_QUERY_KEYS.group()],
    failure: ['Update Failed', 'Could not update family.'],
    // Calls close and not requestClose: form still differs from original after a save, so the
    // latter would ask whether to discard what has just been saved.
    onDone() {
      close();
      AppAlert.alert('Family Updated! ✨', 'Your family profile settings have been saved.');
    },
  });
  // Both the modal and the card's close button come through here. Text typed and then restored
  // counts as unchanged, but a picked picture always counts, since original has none. Leaving the
  // tag field also counts if the stored tag had small letters, because the blur handler
  // capitalises it.
  const requestClose = () => (isChanged(form, original) ? askToDiscard(close) : close());
  return (
    <CenterModal visible onClose={requestClose} maxWidth={420} ignoresBackdropTaps animationType="slide">
      <FormCard
        title={t('editClanSettings')}
        subtitle={t('updateYourClanName4characterTag')}
        action={t('saveChanges')}
        busy={save.busy}
        onAction={() => void save.run()}
        onClose={requestClose}
      >
        <IconPicker
          uri={form.image ?? family.avatarUrl}
          name={form.name || family.name}
          showsInitials
          size={84}
          onPick={(image) => setForm((now) => ({ ...now, image }))}
        />
        <FormField
          label={t('clanName')}
          placeholder="Family Name"
          value={form.name}
          onChangeText={(name) => setForm({ ...form, name })}
        />
        <FormField
          label={t('clanTagMax4UppercaseCharacters')}
          placeholder="e.g. DARK"
          maxLength={4}
          autoCapitalize="characters"
          value={form.tag}
          onChangeText={(tag) => setForm({ ...form, tag })}
          // Not while typing: keyboards that compose words would repeat the letters.
          onBlur={() => setForm((now) => ({ ...now, tag: now.tag.toUpperCase() }))}
        />
        <FormField
          label={t('clanBioMotto')}
          placeholder="Family Motto / Bio"
          value={form.motto}
          onChangeText={(motto) => setForm({ ...form, motto })}
        />
        <View style={styles.war}>
          <View style={styles.texts}>
            <Text style={styles.title}>{t('dailyClanWar')}</Text>
            <Text style={styles.text}>{t(form.fights ? 'dailyClanWarActive' : 'dailyClanWarInactive')}</Text>
          </View>
          <Switch
            accessibilityLabel={t('dailyClanWar')}
            value={form.fights}
            onValueChange={(fights) => setForm({ ...form, fights })}
            trackColor={{ false: '#4b4366', true: hues.amber[500] }}
            thumbColor={hues.white}
          />
        </View>
      </FormCard>
    </CenterModal>
  );
}

/**
 * The texts take all the free width, which keeps the switch at the right edge and makes long
 * descriptions wrap.
 */
const styles = StyleSheet.create({
  war: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 13,
    borderRadius: 16,
    backgroundColor: 'rgba(255, 255, 255, 0.06)',
  },
  texts: { flex: 1 },
  title: { color: hues.white, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  text: { color: hues.lilac[600], fontSize: 12, lineHeight: 17 },
});
