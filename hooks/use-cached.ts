import { type QueryKey, useQuery } from '@tanstack/react-query';

/** What somebody else has loaded. Never loads, and leaves the way to load it with its owner. */
export const useCached = <T>(queryKey: QueryKey): T | undefined =>
  useQuery<T>({ queryKey, enabled: false }).data;
