// All rooms: pins them to the top of Explore, resets their rockets, and closes them.

import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { resetAllRockets, resetRoomRocket } from '@/features/rooms/api';
import { useDebounced } from '@/hooks/use-debounced';
import { AppAlert } from '@/lib/alert';
import type { AdminRoom } from '@/shared/wire/admin-content';
import { SearchField } from '@/ui/primitives/search-field';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { unpinRoom } from '../api';
import { ADMIN_KEYS } from '../keys';
import { PinRoomModal, ROOM_LISTS } from '../pin-room-modal';
import { Chip, Pill, Row } from '../rows';
import { Section } from '../section';
import { askFirst, useAction } from '../use-action';
import { forceCloseRoom, listAdminRooms, listPinnedRooms } from './api';
import { PagedRows } from './paged-rows';

/**
 * Each distinct filter text has its own query key and so its own request. Waiting 300 ms for the
 * typing to settle keeps a name of eight letters from asking for eight lists.
 */
const TYPING_MS = 300;

/**
 * Two queries feed both sections: the pinned rooms fill the upper one and also correct the ranks
 * shown in the lower one. Both sections open the same pin dialog through the pinning state.
 */
export function RoomsSection() {
  const { t } = useTranslation('admin');
  const [filter, setFilter] = useState('');
  // The room that the pin dialog is about, or null while none is chosen. "Edit" stores the pinned
  // room itself, while a row of the lower list stores a copy that carries the rank it shows.
  const [pinning, setPinning] = useState<AdminRoom | null>(null);
  const wanted = useDebounced(filter, TYPING_MS);
  const pins = useQuery({ queryKey: ADMIN_KEYS.roomPins, queryFn: listPinnedRooms });
  // The settled text is part of the key, so a slow answer to an older filter lands in its own
  // cache entry and can't replace the rooms of the newer one.
  const list = useQuery({ queryKey: ADMIN_KEYS.rooms(wanted), queryFn: () => listAdminRooms(wanted) });
  const rooms = list.data ?? [];
  const pinned = pins.data ?? [];

  // One action serves all pinned rooms, so while one is being unpinned, every "Unpin" button is
  // busy.
  const unpin = useAction(unpinRoom, { changes: ROOM_LISTS, failure: ['Error', 'Failed to unpin room'] });
  const close = useAction(forceCloseRoom, { changes: ROOM_LISTS });
  // The question keeps the _id of the room it names, so a list that reloads while the dialog is
  // open can't redirect the confirmation to another room.
  const askToClose = ({ _id, roomName }: AdminRoom) =>
    askFirst(
      `Close "${roomName}"?`,
      "Everybody in it is sent out, and its owner can't open it again.",
      t('forceClose'),
      () => close.run(_id),
    );
  const resetAll = useAction(resetAllRockets, {
    changes: ROOM_LISTS,
    failure: ['Error', 'Failed to reset all rockets'],
    onDone: () => AppAlert.alert('Success', 'All rooms rocket progress reset to 0.'),
  });
  const askResetAll = () =>
    askFirst(
      'Confirm Reset All Rockets',
      'Reset all rooms daily rocket progress to 0 coins for fresh testing?',
      'Reset All',
      resetAll.run,
    );

  // The key on PagedRows remounts it for each new filter, so paging starts afresh. A row whose own
  // data says rank 2, while the pinned list says 1, shows 1 and also hands 1 to the dialog.
  return (
    <>
      <Section
        icon="pin"
        color={colors.accent.gold}
        title="Explore Pinned Rooms"
        load={pins}
        empty={pinned.length === 0 && 'No rooms currently pinned on Explore.'}
        tools={<Text style={styles.note}>Appears before rocket pins</Text>}
      >
        {pinned.map((room) => (
          <View key={room._id} style={styles.pin}>
            <Chip text={`#${room.adminPinRank}`} tone="gold" />
            <Text numberOfLines={1} style={styles.name}>
              {room.roomName}
            </Text>
            <Pill label="Edit" onPress={() => setPinning(room)} />
            <Pill label="Unpin" tone="danger" busy={unpin.busy} onPress={() => unpin.run(room._id)} />
          </View>
        ))}
      </Section>
      <Section
        icon="mic"
        color="#7fb2ff"
        title={t('roomOversight')}
        load={list}
        empty={rooms.length === 0 && t('noActiveRoomsFound')}
        tools={
          <>
            <Pill
              label={`🚀 ${t('resetAllRoomRocketsDevtest')}`}
              tone="gold"
              busy={resetAll.busy}
              onPress={askResetAll}
            />
            <SearchField value={filter} placeholder="Filter rooms by name..." onChangeText={setFilter} />
          </>
        }
      >
        <PagedRows key={wanted} rows={rooms}>
          {(room) => (
            <RoomRow
              key={room._id}
              room={room}
              // Prefer the rank from the list of pinned rooms, which is more recent.
              rank={pinned.find(({ _id }) => _id === room._id)?.adminPinRank ?? room.adminPinRank}
              isClosing={close.busy}
              onPin={(adminPinRank) => setPinning({ ...room, adminPinRank })}
              onClose={() => askToClose(room)}
            />
          )}
        </PagedRows>
      </Section>
      <PinRoomModal room={pinning} currentRank={pinning?.adminPinRank} onClose={() => setPinning(null)} />
    </>
  );
}

interface RoomRowProps {
  room: AdminRoom;
  /**
   * Null, undefined and 0 all count as not pinned, because the row only tests whether the value is
   * truthy.
   */
  rank?: number | null;
  /**
   * True while any room is being closed, since the section shares one close action among its rows.
   */
  isClosing: boolean;
  onPin: (rank?: number | null) => void;
  onClose: () => void;
}

/**
 * Unlike closing, the rocket reset belongs to the row: each one has its own action, so
 * "Resetting…" appears only on the room concerned.
 */
function RoomRow({ room, rank, isClosing, onPin, onClose }: RoomRowProps) {
  const { t } = useTranslation('admin');
  const { _id, roomName, maxSeats, isClosed } = room;
  const reset = useAction(resetRoomRocket, {
    changes: ROOM_LISTS,
    failure: ['Error', 'Failed to reset room rocket'],
    onDone: () => AppAlert.alert('Success', `Rocket progress for "${roomName}" reset to 0.`),
  });
  const askToReset = () =>
    askFirst(
      'Reset this rocket?',
      `"${roomName}" loses what its guests have given towards today's rocket.`,
      'Reset',
      () => reset.run(_id),
    );
  // A room with rank 3 shows "PIN #3" and a gold "📌 #3" button; one without shows "📌 Pin". Closing
  // a room removes only its close button, so it can still be pinned or reset.
  return (
    <Row
      title={roomName}
      facts={[`${maxSeats ?? '—'} seats · Status: ${isClosed ? 'CLOSED' : 'ACTIVE'}`]}
      actions={rank ? <Chip text={`PIN #${rank}`} tone="gold" /> : undefined}
    >
      <View style={styles.buttons}>
        <Pill
          label={rank ? `📌 #${rank}` : '📌 Pin'}
          tone={rank ? 'gold' : 'good'}
          onPress={() => onPin(rank)}
        />
        <Pill label={reset.busy ? 'Resetting…' : '🚀 Reset Rocket'} busy={reset.busy} onPress={askToReset} />
        {!isClosed && <Pill label={t('forceClose')} tone="danger" busy={isClosing} onPress={onClose} />}
      </View>
    </Row>
  );
}

/**
 * The name takes the width that is left, so a long one is cut off and the buttons beside it stay
 * in view.
 */
const styles = StyleSheet.create({
  note: { color: hues.lilac[800], fontSize: 11.5, lineHeight: 16 },
  pin: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1, color: hues.white, fontSize: 13.5, lineHeight: 19, fontWeight: '700' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 7 },
});
