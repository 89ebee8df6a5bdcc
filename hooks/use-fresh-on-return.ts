import type { QueryKey } from '@tanstack/react-query';
import { useFocusEffect } from 'expo-router';
import { useCallback, useRef } from 'react';
import { refreshAll } from '@/lib/query-client';
import { useEvent } from '@/lib/use-event';

/**
 * Reloads these queries when the user comes back from a screen that covered this one. For progress that is made elsewhere,
 * such as quests that are fulfilled in a room.
 */
export function useFreshOnReturn(...keys: QueryKey[]): void {
  const hasLeft = useRef(false);
  const renew = useEvent(() => void refreshAll(keys));
  useFocusEffect(
    useCallback(() => {
      if (hasLeft.current) renew();
      return () => {
        hasLeft.current = true;
      };
    }, []),
  );
}
