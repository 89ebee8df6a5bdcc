import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { onAppForeground } from '@/lib/app-activity';
import { whenIdle } from '@/lib/when-idle';
import { reloadMine, reloadOwnRoom } from '../mine/use-mine';
import { throttled } from '../rules/throttle';
import type { HomeTab } from '../top-bar/home-top-bar';
import { reloadExploreRooms } from './use-explore-rooms';

const PAUSE_MS = 2000;

/** Keeps the lists up to date whenever somebody comes back to them. */
export function useFocusWork(tab: HomeTab, region: string, subFilter: string): void {
  const [reloadExplore] = useState(() => throttled(PAUSE_MS, reloadExploreRooms));
  useFocusEffect(
    useCallback(() => {
      const refresh = () => {
        void reloadOwnRoom();
        reloadExplore(region, subFilter);
      };
      const callOff = whenIdle(() => {
        refresh();
        if (tab === 'mine') void reloadMine();
      });
      const stopListening = onAppForeground(refresh);
      return () => {
        callOff();
        stopListening();
      };
    }, [tab, region, subFilter, reloadExplore]),
  );
}
