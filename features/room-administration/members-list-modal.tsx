/*
 * Shows the people of a room in a sheet with two tabs: those present, split into seated and
 * listening, and those with a role. Each tab is built as one flat array of rows, and the list
 * calls `draw` for the rows it renders. A drawn row reads its person from the identity cache and
 * asks for a missing one, so names fill in later. The sheet keeps no copy of the room: after a
 * change to the admins it calls `onUpdated` and shows whatever `room` then says.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { resolveRoomIdentity } from '@/features/rooms';
import { enqueueMissingUser, useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { useFramesDrawn } from '@/hooks/use-frames-drawn';
import { AppAlert } from '@/lib/alert';
import { seatUserId } from '@/shared/seat-user-id';
import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { Icon } from '@/ui/icon';
import { Tabs } from '@/ui/primitives/tabs';
import { useBottomInset } from '@/ui/safe-insets';
import { RoomSheet } from '@/ui/sheets/room-sheet';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { AppointAdminModal } from './appoint-admin-modal';
import { useAdminLimit } from './parts/admin-limit';
import { changeAdmin } from './people/change-admin';
import { nameOf, type Person, PersonRow, RowButton, RowTag } from './people/person-row';

interface MembersListModalProps {
  visible: boolean;
  room: RoomSnapshot;
  members: UserIdentity[];
  seatedUserIds: string[];
  currentUserId: string | null;
  isOwner: boolean;
  onSelectUser: (user: UserIdentity) => void;
  onInviteToSeat: (userId: string) => void;
  onUpdated: () => void;
  onClose: () => void;
}

/** A row of the list. `draw` is only called when it scrolls into view, because popular rooms have hundreds of rows. */
interface Row {
  /**
   * Must be unique in the whole list. An admin can be a subscriber as well, so `group` joins the
   * user id with the group's text for an empty list. Two groups with the same text, or an id
   * listed twice in one group, would repeat a key.
   */
  key: string;
  draw: () => ReactNode;
}

/** Everybody in the room, and everybody with a role in it. Anonymous users stay anonymous here, too. */
export function MembersListModal(props: MembersListModalProps) {
  const { visible, room, members, seatedUserIds, currentUserId, isOwner, onInviteToSeat, onClose } = props;
  const { t } = useTranslation('rooms');
  const bottom = useBottomInset(38);
  // Looked up by user id. A truthy entry puts the speaker-off icon on that person's row.
  const speakersOff = useRoomStore((state) => state.speakerMutedUsers);
  const [isRolesTab, setRolesTab] = useState(false);
  const [isAppointing, setAppointing] = useState(false);
  // The first frame shows the empty sheet only, so that it opens at once.
  const hasDrawnSheet = useFramesDrawn() > 0;
  // The defaults keep the counts and groups working for a room that comes without these lists.
  const { ownerId, admins = [], subscribers = [] } = room;
  const adminLimit = useAdminLimit(room);

  const rowOf = (userId: string, children: ReactNode) => (
    <MemberRow
      userId={userId}
      isGolden={userId === ownerId}
      suffix={userId === currentUserId && !isRolesTab ? ' (You)' : ''}
      onPress={(person) => {
        // The sheet closes before the person is handed on. `members` has the full record of
        // somebody in the room. An absent admin or follower isn't in it, so the row's own person
        // is passed, and that one has just the fields set by `personOf`.
        onClose();
        props.onSelectUser(members.find((member) => member.userId === userId) ?? (person as UserIdentity));
      }}
    >
      {children}
    </MemberRow>
  );
  /** A heading with a row for each person below it, or with the text `nobody` if there are none. */
  const group = (
    head: ReactNode,
    userIds: string[],
    nobody: string,
    extrasOf: (userId: string) => ReactNode,
  ): Row[] => [
    { key: `head of ${nobody}`, draw: () => head },
    ...userIds.map((userId) => ({
      key: `${userId} of ${nobody}`,
      // `extrasOf` runs inside `draw` as well, so work such as the search for a seat is done for
      // rendered rows and not for the whole room at once.
      draw: () => rowOf(userId, extrasOf(userId)),
    })),
    ...(userIds.length === 0 ? [{ key: nobody, draw: () => <Nobody text={nobody} /> }] : []),
  ];
  // The owner is tested first, so an owner who is also listed in `admins` shows as host.
  const roleOf = (userId: string) =>
    userId === ownerId ? '👑 Host' : admins.includes(userId) ? '🛡️ Admin' : null;
  const marks = (userId: string) => (
    <>
      {roleOf(userId) && <RowTag text={roleOf(userId)!} />}
      {speakersOff[userId] && (
        <View accessible accessibilityLabel="Speaker off">
          <Icon name="volume-off" size={17} color="#ff8c9c" />
        </View>
      )}
    </>
  );
  // Keeps the order of `members`, and an empty array drops the entry. With members a, b, c and b
  // seated, `true` gives b and `false` gives a and c. An id in `seatedUserIds` that isn't in
  // `members` lands in neither group.
  const idsOf = (isSeated: boolean) =>
    members.flatMap(({ userId }) => (seatedUserIds.includes(userId) === isSeated ? userId : []));

  const removeAdmin = async (userId: string) => {
    // A falsy result ends it here: no refresh and no success message.
    if (!(await changeAdmin(room, userId, false))) return;
    props.onUpdated();
    AppAlert.alert('Admin Removed', 'Admin privileges removed successfully.');
  };
  // Nothing changes until the user confirms. The alert doesn't wait for its button's work, so the
  // promise of `removeAdmin` is dropped with `void`.
  const askToRemove = (userId: string) =>
    AppAlert.alert(
      'Remove Admin?',
      `Are you sure you want to remove admin privileges for ${nameOf(personOf(userId))}?`,
      [
        { text: 'Cancel', style: 'cancel' },
        { text: 'Remove', style: 'destructive', onPress: () => void removeAdmin(userId) },
      ],
    );
  const peopleHere = (): Row[] => {
    const seated = idsOf(true);
    const listeners = idsOf(false);
    return [
      ...group(
        <Heading text={`🎙️ On Stage / Seated (${seated.length})`} />,
        seated,
        'No members currently seated on stage',
        (userId) => {
          // The seated ids and `seatsArray` reach this component separately and may disagree for a
          // moment. A person without a matching seat stays in the group and just gets no seat tag.
          // The tag adds 1 to the index, so `seatIndex` 0 reads "Seat #1".
          const seat = room.seatsArray.find((one) => seatUserId(one) === userId);
          return (
            <>
              {marks(userId)}
              {seat && <RowTag text={`Seat #${seat.seatIndex + 1}`} />}
            </>
          );
        },
      ),
      ...group(
        <Heading text={`🎧 Listeners & Audience (${listeners.length})`} />,
        listeners,
        'No unseated listeners currently in the room',
        (userId) => (
          <>
            {marks(userId)}
            {userId !== currentUserId && (
              <RowButton label="📩 Invite" onPress={() => onInviteToSeat(userId)} />
            )}
          </>
        ),
      ),
    ];
  };
  // Works from the ids in `room`, not from `members`, so it also lists people who are absent. The
  // first group has exactly one id and never shows its text for an empty list. The remove button
  // needs an owner as viewer and is left out on the owner's own row.
  const peopleWithRole = (): Row[] => [
    ...group(<Heading text={`👑 ${t('roomOwner')}`} />, [ownerId], '', () => (
      <RowTag text={`👑 ${t('owner')}`} />
    )),
    ...group(
      <View style={styles.headLine}>
        <Heading text={`🛡️ Room Admins (${admins.length}/${adminLimit})`} />
        {isOwner && <RowButton label="Appoint" onPress={() => setAppointing(true)} />}
      </View>,
      admins,
      t('noAdminsAssignedYet'),
      (userId) => (
        <>
          {isOwner && userId !== ownerId && (
            <RowButton isDanger label={`✕ ${t('remove')}`} onPress={() => askToRemove(userId)} />
          )}
          <RowTag text={`👑 ${t('admin')}`} />
        </>
      ),
    ),
    ...group(
      <Heading text={`⭐ Subscribers & Followers (${subscribers.length})`} />,
      subscribers,
      t('noSubscribersYetForThisRoom'),
      () => <RowTag text={`⭐ ${t('subscribed')}`} />,
    ),
  ];
  // The second tab's count adds 1 for the owner: 2 admins and 5 subscribers give 8, and somebody
  // in both lists counts twice. The list's `key` changes with the tab, so switching mounts a new
  // list that starts at the top instead of keeping the old scroll position.
  return (
    <RoomSheet visible={visible} onClose={onClose} title="Room Members" height="85%">
      <Tabs
        isUneven
        tabs={[
          { key: 'here', label: `👥 In-Room (${members.length})` },
          { key: 'roles', label: `⭐ Admins & Subs (${admins.length + subscribers.length + 1})` },
        ]}
        activeKey={isRolesTab ? 'roles' : 'here'}
        onSelect={(key) => setRolesTab(key === 'roles')}
        style={styles.tabs}
      />
      <FlatList
        key={String(isRolesTab)}
        style={styles.body}
        contentContainerStyle={[styles.list, { paddingBottom: bottom }]}
        data={!hasDrawnSheet ? [] : isRolesTab ? peopleWithRole() : peopleHere()}
        keyExtractor={({ key }) => key}
        renderItem={({ item }) => <>{item.draw()}</>}
        initialNumToRender={12}
        windowSize={7}
      />
      {isAppointing && (
        <AppointAdminModal
          visible
          room={room}
          inRoomUsers={members}
          onAdminAppointed={props.onUpdated}
          onClose={() => setAppointing(false)}
        />
      )}
    </RoomSheet>
  );
}

function personOf(userId: string, record?: UserIdentity): Person {
  // The resolver takes records in a map by user id, so a single record is wrapped in one. Without
  // a record, `undefined` is passed on. The levels below use `||`, so a level of 0 becomes 1 just
  // like a missing one.
  const known = resolveRoomIdentity(userId, null, record && { [userId]: record });
  return {
    userId,
    username: known.displayName,
    displayName: known.displayName,
    avatarUrl: known.avatarUrl,
    avatarFrame: known.avatarFrame,
    identity: {
      blueLevel: known.blueLevel || 1,
      pinkLevel: known.pinkLevel || 1,
      vipTier: known.vipTier,
      svipTier: known.svipTier,
    },
  };
}

interface MemberRowProps {
  userId: string;
  isGolden: boolean;
  suffix: string;
  onPress: (person: Person) => void;
  children: ReactNode;
}

/** Loads its person when it is rendered, as a room may have thousands of followers. */
function MemberRow({ userId, onPress, ...row }: MemberRowProps) {
  // Selects this one user's record, so a row redraws when its own entry changes and not whenever
  // another person is loaded.
  const record = useIdentityCacheStore(({ usersById }) => usersById[userId]);
  const isKnown = record !== undefined;
  // Depends on whether the record exists, not on the record itself, so later updates of a known
  // person don't run this again. It has to be an effect because a render must not change a store.
  useEffect(() => {
    if (!isKnown) enqueueMissingUser(userId);
  }, [userId, isKnown]);
  const person = personOf(userId, record);
  return <PersonRow {...row} person={person} onPress={() => onPress(person)} />;
}

const Heading = ({ text }: { text: string }) => (
  <Text accessibilityRole="header" style={styles.heading}>
    {text}
  </Text>
);

const Nobody = ({ text }: { text: string }) => <Text style={styles.nobody}>{text}</Text>;

/**
 * `flexShrink` lets a long heading wrap beside the Appoint button instead of pushing it out of the
 * line.
 */
const styles = StyleSheet.create({
  tabs: { marginHorizontal: 16, marginVertical: 10 },
  body: { flex: 1 },
  list: { gap: 8, paddingHorizontal: 16 },
  heading: {
    flexShrink: 1,
    marginTop: 8,
    fontSize: 12.5,
    lineHeight: 18,
    fontWeight: '800',
    textTransform: 'uppercase',
    color: hues.lilac[600],
  },
  headLine: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  nobody: {
    paddingVertical: 12,
    fontSize: 13.5,
    lineHeight: 19,
    textAlign: 'center',
    color: hues.lilac[700],
  },
});
