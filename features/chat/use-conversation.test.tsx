/*
 * Runs the conversation hook for a chat with Ravi against a fake backend and checks returning to a
 * covered chat, recovering from a failed opening, the peer's online state and an empty history.
 * The tests share the query client, the stores and the mocked screen focus. The session is
 * therefore renewed before each test and the queries are cleared after it. Tests change a variable
 * that the fake replies read, then trigger or await the next request.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { accessToken, fakeBackend, type Reply } from '@/scripts/jest/backend';
import { until } from '@/scripts/jest/waiting';
import { useAuthStore } from '@/store/auth.store';
import { useChatStore } from './chat.store';
import { useConversation } from './use-conversation';

/**
 * Jest moves `jest.mock` above this line and lets its factory use outer variables only if their
 * names start with `mock`. The value is read on render, so a change needs a `rerender` to take
 * effect.
 */
const mockScreen = { isInFront: true };
jest.mock('@/ui/use-active', () => ({ useScreenFocus: () => mockScreen.isInFront }));

/** The last 50 of `end` messages from Ravi. */
const page = (end: number): Reply => {
  // The messages are a second apart, which fixes their order. `page(70)` has m20 to m69 and the
  // cursor "20", and `page(20)` has m0 to m19 and no cursor: the cursor is the number of messages
  // that are still older.
  const items = Array.from({ length: end }, (_, i) => ({
    _id: `m${i}`,
    senderId: 'ravi',
    content: `${i}`,
    createdAt: new Date(Date.UTC(2026, 2, 1, 10) + i * 1000).toISOString(),
  }));
  return { body: { items: items.slice(-50), nextCursor: end > 50 ? `${end - 50}` : null } };
};
const PAGE = 'GET /messages/ravi?limit=50';

const openChat = () =>
  renderHook(() => useConversation('dm', 'ravi'), {
    // Uses the app's own client, which is the one cleared after each test.
    wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
  });

beforeEach(async () => {
  // Comes first, so that the logout already meets a fake backend.
  fakeBackend({});
  await useAuthStore.getState().logout();
  const session = { userId: 'asha', accessToken: accessToken(), refreshToken: 'refresh' };
  await useAuthStore.getState().setSession(session);
});
afterEach(() => queryClient.clear());

test('messages that arrive while another screen covers the chat are loaded and read on return', async () => {
  let count = 3;
  const { callsOf } = fakeBackend({ [PAGE]: () => page(count) });
  const { result, rerender } = await openChat();
  await act(() => until(() => result.current.opening === 'done'));

  mockScreen.isInFront = false;
  await rerender(undefined);
  // Only the server's reply changes here; no event tells the hook, so it has to load the messages
  // on return.
  count = 5;
  // Counted while the chat is covered, so that the check below needs a further read after the
  // return.
  const reads = callsOf('POST /messages/ravi/read').length;
  mockScreen.isInFront = true;
  await rerender(undefined);
  await act(() => until(() => result.current.messages.length === 5));
  expect(callsOf('POST /messages/ravi/read').length).toBeGreaterThan(reads);
  expect(useChatStore.getState().conversations).toMatchObject([{ unreadCount: 0 }]);
});

test('older messages can be loaded although the chat could not load when it opened', async () => {
  fakeBackend({ [PAGE]: () => ({ status: 500 }) });
  const { result } = await openChat();
  await act(() => until(() => result.current.opening === 'failed'));
  fakeBackend({ [PAGE]: () => page(70), [`${PAGE}&cursor=20`]: () => page(20) });
  // The first call makes up for the failed opening and loads the newest 50; the second follows the
  // cursor "20" and adds the other 20.
  for (const count of [50, 70]) {
    await act(() => result.current.loadMore());
    await act(() => until(() => result.current.messages.length === count));
  }
});

test('an open chat notices that the other user has gone offline', async () => {
  let isOnline = true;
  fakeBackend({
    [PAGE]: () => page(1),
    'POST /users/batch': () => ({ body: [{ userId: 'ravi', displayName: 'Ravi', isOnline }] }),
  });
  // Has to come before the hook renders, so that its timers are fake as well.
  jest.useFakeTimers();
  const { result } = await openChat();
  await act(() => jest.advanceTimersByTimeAsync(1_000));
  expect(result.current.profile?.isOnline).toBe(true);
  isOnline = false;
  // The peer's new state has to be picked up within a minute, without any event from the server.
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  expect(result.current.profile?.isOnline).toBe(false);
  jest.useRealTimers();
});

test('the first message can be written although the server refuses the empty history, unless the peer is gone', async () => {
  let people = [{ userId: 'ravi', displayName: 'Ravi' }];
  fakeBackend({
    [PAGE]: () => ({ status: 404, body: { message: 'No such conversation.' } }),
    'POST /users/batch': () => ({ body: people }),
  });
  const { result } = await openChat();
  // Waits for both, since a refused history alone doesn't tell an unused chat from a peer who is
  // gone; the profile does.
  await act(() => until(() => result.current.refusal !== null && !!result.current.profile));
  expect([result.current.opening, result.current.canWrite]).toEqual(['done', true]);

  // From now on the lookup doesn't find the peer, so the same 404 means that the chat has ended.
  people = [];
  await act(() => result.current.reopen());
  await act(() => until(() => result.current.hasEnded));
  expect(result.current.canWrite).toBe(false);
});
