// Simulates events on unreliable networks. After a reload, the phone must show the server's state.
import { queryClient } from '@/lib/query-client';
import { provideRoomServices } from '@/lib/room-services';
import { connectSession, session } from '@/lib/session';
import type { EventEnvelope } from '@/shared/wire/event';
import type { RoomSnapshot } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { RoomSession } from './room-session';

// The watch request resolves at once with no state, so nothing here depends on the network.
jest.mock('@/features/rooms/watch-api', () => ({ getRoomWatchStateApi: async () => ({ state: null }) }));

const ROOM = 'room-1';
const ME = 'me';
/** A query that events keep up to date, so it must be reloaded after some were missed. */
const TASKS = ['derized-tasks', ROOM];
/**
 * The list includes the user's own id, so random steps also seat, move and remove the user. The
 * main test checks the own seat fields after that.
 */
const PEOPLE = [ME, 'asha', 'ravi', 'meera', 'anon_7'];
const STEPS = 60;
const RUNS = 100;

/** Random numbers from 0 to 1, reproducible by their seed. */
function generator(seed: number) {
  // All products stay below 2^53, so the arithmetic is exact and a seed gives the same run
  // everywhere. The largest state times 1,664,525 is about 7.1e15, and the limit is about 9.0e15.
  let state = (seed * 2_654_435_761) % 2 ** 32;
  return () => {
    state = (state * 1_664_525 + 1_013_904_223) % 2 ** 32;
    return state / 2 ** 32;
  };
}

/**
 * Plays the server. Each step first changes `room` or `chat`, then returns the events that report
 * the change, so `room` is always the state the phone should reach. Chat is kept apart from
 * `room`, because snapshots don't contain it.
 */
function createServer(random: () => number) {
  const upTo = (n: number) => Math.floor(random() * n);
  const pick = <T>(list: readonly T[]): T => list[upTo(list.length)]!;
  const chat: string[] = [];
  const emptySeat = (seatIndex: number) => ({
    seatIndex,
    userId: null as string | null,
    isMuted: false,
    isLocked: false,
    micWave: null,
    micMuted: true,
  });
  const room = {
    _id: ROOM,
    roomName: 'Room',
    photoUrl: null,
    description: 'Hello',
    ownerId: 'asha',
    maxSeats: 5,
    seatsArray: Array.from({ length: 5 }, (_, i) => emptySeat(i)),
    theme: 'night',
    themeVersion: 1,
    backgroundUrl: '',
    customTheme: null,
    decoration: null,
    level: 1,
    lifetimeGiftedValue: 0,
    nextThreshold: 81_000,
    adminSlots: 3,
    admins: [] as string[],
    subscribers: [] as string[],
    subscriberCount: 0,
    version: 1,
    currentSeq: 1,
    seatVersion: 1,
    bottle: null,
  } satisfies RoomSnapshot;

  const event = (type: string, payload: Record<string, unknown>): EventEnvelope => {
    // Both counters start at 1 and rise together, so the first event has number 2. Chat lines use
    // up numbers too, so a lost line also leaves a gap.
    room.version = room.currentSeq += 1;
    // The clone freezes the payload. Without it, later steps would change events that are still on
    // the way, because payloads refer to the room's own arrays.
    return structuredClone({ type, payload, roomId: ROOM, version: room.version, ts: room.version });
  };
  // Seat changes have a second counter. The payload's `version` is the seat version, while the
  // envelope carries the event number.
  const seatDelta = (seatIndex: number, change: object) => {
    room.seatVersion += 1;
    const seat = Object.assign(room.seatsArray[seatIndex]!, change);
    return event('SEAT_DELTA', { ...seat, version: room.seatVersion });
  };
  const vacate = (userId: string) =>
    room.seatsArray
      .filter((seat) => seat.userId === userId)
      .map((seat) => seatDelta(seat.seatIndex, { userId: null, micMuted: true }));

  const steps: (() => EventEnvelope[])[] = [
    () => {
      // The free seats are listed before the user's old seat is vacated, so a seated user moves to
      // a different one. If ravi goes from seat 1 to seat 3, this gives two events: seat 1
      // empties, then seat 3 fills.
      const free = room.seatsArray.filter((seat) => !seat.userId);
      const userId = pick(PEOPLE);
      if (free.length === 0) return [];
      return [...vacate(userId), seatDelta(pick(free).seatIndex, { userId, micMuted: false })];
    },
    () => vacate(pick(PEOPLE)),
    () => [seatDelta(upTo(room.maxSeats), { isLocked: random() < 0.5, isMuted: random() < 0.5 })],
    () => {
      // Gives 3 to 8 seats. Going from 5 to 3 drops seats 3 and 4 with whoever sits there, and
      // going from 5 to 7 adds two empty ones.
      room.maxSeats = 3 + upTo(6);
      room.seatsArray = Array.from({ length: room.maxSeats }, (_, i) => room.seatsArray[i] ?? emptySeat(i));
      room.seatVersion += 1;
      const { maxSeats, seatsArray: seats, seatVersion: version } = room;
      return [event('SEAT_LAYOUT_CONFIG', { maxSeats, seats, version })];
    },
    () => {
      room.theme = pick(['default', 'night', 'beach']);
      room.backgroundUrl = pick(['', 'https://x/1.jpg']);
      room.themeVersion += 1;
      const { theme: themeKey, themeVersion, backgroundUrl } = room;
      return [event('ROOM_THEME_UPDATED', { themeKey, themeVersion, backgroundUrl, customTheme: null })];
    },
    () => {
      room.description = pick(['', 'Be kind', 'Sing along']);
      return [event('ROOM_SETTINGS_UPDATED', { room: { description: room.description } })];
    },
    () => {
      const userId = pick(PEOPLE);
      const isSubscribed = !room.subscribers.includes(userId);
      room.subscribers = room.subscribers.filter((id) => id !== userId);
      if (isSubscribed) room.subscribers.push(userId);
      room.subscriberCount = room.subscribers.length;
      return [event('ROOM_SUBSCRIBERS_UPDATED', { userId, isSubscribed, count: room.subscriberCount })];
    },
    () => {
      room.admins = PEOPLE.filter(() => random() < 0.3);
      return [event('ROOM_ADMINS_UPDATED', { admins: room.admins })];
    },
    () => {
      // The text is also the event's id and is unique within a run, so the checks can tell a
      // repeated line from a new one.
      const text = `Line ${chat.length}`;
      chat.push(text);
      return [event('CHAT_MESSAGE', { id: text, userId: 'asha', userName: 'Asha', text })];
    },
  ];
  return { room, chat, event, happen: () => pick(steps)() };
}

/** What a room shows. Its version numbers are left out, because only snapshots renew them. */
const shown = ({ version, currentSeq, seatVersion, ...room }: RoomSnapshot) => room;

const seen = () => {
  const { room, theme, themeVersion, lastSeenSeq, seatVersion } = useRoomStore.getState();
  return { room: room && shown(room), theme, themeVersion, lastSeenSeq, seatVersion };
};
/**
 * The stored sequence number must equal the room's version, so a phone that shows the right room
 * but has lost count of the events fails too.
 */
const expected = (room: RoomSnapshot) => ({
  room: shown(room),
  theme: room.theme,
  themeVersion: room.themeVersion,
  lastSeenSeq: room.version,
  seatVersion: room.seatVersion,
});

async function simulate(seed: number) {
  const random = generator(seed);
  const server = createServer(random);
  const store = useRoomStore.getState;
  // Snapshot requests wait here until the simulation answers them, so events can arrive during a
  // load.
  const requests: { answer: () => void }[] = [];
  let loads = 0;
  provideRoomServices({
    resyncRoom: () =>
      new Promise((resolve) => {
        loads += 1;
        // The snapshot is taken when it is requested, not when it is answered. It may therefore be
        // older than events that arrive in between, and must not undo them.
        const snapshot = structuredClone(server.room);
        requests.push({ answer: () => resolve(snapshot) });
      }),
  });

  // All runs share one store, so each leaves the room and enters it again to start afresh.
  store().leaveRoom();
  store().setActiveRoom({ activeRoomId: ROOM, roomName: 'Room' });
  const handled: string[] = [];
  const visit = new RoomSession(ROOM, store().roomSessionId!, ({ type, payload }) => {
    if (type !== 'CHAT_MESSAGE') return;
    handled.push(String(payload?.text));
    store().appendChatMessage(payload as never);
  });
  provideRoomServices({ requestResync: () => void visit.resync() });
  visit.connected();

  // Some networks lose and swap events, others are only slow.
  const [loss, swaps] = random() < 0.5 ? [0.1, 0.3] : [0, 0];
  const onTheWay: EventEnvelope[] = [];
  const lines = new Set<string>();
  const deliver = (event: EventEnvelope) => {
    if (event.type === 'CHAT_MESSAGE') lines.add(String(event.payload?.text));
    visit.receive(structuredClone(event));
  };
  // Answers one request per round and then lets two seconds pass, because handling a snapshot can
  // lead to another load. It ends when no request is open and the store is no longer resyncing.
  const settle = async () => {
    do {
      requests.shift()?.answer();
      await jest.advanceTimersByTimeAsync(2000);
    } while (requests.length > 0 || store().isResyncing);
  };
  for (let step = 0; step < STEPS; step += 1) {
    for (const event of server.happen()) if (random() >= loss) onTheWay.push(event);
    // Moves the oldest waiting event to the back: 2, 3, 4 becomes 3, 4, 2.
    if (onTheWay.length > 1 && random() < swaps) onTheWay.push(onTheWay.shift()!);
    while (onTheWay.length > 0 && random() < 0.7) {
      const event = onTheWay.shift()!;
      deliver(event);
      // One delivery in ten is repeated at once, and the repeat must have no effect.
      if (random() < 0.1) deliver(event);
    }
    if (random() < 0.1) requests.shift()?.answer();
    if (random() < 0.3) await jest.advanceTimersByTimeAsync(random() * 1000);
  }
  const isCut = random() < 0.5;
  if (isCut) {
    // Everything is lost until the socket has reconnected, and the snapshot being loaded does not include it.
    void visit.resync();
    // The events of these three steps are thrown away. Only a snapshot requested after them can
    // contain the changes.
    for (let step = 0; step < 3; step += 1) server.happen();
    visit.connected();
  } else {
    // The next event that arrives reveals the gap. The session must then load the room again without being asked.
    for (const event of [...onTheWay, server.event('ROOM_MEMBER_JOIN', {})]) deliver(event);
  }
  await settle();
  // On a slow network without losses, the load at the start must be enough. More loads would mean
  // that the session saw a gap where there was none.
  if (loss === 0 && !isCut) expect(loads).toBe(1);
  const loadsBefore = loads;
  // The server's room is copied because the next steps change it. Comparing this moment separately
  // shows errors that later events would hide.
  const afterResync = { held: seen(), server: structuredClone(server.room) };
  // From here on nothing is lost, so events alone must be enough.
  for (let step = 0; step < 10; step += 1) for (const event of server.happen()) deliver(event);
  expect(loads).toBe(loadsBefore);
  visit.end();
  return { server, lines, handled, afterResync };
}

jest.setTimeout(20_000);

beforeAll(() => {
  jest.useFakeTimers();
  connectSession({ ...session, userId: () => ME });
  // Nothing observes this query, so with a finite time the advancing fake clock could remove it
  // before its state is checked.
  queryClient.setQueryDefaults(TASKS, { gcTime: Number.POSITIVE_INFINITY });
});
afterAll(() => {
  jest.useRealTimers();
  queryClient.clear();
});

test("reaches the server's state after any stream of events with gaps, repeats and swaps", async () => {
  for (let seed = 1; seed <= RUNS; seed += 1) {
    // Setting the data clears the invalidated mark, so the check after the run proves that this
    // run set it.
    queryClient.setQueryData(TASKS, [], { updatedAt: 1 });
    const { server, lines, handled, afterResync } = await simulate(seed);
    expect(queryClient.getQueryState(TASKS)).toMatchObject({ isInvalidated: true });
    // The seed is on both sides, so a failure shows which run to repeat.
    expect({ seed, ...afterResync.held }).toEqual({ seed, ...expected(afterResync.server) });
    expect({ seed, ...seen() }).toEqual({ seed, ...expected(server.room) });

    const { isSeated, seatIndex, chatMessages } = useRoomStore.getState();
    const ownSeat = server.room.seatsArray.find((seat) => seat.userId === ME);
    expect([isSeated, seatIndex]).toEqual([ownSeat !== undefined, ownSeat?.seatIndex ?? null]);

    // Snapshots don't contain the chat. Each line that arrived must appear once, below the owner's notice.
    const [notice, ...rest] = chatMessages.map(({ text }) => text);
    expect(notice).toEqual(server.room.description || expect.stringContaining('Welcome'));
    expect(handled).toHaveLength(lines.size);
    // Both lists are sorted because swapped events may arrive in a different order. Lines that
    // were lost on the way are not expected.
    expect(rest.sort()).toEqual(server.chat.filter((text) => lines.has(text)).sort());
  }
});

test('keeps a chat ban that arrived while an older snapshot was loading', async () => {
  const { room } = createServer(generator(1));
  let answer = (_snapshot: typeof room) => {};
  provideRoomServices({ resyncRoom: () => new Promise((resolve) => (answer = resolve)) });
  const store = useRoomStore.getState;
  store().leaveRoom();
  store().setActiveRoom({ activeRoomId: ROOM, roomName: 'Room' });
  const visit = new RoomSession(ROOM, store().roomSessionId!, () => {});
  visit.connected();
  // The event has no number and arrives during the load, so it has to wait. Applied at once, it
  // would be overwritten by the snapshot's `chatBanned: null`.
  visit.receive({ type: 'CHAT_BAN_CHANGED', payload: { userId: ME, banned: true }, roomId: ROOM });
  answer({ ...room, chatBanned: null } as typeof room);
  await jest.advanceTimersByTimeAsync(0);
  expect(store().room?.chatBanned).toMatchObject({ until: null });
  visit.end();
});

test('loads a second snapshot if somebody is blocked while the first one is loading', async () => {
  const { room } = createServer(generator(1));
  const answers: ((snapshot: RoomSnapshot) => void)[] = [];
  provideRoomServices({ resyncRoom: () => new Promise((resolve) => answers.push(resolve)) });
  const store = useRoomStore.getState;
  store().leaveRoom();
  store().setActiveRoom({ activeRoomId: ROOM, roomName: 'Room' });
  const visit = new RoomSession(ROOM, store().roomSessionId!, () => {});
  visit.connected();
  // The first snapshot was requested before this call, so its empty list may be out of date. The
  // session has to ask again once it has arrived.
  visit.refresh();
  for (const blockedIds of [[], ['ravi']]) {
    answers.shift()?.({ ...room, blockedIds } as RoomSnapshot);
    // Lets the session handle the answer and send its next request, which the second round then
    // answers.
    await jest.advanceTimersByTimeAsync(0);
  }
  expect(store().room?.blockedIds).toEqual(['ravi']);
  visit.end();
});

test('handles a gift once if the server sends its event twice, also after a reconnect', () => {
  const store = useRoomStore.getState;
  store().leaveRoom();
  store().setActiveRoom({ activeRoomId: ROOM, roomName: 'Room' });
  const handled: unknown[] = [];
  const visit = new RoomSession(ROOM, store().roomSessionId!, ({ id }) => handled.push(id));
  const gift = (id: string) => ({ id, ts: 1, type: 'GIFT_SENT', payload: {}, roomId: ROOM });
  visit.receive(gift('a'));
  visit.connected();
  // Gift "a" arrived before the connection and must still be recognised after it. Gift "b" must
  // pass without waiting for the snapshot.
  for (const id of ['a', 'b']) visit.receive(gift(id));
  expect(handled).toEqual(['a', 'b']);
  visit.end();
});
