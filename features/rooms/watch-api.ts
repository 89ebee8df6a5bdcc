// The video that a room watches together.
import { apiFetch, apiPath } from '@/lib/api-client';
import { dedupeInflight } from '@/lib/query-client';
import type { WatchState } from '@/shared/wire/room-activity';

interface WatchAnswer {
  state: WatchState | null;
}

export const getRoomWatchStateApi = async (roomId: string): Promise<WatchAnswer> => {
  const path = apiPath`/rooms/${roomId}/watch/state`;
  return dedupeInflight(`watchState:${roomId}`, () => apiFetch<WatchAnswer>(path));
};

/** Takes the address of a video or its id. */
export const startRoomWatchApi = async (roomId: string, urlOrId: string): Promise<WatchAnswer> =>
  apiFetch(apiPath`/rooms/${roomId}/watch/start`, { method: 'POST', body: { urlOrId } });

export const stopRoomWatchApi = async (roomId: string): Promise<void> =>
  apiFetch(apiPath`/rooms/${roomId}/watch/stop`, { method: 'POST' });
