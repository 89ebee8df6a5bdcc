import { useEffect } from 'react';
import { useIsInFuture } from '@/hooks/use-is-in-future';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';

/** Time for the server's own report. */
const GRACE_MS = 2_000;

/** Lets the user write again when a chat ban has ended, because not every server reports that. */
export function useChatBanEnd({ chatBanned }: Pick<RoomSnapshot, 'chatBanned'>): void {
  // Not a number if the ban has no end.
  const endsAt = Date.parse(chatBanned?.until ?? '') + GRACE_MS;
  const isRunning = useIsInFuture(endsAt);
  const hasEnded = !Number.isNaN(endsAt) && !isRunning;
  useEffect(() => {
    if (hasEnded) useRoomStore.getState().patchRoom({ chatBanned: null });
  }, [hasEnded]);
}
