/*
 * Feeds the chest's record from the store into the countdown function, and listens to the shared
 * ticker only while there is an end time to count towards.
 */
import { useEffect, useState } from 'react';
import { useHunterStore } from '@/features/rooms/hunter';
import { sharedTicker } from '@/lib/app-activity';
import { CHEST_MIN_SEATED, CHEST_SLOTS, type ChestCountdown, computeChestCountdown } from './chest-countdown';

/** The state of the current room's chest. It updates every second while the chest counts down. */
export function useChestCountdown(): ChestCountdown {
  const record = useHunterStore((s) => s.hunterState);
  const serverOffset = useHunterStore((s) => s.serverOffset);
  const endsAt = useHunterStore((s) => s.anchoredEndsAt);
  const [now, setNow] = useState(() => Date.now());

  // Only an explicit `false` turns the chest off. Without a record it counts as enabled, and the
  // state is "waiting".
  const enabled = record?.enabled !== false;
  const running = Boolean(record?.running);
  const { slotIndex = 0, seatedCount = 0, minSeated = CHEST_MIN_SEATED } = record ?? {};
  const isTicking =
    enabled && slotIndex < CHEST_SLOTS && running && seatedCount >= minSeated && endsAt !== null;
  useEffect(() => {
    if (!isTicking || endsAt === null) return;
    // `now` stood still while nothing was ticking, so it is renewed at once instead of at the
    // first tick.
    setNow(Date.now());
    return sharedTicker.subscribe(setNow);
  }, [isTicking, endsAt]);

  return computeChestCountdown({
    endsAt,
    fallbackRemainingMs: record?.remainingMs,
    serverOffset,
    now,
    running,
    enabled,
    slotIndex,
    seatedCount,
    minSeated,
  });
}
