/** @jest-environment node */
// Finds leaks: while people who hide use the application, others send every possible request
// and listen to all events.
import WebSocket from 'ws';
import type { RocketStatus } from '@/shared/wire/room-activity';
import type { MediaToken } from '@/shared/wire/voice';
import { routes } from './rest';
import { createSandbox, type Sandbox } from './server';
import { caller, signedIn, type TestSocket } from './test-client';
import { anonymousId, personBehind } from './world/anonymity';
import { formCouple } from './world/bonds';
import { families } from './world/families';
import { foundFamily } from './world/family-life';
import { ghosts } from './world/ghosts';
import { demoPasswordHash } from './world/passwords';
import { hasBlocked, newPerson } from './world/people';
import type { Person, Room } from './world/records';
import { reports } from './world/reports';
import { newRoom } from './world/rooms';
import { walletOf } from './world/wallets';
import type { World } from './world/world';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await createSandbox();
});
afterAll(() => sandbox.close());

const MINUTE_MS = 60_000;
const NAMES = ['host', 'hider', 'friend', 'stranger'] as const;
type Name = (typeof NAMES)[number];
type Answers = [from: string, text: string][];

interface Scene {
  world: World;
  room: Room;
  /** The family of the person who hides and of their friend. */
  familyId: string;
  people: Record<Name, Person>;
  /** Moves the world's clock. */
  pass(ms: number): Promise<unknown>;
  /** Signs in and listens to the user's socket, and to the room's if they are inside. */
  join(name: Name, isInside?: boolean): Promise<Guest>;
}
interface Guest extends Awaited<ReturnType<typeof signedIn>> {
  sockets: TestSocket[];
  /** Sends a POST that must succeed, because a failed one would send no events. */
  act(path: string, body?: object): Promise<Record<string, string>>;
}

/** Creates a small world: a room with its host, a person who hides, their friend and a stranger. */
async function createScene(name: string): Promise<Scene> {
  await caller(sandbox).call('POST', '/sandbox/worlds', { name, scenario: 'empty' });
  const world = sandbox.world(name);
  // Unique texts that can't appear anywhere else in the world.
  const made = NAMES.map((username, index) => {
    const person = newPerson(world, {
      username,
      displayName: `Called ${username}`,
      avatarUrl: `/cdn/avatars/${username}.jpg`,
      bio: `Bio of ${username}`,
      country: username === 'hider' ? 'NP' : 'IN',
      blueLevel: 7100 + index,
      pinkLevel: 8100 + index,
      passwordHash: demoPasswordHash(),
      owes: { language: false, dateOfBirth: false, profile: false },
    });
    Object.assign(walletOf(world, person.id), { goldCoins: 9e8, superCoins: 9e6 });
    return [username, person];
  });
  const people = Object.fromEntries(made) as Record<Name, Person>;
  const { host, hider, friend } = people;
  for (const [one, other] of [[hider, friend] as const, [friend, hider] as const]) {
    one.friends.add(other.id);
    one.follows.add(other.id);
  }
  foundFamily(
    world,
    friend,
    { name: 'Family of friends', tag: 'FOF', image: '', description: '' },
    'goldCoins',
  );
  const family = [...families(world).values()][0]!;
  family.members.set(hider.id, { role: 'member', contributionCoins: 0, joinedAt: 0 });
  const room = newRoom(world, { name: 'The Attic', ownerId: host.id });
  return {
    world,
    room,
    familyId: family.id,
    people,
    pass: (advanceMs) => caller(sandbox, name).call('POST', '/sandbox/clock', { advanceMs }),
    async join(username, isInside = true) {
      const own = await signedIn(sandbox, username, name);
      const paths = ['/ws/me', ...(isInside ? [`/ws/rooms/${room.id}`] : [])];
      const act: Guest['act'] = async (path, body = {}) => {
        const answer = await own.call('POST', path, body);
        if (answer.status >= 300) throw new Error(`${path}: ${JSON.stringify(answer.body)}`);
        return answer.body;
      };
      return { ...own, act, sockets: await Promise.all(paths.map(own.socket)) };
    },
  };
}

/** All GET routes, with each of the ids in place of each parameter. */
const pathsWith = (ids: string[]): string[] =>
  routes
    .filter(({ method, page }) => method === 'GET' && !page)
    .flatMap(({ path }) =>
      path
        .split('/')
        .map((part) => (part.startsWith(':') ? ids : [part]))
        .reduce((paths, parts) => paths.flatMap((held) => parts.map((part) => `${held}/${part}`))),
    );

/** Waits until the guest has got every event that was sent before. */
async function hearAll({ sockets }: Guest): Promise<void> {
  for (const socket of sockets) {
    socket.send({ type: 'PING' });
    await socket.next('PONG');
  }
}

/** Everything that a guest can learn: all responses by their path, and all events by their type. */
async function readAll(guest: Guest, ids: string[], query = ''): Promise<Answers> {
  const { call, sockets } = guest;
  const answers: Answers = [];
  const ask = async (method: string, path: string, body?: object) =>
    answers.push([`${method} ${path}`, JSON.stringify((await call(method, path, body)).body)]);
  const paths = pathsWith(ids);
  while (paths.length > 0) await Promise.all(paths.splice(0, 50).map((path) => ask('GET', path + query)));
  for (const path of ['/users/batch', '/users/room-presence']) await ask('POST', path, { ids });
  await hearAll(guest);
  for (const { heard } of sockets)
    for (const frame of heard) answers.push([frame.type, JSON.stringify(frame)]);
  return answers;
}

/** Texts that would identify the person. */
const marksOf = ({ id, displayName, username, avatarUrl, displayId, bio, blueLevel, pinkLevel }: Person) => [
  id,
  displayName,
  `"${username}"`,
  displayId,
  `${avatarUrl}`,
  bio,
  `evel":${blueLevel}`,
  `evel":${pinkLevel}`,
];

const has = (text: string, parts: string[]) => parts.some((part) => text.includes(part));

/** Pass this as `places` to find every answer that identifies the person, whatever else it contains. */
const ANYWHERE = [''];

/** Answers that identify the person and also name one of the places, such as a room's id. */
const answersLinking = (answers: Answers, person: Person, places: string[]): string[] =>
  answers
    .filter(([from, text]) => has(text, marksOf(person)) && has(from + text, places))
    .map(([from, text]) => `${from}: ${text.slice(0, 1_000)}`);

/** What the voice server sends to a user. The messages contain ids as plain text. */
async function listen({ call }: Guest, { id }: Room): Promise<string[]> {
  const { token, wsUrl } = (await call<MediaToken>('POST', `/media/rooms/${id}/token`)).body;
  const socket = new WebSocket(`${wsUrl}/rtc?access_token=${token}`);
  const heard: string[] = [];
  await new Promise<void>((resolve, reject) => {
    socket.on('message', (data) => void resolve(void heard.push(String(data))));
    socket.on('error', reject);
  });
  return heard;
}

/** Uses a filter that could find the person who hides. */
const roomsOfFriends = async ({ call }: Guest) =>
  (await call('GET', '/discovery/rooms?friends=true')).body.rooms.map(({ _id }: { _id: string }) => _id);

it('never reveals who is anonymous', async () => {
  const { room, familyId, people, join, pass } = await createScene('veil');
  Object.assign(people.hider, { vipTier: 4, isGlobalModerator: true });
  const [hider, friend, stranger] = [await join('hider'), await join('friend'), await join('stranger')];
  const [roomId, receiverId] = [room.id, friend.userId];
  const here = `/rooms/${roomId}`;
  const gift = { giftId: 'gift_golden_ring_box', quantity: 9, roomId };
  // She enters under her own name, and becomes anonymous while she has a seat.
  await hider.act(`${here}/seats/3/take`);
  await hider.act('/gifts/send', { ...gift, receiverId });
  await hider.act(`${here}/music`, { isPlaying: true, title: 'Song', url: '/m/song.mp3' });
  expect((await hider.call('PATCH', '/users/me', { isAnonymous: true })).status).toBe(200);
  for (const guest of [friend, stranger]) {
    await hearAll(guest);
    for (const { heard } of guest.sockets) heard.length = 0;
  }
  const voices = [await listen(friend, room), await listen(hider, room), await listen(stranger, room)];
  const deeds: [path: string, body?: object][] = [
    [`${here}/seats/4/take`],
    [`${here}/raise-hand`, { seatIndex: 3 }],
    [`${here}/subscribe`],
    [`${here}/chat`, { text: 'Good evening' }],
    [`${here}/clear-chat`],
    [`${here}/seats/invite`, { targetUserId: receiverId, seatIndex: 5 }],
    [`${here}/seats/5/lock`, { locked: true }],
    [`${here}/chat-bans`, { targetUserId: stranger.userId, durationMinutes: 1 }],
    [`${here}/prank`, { targetUserId: receiverId, emoteKey: 'bomb' }],
    [`${here}/soundboard/play`, { padId: 'gong' }],
    [`${here}/watch/start`, { urlOrId: 'lastover_04' }],
    [`${here}/lucky-pocket`, { totalCoins: 200_000, totalPackets: 5 }],
    ['/gifts/send', { ...gift, receiverId }],
    ['/gifts/send', { ...gift, receiverId: stranger.userId }],
    ['/games/trivia/room/start', { roomId }],
    ['/moments', { text: 'For friends', privacy: 'friends' }],
    ['/blind-date/queue/join'],
  ];
  for (const [path, body] of deeds) await hider.act(path, body);
  await hider.act(`${here}/lucky-pocket/${room.luckyPockets[0]!.pocketId}/grab`);
  const { _id: tableId = '' } = await hider.act('/games/carrom/create', { roomId });
  for (const [guest, step] of [
    [friend, 'join'] as const,
    [hider, 'start'] as const,
    [friend, 'quit'] as const,
  ])
    await guest.act(`/games/carrom/${tableId}/${step}`);
  for (const type of ['SPEAKING_STATE', 'MIC_STATE', 'SPEAKER_STATE', 'LUCKY_EMOJI', 'EMOJI_REACTION'])
    hider.sockets[1]!.send({ type, isSpeaking: true, isMuted: true, kind: 'dice', emojiKey: 'heart' });
  await hider.call('PATCH', '/users/me', { bio: people.hider.bio });
  await pass(5 * MINUTE_MS);

  const standIn = anonymousId(people.hider);
  for (const heard of [voices[0]!, voices[2]!]) {
    expect(heard.join()).toContain(standIn);
    expect(heard.join()).not.toContain(hider.userId);
  }
  const places = [roomId, room.name, standIn, tableId];
  const known = await readAll(friend, [roomId, tableId, standIn, hider.userId, familyId]);
  expect(answersLinking(known, people.hider, places)).toEqual([]);
  expect(await roomsOfFriends(friend)).toEqual([]);
  // For a stranger, no answer may name her at all.
  const strange = await readAll(stranger, [roomId, tableId, standIn], '?gameType=carrom');
  expect(answersLinking(strange, people.hider, ANYWHERE)).toEqual([]);
  expect(strange.filter(([, text]) => text.includes(standIn)).length).toBeGreaterThan(20);
});

it('reaches an anonymous user only by the stand-in id, and never reveals who it is', async () => {
  const { world, room, people, join } = await createScene('reached');
  people.hider.isAnonymous = true;
  const [host, friend, hider] = [await join('host'), await join('friend'), await join('hider')];
  const here = `/rooms/${room.id}`;
  const { _id: tableId } = await host.act('/games/carrom/create', { roomId: room.id });
  const standIn = anonymousId(people.hider);
  const deeds: [path: string, body: (id: string) => object][] = [
    [
      '/gifts/send',
      (receiverId) => ({ receiverId, giftId: 'gift_sweet_kiss', quantity: 1, roomId: room.id }),
    ],
    [`${here}/prank`, (targetUserId) => ({ targetUserId, emoteKey: 'bomb' })],
    [`${here}/seats/invite`, (targetUserId) => ({ targetUserId })],
    [`/games/carrom/${tableId}/invite`, (inviteeUserId) => ({ inviteeUserId })],
    [`${here}/chat-bans`, (targetUserId) => ({ targetUserId, durationMinutes: 5 })],
    [`${here}/kick`, (targetUserId) => ({ targetUserId })],
  ];
  // In chats she appears by name.
  await hider.act('/messages/typing', { receiverId: friend.userId, isTyping: true });
  expect((await friend.sockets[0]!.next('TYPING_INDICATOR')).payload).toMatchObject({
    senderId: hider.userId,
  });
  // A block by name must not affect the anonymous guest.
  await host.act(`/me/blocked/${hider.userId}`);
  expect((await hider.call('GET', here)).status).toBe(200);
  for (const [path, body] of deeds) {
    const { code } = (await host.call('POST', path, body(hider.userId))).body;
    expect([path, code]).toEqual([path, 'TARGET_NOT_IN_ROOM']);
    await host.act(path, body(standIn));
  }
  await host.act('/reports', { targetType: 'user', targetId: standIn, reason: 'Rude' });
  for (const { heard } of friend.sockets) heard.length = 0;
  const answer = await friend.act(`/me/blocked/${standIn}`);
  await friend.sockets[0]!.next('USER_PROFILE_UPDATED');
  const text = JSON.stringify([answer, friend.sockets.map(({ heard }) => heard)]);
  expect(has(text, marksOf(people.hider))).toBe(false);
  // If the blocked user disappeared from the list of friends, that would reveal who it is.
  expect((await friend.call('GET', '/me/friends')).body).toHaveLength(1);
  expect((await friend.call('GET', here)).body.blockedIds).toEqual([standIn]);

  people.hider.isAnonymous = false;
  // Reports and bans still work by the stand-in id, and reveal nobody.
  await friend.act('/reports', { targetType: 'user', targetId: standIn, reason: 'Rude' });
  expect(reports(world).map(({ targetId }) => targetId)).toEqual([hider.userId, hider.userId]);
  for (const { heard } of friend.sockets) heard.length = 0;
  await host.act(`${here}/chat-bans`, { targetUserId: standIn, durationMinutes: 9 });
  await friend.act(`${here}/chat`, { text: 'Who was that?' });
  expect(await friend.sockets[1]!.next('CHAT_MESSAGE')).toBeDefined();
  expect(JSON.stringify(friend.sockets[1]!.heard)).not.toContain('CHAT_BAN_CHANGED');
  const lists = await Promise.all([
    host.call('GET', `${here}/chat-bans`),
    host.call('GET', `${here}/moderation-logs`),
    friend.call('GET', '/me/blocked'),
  ]);
  for (const { body } of lists) {
    expect(JSON.stringify(body)).toContain('Anonymous');
    expect(has(JSON.stringify(body), marksOf(people.hider))).toBe(false);
  }
  expect((await host.call('DELETE', `${here}/chat-bans/${standIn}`)).status).toBe(200);
  expect(room.chatBans.size).toBe(0);
  // The block holds whenever she is anonymous, and doesn't affect her by name.
  expect(hasBlocked(people.friend, people.hider)).toBe(false);
  people.hider.isAnonymous = true;
  expect(hasBlocked(people.friend, people.hider)).toBe(true);
});

it('remembers for each gift whether it was anonymous', async () => {
  const { room, people, join } = await createScene('given');
  const [hider, friend] = [await join('hider'), await join('friend')];
  const give = (quantity: number) =>
    hider.act('/gifts/send', {
      receiverId: friend.userId,
      giftId: 'gift_masala_chai',
      quantity,
      roomId: room.id,
    });
  const readShownGivers = async () => {
    const { entries } = (await friend.call('GET', `/rooms/${room.id}/leaderboard`)).body;
    const { item } = (await friend.call('GET', `/social/intimacy/with/${people.hider.id}`)).body;
    const { topGifter } = (await friend.call('GET', `/users/${friend.userId}/gift-wall/gift_masala_chai/top`))
      .body;
    const sums = entries.map(({ displayName, value }: Record<string, unknown>) => `${displayName} ${value}`);
    return [...sums, item.intimacyXp, topGifter.name];
  };
  await give(100);
  const xp = (await readShownGivers()).at(-2);
  expect(await readShownGivers()).toEqual(['Called hider 19900', xp, 'Called hider']);
  people.hider.isAnonymous = true;
  await give(200);
  people.hider.isAnonymous = false;
  expect(await readShownGivers()).toEqual(['Anonymous 39800', 'Called hider 19900', xp, 'Anonymous']);
});

it("names nobody as the giver of a wedding's lucky pocket if the host is anonymous", async () => {
  const { world, room, people, pass, join } = await createScene('wedding');
  const [host, hider] = [await join('host'), await join('hider')];
  formCouple(world, host.userId, hider.userId);
  people.host.isAnonymous = true;
  expect((await hider.call('GET', '/cp/wedding/active')).body).toHaveLength(1);
  await pass(13 * MINUTE_MS);
  expect(personBehind(world, room.luckyPockets[0]!.creatorId)).toBeUndefined();
});

it('lists named and anonymous gifts of a user as two people, but shows the user a single entry', async () => {
  const { room, people, join } = await createScene('boards');
  const [hider, friend, host] = [await join('hider'), await join('friend'), await join('host')];
  const give = ({ act }: Guest, quantity: number) =>
    act('/gifts/send', { receiverId: host.userId, giftId: 'gift_masala_chai', quantity, roomId: room.id });
  const rocketOf = async ({ call }: Guest) =>
    (await call<RocketStatus>('GET', `/rooms/${room.id}/rocket`)).body;
  const crowns = () => friend.sockets[1]!.heard.filter(({ type }) => type === 'CROWN_CHANGED').length;
  await give(friend, 1_500);
  people.hider.isAnonymous = true;
  await give(hider, 1_000);
  people.hider.isAnonymous = false;
  await give(hider, 700);
  await hearAll(friend);
  // Her named and anonymous gifts together would win the crown, but they count separately.
  expect(crowns()).toBe(1);

  // This gift launches the rocket.
  await give(friend, 2_000);
  const sums = (status: RocketStatus) => [
    status.topContributors.map(({ userName, coinsSpent }) => [userName, coinsSpent]),
    status.tierHistory![0]!.winners.map(({ userName, coinsGifted }) => [userName, coinsGifted]),
  ];
  const theirs = ['Called friend', 3_500 * 199];
  const shownSums = [theirs, ['Anonymous', 199_000], ['Called hider', 139_300]];
  expect(sums(await rocketOf(friend))).toEqual([shownSums, shownSums]);
  const own = [theirs, ['Called hider', 338_300]];
  expect(sums(await rocketOf(hider))).toEqual([own, own]);
  await hearAll(hider);
  const pushed = hider.sockets[1]!.heard.findLast(({ type }) => type === 'ROCKET_PROGRESS_UPDATED');
  expect(sums(pushed!.payload as unknown as RocketStatus)).toEqual([own, own]);
  // A later gift by name must not reveal the anonymous one.
  people.hider.isAnonymous = true;
  expect(JSON.stringify(await rocketOf(friend))).not.toContain(hider.userId);
});

it('hides an administrator in invisible mode everywhere', async () => {
  const { world, room, familyId, people, join } = await createScene('ghost');
  people.hider.isAdmin = true;
  ghosts(world).add(people.hider.id);
  const guests = [await join('friend'), await join('stranger')];
  const hider = await join('hider');
  for (const isMuted of [true, false]) hider.sockets[1]!.send({ type: 'SPEAKER_STATE', isMuted });
  hider.sockets[1]!.send({ type: 'SPEAKING_STATE', isSpeaking: true });
  await hider.call('PATCH', '/users/me', { bio: people.hider.bio });
  expect((await hider.call('POST', `/rooms/${room.id}/raise-hand`)).body.code).toBe('GHOST_MODE');
  for (const guest of guests) {
    const answers = await readAll(guest, [room.id, hider.userId, familyId]);
    expect(answersLinking(answers, people.hider, [room.id, room.name])).toEqual([]);
    expect(await roomsOfFriends(guest)).toEqual([]);
  }
});

it('hides from blocked users where the person who blocked them is', async () => {
  const { room, familyId, people, join } = await createScene('apart');
  const [hider, friend] = [await join('hider'), await join('friend', false)];
  await hider.act(`/rooms/${room.id}/seats/3/take`);
  await hider.act('/games/carrom/create', { roomId: room.id });
  // The room's own calls may show who is inside.
  const readOutside = async () => {
    const all = await readAll(friend, [room.id, hider.userId, familyId], '?gameType=carrom');
    return all.filter(([from]) => !from.includes(room.id));
  };
  expect(answersLinking(await readOutside(), people.hider, [room.id]).length).toBeGreaterThan(4);
  await friend.act('/messages', { receiverId: hider.userId, content: 'Where are you?', type: 'text' });
  people.hider.blocked.add(friend.userId);
  expect(answersLinking(await readOutside(), people.hider, [room.id])).toEqual([]);
  // A visit or a read message must not show either.
  for (const path of [`/users/${friend.userId}/visit`, `/messages/${friend.userId}/read`])
    await hider.act(path);
  expect((await friend.call('GET', '/users/me/visitors')).body).toEqual({ visitors: [] });
  expect((await friend.call('GET', `/messages/${hider.userId}`)).body.at(-1).status).toBe('sent');
});

it('never reveals a hidden country', async () => {
  const { room, people, join } = await createScene('abroad');
  people.hider.hideCountry = true;
  const [hider, friend] = [await join('hider'), await join('friend')];
  for (const path of [`/rooms/${room.id}/seats/3/take`, `/rooms/${room.id}/chat`, '/moments'])
    await hider.act(path, { text: 'Namaste' });
  const answersNaming = async (country: string) => {
    const answers = await readAll(friend, [room.id, hider.userId], `?tab=trending&country=${country}`);
    return answers.filter(([, text]) => has(text, marksOf(people.hider)));
  };
  const answers = await answersNaming('NP');
  expect(answers.filter(([, text]) => text.includes('"NP"'))).toEqual([]);
  // A filter by her country must find her in the same lists as one by another country.
  const pathsOf = (answers: Answers) => answers.map(([from]) => from.replace(/country=../, '')).sort();
  expect(pathsOf(answers)).toEqual(pathsOf(await answersNaming('LK')));
});
