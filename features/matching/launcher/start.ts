import { openRoom } from '@/features/room-session/open-room';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { doOnce, outcomeText, whenAllTold } from '@/lib/deeds';
import { tapFirmly } from '@/lib/platform/haptics';
import type { GameTicket } from '@/shared/wire/matching';
import { fetchGameMatchState, joinGameMatch } from '../api';
import { noteSearchAnswer } from '../game-match.store';
import { leaveCurrentRoomForGame } from '../leave-room-for-game';

/** Leaves the current room for the table that waits in another one. */
export const goToTable = (gameType: string, roomId: string, matchId: string): Promise<boolean> =>
  leaveCurrentRoomForGame(async () => {
    void openRoom(roomId, { autoGame: gameType, matchId, autoJoinSeat: 1 });
  });

interface Wish {
  game: string;
  mode: string;
  buyIn: number;
}

/** The ticket that such a search has already, if its answer was lost. */
async function heldTicket(game: string): Promise<{ ticket?: GameTicket } | undefined> {
  const { status, ticket, match } = await fetchGameMatchState();
  if (status === 'searching' && ticket?.game === game) return { ticket };
  // The offer is told of by itself.
  return match?.game === game ? {} : undefined;
}

/** Queues for a match; the chip and the offer take over from there. One press at a time. */
export function useStart(wish: Wish, close: () => void) {
  const { busy, run } = useOneAtATime();
  const start = () =>
    run(async () => {
      tapFirmly();
      try {
        await whenAllTold();
        const applySearch = noteSearchAnswer();
        const { ticket } =
          (await doOnce({
            name: `search ${wish.game}`,
            ask: () => joinGameMatch(wish),
            look: () => heldTicket(wish.game),
          })) ?? {};
        if (ticket && ticket.status !== 'pending_match') applySearch(ticket);
        close();
      } catch (error) {
        AppAlert.alert('Matchmaking', outcomeText(error, 'Failed to start matchmaking. Please try again.'));
      }
    });
  return { isStarting: busy, start };
}
