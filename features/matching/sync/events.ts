// What the server tells of searches and offers.
import type { MatchingEvent } from '@/lib/event-buses';
import { t } from '@/lib/i18n/i18n';
import { showToast } from '@/lib/platform/toast';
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

/** News of a match that the user is not offered any more comes late, or twice. */
function isForeign(matchId: unknown): boolean {
  const held = useGameMatchStore.getState().matchId;
  return Boolean(matchId && held && matchId !== held);
}

/** Who still waits for the others; once, though it is told over two sockets. */
function tellWhoAccepted(matchId: string, reason: unknown): void {
  if (!wasAccepted(matchId)) return;
  forgetAccepted(matchId);
  showToast(t(reason === 'declined' ? 'games:matchmaking.declined' : 'games:matchmaking.cancelled'));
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
      // Accepted on another phone of the user: two phones in one room would put each other out. Who has just taken their yes
      // back came too late.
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
      tellWhoAccepted(fields.matchId as string, fields.reason);
      return;
    case 'MATCHING_CANCELLED':
      onCancelled(fields);
  }
}

/** A search for a date ends with its offer. Cancelled searches come over the other bus as well. */
export function onBlindDate({ type }: MatchingEvent): void {
  if (type === 'BLIND_DATE_MATCHED') useMatchingStore.getState().clearActiveMatching();
}
