import { noteServerChange } from '@/lib/api/client';
import { createRepeatFilter } from '@/lib/socket/repeats';
import type { EventEnvelope } from '@/shared/wire/event';
import { bondHandlers } from './bonds';
import { chatHandlers } from './chat';
import type { Handler } from './event';
import { gameHandlers, gameHandlersByPrefix } from './games';
import { noticeHandlers } from './notices';

const handlers = new Map<string, Handler>(
  Object.entries({ ...chatHandlers, ...bondHandlers, ...noticeHandlers, ...gameHandlers }),
);
const handlersByPrefix = Object.entries(gameHandlersByPrefix);
const isRepeated = createRepeatFilter();

/** Passes an event of the user socket to the handler for its type. Unknown types and repeated events are ignored. */
export function dispatchUserEvent(event: EventEnvelope): void {
  const { type, payload } = event;
  if (typeof type !== 'string' || isRepeated(event)) return;
  // Loads that began before the event may be outdated, so later ones don't share their responses.
  noteServerChange();
  const handle = handlers.get(type) ?? handlersByPrefix.find(([prefix]) => type.startsWith(prefix))?.[1];
  handle?.(payload ?? {}, event);
}
