/*
 * Loads a room's trending and recent videos and its search results, through one helper that takes
 * the list out of the response and copes with a null body.
 */
import { apiFetch, apiPath } from '@/lib/api/client';
import { listOf } from '@/lib/api/json';

export interface WatchVideo {
  videoId: string;
  title: string;
  channelTitle?: string;
  thumbnail: string;
}

const videosAt = async (path: string): Promise<WatchVideo[]> =>
  listOf((await apiFetch<{ results?: WatchVideo[] } | null>(path))?.results);

export const trendingVideos = (roomId: string) => videosAt(apiPath`/rooms/${roomId}/watch/trending`);

export const recentVideos = (roomId: string) => videosAt(apiPath`/rooms/${roomId}/watch/recent`);

/**
 * The query is encoded here because it stands outside the `apiPath` template: `a b&c` becomes
 * `a%20b%26c`.
 */
export const searchVideos = (roomId: string, query: string) =>
  videosAt(`${apiPath`/rooms/${roomId}/watch/search`}?q=${encodeURIComponent(query)}`);
