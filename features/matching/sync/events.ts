// Handles the server's events about searches and offers.
import type { MatchingEvent } from '@/lib/event-buses';
import { serverNow } from '@/lib/time/server-clock';
import type { GameTicket } from '@/shared/wire/matching';
import { type FoundMatch, type ReadyMatch, useGameMatchStore } from '../game-match.store';
import { useMatchingStore } from '../matching.store';
import { enterTable, forgetAccepted, noteFound, wasAccepted, wasOffered } from './enter-table';

interface Replacement {
  reason?: string;
  newKind?: string;
  newGame?: string;
}

function onCancelled({ reason, newKind, newGame }: Replacement): void {
  const { setActiveMatching, clearActiveMatching, setCancelNotice } = useMatchingStore.getState();
  if (reason !== 'replaced') {
    clearActiveMatching();
    useGameMatchStore.getState().setCancelled(reason);
    return;
  }
  setCancelNotice(reason);
  const joinedAt = serverNow();
  if (newKind === 'game' && newGame) setActiveMatching({ kind: 'game', game: newGame, joinedAt });
  else if (newKind === 'blind_date') setActiveMatching({ kind: 'blind_date', joinedAt });
}

/** Whether an event is about another match than the offered one. Then it is late or a duplicate. */
function isForeign(matchId: unknown): boolean {
  const held = useGameMatchStore.getState().matchId;
  return Boolean(matchId && held && matchId !== held);
}

export function onGameMatch({ type, ...fields }: MatchingEvent): void {
  const match = useGameMatchStore.getState();
  const { setActiveMatching, clearActiveMatching } = useMatchingStore.getState();
  switch (type) {
    case 'GAME_MATCH_SEARCHING': {
      const { ticketId, game, mode, buyIn, joinedAt } = fields as unknown as GameTicket;
      match.setSearching({ ticketId, game, mode, buyIn, joinedAt });
      setActiveMatching({ kind: 'game', game, mode, buyIn, ticketId, joinedAt: joinedAt ?? serverNow() });
      return;
    }
    case 'GAME_MATCH_FOUND': {
      const found = fields as unknown as FoundMatch;
      clearActiveMatching();
      noteFound(found.matchId);
      match.setFound(found);
      return;
    }
    case 'GAME_MATCH_READY': {
      if (isForeign(fields.matchId)) return;
      const ready = fields as unknown as ReadyMatch;
      clearActiveMatching();
      // The user accepted on another phone: if this one entered the room too, the server would disconnect the
      // other. A user who declined too late still counts as accepted and goes to the table.
      if (wasOffered(ready.matchId) && !wasAccepted(ready.matchId) && !match.isAccepted) {
        match.reset();
        return;
      }
      match.setReady(ready);
      if (ready.roomId && ready.tableMatchId) void enterTable(ready);
      return;
    }
    case 'GAME_MATCH_CANCELLED':
      if (isForeign(fields.matchId)) return;
      clearActiveMatching();
      match.setCancelled(fields.reason as string);
      forgetAccepted(fields.matchId as string);
      return;
    case 'MATCHING_CANCELLED':
      onCancelled(fields);
  }
}
