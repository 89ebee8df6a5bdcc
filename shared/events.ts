// Creates events of the room socket, and reads their order.
import type { EventEnvelope } from './wire/event';

/** The least gold that a lucky pocket may hold. Users in the room grab shares of it. */
export const LUCKY_POCKET_MIN_COINS = 10_000;

/** A room numbers its events in `version`. In events of these types, `seq` can replace a missing `version`. */
export const ROOM_STATE_EVENT_TYPES: ReadonlySet<string> = new Set([
  'SEAT_LAYOUT_CONFIG',
  'SUPER_SEAT_REVOKED',
  'SEAT_UPDATED',
  'SEAT_MOVED',
  'SEAT_KICK',
  'OCCUPANT_UPDATED',
  'ROOM_OCCUPANTS_CHANGED',
  'ROOM_THEME_UPDATED',
  'ROOM_SETTINGS_UPDATED',
  'ROOM_SUBSCRIBERS_UPDATED',
  'ROOM_ADMINS_UPDATED',
  'ROOM_MUSIC_SYNCED',
  'MIC_STATE',
  'ROOM_MODE_CHANGED',
  'ROOM_CLOSED',
  'ROOM_MEMBER_JOIN',
  'ROOM_MEMBER_LEAVE',
]);

/** The number of an event in the order of its room, or null if it has none. */
export function eventSequence(event: EventEnvelope): number | null {
  if (typeof event.version === 'number') return event.version;
  return typeof event.seq === 'number' && ROOM_STATE_EVENT_TYPES.has(event.type) ? event.seq : null;
}

export function makeEvent<Payload>(type: string, payload: Payload, roomId: string) {
  return { id: newEventId(), type, payload, roomId, ts: Date.now() };
}

function newEventId(): string {
  const { crypto } = globalThis as { crypto?: { randomUUID?: () => string } };
  if (crypto?.randomUUID) return crypto.randomUUID();
  const random = Array.from({ length: 9 }, () => Math.floor(Math.random() * 36).toString(36));
  return `${Date.now()}-${random.join('')}`;
}
