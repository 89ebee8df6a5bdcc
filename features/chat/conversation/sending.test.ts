/*
 * Sends texts through the real chat store and query cache while a fake backend accepts, refuses or
 * delays them, then checks what the chat, the profile or the inbox holds. Only the first test
 * signs in, and nothing here empties the stores in between, so each test writes to a different
 * person.
 */
import { apiFetch } from '@/lib/api/client';
import { queryClient } from '@/lib/query-client';
import { accessToken, fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { useChatStore } from '../chat.store';
import { inboxPagesQuery, peerQuery } from '../lists';
import { deleteMessage, retryMessage, sendText } from './sending';

test('with a wrong phone clock, a new message still appears at the end of the chat', async () => {
  // The server is one day ahead of the phone.
  const serverTime = Date.now() + 86_400_000;
  const date = new Date(serverTime).toUTCString();
  fakeBackend({
    'POST /health': () => ({ headers: { date } }),
    'POST /messages': () => ({ status: 503, headers: { date } }),
  });
  const session = { userId: 'asha', accessToken: accessToken(), refreshToken: 'refresh' };
  await useAuthStore.getState().setSession(session);
  // The client learns the server's time from any response.
  await apiFetch('/health', { method: 'POST' });
  // A minute old for the server, but almost a day in the future for the phone. Dated by the
  // phone's clock, "Hello" would be sorted above it.
  const createdAt = new Date(serverTime - 60_000).toISOString();
  const earlier = { id: 'm1', senderId: 'ravi', type: 'text', content: 'Hi', status: 'read', createdAt };
  useChatStore.getState().appendMessage('dm:ravi', 'dm', 'ravi', earlier);
  // Resolves to the error instead of rejecting, so the 503 needs no catch here.
  await sendText({ kind: 'dm', targetId: 'ravi' }, 'Hello');
  useChatStore.getState().hydrate();
  const said = useChatStore.getState().getMessages('dm:ravi');
  expect(said.map(({ content, status }) => [content, status])).toEqual([
    ['Hi', 'read'],
    ['Hello', 'failed'],
  ]);
});

test('a message that is deleted while it is being sent is unsent', async () => {
  const answer = later<Reply>();
  const { callsOf } = fakeBackend({
    'POST /messages': () => answer.promise,
    'POST /messages/m2/unsend': () => ({ body: {} }),
  });
  const chat = { kind: 'dm', targetId: 'meera' } as const;
  const said = () => useChatStore.getState().getMessages('dm:meera');
  const sending = sendText(chat, 'A mistake');
  // The local copy is shown before the first await in sending, so it can already be found. Its id
  // has no server id yet, so the deletion is only noted, and the unsend request follows when the
  // answer brings m2.
  deleteMessage(chat, said()[0]?.id ?? '');
  answer.give({ body: { _id: 'm2' } });
  await sending;
  expect(callsOf('POST /messages/m2/unsend')).toHaveLength(1);
  expect(said()).toEqual([]);
});

test('a message that is accepted after a refusal shows that the block has ended', async () => {
  const answers: Reply[] = [{ status: 403, body: { code: 'BLOCKED_BY_THEM' } }, { body: { _id: 'm3' } }];
  fakeBackend({ 'POST /messages': () => answers.shift()! });
  const chat = { kind: 'dm', targetId: 'kavya' } as const;
  await sendText(chat, 'Hello?');
  const { queryKey } = peerQuery('kavya');
  // Set after the refusal, because that invalidates the profile too. Fresh data clears the mark,
  // so only the retry can set it again.
  queryClient.setQueryData(queryKey, { userId: 'kavya', relation: { blockedMe: true } } as never);
  const [failed] = useChatStore.getState().getMessages('dm:kavya');
  // The retry keeps the id of the failed message, under which the refusal was remembered.
  await retryMessage(chat, failed!);
  expect(queryClient.getQueryState(queryKey)?.isInvalidated).toBe(true);
});

test('a sent message appears in the inbox, even if the server sends its author no event', async () => {
  fakeBackend({ 'POST /messages': () => ({ body: { _id: 'm4' } }) });
  const { queryKey } = inboxPagesQuery('main');
  // The inbox starts with one loaded but empty page, so the row can only come from the sending
  // itself.
  queryClient.setQueryData(queryKey, { pages: [{ items: [], nextCursor: null }], pageParams: [null] });
  await sendText({ kind: 'dm', targetId: 'tara' }, 'On my way');
  const [row] = queryClient.getQueryData(queryKey)?.pages[0]?.items ?? [];
  expect([row?.peerUserId, row?.lastMessage?.preview, row?.unreadCount]).toEqual(['tara', 'On my way', 0]);
});
