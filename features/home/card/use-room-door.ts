import { useEffect, useState } from 'react';
import { getRoom } from '@/features/rooms/api';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { isPinWanted } from '@/lib/room-pin';
import { session } from '@/lib/session';
import type { RoomListItem } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { PIN_LENGTH } from '@/ui/pin-boxes';

const FRESH_MS = 10_000;

export type OpenRoom = (roomId: string, options?: { pin: string }) => unknown;

/** Begins to load a room when a finger touches its card. Until it has loaded, its screen shows the list's data. */
export function prepareRoom(room: RoomListItem): void {
  const queryKey = APP_QUERY_KEYS.room.detail(room._id);
  const { data = room, dataUpdatedAt = 0 } = queryClient.getQueryState<RoomListItem>(queryKey) ?? {};
  // Mark the list's data, and older data, as stale: only the server can say whether the user may enter now.
  if (Date.now() - dataUpdatedAt > FRESH_MS) queryClient.setQueryData(queryKey, data, { updatedAt: 0 });
  void queryClient.prefetchQuery({
    queryKey,
    queryFn: () => getRoom(room._id),
    retry: false,
    staleTime: FRESH_MS,
  });
}

interface Attempt {
  roomId: string;
  isAskingForPin: boolean;
  isBusy: boolean;
  pin: string;
  error: string | null;
}

const untried = (roomId: string): Attempt => ({
  roomId,
  isAskingForPin: false,
  isBusy: false,
  pin: '',
  error: null,
});

const problemOf = (error: unknown) =>
  isPinWanted(error) ? 'Wrong PIN. Try again.' : "Couldn't check the PIN. Try again.";

/**
 * Returns a function that tells whether the user has gone elsewhere since. If so, a slow response must not open the
 * room.
 */
function watchNavigation(): () => boolean {
  const userId = session.userId();
  const before = useRoomStore.getState();
  return () => {
    const { activeRoomId, isInRoomScreen } = useRoomStore.getState();
    const isInAnother = activeRoomId !== null && activeRoomId !== before.activeRoomId;
    return isInAnother || (isInRoomScreen && !before.isInRoomScreen) || session.userId() !== userId;
  };
}

let openQuestions = 0;

/** Whether a card asks for a PIN. If its list reloaded, the card could leave it, and take the dialog along. */
export const isAskingForPin = (): boolean => openQuestions > 0;

/** Opens a room from its card, and asks for the PIN first if the user needs one. */
export function useRoomDoor(room: RoomListItem, open: OpenRoom) {
  const roomId = room._id;
  const [last, setAttempt] = useState(() => untried(roomId));
  // Lists reuse a card for another room, which must not inherit the PIN dialog of the first.
  const attempt = last.roomId === roomId ? last : untried(roomId);
  const change = (changes: Partial<Attempt>) =>
    setAttempt((now) => (now.roomId === roomId ? { ...now, ...changes } : now));

  useEffect(() => {
    if (!attempt.isAskingForPin) return;
    openQuestions += 1;
    return () => {
      openQuestions -= 1;
    };
  }, [attempt.isAskingForPin]);

  const enter = async () => {
    if (!room.hasPassword) {
      prepareRoom(room);
      open(roomId);
      return;
    }
    if (attempt.isBusy) return;
    setAttempt({ ...attempt, isBusy: true });
    const hasGoneElsewhere = watchNavigation();
    const refusal = await getRoom(roomId).then(
      () => null,
      (error: unknown) => error,
    );
    change({ isBusy: false });
    if (hasGoneElsewhere()) return;
    if (isPinWanted(refusal)) change({ isAskingForPin: true, pin: '', error: null });
    // No PIN is needed, or there was another error: then `open` gets the same error again, and shows it.
    else open(roomId);
  };

  const submitPin = async () => {
    const { pin } = attempt;
    if (pin.length < PIN_LENGTH || attempt.isBusy) return;
    change({ isBusy: true, error: null });
    const hasGoneElsewhere = watchNavigation();
    try {
      await getRoom(roomId, pin);
      change({ isAskingForPin: false });
      if (!hasGoneElsewhere()) open(roomId, { pin });
    } catch (error) {
      change({ pin: '', error: problemOf(error) });
    }
    change({ isBusy: false });
  };

  return {
    ...attempt,
    enter,
    submitPin,
    typePin: (pin: string) => change({ pin, error: null }),
    cancel: () => change({ isAskingForPin: false }),
  };
}
