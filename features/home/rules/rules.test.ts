/*
 * Checks the pure rules of the home screen: the region to explore, rooms without repeats, friends
 * in rooms, names for friends and when rewards open. The small builders below make rooms and
 * friends with just the fields that the rules read. Nothing here touches a server or the phone's
 * storage, because the daily opening gets its store and the time as arguments.
 */
import type { Friend } from '@/features/friends/api';
import type { RoomListItem } from '@/shared/wire/room';
import { roomsOfPages, suggestedRegion } from './explore-list';
import { friendName, friendsOnMic, mineRows } from './mine-list';
import { claimDailyOpening, type OwnRecord, shouldShowWelcomeReward } from './rewards';

/**
 * The default owner matches neither friend. Each further argument is a seat, and null makes a seat
 * without a user.
 */
const room = (_id: string, ownerId = 'nobody', ...seated: (string | null)[]): RoomListItem => ({
  _id,
  roomName: _id,
  maxSeats: 8,
  ownerId,
  seatsArray: seated.map((userId) => ({ userId })),
});
const friends: Friend[] = [{ userId: 'fay' }, { userId: 'gus' }];
const ids = (rooms: RoomListItem[]) => rooms.map(({ _id }) => _id);

// A lower-case country still counts, and an empty region is as unknown as null, even when the
// country is India.
test.each<[string | null, string | null, string | null]>([
  ['IN', null, 'IN'],
  ['PK', 'in', 'IN'],
  ['PK', 'PK', 'ALL'],
  [null, 'IN', null],
  ['', 'IN', null],
])('region %s and country %s choose %s', (myRegion, country, region) => {
  expect(suggestedRegion(myRegion, country)).toBe(region);
});

test('lists a room only once when it is on two pages', () => {
  const pages = [
    { rooms: [room('a'), room('b')], nextCursor: '2' },
    { rooms: [room('b'), room('c')], nextCursor: null },
  ];
  expect(ids(roomsOfPages({ pages, pageParams: [null, '2'] }))).toEqual(['a', 'b', 'c']);
});

test('finds each friend once, in the first room that they own or have a seat in', () => {
  // Fay owns c and gus sits there, so both are struck off before d is read. The owner is read
  // before the seats, which puts fay first.
  const rooms = [room('empty'), room('c', 'fay', 'gus', null), room('d', 'x', 'fay', 'gus')];
  const found = friendsOnMic(friends, rooms).map(({ friend, room: { _id } }) => `${friend.userId} in ${_id}`);
  expect(found).toEqual(['fay in c', 'gus in c']);
});

test('lists followed rooms and rooms with friends, each once', () => {
  const explored = [
    room('b', 'fay'),
    room('c', 'fay'),
    room('d', 'x', 'gus'),
    room('e', 'x', 'y'),
    room('c', 'fay'),
  ];
  // Room b is both followed and explored, and c is explored twice. Sorting the ids keeps the order
  // of the rows out of this test.
  expect(ids(mineRows([room('a'), room('b')], explored, friends)).sort()).toEqual(['a', 'b', 'c', 'd']);
});

test.each([
  [{ displayName: '', nickname: 'gus@mail.example' }, 'Friend'],
  [{ displayName: '   ' }, 'Friend'],
  [{ displayName: ' star ' }, 'star'],
  [{ nickname: 'Gus' }, 'Gus'],
])('the friend %j is called %s', (friend, name) => expect(friendName(friend)).toBe(name));

test.each<[OwnRecord | undefined, boolean]>([
  [{ userId: 'a', onboardedAt: '2025-03-14', welcomeModalShown: false }, true],
  [{ userId: 'a', onboardedAt: '2025-03-14' }, false],
  [{ userId: 'a', welcomeModalShown: false }, false],
  [undefined, false],
])('whether %j gets the welcome reward: %s', (user, isShown) =>
  expect(shouldShowWelcomeReward(user)).toBe(isShown),
);

test('opens the daily rewards once a day, with days that end at midnight in India', () => {
  const kept = new Map<string, string>();
  const store = {
    getString: (key: string) => kept.get(key),
    set: (key: string, value: string) => void kept.set(key, value),
  };
  const opens = (time: string) => claimDailyOpening(store, Date.parse(`2025-03-${time}+05:30`));
  // The last two times are 18:29 and 18:31 UTC on the same 14 March, so days counted in UTC would
  // not open the rewards again.
  expect([opens('14T00:01'), opens('14T23:59'), opens('15T00:01')]).toEqual([true, false, true]);
  expect(kept.get('daily_rewards_last_opened_2025-03-14')).toBe('true');
});

test('does not open the daily rewards if the storage is full', () => {
  const store = {
    getString: () => undefined,
    // The day cannot be recorded, so opening now would mean opening again at each later check.
    set: () => {
      throw new Error('full');
    },
  };
  expect(claimDailyOpening(store, Date.parse('2025-03-20'))).toBe(false);
});
