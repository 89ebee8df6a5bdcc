import { type QueryKey, QueryObserver, useQueryClient } from '@tanstack/react-query';
import { useCallback, useSyncExternalStore } from 'react';

/** Reads a query that another component loads, and follows its changes. Never loads it itself. */
export function useCached<T>(queryKey: QueryKey): T | undefined {
  const client = useQueryClient();
  const key = JSON.stringify(queryKey);
  const subscribe = useCallback(
    (onChange: () => void) =>
      new QueryObserver(client, { queryKey: JSON.parse(key), enabled: false }).subscribe(onChange),
    [client, key],
  );
  return useSyncExternalStore(subscribe, () => client.getQueryData<T>(queryKey));
}
