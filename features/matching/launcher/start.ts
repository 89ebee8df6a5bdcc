import { openRoom } from '@/features/room-session/open-room';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert } from '@/lib/alert';
import { tapFirmly } from '@/lib/platform/haptics';
import { failureText } from '@/lib/server-error';
import { joinGameMatch } from '../api';
import { noteSearchAnswer } from '../game-match.store';
import { leaveCurrentRoomForGame } from '../leave-room-for-game';

/** Leaves the current room for the table that waits in another one. */
export const goToTable = (gameType: string, roomId: string, matchId: string): Promise<boolean> =>
  leaveCurrentRoomForGame(async () => {
    void openRoom(roomId, { autoGame: gameType, matchId, autoJoinSeat: 1 });
  });

/** Queues for a match; the chip and the offer take over from there. One press at a time. */
export function useStart(wish: { game: string; mode: string; buyIn: number }, close: () => void) {
  const { run } = useOneAtATime();
  return () =>
    run(async () => {
      tapFirmly();
      const applySearch = noteSearchAnswer();
      try {
        const { ticket } = (await joinGameMatch(wish)) ?? {};
        if (ticket && ticket.status !== 'pending_match') applySearch(ticket);
        close();
      } catch (error) {
        AppAlert.alert('Matchmaking', failureText(error, 'Failed to start matchmaking. Please try again.'));
      }
    });
}
