// Defines what handlers of room events receive: the event with its room, and the services that they may use.
import type { QueryKey } from '@tanstack/react-query';
import { useEffectsStore } from '@/features/effects/effects.store';
import { AppAlert, showAppToast } from '@/lib/alert';
import { noteServerChange } from '@/lib/api/client';
import { onAppForeground, useAppActiveStore } from '@/lib/app-activity';
import { reloadWithJitter } from '@/lib/time/run-with-jitter';
import type { EventEnvelope } from '@/shared/wire/event';
import type { RoomState } from '@/store/room.store';

/** One event, and the visit to the room in which it came. */
export interface Scene {
  event: EventEnvelope;
  /** The state before the event. */
  before: RoomState;
  roomId: string;
  myUserId: string | null;
  /** False once the room is left. Check it after waiting, so that nothing happens in the next room. */
  isCurrent: () => boolean;
  services: SideEffectServices;
}

// Each handler declares the fields that it reads. Any of them may be missing.
// biome-ignore lint/suspicious/noExplicitAny: the table contains handlers for different payloads
export type SideEffects = Record<string, (payload: any, scene: Scene) => void>;

export interface SideEffectServices {
  now: () => number;
  showToast: (title: string, body: string) => void;
  showDialog: (title: string, message: string) => void;
  playEffect: ReturnType<typeof useEffectsStore.getState>['enqueue'];
  /** Reloads the query at a random moment within this time. */
  refresh: (queryKey: QueryKey, withinMs: number) => void;
  /** Removes the user from the room, and closes its screen. */
  evict: () => void;
}

let cancelWaitingToast = () => {};

/** Shows a toast. If the application is in the background, the last one is shown on return. */
function tellOnSight(title: string, body: string): void {
  const tell = () => {
    cancelWaitingToast();
    showAppToast(title, body);
  };
  cancelWaitingToast();
  if (useAppActiveStore.getState().active) tell();
  else cancelWaitingToast = onAppForeground(tell);
}

export const createServices = (evict: () => void): SideEffectServices => ({
  now: Date.now,
  showToast: tellOnSight,
  showDialog: AppAlert.alert,
  playEffect: (item) => useEffectsStore.getState().enqueue(item),
  refresh: (queryKey, withinMs) => {
    noteServerChange();
    reloadWithJitter(queryKey, withinMs);
  },
  evict,
});
