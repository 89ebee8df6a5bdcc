// The rows of the event list, and whether any of them shows a countdown.
import type { RoomEvent } from '@/shared/wire/room-event';
import { isTicking, startsSoon } from '../card/event-times';

export type EventView = 'explore' | 'mine';

export interface EventLists {
  live: RoomEvent[];
  upcoming: RoomEvent[];
  mine: RoomEvent[];
}

export type EventRow =
  | { kind: 'section_header'; section: 'live' | 'upcoming'; count: number }
  | { kind: 'type_filters' }
  | { kind: 'event'; event: RoomEvent };

const asRow = (event: RoomEvent): EventRow => ({ kind: 'event', event });

export function rowsOf(view: EventView, { live, upcoming, mine }: EventLists): EventRow[] {
  if (view === 'mine') return mine.map(asRow);
  const liveRows: EventRow[] = live.length
    ? [{ kind: 'section_header', section: 'live', count: live.length }, ...live.map(asRow)]
    : [];
  return [
    ...liveRows,
    { kind: 'section_header', section: 'upcoming', count: upcoming.length },
    { kind: 'type_filters' },
    ...upcoming.map(asRow),
  ];
}

export const wantsTicking = (view: EventView, { live, upcoming, mine }: EventLists, now: number): boolean =>
  live.length > 0 ||
  upcoming.some((event) => startsSoon(event, now)) ||
  (view === 'mine' && mine.some((event) => isTicking(event, now)));
