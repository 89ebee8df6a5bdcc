/*
 * Shows the live rooms it is given, or an invitation to start one if there are none. Each room is
 * used in two ways: cardOf reshapes it for the room card shared with the home screen, and
 * featuredIn picks the person named in the card's footer. The tab loads nothing itself and keeps
 * no state. Pressing a card goes to openRoom, and both start buttons go to startRoom.
 */
import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { RoomCard } from '@/features/home/room-card';
import { openRoom } from '@/features/room-session/open-room';
import type { FamilyRoom } from '@/shared/wire/family';
import type { RoomListItem } from '@/shared/wire/room';
import { ZefaGoldButton } from '@/ui/gold-button';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Pressable } from '@/ui/pressable';
import { type Load, Loaded } from '@/ui/primitives/loaded';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';
import { EmptyNotice } from '../parts/empty-notice';
import { featuredIn } from './featured';

/**
 * Used by the empty notice and by the header above the list. It pushes the route, so going back
 * returns to this tab.
 */
const startRoom = () => router.push('/room-create');

/** Rooms in which members of the family are live. */
export const RoomsTab = ({ rooms }: { rooms: Load<FamilyRoom[]> }) => (
  <Loaded of={rooms}>{(live) => (live.length > 0 ? <LiveRooms rooms={live} /> : <NoRooms />)}</Loaded>
);

/**
 * Takes the place of the header as well as the list, so it needs a start button of its own.
 */
function NoRooms() {
  const { t } = useTranslation('clans');
  return (
    <EmptyNotice icon="radio-outline" title={t('noClanRoomsLive')} text={t('noClanRoomsLiveDesc')}>
      <ZefaGoldButton title={t('startRoom')} icon="mic" onPress={startRoom} style={styles.start} />
    </EmptyNotice>
  );
}

/**
 * RoomsTab renders this only for a list with at least one room, so the label never has to cope
 * with zero. It counts rooms, not people: one room gives "1 Voice Room Live", three give "3 Voice
 * Rooms Live".
 */
function LiveRooms({ rooms }: { rooms: FamilyRoom[] }) {
  const { t } = useTranslation('clans');
  return (
    <>
      <View style={styles.head}>
        <View style={styles.live}>
          <View style={styles.dot} />
          <Text numberOfLines={1} style={styles.liveText}>
            {`${rooms.length} ${rooms.length === 1 ? 'Voice Room Live' : 'Voice Rooms Live'}`}
          </Text>
        </View>
        <Pressable hitSlop={6} onPress={startRoom} style={styles.small}>
          <Icon name="mic" size={13} color={colors.accent.gold} />
          <Text numberOfLines={1} style={styles.smallText}>
            {t('startRoom')}
          </Text>
        </Pressable>
      </View>
      {rooms.map((room) => {
        // Null if the owner isn't a member of the family and no member is listed in the room. The
        // card then gets null as its footer and is still shown.
        const person = featuredIn(room);
        return (
          <View key={room._id}>
            <RoomCard
              room={cardOf(room)}
              onPressRoom={openRoom}
              footer={person && <Featured person={person} />}
            />
          </View>
        );
      })}
    </>
  );
}

/**
 * Builds the list item field by field, so what concerns only the family, such as clanMembers,
 * stays behind and reaches the screen through the footer instead. seatsArray and moderators are
 * always empty here and maxSeats may be a filled-in 0, so don't conclude from this object that
 * nobody is seated or moderating. A missing hasPassword becomes false.
 */
const cardOf = (room: FamilyRoom): RoomListItem => ({
  _id: room._id,
  roomName: room.roomName,
  description: room.description,
  ownerId: room.ownerId,
  photoUrl: room.photoUrl,
  maxSeats: room.maxSeats ?? 0,
  seatsArray: [],
  totalOccupants: room.totalOccupants,
  hasPassword: !!room.hasPassword,
  tags: room.tags,
  moderators: [],
});

/**
 * Its type is what featuredIn returns, minus null, so a new field there is available here without
 * another declaration. With a count of 4, a named owner is followed by +4, because the owner isn't
 * in the count, but a named member by +3. At 0 the number is left out.
 */
const Featured = ({ person }: { person: NonNullable<ReturnType<typeof featuredIn>> }) => (
  <View style={styles.featured}>
    <Avatar uri={person.avatarUrl} label={person.name} size={22} />
    <Text numberOfLines={1} style={styles.name}>
      {person.name}
    </Text>
    <Text numberOfLines={1} style={styles.role}>
      {person.role}
    </Text>
    {person.others > 0 && <Text numberOfLines={1} style={styles.others}>{`+${person.others}`}</Text>}
  </View>
);

/**
 * In the footer only the name may shrink, so a long one is cut off while the role and the number
 * stay whole. The role's overflow setting clips its background to the rounded corners.
 */
const styles = StyleSheet.create({
  start: { marginTop: 18 },
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 10,
    minHeight: 36,
  },
  live: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 7,
    paddingHorizontal: 11,
    paddingVertical: 5,
    borderRadius: 14,
    backgroundColor: 'rgba(239, 68, 68, 0.18)',
  },
  dot: {
    width: 8,
    height: 8,
    borderRadius: 4,
    backgroundColor: hues.red[500],
    boxShadow: '0px 0px 8px #ef4444',
  },
  liveText: { color: '#ffb4b4', fontSize: 12.5, lineHeight: 18, fontWeight: '800' },
  small: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    flexShrink: 1,
    minHeight: 34,
    paddingHorizontal: 12,
    borderRadius: 17,
    borderWidth: 1,
    borderColor: 'rgba(255, 200, 77, 0.5)',
  },
  smallText: { flexShrink: 1, color: colors.accent.gold, fontSize: 12.5, lineHeight: 18, fontWeight: '800' },
  featured: { flexDirection: 'row', alignItems: 'center', gap: 7, paddingHorizontal: 12, paddingVertical: 7 },
  name: { flexShrink: 1, color: '#ece4ff', fontSize: 12.5, lineHeight: 18, fontWeight: '700' },
  role: {
    flexShrink: 0,
    paddingHorizontal: 7,
    borderRadius: 7,
    overflow: 'hidden',
    backgroundColor: 'rgba(255, 215, 0, 0.14)',
    color: hues.gold.pure,
    fontSize: 10.5,
    lineHeight: 17,
    fontWeight: '800',
  },
  others: { flexShrink: 0, color: '#9a8cc0', fontSize: 12, lineHeight: 17, fontWeight: '700' },
});
