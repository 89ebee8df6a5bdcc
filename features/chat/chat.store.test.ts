import { storage } from '@/lib/mmkv';
import { signOutSteps } from '@/lib/sign-out';
import { seededRandom } from '@/sandbox/world/random';
import { accessToken, fakeBackend } from '@/scripts/jest/backend';
import type { ChatMessage } from '@/shared/wire/chat';
import type { GiftCardPayload } from '@/shared/wire/gift';
import { useAuthStore } from '@/store/auth.store';
import { useChatStore } from './chat.store';
import { dmKey, getConversations, getMessages, groupKey } from './chat-local-store';

const RAVI = dmKey('ravi');
const GROUP = groupKey('crew');
const START = Date.parse('2026-03-01T10:00:00Z');

const signIn = (userId: string) =>
  useAuthStore
    .getState()
    .setSession({ userId, accessToken: accessToken(3600, userId), refreshToken: `refresh-${userId}` });

/** A message of minute `minute`. */
const message = (id: string, minute: number, fields: Partial<ChatMessage> = {}): ChatMessage => ({
  id,
  senderId: 'ravi',
  type: 'text',
  content: `text ${id}`,
  status: 'delivered',
  createdAt: new Date(START + minute * 60_000).toISOString(),
  ...fields,
});
const chats = () => useChatStore.getState();
const append = (...messages: ChatMessage[]) => {
  for (const one of messages) chats().appendMessage(RAVI, 'dm', 'ravi', one);
};
const stored = (key = RAVI) => getMessages(key).map(({ id }) => id);
const unread = (key: string) => getConversations().find((entry) => entry.key === key)?.unreadCount;

beforeEach(async () => {
  fakeBackend({});
  await useAuthStore.getState().logout();
  await signIn('asha');
});

test('whatever brings a message, and in whatever order, the chat holds it once and in order', () => {
  const random = seededRandom('deliveries');
  for (let round = 0; round < 40; round++) {
    const all = Array.from({ length: 12 }, (_, i) =>
      message(
        `m${i}`,
        i,
        random.next() < 0.5 ? { senderId: 'asha', content: random.pick(['ok', 'yes']) } : {},
      ),
    );
    // Each comes from the socket, as an answer to its sending, on a page of history, or several of these.
    const singles = random.shuffled([...all, ...random.shuffled(all).slice(0, 6)]);
    for (const one of singles) {
      const isMine = one.senderId === 'asha';
      if (isMine && !stored().includes(one.id)) append({ ...one, id: `local-${one.id}`, status: 'sending' });
      append(one);
      if (random.next() < 0.3) {
        const from = random.int(0, 8);
        chats().appendMessagesBatch(RAVI, 'dm', 'ravi', random.shuffled(all.slice(from, from + 4)));
      }
    }
    const inOrder = all.map(({ id }) => id);
    expect(stored()).toEqual(inOrder);
    expect(
      chats()
        .getMessages(RAVI)
        .map(({ id }) => id)
        .sort(),
    ).toEqual([...inOrder].sort());
    for (const { id } of all) chats().removeMessage(RAVI, id);
  }
});

describe('a message from the server', () => {
  const echo = (id: string, minute: number, fields: Partial<ChatMessage> = {}) =>
    message(`local-${id}`, minute, { senderId: 'asha', status: 'sending', content: 'hello', ...fields });
  const photo = { type: 'image', content: '[Photo]', mediaUrl: 'data:image/jpeg;base64,AA' };
  const sent = { senderId: 'asha', status: 'sent' };

  test.each<[string, ChatMessage[], Partial<ChatMessage>, string[]]>([
    [
      'takes the place of its echo',
      [echo('1', 1), echo('2', 2, { content: 'bye' })],
      { content: 'hello' },
      ['new', 'local-2'],
    ],
    ['leaves the echo of another text', [echo('1', 1)], { content: 'other' }, ['local-1', 'new']],
    [
      'leaves an echo of the same words by somebody else',
      [echo('1', 1)],
      { senderId: 'ravi', content: 'hello' },
      ['local-1', 'new'],
    ],
    [
      'takes the place of the older of two photos',
      [echo('1', 1, photo), echo('2', 2, photo)],
      { ...photo, mediaUrl: 'https://x/1.jpg' },
      ['local-2', 'new'],
    ],
    [
      'spares a photo that failed and can be sent again',
      [echo('1', 1, { ...photo, status: 'failed' }), echo('2', 2, photo)],
      { ...photo, mediaUrl: 'https://x/1.jpg' },
      ['local-1', 'new'],
    ],
    [
      'leaves what was written long after it: history knows other photos',
      [echo('1', 90, { ...photo, status: 'failed' })],
      { ...photo, mediaUrl: 'https://x/1.jpg' },
      ['new', 'local-1'],
    ],
    [
      'finds an echo marked as failed: only the answer was lost',
      [echo('1', 1, { status: 'failed' })],
      { content: 'hello' },
      ['new'],
    ],
  ])('%s', (_, echoes, fields, expected) => {
    for (const bring of [
      append,
      (one: ChatMessage) => chats().appendMessagesBatch(RAVI, 'dm', 'ravi', [one]),
    ]) {
      append(...echoes);
      const minute = expected[0] === 'new' ? 0 : 9;
      bring(message('new', minute, { ...sent, ...fields }));
      expect(stored()).toEqual(expected);
      for (const id of expected) chats().removeMessage(RAVI, id);
    }
  });

  test('keeps what a later copy does not name, and loses what it names as empty', () => {
    const giftPayload = { giftId: 'rose' } as GiftCardPayload;
    append(message('m1', 1, { type: 'gift', giftPayload, mediaUrl: 'https://x/rose.png' }));
    append(message('m1', 1, { type: 'gift', mediaUrl: null }));
    expect(getMessages(RAVI)).toMatchObject([{ giftPayload: { giftId: 'rose' }, mediaUrl: null }]);
  });
});

test('a chat keeps its newest 500 messages on the phone', () => {
  const all = Array.from({ length: 620 }, (_, i) => message(`m${i}`, i));
  chats().appendMessagesBatch(RAVI, 'dm', 'ravi', all.slice(0, 600));
  append(...all.slice(600));
  expect(stored()).toEqual(all.slice(-500).map(({ id }) => id));
  chats().appendMessagesBatch(RAVI, 'dm', 'ravi', all.slice(0, 50));
  expect(stored()[0]).toBe('m120');
});

test('on a full phone all is shown, and what fits is kept: texts rather than pictures', () => {
  const shown = () => chats().getMessages(RAVI);
  const set = storage.set.bind(storage);
  let room = 0;
  const full = jest.spyOn(storage, 'set').mockImplementation((key, value) => {
    if (String(value).length > room) throw new Error('Full');
    set(key, value);
  });
  const photo = { senderId: 'asha', type: 'image', mediaUrl: `data:${'A'.repeat(5_000)}` } as const;
  chats().ensureConversation(RAVI, 'dm', 'ravi');
  append(message('local-1', 1, { ...photo, status: 'failed' }), message('m2', 2));
  // A page of history, a reader who goes and a look at what is kept leave what only this phone knows.
  chats().appendMessagesBatch(RAVI, 'dm', 'ravi', [message('m3', 3)]);
  chats().forgetOlder(RAVI);
  chats().hydrate();
  expect(shown().map(({ id }) => id)).toEqual(['local-1', 'm2', 'm3']);
  expect(shown()[0]).toMatchObject(photo);

  room = 2_000;
  append(message('m4', 4));
  expect(shown()[0]).toMatchObject(photo);
  full.mockRestore();
  const kept = JSON.parse(storage.getString('chat:asha:messages:dm:ravi') ?? '[]');
  expect(kept.map(({ id, mediaUrl }: ChatMessage) => [id, mediaUrl])).toEqual([
    ['local-1', null],
    ...['m2', 'm3', 'm4'].map((id) => [id, undefined]),
  ]);
});

test('unread are the messages of others, until the chat is read', () => {
  append(message('m1', 1), message('m2', 2), message('mine', 3, { senderId: 'asha' }));
  append(message('third', 4, { senderId: 'somebody' }), message('seen', 5, { status: 'read' }));
  for (const [i, senderId] of ['ravi', 'meera', 'asha'].entries()) {
    chats().appendMessage(GROUP, 'group', 'crew', message(`g${i}`, i, { senderId }));
  }
  expect([unread(RAVI), unread(GROUP)]).toEqual([2, 2]);

  chats().markConversationRead(RAVI);
  expect([unread(RAVI), unread(GROUP)]).toEqual([0, 2]);
  const statuses = () => getMessages(RAVI).map(({ status }) => status);
  expect(statuses()).toEqual(['read', 'read', 'delivered', 'read', 'read']);

  // A status that changed without the index is counted again at the next start.
  chats().updateMessageStatus(GROUP, 'g0', 'read');
  chats().hydrate();
  expect(chats().conversations.find(({ key }) => key === GROUP)?.unreadCount).toBe(1);
});

test('what comes late does not take back how far a message has come', () => {
  const sent = message('mine', 1, { senderId: 'asha', status: 'sent' });
  const statuses = () =>
    [chats().getMessages(RAVI), getMessages(RAVI)].map((messages) => messages.map(({ status }) => status));
  append(message('m1', 0), sent);
  chats().updateMessageStatus(RAVI, 'mine', 'delivered');
  chats().markConversationRead(RAVI);
  append(sent);
  expect(statuses()).toEqual([
    ['read', 'delivered'],
    ['read', 'delivered'],
  ]);

  // History that was asked for before the chat was read, and a receipt of the peer's second phone.
  chats().appendMessagesBatch(RAVI, 'dm', 'ravi', [message('m1', 0), { ...sent, status: 'read' }]);
  chats().updateMessageStatus(RAVI, 'mine', 'delivered');
  expect(statuses()).toEqual([
    ['read', 'read'],
    ['read', 'read'],
  ]);
  expect(unread(RAVI)).toBe(0);
});

test('an opened photo stays opened and an unsent message unsent, whichever copy comes late', () => {
  const photo = message('photo', 1, { type: 'image', viewOnce: true });
  const words = message('words', 2);
  append(photo, words);
  chats().updateViewOnceStatus(RAVI, 'photo', '2026-03-01T11:00:00.000Z');
  chats().unsendMessage(RAVI, 'words');
  append(photo, words);
  chats().appendMessagesBatch(RAVI, 'dm', 'ravi', [{ ...photo, viewedAt: null }, words]);
  for (const kept of [chats().getMessages(RAVI), getMessages(RAVI)]) {
    expect(kept).toMatchObject([
      { viewedAt: '2026-03-01T11:00:00.000Z' },
      { content: 'This message was unsent' },
    ]);
  }
});

test('a message that was being sent when the application was closed has failed', () => {
  const status = () => [chats().getMessages(RAVI)[0]?.status, getMessages(RAVI)[0]?.status];
  append(message('local-1', 1, { senderId: 'asha', status: 'sending' }));
  chats().hydrate();
  expect(status()).toEqual(['sending', 'sending']);

  useChatStore.setState(useChatStore.getInitialState());
  chats().hydrate();
  expect(status()).toEqual(['failed', 'failed']);
});

test('an unsent message loses its words and its picture for good, also where it was answered', () => {
  const replyTo = { messageId: 'm1', senderName: 'Ravi', content: 'text m1' };
  append(message('m1', 1, { type: 'image', mediaUrl: 'https://x/1.jpg' }), message('m2', 2, { replyTo }));
  chats().unsendMessage(RAVI, 'm1');
  const content = 'This message was unsent';
  const gone = { content, mediaUrl: null, unsentAt: expect.any(String) };
  const left = [gone, { content: 'text m2', replyTo: { ...replyTo, content } }];
  expect(chats().getMessages(RAVI)).toMatchObject(left);
  chats().hydrate();
  expect(chats().getMessages(RAVI)).toMatchObject(left);
});

test('reactions and pins that come late do not undo newer ones', () => {
  append(message('m1', 1));
  const [early, late] = ['2026-03-01T11:00:00.000Z', '2026-03-01T12:00:00.000Z'];
  chats().updateReactionSummary(RAVI, 'm1', { '❤️': 2 }, late);
  chats().updatePinStatus(RAVI, 'm1', true, late);
  const shown = chats().getMessages(RAVI);
  chats().updateReactionSummary(RAVI, 'm1', { '❤️': 1 }, early);
  chats().updatePinStatus(RAVI, 'm1', false, early);
  expect(chats().getMessages(RAVI)).toBe(shown);
  expect(shown).toMatchObject([{ reactionSummary: { '❤️': 2 }, isPinned: true }]);
  // The user's own reaction comes without a time and always counts.
  chats().updateReactionSummary(RAVI, 'm1', {});
  expect(chats().getMessages(RAVI)[0]?.reactionSummary).toEqual({});
});

test('the answer to a CP request finds the request in whichever chat it stands', () => {
  append(message('m1', 1));
  const request = message('r1', 2, { senderId: 'meera', type: 'cp_request', bondId: 'bond' });
  chats().appendMessage(dmKey('meera'), 'dm', 'meera', request);
  chats().updateRequestStatus('', 'bond', 'accepted');
  for (const messages of [chats().getMessages(dmKey('meera')), getMessages(dmKey('meera'))]) {
    expect(messages).toMatchObject([{ requestStatus: 'accepted' }]);
  }
});

describe('users of one phone', () => {
  test('find their own chats and nobody else’s, and signing out leaves none', async () => {
    append(message('m1', 1));
    await signIn('meera');
    expect([chats().conversations, chats().getMessages(RAVI)]).toEqual([[], []]);
    append(message('m2', 2));
    await signIn('asha');
    chats().hydrate();
    expect(stored()).toEqual(['m1']);

    storage.set('chat:meera:draft:dm:asha:meera', 'half a sentence');
    storage.set('theme', 'dark');
    await useAuthStore.getState().logout();
    expect(storage.getAllKeys().filter((key) => key.startsWith('chat:'))).toEqual([]);
    expect(storage.getString('theme')).toBe('dark');
    expect(chats()).toMatchObject({
      conversations: [],
      messagesByConversation: {},
      typingByConversation: {},
    });
  });

  test('leave no message behind that arrived while they were signing out', async () => {
    signOutSteps.register('stopVoiceService', () => append(message('late', 1)));
    await useAuthStore.getState().logout();
    signOutSteps.register('stopVoiceService', () => {});
    expect(storage.getAllKeys().filter((key) => key.startsWith('chat:'))).toEqual([]);
    expect(chats().conversations).toEqual([]);
  });
});
