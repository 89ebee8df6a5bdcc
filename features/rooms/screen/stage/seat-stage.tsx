// The seats: as a grid, as cinema rows while a video is playing, or around the bottle.
import { View } from 'react-native';
import { useInventoryStore } from '@/features/cosmetics/inventory.store';
import { useIsCrampedByVideo } from '@/hooks/use-is-cramped-by-video';
import { seatUserId } from '@/shared/seat-user-id';
import type { UserIdentity } from '@/shared/wire/identity';
import type { RoomSnapshot, WireSeat } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { useScale } from '@/ui/scale';
import { CinemaSeats } from '../../seats/cinema-seats';
import { RoomSeatItem, type SeatPressHandler, SpecialSeat } from '../../seats/room-seat-item';
import {
  CRAMPED_MARGIN,
  CRAMPED_RESERVED_H,
  computeSeatFitSize,
  computeSeatLayout,
  isSpecialSeatIndex,
  OWNER_SEAT_INDEX,
  SEAT_AREA_PAD_X,
  SEAT_AREA_RESERVED_H,
  SEAT_CELL_EXTRA_H,
  scaled,
  splitSuperSeat,
} from '../../seats/seat-layouts';
import { roomChildren } from '../children';
import type { IdentityMap } from '../derived/people';
import { useCouples } from '../loads/use-couples';
import { getRoomStyles } from '../room-styles';
import { coupleRing } from './couples';
import { SeatRow } from './seat-row';
import { throneSeatOf } from './throne';

/** In lower windows, such as half of a split screen, the floating buttons stand beside the seats instead of below them. */
const LOW_WINDOW = 600;
/**
 * Least and greatest space above the grid, before scaling.
 */
const MIN_HEADROOM = 10;
const HEADROOM = 22;

interface SeatStageProps {
  room: RoomSnapshot;
  roomId: string;
  myUserId: string | null;
  me?: UserIdentity;
  identityByUserId: IdentityMap;
  isMyAnonymous: boolean;
  isModerator: boolean;
  isFocused: boolean;
  /** Size of the whole seat area; 0 until it is known. */
  width: number;
  height: number;
  onPressSeat: SeatPressHandler;
}

/**
 * Picks one of three layouts in a fixed order: cinema rows come first, so an active bottle does
 * not show beside them, then the bottle, then the plain grid. All three draw their seats through
 * `renderSeatItem`, so a seat keeps its look and behaviour when the layout changes.
 */
export function SeatStage({
  room,
  roomId,
  myUserId,
  me,
  identityByUserId,
  isMyAnonymous,
  isModerator,
  isFocused,
  width,
  height,
  onPressSeat,
}: SeatStageProps) {
  const { scale, width: windowWidth, height: windowHeight } = useScale();
  const styles = getRoomStyles(scale);
  // Selects a boolean instead of the whole state, so progress within a video does not render the
  // stage again. The bottle's selector does the same.
  const isWatching = useRoomStore((s) => s.watchState !== null);
  const isCrampedByVideo = useIsCrampedByVideo();
  const isBottleOn = useRoomStore((s) => s.bottleState?.active ?? false);
  const isMicMuted = useRoomStore((s) => s.isMicMuted);
  const wornFrame = useInventoryStore((s) => s.activeAvatarFrame);
  const wornWave = useInventoryStore((s) => s.activeMicWave);
  const couples = useCouples(roomId, myUserId, isFocused);

  // The super seat is kept out of `layoutSeats`, because it has no place of its own in the row
  // counts. The grid adds it to the first row, and the bottle's layer receives it separately.
  const seats = room.seatsArray ?? [];
  const { layoutSeats, superSeat } = splitSuperSeat(seats);
  const throne = throneSeatOf(seats, identityByUserId);
  const themePackId = room.decoration?.themePackId || room.theme;
  // `||` also passes over zero: with `maxSeats` 0 and 12 seats, this is 12, and with no seats at
  // all it is 9.
  const seatCount = room.maxSeats || seats.length || 9;

  // Called directly by the bottle's layer, and through `renderSeatRow` by the other layouts. The
  // user's own frame comes from their profile first and the inventory second; for the mic wave,
  // the inventory comes first.
  const renderSeatItem = (seat: WireSeat, size = 74, isCinema = false, isNamed = true) => {
    const { seatIndex } = seat;
    const userId = seatUserId(seat);
    const isSpecial = isSpecialSeatIndex(seatIndex);
    const item = (
      <RoomSeatItem
        key={seatIndex}
        seat={seat}
        size={size}
        identity={identityByUserId[userId]}
        isHostSeat={seatIndex === OWNER_SEAT_INDEX}
        themePackId={themePackId}
        myUserId={myUserId}
        myAvatarFrame={me?.avatarFrame ?? wornFrame}
        myMicWave={wornWave ?? me?.micWave ?? null}
        isMyMicMuted={isMicMuted}
        isMyAnonymous={isMyAnonymous}
        isCinemaSeat={isCinema || isSpecial}
        isNamed={isNamed}
        hasThroneGlow={seatIndex === throne}
        onPress={onPressSeat}
      />
    );
    // Special seats get a wrapper that is told who sits there, or null for a free seat. Both paths
    // use the seat's index as key, so the seat keeps its identity among its siblings.
    if (!isSpecial) return item;
    const kind = seatIndex === OWNER_SEAT_INDEX ? 'owner' : 'super';
    return (
      <SpecialSeat key={seatIndex} kind={kind} size={size} userId={userId || null}>
        {item}
      </SpecialSeat>
    );
  };

  // `CinemaSeats` receives this function too, and arguments go by position, so a change to the
  // parameters must be made there as well.
  const renderSeatRow = (
    row: WireSeat[],
    size = 74,
    _rowGap = 0,
    hasFixedSize = false,
    isCinema = false,
    colGap?: number,
  ) => {
    // The grid's size has already been fitted to the seat area. Other callers get a size fitted to
    // the window's width and the number of seats in the row.
    const fitting = hasFixedSize ? size : computeSeatFitSize(windowWidth, row.length, size);
    return (
      <SeatRow
        key={row[0]?.seatIndex}
        seats={row}
        size={fitting}
        colGap={colGap}
        scale={scale}
        seatCount={seatCount}
        ringBetween={(a, b) => coupleRing(a, b, couples.links, myUserId, couples.mine)}
        renderSeat={(seat) => renderSeatItem(seat, fitting, isCinema)}
      />
    );
  };

  // Stays 0 until the area has been measured; subtracting the padding from 0 would give a negative
  // width. The height below is guarded in the same way.
  const gridWidth = width > 0 ? width - scaled(SEAT_AREA_PAD_X, scale) : 0;
  const reserved = isCrampedByVideo ? CRAMPED_RESERVED_H : SEAT_AREA_RESERVED_H;
  const gridHeight = height > 0 ? height - scaled(reserved, scale) : 0;

  // Returns before the grid is computed, since cinema rows have their own layout. With a single
  // layout seat, the video case falls through to the grid or the bottle.
  if (isWatching && layoutSeats.length > 1)
    return (
      <CinemaSeats
        seats={layoutSeats}
        identityByUserId={identityByUserId}
        myUserId={myUserId}
        isMyMicMuted={isMicMuted}
        isMyAnonymous={isMyAnonymous}
        onSeatPress={onPressSeat}
        renderSeatRow={renderSeatRow}
        marginEnd={isCrampedByVideo ? scaled(CRAMPED_MARGIN, scale) : 0}
        availHeight={gridHeight > 0 ? gridHeight : undefined}
      />
    );

  // At scale 1, a window 400 high gets the margin and one 800 high gets none.
  const paddingEnd = windowHeight < LOW_WINDOW * scale ? scaled(CRAMPED_MARGIN, scale) : 0;
  // Before measuring, `gridWidth` is 0, and the margin would make this negative.
  const seatsWidth = Math.max(0, gridWidth - paddingEnd);
  const { rows, size, rowGap, colGap } = computeSeatLayout(room.maxSeats, seatsWidth, gridHeight, scale);
  // `rows` holds seat counts, so a row starts after the sum of those before it: with [1, 4, 4],
  // the third row takes seats 5 to 8 of `layoutSeats`. If the first row is a single seat, the
  // super seat joins it, and `SeatRow` centres the two as a special pair. If there are fewer seats
  // than the counts ask for, later rows come out short or empty, and empty ones are not drawn.
  const filledRows = rows.map((count, index) => {
    const first = rows.slice(0, index).reduce((sum, length) => sum + length, 0);
    const row = layoutSeats.slice(first, first + count);
    return index === 0 && count === 1 && superSeat ? [...row, superSeat] : row;
  });
  // On tall phones, part of the spare height is left free below the header.
  const spare = gridHeight - rows.length * (size + scaled(SEAT_CELL_EXTRA_H, scale) + rowGap);
  // A quarter of the spare height, kept within the two limits. With limits of 10 and 22, a spare
  // 60 gives 15, 200 gives 22, and 20 gives 10. A negative spare, as before measuring, also gives
  // the minimum.
  const marginTop = Math.max(scaled(MIN_HEADROOM, scale), Math.min(spare / 4, scaled(HEADROOM, scale)));
  // Named only to make the positional call below readable. With false, `renderSeatRow` would fit
  // the seats again, to the window's width instead of the seat area's.
  const hasFixedSize = true;
  const isCinema = false;
  const grid = (
    <View style={[styles.seatContainerCentered, { rowGap, marginTop, paddingEnd }]}>
      {filledRows.map(
        (row) => row.length > 0 && renderSeatRow(row, size, rowGap, hasFixedSize, isCinema, colGap),
      )}
    </View>
  );
  // The bottle's layer receives the finished grid as well as the separate seats, so `grid` must be
  // built first. It passes its own `size` for each seat, not the grid's.
  if (!isBottleOn) return grid;
  return (
    <roomChildren.BottleRoomLayer
      roomId={roomId}
      seats={layoutSeats}
      superSeat={superSeat}
      myUserId={myUserId}
      isHostOrAdmin={isModerator}
      width={gridWidth}
      height={gridHeight}
      renderSeatItem={(seat, size, isNamed) => renderSeatItem(seat, size, isCinema, isNamed)}
      grid={grid}
    />
  );
}
