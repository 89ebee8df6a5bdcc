// Which rooms have a screen on the stack.
const mounted = new Map<string, number>();
let registrations = 0;

export const getActiveRoomCount = (): number => registrations;
export const incrementActiveRoomCount = (): void => {
  registrations += 1;
};
export const decrementActiveRoomCount = (): void => {
  registrations = Math.max(0, registrations - 1);
};

/** Counts a room screen while it is mounted; gives the function that ends it. */
export function registerRoomScreen(roomId: string): () => void {
  mounted.set(roomId, (mounted.get(roomId) ?? 0) + 1);
  incrementActiveRoomCount();
  return () => {
    const left = (mounted.get(roomId) ?? 1) - 1;
    if (left > 0) mounted.set(roomId, left);
    else mounted.delete(roomId);
    decrementActiveRoomCount();
  };
}

export const isAnyRoomScreenMounted = (): boolean => mounted.size > 0;
export const getMountedRoomCount = (): number => [...mounted.values()].reduce((sum, count) => sum + count, 0);
