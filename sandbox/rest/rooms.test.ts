/** @jest-environment node */
import type { RoomSnapshot, WireSeat } from '@/shared/wire/room';
import { createSandbox, type Sandbox } from '../server';
import { caller, signedIn } from '../test-client';
import { anonymousId } from '../world/anonymity';
import { startBottle } from '../world/room-bottle';
import { exitRoom } from '../world/rooms';

/**
 * Tests rooms from the outside: seats, roles, bans, PINs, chat, anonymity, music and the bottle
 * game. Most tests call inSunsetLounge(), which makes a fresh world, brings the named people into
 * one room over WebSockets and hands back helpers for requests, snapshots and the clock. Requests
 * change the room, and the tests then read the events on a socket or take a new snapshot. Where no
 * request would do, a test changes the records in sandbox.world() directly. Sockets queue their
 * events, so a test has to read them in the order in which they were sent.
 */
let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

/** Creates a quiet world in which these people are in Asha's room. */
async function inSunsetLounge<Name extends string>(world: string, ...names: Name[]) {
  // This caller isn't signed in as anybody. It serves to create the world and to move its clock.
  const anybody = caller(sandbox, world);
  const { body } = await anybody.call('POST', '/sandbox/worlds', { name: world, scenario: 'quiet' });
  const id = body.rooms['Sunset Lounge'] as string;
  // The cast is true only after the loop below has let everybody join.
  const people = {} as Record<Name, Awaited<ReturnType<typeof join>>>;
  async function join(name: string) {
    const person = await signedIn(sandbox, name, world);
    const socket = await person.socket(`/ws/rooms/${id}`);
    // The answer to the PING shows that the server is already handling this connection, so nothing
    // that a test does next can come too early for it.
    socket.send({ type: 'PING' });
    await socket.next('PONG');
    // Reduces an answer to one word, 'done' or the code of the refusal, so that tests can compare
    // outcomes directly.
    const send = (method: string) => async (path: string, input?: object) => {
      const answer = await person.call(method, `/rooms/${id}${path}`, input);
      return answer.status < 300 ? 'done' : (answer.body.code as string);
    };
    const [post, put] = [send('POST'), send('PUT')];
    const snapshot = async () => (await person.call<RoomSnapshot>('GET', `/rooms/${id}`)).body;
    // The function enter() opens a further connection of the same person to the same room, which
    // the tests use for coming back.
    return { ...person, enter: () => person.socket(`/ws/rooms/${id}`), socket, post, put, snapshot };
  }
  // People join one after the other, not in parallel, so the order of the names is also the order
  // of their entrances.
  for (const name of names) people[name] = await join(name);
  return { id, people, advance: (ms: number) => anybody.call('POST', '/sandbox/clock', { advanceMs: ms }) };
}

const seatOf = ({ seatsArray }: RoomSnapshot, userId: string) =>
  seatsArray.find((seat) => seat.userId === userId)?.seatIndex;

it('gives a seat to only one of two users who take it, and sends changes in the order of versions', async () => {
  const { people } = await inSunsetLounge('race', 'asha', 'ravi', 'kavya');
  const { asha, ravi, kavya } = people;
  const before = await asha.snapshot();

  // Sent together, so either may win. Sorting makes the result predictable, as capital letters
  // come before small ones.
  const outcomes = await Promise.all([ravi.post('/seats/7/take'), kavya.post('/seats/7/take')]);
  expect(outcomes.sort()).toEqual(['SEAT_OCCUPIED', 'done']);
  // Two counters are at work: the outer version numbers the events of the room, the one in the
  // payload numbers the changes of seats. Taking a seat raises both by one.
  const taken = await asha.socket.next<WireSeat & { version: number }>('SEAT_DELTA');
  expect(taken).toMatchObject({
    version: before.version! + 1,
    payload: { seatIndex: 7, version: before.seatVersion! + 1, micMuted: false },
  });

  // Who won is only known from the event, so the rest of the test follows that user.
  const winner = [ravi, kavya].find(({ userId }) => userId === taken.payload?.userId)!;
  expect(await winner.post('/seats/8/take')).toBe('done');
  const moves = [
    await asha.socket.next<WireSeat>('SEAT_DELTA'),
    await asha.socket.next<WireSeat>('SEAT_DELTA'),
  ];
  // A move sends two events: the new seat is filled first, then the old one is emptied.
  expect(moves.map(({ payload }) => [payload?.seatIndex, payload?.userId])).toEqual([
    [8, winner.userId],
    [7, null],
  ]);

  const [entered, resynced] = await Promise.all(
    ['', '/resync'].map((path) => asha.call('GET', `/rooms/${before._id}${path}`)),
  );
  expect(resynced!.body).toEqual(entered!.body);
  // Seat changes are counted one by one: one for taking seat 7 and two for the move. From a
  // seatVersion of 10, the room would now be at 13.
  expect(entered!.body).toMatchObject({ version: moves[1]!.version, seatVersion: before.seatVersion! + 3 });
});

it('allows each role only its own actions, and never on higher roles', async () => {
  const { people } = await inSunsetLounge('roles', 'asha', 'ravi', 'ananya_b', 'arjun.reddy', 'gurleen');
  const { asha, ravi, ananya_b: admin, 'arjun.reddy': moderator, gurleen } = people;
  const target = (person: { userId: string }) => ({ targetUserId: person.userId });
  // In the demo world, Gurleen has seat 3.
  const cases: [who: typeof ravi, path: string, body: object | undefined, outcome: string][] = [
    [ravi, '/seats/0/take', undefined, 'OWNER_SEAT_RESTRICTED'],
    [ravi, '/seats/3/kick', undefined, 'ACTOR_NOT_PERMITTED'],
    [ravi, '/settings', { roomName: 'Mine now' }, 'ACTOR_NOT_PERMITTED'],
    [ravi, '/admins', { ...target(ravi), isAdmin: true }, 'ACTOR_NOT_PERMITTED'],
    [moderator, '/settings', { roomName: 'Better so', maxSeats: 16 }, 'ACTOR_NOT_PERMITTED'],
    [moderator, '/kick', target(asha), 'TARGET_IS_OWNER'],
    [moderator, '/kick', target(admin), 'TARGET_RANK_EQUAL_OR_HIGHER'],
    [moderator, '/kick', target(moderator), 'SELF_TARGET'],
    [moderator, '/seats/3/mute', { muted: true }, 'done'],
    // The owner may have muted the empty seat, and must be able to speak again.
    [asha, '/seats/0/mute', { muted: true }, 'done'],
    [asha, '/seats/0/take', undefined, 'done'],
    [asha, '/seats/0/mute', { muted: false }, 'done'],
    [moderator, '/seats/0/mute', { muted: true }, 'TARGET_IS_OWNER'],
    [admin, '/transfer-ownership', { newOwnerId: admin.userId }, 'ACTOR_NOT_PERMITTED'],
    [asha, '/seats/6/lock', { locked: true }, 'done'],
    [ravi, '/seats/6/take', undefined, 'SEAT_LOCKED'],
    [moderator, '/seats/invite', { ...target(ravi), seatIndex: 6 }, 'done'],
    [ravi, '/seats/6/take', undefined, 'done'],
    [asha, '/transfer-ownership', { newOwnerId: admin.userId }, 'done'],
    [asha, '/settings', { roomName: 'Still mine' }, 'ACTOR_NOT_PERMITTED'],
  ];
  // The cases share one room and must run in this order. Seat 6 is locked, refuses Ravi, and takes
  // him only after the moderator's invitation; the transfer comes near the end because Asha loses
  // her rights with it. The path stands on both sides so that a failure names its case.
  for (const [who, path, body, outcome] of cases)
    expect([path, await who.post(path, body)]).toEqual([path, outcome]);
  // Shows the effect of two earlier cases: Ravi's kick was refused, so Gurleen still has the seat,
  // and the moderator's mute has taken hold.
  expect((await gurleen.snapshot()).seatsArray[3]).toMatchObject({ userId: gurleen.userId, isMuted: true });
});

it('keeps out a kicked user for five minutes, a banned one for good, and anybody without the PIN', async () => {
  const { id, people, advance } = await inSunsetLounge('bars', 'asha', 'ravi', 'kavya');
  const { asha, ravi, kavya } = people;
  // A snapshot has no code, so its absence means that the room let the person in.
  const entry = async (person: typeof ravi, pin = '') =>
    (await person.call('GET', `/rooms/${id}?password=${pin}`)).body.code ?? 'open';

  await asha.post('/kick', { targetUserId: ravi.userId });
  const notice = await ravi.socket.next<{ targetUserId: string }>('MODERATION_FORCE_DISCONNECT');
  expect(notice.payload?.targetUserId).toBe(ravi.userId);
  expect(await entry(ravi)).toBe('KICKED_TEMP');
  // The WebSocket has to refuse on its own, as a client could skip the GET. It does so by closing
  // with 4403.
  expect((await (await ravi.enter()).closed).code).toBe(4403);

  await asha.post('/ban', { targetUserId: kavya.userId });
  // One step of exactly five minutes tells both apart: Ravi's kick has run out, while Kavya's ban
  // has not.
  await advance(5 * 60_000);
  expect([await entry(ravi), await entry(kavya)]).toEqual(['open', 'BANNED']);
  await asha.post('/unban', { targetUserId: kavya.userId });
  // Kavya is no longer banned here, so the refusals that follow come from the PIN. Sending none is
  // refused like a wrong one.
  await asha.post('/settings', { password: '4711' });
  expect([await entry(kavya), await entry(kavya, '1234'), await entry(kavya, '4711')]).toEqual([
    'INVALID_PASSWORD',
    'INVALID_PASSWORD',
    'open',
  ]);
});

it('checks no more PINs for ten minutes after ten wrong ones, not even the right one', async () => {
  const { id, people, advance } = await inSunsetLounge('guessing', 'asha', 'kavya', 'ravi');
  // Both leave first, so that the requests below count as entering anew and not as coming from
  // people in the room.
  await people.ravi.post('/leave');
  await people.kavya.post('/leave');
  await people.asha.post('/settings', { password: '0010' });
  const entry = async (person: typeof people.ravi, pin: string) =>
    (await person.call('GET', `/rooms/${id}?password=${pin}`)).status;
  // Tries 0000 to 0009, ten wrong PINs that stop just short of the right one, 0010.
  for (let pin = 0; pin < 10; pin += 1)
    expect(await entry(people.ravi, String(pin).padStart(4, '0'))).toBe(403);
  // The lock belongs to the person who guessed, not to the room: Ravi gets 429 with the right PIN,
  // while Kavya enters with the same one.
  expect([await entry(people.ravi, '0010'), await entry(people.kavya, '0010')]).toEqual([429, 200]);
  await advance(10 * 60_000);
  expect(await entry(people.ravi, '0010')).toBe(200);
});

it("lets moderators change a room's tags and location, cuts long ones, and refuses pictures from elsewhere", async () => {
  const { people } = await inSunsetLounge('presentation', 'asha', 'arjun.reddy');
  const moderator = people['arjun.reddy'];
  expect(await moderator.post('/settings', { tags: ['W'.repeat(1_000)], location: 'W'.repeat(1_000) })).toBe(
    'done',
  );
  // The last two values are kept for later. The room's own photo serves as a picture that is
  // accepted, and the background is the one shown before any wallpaper.
  const { tags, location, photoUrl, backgroundUrl } = await people.asha.snapshot();
  expect([tags?.[0]?.length, location?.length]).toEqual([20, 100]);

  const strange = 'http://other.example/look.png';
  expect(await people.asha.post('/settings', { photoUrl: strange })).toBe('INVALID_PICTURE');
  // Passing null takes the wallpaper down.
  const hangWallpaper = (address: string | null) => people.asha.put('/wallpaper', { backgroundUrl: address });
  expect(await hangWallpaper(strange)).toBe('INVALID_PICTURE');
  // Without a wallpaper, the room shows its theme again.
  expect([await hangWallpaper(photoUrl), await hangWallpaper(null)]).toEqual(['done', 'done']);
  expect((await people.asha.snapshot()).backgroundUrl).toBe(backgroundUrl);
});

it('keeps users without a date of birth out of rooms, voice and blind dates', async () => {
  const { id } = await inSunsetLounge('age');
  const kabir = await signedIn(sandbox, 'kabir', 'age');
  // Three separate ways in, each of which has to ask for the age itself.
  const calls = [`/rooms/${id}/join`, `/media/rooms/${id}/token`, '/blind-date/queue/join'];
  // An answer without a code, or without any body, counts as done.
  const codes = async () =>
    Promise.all(calls.map(async (path) => (await kabir.call('POST', path)).body?.code ?? 'done'));
  expect(await codes()).toEqual(calls.map(() => 'AGE_NEEDED'));
  // The WebSocket is a fourth way in. It can't answer with a code as the others do, so it closes
  // with 4403.
  expect((await (await kabir.socket(`/ws/rooms/${id}`)).closed).code).toBe(4403);
  // Nothing but the date of birth changes between the two rounds of calls, so it must be what
  // opened the doors.
  await kabir.call('POST', '/me/onboarding/complete', { dateOfBirth: '1998-04-02' });
  expect(await codes()).toEqual(calls.map(() => 'done'));
});

it('removes a user whom the owner blocks, and refuses to let them in again', async () => {
  const { id, people } = await inSunsetLounge('blocks', 'asha', 'ravi');
  // The block is made on the personal list, not in the room, and still has to reach the room at
  // once.
  await people.asha.call('POST', `/me/blocked/${people.ravi.userId}`);
  expect((await people.ravi.socket.next('BLOCKED_EVICT')).payload).toEqual({ roomId: id });
  expect((await people.ravi.call('GET', `/rooms/${id}`)).body.code).toBe('BLOCKED_BY_THEM');
});

it('refuses chat lines of a user who is banned from the chat, until the ban ends', async () => {
  const { people, advance } = await inSunsetLounge('silence', 'asha', 'ravi');
  const { asha, ravi } = people;
  await asha.post('/chat-bans', { targetUserId: ravi.userId, durationMinutes: 10 });
  expect((await ravi.snapshot()).chatBanned).toMatchObject({ isGlobal: false });
  // Chat lines can arrive by socket or by request, and the ban has to hold for both. The socket
  // answers with a warning, the request with a code.
  ravi.socket.send({ type: 'CHAT_MESSAGE', text: 'Hello?' });
  await ravi.socket.next('MUTED_WARNING');
  expect(await ravi.post('/chat', { text: 'Hello?' })).toBe('CHAT_BANNED');

  // Goes ten milliseconds past the end, so the test doesn't depend on how the exact moment is
  // treated.
  await advance(10 * 60_000 + 10);
  ravi.socket.send({ type: 'CHAT_MESSAGE', text: 'Back again' });
  let line = await asha.socket.next('CHAT_MESSAGE');
  // System lines arrive under the same event type, so they are skipped until one from a person
  // comes.
  while (line.payload?.isSystem) line = await asha.socket.next('CHAT_MESSAGE');
  // A client that is loading the room would drop a numbered event.
  expect([line.version, line.payload]).toMatchObject([
    undefined,
    { userId: ravi.userId, text: 'Back again' },
  ]);
  expect((await ravi.snapshot()).chatBanned).toBeNull();
});

it('seats a user who raised a hand, and unseats users when the layout gets smaller', async () => {
  const { people } = await inSunsetLounge('hands', 'asha', 'ravi');
  const { asha, ravi } = people;
  await ravi.post('/raise-hand', { seatIndex: 9 });
  expect((await asha.snapshot()).raiseHandQueue).toMatchObject([{ userId: ravi.userId, seatIndex: 9 }]);
  // Approving does two things that belong together: it seats Ravi and removes him from the queue.
  // Otherwise the owner would keep seeing a request already granted.
  await asha.post('/seat-requests/approve', { targetUserId: ravi.userId, seatIndex: 9 });
  const seated = await asha.snapshot();
  expect([seated.raiseHandQueue, seatOf(seated, ravi.userId)]).toEqual([[], 9]);

  // Five seats have the indexes 0 to 4, so seat 9 disappears and Ravi with it.
  await asha.post('/settings', { maxSeats: 5 });
  const smaller = await asha.snapshot();
  expect([smaller.seatsArray.length, seatOf(smaller, ravi.userId)]).toEqual([5, undefined]);
  // The layout event and the snapshot must carry the same seat version, as a client compares the
  // two to tell which is newer.
  const layout = await ravi.socket.next<{ version: number; seats: WireSeat[] }>('SEAT_LAYOUT_CONFIG');
  expect(layout.payload).toMatchObject({ version: smaller.seatVersion, maxSeats: 5 });
});

it("ignores late requests to leave from the user's previous phone", async () => {
  const { id, people } = await inSunsetLounge('two-phones', 'ravi');
  const { ravi } = people;
  await ravi.post('/seats/7/take');
  const leave = (path: string, headers = {}) => ravi.call('POST', `/rooms/${id}/${path}`, undefined, headers);
  // Both requests name a device other than the one Ravi is using now, and neither may take his
  // seat. They could have been delayed until after he changed phones.
  for (const path of ['seats/leave', 'leave']) await leave(path, { 'x-device-id': 'the phone of before' });
  expect(seatOf(await ravi.snapshot(), ravi.userId)).toBe(7);
  // The same request without the strange device id does work, so the device was the reason that
  // the first ones were ignored.
  await leave('leave');
  expect(seatOf(await ravi.snapshot(), ravi.userId)).toBeUndefined();
});

it('shows the ride of a user who enters, unless they are anonymous', async () => {
  const { people } = await inSunsetLounge('rides', 'asha', 'ravi');
  const { asha, ravi } = people;
  // This is the live record of the world, so changes to it below take effect in the sandbox
  // without a request.
  const rider = sandbox.world('rides').people.get(ravi.userId)!;
  const arrival = async () => {
    // Ravi has to leave first, so that opening the socket again counts as an entrance.
    await ravi.post('/leave');
    (await ravi.enter()).close();
    return (await asha.socket.next<{ rideAsset: { url: string } | null }>('ROOM_ENTRANCE')).payload
      ?.rideAsset;
  };
  // Skips the entrances of both at the beginning.
  for (const _ of [asha, ravi]) await asha.socket.next('ROOM_ENTRANCE');
  rider.entryRide = 'starter_ride';
  expect(await arrival()).toMatchObject({ url: expect.stringMatching(/^http.*ride_tavrio_rickshaw\.mp4/) });
  rider.isAnonymous = true;
  // The entrance is still sent for an anonymous user, but with null as its ride. A missing event
  // would leave the test waiting.
  expect(await arrival()).toBeNull();
});

it('does not reveal an anonymous guest in any event or answer', async () => {
  const { id, people } = await inSunsetLounge('veiled', 'asha', 'ravi');
  const { asha, ravi } = people;
  const guest = sandbox.world('veiled').people.get(ravi.userId)!;
  guest.isAnonymous = true;
  await ravi.post('/seats/7/take');
  ravi.socket.send({ type: 'LUCKY_EMOJI', kind: 'dice' });
  // Collects what Asha's socket receives, as a name could slip out in an event just as in an
  // answer.
  const events = [await asha.socket.next('SEAT_DELTA'), await asha.socket.next('LUCKY_EMOJI_RESULT')];
  const ids = [ravi.userId];
  // Asks in five different ways, since each route puts together its own description of a person.
  const asked = await Promise.all([
    asha.snapshot(),
    asha.call('GET', `/rooms/${id}/members`),
    asha.call('GET', `/rooms/${id}/contributions?period=all-time`),
    asha.call('GET', '/leaderboards/blue?period=monthly'),
    asha.call('POST', '/users/batch', { ids }),
  ]);
  // Looks for the name in quotation marks, as a whole JSON string, so that a longer text which
  // merely contains it is not a hit. The result has one entry for the display name and one for the
  // username.
  const isNamedIn = (answers: unknown) =>
    [guest.displayName, guest.username].map((name) => JSON.stringify(answers).includes(`"${name}"`));
  expect(isNamedIn([events, asked])).toEqual([false, false]);
  // Ravi still sees his own names. This also proves that the search does find them where they are
  // present.
  expect(isNamedIn((await ravi.call('POST', '/users/batch', { ids })).body)).toEqual([true, true]);
  // Asha knows Ravi's id. If she could look up his room, she would recognise him as its only anonymous guest.
  expect((await asha.call('POST', '/users/room-presence', { ids })).body).toEqual({});
});

it('ranks an anonymous giver under an id that leads to nobody', async () => {
  const { id, people } = await inSunsetLounge('donor', 'asha', 'ravi');
  const { asha, ravi } = people;
  sandbox.world('donor').people.get(ravi.userId)!.isAnonymous = true;
  const gift = { receiverId: asha.userId, giftId: 'gift_finger_heart_glow', quantity: 1, roomId: id };
  expect((await ravi.call('POST', '/gifts/send', gift)).status).toBe(200);
  // The gift appears in two rankings, and both must replace the id. Hiding the name would not be
  // enough, because the id leads to the profile.
  for (const path of ['contributions?period=daily', 'leaderboard?period=monthly']) {
    const text = JSON.stringify((await asha.call('GET', `/rooms/${id}/${path}`)).body);
    expect(text).toContain('"anon_');
    expect(text).not.toContain(ravi.userId);
  }
});

it('bans an anonymous writer by the id that the chat shows, and never reveals who it was', async () => {
  const { id, people } = await inSunsetLounge('unseen', 'asha', 'ravi', 'kavya');
  const { asha, ravi, kavya } = people;
  const guest = sandbox.world('unseen').people.get(ravi.userId)!;
  guest.isAnonymous = true;
  const { body: line } = await ravi.call('POST', `/rooms/${id}/chat`, { text: 'Boo' });
  // The writer gets their real id. Otherwise their own profile card would offer to kick them.
  expect(line.userId).toBe(ravi.userId);
  // The same id that others see in the chat, so Asha can act on the writer without learning who it
  // is.
  const target = { targetUserId: anonymousId(guest) };

  expect(await kavya.post('/kick', target)).toBe('ACTOR_NOT_PERMITTED');
  // Bans accept the anonymous id, but promoting does not: it answers as if there were no such
  // user.
  expect(await asha.post('/moderators', { ...target, promote: true })).toBe('USER_NOT_FOUND');
  expect(await asha.post('/chat-bans', { ...target, durationMinutes: 10 })).toBe('done');
  expect(await asha.post('/ban', target)).toBe('done');
  expect((await ravi.call('GET', `/rooms/${id}`)).body.code).toBe('BANNED');

  // Ravi shows his name again from here on. The lists must go on saying Anonymous, because the
  // entries were made while he was hidden.
  guest.isAnonymous = false;
  const textOf = async (list: string) =>
    JSON.stringify((await asha.call('GET', `/rooms/${id}/${list}`)).body);
  for (const list of ['banned', 'chat-bans', 'moderation-logs']) {
    expect(await textOf(list)).toContain('Anonymous');
    expect(await textOf(list)).not.toContain(guest.displayName);
  }

  // A new ban by name is listed by name. "Anonymous" would reveal that both are the same person.
  expect(await asha.post('/unban', target)).toBe('done');
  // Lifting the ban adds an entry to the log, and this one must not name him either.
  expect(await textOf('moderation-logs')).not.toContain(guest.displayName);
  expect(await asha.post('/ban', { targetUserId: ravi.userId })).toBe('done');
  expect(await textOf('banned')).toContain(guest.displayName);
  expect(await textOf('chat-bans')).not.toContain(guest.displayName);
  // The chat ban is lifted by the anonymous id, which still works although Ravi is no longer
  // anonymous. The newest entry comes first in the log.
  await asha.call('DELETE', `/rooms/${id}/chat-bans/${target.targetUserId}`);
  const { entries } = (await asha.call('GET', `/rooms/${id}/moderation-logs`)).body;
  expect(entries[0]).toMatchObject({ action: 'chat_unban', targetName: 'Anonymous' });
});

it('stops a song when the user who started it leaves the room', async () => {
  await caller(sandbox, 'music').call('POST', '/sandbox/worlds', { name: 'music', scenario: 'quiet' });
  const world = sandbox.world('music');
  // Relies on the quiet scenario having a room in which a song is playing.
  const room = [...world.rooms.values()].find(({ music }) => music?.isPlaying)!;
  // Calls the function for leaving directly, with whoever started the song, so nobody has to sign
  // in.
  exitRoom(world, room, room.music!.playedByUserId!);
  expect(room.music).toBeNull();
});

it('logs changes by others, notifies the owner of a new PIN, and lets nobody take over the room', async () => {
  const { id, people } = await inSunsetLounge('staff', 'asha', 'ravi', 'deepak.c');
  const { asha, ravi, 'deepak.c': deepak } = people;
  const official = sandbox.world('staff').people.get(ravi.userId)!;
  // Tries two kinds of staff in turn: an organizer may not change the settings, and a global
  // moderator may not make the room their own.
  official.officialTier = 'organizer';
  expect(await ravi.post('/settings', { roomName: 'Mine' })).toBe('ACTOR_NOT_PERMITTED');
  Object.assign(official, { officialTier: null, isGlobalModerator: true });
  expect(await ravi.post('/transfer-ownership', { newOwnerId: ravi.userId })).toBe('ACTOR_NOT_PERMITTED');

  const before = await deepak.snapshot();
  // Sends the old description along with the new name. Only the name may be logged, because the
  // description hasn't changed.
  await deepak.post('/settings', { roomName: 'Deepak rules', description: before.description });
  await deepak.put('/password', { password: '9999' });
  const { entries } = (await asha.call('GET', `/rooms/${id}/moderation-logs`)).body;
  // The newest entry comes first, so the PIN stands before the name although it was set later.
  expect(entries.map(({ action }: { action: string }) => action)).toEqual(['pin_set', 'room_name']);
  // The staff's log lists the PIN and the new name as actions in a room. The kick has its own entry, and must not
  // be listed among these again.
  official.isGlobalModerator = false;
  const kick = { targetUserId: ravi.userId, reason: 'Spam' };
  expect((await deepak.call('POST', '/moderation/kick-from-room', kick)).status).toBe(200);
  const meera = await signedIn(sandbox, 'meera', 'staff');
  const log = await meera.call('GET', `/admin/audit-log?actorId=${deepak.userId}&action=room`);
  expect(log.body.total).toBe(2);
  const [notice] = (await asha.call('GET', '/notifications')).body.items;
  expect(notice.body).toContain('has set a PIN');
});

it('ends the turn of a bottle player who loses their seat, without a reward', async () => {
  const { id, people, advance } = await inSunsetLounge('bottle', 'asha', 'ravi');
  const { asha, ravi } = people;
  const room = sandbox.world('bottle').rooms.get(id)!;
  // Empties all seats first, so that Ravi is the only one seated and the bottle has nobody else to
  // point at.
  for (const { userId, seatIndex } of room.seats) if (userId) await asha.post(`/seats/${seatIndex}/kick`);
  await ravi.post('/seats/3/take');
  startBottle(sandbox.world('bottle'), room, asha.userId);
  expect(await asha.post('/bottle/spin')).toBe('done');
  // Twelve seconds in two steps carry the bottle through the spin to Ravi's turn at the
  // microphone.
  await advance(5_000);
  await advance(7_000);
  expect(room.bottle).toMatchObject({ phase: 'on_mic', targetUserId: ravi.userId });
  await asha.post('/seats/3/kick');
  // The turn is settled at once, without moving the clock. Asha stays the spinner, and the reward
  // is zero.
  expect(room.bottle).toMatchObject({
    phase: 'settled',
    spinnerUserId: asha.userId,
    lastSettled: { rewardGold: 0 },
  });
});

it('keeps the seat of a user who loses the connection repeatedly, until they stay away for a minute', async () => {
  const { id, people, advance } = await inSunsetLounge('flaky', 'asha', 'ravi');
  const { asha, ravi } = people;
  await ravi.post('/seats/7/take');
  const lose = async (socket: typeof ravi.socket) => {
    socket.send({ type: 'PING' });
    await socket.next('PONG');
    socket.close();
    // Waits until the server has noticed the loss and Asha's connection is the last one. Otherwise
    // the clock could move on before the absence had begun. Each setImmediate gives the event loop
    // a turn to handle the closing.
    while (sandbox.world('flaky').connections.inRoom(id).length > 1) await new Promise(setImmediate);
  };
  await lose(ravi.socket);
  await advance(50_000);
  // Coming back starts the minute afresh. By the first check 100 seconds have passed in all, but
  // only 50 since the last loss, so the seat is kept.
  await lose(await ravi.enter());
  await advance(50_000);
  expect(seatOf(await asha.snapshot(), ravi.userId)).toBe(7);
  // Ten more seconds make it 60 since the second loss, and now the seat is given up.
  await advance(10_000);
  expect(seatOf(await asha.snapshot(), ravi.userId)).toBeUndefined();
});

it('passes the bottle on when the spinner leaves during a spin', async () => {
  const { id, people, advance } = await inSunsetLounge('bottle-left', 'asha', 'ravi');
  const { asha, ravi } = people;
  const room = sandbox.world('bottle-left').rooms.get(id)!;
  // Clears the seats as in the other bottle test, which leaves Ravi as the one person to whom the
  // bottle can pass.
  for (const { userId, seatIndex } of room.seats) if (userId) await asha.post(`/seats/${seatIndex}/kick`);
  await ravi.post('/seats/3/take');
  startBottle(sandbox.world('bottle-left'), room, asha.userId);
  await asha.post('/bottle/spin');
  // Asha leaves before the clock moves, so the spin is still under way.
  await asha.post('/leave');
  // A minute is longer than the spin, so the game has time to notice that its spinner is gone. It
  // must end up idle with Ravi, not stuck waiting for Asha.
  await advance(60_000);
  expect(room.bottle).toMatchObject({ phase: 'idle', spinnerUserId: ravi.userId });
});
