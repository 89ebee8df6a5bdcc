import { noteServerChange } from '@/lib/api/client';
import type { EventEnvelope } from '@/shared/wire/event';
import { bondHandlers } from './bonds';
import { chatHandlers } from './chat';
import type { Handler } from './event';
import { gameFamilies, gameHandlers } from './games';
import { noticeHandlers } from './notices';

const handlers = new Map<string, Handler>(
  Object.entries({ ...chatHandlers, ...bondHandlers, ...noticeHandlers, ...gameHandlers }),
);
const families = Object.entries(gameFamilies);

/** Passes an event of the user socket to the handler for its type. Unknown types are ignored. */
export function dispatchUserEvent(event: EventEnvelope): void {
  const { type, payload } = event;
  if (typeof type !== 'string') return;
  noteServerChange();
  const handle = handlers.get(type) ?? families.find(([beginning]) => type.startsWith(beginning))?.[1];
  handle?.(payload ?? {}, event);
}
