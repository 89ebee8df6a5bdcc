import type { RoomChatLine } from '@/shared/wire/room-activity';
import { useRoomStore } from '@/store/room.store';

/** By then, a room that doesn't let the user in has said so on its screen. */
const LONGEST_MS = 20_000;

/** Whether the server takes chat lines from the user. It lets them into the room with the first connection. */
export function isInside(roomId: string): boolean {
  const { activeRoomId, wsStatus } = useRoomStore.getState();
  return activeRoomId === roomId && (wsStatus === 'open' || wsStatus === 'reconnecting');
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
    const timer = setTimeout(end, LONGEST_MS);
    const unsubscribe = useRoomStore.subscribe(({ activeRoomId }) => {
      // Entering empties the chat.
      if (activeRoomId === roomId) appendChatMessage(echo);
      if (isInside(roomId) || (activeRoomId && activeRoomId !== roomId)) end();
    });
  });
}
