// A preview of the room in a theme. Its name, ID and owner are real; the other people and the chat are made up.
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { resolveRoomIdentity } from '@/features/rooms';
import { seatUserId } from '@/shared/seat-user-id';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { Icon } from '@/ui/icon';
import { Avatar } from '@/ui/identity/avatar';
import { Text } from '@/ui/text';
import { colors, hues } from '@/ui/theme';

const GUESTS: Record<number, string | undefined> = { 2: '🎤', 3: '🎧', 4: '🎵' };
const SPEAKING_SEAT = 3;
const SEATS = [1, 2, 3, 4, 5, 6, 7, 8];

export function MockRoom({ room }: { room: RoomSnapshot }) {
  const { t } = useTranslation('rooms');
  return (
    <View style={styles.room}>
      <View style={styles.header}>
        <Text style={styles.planet}>🪐</Text>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.name}>
            {room.roomName || t('voiceRoom')}
          </Text>
          <Text numberOfLines={1} style={styles.id}>
            {`ID: ${room.displayId || room._id.slice(-6) || '100001'}`}
          </Text>
        </View>
        <Text style={styles.people}>👥 12</Text>
      </View>
      <View style={styles.seats}>
        {SEATS.map((number) => (
          <View key={number} style={styles.seat}>
            {number === 1 ? <OwnerSeat photoUrl={room.photoUrl} /> : <MockSeat number={number} />}
            <Text numberOfLines={1} style={styles.label}>
              {number === 1 ? t('owner') : `${t('seat')} ${number}`}
            </Text>
          </View>
        ))}
      </View>
      <View style={styles.chat}>
        <Text style={styles.line}>
          <Text style={styles.bot}>{t('mockBotUser')}</Text>
          {t('mockWelcome', { roomName: room.roomName || 'the room' })}
        </Text>
        <Text style={styles.line}>
          <Text style={styles.guest}>{t('mockUser')}</Text>
          {t('mockPreviewActive')}
        </Text>
      </View>
    </View>
  );
}

function OwnerSeat({ photoUrl }: { photoUrl: string | null }) {
  const seat = useRoomStore((state) => state.room?.seatsArray.find(({ seatIndex }) => seatIndex === 0));
  const owner = resolveRoomIdentity(seatUserId(seat));
  return (
    <View style={[styles.disc, styles.golden]}>
      <Avatar
        size={36}
        uri={owner.avatarUrl || photoUrl}
        frameUrl={owner.avatarFrame}
        userId={owner.userId || undefined}
        // An empty seat shows the room's picture. Without a user, `displayName` is "Anonymous", and an avatar with
        // that label shows no picture.
        label={owner.userId ? owner.displayName : undefined}
      />
    </View>
  );
}

const MockSeat = ({ number }: { number: number }) => (
  <View style={styles.disc}>
    {GUESTS[number] ? (
      <Text style={styles.glyph}>{GUESTS[number]}</Text>
    ) : (
      <Icon name="add" size={20} color="rgba(255, 255, 255, 0.7)" />
    )}
    {number === SPEAKING_SEAT && (
      <View style={styles.speaker}>
        <Icon name="volume-high" size={10} color={hues.white} />
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  room: { flexShrink: 1, gap: 11 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 8,
    borderRadius: 26,
    backgroundColor: 'rgba(10, 4, 24, 0.5)',
  },
  planet: {
    width: 38,
    overflow: 'hidden',
    borderRadius: 19,
    fontSize: 20,
    lineHeight: 38,
    textAlign: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.14)',
  },
  texts: { flex: 1 },
  name: { fontSize: 14, lineHeight: 20, fontWeight: '800', color: hues.white },
  id: { fontSize: 11, lineHeight: 15, color: hues.lilac[200] },
  people: { paddingHorizontal: 8, fontSize: 12.5, lineHeight: 18, fontWeight: '700', color: hues.white },
  seats: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 8 },
  seat: { width: '25%', alignItems: 'center', gap: 3 },
  disc: {
    width: 46,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.3)',
    backgroundColor: 'rgba(10, 4, 24, 0.45)',
  },
  golden: { borderWidth: 2, borderColor: colors.accent.gold },
  glyph: { fontSize: 22, lineHeight: 30 },
  speaker: {
    position: 'absolute',
    end: -2,
    bottom: -2,
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    backgroundColor: hues.green[500],
  },
  label: { maxWidth: '96%', fontSize: 11.5, lineHeight: 16, color: hues.white },
  chat: { alignItems: 'flex-start', gap: 4 },
  line: {
    overflow: 'hidden',
    maxWidth: '92%',
    paddingHorizontal: 11,
    paddingVertical: 3,
    borderRadius: 13,
    fontSize: 12.5,
    lineHeight: 18,
    color: hues.white,
    backgroundColor: 'rgba(10, 4, 24, 0.5)',
  },
  bot: { fontWeight: '800', color: colors.accent.gold },
  guest: { fontWeight: '800', color: '#8fd3ff' },
});
