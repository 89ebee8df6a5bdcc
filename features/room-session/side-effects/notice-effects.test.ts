/*
 * Checks which toasts `noticeEffects` shows, and what it does about chat lines that the server has
 * refused. The tests call the handlers directly on the real room store, with scenes that hold just
 * the fields needed and a mocked `showToast`. The seat handlers compare the state before an event
 * with the current one, so the last group takes its snapshot, applies the event to the store, and
 * calls the handler after that.
 */
import { fakeBackend } from '@/scripts/jest/backend';
import type { RoomSnapshot } from '@/shared/wire/room';
import { emptySeat } from '@/store/room/seats';
import { useRoomStore } from '@/store/room.store';
import { noticeEffects } from './notice-effects';
import type { Scene } from './scene';

const store = useRoomStore.getState;

test.each([
  ['RATE_LIMITED', 'local-2'],
  ['MUTED_WARNING', 'ingame-2'],
])('removes the refused chat message after %s', (type, refused) => {
  const line = (id: string) => ({ id, userId: 'ravi', userName: 'Ravi', text: id });
  // `said` is not a local line, and `local-img-1` is excluded by the handler's pattern, so the
  // third line is the oldest that can be withdrawn. `local-3` would match too, but must stay,
  // because one refusal removes one line.
  useRoomStore.setState({
    chatMessages: ['said', 'local-img-1', refused, 'local-3'].map(line),
  });
  const scene = { event: { type }, services: { now: () => 0, showToast: jest.fn() } } as unknown as Scene;
  noticeEffects[type]?.({ message: 'Slow down' }, scene);
  expect(useRoomStore.getState().chatMessages.map(({ id }) => id)).toEqual([
    'said',
    'local-img-1',
    'local-3',
  ]);
});

test.each([
  ['joins the room again if a late request to leave has removed the user', null, 1],
  ['does not join the room again while the user is leaving it', 'r1', 0],
])('%s', (_, exitedRoomId, joins) => {
  const { callsOf } = fakeBackend({ 'POST /rooms/r1/join': () => ({ body: {} }) });
  useRoomStore.setState({ exitedRoomId });
  // The message stands beside the payload, where the handler looks first. Its text must be one
  // that `isAskedToJoin` recognises, or neither case would get as far as comparing `exitedRoomId`
  // with the room.
  const event = { type: 'RATE_LIMITED', message: 'Join the room to chat.' };
  const scene = { event, roomId: 'r1', services: { now: () => 0, showToast: jest.fn() } };
  noticeEffects.RATE_LIMITED?.({}, scene as unknown as Scene);
  expect(callsOf('POST /rooms/r1/join')).toHaveLength(joins);
});

const ME = 'me';
const others = [emptySeat(0), emptySeat(1)];
/**
 * The user sits on the last of three seats, so a stage cut down to two has no place for them.
 */
const mine = { ...emptySeat(2), userId: ME, micMuted: false };
const hand = [{ userId: ME, requestedAt: '', seatIndex: null }];
/**
 * Passed as `before`, this runs ahead of the snapshot, so the user's own step is already part of
 * `scene.before` when the server confirms it.
 */
const takesSeat = () => store().optimisticTakeSeat(1, ME);

test.each<
  [
    what: string,
    toastTitle: string | null,
    room: Partial<RoomSnapshot>,
    type: string,
    payload: object,
    before?: () => void,
  ]
>([
  [
    'a seat request is approved',
    'You Are on Stage',
    { raiseHandQueue: hand },
    'SEAT_DELTA',
    { ...mine, version: 1 },
  ],
  [
    'the user takes a seat by themselves',
    null,
    { raiseHandQueue: hand },
    'SEAT_DELTA',
    { ...mine, seatIndex: 1, version: 1 },
    takesSeat,
  ],
  [
    'a host mutes the user',
    'Muted',
    { seatsArray: [...others, mine] },
    'SEAT_DELTA',
    { seatIndex: 2, isMuted: true, version: 1 },
  ],
  [
    'a host mutes somebody else',
    null,
    { seatsArray: [...others, mine] },
    'SEAT_DELTA',
    { seatIndex: 1, isMuted: true, version: 1 },
  ],
  [
    'a host unmutes the user',
    'Unmuted',
    { seatsArray: [...others, { ...mine, isMuted: true }] },
    'SEAT_DELTA',
    { seatIndex: 2, isMuted: false, version: 1 },
  ],
  [
    'a smaller stage has no seat for the user',
    'Off the mic',
    { seatsArray: [...others, mine] },
    'SEAT_LAYOUT_CONFIG',
    { maxSeats: 2, seats: others, version: 1 },
  ],
  [
    'the stage gets smaller for a listener',
    null,
    {},
    'SEAT_LAYOUT_CONFIG',
    { maxSeats: 2, seats: others, version: 1 },
  ],
  ['the user gets the room', 'This Room Is Yours', {}, 'ROOM_OWNERSHIP_TRANSFERRED', { newOwnerId: ME }],
  ['somebody requests a seat', 'Hand Raised', {}, 'RAISE_HAND_REQUEST', { userId: 'ravi' }],
])('shows the right toast, or none, when %s', (_what, toastTitle, room, type, payload, before = () => {}) => {
  store().leaveRoom();
  store().setActiveRoom({ activeRoomId: 'room-1', roomName: 'Room' });
  const seatsArray = [...others, emptySeat(2)];
  store().setRoom(
    { _id: 'room-1', roomName: 'Room', photoUrl: null, ownerId: 'asha', maxSeats: 3, seatsArray, ...room },
    ME,
  );
  before();
  const showToast = jest.fn();
  const scene = { before: store(), myUserId: ME, services: { now: () => 0, showToast } } as unknown as Scene;
  // This must follow the creation of the scene. If the event were applied first, `before` would
  // already contain the change, and the seat handlers would find nothing to tell.
  store().applyRoomEvent({ type, payload: payload as Record<string, unknown> }, ME);
  noticeEffects[type]?.(payload, scene);
  // Comparing the whole list of titles also catches a second, unwanted toast.
  expect(showToast.mock.calls.map(([title]) => title)).toEqual(toastTitle ? [toastTitle] : []);
});
