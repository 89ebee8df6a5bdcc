import type { InboxItem } from '@/shared/wire/chat';
import { activityLabel, findRows, rowName, rowsOf, unreadLabel } from './inbox-rules';

const now = new Date(2026, 4, 20, 0, 1).getTime();
beforeAll(() => jest.useFakeTimers({ now }));
const before = (minutes: number) => new Date(now - minutes * 60_000).toISOString();

test.each([
  [before(2), 'Yesterday'],
  [before(6 * 1440), 'Thu'],
  [before(6 * 1440 + 23 * 60), 'Wed'],
  [before(7 * 1440), 'May 13'],
  [null, ''],
])('formats the activity at %s as %s', (updatedAt, text) => {
  expect(activityLabel(updatedAt, now)).toBe(text);
});

const partner = { userId: 'u', displayName: null, username: 'ravi_v', avatarUrl: null };
const group = { name: 'Night Owls', avatarUrl: null, memberCount: 3 };
const rows = [
  { kind: 'dm', partner, group: null },
  { kind: 'group', partner: null, group },
  { kind: 'clan', partner: null, group: null },
] as InboxItem[];

test('names a row after its partner or group', () => {
  expect(rows.map(rowName)).toEqual(['ravi_v', 'Night Owls', 'Group']);
});

test('finds rows by a part of their name', () => {
  expect(findRows(rows, 'OWL')).toEqual([rows[1]]);
  // The default name of a group without a name is not searched.
  expect(findRows(rows, 'group')).toEqual([]);
  expect(findRows(rows, '  ')).toBe(rows);
});

test('shows a chat only once if it moved to another page while loading', () => {
  const page = (...keys: string[]) => ({ items: keys.map((chatKey) => ({ chatKey })), nextCursor: null });
  const joined = rowsOf([page('a', 'b', 'c'), page('c', 'd')] as never);
  expect(joined.map(({ chatKey }) => chatKey)).toEqual(['a', 'b', 'c', 'd']);
});

test('shortens high counts of unread messages', () => {
  expect([1, 99, 100].map(unreadLabel)).toEqual(['1', '99', '99+']);
});
