/*
 * Lays out the seats it is given and asks `ringBetween` about each pair of adjacent ones. A ring
 * is drawn inside the view of the pair's first seat, placed relative to that seat. What a seat
 * looks like and who is a couple are left to the caller, through `renderSeat` and `ringBetween`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useAsset, useAssetRef } from '@/lib/assets';
import { seatUserId } from '@/shared/seat-user-id';
import type { WireSeat } from '@/shared/wire/room';
import { CpRingArt } from '@/ui/identity/cp-link';
import { ZefaAnimation } from '@/ui/media/zefa-animation';
import {
  areSeatsHorizontallyAdjacent,
  computeHorizontalCpLink,
  isSpecialSeatIndex,
  SPECIAL_PAIR_GAP,
  scaled,
} from '../../seats/seat-layouts';
import type { CoupleRing } from './couples';

const BEATING_HEARTS = 'cp_couple/on_mic_seat/cp_seat_link_hearts_heartbeat_animated_4.pag';

interface SeatRowProps {
  seats: WireSeat[];
  size: number;
  colGap?: number;
  scale: number;
  /**
   * Seats in the whole room, not in this row: adjacency is worked out from it.
   */
  seatCount: number;
  /**
   * Null means that nothing is drawn. A ring whose ids are both null still means hearts.
   */
  ringBetween: (userA: string, userB: string) => CoupleRing | null;
  renderSeat: (seat: WireSeat) => ReactNode;
}

/** One row of seats, with the hearts between couples. */
export function SeatRow({ seats, size, colGap, scale, seatCount, ringBetween, renderSeat }: SeatRowProps) {
  // Two special seats stand side by side in the middle with a fixed gap; other rows of two or more
  // are spread over the width.
  const isSpecialPair = seats.length === 2 && seats.every(({ seatIndex }) => isSpecialSeatIndex(seatIndex));
  const isCentred = seats.length === 1 || isSpecialPair;
  const box = computeHorizontalCpLink(size, colGap);
  return (
    <View
      style={[
        styles.row,
        isCentred ? styles.centred : styles.spread,
        isSpecialPair && { gap: scaled(SPECIAL_PAIR_GAP, scale) },
      ]}
    >
      {seats.map((seat, index) => {
        // Undefined for the last seat, which therefore never starts a link.
        const next = seats[index + 1];
        // Standing next to each other in `seats` is not enough: the layout for this seat count
        // must also place the two indexes side by side.
        const ring =
          next && areSeatsHorizontallyAdjacent(seat.seatIndex, next.seatIndex, seatCount)
            ? ringBetween(seatUserId(seat), seatUserId(next))
            : null;
        // The link reaches out towards the next seat, which is a later sibling and would be
        // painted over it. `above` lifts this seat's view to prevent that.
        return (
          // If a couple parts while this screen closes, Android must not regroup the seat's content: see `ZefaGoldButton`.
          <View key={seat.seatIndex} collapsable={false} style={ring && styles.above}>
            {renderSeat(seat)}
            {ring && (
              <View
                style={[styles.link, { start: box.left, top: box.top, width: box.width, height: box.height }]}
              >
                <Ring ring={ring} height={box.height} />
              </View>
            )}
          </View>
        );
      })}
    </View>
  );
}

/**
 * Either id selects the ring's own art, drawn a little larger than the link's box: a height of 40
 * gives 46. With neither, the hearts play, or the fallback while they have no asset. If both
 * assets are lacking, nothing is drawn. The hooks stand before the early return because they must
 * run on every render.
 */
function Ring({ ring, height }: { ring: CoupleRing; height: number }) {
  const hearts = useAssetRef(BEATING_HEARTS);
  const fallback = useAsset('CP/link');
  if (ring.iconId || ring.animationId) return <CpRingArt {...ring} size={Math.round(height * 1.15)} />;
  const asset = hearts ?? fallback;
  return asset && <ZefaAnimation asset={asset} autoPlay loop style={StyleSheet.absoluteFill} />;
}

/**
 * `link` ignores touches, so the art does not block presses on the seats beneath it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', width: '100%' },
  centred: { justifyContent: 'center' },
  spread: { justifyContent: 'space-evenly' },
  above: { zIndex: 2 },
  link: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    zIndex: 5,
    pointerEvents: 'none',
  },
});
