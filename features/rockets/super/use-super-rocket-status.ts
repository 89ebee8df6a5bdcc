/*
 * Loads the status while visible, and again when the app returns to the foreground, the socket
 * reopens or a resync ends.
 */
import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { getSuperRocketStatus } from '@/features/rooms/api';
import { onAppForeground } from '@/lib/app-activity';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { useRoomStore } from '@/store/room.store';

/** The status of the Super Rocket. Reloads it whenever events may have been missed. */
export function useSuperRocketStatus(visible: boolean) {
  const query = useQuery({
    queryKey: APP_QUERY_KEYS.room.superRocket,
    queryFn: getSuperRocketStatus,
    enabled: visible,
    staleTime: 0,
  });
  const { refetch } = query;
  useEffect(() => {
    // `refetch` ignores `enabled`, so a hidden view must not subscribe at all.
    if (!visible) return;
    const ends = [
      onAppForeground(() => void refetch()),
      useRoomStore.subscribe((now, before) => {
        // The store reports every change, so only the step into `open` counts, not the state
        // itself.
        const isBack = now.wsStatus === 'open' && before.wsStatus !== 'open';
        if (isBack || (before.isResyncing && !now.isResyncing)) void refetch();
      }),
    ];
    return () => {
      for (const end of ends) end();
    };
  }, [visible, refetch]);
  return query;
}
