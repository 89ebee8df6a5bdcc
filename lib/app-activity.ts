// Pauses work while the application is in the background.
import { Image } from 'expo-image';
import { useEffect, useState } from 'react';
import { create } from 'zustand';
import { registerActiveTimer } from './perf-counters';
import { currentAppState, onAppStateChange } from './platform/app-state';

export {
  getPerfCounters,
  recordRender,
  registerActiveAnimation,
  registerActiveTimer,
  resetPerfCounters,
} from './perf-counters';

/** Whether the application is in the foreground. A state not known yet counts as foreground. */
export const useAppActiveStore = create(() => ({ active: currentAppState() !== 'background' }));

export const useAppActive = (): boolean => useAppActiveStore((s) => s.active);

const foregroundCallbacks = new Set<() => void>();

/** Calls `callback` at every return to the foreground. Returns a function that unsubscribes. */
export function onAppForeground(callback: () => void): () => void {
  foregroundCallbacks.add(callback);
  return () => void foregroundCallbacks.delete(callback);
}

onAppStateChange((state) => {
  useAppActiveStore.setState({ active: state === 'active' });
  if (state === 'background') Image.clearMemoryCache().catch(() => {});
  if (state === 'active') callEach(foregroundCallbacks);
});

const TICK_MS = 1000;

type TickListener = (now: number) => void;

/** One timer for all countdowns on screen. It stops in the background and when nothing is subscribed. */
class SharedTickerManager {
  private readonly listeners = new Set<TickListener>();
  private intervalId: ReturnType<typeof setInterval> | undefined;
  private unregisterTimerPerf: (() => void) | undefined;
  private isAppActive = currentAppState() === 'active';

  constructor() {
    onAppStateChange((state) => {
      this.isAppActive = state === 'active';
      if (this.isAppActive) this.ensureRunning();
      else this.stop();
    });
  }

  /** Returns a function that unsubscribes. */
  subscribe(listener: TickListener): () => void {
    this.listeners.add(listener);
    this.ensureRunning();
    return () => {
      this.listeners.delete(listener);
      if (this.listeners.size === 0) this.stop();
    };
  }

  getSubscriberCount(): number {
    return this.listeners.size;
  }

  isRunning(): boolean {
    return this.intervalId !== undefined;
  }

  private ensureRunning(): void {
    if (this.isRunning() || !this.isAppActive || this.listeners.size === 0) return;
    this.unregisterTimerPerf = registerActiveTimer('SharedTicker');
    this.intervalId = setInterval(() => callEach(this.listeners, Date.now()), TICK_MS);
  }

  private stop(): void {
    clearInterval(this.intervalId);
    this.intervalId = undefined;
    this.unregisterTimerPerf?.();
    this.unregisterTimerPerf = undefined;
  }
}

export const sharedTicker = new SharedTickerManager();

/** The time in milliseconds, updated every second while in the foreground. Nobody calls it yet. */
export function useSharedTicker(): number {
  const [now, setNow] = useState(() => Date.now());
  useEffect(() => sharedTicker.subscribe(setNow), []);
  return now;
}

/** Calls every callback, even if one throws. Skips callbacks that an earlier one has just removed. */
function callEach<A extends unknown[]>(callbacks: Set<(...args: A) => void>, ...args: A): void {
  for (const callback of [...callbacks]) {
    if (!callbacks.has(callback)) continue;
    try {
      callback(...args);
    } catch {
      // The other callbacks must still be called.
    }
  }
}
