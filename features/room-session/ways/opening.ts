import { create } from 'zustand';

/** Number of rooms that are being opened. The old room is left only when the new one lets the user in. */
export const useOpenings = create(() => ({ count: 0 }));

const change = (by: number) => useOpenings.setState(({ count }) => ({ count: count + by }));

/** Counts a room as being opened until the returned function is called. */
export function noteOpening(): () => void {
  change(1);
  return () => change(-1);
}
