import { memo, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { UserIdentity } from '@/shared/wire/identity';
import type { WireSeat } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { Pressable } from '@/ui/pressable';
import { useScale } from '@/ui/scale';
import type { IdentityMap } from '../screen/derived/people';
import { RoomSeat } from './room-seat';
import type { SeatPressHandler } from './room-seat-item';
import { SEAT_CELL_EXTRA_H } from './seat-geometry';
import { OWNER_SEAT_INDEX } from './seat-indices';
import { computeWatchSeatGrid, WATCH_ROW_GAP, WATCH_SEAT_GAP } from './stage-heights';
import { useSeatOccupant } from './use-seat-occupant';

interface Viewer {
  myUserId?: string | null;
  isMyMicMuted: boolean;
  isMyAnonymous: boolean;
  themePackId?: string | null;
}

/** Renders a row of seats like the grid that is shown without a video. */
export type SeatRowRenderer = (
  seats: WireSeat[],
  size?: number,
  rowGap?: number,
  hasFixedSize?: boolean,
  isCinema?: boolean,
  colGap?: number,
) => ReactNode;

export interface CinemaSeatsProps extends Viewer {
  seats: WireSeat[];
  identityByUserId: IdentityMap;
  onSeatPress: SeatPressHandler;
  renderSeatRow?: SeatRowRenderer;
  availHeight?: number;
  /** Space to leave free beside the seats. */
  marginEnd?: number;
}

/** The rows of small seats that are shown while the room watches a video. */
export const CinemaSeats = memo(function CinemaSeats({
  seats,
  identityByUserId,
  onSeatPress,
  renderSeatRow,
  availHeight,
  marginEnd = 0,
  ...viewer
}: CinemaSeatsProps) {
  const { width } = useWindowDimensions();
  const { scale } = useScale();
  const gridAt = (scaling: number) =>
    computeWatchSeatGrid(seats.length, width - marginEnd, scaling, availHeight);
  const roomy = gridAt(1);
  const height = roomy.rowCount * (roomy.size + SEAT_CELL_EXTRA_H + WATCH_ROW_GAP) - WATCH_ROW_GAP;
  // If the rows are too high, small phones get more seats in a row. Otherwise the chat would cover the last row.
  const { rowSizes, size } = availHeight && height > availHeight ? gridAt(scale) : roomy;
  const rows = rowSizes.map((length, row) => {
    const first = rowSizes.slice(0, row).reduce((sum, before) => sum + before, 0);
    return seats.slice(first, first + length);
  });
  const hasFixedSize = true;
  const isCinema = true;
  return (
    <View style={[styles.rows, { paddingEnd: marginEnd }]}>
      {rows.map((row, index) => (
        <View key={index} style={styles.fullWidth}>
          {renderSeatRow ? (
            renderSeatRow(row, size, WATCH_ROW_GAP, hasFixedSize, isCinema)
          ) : (
            <View style={styles.row}>
              {row.map((seat) => (
                <CinemaSeatItem
                  key={seat.seatIndex}
                  seat={seat}
                  identity={seat.userId ? identityByUserId[seat.userId] : undefined}
                  size={size}
                  onPress={onSeatPress}
                  {...viewer}
                />
              ))}
            </View>
          )}
        </View>
      ))}
    </View>
  );
});

interface CinemaSeatItemProps extends Viewer {
  seat: WireSeat;
  identity?: UserIdentity;
  size: number;
  onPress: SeatPressHandler;
}

export const CinemaSeatItem = memo(function CinemaSeatItem({
  seat,
  identity,
  size,
  onPress,
  themePackId,
  myUserId,
  isMyMicMuted,
  isMyAnonymous,
}: CinemaSeatItemProps) {
  const { seatIndex, userId } = seat;
  const isSelf = !!myUserId && myUserId === userId;
  const reaction = useRoomStore((s) => (userId ? s.seatReactions[userId] : null));
  const seatGift = useRoomStore((s) => (userId ? s.seatGifts[userId] : null));
  const occupant = useSeatOccupant({ seat, identity, isSelf, isMyMicMuted, isMyAnonymous });
  return (
    <Pressable
      onPress={() => onPress(seatIndex, userId)}
      style={styles.cell}
      pressedOpacity={0.8}
      pressedScale={0.96}
    >
      <RoomSeat
        seatIndex={seatIndex}
        occupant={occupant}
        reactionEmoji={reaction}
        seatGift={seatGift}
        isLocked={seat.isLocked}
        isMuted={seat.isMuted}
        isHostSeat={seatIndex === OWNER_SEAT_INDEX}
        size={size}
        themePackId={themePackId}
        isCinemaSeat
      />
    </Pressable>
  );
});

const styles = StyleSheet.create({
  rows: { width: '100%', alignItems: 'center', gap: WATCH_ROW_GAP, marginVertical: 4 },
  fullWidth: { width: '100%' },
  row: { flexDirection: 'row', justifyContent: 'center', gap: WATCH_SEAT_GAP },
  cell: { alignItems: 'center', justifyContent: 'center' },
});
