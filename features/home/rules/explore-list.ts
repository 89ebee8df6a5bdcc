// The filters of the explore list, its requests, and the rooms in their responses.
import type { InfiniteData } from '@tanstack/react-query';
import type { RoomFilters, RoomPage } from '@/features/rooms/api';
import type { RoomListItem } from '@/shared/wire/room';

interface SubFilter {
  id: string;
  label: string;
  icon: string;
  request: RoomFilters;
}

export const EXPLORE_SUB_FILTERS: readonly SubFilter[] = [
  { id: 'all', label: 'All', icon: '✨', request: {} },
  { id: 'gifts', label: 'Most Gifts', icon: '🎁', request: { sort: 'most-gifts-today' } },
  { id: 'pk', label: 'In PK', icon: '⚔️', request: { inPk: true } },
  { id: 'games', label: 'Games', icon: '🎲', request: { hasGames: true } },
  { id: 'music', label: 'Music', icon: '🎵', request: { activeMusic: true } },
  { id: 'friends', label: 'Friends', icon: '👥', request: { friends: true } },
];

const PAGE_SIZE = 20;

export const exploreRequest = (region: string, subFilter: string, cursor: string | null): RoomFilters => ({
  ...EXPLORE_SUB_FILTERS.find(({ id }) => id === subFilter)?.request,
  region,
  cursor,
  limit: PAGE_SIZE,
});

export type ExplorePages = InfiniteData<RoomPage, string | null>;

/** Removes repeated rooms: one that moved down the list between two requests is on both pages. */
export function uniqueRooms(rooms: readonly RoomListItem[]): RoomListItem[] {
  const known = new Set<string>();
  return rooms.filter(({ _id }) => !known.has(_id) && known.add(_id));
}

export const roomsOfPages = ({ pages }: ExplorePages): RoomListItem[] =>
  uniqueRooms(pages.flatMap(({ rooms }) => rooms));

export const firstPageOnly = (list: ExplorePages | undefined): ExplorePages | undefined =>
  list && list.pages.length > 1
    ? { pages: list.pages.slice(0, 1), pageParams: list.pageParams.slice(0, 1) }
    : list;

/** India for users who live there, the whole world for others. Null if the server hasn't told the user's region. */
export function suggestedRegion(myRegion?: string | null, country?: string | null): string | null {
  if (!myRegion) return null;
  return myRegion === 'IN' || country?.toUpperCase() === 'IN' ? 'IN' : 'ALL';
}
