import { create } from 'zustand';

/** How many ways into another room are under way: the old one is left only when the new one lets the user in. */
export const useOpenings = create(() => ({ count: 0 }));

const change = (by: number) => useOpenings.setState(({ count }) => ({ count: count + by }));

/** Counts one until the function that it gives is called. */
export function noteOpening(): () => void {
  change(1);
  return () => change(-1);
}
