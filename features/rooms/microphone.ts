// Whether the user can be heard. The home screen uses it, too, so this file must not import anything heavy.
import type { RoomStore } from '@/store/room.store';

type Place = Pick<RoomStore, 'isSeated' | 'seatIndex' | 'room'>;

/** Why the user can't be heard, whatever the button says: without a seat, or muted by the host. */
export function silencedBy({ isSeated, seatIndex, room }: Place): 'standing' | 'host' | null {
  if (!isSeated) return 'standing';
  const seat = room?.seatsArray.find((one) => one.seatIndex === seatIndex);
  return seat?.isMuted ? 'host' : null;
}

/** Whether the button shows the microphone as off. It is green only while the room can hear the user. */
export const isMicClosed = (state: Place & Pick<RoomStore, 'isMicMuted' | 'isSpeakerMuted'>): boolean =>
  state.isMicMuted || state.isSpeakerMuted || silencedBy(state) !== null;
