import { type QueryKey, QueryObserver, useQueryClient } from '@tanstack/react-query';
import { useCallback, useSyncExternalStore } from 'react';

/** What somebody else has loaded, kept while it is read. Never loads, and leaves the way to load it with its owner. */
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
