import { useEffect } from 'react';
import { useReducedMotion } from 'react-native-reanimated';
import { registerActiveAnimation } from '@/lib/perf-counters';
import { useActive } from '@/ui/use-active';

/** Whether an endless animation should run now. While it does, the performance counters include it. */
export function useDecoration(label: string, isWanted = true): boolean {
  const isStill = useReducedMotion();
  const isRunning = useActive() && isWanted && !isStill;
  useEffect(() => (isRunning ? registerActiveAnimation(label) : undefined), [isRunning, label]);
  return isRunning;
}
