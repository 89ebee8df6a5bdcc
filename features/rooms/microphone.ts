// Whether the user can be heard. Home's bubble asks too: nothing heavy may be imported here.
import type { RoomStore } from '@/store/room.store';

type Place = Pick<RoomStore, 'isSeated' | 'seatIndex' | 'room'>;

/** What keeps the user silent, whatever the button does: nowhere to talk from, or the host. */
export function silencedBy({ isSeated, seatIndex, room }: Place): 'standing' | 'host' | null {
  if (!isSeated) return 'standing';
  const seat = room?.seatsArray.find((one) => one.seatIndex === seatIndex);
  return seat?.isMuted ? 'host' : null;
}

/** What the button shows: green only while the room can hear the user. */
export const isMicClosed = (state: Place & Pick<RoomStore, 'isMicMuted' | 'isSpeakerMuted'>): boolean =>
  state.isMicMuted || state.isSpeakerMuted || silencedBy(state) !== null;
