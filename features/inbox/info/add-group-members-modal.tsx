import { FlashList, type ListRenderItemInfo } from '@shopify/flash-list';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from 'react-native';
import { addGroupMembers } from '@/features/chat/api';
import { groupQueryKeys } from '@/features/chat/lists';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { Avatar } from '@/ui/identity/avatar';
import { ListCell } from '@/ui/list-cell';
import { Pressable } from '@/ui/pressable';
import { EmptyState } from '@/ui/primitives/empty-state';
import { Loaded } from '@/ui/primitives/loaded';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { SearchField } from '@/ui/primitives/search-field';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { colors } from '@/ui/theme';
import { Tick } from '../group/tick';
import { type Candidate, useCandidates } from './use-candidates';

interface AddGroupMembersModalProps {
  groupId: string;
  existingMemberIds: string[];
  onClose: () => void;
  /** Called before the sheet closes. */
  onMembersAdded?: () => void;
}

const MIN_HEIGHT = 480;

const keyOf = ({ userId }: Candidate) => userId;

/** Selects friends, or other users by name or id, and adds them all at once. */
export function AddGroupMembersModal(props: AddGroupMembersModalProps) {
  const { groupId, existingMemberIds, onMembersAdded } = props;
  const close = useCloseIfMounted(props.onClose);
  const { t } = useTranslation('chat');
  const [search, setSearch] = useState('');
  const [selected, setSelected] = useState<readonly string[]>([]);
  const { load, people, isSearching } = useCandidates(search);
  const { height } = useWindowDimensions();
  const count = selected.length;

  const toggle = (userId: string) =>
    setSelected((before) =>
      before.includes(userId) ? before.filter((id) => id !== userId) : [...before, userId],
    );
  const { busy, run } = useDeed(() => addGroupMembers(groupId, [...selected]), {
    changes: groupQueryKeys(groupId),
    failure: ['Error', 'Could not add members to group'],
    onDone: () => {
      AppAlert.alert('Success', 'Members added to group!');
      onMembersAdded?.();
      close();
    },
  });
  const renderItem = ({ item }: ListRenderItemInfo<Candidate>) => (
    <CandidateRow
      person={item}
      isMember={existingMemberIds.includes(item.userId)}
      isChosen={selected.includes(item.userId)}
      onPress={() => toggle(item.userId)}
    />
  );
  return (
    <RoomSheet
      visible
      onClose={close}
      title={t('add_members')}
      subtitle={t('add_by_id_or_name')}
      // Unlike a minimum height, this one can shrink when the keyboard opens.
      height={Math.max(MIN_HEIGHT, height * 0.8)}
      maxHeight="85%"
      ignoresBackdropTaps
    >
      <View style={styles.body}>
        <SearchField placeholder={t('search_by_id_placeholder')} value={search} onChangeText={setSearch} />
        {count > 0 && <Text style={styles.count}>{`${count} user${count > 1 ? 's' : ''} selected`}</Text>}
        {isSearching ? (
          <View style={styles.wait}>
            <ActivityIndicator color={colors.accent.gold} />
            <Text style={styles.detail}>{t('searching')}</Text>
          </View>
        ) : (
          <FlashList
            data={people}
            extraData={selected}
            renderItem={renderItem}
            keyExtractor={keyOf}
            CellRendererComponent={ListCell}
            keyboardShouldPersistTaps="handled"
            style={styles.list}
            ListEmptyComponent={
              <Loaded of={load}>
                <EmptyState icon="👥" title={t(search.trim() ? 'no_users_found' : 'no_friends_to_add')} />
              </Loaded>
            }
          />
        )}
        <PrimaryButton
          label={count > 0 ? `Add (${count}) to Group` : t('select_members')}
          disabled={count === 0}
          loading={busy}
          onPress={() => void run()}
        />
      </View>
    </RoomSheet>
  );
}

interface CandidateRowProps {
  person: Candidate;
  isMember: boolean;
  isChosen: boolean;
  onPress: () => void;
}

function CandidateRow({ person, isMember, isChosen, onPress }: CandidateRowProps) {
  const { t } = useTranslation('chat');
  const { displayName, username, displayId, customId, userId, avatarUrl } = person;
  return (
    <Pressable
      accessibilityRole="checkbox"
      aria-checked={isChosen}
      disabled={isMember}
      onPress={onPress}
      style={styles.row}
    >
      <Avatar size={44} uri={avatarUrl} label={displayName || username} animated={false} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.name}>
          {displayName || username}
        </Text>
        <Text numberOfLines={1} style={styles.detail}>
          {`${username ? `@${username} • ` : ''}ID: ${displayId || customId || userId}`}
        </Text>
      </View>
      {isMember ? <Text style={styles.detail}>{t('already_added')}</Text> : <Tick isOn={isChosen} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  body: { flex: 1, gap: 10, paddingTop: 12, paddingHorizontal: 16 },
  count: { fontSize: 13, lineHeight: 18, fontWeight: '700', color: colors.text.link },
  wait: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 10 },
  list: { flex: 1 },
  row: { minHeight: 62, flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 1 },
  name: { fontSize: 15, lineHeight: 21, fontWeight: '700', color: colors.text.bright },
  detail: { fontSize: 12.5, lineHeight: 18, color: colors.text.quiet },
});
