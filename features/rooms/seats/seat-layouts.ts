// Which seats a room has, and where they are placed.
import { useQuery } from '@tanstack/react-query';
import { fetchBootstrap } from '@/features/start-up/bootstrap';
import { APP_QUERY_KEYS } from '@/lib/query-keys';

export * from './seat-geometry';
export * from './seat-indices';
export * from './stage-heights';

const ALLOWED = [3, 5, 9, 13, 16];
const DEFAULT_LAYOUT = 9;
const FRESH_MS = 300_000;

/** The seat counts that a room may have. */
export function useSeatLayouts(): { allowed: number[]; defaultLayout: number } {
  const { data } = useQuery({
    queryKey: APP_QUERY_KEYS.bootstrap,
    queryFn: ({ signal }) => fetchBootstrap(signal),
    staleTime: FRESH_MS,
  });
  const layouts = data?.seatLayouts;
  return {
    allowed: layouts?.allowed?.length ? layouts.allowed : ALLOWED,
    defaultLayout: layouts?.default ?? DEFAULT_LAYOUT,
  };
}
