import { useEffect } from 'react';
import { onAppForeground } from '@/lib/app-activity';
import { onGameMatchEvent, onReconnected, onTableGameEvent } from '@/lib/event-buses';
import { session } from '@/lib/session';
import { fetchGameMatchState } from '../api';
import { prepareSearchUpdate, useGameMatchStore } from '../game-match.store';
import { useMatchingStore } from '../matching.store';
import { enterTable, noteFound, wasAccepted } from './enter-table';
import { onGameMatch } from './events';
import { onMatchStart } from './match-start';

/** Loads the state of the search, as events may have been missed in the background or offline. */
export async function syncGameMatch(userId: string): Promise<void> {
  const applySearch = prepareSearchUpdate();
  const before = useGameMatchStore.getState();
  const { status, ticket, match } = await fetchGameMatchState();
  if (session.userId() !== userId) return;
  const store = useGameMatchStore.getState();
  if (status === 'searching' && ticket) applySearch(ticket);
  else if (status === 'found' && match) {
    const { id: matchId, game, mode, buyIn, acceptUntil, players } = match;
    noteFound(matchId);
    useMatchingStore.getState().clearActiveMatching();
    store.setFound({ matchId, game, mode, buyIn, acceptUntil, players });
    if (wasAccepted(matchId)) store.setAccepted();
  } else if (status === 'ready' && match?.tableMatchId && match.roomId) {
    const { id: matchId, game, tableMatchId, roomId } = match;
    store.setReady({ matchId, game, tableMatchId, roomId });
    // The "ready" event was missed. The table opens only if the user had accepted the match on this phone.
    if (wasAccepted(matchId)) await enterTable({ matchId, game, tableMatchId, roomId });
    // The user may have begun a search, or found a match, since the request.
  } else if (status === 'idle' && store === before && store.status !== 'idle') store.reset();
}

export function useGameMatchSync(userId: string | null): void {
  useEffect(() => onGameMatchEvent(onGameMatch), []);
  useEffect(() => onTableGameEvent(onMatchStart), []);
  useEffect(() => {
    if (!userId) return;
    // Errors are ignored: the next return to the foreground or reconnect tries again.
    const sync = () => void syncGameMatch(userId).catch(() => {});
    sync();
    const ends = [onAppForeground, onReconnected].map((onReturn) => onReturn(sync));
    return () => {
      for (const end of ends) end();
    };
  }, [userId]);
}
