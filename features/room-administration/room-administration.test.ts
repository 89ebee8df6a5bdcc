import { setRoomAdmin } from '@/features/rooms/api';
import type { RoomSnapshot } from '@/shared/wire/room';
import type { ModerationLogEntry } from '@/shared/wire/room-administration';
import { useRoomStore } from '@/store/room.store';
import { adminLimitOf } from './admin-limit';
import { formatModerationLogText } from './moderation-log-text';
import { changeAdmin } from './people/change-admin';

jest.mock('@/features/rooms/api', () => ({ setRoomAdmin: jest.fn() }));

test.each<[Partial<ModerationLogEntry>, string]>([
  [{ action: 'seat_mute', seatIndex: 0 }, 'Someone muted the owner seat'],
  [{ action: 'seat_mute', actorName: 'Asha', targetName: 'Ravi' }, 'Asha muted Ravi'],
  [
    { action: 'timed_mute', actorName: 'Asha', targetName: 'Ravi', seatIndex: 3, durationMinutes: 10 },
    'Asha muted Ravi on seat 3 for 10 min',
  ],
  [{ action: 'kick_seat', actorRole: 'platform_staff' }, 'Someone (staff) removed a member from a seat'],
  [{ action: 'danced', actorName: 'Asha' }, 'Asha did danced'],
])('a log entry reads %#', (entry, text) => {
  expect(formatModerationLogText(entry as ModerationLogEntry)).toBe(text);
});

test('how many admins a room may have', () => {
  const limits = [{}, { level: 0 }, { level: 3 }, { level: 3, adminSlots: 9 }].map(adminLimitOf);
  expect(limits).toEqual([3, 3, 5, 9]);
});

test('a refused admin is taken back alone: what changed meanwhile stays', async () => {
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
    throw new Error('no');
  });
  expect(await changeAdmin(room, 'b', true)).toBe(false);
  expect(admins()).toEqual(['a', 'c']);
});
