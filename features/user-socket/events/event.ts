import type { QueryKey } from '@tanstack/react-query';
import { type Toast, useInAppToastStore } from '@/lib/alert';
import { refreshAll } from '@/lib/query-client';
import type { EventEnvelope } from '@/shared/wire/event';

/** The fields of an event, unchecked: handlers check what they need. */
// biome-ignore lint/suspicious/noExplicitAny: each type has its own fields
export type Payload = Record<string, any>;

export type Handler = (payload: Payload, event: EventEnvelope) => void;
export type Handlers = Record<string, Handler>;

/** Invalidates cached queries. Those on screen reload at once. */
export function refresh(...keys: QueryKey[]): void {
  void refreshAll(keys);
}

export const toast = (notice: Omit<Toast, 'id'>): void => useInAppToastStore.getState().showToast(notice);
