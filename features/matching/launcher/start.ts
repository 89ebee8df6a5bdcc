import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { doOnce, stopRepeating, whenAllAnswered } from '@/lib/api/deeds';
import { showOutcome } from '@/lib/api/server-error';
import { tapFirmly } from '@/lib/platform/haptics';
import type { GameTicket } from '@/shared/wire/matching';
import { fetchGameMatchState, joinGameMatch } from '../api';
import { prepareSearchUpdate } from '../game-match.store';

interface Wish {
  game: string;
  mode: string;
  buyIn: number;
}

/** Finds a search that has started although its response was lost. */
async function findStartedSearch(game: string): Promise<{ ticket?: GameTicket } | undefined> {
  const { status, ticket, match } = await fetchGameMatchState();
  if (status === 'searching' && ticket?.game === game) return { ticket };
  // An opponent was found already. An event or the next sync shows the offer.
  return match?.game === game ? {} : undefined;
}

/** Returns the function that starts a search. The floating chip and the offer dialog show how it goes on. */
export function useStart(wish: Wish, close: () => void) {
  const { run } = useOneAtATime();
  return () =>
    run(async () => {
      tapFirmly();
      try {
        // The server must know first that the user has left their last table or search.
        await whenAllAnswered();
        // A late request to cancel the last search would cancel this one.
        stopRepeating('search');
        const applySearch = prepareSearchUpdate();
        const { ticket } =
          (await doOnce({
            name: `search ${wish.game}`,
            mayRepeat: 'idempotent',
            send: () => joinGameMatch(wish),
            findResult: () => findStartedSearch(wish.game),
          })) ?? {};
        // With the status "pending_match", an opponent was found at once, and the offer arrives as an event.
        if (ticket && ticket.status !== 'pending_match') applySearch(ticket);
        close();
      } catch (error) {
        showOutcome(error, 'Matchmaking', 'Failed to start matchmaking. Please try again.');
      }
    });
}
