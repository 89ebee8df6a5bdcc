/*
 * Drives the room store through its actions and checks the state, the query cache and the calls of
 * mocked services. The store and the query client are shared by the tests, so the setup resets
 * them, signs in as 'me' and enters a room where 'asha' has the first of three seats. Time is
 * fake: throttles, banners, badges and timeouts move when a test advances the clock. The last test
 * loads separate copies of the store to imitate reloads of the page.
 */
import { queryClient } from '@/lib/query-client';
import { provideRoomServices } from '@/lib/room-services';
import { connectSession, session } from '@/lib/session';
import type { RoomSnapshot } from '@/shared/wire/room';
import type { RoomChatLine } from '@/shared/wire/room-activity';
import { initialRoomState } from './room/state';
import { type BroadcastItem, type RoomState, useRoomStore } from './room.store';

/**
 * Reads the state anew at each call. A state kept in a variable stays as it was, which the
 * rollback tests use as their "before".
 */
const store = useRoomStore.getState;
const services = {
  requestResync: jest.fn(),
  leaveSeat: jest.fn(),
  stopRoomForegroundService: jest.fn(),
  setHunterState: jest.fn(),
};

/**
 * One seat per argument, in order; null is an empty seat. Sequence 7 and seat version 3 are the
 * baseline: in the tests, event version 8 and seat version 4 are the next ones, and anything at or
 * below the baseline is old.
 */
const room = (...userIds: (string | null)[]): RoomSnapshot => ({
  _id: 'room-1',
  roomName: 'Room',
  photoUrl: null,
  ownerId: 'asha',
  maxSeats: userIds.length,
  currentSeq: 7,
  seatVersion: 3,
  seatsArray: userIds.map((userId, seatIndex) => ({
    seatIndex,
    userId,
    isMuted: false,
    isLocked: false,
    micWave: null,
    micMuted: !userId,
  })),
});
const who = () => store().room?.seatsArray.map(({ userId }) => userId);
const line = (id: string, more: Partial<RoomChatLine> = {}): RoomChatLine => ({
  id,
  userId: 'asha',
  userName: 'Asha',
  text: id,
  ...more,
});

beforeEach(() => {
  // The clock starts at the same moment in every test, so visits differ by the random part of
  // their session id. A new id also lets the first resync of a test pass without a pause.
  jest.useFakeTimers({ now: 1_000_000 });
  jest.clearAllMocks();
  connectSession({ ...session, userId: () => 'me' });
  provideRoomServices(services);
  // Merges into the store, so the actions stay while the data is reset.
  useRoomStore.setState(initialRoomState());
  store().setActiveRoom({ activeRoomId: 'room-1', roomName: 'Room' });
  // Must follow `setActiveRoom`: a snapshot whose id is not the active room's is dropped.
  store().setRoom(room('asha', null, null));
});
afterEach(() => {
  // Clears the speaking throttle and the gift timers, which live outside the state and would
  // survive its reset. It runs before the real timers return, as the timers to clear are fake
  // ones.
  store().leaveRoom();
  queryClient.clear();
  jest.useRealTimers();
});

test('copies every change of the room into its query', () => {
  store().patchRoom({ description: 'New' });
  store().applyRoomEvent({ type: 'SEAT_DELTA', payload: { seatIndex: 1, userId: 'ravi', version: 4 } });
  expect(queryClient.getQueryData(['room', 'room-1'])).toEqual(store().room);
  expect(store().room?.description).toBe('New');
});

test('ignores snapshots of other rooms, and those older than the applied events', () => {
  store().setRoom({ ...room('ravi'), _id: 'room-2' });
  expect(who()).toEqual(['asha', null, null]);

  store().applyRoomEvent({
    type: 'SEAT_DELTA',
    version: 8,
    payload: { seatIndex: 1, userId: 'ravi', version: 4 },
  });
  // This snapshot has sequence 7, but event 8 has been applied. Taking it would remove 'ravi'
  // again, so the store asks for a newer one instead.
  store().setRoom(room('asha', null, null));
  expect(who()).toEqual(['asha', 'ravi', null]);
  expect(services.requestResync).toHaveBeenCalledTimes(1);
});

test('changes only the edited field when the whole held room is set again', () => {
  store().applyRoomEvent({ type: 'ROOM_ADMINS_UPDATED', version: 8, payload: { admins: ['ravi'] } });
  store().setSpeakingUser('asha', true);
  const { room: held, ...before } = store();
  // The spread keeps the same `seatsArray` object. By that identity the store knows an edit from a
  // server snapshot and patches the room, leaving the admins, speaking marks and connection state
  // alone.
  store().setRoom({ ...held!, description: 'New' });
  const { room: changed, ...rest } = store();
  expect(changed).toEqual({ ...held, description: 'New' });
  expect(rest).toEqual(before);
});

describe('a seat', () => {
  const refuseSeat = ({ room: held, seatIndex, isSeated, isMicMuted }: RoomState) =>
    store().rollbackTakeSeat(held!.seatsArray, seatIndex, isSeated, isMicMuted);

  test('is taken at once, with the microphone on; changing seats leaves the microphone as it is', () => {
    store().optimisticTakeSeat(1, 'me');
    expect(who()).toEqual(['asha', 'me', null]);
    expect(store()).toMatchObject({ isSeated: true, seatIndex: 1, isMicMuted: false });
    // Muted before the move, because a second seat that unmuted like the first would otherwise go
    // unnoticed.
    store().setMicMuted(true);
    store().optimisticTakeSeat(2, 'me');
    expect(who()).toEqual(['asha', null, 'me']);
    expect(store()).toMatchObject({ seatIndex: 2, isMicMuted: true });
  });

  // Putting the whole old seat list back would also remove 'ravi', who arrived after it was saved.
  // Just the user's own move may be undone.
  test('is given back when refused, without removing users who sat down meanwhile', () => {
    const before = store();
    store().optimisticTakeSeat(1, 'me');
    store().applyRoomEvent({ type: 'SEAT_DELTA', payload: { seatIndex: 2, userId: 'ravi', version: 4 } });
    refuseSeat(before);
    expect(who()).toEqual(['asha', null, 'ravi']);
    expect(store()).toMatchObject({ isSeated: false, seatIndex: null, isMicMuted: true });
  });

  // The server's answer to the first step arrives after the user has already left the seat. It
  // says the microphone is on, but following it would open the microphone of somebody who no
  // longer expects to be heard.
  test('that the server gives after the user has left it does not turn on the microphone', () => {
    store().applyRoomEvent({ type: 'RAISE_HAND_REQUEST', payload: { userId: 'me' } });
    store().optimisticTakeSeat(1, 'me');
    store().optimisticVacateSeat('me');
    const given = { seatIndex: 1, userId: 'me', micMuted: false, version: 4 };
    store().applyRoomEvent({ type: 'SEAT_DELTA', payload: given });
    expect(store().isMicMuted).toBe(true);
  });

  // The saved state has the microphone on, but the user muted it after that. The rollback restores
  // seat 1 and keeps the later choice.
  test('does not unmute the microphone when refused', () => {
    store().optimisticTakeSeat(1, 'me');
    const before = store();
    store().optimisticTakeSeat(2, 'me');
    store().setMicMuted(true);
    refuseSeat(before);
    expect(store()).toMatchObject({ seatIndex: 1, isMicMuted: true });
  });

  test('returns when the smaller layout that removed it is refused', () => {
    const { seatsArray } = store().room!;
    store().optimisticUpdateMaxSeats(1);
    expect(who()).toEqual(['asha']);
    store().rollbackMaxSeats(3, seatsArray);
    expect([who(), store().room?.maxSeats]).toEqual([['asha', null, null], 3]);
  });
});

test('reloads the room when its seats contradict the server, at most twice a second', () => {
  // Version 3 is the version already held, yet it names another user for seat 0, so one of the two
  // sides must be wrong.
  const conflict = { type: 'SEAT_DELTA', payload: { seatIndex: 0, userId: 'ravi', version: 3 } };
  // The first conflict sends a request at once, the second starts a 500 ms timer, and the other
  // three find that timer waiting. Five conflicts therefore make two requests.
  for (let i = 0; i < 5; i += 1) store().applyRoomEvent(conflict);
  expect(services.requestResync).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(500);
  expect(services.requestResync).toHaveBeenCalledTimes(2);
  expect(who()).toEqual(['asha', null, null]);
});

describe('the chat', () => {
  const ids = () => store().chatMessages.map(({ id }) => id);
  // A visit starts with a notice in the chat, which these expectations leave out.
  const idsAfterNotice = () => ids().slice(1);

  test('replaces the oldest matching local line when the line of the server arrives', () => {
    for (const id of ['local-1', 'local-2'])
      store().appendChatMessage(line(id, { text: 'Hi', userId: 'me' }));
    store().appendChatMessage(line('other', { text: 'Hi', userId: 'ravi' }));
    store().appendChatMessage(line('a', { text: 'Hi', userId: 'me' }));
    // 'a' takes the place of 'local-1' rather than going to the end. The line of 'ravi' has the
    // same text but replaced nothing, as it came from another user.
    expect(idsAfterNotice()).toEqual(['a', 'local-2', 'other']);
    // The server hides the id of an anonymous sender.
    store().appendChatMessage(line('b', { text: 'Hi', userId: 'anon_3' }));
    // The same line may arrive twice.
    store().appendChatMessage(line('b'));
    expect(idsAfterNotice()).toEqual(['a', 'b', 'other']);
  });

  test('keeps the last sixty lines', () => {
    for (let i = 0; i < 70; i += 1) store().appendChatMessage(line(`line ${i}`));
    expect([ids().length, ids()[0], ids().at(-1)]).toEqual([60, 'line 10', 'line 69']);
  });
});

test('shows banners one after another, without repeats', () => {
  const banner = (id: string, senderName = id): BroadcastItem => ({
    id,
    type: 'gift',
    senderName,
    durationMs: 3000,
  });
  // 'c' repeats the sender of 'b' under a new id, and the second 'a' repeats a banner already
  // shown. Neither is queued, which leaves a, b and d.
  for (const item of [banner('a'), banner('b'), banner('c', 'b'), banner('a'), banner('d')])
    store().enqueueBroadcast(item);
  const shown = [store().activeBroadcast?.id];
  store().dismissActiveBroadcast();
  shown.push(store().activeBroadcast?.id);
  // The store's own limit of 6 seconds ends a banner here, not its `durationMs`. The limit starts
  // again with each banner that becomes active.
  jest.advanceTimersByTime(6000);
  shown.push(store().activeBroadcast?.id);
  jest.advanceTimersByTime(6000);
  expect([...shown, store().activeBroadcast]).toEqual(['a', 'b', 'd', null]);
});

test('keeps only the latest banners waiting', () => {
  for (let i = 0; i < 50; i += 1)
    store().enqueueBroadcast({ id: `${i}`, type: 'gift', senderName: `${i}`, durationMs: 3000 });
  store().dismissActiveBroadcast();
  // Banner 0 is shown at once and 49 wait behind it. Just the last ten are kept, 40 to 49, so 40
  // comes next.
  expect(store().activeBroadcast?.id).toBe('40');
});

test('does not show an announcement that came before the visit', () => {
  store().setActiveTakeover({ roomId: 'far' });
  store().setActiveRoom({ activeRoomId: 'next', roomName: 'Next' });
  expect(store().activeTakeover).toBeNull();
});

test('applies the latest speaking state of a user, at most eight times a second', () => {
  const seen: boolean[] = [];
  const stop = useRoomStore.subscribe((s) => seen.push(Boolean(s.speakingUsers.ravi)));
  for (const isSpeaking of [true, false, true, false]) store().setSpeakingUser('ravi', isSpeaking);
  // The first value is applied immediately. Of the three that follow within the pause, the last
  // one wins, so subscribers see two changes instead of four.
  expect(seen).toEqual([true]);
  jest.advanceTimersByTime(125);
  expect(seen).toEqual([true, false]);

  // A speaking state from before the mute must not show the microphone as on.
  store().setSpeakingUser('ravi', true);
  store().applyRoomEvent({ type: 'MIC_STATE', payload: { userId: 'ravi', isMuted: true } });
  // Far longer than the 125 ms pause, so a speaking state still waiting in the throttle would have
  // been applied by now.
  jest.advanceTimersByTime(1000);
  expect([store().speakingUsers.ravi, store().mutedUsers.ravi]).toEqual([false, true]);
  stop();
});

test('adds a repeated gift to its badge, which disappears 3.2 seconds after the last one', () => {
  const rose = { giftName: 'Rose', iconUrl: 'rose' };
  store().triggerSeatGift('ravi', { ...rose, quantity: 3 });
  jest.advanceTimersByTime(3000);
  store().triggerSeatGift('ravi', { ...rose, quantity: 5 });
  // 6 seconds after the first gift, its own timer would have ended at 3.2. The second gift
  // replaced that timer with one that ends at 6.2 seconds, and 3 + 5 roses make 8.
  jest.advanceTimersByTime(3000);
  expect(store().seatGifts.ravi?.quantity).toBe(8);
  jest.advanceTimersByTime(200);
  expect(store().seatGifts).toEqual({});
});

test('shows the result of a rocket after its launch, whichever event comes first', () => {
  const result = (effectSeq: number) => ({ type: 'ROCKET_LEADERBOARD_RESULT', payload: { effectSeq } });
  store().applyRoomEvent(result(1));
  expect(store().activeLeaderboardResult).toBeNull();
  store().onRocketLaunchPlayed('1');
  expect(store().activeLeaderboardResult).toEqual({ effectSeq: 1 });
  store().onRocketLaunchPlayed('2');
  store().applyRoomEvent(result(2));
  expect(store().activeLeaderboardResult).toEqual({ effectSeq: 2 });
});

// The columns are the title, whether the socket sent the message, `skipSeatLeave`, and the
// expected number of requests to free the seat.
test.each([
  ['frees the seat with a request if the socket is down', false, false, 1],
  ['needs no request to free the seat if the socket has sent the message', true, false, 0],
  ['needs no request to free the seat if the caller does so', false, true, 0],
])('leaving a room %s', async (_name, isSent, skipSeatLeave, requestCount) => {
  store().setSendRoomMessage(() => isSent);
  store().optimisticTakeSeat(1, 'me');
  // A failed request must not keep the user in the room: the expectations on the state below hold
  // in this case, too.
  services.leaveSeat.mockRejectedValue(new Error('No network'));
  await store().disconnectRoom(skipSeatLeave);
  expect(services.leaveSeat).toHaveBeenCalledTimes(requestCount);
  expect(store()).toMatchObject({ activeRoomId: null, exitedRoomId: 'room-1', isSeated: false });
  // Otherwise a user who returns at once would see the old seat.
  expect(queryClient.getQueryData(['room', 'room-1'])).toBeUndefined();
});

test('leaves the room even if the server and the phone never respond', async () => {
  const never = () => new Promise<never>(() => {});
  services.leaveSeat.mockImplementationOnce(never);
  services.stopRoomForegroundService.mockImplementationOnce(never);
  store().optimisticTakeSeat(1, 'me');
  // Not awaited, since the clock would then never advance. The two steps run one after the other,
  // so both time limits together must fit into 3 seconds; the async advance lets the second step
  // start in between.
  void store().disconnectRoom();
  await jest.advanceTimersByTimeAsync(3000);
  expect(store().activeRoomId).toBeNull();
});

test('ignores the treasure chest of another room', () => {
  // Both events are addressed to the active room. Only the room id inside the payload differs, and
  // that is what must be checked.
  const chestEvent = (roomId: string) => ({ type: 'HUNTER_STATE', roomId: 'room-1', payload: { roomId } });
  store().applyRoomEvent(chestEvent('room-2'));
  store().applyRoomEvent(chestEvent('room-1'));
  expect(services.setHunterState.mock.calls).toEqual([[{ roomId: 'room-1' }]]);
});

test('keeps a room open that was opened while the old one was still being left', async () => {
  let answer = () => {};
  services.leaveSeat.mockReturnValue(new Promise<void>((resolve) => (answer = resolve)));
  store().optimisticTakeSeat(1, 'me');
  const leaving = store().disconnectRoom();
  // Starts a new visit with a new `roomSessionId`. The old `disconnectRoom` compares it after its
  // wait and then neither stops the foreground service nor clears the state, both of which now
  // belong to the new room.
  store().setActiveRoom({ activeRoomId: 'room-2', roomName: 'Next' });
  answer();
  await leaving;
  expect(store()).toMatchObject({ activeRoomId: 'room-2', isSeated: false, mutedUsers: {} });
  expect(services.stopRoomForegroundService).not.toHaveBeenCalled();
});

test('a microphone that was on is on again after reloads of the page, even if the room had not loaded between them', () => {
  // Stands for the memory that outlives a page. `doMock` is not hoisted, so it has to run before
  // `loadPage` requires the store.
  const kept = { mark: null as string | null };
  const pageMark = { read: () => kept.mark, set: (mark: string | null) => Object.assign(kept, { mark }) };
  jest.doMock('@/lib/platform/page-mark', () => ({ pageMark }));
  const loadPage = () => {
    let page!: typeof store;
    // A fresh module registry makes the store read the mark again, as a real reload does. The
    // session module is fresh as well, so the user must be connected again.
    jest.isolateModules(() => {
      const own = require('@/lib/session') as typeof import('@/lib/session');
      own.connectSession({ ...own.session, userId: () => 'me' });
      page = (require('./room.store') as typeof import('./room.store')).useRoomStore.getState;
    });
    page().setActiveRoom({ activeRoomId: 'room-1', roomName: 'Room' });
    return page;
  };
  const seated = room('me');
  const first = loadPage();
  first().setRoom(seated);
  first().setMicMuted(false);
  seated.seatsArray[0]!.micMuted = false;
  // Enters the room but gets no snapshot. The mark must stay as the first page left it, or the
  // third page would not know that the microphone was on.
  loadPage();
  const last = loadPage();
  last().setRoom(seated);
  expect(last().isMicMuted).toBe(false);

  last().setMicMuted(true);
  const muted = loadPage();
  // The server's seat still says that the microphone is on, but the mark now says otherwise, and
  // the mark decides.
  muted().setRoom(seated);
  expect(muted().isMicMuted).toBe(true);
});
