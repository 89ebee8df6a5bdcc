import type { RoomChatLine } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';

/** How long a line waits for the user to enter the room. */
const MAX_WAIT_MS = 20_000;

/** Whether the room or its first connection is still loading. Meanwhile, the server refuses the user's chat lines. */
export function isEntering(roomId: string): boolean {
  const { activeRoomId, wsStatus } = useRoomStore.getState();
  return activeRoomId !== roomId || wsStatus === 'connecting';
}

/** Waits until the user is in the room. Resolves to false if they don't get in. Until then, `echo` stays in the chat. */
export function entranceTo(roomId: string, echo: RoomChatLine): Promise<boolean> {
  const { appendChatMessage } = useRoomStore.getState();
  return new Promise((resolve) => {
    const end = () => {
      clearTimeout(timer);
      unsubscribe();
      resolve(useRoomStore.getState().activeRoomId === roomId);
    };
    const timer = setTimeout(end, MAX_WAIT_MS);
    const unsubscribe = useRoomStore.subscribe(({ activeRoomId, wsStatus, isInRoomScreen }) => {
      if (activeRoomId === roomId) {
        // Entering has emptied the chat.
        appendChatMessage(echo);
        if (wsStatus === 'open' || wsStatus === 'reconnecting') end();
      } else if (activeRoomId || !isInRoomScreen) end();
    });
  });
}
