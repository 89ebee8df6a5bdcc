import { useSyncExternalStore } from 'react';
import type { Lights, RunningLight } from './running-light';

/** What one tile needs to know of the light: only the tiles that change are drawn again. */
export function useLight<Value extends string | number | boolean>(
  light: RunningLight,
  select: (lights: Lights) => Value,
): Value {
  return useSyncExternalStore(light.subscribe, () => select(light.getLights()));
}
