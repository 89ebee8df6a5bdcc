/*
 * Exercises the effects queue and the stored settings through their Zustand stores. Effects enter
 * with `enqueue`, `startNext` moves them into a lane and `finish` frees it; the tests then compare
 * ids and count `onDone` calls, which tell a dropped effect from an ignored duplicate. The stores
 * are state shared by the whole module, so they are reset before each test. The settings are read
 * from storage once, when their module loads, so reading them is tested on a fresh copy of it.
 */
import { useAppActiveStore } from '@/lib/app-activity';
import { storage } from '@/lib/mmkv';
import { useRoomStore } from '@/store/room.store';
import { type EffectItem, type EffectsPrefs, useEffectsPrefs, useEffectsStore } from './effects.store';

/**
 * Reads the state anew on each call, because an earlier result of `getState` would not show later
 * updates.
 */
const store = () => useEffectsStore.getState();
const waiting = () => store().queue.map((item) => item.id);
/**
 * The full-screen lane comes first, the small one second. An idle lane gives undefined.
 */
const playing = () => [store().currentFullScreen?.id, store().currentSmall?.id];

const item = (id: string, kind: EffectItem['kind'], more: Partial<EffectItem> = {}): EffectItem => ({
  id,
  kind,
  seq: null,
  asset: null,
  durationMs: null,
  onDone: jest.fn(),
  ...more,
});
/**
 * With no asset or video, the category alone picks the lane: 'basic' is small, while 'luxury',
 * 'broadcast' and 'customization' are full-screen.
 */
const gift = (id: string, category = 'basic', more: Partial<EffectItem> = {}) =>
  item(id, 'gift', {
    gift: {
      id,
      giftName: 'Rose',
      senderName: 'Asha',
      receiverName: 'Ravi',
      quantity: 1,
      coinsSpent: 10,
      category,
    },
    ...more,
  });
const ride = (id: string, username: string) =>
  item(id, 'ride', { ride: { username, avatarUrl: null, avatarFrame: null, isAnonymous: false } });

const add = (...items: EffectItem[]) => {
  for (const one of items) store().enqueue(one);
};

const ALL_ON: EffectsPrefs = {
  giftEffects: true,
  vehicleEffects: true,
  rocketEffects: true,
  giftSounds: true,
};

// `clear` must come before `setRoomId`, which returns early for an unchanged room and would then
// keep the queue and the known sequence numbers of the previous test.
beforeEach(() => {
  useEffectsPrefs.setState(ALL_ON);
  store().clear();
  store().setRoomId('room-1');
});

test('sorts effects with a sequence number, and appends the others', () => {
  add(item('5', 'rocket', { seq: 5 }), item('3', 'rocket', { seq: 3 }), item('none', 'rocket'));
  // The first larger number in 3, 5, 'none' is 5, so 4 goes in front of it.
  add(item('4', 'rocket', { seq: 4 }));
  expect(waiting()).toEqual(['3', '4', '5', 'none']);
});

test('ignores a repeated announcement until another room is entered', () => {
  const repeat = gift('b', 'luxury', { seq: 812 });
  add(gift('a', 'luxury', { seq: 812 }), repeat);
  expect(waiting()).toEqual(['a']);
  // Skipping a duplicate isn't the end of an effect: the first announcement still has its own
  // callback to come.
  expect(repeat.onDone).not.toHaveBeenCalled();

  // Entering the same room again changes nothing, while 'room-2' empties the queue and forgets
  // 812.
  store().setRoomId('room-1');
  expect(waiting()).toEqual(['a']);
  store().setRoomId('room-2');
  add(repeat);
  expect(waiting()).toEqual(['b']);
});

test('plays one full-screen and one small effect at the same time', () => {
  add(ride('ride', 'Asha'), item('rocket', 'rocket'), gift('small'), gift('large', 'luxury'));
  store().startNext();
  // Both lanes are taken by now, so the second call must not replace what is playing.
  store().startNext();
  expect(playing()).toEqual(['ride', 'small']);
  expect(store().current?.id).toBe('ride');

  store().finish('ride');
  expect(store().current?.id).toBe('small');
  store().startNext();
  expect(playing()).toEqual(['rocket', 'small']);
  expect(waiting()).toEqual(['large']);
});

test('reports the end of an effect once, after freeing its lane', () => {
  // The check runs inside the callback. If `finish` called back before updating the state, 'first'
  // would still be in its lane and the check would throw.
  const first = gift('first', 'luxury', { onDone: jest.fn(() => expect(playing()[0]).toBeUndefined()) });
  add(first);
  store().startNext();
  store().finish('first');
  store().finish('first');
  store().finish('unknown');
  expect(first.onDone).toHaveBeenCalledTimes(1);
});

test('lets only one gift wait for a busy lane, but any number of other effects', () => {
  add(gift('playing', 'luxury'));
  store().startNext();
  // Its category differs from that of 'first', but both need the same busy lane, so this one is
  // dropped.
  const second = gift('second', 'broadcast');
  add(gift('first', 'customization'), second, ride('ride', 'Asha'), item('crown', 'crown'));
  // No small gift is playing, so any number of them may wait.
  add(gift('small 1'), gift('small 2'));
  expect(waiting()).toEqual(['first', 'ride', 'crown', 'small 1', 'small 2']);
  expect(second.onDone).toHaveBeenCalledTimes(1);
});

test('plays the entrance of a user once, even if it is announced again', () => {
  // Asha is announced again while her ride plays, Ravi while his still waits. Both places have to
  // be searched.
  const [ashaAgain, raviAgain] = [ride('asha again', 'Asha'), ride('ravi again', 'Ravi')];
  add(ride('asha', 'Asha'));
  store().startNext();
  add(ashaAgain, ride('ravi', 'Ravi'), raviAgain, ride('x', ''), ride('y', ''));
  // Without a name, it is unknown whether two entrances belong to the same user.
  expect(waiting()).toEqual(['ravi', 'x', 'y']);
  expect(ashaAgain.onDone).toHaveBeenCalledTimes(1);
  expect(raviAgain.onDone).toHaveBeenCalledTimes(1);
});

test('drops the oldest gift from a long queue, but no rockets', () => {
  // 'oldest' and 29 rockets fill the queue to its limit of 30. 'newer' makes 31, so one gift has
  // to go.
  const rockets = Array.from({ length: 29 }, (_, i) => item(`rocket ${i}`, 'rocket'));
  const [oldest, newer] = [gift('oldest'), gift('newer')];
  add(oldest, ...rockets, newer);
  expect(waiting()).toHaveLength(30);
  expect(waiting()).not.toContain('oldest');
  expect(oldest.onDone).toHaveBeenCalledTimes(1);
  // Once no gifts are left to drop, the queue grows beyond its limit.
  add(item('late', 'rocket'), item('later', 'rocket'));
  // 'late' made 31 and pushed out 'newer'. 'later' makes 31 again, but now only rockets are left.
  expect(waiting()).toHaveLength(31);
  expect(newer.onDone).toHaveBeenCalledTimes(1);
});

test('keeps an effect that is added in reaction to a dropped one', () => {
  const rockets = Array.from({ length: 29 }, (_, i) => item(`rocket ${i}`, 'rocket'));
  // 'last' is the 31st item and pushes out 'oldest', whose callback adds 'follow-up'. The
  // shortened queue must be saved before that callback runs, or saving it would overwrite the
  // addition.
  add(gift('oldest', 'basic', { onDone: () => add(item('follow-up', 'crown')) }), ...rockets, gift('last'));
  expect(waiting()).toContain('follow-up');
});

test.each([
  ['giftEffects', ['gift', 'crown']],
  ['vehicleEffects', ['ride']],
  ['rocketEffects', ['rocket']],
  ['giftSounds', []],
] as const)('switching off %s drops these effects for good: %s', (name, kinds) => {
  useEffectsPrefs.getState().setPref(name, false);
  // The index serves as sequence number, from 0 to 3. Zero is a valid number; only null means that
  // there is none.
  const all = (['gift', 'crown', 'ride', 'rocket'] as const).map((kind, seq) => item(kind, kind, { seq }));
  add(...all);
  const dropped = all.filter(({ onDone }) => (onDone as jest.Mock).mock.calls.length === 1);
  expect(dropped.map(({ kind }) => kind).sort()).toEqual([...kinds].sort());
  expect(waiting()).toHaveLength(4 - kinds.length);

  // The sequence numbers are known, so switching effects on again must not bring them back.
  useEffectsPrefs.setState(ALL_ON);
  // Repeats both the dropped and the queued effects. With giftEffects off, two were queued before,
  // and two must remain.
  add(...all);
  expect(waiting()).toHaveLength(4 - kinds.length);
});

test.each([
  ['the room is minimised', (isAway: boolean) => useRoomStore.setState({ isMinimized: isAway })],
  ['the application is in the background', (isAway) => useAppActiveStore.setState({ active: !isAway })],
])('only rockets wait while %s', (_, setAway) => {
  setAway(true);
  const missed = gift('gift', 'luxury');
  add(missed, ride('ride', 'Asha'), item('crown', 'crown'), item('rocket', 'rocket'));
  // Comes before the checks, because `beforeEach` doesn't reset these two stores and a failing
  // check would leave later tests away from the room.
  setAway(false);
  expect(waiting()).toEqual(['rocket']);
  expect(missed.onDone).toHaveBeenCalledTimes(1);
});

test('drops only waiting gifts when memory is low', () => {
  const large = gift('large', 'luxury');
  // Occupies the small lane only. 'large' then waits in the queue, where `trimMemory` finds it,
  // while the playing gift is left alone.
  add(gift('playing'));
  store().startNext();
  add(item('crown', 'crown'), large);
  store().trimMemory();
  expect(playing()).toEqual([undefined, 'playing']);
  expect(waiting()).toEqual(['crown']);
  expect(large.onDone).toHaveBeenCalledTimes(1);
});

test('discards all effects without calling back when the user leaves the room', () => {
  const items = [gift('playing'), item('waiting', 'rocket')];
  add(items[0]!);
  store().startNext();
  add(items[1]!);
  // Sets the flag first, so that finding it false below proves that `clear` resets it.
  store().markOwnRidePlayed();
  store().clear();
  expect(store()).toMatchObject({
    currentRoomId: null,
    queue: [],
    current: null,
    hasPlayedRideForRoom: false,
  });
  for (const { onDone } of items) expect(onDone).not.toHaveBeenCalled();
});

// Only a stored `false` switches an effect off. Missing values, 0, null and unreadable JSON all
// leave it on.
test.each([
  [undefined, ALL_ON],
  ['{"giftEffects":false}', { ...ALL_ON, giftEffects: false }],
  ['{"giftSounds":0,"rocketEffects":null}', ALL_ON],
  ['{oops', ALL_ON],
])('reads settings stored as %s', (stored, expected) => {
  if (stored) storage.set('room.effectsPrefs.v1', stored);
  else storage.remove('room.effectsPrefs.v1');
  jest.isolateModules(() => {
    // The fresh module must read the same storage object that was just written to, not one created
    // anew with it.
    jest.doMock('@/lib/mmkv', () => ({ storage }));
    const fresh: typeof import('./effects-prefs.store') = require('./effects-prefs.store');
    expect(fresh.useEffectsPrefs.getState()).toMatchObject(expected);
  });
});

test('stores a changed setting', () => {
  // One setting changes, but all four are written, since the stored object is replaced as a whole.
  useEffectsPrefs.getState().setPref('rocketEffects', false);
  expect(JSON.parse(storage.getString('room.effectsPrefs.v1') ?? '')).toEqual({
    ...ALL_ON,
    rocketEffects: false,
  });
});
