/*
 * Finds the user's own seat in a room snapshot, then writes a short record of the active room and
 * the full snapshot to the room store, one right after the other.
 */
import { session } from '@/lib/session';
import { seatUserId } from '@/shared/seat-user-id';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';

/** Makes a room the active one, which has the user's voice connection, socket and seat. */
export function enterRoom(snapshot: RoomSnapshot, password: string | null): void {
  const userId = session.userId();
  // Without a user ID nothing matches, so a seat whose own user ID is null isn't mistaken for the
  // user's.
  const seat = snapshot.seatsArray.find((one) => userId !== null && seatUserId(one) === userId);
  const { setActiveRoom, setRoom } = useRoomStore.getState();
  setActiveRoom({
    activeRoomId: snapshot._id,
    roomName: snapshot.roomName || 'Voice Room',
    photoUrl: snapshot.photoUrl,
    theme: snapshot.decoration?.themePackId || snapshot.theme,
    isSeated: seat !== undefined,
    seatIndex: seat?.seatIndex ?? null,
    password,
  });
  setRoom(snapshot, userId);
}
