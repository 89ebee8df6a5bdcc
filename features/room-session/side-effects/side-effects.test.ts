import { AccessibilityInfo } from 'react-native';
import { isCourtEntrance } from '@/features/effects/effects.store';
import { onGameMatchEvent, onGameResult, onLudoState, onTableGameEvent } from '@/lib/event-buses';
import type { EventEnvelope } from '@/shared/wire/event';
import { initialRoomState } from '@/store/room/state';
import { useRoomStore } from '@/store/room.store';
import { runSideEffects } from './run';
import type { Scene } from './scene';

const store = useRoomStore.getState;
const services = {
  now: () => Date.now(),
  showToast: jest.fn(),
  showDialog: jest.fn(),
  playEffect: jest.fn(),
  refresh: jest.fn(),
  evict: jest.fn(),
};
let isCurrent = true;

/** Applies the event to the store first, as a session does. */
function happen(type: string, payload: object = {}, more: Partial<EventEnvelope> = {}) {
  const event: EventEnvelope = { type, payload: payload as never, roomId: 'room-1', ...more };
  const before = store();
  before.applyRoomEvent(event, 'me');
  const scene: Scene = {
    event,
    before,
    roomId: 'room-1',
    myUserId: 'me',
    isCurrent: () => isCurrent,
    services,
  };
  runSideEffects(scene);
}
const texts = () => store().chatMessages.map(({ text }) => text);

beforeEach(() => {
  jest.useFakeTimers();
  jest.advanceTimersByTime(60_000);
  jest.clearAllMocks();
  isCurrent = true;
  useRoomStore.setState(initialRoomState());
  store().setActiveRoom({ activeRoomId: 'room-1', roomName: 'Room' });
});
afterEach(() => store().leaveRoom());
afterAll(() => jest.useRealTimers());

test('announces a user who keeps joining again at most once in thirty seconds', () => {
  const join = (id: string) =>
    happen('CHAT_MESSAGE', {
      id,
      userId: 'ravi',
      text: 'joined the room',
      isSystem: true,
      systemKind: 'join',
    });
  join('1');
  jest.advanceTimersByTime(10_000);
  join('2');
  jest.advanceTimersByTime(21_000);
  join('3');
  // A message that a user has written is shown, even if it reads like an announcement.
  for (const id of ['4', '5']) happen('CHAT_MESSAGE', { id, userId: 'ravi', text: 'Asha joined the room!' });
  happen('CHAT_MESSAGE', { id: '6', userId: 'ravi', text: 'Hi' }, { roomId: 'room-2' });
  expect(store().chatMessages.map(({ id }) => id)).toEqual(['1', '3', '4', '5']);
});

test('shows chat lines that have no id of their own', () => {
  for (const text of ['Hi', 'Hello']) happen('CHAT_MESSAGE', { userId: 'ravi', text });
  for (const id of ['7', '7']) happen('CHAT_MESSAGE', { userId: 'ravi', text: 'Bye' }, { id });
  expect(texts()).toEqual(['Hi', 'Hello', 'Bye']);
});

test.each<[where: string, gift: object, text: string, seats: string[], receiverName: string | null]>([
  [
    'on the seats if it is small',
    { quantity: 3, receiverIds: ['ravi', 'meera'] },
    '🎁 sent 3x Rose to Host',
    ['ravi', 'meera'],
    null,
  ],
  [
    'on the full screen if its category is large',
    { category: 'broadcast', receiverId: 'ravi' },
    '🚀 sent Rose to Host',
    [],
    'Room Host',
  ],
  [
    'on the full screen if it is a video',
    { animationAssetUrl: 'a.mp4', receiverName: 'Ravi' },
    '🎁 sent Rose to Ravi',
    [],
    'Ravi',
  ],
])('reports a gift in the chat, and shows it %s', (_where, gift, text, seats, receiverName) => {
  happen('GIFT_SENT', { giftName: 'Rose', senderId: 'asha', ...gift });
  expect(texts()).toEqual([text]);
  expect(Object.keys(store().seatGifts)).toEqual(seats);
  if (receiverName === null) expect(services.playEffect).not.toHaveBeenCalled();
  else expect(services.playEffect.mock.calls[0][0]).toMatchObject({ kind: 'gift', gift: { receiverName } });
});

test('announces gifts for the user to screen readers, but only once if they are repeated', () => {
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibility');
  const give = (senderId: string, receiverIds: string[], quantity: number) =>
    happen('GIFT_SENT', { giftName: 'Rose', senderName: 'Asha', senderId, receiverIds, quantity });
  give('asha', ['ravi'], 1);
  give('me', ['me', 'ravi'], 1);
  for (let i = 0; i < 3; i += 1) give('asha', ['ravi', 'me'], 2);
  expect(announce.mock.calls).toEqual([['Asha sent you 2x Rose']]);
});

test.each<[type: string, payload: object, steps: string[], text: string]>([
  ['LUCKY_EMOJI_RESULT', { kind: 'number', result: 7 }, ['emojis/lucky/number', 'lucky-number:7', ''], '7'],
  [
    'EMOJI_REACTION',
    { emojiKey: 'dice', outcomeFace: 6, outcomeEmojiKey: 'dice-6' },
    ['dice', 'dice-6', ''],
    '🎲 rolled a 6!',
  ],
])('%s rolls, shows its result, and disappears', (type, payload, steps, text) => {
  happen(type, { userId: 'ravi', ...payload });
  const shown = [store().seatReactions.ravi];
  for (const ms of [1200, 2500]) {
    jest.advanceTimersByTime(ms);
    shown.push(store().seatReactions.ravi);
  }
  expect(shown).toEqual(steps);
  expect(texts()).toEqual([text]);
});

test('shows a newer reaction for its full duration, and none in the next room', () => {
  const react = (emojiKey: string) => happen('EMOJI_REACTION', { userId: 'ravi', emojiKey });
  react('smile');
  jest.advanceTimersByTime(1000);
  react('heart');
  jest.advanceTimersByTime(3400);
  expect(store().seatReactions.ravi).toBe('heart');
  jest.advanceTimersByTime(100);
  expect(store().seatReactions.ravi).toBe('');

  happen('EMOJI_REACTION', { userId: 'ravi', emojiKey: 'dice', outcomeFace: 6, outcomeEmojiKey: 'dice-6' });
  isCurrent = false;
  store().setActiveRoom({ activeRoomId: 'room-2', roomName: 'Next' });
  jest.advanceTimersByTime(5000);
  expect(store().seatReactions).toEqual({});
});

test.each<[string, object, Partial<EventEnvelope> & { message?: string }, string]>([
  ['RATE_LIMITED', {}, { message: 'Slowly!' }, 'Slowly!'],
  ['MUTED_WARNING', { message: 'Hush' }, {}, 'Hush'],
  ['YT_ERROR', {}, { payload: undefined }, 'YouTube playback error.'],
])("%s shows the server's message at most once in five seconds", (type, payload, event, body) => {
  for (let i = 0; i < 3; i += 1) happen(type, payload, event);
  expect(services.showToast.mock.calls.map((call) => call[1])).toEqual([body]);
});

test('removes a user from the room only if the event is about them', () => {
  happen('MODERATION_FORCE_DISCONNECT', { targetUserId: 'ravi' });
  happen('MODERATION_FORCE_DISCONNECT', {});
  happen('BLOCKED_EVICT', { roomId: 'room-2' });
  expect(services.evict).not.toHaveBeenCalled();
  happen('MODERATION_FORCE_DISCONNECT', { targetUserId: 'me', reason: 'Spam' });
  expect(services.showDialog).toHaveBeenCalledWith('Moderation Notice', 'Spam');
  expect(services.evict).toHaveBeenCalledTimes(1);
});

test('tells a user that they were removed from their seat, and nobody else', () => {
  happen('SEAT_KICK', { userId: 'ravi', seatIndex: 3 });
  happen('SEAT_KICK', { userId: 'me', roomClosed: true });
  expect(services.showToast).not.toHaveBeenCalled();
  happen('SEAT_KICK', { userId: 'me', seatIndex: 3 });
  expect(services.showToast).toHaveBeenCalledTimes(1);
});

test('plays the entrance of others with a ride or a court rank, but not twice, and not for blocked users', () => {
  useRoomStore.setState({ room: { blockedIds: ['ravi'] } as never });
  const rideAsset = { format: 'vap' };
  happen('ROOM_ENTRANCE', { userId: 'ravi', rideAsset });
  happen('ROOM_ENTRANCE', { userId: 'me', rideAsset });
  // A still picture is no ride.
  happen('ROOM_ENTRANCE', { userId: 'meera', rideAsset: { format: 'webp' } });
  for (let i = 0; i < 2; i += 1)
    happen('ROOM_ENTRANCE', { userId: 'asha', isAnonymous: true, userName: 'Asha', rideAsset });
  happen('ROOM_ENTRANCE', { userId: 'dev', rideAsset: { format: 'webp', animated: true } });
  happen('ROOM_ENTRANCE', { userId: 'gia', rideAsset: null, isCourtEntrance: true });
  const [first, second, third] = services.playEffect.mock.calls.map(([effect]) => effect);
  expect(services.playEffect).toHaveBeenCalledTimes(3);
  expect(first.ride.username).toBe('Anonymous');
  expect(second.asset.format).toBe('webp');
  expect(isCourtEntrance(third)).toBe(true);
});

test('forwards each event to the games once, after the room has handled it', async () => {
  const heard: string[] = [];
  const stops = [
    onTableGameEvent(({ type }) => heard.push(`table ${type}`)),
    onLudoState(({ _id }) => heard.push(`ludo ${_id}`)),
    onGameResult(() => heard.push(`result after ${texts().length} line`)),
    onGameMatchEvent(({ type }) => heard.push(`match ${type}`)),
  ];
  happen('LUDO_MATCH_FINISHED', { matchId: 'm', rewards: { a: 100, b: 50 } }, { id: '1' });
  happen('LUDO_STATE', { match: { _id: 'm' } }, { id: '2' });
  happen('SPY_TURN', {}, { id: '3' });
  happen('MATCHING_FOUND', {}, { id: '4', roomId: 'room-2' });
  happen('SEAT_DELTA', {}, { id: '5' });
  expect(heard).toEqual([]);
  await Promise.resolve();
  expect(heard).toEqual([
    'result after 1 line',
    'table LUDO_MATCH_FINISHED',
    'ludo m',
    'table LUDO_STATE',
    'table SPY_TURN',
    'match MATCHING_FOUND',
  ]);
  expect(texts()).toEqual(['🎲 LUDO match finished! (Pot: 150 Gold)']);
  for (const stop of stops) stop();
});

test("shows the players in a table's invitation, and closes it when the match is over", () => {
  const card = () => store().chatMessages.find(({ isTableInvite }) => isTableInvite)?.tableCard;
  happen('ROOM_CHAT_SYSTEM_MESSAGE', {
    id: 't',
    isTableInvite: true,
    tableCard: { matchId: 'm1', players: [1], playerCount: 1 },
  });
  happen('ROOM_GAMES_DELTA', { action: 'remove', game: { matchId: 'm2' } });
  happen('ROOM_GAMES_DELTA', { action: 'update', game: { matchId: 'm1', players: [1, 2] } });
  expect(card()).toMatchObject({ players: [1, 2], playerCount: 2, isOver: false });
  happen('ROOM_GAMES_DELTA', { action: 'remove', game: { matchId: 'm1' } });
  expect(card()).toMatchObject({ isOver: true });
});

test('shows no seat invitation from a blocked user, and at most three a minute from anybody else', () => {
  useRoomStore.setState({ room: { blockedIds: ['ravi'] } as never });
  const isShown = (hostUserId: string) => {
    happen('SEAT_INVITATION_RECEIVED', { targetUserId: 'me', hostUserId, hostName: hostUserId });
    const { seatInvitation, setSeatInvitation } = store();
    setSeatInvitation(null);
    return seatInvitation !== null;
  };
  expect(['ravi', 'tara', 'tara', 'tara', 'tara', 'meera'].map(isShown)).toEqual([
    false,
    true,
    true,
    true,
    false,
    true,
  ]);
});
