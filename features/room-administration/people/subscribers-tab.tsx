/*
 * Lists the subscribers of a room, lets the user subscribe or unsubscribe, and lets managers
 * appoint a subscriber as admin. The people come from `useSubscribers`, which is asked for more
 * when the list nears its end, while the room snapshot decides who is subscribed or already an
 * admin. Loading and errors appear in place of the rows as long as there are none. Once there are
 * some, an error moves to the footer, so the rows stay visible.
 */
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, View } from 'react-native';
import { toggleFollow } from '@/features/rooms';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { tapLightly } from '@/lib/platform/haptics';
import type { RoomSnapshot } from '@/shared/wire/room';
import { Loaded } from '@/ui/primitives/loaded';
import { PrimaryButton } from '@/ui/primitives/primary-button';
import { SkeletonList } from '@/ui/primitives/skeleton-list';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { useAdminLimit } from '../parts/admin-limit';
import { changeAdmin } from './change-admin';
import { Nothing } from './nothing';
import { PersonRow, RowButton } from './person-row';
import { useSubscribers } from './use-directory';

interface SubscribersTabProps {
  room: RoomSnapshot;
  myUserId: string | null;
  canManage: boolean;
  onUpdated: () => void;
}

export function SubscribersTab({ room, myUserId, canManage, onUpdated }: SubscribersTabProps) {
  const { t } = useTranslation('rooms');
  const { load, people, loadMore } = useSubscribers(room);
  const { busy, run } = useOneAtATime();
  // Either list may be missing from the snapshot and then counts as empty.
  const { admins = [], subscribers: ids = [] } = room;
  // Looks in the snapshot and not in `people`, which may not have been loaded as far as this user
  // yet.
  const isSubscribed = myUserId !== null && ids.includes(myUserId);
  // Hides the appoint buttons once the room is full: with a limit of 3, they show for 2 admins but
  // not for 3. `changeAdmin` tests the limit again before it sends anything.
  const hasFreeSlot = admins.length < useAdminLimit(room);

  // `run` wraps the whole request, and its `busy` flag keeps the button in its loading state.
  const toggle = () =>
    run(async () => {
      tapLightly();
      // Passes the current state, not the wanted one. The result is compared with undefined, so
      // false would still count as an update.
      if ((await toggleFollow(room._id, isSubscribed)) !== undefined) onUpdated();
    });
  const appoint = async (userId: string) => {
    tapLightly();
    if (await changeAdmin(room, userId, true)) onUpdated();
  };
  return (
    <FlatList
      data={people}
      keyExtractor={({ userId }) => userId}
      renderItem={({ item }) => (
        <PersonRow person={item}>
          {canManage && hasFreeSlot && !admins.includes(item.userId) && (
            <RowButton label={`+ ${t('admin')}`} onPress={() => void appoint(item.userId)} />
          )}
        </PersonRow>
      )}
      initialNumToRender={12}
      windowSize={7}
      onEndReached={loadMore}
      ListHeaderComponent={
        <View style={styles.head}>
          <PrimaryButton
            label={isSubscribed ? '✓ Subscribed to Room' : '+ Subscribe / Follow Room'}
            variant={isSubscribed ? 'secondary' : 'primary'}
            loading={busy}
            onPress={() => void toggle()}
          />
          <Text style={styles.line}>{t('subscribingPinsThisRoomToYour')}</Text>
        </View>
      }
      ListEmptyComponent={
        <Loaded of={load} waiting={<SkeletonList count={4} />}>
          <Nothing icon="people" text={t('noSubscribersYetBeTheFirst')} />
        </Loaded>
      }
      ListFooterComponent={people.length > 0 && load.isError ? <Loaded isSmall of={load} /> : null}
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1, minHeight: 240 },
  content: { gap: 8, paddingHorizontal: 16, paddingBottom: 20 },
  head: { gap: 8 },
  line: { fontSize: 13, lineHeight: 19, color: hues.lilac[600] },
});
