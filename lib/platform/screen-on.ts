import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { useEffect } from 'react';

const TAG = 'tavrio';
const holders = new Set<object>();

const release = (): Promise<void> => deactivateKeepAwake(TAG).catch(() => {});

/**
 * Keeps the screen on while the application is in front, until the returned function is called. Android would turn it off when
 * nobody touches it, and then stop timers and silence microphones.
 */
export function keepScreenOn(): () => void {
  const holder = {};
  holders.add(holder);
  // The library keeps on the window of its first call. That one is gone if Android has built the screens anew since.
  void release();
  activateKeepAwakeAsync(TAG).catch(() => {});
  return () => {
    if (holders.delete(holder) && holders.size === 0) void release();
  };
}

export const useScreenOn = (): void => useEffect(keepScreenOn, []);
