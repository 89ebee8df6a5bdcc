/** @jest-environment node */
import type { NotificationRecord } from '@/shared/wire/notification';
import type { RoomEvent } from '@/shared/wire/room-event';
import { createSandbox, type Sandbox } from '../server';
import { caller, signedIn } from '../test-client';

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

let sandbox: Sandbox;
// One server serves all tests here. They stay apart because each creates a world of its own, with
// its own people and clock.
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

/**
 * Creates the named world and returns what a test needs: its rooms by name, a way to sign people
 * in, and a way to move its clock.
 */
async function world(name: string) {
  const anybody = caller(sandbox, name);
  const { body } = await anybody.call('POST', '/sandbox/worlds', { name, scenario: 'quiet' });
  const person = async (who: string) => {
    const { call, socket, userId } = await signedIn(sandbox, who, name);
    /** The error code of a call, or "done". */
    const post = async (path: string, input?: object) => {
      // Reduces an answer to one word, so that a success and each kind of refusal can be compared
      // in the same way.
      const answer = await call('POST', path, input);
      return answer.status < 300 ? 'done' : (answer.body.code as string);
    };
    return { call, socket, post, userId };
  };
  const advance = (advanceMs: number) => anybody.call('POST', '/sandbox/clock', { advanceMs });
  return { rooms: body.rooms as Record<string, string>, person, advance };
}

it('lets people plan events in their own rooms, at free times', async () => {
  const { rooms, person } = await world('hosting');
  const asha = await person('asha');
  const event = {
    roomId: rooms['Sunset Lounge'],
    type: 'open_mic',
    title: 'Song night',
    durationMinutes: 60,
  };
  // Adds a start that lies the given time from now. The cases with `startNow` leave the start out
  // instead.
  const at = (ms: number) => ({ ...event, startsAt: new Date(Date.now() + ms).toISOString() });
  const create = (input: object) => asha.post('/room-events', input);
  // Each of these calls breaks one rule while the rest of the event is valid, so the code shows
  // which rule refused it.
  expect(await create({ ...event, roomId: rooms['Quiet Corner'], startNow: true })).toBe('NO_OWN_ROOM');
  expect(await create({ ...event, title: 'ab', startNow: true })).toBe('BAD_TITLE');
  const imageUrl = 'https://tracker.example/everybody.png';
  expect(await create({ ...event, imageUrl, startNow: true })).toBe('BAD_IMAGE_URL');
  expect(await create(at(4 * MINUTE))).toBe('START_TOO_SOON');
  // The extra minute puts the start beyond seven days even though a moment passes before the
  // server checks it.
  expect(await create(at(7 * DAY + MINUTE))).toBe('TOO_FAR_AHEAD');
  // The first event that is stored. It takes the time from 30 to 90 minutes from now.
  expect(await create(at(30 * MINUTE))).toBe('done');
  // An hour from now on would run into the planned event after 30 minutes. The same input would
  // have been accepted before that event existed.
  expect(await create({ ...event, startNow: true })).toBe('OVERLAP');
});

it('shows an event as planned, live and ended', async () => {
  const { rooms, person, advance } = await world('event');
  const [asha, ravi] = [await person('asha'), await person('ravi')];
  const roomId = rooms['Sunset Lounge'];
  const startsAt = new Date(Date.now() + 10 * MINUTE).toISOString();
  const input = { roomId, type: 'open_mic', title: 'Song night', startsAt, durationMinutes: 60 };
  // The host creates the event, and its id is used in the path for all later calls.
  const { body: made } = await asha.call<RoomEvent>('POST', '/room-events', input);
  const path = `/room-events/${made.id}`;

  // Hosts can't subscribe to their own events, and the next line shows that others can't cancel
  // them.
  expect(await asha.post(`${path}/subscribe`)).toBe('OWN_EVENT');
  expect(await ravi.post(`${path}/cancel`)).toBe('NOT_OWN_EVENT');
  expect(await ravi.post(`${path}/subscribe`)).toBe('done');
  const shown = async () => (await ravi.call<RoomEvent>('GET', path)).body;
  expect(await shown()).toMatchObject({ status: 'scheduled', isSubscribed: true, subscriberCount: 1 });

  const inRoom = async () => (await ravi.call('GET', `/rooms/${roomId}`)).body.activeEvent;
  // The room shows an event before it begins, so the status has to be checked as well as the id.
  expect(await inRoom()).toMatchObject({ id: made.id, status: 'scheduled' });

  // Opened before the clock moves, so that the notification sent at the start reaches this socket.
  const phone = await ravi.socket('/ws/me');
  // Moves exactly to the start, which turns the event live and notifies Ravi as a subscriber.
  await advance(10 * MINUTE);
  expect((await phone.next('NOTIFICATION_CREATED')).payload).toMatchObject({ title: 'Song night' });
  phone.close();
  expect(await inRoom()).toMatchObject({ id: made.id, status: 'live' });

  // After the end, the room shows its next event.
  expect(await asha.post(`${path}/end`)).toBe('done');
  // The world comes with another event in this room, which takes the place of the ended one.
  expect((await inRoom()).title).toContain('Golden Hour');
  // The ended event can still be read by its own path, though the room no longer shows it.
  expect((await shown()).status).toBe('ended');
  expect(await ravi.post(`${path}/subscribe`)).toBe('EVENT_ENDED');
});

it('notifies subscribers when an event is moved, and once when it begins, if they may enter the room', async () => {
  const { rooms, person, advance } = await world('calls');
  const [asha, ravi, kabir] = [await person('asha'), await person('ravi'), await person('kabir')];
  const roomId = rooms['Sunset Lounge'];
  const startsAt = new Date(Date.now() + 10 * MINUTE).toISOString();
  const event = { roomId, type: 'open_mic', title: 'Song night', startsAt, durationMinutes: 60 };
  const { body: made } = await asha.call<RoomEvent>('POST', '/room-events', event);
  const path = `/room-events/${made.id}`;
  /** What the notifications about the event say, newest first. */
  const newsOf = async ({ call }: typeof ravi) =>
    (await call<NotificationRecord[]>('GET', '/me/notifications')).body.flatMap(({ title, body }) =>
      title?.startsWith('Song') ? body : [],
    );
  // A ban from the room doesn't prevent subscribing, as the next line shows. It matters only when
  // people are called in.
  await asha.post(`/rooms/${roomId}/ban`, { targetUserId: kabir.userId });
  for (const { post } of [ravi, kabir]) expect(await post(`${path}/subscribe`)).toBe('done');
  // A new title alone sends nothing. It still begins with "Song", which the search for news relies
  // on.
  await asha.call('PATCH', path, { title: 'Song nights' });
  await asha.call('PATCH', path, { startsAt: new Date(Date.now() + 30 * MINUTE).toISOString() });
  // Back to the first time, which counts as a second move. So two equal notices are expected, and
  // the event begins after ten minutes again.
  await asha.call('PATCH', path, { startsAt });
  const moved = 'This event begins at another time now.';
  expect(await newsOf(ravi)).toEqual([moved, moved]);
  // Subscribers can't enter while the room has a PIN, so only the host is notified when the event begins.
  const room = sandbox.world('calls').rooms.get(roomId!)!;
  room.pin = '1234';
  // Five minutes past the start, so the event is live, but the PIN keeps the subscribers from
  // being called.
  await advance(15 * MINUTE);
  // The host learns why nobody was called, and Ravi still has only the two notices about the
  // moves.
  expect([await newsOf(asha), await newsOf(ravi)]).toEqual([
    [expect.stringContaining('has a PIN')],
    [moved, moved],
  ]);
  room.pin = null;
  // 31 minutes have passed in all, and the event runs from minute 10 to minute 70. The call that
  // was held back must come now that the PIN is gone.
  await advance(16 * MINUTE);
  expect(await newsOf(ravi)).toEqual([expect.stringContaining('Come in!'), moved, moved]);
  // Kabir heard about the moves but is not called in, because the ban keeps him out of the room.
  expect(await newsOf(kabir)).toEqual([moved, moved]);
});

it('pays the daily reward once a day in India, and starts again after a missed day', async () => {
  const { person, advance } = await world('rewards');
  const asha = await person('asha');
  const coins = async () => (await asha.call('GET', '/me/wallet')).body.goldCoins as number;
  const day = async () => (await asha.call('GET', '/economy/daily-login-status')).body;
  const before = await coins();
  // Asha begins this world with day 2 claimed yesterday, so day 3 is next.
  expect(await day()).toMatchObject({ currentStreak: 3, isClaimedToday: false });
  expect(await asha.post('/economy/daily-login-claim')).toBe('done');
  expect(await asha.post('/economy/daily-login-claim')).toBe('ALREADY_CLAIMED');
  // Day 3 is worth 60,000. The refused second claim must add nothing.
  expect(await coins()).toBe(before + 60_000);
  await advance(DAY);
  // One day after the claim the row goes on, with the reward of the new day still open.
  expect(await day()).toMatchObject({ currentStreak: 4, isClaimedToday: false });
  await advance(DAY);
  // Day 4 was never claimed, so the last claim is now two days old and the cycle is back at day 1.
  expect(await day()).toMatchObject({ currentStreak: 1, isClaimedToday: false });
});
