import { useSyncExternalStore } from 'react';

const NO_CLOCK = () => () => {};

/** Whether an instant still lies ahead, as of this drawing. Nothing redraws when it passes. */
export const useIsAhead = (instant?: string | number | null): boolean =>
  useSyncExternalStore(NO_CLOCK, () => new Date(instant ?? Number.NaN).getTime() > Date.now());
