/*
 * Keeps the rocket status of a room from two sources: live events passed in as `live`, and a
 * request made on mount, on a change of room or through `load`. Both go through `take`, which also
 * moves the selection to the tier in progress. A counter and a comparison of events decide whether
 * an answer may still be used.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { getRoomRocketStatus } from '@/features/rooms/api';
import { useEvent } from '@/lib/use-event';
import type { RocketStatus } from '@/shared/wire/room-activity';

/**
 * Five tiers, from 0. With all 5 launched, the selection stays at index 4.
 */
const LAST_TIER_INDEX = 4;

/** Index of the tier in progress. */
const tierInProgress = (status: RocketStatus | null | undefined): number =>
  Math.min(LAST_TIER_INDEX, Math.max(0, status?.unlockedTier ?? 0));

/**
 * The status of the room's rocket, from events and from a request when the sheet opens. The latest counts.
 */
export function useRocketStatus(roomId: string, live: RocketStatus | null | undefined) {
  const [status, setStatus] = useState(live ?? null);
  const [seen, setSeen] = useState(live);
  const [selectedTierIndex, setSelectedTierIndex] = useState(() => tierInProgress(live));
  const [isLoading, setLoading] = useState(false);
  const [errorMessage, setErrorMessage] = useState<string | null>(null);
  const latestLoad = useRef(0);

  const take = useCallback((newStatus: RocketStatus) => {
    setStatus(newStatus);
    setSelectedTierIndex(tierInProgress(newStatus));
  }, []);
  // Compared during render, so a new event shows without a render of the old status first. A null
  // event leaves the status as it is.
  if (live !== seen) {
    setSeen(live);
    if (live) take(live);
  }

  const latestEvent = useEvent(() => live);
  const load = useCallback(async () => {
    // Makes the answers of earlier loads outdated.
    latestLoad.current += 1;
    const thisLoad = latestLoad.current;
    if (!roomId) return;
    setLoading(true);
    setErrorMessage(null);
    const before = latestEvent();
    try {
      const answer = await getRoomRocketStatus(roomId);
      // An event that has arrived meanwhile is newer than the response.
      if (thisLoad === latestLoad.current && latestEvent() === before) take(answer);
    } catch (error) {
      const words = error instanceof Error ? error.message : '';
      if (thisLoad === latestLoad.current) setErrorMessage(words || 'Failed to load Rocket mission status.');
    }
    if (thisLoad === latestLoad.current) setLoading(false);
  }, [roomId, take]);

  useEffect(() => {
    void load();
    // After an unmount or a change of room, a late answer no longer matches the counter and is
    // dropped.
    return () => {
      latestLoad.current += 1;
    };
  }, [load]);

  return { status, selectedTierIndex, setSelectedTierIndex, isLoading, errorMessage, load };
}
