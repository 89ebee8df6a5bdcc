// One clock for all animated cosmetics, so that they move in sync and need no timers of their own.
import { useEffect } from 'react';
import {
  cancelAnimation,
  Easing,
  makeMutable,
  type SharedValue,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { registerActiveAnimation } from '@/lib/perf-counters';
import { currentAppState, onAppStateChange } from '@/lib/platform/app-state';

const CYCLE = { duration: 3200, easing: Easing.linear };

let clock: SharedValue<number> | undefined;
let holders = 0;
let isAppActive = currentAppState() === 'active';
/** Set while the clock runs. */
let unregister: (() => void) | undefined;

function update(): void {
  if (!clock) return;
  const shouldRun = isAppActive && holders > 0;
  if (shouldRun === !!unregister) return;
  if (shouldRun) {
    clock.set(withRepeat(withTiming(1, CYCLE), -1));
    unregister = registerActiveAnimation('CosmeticClock');
  } else {
    cancelAnimation(clock);
    clock.set(0);
    unregister?.();
    unregister = undefined;
  }
}

onAppStateChange((state) => {
  isAppActive = state === 'active';
  update();
});

const sharedClock = (): SharedValue<number> => {
  clock ??= makeMutable(0);
  return clock;
};

/**
 * A shared clock that repeats from 0 to 1 in 3.2 seconds. It runs while at least one visible component uses
 * it. Hidden components get one that stands still.
 */
export function useCosmeticClock(isSeen: boolean): SharedValue<number> {
  const value = sharedClock();
  const stopped = useSharedValue(0);
  useEffect(() => {
    if (!isSeen) return;
    holders += 1;
    update();
    return () => {
      holders -= 1;
      update();
    };
  }, [isSeen]);
  return isSeen ? value : stopped;
}
