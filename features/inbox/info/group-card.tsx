// Picture and name of a chat. Groups also have a description, and their owner and admins can change all three.

import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { type GroupTexts, updateGroupAvatar, updateGroupDetails } from '@/features/chat/api';
import { chatDarkTheme } from '@/features/chat/chat-theme';
import { groupQueryKeys } from '@/features/chat/lists';
import { choosePicture } from '@/features/social/choose-picture';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import type { GroupDetails } from '@/shared/wire/chat';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { Text } from '@/ui/text';
import { colors, fonts } from '@/ui/theme';
import { Field } from '../field';

/** What the user has typed as the group's name and description, but not saved. */
export interface GroupDraft extends GroupTexts {
  /** "Cancel" closes the form, but keeps the texts. */
  isOpen: boolean;
  /** The group as it was when the form opened. If it has changed, the form opens with its new texts. */
  group: GroupDetails;
}

interface GroupCardProps {
  title: string;
  avatarUrl?: string | null;
  group?: GroupDetails;
  memberCount?: number;
  canEdit: boolean;
  onChanged?: () => void;
  draft: GroupDraft | null;
  onDraft: (draft: GroupDraft | null) => void;
}

export function GroupCard(props: GroupCardProps) {
  const { title, avatarUrl, group, memberCount, canEdit, onChanged, draft, onDraft } = props;
  const { t } = useTranslation('chat');
  const [isPictureChosen, setPictureChosen] = useState(false);
  const name = group?.name || title;
  const count = group?.memberCount ?? memberCount;

  const { busy, run } = useDeed(
    async (groupId: string) => {
      setPictureChosen(false);
      const address = await choosePicture({
        refusal: ['Permission Required', 'Please grant photo library access to change the group picture.'],
        fileName: `group_${groupId}.jpg`,
        onChosen: () => setPictureChosen(true),
      });
      if (address) await updateGroupAvatar(groupId, address);
      return !!address;
    },
    {
      changes: groupQueryKeys,
      failure: ['Upload Failed', 'Could not update group picture.'],
      onDone: (isChanged) => {
        if (!isChanged) return;
        onChanged?.();
        AppAlert.alert('Success', 'Group picture updated!');
      },
    },
  );

  const isUploading = busy && isPictureChosen;
  const edit = () => {
    if (!group) return;
    const texts = draft?.group === group ? draft : { name: group.name, description: group.description ?? '' };
    onDraft({ ...texts, group, isOpen: true });
  };

  return (
    <View style={styles.card}>
      <View>
        <Avatar size={72} uri={avatarUrl || group?.avatarUrl} label={name} animated={false} />
        {canEdit && (
          <Pressable
            isPlain={isUploading}
            accessibilityLabel={t('changeGroupPhoto')}
            disabled={isUploading}
            hitSlop={10}
            onPress={() => group && void run(group._id)}
            style={styles.camera}
          >
            {isUploading ? (
              <ActivityIndicator size="small" color={colors.text.bright} />
            ) : (
              <Icon name="camera" size={15} color={colors.text.bright} />
            )}
          </Pressable>
        )}
      </View>
      {draft?.isOpen && group ? (
        <NameForm group={group} draft={draft} onDraft={onDraft} onChanged={onChanged} />
      ) : (
        <>
          <View style={styles.line}>
            <Text accessibilityRole="header" numberOfLines={2} style={styles.name}>
              {name}
            </Text>
            {canEdit && (
              <Pressable accessibilityLabel={t('editGroupName')} hitSlop={12} onPress={edit}>
                <Icon name="pencil" size={17} color={colors.text.link} />
              </Pressable>
            )}
          </View>
          {!!group?.description && <Text style={styles.description}>{group.description}</Text>}
          {count !== undefined && <Text style={styles.count}>{`${count} members`}</Text>}
        </>
      )}
    </View>
  );
}

interface NameFormProps {
  group: GroupDetails;
  draft: GroupDraft;
  onDraft: (draft: GroupDraft | null) => void;
  onChanged?: () => void;
}

/** A text that the user hasn't changed follows the group: saving it would undo another admin's change. */
const latestText = (typed: string, before?: string | null, now?: string | null) =>
  typed === (before ?? '') ? (now ?? '') : typed;

/** When the group reloads, the user's input stays. */
function NameForm({ group, draft, onDraft, onChanged }: NameFormProps) {
  const name = latestText(draft.name, draft.group.name, group.name);
  const description = latestText(draft.description, draft.group.description, group.description);
  const edit = (texts: Partial<GroupTexts>) => onDraft({ ...draft, name, description, ...texts, group });
  const { busy, run } = useDeed(updateGroupDetails, {
    changes: groupQueryKeys,
    failure: ['Error', 'Could not update group details.'],
    onDone: () => {
      onDraft(null);
      onChanged?.();
      AppAlert.alert('Success', 'Group information updated!');
    },
  });
  const save = () => {
    if (!name.trim()) AppAlert.alert('Invalid Name', 'Group name cannot be empty.');
    else void run(group._id, { name: name.trim(), description: description.trim() });
  };
  return (
    <View style={styles.form}>
      <Field
        label="Group Name"
        value={name}
        onChangeText={(text) => edit({ name: text })}
        placeholder="Enter group name"
        maxLength={50}
      />
      <Field
        label="Description"
        value={description}
        onChangeText={(text) => edit({ description: text })}
        placeholder="Group description (optional)"
        maxLength={200}
        multiline
      />
      <View style={styles.buttons}>
        <PrimaryButton
          label="Cancel"
          variant="secondary"
          disabled={busy}
          onPress={() => onDraft({ ...draft, isOpen: false })}
          style={styles.button}
        />
        <PrimaryButton label="Save" loading={busy} onPress={save} style={styles.button} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 6, paddingBottom: 8 },
  camera: {
    position: 'absolute',
    end: -4,
    bottom: -2,
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    borderWidth: 2,
    borderColor: colors.background.elevated,
    backgroundColor: chatDarkTheme.ownBubbleGradient[0],
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 6 },
  name: {
    flexShrink: 1,
    fontFamily: fonts.displayBold,
    fontSize: 20,
    lineHeight: 29,
    color: colors.text.bright,
  },
  description: { fontSize: 13.5, lineHeight: 19, textAlign: 'center', color: colors.text.soft },
  count: { fontSize: 12.5, lineHeight: 18, color: colors.text.quiet },
  form: { alignSelf: 'stretch', gap: 6 },
  buttons: { flexDirection: 'row', gap: 10, marginTop: 8 },
  button: { flex: 1 },
});
