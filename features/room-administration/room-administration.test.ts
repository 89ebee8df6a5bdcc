import { setRoomAdmin } from '@/features/rooms/api';
import { ApiError } from '@/lib/api/error';
import { queryClient } from '@/lib/query-client';
import type { RoomSnapshot } from '@/shared/wire/room';
import type { ModerationLogEntry } from '@/shared/wire/room-administration';
import { useRoomStore } from '@/store/room.store';
import { levelFigures } from './info/level-figures';
import { changeLook } from './looks/change-look';
import { chatsOf } from './messages/chat-tabs';
import { adminLimitOf } from './parts/admin-limit';
import { changeAdmin } from './people/change-admin';
import { friendsToInvite } from './people/friends-to-invite';
import { formatModerationLogText } from './people/moderation-log-text';

jest.mock('expo-video', () => ({}));
jest.mock('@/features/rooms/api', () => ({ setRoomAdmin: jest.fn() }));

// Cached queries would keep the test process running.
afterAll(() => queryClient.clear());

test.each<[Partial<ModerationLogEntry>, string]>([
  [{ action: 'seat_mute', seatIndex: 0 }, 'Someone muted the owner seat'],
  [{ action: 'seat_mute', actorName: 'Asha', targetName: 'Ravi' }, 'Asha muted Ravi'],
  [
    { action: 'timed_mute', actorName: 'Asha', targetName: 'Ravi', seatIndex: 3, durationMinutes: 10 },
    'Asha muted Ravi on seat 4 for 10 min',
  ],
  [{ action: 'kick_seat', actorRole: 'platform_staff' }, 'Someone (staff) removed a member from a seat'],
  [{ action: 'danced', actorName: 'Asha' }, 'Asha did danced'],
])('describes log entry %#', (entry, text) => {
  expect(formatModerationLogText(entry as ModerationLogEntry)).toBe(text);
});

test("limits the number of admins by the room's level", () => {
  const rooms: Partial<RoomSnapshot>[] = [{}, { level: 0 }, { level: 3 }, { level: 3, adminSlots: 9 }];
  const limits = () => rooms.map((room) => adminLimitOf({ ...room, _id: 'r1' }));
  expect(limits()).toEqual([3, 3, 5, 9]);
  // Gifts have raised the level since.
  const roomLevelStats = {
    roomId: 'r1',
    level: 8,
    adminSlots: 10,
    lifetimeGiftedValue: 0,
    nextThreshold: null,
  };
  useRoomStore.setState({ roomLevelStats });
  expect(limits()).toEqual([10, 10, 10, 10]);
  useRoomStore.setState({ roomLevelStats: { ...roomLevelStats, roomId: 'r2' } });
  expect(limits()).toEqual([3, 3, 5, 9]);
});

const held = () => useRoomStore.getState().room;

function enter(roomId: string) {
  useRoomStore.getState().setActiveRoom({ activeRoomId: roomId, roomName: 'Room' });
  const room = { _id: roomId, ownerId: 'o', theme: 'holi', seatsArray: [], maxSeats: 9 };
  useRoomStore.getState().setRoom(room as unknown as RoomSnapshot);
}

test('shows a new look unless the room, or its look, has changed meanwhile', async () => {
  const changeTo = (theme: string, meanwhile = () => {}) =>
    changeLook(
      'r1',
      async () => meanwhile(),
      () => ({ theme, backgroundUrl: `/${theme}` }),
    );
  enter('r1');
  await changeTo('diwali');
  expect(held()).toMatchObject({ theme: 'diwali', backgroundUrl: '/diwali' });
  await changeTo('rose', () =>
    useRoomStore
      .getState()
      .applyRoomEvent(
        { type: 'ROOM_THEME_UPDATED', roomId: 'r1', payload: { themeKey: 'gold', themeVersion: 9 } },
        'o',
      ),
  );
  expect(held()?.theme).toBe('gold');
  await changeTo('rose', () => enter('r2'));
  expect(held()).toMatchObject({ _id: 'r2', theme: 'holi' });
});

test('puts friends who can come at once on top, and finds friends by username or display name', () => {
  const friends = [
    { userId: 'a', username: 'anil', status: 'offline' },
    { userId: 'b', username: 'bina', displayName: 'Nila', status: 'online' },
    { userId: 'c', username: 'chand', status: 'in-room' },
    { userId: 'd', username: 'dev', status: 'online' },
  ];
  const found = (search: string) => friendsToInvite(friends, search).map(({ userId }) => userId);
  expect(found('')).toEqual(['b', 'd', 'c', 'a']);
  expect(found(' NIL ')).toEqual(['b', 'a']);
});

test('uses the newest numbers for the level card, even if there is no next level', () => {
  const info = { level: 19, lifetimeGiftedValue: 900, nextThreshold: 1000 };
  expect(levelFigures(info, null)).toMatchObject({ percent: 90, remaining: 100, adminSlots: 21 });
  const live = { roomId: 'r1', level: 20, lifetimeGiftedValue: 1200, nextThreshold: null, adminSlots: 22 };
  expect(levelFigures(info, live)).toMatchObject({
    level: 20,
    percent: 100,
    remaining: 0,
    nextThreshold: null,
  });
});

test('finds the partner of a chat under any name that servers use for the id', () => {
  const rows = [{ partnerId: 'a' }, { partner: { _id: 'b' } }, { partner: {} }];
  const { friends } = chatsOf({ directMessages: rows as never }, undefined);
  expect(friends.map(({ target }) => target?.targetId)).toEqual(['a', 'b', undefined]);
});

test('undoes a refused appointment, and keeps admins who were appointed meanwhile', async () => {
  const room = {
    _id: 'r1',
    ownerId: 'o',
    admins: ['a'],
    seatsArray: [],
    maxSeats: 9,
  } as unknown as RoomSnapshot;
  const admins = () => useRoomStore.getState().room?.admins;
  useRoomStore.getState().setActiveRoom({ activeRoomId: 'r1', roomName: 'Room', photoUrl: null } as never);
  useRoomStore.getState().setRoom(room);
  jest.mocked(setRoomAdmin).mockImplementation(async () => {
    expect(admins()).toEqual(['a', 'b']);
    useRoomStore.getState().patchRoom({ admins: ['a', 'b', 'c'] });
    throw new ApiError('no', 403);
  });
  expect(await changeAdmin(room, 'b', true)).toBe(false);
  expect(admins()).toEqual(['a', 'c']);
});
