import type { QueryKey } from '@tanstack/react-query';
import { type Toast, useInAppToastStore } from '@/lib/alert';
import { refreshAll } from '@/lib/query-client';
import type { EventEnvelope } from '@/shared/wire/event';

/** What an event says, as it comes: every handler checks what it needs. */
// biome-ignore lint/suspicious/noExplicitAny: each type has its own fields
export type Payload = Record<string, any>;

export type Handler = (payload: Payload, event: EventEnvelope) => void;
export type Handlers = Record<string, Handler>;

/** Marks cached data as old: what is on screen is fetched again. */
export function refresh(...keys: QueryKey[]): void {
  void refreshAll(keys);
}

export const toast = (notice: Omit<Toast, 'id'>): void => useInAppToastStore.getState().showToast(notice);
