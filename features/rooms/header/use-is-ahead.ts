import { useSyncExternalStore } from 'react';

const NO_CLOCK = () => () => {};

/** Whether an instant still lies ahead, as of this drawing. Nothing redraws when it passes. */
export const useIsAhead = (instant?: string | null): boolean =>
  useSyncExternalStore(NO_CLOCK, () => Date.parse(instant ?? '') > Date.now());
