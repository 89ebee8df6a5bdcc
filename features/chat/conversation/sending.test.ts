import { apiFetch } from '@/lib/api/client';
import { accessToken, fakeBackend } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { useChatStore } from '../chat.store';
import { sendText } from './sending';

test('with a wrong phone clock, a new message still appears at the end of the chat', async () => {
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
  const createdAt = new Date(serverTime - 60_000).toISOString();
  const earlier = { id: 'm1', senderId: 'ravi', type: 'text', content: 'Hi', status: 'read', createdAt };
  useChatStore.getState().appendMessage('dm:ravi', 'dm', 'ravi', earlier);
  await sendText({ kind: 'dm', targetId: 'ravi' }, 'Hello');
  useChatStore.getState().hydrate();
  const said = useChatStore.getState().getMessages('dm:ravi');
  expect(said.map(({ content, status }) => [content, status])).toEqual([
    ['Hi', 'read'],
    ['Hello', 'failed'],
  ]);
});
