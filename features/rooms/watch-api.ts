// Requests for the video that a room watches together.
import { apiFetch, apiPath } from '@/lib/api/client';
import { post } from '@/lib/api/methods';
import { dedupeInflight } from '@/lib/query-client';
import type { WatchState } from '@/shared/wire/room-activity';

interface WatchAnswer {
  state: WatchState | null;
}

export const getRoomWatchStateApi = async (roomId: string): Promise<WatchAnswer> => {
  const path = apiPath`/rooms/${roomId}/watch/state`;
  return dedupeInflight(`watchState:${roomId}`, () => apiFetch<WatchAnswer>(path));
};

/** Takes the URL of a video, or its id. */
export const startRoomWatchApi = async (roomId: string, urlOrId: string): Promise<WatchAnswer> =>
  post(apiPath`/rooms/${roomId}/watch/start`, { urlOrId });

export const stopRoomWatchApi = async (roomId: string): Promise<void> =>
  post(apiPath`/rooms/${roomId}/watch/stop`);
