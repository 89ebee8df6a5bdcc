import './session/services';
import './ways/teardown';
import { useEffect } from 'react';
import { useHasOnboarded } from '@/features/onboarding/use-has-onboarded';
import { OwnMusic } from '@/features/rooms/own-music';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { RoomConnection } from './session/room-connection';
import { sendRoomMessage } from './session/sender';
import { useRoomSound } from './session/use-room-sound';
import { OpeningSign } from './ways/opening-sign';

/** Keeps the active room connected on all screens. Mounted once, and never unmounted. */
export function ActiveRoomSessionManager() {
  const roomId = useRoomStore((s) => s.activeRoomId);
  const roomSessionId = useRoomStore((s) => s.roomSessionId);
  const userId = useAuthStore((s) => s.userId);
  const hasToken = useAuthStore((s) => Boolean(s.accessToken));
  const hasOnboarded = useHasOnboarded();

  useEffect(() => {
    useRoomStore.getState().setSendRoomMessage(sendRoomMessage);
    return () => useRoomStore.getState().setSendRoomMessage(null);
  }, []);

  const mayEnterRooms = hasToken && hasOnboarded;
  const visit = roomId && roomSessionId && userId && mayEnterRooms ? { roomId, roomSessionId, userId } : null;
  useRoomSound(visit !== null);
  // The key gives each visit to a room its own connection, so that no message of one visit can reach the next.
  return (
    <>
      {visit && <RoomConnection key={`${roomSessionId} ${userId}`} {...visit} />}
      {visit && <OwnMusic key={roomSessionId} userId={visit.userId} />}
      <OpeningSign />
    </>
  );
}
