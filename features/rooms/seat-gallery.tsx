// Seats in all their states, for developers. Parameters of the address choose what is shown: `count=13`, `full`,
// `theme=holi`, `team` (a battle), `cinema` (small seats below a video), and `sheet=notice` or `sheet=invitation`.

import { useLocalSearchParams } from 'expo-router';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { MIC_WAVE_REGISTRY } from '@/features/cosmetics/mic-wave-styles';
import type { UserIdentity } from '@/shared/wire/identity';
import type { WireSeat } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { AppBackground } from '@/ui/app-background';
import { personAt } from '@/ui/identity/gallery/people';
import { useScale } from '@/ui/scale';
import { Text } from '@/ui/text';
import { hues } from '@/ui/theme';
import { ModerationNoticeModal } from './seat-sheets/moderation-notice';
import { SeatInvitationModal } from './seat-sheets/seat-invitation';
import { CinemaSeats } from './seats/cinema-seats';
import { RoomSeatItem, SpecialSeat } from './seats/room-seat-item';
import {
  computeSeatLayout,
  isSpecialSeatIndex,
  SEAT_AREA_PAD_X,
  SPECIAL_PAIR_GAP,
  SUPER_SEAT_INDEX,
  scaled,
} from './seats/seat-layouts';

const WAVES = Object.keys(MIC_WAVE_REGISTRY);
const FRAMES = [null, 'frame_pink_roses', 'custom:crystal_fire_palace', null, 'frame_gold_starry_halo', null];

const userAt = (i: number): UserIdentity => {
  const { id, name, photo } = personAt(i);
  return {
    userId: id,
    displayName: name,
    avatarUrl: i % 7 === 5 ? null : photo,
    avatarFrame: FRAMES[i % FRAMES.length],
    micWave: WAVES[i % WAVES.length],
  };
};

const seatAt = (i: number, isFull: boolean): WireSeat => ({
  seatIndex: i,
  userId: isFull || i % 3 !== 2 ? personAt(i).id : null,
  isMuted: i === 7 || i === 8,
  isLocked: i === 5,
  micWave: null,
  micMuted: !isFull && i % 4 === 1,
});

export default function SeatGallery() {
  const { count = '9', full, theme, team, cinema, sheet } = useLocalSearchParams<Record<string, string>>();
  const { scale } = useScale();
  const { width } = useWindowDimensions();
  const seatCount = Number(count);
  const isFull = full !== undefined;
  const seats = Array.from({ length: seatCount }, (_, i) => seatAt(i, isFull));

  useEffect(() => {
    const ids = Array.from({ length: 30 }, (_, i) => personAt(i).id);
    useRoomStore.setState({
      speakingUsers: Object.fromEntries(ids.map((id, i) => [id, isFull || i % 2 === 0])),
      speakerMutedUsers: { u_3: !isFull },
      seatReactions: { u_6: 'lucky-number:7', u_9: 'emojis/lucky/coin_tails' },
      pk:
        team !== undefined
          ? {
              status: 'battle',
              battle: {
                battleId: 'b',
                mode: 'team',
                status: 'active',
                scoreA: 0,
                scoreB: 0,
                diamondsA: 0,
                diamondsB: 0,
              },
            }
          : { status: 'idle' },
      room: { _id: 'gallery', maxSeats: seatCount } as never,
    });
    const give = () =>
      useRoomStore
        .getState()
        .triggerSeatGift('u_1', { giftName: 'Rose', iconUrl: 'gifts/icons/gift_diamond_ring', quantity: 3 });
    give();
    const timer = setInterval(give, 3600);
    return () => clearInterval(timer);
  }, [isFull, seatCount, team]);

  const viewer = { myUserId: 'u_0', isMyMicMuted: false, isMyAnonymous: false, themePackId: theme };
  const { rows, size, rowGap, colGap } = computeSeatLayout(
    seatCount,
    width - scaled(SEAT_AREA_PAD_X, scale),
    0,
    scale,
  );
  let next = 0;
  const seatRows = rows.map((length, row) => {
    const taken = seats.slice(next, next + length);
    next += length;
    return row === 0 && length === 1
      ? [...taken, { ...seatAt(21, true), seatIndex: SUPER_SEAT_INDEX }]
      : taken;
  });
  return (
    <AppBackground>
      <ScrollView contentContainerStyle={styles.page}>
        <Text style={styles.title}>
          {seatCount} seats, {size} wide, {colGap} apart
        </Text>
        {cinema !== undefined ? (
          <CinemaSeats
            seats={seats}
            identityByUserId={Object.fromEntries(
              seats.map(({ seatIndex }) => [`u_${seatIndex}`, userAt(seatIndex)]),
            )}
            onSeatPress={doNothing}
            {...viewer}
          />
        ) : (
          <View style={{ width: '100%', rowGap }}>
            {seatRows.map((row) => (
              <View
                key={row[0]?.seatIndex}
                style={[
                  styles.row,
                  row.some(({ seatIndex }) => seatIndex === SUPER_SEAT_INDEX) && {
                    justifyContent: 'center',
                    gap: scaled(SPECIAL_PAIR_GAP, scale),
                  },
                ]}
              >
                {row.map((seat) => (
                  <SpecialSeat key={seat.seatIndex} kind="owner" size={size}>
                    <RoomSeatItem
                      seat={seat}
                      size={size}
                      identity={seat.userId ? userAt(Number(seat.userId.slice(2))) : undefined}
                      isHostSeat={seat.seatIndex === 0}
                      isCinemaSeat={isSpecialSeatIndex(seat.seatIndex)}
                      hasThroneGlow={seat.seatIndex === 3}
                      onPress={doNothing}
                      {...viewer}
                    />
                  </SpecialSeat>
                ))}
              </View>
            ))}
          </View>
        )}
      </ScrollView>
      <ModerationNoticeModal
        visible={sheet === 'notice'}
        code="TARGET_IS_OWNER"
        message={null}
        onClose={doNothing}
      />
      <SeatInvitationModal
        visible={sheet === 'invitation'}
        invitation={{ seatIndex: 6, hostName: 'Asha', hostAvatarUrl: personAt(0).photo }}
        onAccept={doNothing}
        onDecline={doNothing}
        onClose={doNothing}
      />
    </AppBackground>
  );
}

const doNothing = () => {};

const styles = StyleSheet.create({
  page: { paddingVertical: 40 },
  title: { color: hues.white, textAlign: 'center', marginBottom: 24 },
  row: { flexDirection: 'row', width: '100%', justifyContent: 'space-evenly' },
});
