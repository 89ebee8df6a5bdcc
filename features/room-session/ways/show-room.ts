import { router } from 'expo-router';
import { getMountedRoomCount, isAnyRoomInFront, isAnyRoomScreenMounted } from './room-screens';

export type RouteParameters = Record<string, string | number | null | undefined>;

export function roomRoute(roomId: string, parameters: RouteParameters = {}): string {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(parameters)) {
    if (value !== null && value !== undefined) query.append(name, String(value));
  }
  const text = query.toString();
  return `/room/${encodeURIComponent(roomId)}${text && `?${text}`}`;
}

/** Shows a room, with at most one room screen on the stack. */
export function showRoomScreen(route: string): void {
  if (isAnyRoomInFront() && getMountedRoomCount() <= 1) {
    router.replace(route);
    return;
  }
  if (isAnyRoomScreenMounted()) {
    try {
      router.dismissAll();
    } catch {
      // There is nothing above the first screen.
    }
  }
  router.push(route);
}

/** Returns to the screen of the active room, wherever it is on the stack. */
export function returnToRoomScreen(route: string): void {
  try {
    if (isAnyRoomScreenMounted()) router.dismissTo(route);
    else router.navigate(route);
  } catch {
    router.push(route);
  }
}
