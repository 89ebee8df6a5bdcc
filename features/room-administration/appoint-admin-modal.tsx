import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, FlatList, StyleSheet, View } from 'react-native';
import { tapFirmly } from '@/lib/platform/haptics';
import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomSnapshot } from '@/shared/wire/room';
import { EmptyState } from '@/ui/primitives/empty-state';
import { Loaded } from '@/ui/primitives/loaded';
import { SearchField } from '@/ui/primitives/search-field';
import { Tabs } from '@/ui/primitives/tabs';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { useAdminLimit } from './parts/admin-limit';
import { changeAdmin } from './people/change-admin';
import { PersonRow, RowButton } from './people/person-row';
import { type Candidate, useCandidates } from './people/use-candidates';

interface AppointAdminModalProps {
  visible: boolean;
  room: RoomSnapshot;
  inRoomUsers: UserIdentity[];
  onAdminAppointed?: () => void;
  onClose: () => void;
}

const NOTHING = {
  search: ['🔍', 'No users found', 'Try searching by their exact User ID or display name'],
  friends: ['💜', 'No friends found', 'Add friends to appoint them as room admins'],
  in_room: ['👥', 'No other members in room', 'People who join your room will appear here'],
} as const;

const TAGS = { in_room: ['In Room'], friend: ['Friend'], search: [] };

const idOf = ({ displayId, customId, userId }: UserIdentity) => displayId || customId || userId.slice(-6);

/** Appoints admins of the room, from the people in it, from friends and from search results. */
export function AppointAdminModal(props: AppointAdminModalProps) {
  const { t } = useTranslation('rooms');
  const { visible, room, inRoomUsers, onAdminAppointed, onClose } = props;
  const [tab, setTab] = useState<'in_room' | 'friends'>('in_room');
  const [search, setSearch] = useState('');
  const [busy, setBusy] = useState<readonly string[]>([]);
  const candidates = useCandidates(search, inRoomUsers, room.ownerId);
  const { isSearching, load } = candidates;
  const admins = room.admins ?? [];
  const limit = useAdminLimit(room);
  const isFull = admins.length >= limit;

  const listOfTab = tab === 'friends' ? candidates.friends : candidates.inRoom;
  const list = isSearching ? candidates.found : listOfTab;
  const [icon, title, description] = NOTHING[isSearching ? 'search' : tab];

  const change = async (userId: string, isAdmin: boolean) => {
    tapFirmly();
    setBusy((before) => [...before, userId]);
    const isDone = await changeAdmin(room, userId, isAdmin);
    setBusy((before) => before.filter((id) => id !== userId));
    if (!isDone) return;
    // What the user has typed since stays.
    setSearch((typed) => (typed === search ? '' : typed));
    onAdminAppointed?.();
  };
  const renderCandidate = ({ item: { person, source } }: { item: Candidate }) => {
    const isBusy = busy.includes(person.userId);
    const isAdmin = admins.includes(person.userId);
    return (
      <PersonRow
        person={person}
        detail={`${person.username ? `@${person.username} • ` : ''}ID: ${idOf(person)}`}
        tags={[...(isAdmin ? [`🛡️ ${t('admin')}`] : []), ...TAGS[source]]}
        showsLevels={source === 'in_room'}
      >
        {isBusy ? (
          <ActivityIndicator color={colors.accent.gold} />
        ) : isAdmin ? (
          <RowButton isDanger label="Remove" onPress={() => void change(person.userId, false)} />
        ) : (
          <RowButton
            label={isFull ? `Limit (${admins.length}/${limit})` : 'Appoint'}
            disabled={isFull}
            onPress={() => void change(person.userId, true)}
          />
        )}
      </PersonRow>
    );
  };
  return (
    <RoomSheet
      visible={visible}
      onClose={onClose}
      title="Appoint Room Admin"
      subtitle={`Admins can manage seats, kick, ban, and control room music (${admins.length}/${limit})`}
      height="85%"
    >
      <View style={styles.head}>
        <SearchField
          placeholder="Search by ID, username or name..."
          accessibilityLabel={t('searchPeople')}
          value={search}
          onChangeText={setSearch}
        />
        {!isSearching && (
          <Tabs
            tabs={[
              { key: 'in_room', label: `In Room (${candidates.inRoom.length})`, icon: 'people' },
              { key: 'friends', label: `Friends (${candidates.friends.length})`, icon: 'heart' },
            ]}
            activeKey={tab}
            onSelect={setTab}
          />
        )}
      </View>
      <FlatList
        data={list}
        extraData={[admins, busy]}
        keyExtractor={({ person }) => person.userId}
        renderItem={renderCandidate}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
        ListEmptyComponent={
          <Loaded
            of={load[isSearching ? 'search' : tab]}
            waiting={
              <View style={styles.wait}>
                <ActivityIndicator color={colors.accent.gold} />
                <Text style={styles.waitText}>Loading candidates...</Text>
              </View>
            }
          >
            <EmptyState icon={icon} title={title} description={description} />
          </Loaded>
        }
      />
    </RoomSheet>
  );
}

const styles = StyleSheet.create({
  head: { gap: 10, paddingHorizontal: 16, paddingTop: 12, paddingBottom: 10 },
  list: { gap: 8, paddingHorizontal: 16, paddingBottom: 20 },
  wait: { alignItems: 'center', gap: 10, paddingTop: 48 },
  waitText: { fontSize: 13.5, lineHeight: 19, color: hues.lilac[600] },
});
