// Runs two phones in one process against one sandbox. Each has its own modules, storage, session and socket.

import WebSocket from 'ws';
import { createSandbox, type Sandbox } from '@/sandbox/server';
import { signedIn } from '@/sandbox/test-client';
import { httpFetch } from '@/sandbox/test-fetch';
import { until } from '@/scripts/jest/waiting';
import type { ChatMessage } from '@/shared/wire/chat';

/** Loads a separate copy of all modules. */
function loadApp() {
  // The `!` is needed because TypeScript can't see that `isolateModules` runs its callback before
  // it returns.
  let modules!: ReturnType<typeof requireModules>;
  jest.isolateModules(() => {
    modules = requireModules();
  });
  return modules;
}
/**
 * These are `require` calls inside a function because imports at the top would be shared by both
 * phones. The testing library is among them so that it renders with the same copy of React as the
 * hook.
 */
const requireModules = () => ({
  ...(require('@testing-library/react-native') as typeof import('@testing-library/react-native')),
  ...(require('@/store/auth.store') as typeof import('@/store/auth.store')),
  ...(require('@/lib/active-view') as typeof import('@/lib/active-view')),
  ...(require('@/features/user-socket/use-chat-socket-sync') as typeof import('@/features/user-socket/use-chat-socket-sync')),
  ...(require('./chat.store') as typeof import('./chat.store')),
  ...(require('./conversation/history') as typeof import('./conversation/history')),
  ...(require('./conversation/sending') as typeof import('./conversation/sending')),
});
const apps = { asha: loadApp(), ravi: loadApp() };

let sandbox: Sandbox;
/** The state of the network by access token; normal if missing. */
const network = new Map<string, 'away' | 'loses answers'>();
/**
 * The latest socket by access token, so that a test can cut the connection of one phone.
 */
const sockets = new Map<string, WebSocket>();

beforeAll(async () => {
  // Socket events reach the hook outside of `act`.
  (globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean }).IS_REACT_ACT_ENVIRONMENT = false;
  sandbox = await createSandbox();
  // Drops scheme and host and keeps the rest, such as `/messages?limit=50`, to be appended to the
  // address of the sandbox.
  const pathOf = (address: string) => address.replace(/^[a-z]+:\/\/[^/]+/, '');
  globalThis.fetch = (async (address: string, init: { headers?: Record<string, string> }) => {
    // Both phones share this global `fetch`, so the token tells them apart. A request without a
    // token finds no state and passes normally.
    const state = network.get(init.headers?.Authorization?.replace('Bearer ', '') ?? '');
    // Fails before the sandbox has seen the request, so nothing changes on the server.
    if (state === 'away') throw new TypeError('Network request failed');
    const answer = await httpFetch(sandbox.url + pathOf(address), init);
    // Fails after the sandbox has handled the request: the message is stored, but the phone can't
    // know.
    if (state === 'loses answers') throw new TypeError('Network request failed');
    return answer;
  }) as unknown as typeof fetch;
  globalThis.WebSocket = class extends WebSocket {
    constructor(address: string) {
      const token = new URL(address).searchParams.get('token') ?? '';
      // Either state of the network keeps the socket from the sandbox, not only 'away'.
      super(network.has(token) ? 'ws://localhost:1' : sandbox.url.replace('http', 'ws') + pathOf(address));
      // Ignore errors of sockets that are closed while connecting.
      this.on('error', () => {});
      // A reconnect replaces the entry, so it refers to the newest socket.
      sockets.set(token, this);
    }
  } as unknown as typeof globalThis.WebSocket;
});
afterAll(() => sandbox.close());

/**
 * Signs in, restores the chats and waits until the socket is open, so that a test doesn't write
 * before the phone can receive.
 */
async function openPhone(name: 'asha' | 'ravi') {
  const app = apps[name];
  const { session } = await signedIn(sandbox, name);
  const { accessToken, userId } = session;
  await app.useAuthStore.getState().setSession(session);
  app.useChatStore.getState().hydrate();
  const { result, unmount } = await app.renderHook(() => app.useChatSocketSync());
  await until(() => result.current.status === 'open');

  return {
    userId,
    messages: (peer: string) => app.useChatStore.getState().getMessages(`dm:${peer}`),
    async openChat(peer: string) {
      app.setActiveView(`chat:${peer}`);
      await app.loadNewestMessages('dm', peer);
    },
    write: (peer: string, content: string) => app.sendText({ kind: 'dm', targetId: peer }, content),
    retry: (peer: string, message: ChatMessage) => app.retryMessage({ kind: 'dm', targetId: peer }, message),
    // The state is set before the socket is cut, otherwise an immediate reconnect could still
    // succeed. The wait ends when the hook has noticed the loss.
    async loseNetwork(how: 'away' | 'loses answers') {
      network.set(accessToken, how);
      sockets.get(accessToken)?.terminate();
      await until(() => result.current.status !== 'open');
    },
    // The state has to be removed first, or the new socket would be turned away as well.
    findNetwork() {
      network.delete(accessToken);
      result.current.reconnectNow();
    },
    // Restores the store again with the same modules, in place of a real restart.
    restart: () => app.useChatStore.getState().hydrate(),
    switchOff: unmount,
  };
}

test('both phones have every message once and in order after one was offline while both were writing', async () => {
  const [asha, ravi] = [await openPhone('asha'), await openPhone('ravi')];
  await asha.openChat(ravi.userId);
  await ravi.openChat(asha.userId);
  const texts = (messages: ChatMessage[]) => messages.map(({ content }) => content);
  const withStatus = (wanted: string) => ravi.messages(asha.userId).filter(({ status }) => status === wanted);
  // The chat may already contain messages, so the counts below are relative to this.
  const before = ravi.messages(asha.userId).length;

  await asha.write(ravi.userId, 'ok');
  await ravi.write(asha.userId, 'ok');
  // Two messages with the same text from different senders must both be kept.
  await until(() => ravi.messages(asha.userId).length === before + 2);

  await ravi.loseNetwork('loses answers');
  // A failed send resolves with the error instead of throwing it.
  expect(await ravi.write(asha.userId, 'arrived, but who knows')).toBeInstanceOf(Error);
  // Resending at once must not create a second message.
  for (const message of withStatus('failed')) await ravi.retry(asha.userId, message);
  await ravi.loseNetwork('away');
  await ravi.write(asha.userId, 'not sent');
  await ravi.write(asha.userId, 'not sent either');
  // The message whose answer was lost still counts as failed, since the answer to its retry was
  // lost too. With the two written while away that makes three.
  expect(withStatus('failed')).toHaveLength(3);
  // These messages don't fit on one page of history.
  const missed = Array.from({ length: 70 }, (_, i) => `missed ${i}`);
  // Sent one after the other, so that their order is certain.
  for (const text of missed) await asha.write(ravi.userId, text);

  ravi.findNetwork();
  // The oldest missed message shows that the gap has been filled back to its beginning, beyond the
  // newest page.
  await until(() => texts(ravi.messages(asha.userId)).includes('missed 0'));
  // The message with the lost answers is no longer failed, since the loaded history shows that it
  // did arrive.
  expect(texts(withStatus('failed'))).toEqual(['not sent', 'not sent either']);
  for (const message of withStatus('failed')) await ravi.retry(asha.userId, message);
  await asha.write(ravi.userId, 'ok');

  // The two unsent messages come after the 70 missed ones because they reach the server only now.
  // That makes 3 + 70 + 3 = 76 new messages.
  const expected = ['ok', 'ok', 'arrived, but who knows', ...missed, 'not sent', 'not sent either', 'ok'];
  const arrived = before + expected.length;
  // Waits for at least the expected number, so that a duplicate ends the wait and fails the exact
  // check below.
  await until(
    () => ravi.messages(asha.userId).length >= arrived && asha.messages(ravi.userId).length >= arrived,
  );
  for (const [phone, peer] of [
    [asha, ravi],
    [ravi, asha],
  ] as const) {
    // Checks what the phone has saved, not just what it holds in memory.
    phone.restart();
    const messages = phone.messages(peer.userId);
    expect(messages).toHaveLength(arrived);
    expect(texts(messages).slice(before)).toEqual(expected);
    // No message may keep its local id once the server has it.
    expect(messages.filter(({ id }) => id.startsWith('local-'))).toEqual([]);
    await phone.switchOff();
  }
}, 30_000);
