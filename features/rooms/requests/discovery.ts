// Requests for finding rooms and people.

import { apiFetch } from '@/lib/api/client';
import { listOf } from '@/lib/api/json';
import { getRecord, queryOf } from '@/lib/api/methods';
import { idOrName } from '@/lib/digits';
import type { ExploreRegion, RoomListItem } from '@/shared/wire/room';
import type { FoundUser, UniversalSearchResult } from '@/shared/wire/room-administration';

export interface RoomFilters {
  inPk?: boolean;
  hasGames?: boolean;
  activeMusic?: boolean;
  friends?: boolean;
  q?: string;
  roomType?: string;
  tag?: string;
  sort?: string;
  location?: string;
  country?: string;
  /** "ALL" means every region. */
  region?: string | null;
  cursor?: string | null;
  limit?: number;
}

export interface RoomPage {
  rooms: RoomListItem[];
  nextCursor: string | null;
}

export async function searchRooms(filters: RoomFilters = {}): Promise<RoomPage> {
  const { inPk, hasGames, activeMusic, friends, q, roomType, tag, sort, location, country } = filters;
  const region = filters.region === 'ALL' ? null : filters.region;
  const { cursor, limit } = filters;
  const query = queryOf({
    inPk,
    hasGames,
    activeMusic,
    friends,
    q,
    roomType,
    tag,
    sort,
    location,
    country,
    region,
    cursor,
    limit,
  });
  const answer = await apiFetch<RoomListItem[] | Partial<RoomPage> | undefined>(`/discovery/rooms${query}`);
  if (Array.isArray(answer)) return { rooms: answer, nextCursor: null };
  return { rooms: listOf(answer?.rooms), nextCursor: answer?.nextCursor ?? null };
}

export async function getExploreRegions(): Promise<{ regions: ExploreRegion[]; myRegion: string | null }> {
  const answer = await apiFetch<{ regions?: ExploreRegion[]; myRegion?: string | null } | undefined>(
    '/discovery/regions',
  );
  return {
    regions: Array.isArray(answer?.regions) ? answer.regions : [],
    myRegion: answer?.myRegion ?? null,
  };
}

export const getPersonalizedRooms = () => apiFetch<unknown>('/discovery/for-you');

/** Pass a `signal` to cancel the search when the user types on. */
export const searchUniversal = (
  q: string,
  tab: 'rooms' | 'people' = 'rooms',
  cursor?: string | null,
  signal?: AbortSignal,
) =>
  getRecord<UniversalSearchResult<RoomListItem, FoundUser>>(
    `/search/universal${queryOf({ q: idOrName(q), tab, cursor })}`,
    { signal, like: { rooms: [], users: [], counts: {} } },
  );

export const searchById = (q: string) => apiFetch<unknown>(`/search/by-id?q=${encodeURIComponent(q)}`);
