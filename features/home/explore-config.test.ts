/*
 * Checks the order of the user's rooms and the count of occupants, with rooms built from an id and
 * the few fields that matter.
 */
import type { RoomListItem } from '@/shared/wire/room';
import { getOccupantsCount, sortMineRooms } from './explore-config';

const room = (_id: string, extras: Partial<RoomListItem> = {}): RoomListItem => ({
  _id,
  roomName: _id,
  maxSeats: 8,
  ...extras,
});
const at = (time: string) => `2025-03-14T${time}:00Z`;

test('sorts rooms by occupants, then by last visit, and keeps the order of the rest', () => {
  const rooms = [
    room('A', { totalOccupants: 0, lastEnteredAt: at('10:00') }),
    room('B', { totalOccupants: 3 }),
    room('C', { totalOccupants: 3, lastEnteredAt: at('09:00') }),
    room('D', { totalOccupants: 5 }),
    room('E', { totalOccupants: 0, lastEnteredAt: 'no date' }),
    room('F', { lastEnteredAt: Date.parse(at('11:00')) }),
    room('G'),
  ];
  // C beats B because a missing visit counts as 0. E's unreadable date and G's missing one are 0
  // as well, so these two keep their given order.
  expect(sortMineRooms(rooms).map(({ _id }) => _id)).toEqual(['D', 'C', 'B', 'F', 'A', 'E', 'G']);
  // The sort must work on a copy and leave the caller's array as it was.
  expect(rooms[0]?._id).toBe('A');
});

test("prefers the server's count of occupants to the number of taken seats", () => {
  const seatsArray = [{ userId: 'a' }, { userId: null }, null, { userId: 'b' }] as RoomListItem['seatsArray'];
  // A count of 0 is a real answer and must not fall back to the two taken seats.
  expect(getOccupantsCount(room('A', { totalOccupants: 0, seatsArray }))).toBe(0);
  expect(getOccupantsCount(room('A', { seatsArray }))).toBe(2);
  expect(getOccupantsCount(null)).toBe(0);
});
