// The queries of the console. Without a `country`, the server answers for the user's own.
import { infiniteQueryOptions, keepPreviousData, queryOptions } from '@tanstack/react-query';
import type {
  BanEscalation,
  RegionalFoundingRequest,
  RegionalOfficial,
  RegionalRoom,
} from '@/shared/wire/power-console';
import {
  getPowerConsoleMeta,
  getRegionalStats,
  listRegionalActiveRooms,
  listRegionalAgencyRequests,
  listRegionalStaff,
  listRegionalUsers,
  listSupervisorBanRequests,
} from './api';
import { listIn } from './region';

const PAGE_SIZE = 20;

/** Covers all queries of the console. Actions invalidate it, because they may change any of its lists. */
export const CONSOLE_KEY = ['power-console'];

/**
 * The call without a country has its own cache entry, apart from the one for the same country
 * chosen by code.
 */
export const regionQuery = (country?: string) =>
  queryOptions({
    queryKey: [...CONSOLE_KEY, 'region', country],
    queryFn: () => getPowerConsoleMeta(country),
    placeholderData: keepPreviousData,
  });

export const statsQuery = (country?: string) =>
  queryOptions({ queryKey: [...CONSOLE_KEY, 'stats', country], queryFn: () => getRegionalStats(country) });

/**
 * Builds a query function for one list. The name serves as part of the key and, unless field is
 * given, as the field that holds the rows. Row is only asserted: the rows are not checked.
 */
const listQuery =
  <Row>(name: string, ask: (country?: string) => Promise<unknown>, field = name) =>
  (country?: string) =>
    queryOptions({
      queryKey: [...CONSOLE_KEY, name, country],
      queryFn: async () => listIn<Row>(await ask(country), field),
    });

export const staffQuery = listQuery<RegionalOfficial>('staff', listRegionalStaff);
export const roomsQuery = listQuery<RegionalRoom>('rooms', listRegionalActiveRooms);
export const escalationsQuery = listQuery<BanEscalation>('requests', listSupervisorBanRequests);
/**
 * Needs a separate field name because its rows also come under 'requests'. Using that as the key
 * as well would make it share cache entries with escalationsQuery.
 */
export const agenciesQuery = listQuery<RegionalFoundingRequest>(
  'agencies',
  (country) => listRegionalAgencyRequests({ country }),
  'requests',
);

export const SORTS = [
  { key: 'recharge', label: 'Top Rechargers' },
  { key: 'coins', label: 'Gold Coins' },
  { key: 'recent', label: 'Recently Joined' },
] as const;
/**
 * Derived from SORTS, so a new entry there extends the type, too.
 */
export type CitizenSort = (typeof SORTS)[number]['key'];

export const citizensQuery = (search: string, sortBy: CitizenSort, country?: string) =>
  infiniteQueryOptions({
    queryKey: [...CONSOLE_KEY, 'citizens', country, search, sortBy],
    queryFn: ({ pageParam: page }) =>
      listRegionalUsers({ page, pageSize: PAGE_SIZE, search, sortBy, country }),
    initialPageParam: 1,
    // Undefined ends the list. With 3 pages in total, page 2 leads to 3 and page 3 to undefined. A
    // missing total counts as 1, so loading stops after the first page.
    getNextPageParam: ({ totalPages = 1 }, _pages, page) => (page < totalPages ? page + 1 : undefined),
    placeholderData: keepPreviousData,
  });
