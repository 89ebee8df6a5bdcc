import { useQuery } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { enterFromAnother, enterRoom, prewarmVoice } from '@/features/room-session/open-room';
import { getRoom } from '@/features/rooms/api';
import { ApiError } from '@/lib/api/client';
import { listOf } from '@/lib/api/json';
import { QUERY_TIERS, queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { whenIdle } from '@/lib/when-idle';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import type { LeavingState } from '../leaving/leaving-state';
import { nextJoinStep } from './join-rule';

const FRESH_MS = 5000;

/** Makes a room that can be drawn from the data of a room card, whose seats are in order, but not numbered. */
const outlineOf = (card: RoomSnapshot): RoomSnapshot => ({
  ...card,
  seatsArray: listOf(card.seatsArray).map((seat, seatIndex) => ({
    isMuted: false,
    isLocked: false,
    micWave: null,
    micMuted: false,
    seatIndex,
    userId: seat.userId,
  })),
});

interface Arrival {
  roomId: string;
  pin: string | null;
  isFocused: boolean;
  /** The first frame has been drawn. Voice and socket start only then, because they would delay it. */
  hasDrawn: boolean;
  leavingState: LeavingState;
  /** The user has come for a game. */
  hasGame?: boolean;
}

/** Loads the room and makes it the active one if the rules allow it. */
export function useRoomEntry({ roomId, pin, isFocused, hasDrawn, leavingState, hasGame }: Arrival) {
  const userId = useAuthStore((s) => s.userId);
  const held = useRoomStore((s) => (s.room?._id === roomId ? s.room : null));
  const isRoomHeld = held !== null;
  const activeRoomId = useRoomStore((s) => s.activeRoomId);
  const wasPutOut = useRoomStore((s) => s.kickedOrLeftRoom);
  const exitedRoomId = useRoomStore((s) => s.exitedRoomId);
  const hasHadTurn = useRef(false);

  const query = useQuery({
    queryKey: APP_QUERY_KEYS.room.detail(roomId),
    queryFn: () => getRoom(roomId, pin),
    retry: false,
    staleTime: FRESH_MS,
    gcTime: QUERY_TIERS.liveRoom.gcTime,
    // Once the room is in the store, the screen renders from there.
    notifyOnChangeProps: isRoomHeld ? ['error'] : ['data', 'dataUpdatedAt', 'isFetching', 'error'],
  });
  const { data: snapshot, dataUpdatedAt, error, isFetching, refetch } = query;
  const isRefused = error instanceof ApiError && error.status >= 400 && error.status < 500;
  // A room card puts its data into the cache with an update time of 0. That is enough to draw the room, not to enter it.
  const hasSnapshot = snapshot !== undefined && dataUpdatedAt > 0 && !isRefused;

  useEffect(() => {
    const { setKickedOrLeftRoom, setExitedRoomId } = useRoomStore.getState();
    setKickedOrLeftRoom(false);
    if (useRoomStore.getState().exitedRoomId === roomId) setExitedRoomId(null);
    // A shared link shows this screen without `openRoom`.
    prewarmVoice(roomId);
    return () => {
      // The cached room would let the user in again, even if there is a new PIN or ban.
      if (useRoomStore.getState().exitedRoomId === roomId)
        queryClient.removeQueries({ queryKey: APP_QUERY_KEYS.room.detail(roomId) });
    };
  }, [roomId]);

  useEffect(() => {
    const step = nextJoinStep({
      roomId,
      hasSnapshot: hasSnapshot && hasDrawn,
      activeRoomId,
      isRoomHeld,
      isFocused,
      hasHadTurn: hasHadTurn.current,
      wasPutOut,
      exitedRoomId,
      isExiting: leavingState.isExiting,
    });
    if (activeRoomId === roomId || step === 'switch') hasHadTurn.current = true;
    if (step === 'switch' && snapshot)
      whenIdle(() => {
        if (leavingState.isMounted)
          void enterFromAnother(snapshot, pin, () => leavingState.isMounted, hasGame);
      });
    if (step === 'enter' && snapshot) enterRoom(snapshot, pin);
    if (step === 'hold' && snapshot) useRoomStore.getState().setRoom(snapshot, userId);
  }, [
    roomId,
    snapshot,
    hasSnapshot,
    hasDrawn,
    activeRoomId,
    isRoomHeld,
    isFocused,
    wasPutOut,
    exitedRoomId,
    userId,
    pin,
    leavingState,
    hasGame,
  ]);

  // If the room refuses the user, data from the card must not be shown.
  const outline = snapshot && !hasSnapshot && !error ? outlineOf(snapshot) : null;
  const room = held ?? (hasSnapshot ? snapshot : outline);
  const isOutline = room !== null && room === outline;
  return { room, isOutline, snapshot: hasSnapshot ? snapshot : undefined, error, isFetching, refetch };
}
