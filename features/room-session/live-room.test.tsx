// Tests store, session and sandbox together, over real sockets. This phone belongs to Ravi.

import { QueryClientProvider } from '@tanstack/react-query';
import { render } from '@testing-library/react-native';
import { useAudioPlayer } from 'expo-audio';
import { DeviceEventEmitter } from 'react-native';
import NodeSocket from 'ws';
import { useLocalMusicStore } from '@/features/room-music/local-music.store';
import { getRoom, leaveRoom, subscribeRoom, takeSeat } from '@/features/rooms/api';
import { useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { roomServices } from '@/lib/room-services';
import { teardownRoom } from '@/lib/room-teardown';
import { signOutSteps } from '@/lib/sign-out';
import { createSandbox, type Sandbox } from '@/sandbox/server';
import { caller, signedIn } from '@/sandbox/test-client';
import { httpFetch } from '@/sandbox/test-fetch';
import { later } from '@/scripts/jest/backend';
import { until } from '@/scripts/jest/waiting';
import { useAuthStore } from '@/store/auth.store';
import { initialRoomState } from '@/store/room/state';
import { useRoomStore } from '@/store/room.store';
import { ActiveRoomSessionManager } from './active-room-session-manager';
import { loadRoomVideo } from './load-room-video';
import { openRoom, registerRoomInFront } from './open-room';
import { sendRoomLine } from './send-room-line';

const mockRouter = { push: jest.fn(), replace: jest.fn(), dismissAll: jest.fn(), dismissTo: jest.fn() };
// Jest moves this call above the imports, so the factory may run before `mockRouter` has its
// value. The getter puts off reading it until somebody uses the router.
jest.mock('expo-router', () => ({
  get router() {
    return mockRouter;
  },
}));

// Real sockets are cut and connected again here, which takes real time.
jest.setTimeout(20_000);

/**
 * Call this anew for each check: the object it returns is the state of that moment and doesn't
 * follow later changes.
 */
const store = useRoomStore.getState;
let sandbox: Sandbox;
let world = '';
/**
 * `isOnline` stops requests and new sockets, `hasSockets` only new sockets. Neither closes a
 * socket that is already open, so tests set the flag first and then call `cut`.
 */
let isOnline = true;
let hasSockets = true;
/** Responses to this path are held back by a test. */
let late: { path: string; until: Promise<void> } | null = null;
/** Messages of this type never reach the server. */
let lost = '';
/** The server refuses sockets whose address contains this. */
let refused = '';
const isRefused = (address: string) => refused !== '' && address.includes(refused);

/**
 * Takes the place of the global WebSocket and leads the application's addresses to the sandbox.
 * The flags are read when a socket is created, so changing one affects the next connection and not
 * the current one.
 */
class PhoneSocket extends NodeSocket {
  /**
   * React Native passes headers in a third argument, which the standard WebSocket doesn't have.
   * The protocols are accepted but not passed on.
   */
  constructor(address: string, _protocols?: string[], options: { headers?: object } = {}) {
    const headers = { ...options.headers, 'x-sandbox-world': world };
    const isReachable = isOnline && hasSockets && !isRefused(address);
    // If the server is not to be reached, the socket still tries a real address on this machine,
    // so the application goes through a real failure with its events.
    const host = isReachable ? sandbox.url.replace('http', 'ws') : 'ws://[::1]:1';
    // Only the scheme and the host are replaced. Path and query stay, which lets `isRefused` find
    // its text in `this.url` later on.
    super(address.replace(/^wss?:\/\/[^/]+/, host), { headers });
    // `onclose` reports a refused connection as well.
    this.on('error', () => {});
  }

  /** On Android, the reason names the status of a refused handshake. */
  override emit(event: string | symbol, ...values: unknown[]) {
    // Just the closing of a refused address gets another reason; other events, and other sockets,
    // pass through unchanged.
    if (event !== 'close' || !isRefused(this.url)) return super.emit(event, ...values);
    return super.emit(event, 1006, "Expected HTTP 101 response but was '400 Bad Request'");
  }

  /**
   * A lost message raises no error and leaves the socket open, so the sender can't tell that it
   * was dropped.
   */
  override send(message: string) {
    if (!lost || !message.includes(lost)) super.send(message);
  }
}

// The sandbox comes first because both replacements read its address whenever they are used.
beforeAll(async () => {
  sandbox = await createSandbox();
  globalThis.WebSocket = PhoneSocket as unknown as typeof WebSocket;
  globalThis.fetch = (async (address: string, init: { headers?: object } = {}) => {
    // This is the error with which React Native's own `fetch` reports a missing network.
    if (!isOnline) throw new TypeError('Network request failed');
    const headers = { ...init.headers, 'x-sandbox-world': world } as Record<string, string>;
    // The request reaches the server before anything is held back. While a test delays the
    // response, the server has already acted on it, and only the phone doesn't know yet.
    const answer = await httpFetch(address.replace(/^https?:\/\/[^/]+/, sandbox.url), { ...init, headers });
    if (late && address.includes(late.path)) await late.until;
    return answer;
  }) as unknown as typeof fetch;
});
afterAll(async () => {
  queryClient.clear();
  await sandbox.close();
});

/** Holds back the responses to this path until the returned function is called. */
function holdBack(path: string) {
  // The promise runs its callback at once, so `release` is the real resolver by the time the inner
  // function can be called.
  let release = () => {};
  late = { path, until: new Promise((resolve) => (release = resolve)) };
  return async () => {
    // Responses that already wait keep their promise and go on when it resolves. Those that arrive
    // from now on aren't delayed.
    late = null;
    // Waiting here doesn't mean that the application has dealt with the response. A test that
    // needs this must wait for something later, such as the answer to another request.
    await release();
  };
}

/**
 * There is no room screen in here. Whatever the tests see of a room comes from the session manager
 * and the store.
 */
function Application() {
  return (
    <QueryClientProvider client={queryClient}>
      <ActiveRoomSessionManager />
    </QueryClientProvider>
  );
}

/** Creates a new world in which Ravi has opened the application. */
async function start(name: string) {
  world = name;
  // The flags belong to the module, so a test that failed halfway may have left them changed.
  isOnline = hasSockets = true;
  lost = refused = '';
  useDialogStore.getState().dismissDialog();
  jest.clearAllMocks();
  const anybody = caller(sandbox, world);
  // The server keeps the worlds apart by the header that requests and sockets carry, so one
  // sandbox serves the whole run. The answer maps room names to ids.
  const { body } = await anybody.call('POST', '/sandbox/worlds', { name, scenario: 'quiet' });
  const rooms = body.rooms as Record<string, string>;
  // Ravi's session goes into the application below. Asha has no phone here and acts through direct
  // calls, as the other person in the room.
  const ravi = await signedIn(sandbox, 'ravi', world);
  const asha = await signedIn(sandbox, 'asha', world);
  await useAuthStore.getState().setSession(ravi.session);
  const view = await render(<Application />);
  // Sockets don't wait for `act`, so the component renders as it does on a phone.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  // These calls steer the sandbox itself and aren't made as a user: they push events, close
  // sockets or fix the answer of a path.
  const control = (path: string, input: object) => anybody.call('POST', `/sandbox/${path}`, input);
  const lounge = rooms['Sunset Lounge']!;
  const other = rooms['Chai Pe Charcha']!;
  return {
    ravi,
    asha,
    lounge,
    other,
    control,
    /** Breaks the connection, and waits until the phone has noticed. */
    async cut(room: string) {
      // Listening must begin before the socket is closed. Otherwise the status could change and
      // recover unseen, and the promise would never resolve.
      const noticed = new Promise<void>((resolve) => {
        const stop = useRoomStore.subscribe(({ wsStatus }) => {
          if (wsStatus === 'open') return;
          stop();
          resolve();
        });
      });
      await control('close', { user: 'ravi', room, code: 4000 });
      // The phone may be connecting again already when this returns, so callers wait for
      // `isSettled` before they look at the room.
      await noticed;
    },
    /** The room as the server has it. */
    server: (id: string) => sandbox.world(world).rooms.get(id)!,
    say: async (roomId: string, text: string) => asha.call('POST', `/rooms/${roomId}/chat`, { text }),
    /** Removes all screens, as Android does when the user swipes the application away. */
    close() {
      // Unlike `end`, this doesn't tear the room down. A test that uses it finds out whether the
      // application leaves the room on its own.
      DeviceEventEmitter.emit('applicationClosed');
      return view.unmount();
    },
    async end() {
      // The room is left while the connection is still mounted, and the next test begins without
      // an active room.
      await teardownRoom();
      await view.unmount();
    },
  };
}

/** Does what the room's screen does when no room is active. */
async function enter(roomId: string): Promise<void> {
  // The active room is set before its snapshot, as that gives the visit its session id and lets
  // the manager mount a connection. Only a settled room is returned to the test, so later events
  // don't mix with the first load.
  const snapshot = await getRoom(roomId);
  store().setActiveRoom({ activeRoomId: roomId, roomName: snapshot.roomName });
  store().setRoom(snapshot, useAuthStore.getState().userId);
  await until(isSettled);
}

/**
 * An open socket alone isn't enough, because a resync may still be replacing the state that a test
 * is about to change or compare.
 */
const isSettled = () => store().wsStatus === 'open' && !store().isResyncing && store().room;
const texts = () => store().chatMessages.map(({ text }) => text);

/**
 * Takes a seat in two steps, as a tap does: the store shows it at once, and the server's answer
 * then replaces the guess.
 */
async function sit(roomId: string, seatIndex: number) {
  const userId = useAuthStore.getState().userId!;
  store().optimisticTakeSeat(seatIndex, userId);
  store().setRoom(await takeSeat(roomId, seatIndex), userId);
}

test('joins the room again if the server handles an earlier request to leave only now', async () => {
  const { ravi, lounge, server, end } = await start('late-leave');
  await enter(lounge);
  // Calling the API directly changes only the server. The store still holds the room as active,
  // just as if an old request had been handled late.
  await leaveRoom(lounge);
  expect(server(lounge).occupants.has(ravi.userId)).toBe(false);
  // Sending a line is what brings Ravi back. Whether this first line is shown is left open; the
  // second one, sent after he has rejoined, must appear.
  await sendRoomLine(lounge, { text: 'Hello' });
  await until(() => server(lounge).occupants.has(ravi.userId));
  await sendRoomLine(lounge, { text: 'Hello again' });
  await until(() => texts().includes('Hello again'));
  await end();
});

test('keeps a muted microphone off, whatever happens in the room', async () => {
  const { ravi, asha, lounge, server, control, cut, end } = await start('mute');
  await enter(lounge);
  await sit(lounge, 7);
  expect(store().isMicMuted).toBe(false);
  const seat = () => server(lounge).seats.find(({ userId }) => userId === ravi.userId)!;

  // The server doesn't get the new state yet, so its responses still say that the microphone is on.
  const old = await getRoom(lounge);
  // Dropping the message on its way makes the server and the phone disagree for most of this test,
  // so each answer of the server is a chance to open the microphone by mistake.
  lost = 'MIC_STATE';
  await store().setMicMuted(true);
  // Records the microphone at each change of the store. A microphone that opened for a moment
  // would be missed by a check at the end.
  const opened: boolean[] = [];
  const stop = useRoomStore.subscribe(({ isMicMuted }) => opened.push(!isMicMuted));

  const { subscribersCount } = await subscribeRoom(lounge);
  store().patchRoom({ subscriberCount: subscribersCount });
  store().setRoom({ ...store().room!, subscriberCount: subscribersCount + 1 });
  // This snapshot was taken before muting and says that the microphone is on. Applying it again
  // must not overrule the user's choice.
  store().setRoom(old);
  await asha.call('POST', `/rooms/${lounge}/settings`, { description: 'Quiet, please' });
  // Being muted and then unmuted by somebody else gives back the permission to speak, but must not
  // switch the microphone on.
  await asha.call('POST', `/rooms/${lounge}/seats/7/mute`, { muted: true });
  await asha.call('POST', `/rooms/${lounge}/seats/7/mute`, { muted: false });
  // The server even claims outright that Ravi's microphone is on, as an event to the room.
  await control('push', {
    room: lounge,
    event: { type: 'MIC_STATE', payload: { userId: ravi.userId, isMuted: false } },
  });
  // The new description shows that the settings have arrived, and the equal sequence number that
  // the phone has caught up with the events after them.
  await until(
    () => store().room?.description === 'Quiet, please' && store().lastSeenSeq === server(lounge).seq,
  );
  // Makes sure that the server still believes in an open microphone. Without this, the resync and
  // the reconnection below would bring nothing that contradicts the phone.
  expect(seat().micMuted).toBe(false);
  await roomServices.requestResync();
  await until(isSettled);
  await cut(lounge);
  await until(isSettled);

  stop();
  expect(opened).not.toContain(true);
  expect(store()).toMatchObject({ isSeated: true, seatIndex: 7, isMicMuted: true });
  expect(store().mutedUsers[ravi.userId]).toBe(true);
  // Messages get through again, but the test doesn't mute a second time. The reconnection alone
  // has to bring the muted state to the server.
  lost = '';
  await cut(lounge);
  await until(() => seat().micMuted);
  await end();
});

test('tells the server about a muted microphone, even if it was muted before the seat was given', async () => {
  const { ravi, lounge, server, end } = await start('told');
  await enter(lounge);
  const seat = () => server(lounge).seats.find(({ userId }) => userId === ravi.userId);

  // The user mutes the microphone before the server has given the seat. Until then, the server ignores its state.
  const release = holdBack('/take');
  // This can't be awaited yet, because the answer arrives only after `release`, and waiting for it
  // here would block the test for good.
  const sitting = sit(lounge, 7);
  await store().setMicMuted(true);
  store().sendRoomMessage?.({ type: 'MIC_STATE', userId: ravi.userId, isMuted: true });
  await release();
  await sitting;
  // The test sends nothing more after the seat was given, so the application itself must repeat
  // the muted state.
  await until(() => seat()?.micMuted);

  // The other direction goes through the store alone, which shows that a change while seated
  // reaches the server without an explicit message.
  await store().setMicMuted(false);
  await until(() => seat()?.micMuted === false);
  await end();
});

/** Expects the store to show this room, and nothing of another one. */
function expectOnly(
  roomId: string,
  server: { seats: { seatIndex: number; userId: string | null }[]; description: string },
) {
  const { room, activeRoomId, isSeated, watchState, chatMessages } = store();
  expect([activeRoomId, room?._id]).toEqual([roomId, roomId]);
  // The seats are compared by who sits on them, in order, so a person left over from the old room
  // fails the test as much as a missing one.
  expect(room?.seatsArray.map(({ userId }) => userId)).toEqual(server.seats.map(({ userId }) => userId));
  expect([isSeated, watchState]).toEqual([false, null]);
  // The chat texts of the old room contain "lounge" in small letters, and this is how they are
  // recognised. A new text for that room has to follow the same rule.
  expect(texts().filter((text) => text.includes('lounge'))).toEqual([]);
  // A second notice would mean that one was left over from the old room or that the new room added
  // its own twice.
  expect(chatMessages.filter(({ isOwnerNotice }) => isOwnerNotice)).toHaveLength(1);
}

type Phone = Awaited<ReturnType<typeof start>>;

// Each entry brings the phone into the middle of something and may return a function that lets the
// delayed answer arrive. The test calls it after the other room is open.
test.each<[string, (phone: Phone) => Promise<void | (() => Promise<void>)>]>([
  ['in the usual way', async () => {}],
  [
    'while the old room is still loading',
    async ({ lounge }) => {
      // Ravi is already in the lounge, so he leaves and enters again to start a fresh load. The
      // response is held back before the second entry, or it could slip through.
      await store().leaveRoom();
      const release = holdBack(`${lounge}/resync`);
      await store().setActiveRoom({ activeRoomId: lounge, roomName: 'Lounge' });
      await until(() => store().isResyncing);
      return release;
    },
  ],
  [
    'while the old video is being looked up',
    async ({ lounge, control }) => {
      const path = `/rooms/${lounge}/watch/state`;
      // The fixed answer names a video of the lounge. If it were accepted late, `watchState` in
      // the other room would no longer be null.
      await control('answers', { path, status: 200, body: { state: { videoId: 'lounge' } } });
      const release = holdBack(path);
      roomServices.requestResync();
      await until(() => store().isResyncing);
      return release;
    },
  ],
  [
    'while a seat is being taken',
    async ({ lounge, ravi }) => {
      const release = holdBack('/take');
      const saved = store().room!.seatsArray;
      await store().optimisticTakeSeat(7, ravi.userId);
      // Both late calls are made on purpose: the server's answer is stored, and then the seats
      // from before are put back whether or not the request succeeded. Neither may touch the room
      // that is open by then.
      const taking = takeSeat(lounge, 7)
        .then((answer) => store().setRoom(answer, ravi.userId))
        // The request may fail because the room was left first.
        .catch(() => {})
        .then(() => store().rollbackTakeSeat(saved, null, false, true));
      // Waiting for `taking` as well makes sure that both calls to the store are over before the
      // room is checked a second time.
      return async () => {
        await release();
        await taking;
      };
    },
  ],
  [
    'while the socket is down and a chat message waits',
    async ({ asha, lounge, cut }) => {
      // Asha's own socket shows that the server has received the message, although the answer to
      // Ravi is still held back.
      const listener = await asha.socket(`/ws/rooms/${lounge}`);
      // Sockets are disabled before the cut, so the phone can't connect again in between and send
      // the line by socket.
      hasSockets = false;
      await cut(lounge);
      const release = holdBack('/chat');
      const text = 'Only for the lounge';
      void sendRoomLine(lounge, { text });
      // Ravi must still be in the room when the server gets this. Otherwise it refuses the message.
      await until(() => listener.heard.some(({ payload }) => payload?.text === text));
      // Given to the sender while the socket is down. Once sockets work again, this message must
      // not turn up in the other room.
      store().sendRoomMessage?.({ type: 'CHAT_MESSAGE', text: 'Also for the lounge' });
      hasSockets = true;
      return release;
    },
  ],
])('shows nothing of the old room when another one is opened %s', async (moment, prepare) => {
  const phone = await start(moment.replaceAll(' ', '-'));
  const { ravi, lounge, other, server, say, end } = phone;
  await enter(lounge);
  await say(lounge, 'Said in the lounge');
  await until(() => texts().includes('Said in the lounge'));

  const finish = await prepare(phone);
  await openRoom(other);
  // The first check happens while the old work is still unfinished, the second after its answer
  // came in. A mistake at either moment is found.
  await until(() => store().activeRoomId === other && isSettled());
  expectOnly(other, server(other));
  await finish?.();
  // When this request is answered, everything that was released before has arrived.
  await getRoom(other);
  // Leaving must have reached the server too. A phone that only forgot the lounge would keep Ravi
  // among its occupants.
  await until(() => isSettled() && !server(lounge).occupants.has(ravi.userId));
  expectOnly(other, server(other));
  expect(server(other).occupants.has(ravi.userId)).toBe(true);
  await end();
});

test('shows the current state after a lost connection, and each sent chat message exactly once', async () => {
  const { asha, lounge, server, say, cut, end } = await start('lost');
  await enter(lounge);
  // Asha stays connected throughout, so her socket records what the server really sent out,
  // independent of what Ravi's phone shows.
  const listener = await asha.socket(`/ws/rooms/${lounge}`);

  // Only the socket is down, so the message is sent by REST.
  hasSockets = false;
  await cut(lounge);
  await sendRoomLine(lounge, { text: 'By request' });
  hasSockets = true;
  await until(isSettled);

  // The whole network is down, so sending fails, and the message must not be sent later.
  isOnline = false;
  await cut(lounge);
  await expect(sendRoomLine(lounge, { text: 'By nobody' })).rejects.toThrow('Network');
  // These changes happen while the phone hears nothing, so their events are missed and the state
  // has to be caught up after the connection returns.
  await asha.call('POST', `/rooms/${lounge}/settings`, { description: 'New rules', maxSeats: 13 });
  await asha.call('POST', `/rooms/${lounge}/seats/6/lock`, { locked: true });
  const gurleen = await signedIn(sandbox, 'gurleen', world);
  await gurleen.call('POST', `/rooms/${lounge}/join`, {});
  isOnline = true;
  await until(isSettled);
  await say(lounge, 'The end');
  await until(() => texts().includes('The end'));

  const { room, lastSeenSeq, seatVersion } = store();
  expect(room).toMatchObject({ description: 'New rules', maxSeats: 13 });
  expect(room?.seatsArray).toHaveLength(13);
  expect(room?.seatsArray[6]?.isLocked).toBe(true);
  // With equal numbers the phone is level with the server, even though it missed the events in
  // between.
  expect([lastSeenSeq, seatVersion]).toEqual([server(lounge).seq, server(lounge).seatVersion]);
  expect(store().roomOccupantIds).toContain(gurleen.userId);
  const heard: unknown[] = [];
  // The last line serves as an end mark. Once Asha has heard it, the earlier ones are there as
  // well, so "By request" can be counted and "By nobody" shown to be absent.
  while (heard.at(-1) !== 'The end') heard.push((await listener.next('CHAT_MESSAGE')).payload?.text);
  expect(heard.filter((text) => String(text).startsWith('By '))).toEqual(['By request']);
  await end();
});

test('reconnects to a server that refuses unknown parameters', async () => {
  const { lounge, cut, end } = await start('strict');
  await enter(lounge);
  // From now on, an address that contains this word is refused. The phone can settle again only if
  // it also tries one without it.
  refused = 'returning';
  await cut(lounge);
  await until(isSettled);
  await end();
});

test.each([
  ['after the video had begun', true],
  ['before the video began', false],
])(
  'ignores a late response about a video that has been stopped, if it was requested %s',
  async (_, hasBegun) => {
    const { asha, lounge, control, end } = await start('video');
    await enter(lounge);
    const watch = async () => {
      await asha.call('POST', `/rooms/${lounge}/watch/start`, { urlOrId: 'rainragas01' });
      await until(() => store().watchState);
    };
    if (hasBegun) await watch();
    const path = `/rooms/${lounge}/watch/state`;
    // The answer stays fixed, so it names the video even after the stop. It stands for a response
    // that was written just before.
    await control('answers', { path, status: 200, body: { state: { videoId: 'rainragas01' } } });
    const release = holdBack(path);
    const shown = loadRoomVideo(lounge);
    // In this case `watchState` is null both when the request starts and when its answer arrives.
    // Only watching the changes in between reveals that a video has come and gone.
    if (!hasBegun) await watch();
    await asha.call('POST', `/rooms/${lounge}/watch/stop`, {});
    // The stop has to be known to the phone before the old answer is let through, or the order
    // under test wouldn't occur.
    await until(() => store().watchState === null);
    await release();
    await shown;
    expect(store().watchState).toBeNull();
    await end();
  },
);

// Each entry ends the visit from a different side: a call by Asha, a pushed event, a closing code,
// and a second socket of the same user.
test.each<[string, string, (phone: Phone) => Promise<unknown>]>([
  [
    'is kicked',
    'Moderation Notice',
    ({ asha, ravi, lounge }) => asha.call('POST', `/rooms/${lounge}/kick`, { targetUserId: ravi.userId }),
  ],
  [
    'is blocked by the owner',
    'Removed from room',
    ({ control, lounge }) =>
      control('push', {
        room: lounge,
        user: 'ravi',
        event: { type: 'BLOCKED_EVICT', payload: { roomId: lounge } },
      }),
  ],
  [
    'finds the room deleted',
    'Room Unavailable',
    ({ control, lounge }) => control('close', { user: 'ravi', room: lounge, code: 4404 }),
  ],
  [
    'enters another room on another phone',
    'Room Switched',
    ({ ravi, other }) => ravi.socket(`/ws/rooms/${other}?deviceId=other`),
  ],
])('leaves the room for good, and tells why, when the user %s', async (reason, title, happen) => {
  const phone = await start(reason.replaceAll(' ', '-'));
  await enter(phone.lounge);
  // Tells the application that the room's screen is showing, though none is rendered, because the
  // test also expects it to navigate away.
  const unregister = registerRoomInFront(phone.lounge);
  await happen(phone);
  await until(() => store().activeRoomId === null);
  expect(useDialogStore.getState().currentDialog?.title).toBe(title);
  // The closed status matters as much as the empty room: the phone must not go on trying to
  // connect.
  expect(store()).toMatchObject({ room: null, kickedOrLeftRoom: true, wsStatus: 'closed', chatMessages: [] });
  expect(mockRouter.dismissTo).toHaveBeenCalledWith('/(tabs)');
  unregister();
  await phone.end();
});

test('leaves no data to the next user after a sign-out inside a room', async () => {
  const { ravi, asha, lounge, server, say, end } = await start('sign-out');
  await enter(lounge);
  await sit(lounge, 7);
  await say(lounge, 'For Ravi');
  await until(() => texts().includes('For Ravi'));
  // The session id is kept for comparison with the next visit. The sender is set apart because it
  // outlives the room.
  const { roomSessionId, sendRoomMessage, ...before } = store();

  // A load is under way when the user signs out. Its answer arrives afterwards and must not fill
  // the store again.
  const release = holdBack(`${lounge}/resync`);
  roomServices.requestResync();
  await useAuthStore.getState().logout();
  await release();
  expect(useAuthStore.getState().userId).toBeNull();
  await until(() => !server(lounge).seats.some(({ userId }) => userId === ravi.userId));
  // Two values differ from a fresh store: the room just left is remembered, and the sender stays
  // because the manager that set it is still mounted.
  const afterSignOut = { ...initialRoomState(), exitedRoomId: lounge, sendRoomMessage };
  expect(store()).toMatchObject(afterSignOut);
  expect(queryClient.getQueryData(['room', lounge])).toBeUndefined();

  // Asha now uses the same phone and the same room, where leftovers of Ravi's visit would be
  // easiest to see.
  await useAuthStore.getState().setSession(asha.session);
  await enter(lounge);
  expect(texts()).not.toContain('For Ravi');
  expect(store()).toMatchObject({ isSeated: false, isMicMuted: true });
  expect(store().roomSessionId).not.toBe(roomSessionId);
  // Proves that there was a seat to forget. Otherwise the check for `isSeated: false` would pass
  // without meaning anything.
  expect(before.isSeated).toBe(true);
  await end();
});

// Otherwise, the next user of the phone would be in that room.
test('leaves a room that the user entered during a slow sign-out', async () => {
  const { ravi, lounge, server, end } = await start('slow-sign-out');
  const answered = later<void>();
  // This step keeps the sign-out waiting until the test resolves it, which leaves time to enter a
  // room and sit down.
  signOutSteps.register('unregisterPushToken', () => answered.promise);
  const signedOut = useAuthStore.getState().logout();
  await enter(lounge);
  await sit(lounge, 7);
  answered.give();
  await signedOut;
  expect(store()).toMatchObject({ activeRoomId: null, isSeated: false, isMicMuted: true });
  expect(server(lounge).seats.some(({ userId }) => userId === ravi.userId)).toBe(false);
  // Registered steps live longer than the test, so one that does nothing takes its place.
  signOutSteps.register('unregisterPushToken', () => {});
  await end();
});

// Android may keep the process of a closed application, and the store with it.
test('leaves the room when the application is closed', async () => {
  const { ravi, lounge, server, close } = await start('close');
  await enter(lounge);
  await sit(lounge, 7);
  await close();
  // The store is cleared some time after the unmount, so the test waits for it. `end` isn't
  // called, as it would tear the room down itself.
  await until(() => store().activeRoomId === null);
  expect(store()).toMatchObject({ isSeated: false, isMicMuted: true });
  await until(() => !server(lounge).seats.some(({ userId }) => userId === ravi.userId));
});

test("plays the user's own music even if the room is minimised, because the others go on hearing it", async () => {
  const { ravi, lounge, end } = await start('music');
  await enter(lounge);
  const song = { id: '1', title: 'Song', uri: 'song.mp3', addedAt: 1 };
  useLocalMusicStore.setState({ tracks: [song], isPlaying: true });
  const syncedMusic = { isPlaying: true, playedByUserId: ravi.userId };
  // Names Ravi as the one whose music the room hears. With the local track playing as well, his
  // phone has to be the source of the sound.
  store().patchRoom({ ownerId: ravi.userId, syncedMusic });
  // No screen is shown here.
  await until(() => jest.mocked(useAudioPlayer).mock.lastCall?.[0] === song.uri);
  await end();
});
