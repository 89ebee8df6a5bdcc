// Events in rooms: hosting them and subscribing to them.
import { randomBytes } from 'node:crypto';
import { EVENT_DURATIONS, EVENT_TYPES } from '@/shared/room-event-types';
import { isOwnPath } from '../http/addresses';
import { type Body, flag, number, page, requiredText, text } from '../http/input';
import { refuse } from '../http/refusal';
import { del, get, patch, post } from '../http/route';
import { dateKey } from '../world/calendar';
import { mutedUntil } from '../world/moderation';
import { isBlockedOff } from '../world/people';
import type { Person } from '../world/records';
import { report } from '../world/reports';
import {
  awaitStart,
  callOff,
  type EventStatus,
  type HostedEvent,
  recordOf,
  roomEvents,
  statusOf,
  tellSubscribers,
} from '../world/room-events';
import { requireFeature } from '../world/switches';
import type { World } from '../world/world';

/**
 * Lets users host events in their own rooms, and lets others find, subscribe to and report them.
 * The events live in the map that roomEvents() gives for a world, and the routes change those
 * objects in place. A route that changes an event looks it up, checks the host and the status,
 * reads the new values, and writes only when nothing has thrown. The status is asked from
 * statusOf() whenever it is needed. Every refusal here takes its text from one table of codes.
 */
const MINUTE_MS = 60_000;
const SOONEST_MS = 5 * MINUTE_MS;
const FURTHEST_MS = 7 * 24 * 60 * MINUTE_MS;
/**
 * Follows the longest entry of EVENT_DURATIONS, so a longer choice added there also raises the
 * limit for new, edited and extended events.
 */
const LONGEST_MS = Math.max(...EVENT_DURATIONS) * MINUTE_MS;
const MAX_SCHEDULED = 5;
const MAX_A_DAY = 3;
const MAX_EDITS = 3;
const MAX_SUBSCRIPTIONS = 100;

/**
 * The texts repeat limits such as 5 minutes, 4 hours and 3 edits as plain words. Whoever changes a
 * limit above must change its text here too.
 */
const REFUSALS = {
  BAD_IMAGE_URL: 'Invalid event image URL.',
  BAD_TITLE: 'Event title must be between 3 and 60 characters.',
  BAD_TYPE: 'Please choose a valid event type.',
  DAILY_LIMIT: 'Daily event creation limit reached (max 3 per day).',
  EVENT_ALREADY_STARTED: 'This event has already started.',
  EVENT_CANCELLED: 'This event has been cancelled.',
  EVENT_ENDED: 'This event has already ended.',
  EVENT_NOT_LIVE: 'This event is not live right now.',
  MUTED: 'You cannot create events while muted or banned.',
  NOT_FOUND: 'Event not found.',
  NOT_OWN_EVENT: 'Only the host can change this event.',
  NO_OWN_ROOM: 'You can only host events in your own room.',
  OVERLAP: 'You already have another event scheduled during this time.',
  OWN_EVENT: 'You cannot subscribe to your own event.',
  ROOM_CLOSED: 'This room is currently closed.',
  ROOM_HAS_PASSWORD: 'Rooms with passwords cannot host public events.',
  START_TOO_SOON: 'Events must start at least 5 minutes in the future.',
  SUBSCRIPTION_LIMIT: 'You can have at most 100 active event subscriptions.',
  TOO_FAR_AHEAD: 'Events cannot be scheduled more than 7 days in advance.',
  TOO_LONG: 'Event duration cannot exceed 4 hours.',
  TOO_MANY_EDITS: 'This event has reached the limit of 3 edits.',
  TOO_MANY_SCHEDULED: 'You have reached the limit of 5 scheduled events.',
} as const;

/**
 * Only builds the error; the caller has to throw it. The default of 409 fits requests that clash
 * with the present state, while bad input passes 400 and missing rights pass 403.
 */
const refusal = (code: keyof typeof REFUSALS, status = 409) => refuse(status, code, REFUSALS[code]);

/**
 * Copies the events into a new array, so callers can filter and sort it without touching the order
 * of the map.
 */
const all = (world: World) => [...roomEvents(world).values()];
const byStart = (a: HostedEvent, b: HostedEvent) => a.startsAt - b.startsAt;

function eventById(world: World, id: string): HostedEvent {
  const event = roomEvents(world).get(id);
  if (!event) throw refusal('NOT_FOUND', 404);
  return event;
}

function ownEvent(world: World, id: string, user: Person): HostedEvent {
  // The lookup comes first, so an unknown id gives 404, and 403 is left for events that exist but
  // belong to another host.
  const event = eventById(world, id);
  if (event.hostId !== user.id) throw refusal('NOT_OWN_EVENT', 403);
  return event;
}

/** Throws if the event is not in the wanted state. */
function requireStatus(world: World, event: HostedEvent, wanted: EventStatus): void {
  // What remains at the last line is a mix-up of scheduled and live. Cancelling a live event gives
  // EVENT_ALREADY_STARTED, and extending a scheduled one gives EVENT_NOT_LIVE.
  const status = statusOf(world, event);
  if (status === wanted) return;
  if (status === 'cancelled') throw refusal('EVENT_CANCELLED');
  if (status === 'ended') throw refusal('EVENT_ENDED');
  throw refusal(status === 'live' ? 'EVENT_ALREADY_STARTED' : 'EVENT_NOT_LIVE');
}

/** The fields for title, type and picture that the body has. */
function topicIn(body: Body) {
  const title = text(body.title);
  const imageUrl = text(body.imageUrl);
  // The test with "in" tells a field that was left out from one that was sent empty. An edit may
  // omit the title, but may not blank it.
  if ('title' in body && (title.length < 3 || title.length > 60)) throw refusal('BAD_TITLE', 400);
  if ('type' in body && !EVENT_TYPES.some((type) => type === body.type)) throw refusal('BAD_TYPE', 400);
  // Other hosts would learn the IP address of everybody who sees the event.
  if (imageUrl && !isOwnPath(imageUrl)) throw refusal('BAD_IMAGE_URL', 400);
  // Spreading false adds nothing, so the result holds just the fields that were sent, and an edit
  // can assign it over the event without wiping the rest. An empty imageUrl counts as not sent. A
  // long description is cut at 300 characters, not refused.
  return {
    ...('title' in body && { title }),
    ...('type' in body && { type: text(body.type) }),
    ...('description' in body && { description: text(body.description).slice(0, 300) }),
    ...(imageUrl && { imageUrl }),
  };
}

function timesIn(world: World, body: Body): { startsAt: number; endsAt: number } {
  // Without a duration the event lasts an hour. A value of 90 becomes 5,400,000 ms; zero and
  // negative lengths are refused along with those that are too long.
  const length = (number(body.durationMinutes) ?? 60) * MINUTE_MS;
  if (length > LONGEST_MS || length <= 0) throw refusal('TOO_LONG', 400);
  const startsAt = flag(body.startNow) ? world.now() : Date.parse(text(body.startsAt));
  // Written as a negated >= because Date.parse gives NaN for a text that is no date. Every
  // comparison with NaN is false, so a plain < would let it through. An immediate start skips the
  // minimum of five minutes.
  if (!flag(body.startNow) && !(startsAt >= world.now() + SOONEST_MS)) throw refusal('START_TOO_SOON', 400);
  if (startsAt > world.now() + FURTHEST_MS) throw refusal('TOO_FAR_AHEAD', 400);
  return { startsAt, endsAt: startsAt + length };
}

function refuseOverlap(
  world: World,
  host: Person,
  times: { startsAt: number; endsAt: number },
  exceptId = '',
) {
  // Two spans collide if each begins before the other ends. An event from 20:00 to 21:00 leaves
  // 21:00 to 22:00 free, since 21:00 < 21:00 is false. Cancelled and ended events don't count, and
  // an event being changed must be excepted by its id, or it would collide with itself.
  const isInTheWay = (event: HostedEvent) =>
    event.hostId === host.id &&
    event.id !== exceptId &&
    ['scheduled', 'live'].includes(statusOf(world, event)) &&
    event.startsAt < times.endsAt &&
    times.startsAt < event.endsAt;
  if (all(world).some(isInTheWay)) throw refusal('OVERLAP');
}

function eventPage(
  world: World,
  events: HostedEvent[],
  user: Person,
  query: Record<string, string | undefined>,
) {
  // Hidden hosts are filtered out before the page is cut, so they take up no places in it.
  const visible = events.filter(({ hostId }) => !isBlockedOff(world, hostId, user));
  const { items, nextCursor } = page(visible, query);
  return { items: items.map((event) => recordOf(world, event, user)), nextCursor };
}

export const routes = [
  get('/room-events/live', ({ world, user, query }) => {
    // Events with the most subscribers come first.
    const live = all(world).filter((event) => statusOf(world, event) === 'live');
    return eventPage(
      world,
      live.sort((a, b) => b.subscribers.size - a.subscribers.size),
      user,
      query,
    );
  }),

  get('/room-events/upcoming', ({ world, user, query }) => {
    const upcoming = all(world).filter(
      (event) =>
        statusOf(world, event) === 'scheduled' &&
        (!query.type || event.type === query.type) &&
        (!query.day || dateKey(event.startsAt) === query.day),
    );
    return eventPage(world, upcoming.sort(byStart), user, query);
  }),

  get('/room-events/mine', ({ world, user, query }) => {
    const isMine = ({ hostId, subscribers }: HostedEvent) =>
      query.tab === 'subscribed' ? subscribers.has(user.id) : hostId === user.id;
    // Becomes 0 or 1 so that the sort can subtract it. A cancelled event counts as past even if
    // its start is still ahead. At 9:00, events that end at 7:00, 12:00, 8:00 and 10:00 are listed
    // as 10:00, 12:00, 8:00, 7:00 if they don't overlap.
    const isOver = (event: HostedEvent) => Number(event.isCancelled || event.endsAt <= world.now());
    const mine = all(world).filter(isMine);
    // Future events first, then past ones from the latest on.
    mine.sort((a, b) => isOver(a) - isOver(b) || (isOver(a) ? byStart(b, a) : byStart(a, b)));
    return eventPage(world, mine, user, query);
  }),

  get('/room-events/:id', ({ world, user, params }) => recordOf(world, eventById(world, params.id), user)),

  post('/room-events', ({ world, user, body }) => {
    requireFeature(world, 'room_events');
    const room = world.rooms.get(text(body.roomId));
    // An unknown room has no owner to compare, so it is refused with the same 403 as a room of
    // somebody else.
    if (room?.ownerId !== user.id) throw refusal('NO_OWN_ROOM', 403);
    if (room.isClosed) throw refusal('ROOM_CLOSED');
    if (room.pin !== null) throw refusal('ROOM_HAS_PASSWORD');
    if (mutedUntil(world, user.id)) throw refusal('MUTED', 403);
    // The empty defaults make it refuse a body without title or type.
    const topic = topicIn({ title: '', type: '', ...body });
    const times = timesIn(world, body);
    const own = all(world).filter(({ hostId }) => hostId === user.id);
    // Compares calendar days, not the last 24 hours. Cancelled events still count as created
    // today, whereas cancelling does free a place among the five scheduled ones.
    const isToday = ({ createdAt }: HostedEvent) => dateKey(createdAt) === dateKey(world.now());
    if (own.filter((event) => statusOf(world, event) === 'scheduled').length >= MAX_SCHEDULED)
      throw refusal('TOO_MANY_SCHEDULED');
    if (own.filter(isToday).length >= MAX_A_DAY) throw refusal('DAILY_LIMIT', 429);
    refuseOverlap(world, user, times);
    // The order of the spreads matters: the defaults come first, and the checked topic and times
    // replace them. Without a description or picture, the defaults stay.
    const event: HostedEvent = {
      id: randomBytes(12).toString('hex'),
      roomId: room.id,
      hostId: user.id,
      type: 'other',
      title: '',
      description: '',
      imageUrl: null,
      ...topic,
      ...times,
      createdAt: world.now(),
      isCancelled: false,
      edits: 0,
      subscribers: new Set(),
    };
    // Stored only after the last check, so a refused request leaves no event behind.
    roomEvents(world).set(event.id, event);
    awaitStart(world, event);
    return recordOf(world, event, user);
  }),

  patch('/room-events/:id', ({ world, user, params, body }) => {
    const event = ownEvent(world, params.id, user);
    requireStatus(world, event, 'scheduled');
    // The count goes up with each successful edit, so edits at 0, 1 and 2 pass and the fourth
    // attempt is refused.
    if (event.edits >= MAX_EDITS) throw refusal('TOO_MANY_EDITS');
    const topic = topicIn(body);
    // Works on a copy, so that a refusal further down leaves the times of the event as they were.
    const times = { startsAt: event.startsAt, endsAt: event.endsAt };
    if ('startsAt' in body || 'durationMinutes' in body) {
      const durationMinutes = (event.endsAt - event.startsAt) / MINUTE_MS;
      const startsAt = new Date(event.startsAt).toISOString();
      // Fills in the present start and duration, lets the body replace them, and puts startNow
      // last so that an edit can't start the event at once. Changing just the duration therefore
      // also checks the old start again, which must still be five minutes away.
      Object.assign(times, timesIn(world, { startsAt, durationMinutes, ...body, startNow: false }));
      refuseOverlap(world, user, times, event.id);
    }
    // Must be worked out before the next line overwrites the old start. Subscribers hear of a new
    // start, but not of a new title or length.
    const isMoved = times.startsAt !== event.startsAt;
    Object.assign(event, topic, times, { edits: event.edits + 1 });
    awaitStart(world, event);
    if (isMoved) tellSubscribers(world, event, 'This event begins at another time now.');
    return recordOf(world, event, user);
  }),

  post('/room-events/:id/cancel', ({ world, user, params }) => {
    const event = ownEvent(world, params.id, user);
    requireStatus(world, event, 'scheduled');
    callOff(world, event);
    return recordOf(world, event, user);
  }),

  post('/room-events/:id/end', ({ world, user, params }) => {
    const event = ownEvent(world, params.id, user);
    requireStatus(world, event, 'live');
    // Ending moves the end to the present moment, which also frees the rest of the time for other
    // events of this host.
    event.endsAt = world.now();
    return recordOf(world, event, user);
  }),

  post('/room-events/:id/extend', ({ world, user, params, body }) => {
    const event = ownEvent(world, params.id, user);
    requireStatus(world, event, 'live');
    // The limit applies to the whole event, not to the added part. One from 20:00 to 21:00,
    // extended by 30 minutes, is checked as 90 minutes long.
    const times = {
      startsAt: event.startsAt,
      endsAt: event.endsAt + (number(body.extendMinutes) ?? 30) * MINUTE_MS,
    };
    if (times.endsAt - times.startsAt > LONGEST_MS || times.endsAt <= event.endsAt)
      throw refusal('TOO_LONG', 400);
    // An extension may run into the host's next event, so it needs the same check as a new one.
    refuseOverlap(world, user, times, event.id);
    event.endsAt = times.endsAt;
    return recordOf(world, event, user);
  }),

  post('/room-events/:id/subscribe', ({ world, user, params }) => {
    const event = eventById(world, params.id);
    if (event.hostId === user.id) throw refusal('OWN_EVENT');
    const status = statusOf(world, event);
    if (status === 'cancelled') throw refusal('EVENT_CANCELLED');
    if (status === 'ended') throw refusal('EVENT_ENDED');
    // Events that are over or cancelled no longer count, so places become free again without
    // unsubscribing.
    const isAwaited = (one: HostedEvent) =>
      one.subscribers.has(user.id) && ['scheduled', 'live'].includes(statusOf(world, one));
    // Somebody who has already subscribed passes even at the limit, because the Set doesn't grow
    // when the same id is added again.
    if (!event.subscribers.has(user.id) && all(world).filter(isAwaited).length >= MAX_SUBSCRIPTIONS)
      throw refusal('SUBSCRIPTION_LIMIT');
    event.subscribers.add(user.id);
  }),

  del('/room-events/:id/subscribe', ({ world, user, params }) => {
    // Deleting an id that isn't in the Set does nothing, so repeating the request is harmless. An
    // unknown event still gives 404.
    eventById(world, params.id).subscribers.delete(user.id);
  }),

  post('/room-events/:id/report', ({ world, user, params, body }) => {
    // The report takes along the title and description as they read now, so a later edit by the
    // host doesn't change these words. An empty description is dropped and leaves no trailing line
    // break.
    const { id: targetId, hostId: authorId, title, description } = eventById(world, params.id);
    const words = [title, description].filter(Boolean).join('\n');
    const reason = requiredText(body.reason, 'A reason');
    report(world, user, { targetType: 'event', targetId, reason, authorId, words });
  }),
];
