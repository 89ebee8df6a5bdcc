// REST calls for matchmaking. `cancelActiveMatching` also cancels a search for a blind date, as there is only
// one search at a time.
import { apiFetch } from '@/lib/api/client';
import { post, tell } from '@/lib/api/methods';
import { apiPath } from '@/lib/api/path';
import type { ActiveSearch, GameMatchState, GameTicket, MatchAcceptance } from '@/shared/wire/matching';

export const joinGameMatch = (body: { game: string; mode: string; buyIn: number }) =>
  tell<{ ticket?: GameTicket }>('/games/match/join', body);

export const acceptGameMatch = async (matchId: string) =>
  post<MatchAcceptance>(apiPath`/games/match/${matchId}/accept`);

export const declineGameMatch = async (matchId: string) => post(apiPath`/games/match/${matchId}/decline`);

export const fetchGameMatchState = () => apiFetch<GameMatchState>('/games/match/state');

export const sendGameMatchHeartbeat = () => tell<{ inQueue?: boolean }>('/games/match/heartbeat');

/** Cancels only a search for a game. */
export const cancelGameMatch = () => tell('/games/match/cancel');

export const fetchActiveMatching = () => apiFetch<{ active?: ActiveSearch | null }>('/matching/active');

export const cancelActiveMatching = () => tell('/matching/cancel');
