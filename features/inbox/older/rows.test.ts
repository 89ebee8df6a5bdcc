import type { Friend } from '@/features/friends/api';
import type { GroupChatSummary, LegacyInbox } from '@/shared/wire/chat';
import { previewOf } from './older-inbox-row';
import { rowsOfSegment, type Segment, unreadCounts } from './rows';

const entry = (partnerId: string, displayName: string | null, unreadCount: number) =>
  ({ partnerId, partner: { displayName }, unreadCount, lastMessage: { createdAt: '2026-03-01' } }) as never;
const group = (fields: Partial<GroupChatSummary>) => ({ _id: 'g', name: 'Chai Gang', ...fields }) as never;

const sources = {
  inbox: {
    directMessages: [entry('ravi', 'Ravi', 2), entry('x', null, 0)],
    messageRequests: [entry('y', null, 5)],
  } as LegacyInbox,
  groups: [group({ members: [], memberCount: 0 }), group({ _id: 'h', members: ['a', 'b'], unreadCount: 1 })],
  friends: [{ userId: 'ravi', status: 'online' }] as Friend[],
};

test.each<[Segment, string, object[]]>([
  ['dm', '', [{ title: 'Ravi', isOnline: true, updatedAt: '2026-03-01' }, { title: 'Tavrio User' }]],
  ['dm', '  ', [{ title: 'Ravi' }, { title: 'Tavrio User', isOnline: false }]],
  ['dm', 'rAv', [{ key: 'dm:ravi' }]],
  ['unknown', '', [{ title: 'New User', isRequest: true }]],
  [
    'groups',
    'chai',
    [
      // The user is a member, even if the server lists nobody.
      { memberCount: 1, unreadCount: 0 },
      { memberCount: 2, unreadCount: 1 },
    ],
  ],
  ['groups', 'tea', []],
])('lists "%s" with the search text "%s"', (segment, search, expected) => {
  const rows = rowsOfSegment(segment, search, sources);
  expect(rows).toHaveLength(expected.length);
  expect(rows).toMatchObject(expected);
});

test('counts the unread messages of each list, and none before it has loaded', () => {
  expect(unreadCounts(sources)).toEqual({ dm: 2, unknown: 5, groups: 1 });
  expect(unreadCounts({})).toEqual({ dm: 0, unknown: 0, groups: 0 });
});

test('shows the text of a message whose type is unknown, even if all objects have a field of that name', () => {
  const lastMessage = { type: 'constructor', content: 'Hello' } as never;
  expect(previewOf({ lastMessage })).toEqual({ text: 'Hello' });
});
