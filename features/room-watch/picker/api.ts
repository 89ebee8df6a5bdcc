import { apiFetch, apiPath } from '@/lib/api-client';

export interface WatchVideo {
  videoId: string;
  title: string;
  channelTitle?: string;
  thumbnail: string;
}

interface ListAnswer {
  results?: WatchVideo[];
}

const listOf = async (path: string): Promise<WatchVideo[]> =>
  (await apiFetch<ListAnswer>(path)).results ?? [];

export const trendingVideos = (roomId: string) => listOf(apiPath`/rooms/${roomId}/watch/trending`);

export const recentVideos = (roomId: string) => listOf(apiPath`/rooms/${roomId}/watch/recent`);

export const searchVideos = (roomId: string, query: string) =>
  listOf(`${apiPath`/rooms/${roomId}/watch/search`}?q=${encodeURIComponent(query)}`);
