// Which rooms have a screen on the stack, and whether one of them is in front.
const mounted = new Map<string, number>();
let registrations = 0;
const inFront: string[] = [];

/** How many room screens are registered. Not used yet. */
export const getActiveRoomCount = (): number => registrations;
export const incrementActiveRoomCount = (): void => {
  registrations += 1;
};
export const decrementActiveRoomCount = (): void => {
  registrations = Math.max(0, registrations - 1);
};

/** Registers a room screen while it is mounted. Returns the function that unregisters it. */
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

/** Registers a room screen while it has the focus, whether it shows the room or asks for its PIN. */
export function registerRoomInFront(roomId: string): () => void {
  inFront.push(roomId);
  return () => {
    inFront.splice(inFront.indexOf(roomId), 1);
  };
}

export const isRoomInFront = (roomId: string): boolean => inFront.includes(roomId);
export const isAnyRoomInFront = (): boolean => inFront.length > 0;
export const isAnyRoomScreenMounted = (): boolean => mounted.size > 0;
export const getMountedRoomCount = (): number => [...mounted.values()].reduce((sum, count) => sum + count, 0);
