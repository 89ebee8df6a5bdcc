// What the side effects of room events may do, and what they remember.
import { useEffectsStore } from '@/features/effects/effects.store';
import { AppAlert, useInAppToastStore } from '@/lib/alert';
import { noteServerChange } from '@/lib/api/client';
import { onAppForeground, useAppActiveStore } from '@/lib/app-activity';
import { queryClient } from '@/lib/query-client';
import type { EventEnvelope } from '@/shared/wire/event';
import type { RoomState } from '@/store/room.store';

/** The visit in which an event came. */
export interface Scene {
  event: EventEnvelope;
  /** The room as the event found it. */
  before: RoomState;
  roomId: string;
  myUserId: string | null;
  /** False once the room is left: what was planned for it must not happen in the next one. */
  isCurrent: () => boolean;
  services: SideEffectServices;
}

// Each handler names the fields that it reads; every one of them may be missing.
// biome-ignore lint/suspicious/noExplicitAny: handlers of different payloads stand in one table
export type SideEffects = Record<string, (payload: any, scene: Scene) => void>;

export interface SideEffectServices {
  now: () => number;
  showToast: (title: string, body: string) => void;
  showDialog: (title: string, message: string) => void;
  playEffect: ReturnType<typeof useEffectsStore.getState>['enqueue'];
  refresh: (queryKey: string[]) => void;
  /** Puts the user out of the room and onto the home screen. */
  evict: () => void;
}

let unseen = () => {};

/** Who has put the phone away reads it on coming back: of several things the last, as one toast replaces another. */
function tellOnSight(title: string, body: string): void {
  const tell = () => {
    unseen();
    useInAppToastStore.getState().showToast({ type: 'general', title, body });
  };
  unseen();
  if (useAppActiveStore.getState().active) tell();
  else unseen = onAppForeground(tell);
}

export const createServices = (evict: () => void): SideEffectServices => ({
  now: Date.now,
  showToast: tellOnSight,
  showDialog: AppAlert.alert,
  playEffect: (item) => useEffectsStore.getState().enqueue(item),
  refresh: (queryKey) => {
    noteServerChange();
    void queryClient.invalidateQueries({ queryKey });
  },
  evict,
});

/** Lets a thing of one kind happen again only after a pause. */
export function createPauses(pauseMs: number) {
  const times = new Map<string, number>();
  return (key: string, now: number): boolean => {
    const last = times.get(key);
    if (last !== undefined && now - last < pauseMs) return false;
    times.set(key, now);
    return true;
  };
}
