import { useRoomStore } from '@/store/room.store';

/** By then a dead socket has been noticed. */
const LONGEST_MS = 60_000;

/** What becomes of the line that the chat shows as `echoId` and the socket has taken: the server sends it back. */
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
      // Nobody waits for it any more.
      if (now.roomSessionId !== roomSessionId) end('said');
      else if (now.wsStatus !== 'open') end('lost');
      else if (!now.chatMessages.some(({ id }) => id === echoId))
        // The server's own line takes the place of the echo; a refused one leaves a gap.
        end(now.chatMessages.length < before.chatMessages.length ? 'refused' : 'said');
    });
  });
}
