import { useSyncExternalStore } from 'react';
import type { Lights, RunningLight } from './running-light';

/** Selects a value from the light's state, so that only tiles with a changed value render again. */
export function useLight<Value extends string | number | boolean>(
  light: RunningLight,
  select: (lights: Lights) => Value,
): Value {
  return useSyncExternalStore(light.subscribe, () => select(light.getLights()));
}
