import { useQuery } from '@tanstack/react-query';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, View } from 'react-native';
import { addGeniePartnerApi } from '@/features/rooms/api';
import { friendsQuery } from '@/features/social/relations';
import { useCloseIfMounted } from '@/hooks/use-close-if-mounted';
import { useDeed } from '@/hooks/use-deed';
import { AppAlert } from '@/lib/alert';
import { listOf } from '@/lib/api/json';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { contains } from '@/lib/search-text';
import type { UserIdentity } from '@/shared/wire/identity';
import { Icon } from '@/ui/icon';
import { Pressable } from '@/ui/pressable';
import { CloseButton } from '@/ui/primitives/close-button';
import { Loaded } from '@/ui/primitives/loaded';
import { SearchField } from '@/ui/primitives/search-field';
import { CenterModal } from '@/ui/sheets/center-modal';
import { Text } from '@/ui/text';
import { fonts, hues } from '@/ui/theme';
import { Face } from './face';
import { useDirectory } from './use-directory';

interface AddPartnerDialogProps {
  roomId: string;
  /** The owner and the current partners. */
  taken: (string | undefined)[];
  onClose: () => void;
}

type Candidate = Pick<UserIdentity, 'userId' | 'displayName' | 'username' | 'avatarUrl'>;

function matches({ userId, displayName, username }: Candidate, words: string): boolean {
  return [displayName, username, userId].some((name) => contains(name, words));
}

/** Adds a partner to the room's squad. Searches the user's friends first, then all users. */
export function AddPartnerDialog({ roomId, taken, ...props }: AddPartnerDialogProps) {
  const close = useCloseIfMounted(props.onClose);
  const friends = useQuery(friendsQuery);
  const [text, setText] = useState('');
  const directory = useDirectory();
  const { busy, run } = useDeed((userId: string) => addGeniePartnerApi(roomId, userId), {
    changes: [APP_QUERY_KEYS.room.bounty(roomId)],
    failure: ['Unable to Add', 'Failed to add partner'],
    onDone() {
      close();
      AppAlert.alert('Partner Added', "New partner successfully added to your Vovar's Bounty squad!");
    },
  });
  const query = text.trim();
  const shown = listOf(friends.data).filter(
    (friend) => !taken.includes(friend.userId) && matches(friend, query),
  );

  const add = ({ userId }: Candidate) => {
    const id = userId?.trim();
    if (id) void run(id);
  };
  const row = (person: Candidate, standIn: string) => (
    <PersonRow
      key={person.userId}
      person={person}
      standIn={standIn}
      disabled={busy}
      onAdd={() => add(person)}
    />
  );

  return (
    <CenterModal
      visible
      maxWidth={420}
      backdropColor="rgba(0, 0, 0, 0.75)"
      accessibilityLabel="Close add squad partner dialog"
      onClose={close}
    >
      <LinearGradient colors={['#3b0f7e', '#1c0a3d']} style={styles.card}>
        <View style={styles.header}>
          <Text accessibilityRole="header" style={styles.title}>
            Add Squad Partner
          </Text>
          <CloseButton onPress={close} />
        </View>
        <SearchField
          placeholder="Search friends by name or ID..."
          returnKeyType="search"
          value={text}
          onChangeText={setText}
          onSubmitEditing={() => void directory.search(text)}
        />
        <ScrollView
          keyboardShouldPersistTaps="handled"
          style={styles.scroll}
          contentContainerStyle={styles.list}
        >
          {directory.results.length > 0 && (
            <>
              <Text style={styles.section}>Directory Results</Text>
              {directory.results.map((person) => row(person, 'U'))}
            </>
          )}
          <Text style={styles.section}>My Friends</Text>
          {shown.map((person) => row(person, 'F'))}
          {shown.length === 0 && (
            <Loaded of={friends} isSmall>
              <Text style={styles.empty}>
                {query
                  ? 'No friends match this search.'
                  : 'No friends found. Search by user ID or username above!'}
              </Text>
            </Loaded>
          )}
          {query !== '' && directory.results.length === 0 && (
            <Pressable
              disabled={directory.isBusy}
              onPress={() => void directory.search(text)}
              style={styles.everywhere}
            >
              {directory.isBusy ? (
                <ActivityIndicator size="small" color={hues.amber[200]} />
              ) : (
                <Icon name="globe-outline" size={17} color={hues.amber[200]} />
              )}
              <Text numberOfLines={2} style={styles.everywhereText}>
                {`Search app directory for "${query}"`}
              </Text>
            </Pressable>
          )}
        </ScrollView>
      </LinearGradient>
    </CenterModal>
  );
}

interface PersonRowProps {
  person: Candidate;
  /** If the user has neither a picture nor a name, the first letter of this text is shown. */
  standIn: string;
  disabled: boolean;
  onAdd: () => void;
}

function PersonRow({ person, standIn, disabled, onAdd }: PersonRowProps) {
  const name = person.displayName || person.username || '';
  return (
    <View style={styles.row}>
      <Face avatarUrl={person.avatarUrl} name={name || standIn} size={40} />
      <View style={styles.names}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Text numberOfLines={1} style={styles.username}>{`@${person.username ?? ''}`}</Text>
      </View>
      <Pressable
        accessibilityLabel={`Add ${name}`}
        disabled={disabled}
        hitSlop={6}
        onPress={onAdd}
        style={styles.add}
      >
        <Text style={styles.addText}>+ Add</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '100%',
    flexShrink: 1,
    gap: 12,
    padding: 16,
    borderRadius: 22,
    borderWidth: 1.5,
    borderColor: 'rgba(251, 191, 36, 0.5)',
  },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { flex: 1, fontFamily: fonts.displayBold, fontSize: 18, lineHeight: 26, color: hues.gold[300] },
  scroll: { maxHeight: 320, flexGrow: 0, flexShrink: 1 },
  list: { gap: 8 },
  section: { fontSize: 12, lineHeight: 17, fontWeight: '800', color: hues.amber[300] },
  empty: { paddingVertical: 14, fontSize: 13, lineHeight: 19, color: '#c9bdea', textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 48 },
  names: { flex: 1 },
  name: { fontSize: 14, lineHeight: 20, fontWeight: '700', color: hues.white },
  username: { fontSize: 12, lineHeight: 17, color: hues.lilac[600] },
  add: {
    minHeight: 34,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 17,
    backgroundColor: hues.amber[400],
  },
  addText: { fontSize: 13, lineHeight: 18, fontWeight: '800', color: hues.brown[700] },
  everywhere: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 44,
    paddingHorizontal: 12,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(251, 191, 36, 0.5)',
  },
  everywhereText: { flexShrink: 1, fontSize: 13, lineHeight: 18, fontWeight: '700', color: hues.amber[200] },
});
