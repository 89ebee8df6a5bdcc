/*
 * Checks how messages, mutes, answered requests and read marks change the cached inbox, using a
 * real query client and a fake backend. Most tests put pages into the cache with `hold`, call a
 * function of `inbox-pages`, and compare the result through `shown`, which writes a row as its
 * peer or group and its unread count. Two tests use an observer and a response that they hold
 * back, to let a change happen in the middle of a load. The cache is shared through one variable
 * and replaced before each test, so no pages carry over.
 */
import { InfiniteQueryObserver, QueryClient } from '@tanstack/react-query';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { accessToken, fakeBackend } from '@/scripts/jest/backend';
import { until } from '@/scripts/jest/waiting';
import type { InboxFolder, InboxItem } from '@/shared/wire/chat';
import { useAuthStore } from '@/store/auth.store';
import { useChatStore } from './chat.store';
import { dmChatKey, dmKey, groupKey } from './chat-keys';
import {
  acceptInboxChat,
  type InboxMessageSummary,
  inboxChatMute,
  isInboxChatMuted,
  markChatReadAndClearBadges,
  patchInboxPages,
  removeInboxChat,
  renewIfStillRequested,
} from './inbox-pages';
import { inboxPagesQuery, inboxQuery } from './lists';
import { rememberMute } from './muting';

let cache: QueryClient;

beforeEach(async () => {
  fakeBackend({});
  // Corrections that wait for a running load are dropped if the user id has changed by then, so
  // the tests need one steady session. Messages with the sender "asha" are the user's own.
  const session = { userId: 'asha', accessToken: accessToken(), refreshToken: 'refresh' };
  await useAuthStore.getState().setSession(session);
  // With an infinite `gcTime` the library starts no removal timer for queries that nobody
  // observes, which is the case for most pages here.
  cache = new QueryClient({ defaultOptions: { queries: { gcTime: Number.POSITIVE_INFINITY } } });
});

/**
 * A read, unpinned, ordinary direct chat. Its `chatKey` is built as in `from`, which is how a
 * message finds its row.
 */
const row = (peer: string, fields: Partial<InboxItem> = {}): InboxItem => ({
  id: `row-${peer}`,
  chatKey: dmChatKey(peer),
  kind: 'dm',
  peerUserId: peer,
  groupId: null,
  partner: { userId: peer, displayName: peer, avatarUrl: null },
  group: null,
  lastMessage: null,
  unreadCount: 0,
  pinned: false,
  muted: false,
  folder: 'main',
  blocked: false,
  blockedByMe: false,
  blockedMe: false,
  updatedAt: null,
  ...fields,
});

/** Puts pages of a folder into the cache. */
const hold = (folder: InboxFolder, ...pages: InboxItem[][]) =>
  cache.setQueryData(inboxPagesQuery(folder).queryKey, {
    pages: pages.map((items, i) => ({ items, nextCursor: pages[i + 1] ? String(i + 1) : null })),
    pageParams: pages.map((_, i) => String(i)),
  });
/** The peers or groups of a folder, by page, with their unread counts. */
const shown = (folder: InboxFolder) =>
  cache
    .getQueryData(inboxPagesQuery(folder).queryKey)
    ?.pages.map(({ items }) =>
      items.map((item) => `${item.peerUserId ?? item.groupId} ${item.unreadCount}`.replace(' 0', '')),
    );

/**
 * The default `messageId` is the same for every call. A second message in one chat needs its own
 * id, or it is taken for a repeat and not counted.
 */
const from = (peer: string, fields: Partial<InboxMessageSummary> = {}): InboxMessageSummary => ({
  chatKey: dmChatKey(peer),
  kind: 'dm',
  peerUserId: peer,
  peerName: peer,
  preview: 'Hello',
  type: 'text',
  messageId: 'm1',
  senderId: peer,
  createdAt: '2026-03-01T10:00:00.000Z',
  fromMeOrViewing: false,
  folder: 'main',
  ...fields,
});

test('a folder that is due for a reload stays so when a message arrives', async () => {
  const { queryKey } = inboxPagesQuery('main');
  hold('main', [row('ravi', { unreadCount: 3 })]);
  // Nothing observes the query, so this only marks it as due and loads nothing.
  await cache.invalidateQueries({ queryKey });
  // Writing to the cache clears the mark, and `changePages` has to set it again. Meera's new row
  // has a name, so no renewal is requested that would set the mark for another reason.
  patchInboxPages(cache, from('meera'));
  expect(cache.getQueryState(queryKey)?.isInvalidated).toBe(true);
});

describe('a message', () => {
  const pinned = { pinned: true };

  // The columns are the title, the held pages, the message and the expected pages. In the first
  // case Zoya's row leaves the second page, its count goes from 2 to 3, and it lands at index 1,
  // after the one pinned row. The emptied page stays, because pages must keep matching their
  // cursors.
  test.each<[string, InboxItem[][], InboxMessageSummary, string[][]]>([
    [
      'moves its chat below the pinned ones, from any page',
      [[row('meera', pinned), row('ravi')], [row('zoya', { unreadCount: 2 })]],
      from('zoya'),
      [['meera', 'zoya 3', 'ravi'], []],
    ],
    [
      'moves a pinned chat to the top',
      [[row('meera', pinned), row('ravi', pinned)]],
      from('ravi'),
      [['ravi 1', 'meera']],
    ],
    [
      'that the user wrote or has already seen marks the chat as read',
      [[row('ravi', { unreadCount: 4 })]],
      from('ravi', { fromMeOrViewing: true }),
      [['ravi']],
    ],
    ['adds a row for a new chat', [[row('meera', pinned)]], from('ravi'), [['meera', 'ravi 1']]],
    ['from a stranger adds no row', [[row('meera')]], from('ravi', { folder: 'unknown' }), [['meera']]],
    [
      'that arrives twice is counted once',
      [
        [
          row('ravi', {
            unreadCount: 1,
            lastMessage: { id: 'm1', preview: '', type: 'text', senderId: 'ravi', createdAt: '' },
          }),
        ],
      ],
      from('ravi'),
      [['ravi 1']],
    ],
  ])('%s', (_, pages, summary, expected) => {
    hold('main', ...pages);
    // The other folders aren't held. Their change returns undefined, which creates no cache entry.
    patchInboxPages(cache, summary);
    expect(shown('main')).toEqual(expected);
  });

  test('from a stranger appears as a request, until a later one belongs to the ordinary chats', () => {
    for (const folder of ['main', 'unknown', 'unread'] as const) hold(folder, []);
    // The new row belongs to the requests by its folder, and to the unread chats by its count of
    // 1.
    patchInboxPages(cache, from('ravi', { folder: 'unknown' }));
    expect([shown('main'), shown('unknown'), shown('unread')]).toEqual([[[]], [['ravi 1']], [['ravi 1']]]);
    // The row is found among the requests and keeps its count of 1, so the new message makes it 2.
    // The folder "main" of the message then takes it out of the requests.
    patchInboxPages(cache, from('ravi', { messageId: 'm2' }));
    expect([shown('main'), shown('unknown')]).toEqual([[['ravi 2']], [[]]]);
  });

  test('in a family chat appears under clans, one in a group under groups', () => {
    for (const folder of ['groups', 'clans'] as const) hold(folder, []);
    for (const kind of ['group', 'clan'] as const) {
      // The kind also serves as the group id, so `shown` prints "group 1" and "clan 1".
      const group = { chatKey: groupKey(kind), kind, peerUserId: null, groupId: kind, folder: undefined };
      patchInboxPages(cache, from('ravi', group));
    }
    // The main folder was never loaded, and a message must not create it: a list with only this
    // chat would look like the whole inbox.
    expect([shown('groups'), shown('clans'), shown('main')]).toEqual([
      [['group 1']],
      [['clan 1']],
      undefined,
    ]);
  });

  test('that starts a chat shows the recipient’s name', () => {
    hold('main', []);
    hold('unknown', [row('zoya', { folder: 'unknown' })]);
    cache.setQueryData(APP_QUERY_KEYS.user.profile('omar'), { displayName: 'Omar Al Farsi' });
    // The name in the message is the sender's, here the user's own, so it must not become the name
    // of the peer.
    const written = { senderId: 'asha', peerName: 'Asha', fromMeOrViewing: true };
    // Omar has no row, and his name comes from the cached profile. Zoya's row moves over from the
    // requests with its name. She is written to last and so ends up on top.
    for (const peer of ['omar', 'zoya']) patchInboxPages(cache, from(peer, written));
    const names = cache
      .getQueryData(inboxPagesQuery('main').queryKey)
      ?.pages[0]?.items.map(({ partner }) => partner?.displayName);
    expect(names).toEqual(['zoya', 'Omar Al Farsi']);
  });

  test('sent from the user’s other phone does not show the user’s own name for the new chat', () => {
    hold('main', []);
    patchInboxPages(cache, from('ravi', { senderId: 'asha', peerName: 'Asha', fromMeOrViewing: true }));
    const [created] = cache.getQueryData(inboxPagesQuery('main').queryKey)!.pages[0]!.items;
    // Neither a profile nor a friend is cached for Ravi. The name stays null, which also makes
    // `patchInboxPages` mark the pages for renewal.
    expect(created?.partner).toMatchObject({ userId: 'ravi', displayName: null });
  });
});

test('a message from an old contact who is not a friend is no request', () => {
  const legacy = { directMessages: [{ partnerId: 'zoya' }], messageRequests: [{ partnerId: 'omar' }] };
  // Zoya is listed under the direct messages, which makes her a contact. Omar is only among the
  // requests, which doesn't.
  cache.setQueryData(inboxQuery.queryKey, legacy as never);
  for (const folder of ['main', 'unknown'] as const) hold(folder, []);
  for (const peer of ['zoya', 'omar']) patchInboxPages(cache, from(peer, { folder: 'unknown' }));
  expect([shown('main'), shown('unknown')]).toEqual([[['zoya 1']], [['omar 1']]]);
});

test('messages that arrive while the inbox is loading survive the older response without another request', async () => {
  // The promise below replaces this as soon as it is created, so calling `answer` ends the second
  // load at a chosen moment.
  let answer = (_: unknown) => {};
  const pageOf = (...items: InboxItem[]) => ({ items, nextCursor: null });
  const queryFn = jest
    .fn()
    .mockResolvedValueOnce(pageOf(row('meera')))
    .mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const inbox = new InfiniteQueryObserver(cache, { ...inboxPagesQuery('main'), queryFn });
  // Subscribing starts the first load, which returns only Meera.
  const leave = inbox.subscribe(() => {});
  await until(() => shown('main') !== undefined);
  void inbox.refetch();
  const [first, second] = [
    from('ravi'),
    from('ravi', { messageId: 'm2', createdAt: '2026-03-01T10:00:01.000Z' }),
  ];
  // Both messages reach the cache while the second load is running, so each one also leaves a
  // correction for when it ends.
  for (const message of [first, second]) patchInboxPages(cache, message);
  // The response contains only the first message.
  const { messageId: id, preview, type, senderId, createdAt } = first;
  const lastMessage = { id, preview, type, senderId, createdAt };
  // Ravi's row arrives with a count of 1 and the time of the first message, so the first
  // correction does nothing. The second message is one second later and is applied again: the
  // count becomes 2 and the row moves above Meera.
  answer(pageOf(row('meera'), row('ravi', { unreadCount: 1, lastMessage })));
  await until(() => cache.isFetching() === 0);
  expect(shown('main')).toEqual([['ravi 2', 'meera']]);
  // One call for the subscription and one for the refetch; the corrections work on the cache
  // alone.
  expect(queryFn).toHaveBeenCalledTimes(2);
  leave();
});

test('a mute ends at its time or when another phone ends it, and a later one is not confused with it', async () => {
  const chatKey = dmChatKey('ravi');
  const load = async (muted: boolean) => {
    const page = { items: [row('ravi', { muted })], nextCursor: null };
    // The cursor is 0 because a reload starts from the first page parameter, which `hold` has set
    // to "0".
    fakeBackend({ 'GET /conversations?folder=main&limit=25&cursor=0': () => ({ body: page }) });
    // A `staleTime` of 0 makes the held pages stale at once, so each call really asks the backend.
    await cache.fetchInfiniteQuery({ ...inboxPagesQuery('main'), staleTime: 0 });
  };
  // The inbox was loaded before the mute ended.
  hold('main', [row('ravi', { muted: true })]);
  rememberMute(chatKey, '2026-03-01T10:00:00.000Z');
  // The cached row still says muted, but the remembered end has passed and takes precedence.
  expect(isInboxChatMuted(cache, chatKey)).toBe(false);
  // Another phone has muted the chat again.
  await load(true);
  expect(isInboxChatMuted(cache, chatKey)).toBe(true);

  // This phone mutes the chat forever, another one ends that, and mutes it again until a time unknown here.
  rememberMute(chatKey, null);
  // This unmuted response is the only sign that the first mute is over. Without it, the next one
  // would look like the same mute going on.
  await load(false);
  await load(true);
  // The result must not be the remembered endless mute: the row only tells that the chat is muted,
  // not until when.
  expect(inboxChatMute(cache, chatKey)).toBe('muted');
});

test('an accepted request moves to the chats, and a removed one disappears', () => {
  hold('main', [row('meera', { pinned: true }), row('zoya')]);
  hold(
    'unknown',
    [row('ravi', { folder: 'unknown', unreadCount: 2 })],
    [row('kabir', { folder: 'unknown' })],
  );
  // Ravi's row keeps its count of 2 and goes below the pinned Meera, but above Zoya.
  acceptInboxChat(cache, dmChatKey('ravi'));
  expect([shown('main'), shown('unknown')]).toEqual([[['meera', 'ravi 2', 'zoya']], [[], ['kabir']]]);
  // Kabir is on the second page, so all pages have to be searched.
  removeInboxChat(cache, dmChatKey('kabir'));
  expect(shown('unknown')).toEqual([[], []]);
});

test('a request that is deleted while the inbox is loading does not come back', async () => {
  let answer = (_: unknown) => {};
  const page = { items: [row('kabir', { folder: 'unknown' })], nextCursor: null };
  const queryFn = jest
    .fn()
    .mockResolvedValueOnce(page)
    .mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
    .mockResolvedValue({ items: [], nextCursor: null });
  const inbox = new InfiniteQueryObserver(cache, { ...inboxPagesQuery('unknown'), queryFn });
  // The subscription also keeps the query active. Otherwise the renewal would only mark the pages
  // and never make the third call.
  const leave = inbox.subscribe(() => {});
  await until(() => shown('unknown') !== undefined);
  void inbox.refetch();
  removeInboxChat(cache, dmChatKey('kabir'));
  // A load is running, so the check waits for its end. The old response brings Kabir back, the
  // check finds him, and the third call returns the empty list.
  renewIfStillRequested(cache, dmChatKey('kabir'));
  answer(page);
  // No request runs for a moment between the second load and the renewal, so the number of calls
  // has to be checked too.
  await until(() => cache.isFetching() === 0 && queryFn.mock.calls.length === 3);
  expect(shown('unknown')).toEqual([[]]);
  leave();
});

test('reading a chat clears every list and badge, and is sent to the server', async () => {
  // The server refuses the call, yet the function must not throw, and the cleared counts must
  // stay.
  const backend = fakeBackend({ 'POST /messages/ravi/read': () => ({ status: 503 }) });
  const legacyRow = (partnerId: string) => ({ partnerId, unreadCount: 3 });
  const legacy = { directMessages: [legacyRow('ravi'), legacyRow('meera')], messageRequests: [] };
  hold('main', [row('ravi', { unreadCount: 3 }), row('meera', { unreadCount: 1 })]);
  cache.setQueryData(inboxQuery.queryKey, legacy as never);
  // Gives the chat store a conversation with Ravi, whose count is checked below.
  useChatStore.getState().appendMessage(dmKey('ravi'), 'dm', 'ravi', {
    id: 'm1',
    senderId: 'ravi',
    type: 'text',
    status: 'delivered',
    createdAt: '2026-03-01T10:00:00.000Z',
  });

  await markChatReadAndClearBadges(cache, 'ravi', 'dm');

  expect(useChatStore.getState().conversations[0]?.unreadCount).toBe(0);
  // Only Ravi's count is cleared; Meera keeps hers here and in the older list.
  expect(shown('main')).toEqual([['ravi', 'meera 1']]);
  expect(cache.getQueryData(inboxQuery.queryKey)).toMatchObject({
    directMessages: [{ unreadCount: 0 }, { unreadCount: 3 }],
  });
  expect(backend.callsOf('POST /messages/ravi/read')).toHaveLength(1);
  // The older list is marked as due, so that the server's counts replace the local ones at its
  // next load.
  expect(cache.getQueryState(inboxQuery.queryKey)?.isInvalidated).toBe(true);
});
