import { useRoomStore } from '@/store/room.store';

/** After this time, the line counts as accepted: a dead socket would have been detected by then. */
const LONGEST_MS = 60_000;

/**
 * Waits for the outcome of a line that was sent over the socket, and whose local copy, the "echo", is shown. The server
 * sends accepted lines back: "said". "lost" means that the connection broke first.
 */
export function verdictOn(echoId: string): Promise<'said' | 'refused' | 'lost'> {
  const { roomSessionId } = useRoomStore.getState();
  return new Promise((resolve) => {
    const end = (verdict: 'said' | 'refused' | 'lost') => {
      clearTimeout(timer);
      unsubscribe();
      resolve(verdict);
    };
    const timer = setTimeout(() => end('said'), LONGEST_MS);
    const unsubscribe = useRoomStore.subscribe((now, before) => {
      // The user has left the room, and no longer needs the result.
      if (now.roomSessionId !== roomSessionId) end('said');
      else if (now.wsStatus !== 'open') end('lost');
      else if (!now.chatMessages.some(({ id }) => id === echoId))
        // The server's line replaces the echo. A refused line is removed.
        end(now.chatMessages.length < before.chatMessages.length ? 'refused' : 'said');
    });
  });
}
