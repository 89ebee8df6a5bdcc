/*
 * Runs the history loaders against a fake backend and checks which messages the real chat store
 * then holds. A backend is a map from request line to a function that builds the reply, and a
 * second `fakeBackend` call in a test stands for a server whose content has changed meanwhile.
 * Message ids count up with time, so a complete chat equals `said(n)` in order, and a gap or a
 * wrong order shows up as a difference. Handlers that change the store, and answers held back with
 * `later`, place an event exactly between a request and its reply.
 */
import { setActiveView } from '@/lib/active-view';
import { queryClient } from '@/lib/query-client';
import { accessToken, fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { until } from '@/scripts/jest/waiting';
import { useAuthStore } from '@/store/auth.store';
import { catchUpChats } from '../catch-up';
import { useChatStore } from '../chat.store';
import { leaveHistory, loadNewestMessages, loadOlderMessages } from './history';

/**
 * Message i is dated i seconds after this, so the order by id number is also the order by time.
 */
const START = Date.parse('2026-03-01T10:00:00Z');
const said = (count: number) =>
  Array.from({ length: count }, (_, i) => ({
    _id: `m${i}`,
    senderId: 'ravi',
    type: 'text',
    content: `${i}`,
    createdAt: new Date(START + i * 1000).toISOString(),
  }));

/** A page of a chat with `count` messages: the newest one, or the one before message `end`. */
const page = (count: number, end = count): Reply => ({
  body: {
    items: said(count).slice(Math.max(0, end - 50), end),
    nextCursor: end > 50 ? String(end - 50) : null,
  },
});
/**
 * Keeps the order of the store, so comparisons also check sorting.
 */
const idsHeld = () =>
  useChatStore
    .getState()
    .getMessages('dm:ravi')
    .map(({ id }) => id);
/**
 * The limit must equal `PAGE_SIZE`, and older pages are this line plus `&cursor=`. A cursor is the
 * index of the oldest message already sent: `page(170)` holds m120 to m169 and gives cursor 120.
 */
const PAGE = 'GET /messages/ravi?limit=50';

const signIn = (userId: string) =>
  useAuthStore.getState().setSession({ userId, accessToken: accessToken(), refreshToken: 'refresh' });

// The older cursors in `history.ts` are only cleared when the user id changes. Without the logout,
// signing in as the same user again would keep those of the previous test.
beforeEach(async () => {
  fakeBackend({});
  await useAuthStore.getState().logout();
  await signIn('asha');
});

test('loads all missed messages, also after a request has failed halfway', async () => {
  fakeBackend({ [PAGE]: () => page(10) });
  await loadNewestMessages('dm', 'ravi');

  // The first attempt stores m120 to m169 and m70 to m119, then fails at cursor 70. The second
  // must not take those for the known end of the chat: its first page starts with m120, which is
  // now held, and stopping there would lose m10 to m69. The start of the gap, kept from the failed
  // attempt, makes it go on down to m0.
  let isBroken = true;
  fakeBackend({
    [PAGE]: () => page(170),
    [`${PAGE}&cursor=120`]: () => page(170, 120),
    [`${PAGE}&cursor=70`]: () => (isBroken ? { status: 400 } : page(170, 70)),
    [`${PAGE}&cursor=20`]: () => page(170, 20),
  });
  await expect(loadNewestMessages('dm', 'ravi')).rejects.toMatchObject({ status: 400 });
  isBroken = false;
  await loadNewestMessages('dm', 'ravi');
  expect(idsHeld()).toEqual(said(170).map(({ _id }) => _id));
});

test.each([false, true])(
  'still loads earlier missed messages after many new ones have arrived by socket (restart: %s)',
  async (isRestarted) => {
    fakeBackend({ [PAGE]: () => page(10) });
    await loadNewestMessages('dm', 'ravi');

    // The socket is connected again and delivers only new messages.
    await catchUpChats(queryClient);
    // The phone now holds m0 to m9 and m100 to m169. Measured from the newest message held, the
    // first page would already look connected, and m10 to m99 would stay missing.
    const { appendMessage } = useChatStore.getState();
    for (const message of said(170).slice(100)) {
      appendMessage('dm:ravi', 'dm', 'ravi', { ...message, id: message._id, status: 'delivered' });
    }
    if (isRestarted) {
      // Another user's session empties the memory, like a restart.
      await signIn('meera');
      // The gaps are stored under the user's id, so they must still be found after the session in
      // between.
      await signIn('asha');
      useChatStore.getState().hydrate();
      await catchUpChats(queryClient);
    }
    fakeBackend({
      [PAGE]: () => page(170),
      [`${PAGE}&cursor=120`]: () => page(170, 120),
      [`${PAGE}&cursor=70`]: () => page(170, 70),
      [`${PAGE}&cursor=20`]: () => page(170, 20),
    });
    await loadNewestMessages('dm', 'ravi');
    expect(idsHeld()).toEqual(said(170).map(({ _id }) => _id));
  },
);

test('does not show a message that was unsent while the chat was loading', async () => {
  const unsent = { body: { items: [{ ...said(1)[0], content: '', unsentAt: '2026-03-01T10:01:00Z' }] } };
  // Two answers are left only during the first request, so the unsend happens once, before the
  // chat holds m0. The loader sees that the count of early events has changed and asks again,
  // which uses up the second answer.
  const answers = [page(1), unsent];
  fakeBackend({
    [PAGE]() {
      if (answers.length === 2) useChatStore.getState().unsendMessage('dm:ravi', 'm0');
      return answers.shift()!;
    },
  });
  await loadNewestMessages('dm', 'ravi');
  expect(useChatStore.getState().getMessages('dm:ravi')).toMatchObject([{ content: '', id: 'm0' }]);
});

// Early events are counted for each chat separately, so this one must not cause a second request.
test('does not load a chat twice because of an event about another one', async () => {
  const { callsOf } = fakeBackend({
    [PAGE]() {
      useChatStore.getState().unsendMessage('dm:meera', 'm0');
      return page(1);
    },
  });
  await loadNewestMessages('dm', 'ravi');
  expect(callsOf(PAGE)).toHaveLength(1);
});

test('does not mark messages as read that load after the user has left the chat', async () => {
  const answer = later<Reply>();
  const { callsOf } = fakeBackend({ [PAGE]: () => answer.promise, 'POST /me/view-state': () => ({}) });
  setActiveView('chat:ravi');
  const caughtUp = catchUpChats(queryClient);
  // The request must be on its way before the view is cleared, or the chat would not be open when
  // loading starts.
  await until(() => callsOf(PAGE).length > 0);
  setActiveView(null);
  answer.give(page(3));
  await caughtUp;
  expect(callsOf('POST /messages/ravi/read')).toEqual([]);
  expect(useChatStore.getState().conversations).toMatchObject([{ unreadCount: 3 }]);
});

test('a chat with more messages than the phone stores can be read back to its start', async () => {
  const pages = [50, 100, 150, 200, 250, 300, 350, 400, 450, 500, 550];
  fakeBackend({
    [PAGE]: () => page(600),
    ...Object.fromEntries(pages.map((end) => [`${PAGE}&cursor=${end}`, () => page(600, end)])),
  });
  let isMore = await loadNewestMessages('dm', 'ravi');
  // Ends with the page at cursor 50, which holds m0 to m49 and has no next cursor.
  while (isMore) isMore = await loadOlderMessages('dm', 'ravi');
  expect(idsHeld()).toEqual(said(600).map(({ _id }) => _id));

  // Opening the chat again starts at the newest messages, and older ones can still be loaded.
  leaveHistory('dm', 'ravi');
  expect(idsHeld()).toHaveLength(500);
  await loadNewestMessages('dm', 'ravi');
  // The nine pages from cursor 550 down to 150 only repeat messages that are held. The loader goes
  // on until cursor 100 adds m50 to m99, and cursor 50 is still left, hence true.
  expect(await loadOlderMessages('dm', 'ravi')).toBe(true);
  expect(idsHeld()).toHaveLength(550);
});

test('a chat ends although the server repeats the cursor at its start', async () => {
  // Answers the request for cursor 10 with cursor 10 again. If it were kept, the chat would seem
  // to have older messages forever.
  const first = { body: { items: said(60).slice(0, 10), nextCursor: '10' } };
  fakeBackend({ [PAGE]: () => page(60), [`${PAGE}&cursor=10`]: () => first });
  await loadNewestMessages('dm', 'ravi');
  expect(await loadOlderMessages('dm', 'ravi')).toBe(false);
  expect(idsHeld()).toHaveLength(60);
});

test('a chat ends although the server sends empty pages with ever new cursors', async () => {
  const empty = (at: number) => [
    `${PAGE}&cursor=${at}`,
    () => ({ body: { items: [], nextCursor: `${at + 1}` } }),
  ];
  const { calls } = fakeBackend({
    [PAGE]: () => page(60),
    ...Object.fromEntries([10, 11, 12, 13, 14, 15].map(empty)),
  });
  await loadNewestMessages('dm', 'ravi');
  expect(await loadOlderMessages('dm', 'ravi')).toBe(false);
  // One request for the newest page and five empty ones, at cursors 10 to 14. Each cursor is new,
  // so only the limit on empty pages in a row ends the loop.
  expect(calls).toHaveLength(1 + 5);
});

test('a reaction that is set while a page is loading is not overwritten by that page', async () => {
  fakeBackend({ [PAGE]: () => page(5) });
  await loadNewestMessages('dm', 'ravi');
  const answer = later<Reply>();
  const { callsOf } = fakeBackend({ [PAGE]: () => answer.promise });
  const loading = loadNewestMessages('dm', 'ravi');
  await until(() => callsOf(PAGE).length > 0);
  const chats = useChatStore.getState();
  chats.updateReactionSummary('dm:ravi', 'm4', { '❤️': 1 });
  chats.setMessageStarred('dm:ravi', 'm4', true);
  chats.updateRequestStatus('dm:ravi', 'm4', 'expired');
  // This page was built without the three changes, so they must survive the merge.
  answer.give(page(5));
  await loading;
  expect(chats.getMessages('dm:ravi').at(-1)).toMatchObject({
    reactionSummary: { '❤️': 1 },
    isStarred: true,
    requestStatus: 'expired',
  });
});

const MARKS = { reactionSummary: { '❤️': 1 }, isPinned: true, isStarred: true };

/** Loads a chat, marks its newest message, and opens the chat again. Returns that message. */
async function markAndReopen(reopened: Reply) {
  fakeBackend({ [PAGE]: () => page(60), [`${PAGE}&cursor=10`]: () => page(60, 10) });
  await loadNewestMessages('dm', 'ravi');
  const chats = useChatStore.getState();
  chats.updateReactionSummary('dm:ravi', 'm59', MARKS.reactionSummary);
  chats.updatePinStatus('dm:ravi', 'm59', true);
  chats.setMessageStarred('dm:ravi', 'm59', true);
  await loadOlderMessages('dm', 'ravi');
  leaveHistory('dm', 'ravi');
  // The reopened page starts with m10, which is still held, so this single answer is enough.
  fakeBackend({ [PAGE]: () => reopened });
  await loadNewestMessages('dm', 'ravi');
  return chats.getMessages('dm:ravi').at(-1);
}

// Has to run before the next test. Once a direct chat's page has listed a mark, `history.ts` keeps
// an empty default for it, and sign-outs don't reset that.
test('keeps reactions, pins and stars if the server only sends their changes', async () =>
  expect(await markAndReopen(page(60))).toMatchObject(MARKS));

test('drops reactions, pins and stars that were removed on another phone', async () => {
  // Only m10 lists the marks. That is enough to show that this server includes them in histories,
  // so their absence on m59 means that they were removed.
  const [oldest, ...others] = said(60).slice(10);
  const reopened = { body: { items: [{ ...oldest, ...MARKS }, ...others] } };
  expect(await markAndReopen(reopened)).toMatchObject({
    reactionSummary: {},
    isPinned: false,
    isStarred: false,
  });
});
