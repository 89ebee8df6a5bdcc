import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { onAppForeground } from '@/lib/app-activity';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { createRateLimit } from '@/lib/rate-limit';
import { whenIdle } from '@/lib/when-idle';
import { isAskingForPin } from '../card/use-room-door';
import { reloadMine, reloadOwnRoom } from '../mine/use-mine';
import type { HomeTab } from '../top-bar/home-top-bar';
import { reloadExploreRooms } from './use-explore-rooms';

const PAUSE_MS = 2000;

/** Reloads the events on screen that were loaded before `since`. */
const reloadEvents = (since: number) =>
  queryClient.refetchQueries(
    {
      queryKey: APP_QUERY_KEYS.room.events(),
      type: 'active',
      predicate: ({ state }) => state.dataUpdatedAt < since,
    },
    { cancelRefetch: false },
  );

/** Reloads the lists when the user returns to the screen or to the application, or selects another tab or filter. */
export function useReloadOnReturn(tab: HomeTab, region: string, subFilter: string): void {
  const [mayReload] = useState(() => createRateLimit(PAUSE_MS));
  useReload(
    useCallback(
      (since) => {
        void reloadOwnRoom(since);
        // The first rooms are loaded shortly before the screen appears. They count as fresh.
        if (mayReload('explore')) {
          // "Mine" finds friends in all pages that are loaded.
          reloadExploreRooms(region, subFilter, since - PAUSE_MS, tab === 'mine');
        }
        if (tab === 'mine') void reloadMine(since);
        if (tab === 'events') void reloadEvents(since);
      },
      [tab, region, subFilter, mayReload],
    ),
  );
}

/**
 * Calls `reload` when the screen gets the focus, the application returns to the foreground, or `reload` itself
 * changes. `since` is when that happened: lists that were loaded later are fresh.
 */
function useReload(reload: (since: number) => void): void {
  useFocusEffect(
    useCallback(() => {
      const arrival = Date.now();
      const callOff = whenIdle(() => reload(arrival));
      const stopListening = onAppForeground(() => {
        // Users look up a room's PIN in another application.
        if (!isAskingForPin()) reload(Date.now());
      });
      return () => {
        callOff();
        stopListening();
      };
    }, [reload]),
  );
}
