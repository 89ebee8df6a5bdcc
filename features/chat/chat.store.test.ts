/*
 * Checks the chat store together with the phone's storage: the tests send messages and events
 * through the store's methods, then compare what is in memory with what was stored. Both sides
 * matter, because a change can reach one and miss the other. Each test starts with a sign-out,
 * which deletes all chats, and then signs in 'asha', who writes to 'ravi' and others. Full storage
 * is simulated by replacing `storage.set`, and a restart by resetting the store's state while the
 * storage stays.
 */
import { storage } from '@/lib/mmkv';
import { signOutSteps } from '@/lib/sign-out';
import { seededRandom } from '@/sandbox/world/random';
import { accessToken, fakeBackend } from '@/scripts/jest/backend';
import type { ChatMessage } from '@/shared/wire/chat';
import type { GiftCardPayload } from '@/shared/wire/gift';
import { useAuthStore } from '@/store/auth.store';
import { useChatStore } from './chat.store';
import { getChatDraft, setChatDraft } from './chat-drafts';
import { dmChatKey } from './chat-keys';
import { dmKey, getConversations, getMessages, groupKey } from './chat-local-store';

/**
 * The key is 'dm:ravi', as the raw storage keys further down show. Drafts use the different key
 * from `dmChatKey`.
 */
const RAVI = dmKey('ravi');
const GROUP = groupKey('crew');
/**
 * A fixed time, so that order and distance depend only on the minutes passed to `message`: minute
 * 90 is 11:30 UTC.
 */
const START = Date.parse('2026-03-01T10:00:00Z');

/**
 * Returns the result of `setSession`, so that tests can wait for it. Signing in over another user
 * empties the store's memory but leaves the storage alone.
 */
const signIn = (userId: string) =>
  useAuthStore
    .getState()
    .setSession({ userId, accessToken: accessToken(3600, userId), refreshToken: `refresh-${userId}` });

/** A message sent `minute` minutes after the start. */
const message = (id: string, minute: number, fields: Partial<ChatMessage> = {}): ChatMessage => ({
  id,
  senderId: 'ravi',
  type: 'text',
  content: `text ${id}`,
  status: 'delivered',
  createdAt: new Date(START + minute * 60_000).toISOString(),
  ...fields,
});
/**
 * Reads the state anew on each call. A state kept in a variable would still show the old lists
 * after an update, because the store replaces them.
 */
const chats = () => useChatStore.getState();
/**
 * Adds the messages one by one, as if they came by socket. Pages of history go through
 * `appendMessagesBatch`, which merges differently.
 */
const append = (...messages: ChatMessage[]) => {
  for (const one of messages) chats().appendMessage(RAVI, 'dm', 'ravi', one);
};
/**
 * Ids from the local store, not from the store's memory, in the order in which they are kept
 * there.
 */
const stored = (key = RAVI) => getMessages(key).map(({ id }) => id);
/**
 * Comes from the stored index of chats, and is undefined if the chat has no entry.
 */
const unread = (key: string) => getConversations().find((entry) => entry.key === key)?.unreadCount;

// Signing out comes first, because it deletes what the previous test left in storage and in
// memory. Without it, ids such as 'm1' would meet older messages with the same id.
beforeEach(async () => {
  fakeBackend({});
  await useAuthStore.getState().logout();
  await signIn('asha');
});

test('a deleted chat begins anew with the next message', () => {
  append(message('unwanted', 0));
  chats().removeConversation(RAVI);
  // Both the messages and the entry in the index must go, otherwise an empty chat would stay in
  // the inbox.
  expect([stored(), getConversations()]).toEqual([[], []]);
  append(message('next', 1));
  expect(chats().getMessages(RAVI)).toMatchObject([{ id: 'next' }]);
});

test('stores each message once and in order, however often and in whatever order it arrives', () => {
  // The fixed seed makes every run deliver the same sequence, so a failure can be repeated. The
  // generator is shared by all rounds, so the rounds differ from each other.
  const random = seededRandom('deliveries');
  for (let round = 0; round < 40; round++) {
    // Twelve messages, one minute apart. About half are the user's own and say only 'ok' or 'yes',
    // so several local copies can have the same text and could be confused.
    const all = Array.from({ length: 12 }, (_, i) =>
      message(
        `m${i}`,
        i,
        random.next() < 0.5 ? { senderId: 'asha', content: random.pick(['ok', 'yes']) } : {},
      ),
    );
    // A message can arrive by socket, as the response to sending it, and in a page of history.
    const singles = random.shuffled([...all, ...random.shuffled(all).slice(0, 6)]);
    // There are 18 deliveries: each of the 12 messages once, and 6 of them a second time.
    for (const one of singles) {
      const isMine = one.senderId === 'asha';
      // A local copy is added only while the server's message is not stored yet. Afterwards no
      // further server message would be due to replace it, and it would remain as an extra entry.
      if (isMine && !stored().includes(one.id)) append({ ...one, id: `local-${one.id}`, status: 'sending' });
      append(one);
      // After some deliveries a page of four neighbouring messages arrives, shuffled. It can
      // contain messages that are already known as well as ones that haven't come singly yet.
      if (random.next() < 0.3) {
        const from = random.int(0, 8);
        chats().appendMessagesBatch(RAVI, 'dm', 'ravi', random.shuffled(all.slice(from, from + 4)));
      }
    }
    const inOrder = all.map(({ id }) => id);
    expect(stored()).toEqual(inOrder);
    // The list in memory is not sorted, so only its ids are compared. Both sides are sorted as
    // strings, which puts 'm10' before 'm2' but does so on both.
    expect(
      chats()
        .getMessages(RAVI)
        .map(({ id }) => id)
        .sort(),
    ).toEqual([...inOrder].sort());
    // The next round uses the same ids again and must start with an empty chat.
    for (const { id } of all) chats().removeMessage(RAVI, id);
  }
});

describe('a message from the server', () => {
  /** The local copy of a message, shown while it is being sent. */
  const echo = (id: string, minute: number, fields: Partial<ChatMessage> = {}) =>
    message(`local-${id}`, minute, { senderId: 'asha', status: 'sending', content: 'hello', ...fields });
  // The local copy holds the picture itself as a data URL, while the server's message has a web
  // address. The two can't be matched by `mediaUrl`.
  const photo = { type: 'image', content: '[Photo]', mediaUrl: 'data:image/jpeg;base64,AA' };
  // Defaults for the server's message. A case's own fields are spread after them, so the case with
  // sender 'ravi' overrides 'asha'.
  const sent = { senderId: 'asha', status: 'sent' };

  // Each case has a name, the local copies present beforehand, the fields of the server's message
  // and the ids expected in storage, oldest first. A replaced copy is missing from the expected
  // ids.
  test.each<[string, ChatMessage[], Partial<ChatMessage>, string[]]>([
    [
      'replaces its local copy',
      [echo('1', 1), echo('2', 2, { content: 'bye' })],
      { content: 'hello' },
      ['new', 'local-2'],
    ],
    [
      'does not replace the local copy of another text',
      [echo('1', 1)],
      { content: 'other' },
      ['local-1', 'new'],
    ],
    [
      'does not replace the local copy if somebody else wrote the same text',
      [echo('1', 1)],
      { senderId: 'ravi', content: 'hello' },
      ['local-1', 'new'],
    ],
    [
      'replaces the local copy of the older of two photos',
      [echo('1', 1, photo), echo('2', 2, photo)],
      { ...photo, mediaUrl: 'https://x/1.jpg' },
      ['local-2', 'new'],
    ],
    [
      'replaces a photo that is being sent rather than a failed one, which can be sent again',
      [echo('1', 1, { ...photo, status: 'failed' }), echo('2', 2, photo)],
      { ...photo, mediaUrl: 'https://x/1.jpg' },
      ['local-1', 'new'],
    ],
    [
      'does not replace a photo that was sent much later',
      [echo('1', 90, { ...photo, status: 'failed' })],
      { ...photo, mediaUrl: 'https://x/1.jpg' },
      ['new', 'local-1'],
    ],
    [
      'replaces a failed local copy, because only the response was lost',
      [echo('1', 1, { status: 'failed' })],
      { content: 'hello' },
      ['new'],
    ],
  ])('%s', (_, echoes, fields, expected) => {
    // Every case runs twice, since a server message can arrive singly or in a page and both ways
    // must choose the same local copy.
    for (const receive of [
      append,
      (one: ChatMessage) => chats().appendMessagesBatch(RAVI, 'dm', 'ravi', [one]),
    ]) {
      append(...echoes);
      // Messages are sorted by time, so this decides whether the new one is expected first or last.
      const minute = expected[0] === 'new' ? 0 : 9;
      // In the case of the photo sent much later, the copy is at minute 90 and the new message at
      // minute 0. The other photo cases are at most 8 minutes apart, so there the copy still
      // matches.
      receive(message('new', minute, { ...sent, ...fields }));
      expect(stored()).toEqual(expected);
      // Empties the chat for the second way of receiving. The expected ids are enough, because the
      // line before has shown that nothing else is stored.
      for (const id of expected) chats().removeMessage(RAVI, id);
    }
  });

  test('keeps fields that a later copy omits, and clears those that it sets to null', () => {
    const giftPayload = { giftId: 'rose' } as GiftCardPayload;
    append(message('m1', 1, { type: 'gift', giftPayload, mediaUrl: 'https://x/rose.png' }));
    // The same id again, now without `giftPayload` and with `mediaUrl` set to null. Only the
    // second is a statement about the field; taking the missing one as a deletion would empty the
    // gift card.
    append(message('m1', 1, { type: 'gift', mediaUrl: null }));
    expect(getMessages(RAVI)).toMatchObject([{ giftPayload: { giftId: 'rose' }, mediaUrl: null }]);
  });
});

test('stores the newest 500 messages of a chat', () => {
  const all = Array.from({ length: 620 }, (_, i) => message(`m${i}`, i));
  // The first 600 come as a page and the last 20 singly, so the limit is checked on both paths.
  chats().appendMessagesBatch(RAVI, 'dm', 'ravi', all.slice(0, 600));
  append(...all.slice(600));
  expect(stored()).toEqual(all.slice(-500).map(({ id }) => id));
  // All of these are older than what is stored. 620 messages minus 500 leaves 'm120' as the
  // oldest, and a page with 'm0' to 'm49' must not push out newer ones.
  chats().appendMessagesBatch(RAVI, 'dm', 'ravi', all.slice(0, 50));
  expect(stored()[0]).toBe('m120');
});

test('shows all messages when the storage is full, and stores those that fit, without photos', () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  const shown = () => chats().getMessages(RAVI);
  // Taken before the spy is installed. Calling `storage.set` inside the mock would call the mock
  // again without end.
  const set = storage.set.bind(storage);
  // A limit for each single value, not for the total. With 0, every value that isn't empty fails.
  let freeSpace = 0;
  const full = jest.spyOn(storage, 'set').mockImplementation((key, value) => {
    if (String(value).length > freeSpace) throw new Error('Full');
    set(key, value);
  });
  // Longer than the 2,000 characters allowed later, so this message can be stored only without its
  // picture.
  const photo = { senderId: 'asha', type: 'image', mediaUrl: `data:${'A'.repeat(5_000)}` } as const;
  chats().ensureConversation(RAVI, 'dm', 'ravi');
  append(message('local-1', 1, { ...photo, status: 'failed' }), message('m2', 2));
  // Loading history, leaving the chat and hydrating must all keep what could not be stored.
  chats().appendMessagesBatch(RAVI, 'dm', 'ravi', [message('m3', 3)]);
  // `forgetOlder` and `hydrate` both replace the list in memory with what the local store returns,
  // so that store must also return messages it failed to write.
  chats().forgetOlder(RAVI);
  chats().hydrate();
  expect(shown().map(({ id }) => id)).toEqual(['local-1', 'm2', 'm3']);
  expect(shown()[0]).toMatchObject(photo);

  // Enough for the four messages as text, but not for the picture. The next message triggers
  // another attempt to write the whole chat.
  freeSpace = 2_000;
  append(message('m4', 4));
  expect(shown()[0]).toMatchObject(photo);
  full.mockRestore();
  // Reads the raw value, because the lists in memory still contain the photo.
  const kept = JSON.parse(storage.getString('chat:asha:messages:dm:ravi') ?? '[]');
  // The photo's address was removed and is null. The text messages never had one, so it is
  // undefined.
  expect(kept.map(({ id, mediaUrl }: ChatMessage) => [id, mediaUrl])).toEqual([
    ['local-1', null],
    ...['m2', 'm3', 'm4'].map((id) => [id, undefined]),
  ]);
});

test('when the storage is full, old chats are deleted, but none with a message that is still to be sent', () => {
  const others = ['meera', 'kabir', 'dhruv'].map(dmKey);
  // 'meera' has the oldest chat and 'dhruv' the newest. The message to 'meera' has the usual
  // status 'delivered', so only its id beginning with 'local-' marks it as still to be sent.
  others.forEach((key, at) => {
    const said = message(at === 0 ? 'local-1' : `old-${at}`, at, {
      senderId: 'asha',
      content: 'A'.repeat(2_000),
    });
    // Cuts off 'dm:', so 'dm:meera' becomes 'meera'.
    chats().appendMessage(key, 'dm', key.slice(3), said);
  });
  const set = storage.set.bind(storage);
  /** How many characters are stored, without the value of `ignoredKey`. */
  const used = (ignoredKey: string) =>
    storage
      .getAllKeys()
      .reduce((sum, key) => sum + (key === ignoredKey ? 0 : (storage.getString(key)?.length ?? 0)), 0);
  // The limit is exactly what is in use now, so anything additional fits only after something has
  // been deleted.
  const freeSpace = used('');
  const full = jest.spyOn(storage, 'set').mockImplementation((key, value) => {
    // The old value under the same key doesn't count, because the new one takes its place.
    if (used(key) + String(value).length > freeSpace) throw new Error('Full');
    set(key, value);
  });
  // Saving a draft is what runs out of space here: making room must work for everything chats
  // store, not just for messages.
  setChatDraft(dmChatKey('ravi'), 'half a sentence');
  full.mockRestore();
  expect(getChatDraft(dmChatKey('ravi'))).toBe('half a sentence');
  const isOnPhone = (key: string) => storage.contains(`chat:asha:messages:${key}`);
  // By age 'meera' would go first, but that chat has an unsent message. 'kabir' is next, and
  // deleting it frees about 2,000 characters, so 'dhruv' stays.
  expect(others.map(isOnPhone)).toEqual([true, false, true]);

  // Loading older messages keeps the newest ones of a chat whose stored copy was removed.
  const [, removedChat = ''] = others;
  // 'old-1' now exists only in memory. The page contains a message one minute older, and both must
  // remain, in order of time.
  chats().appendMessagesBatch(removedChat, 'dm', 'kabir', [message('older', 0)]);
  expect(
    chats()
      .getMessages(removedChat)
      .map(({ id }) => id),
  ).toEqual(['older', 'old-1']);
});

test('counts messages of others as unread until the chat is read', () => {
  append(message('m1', 1), message('m2', 2), message('mine', 3, { senderId: 'asha' }));
  // Neither counts: the sender of 'third' is not the peer of this direct chat, and 'seen' has been
  // read already. That leaves 'm1' and 'm2'.
  append(message('third', 4, { senderId: 'somebody' }), message('seen', 5, { status: 'read' }));
  // In a group every sender except the user counts, so 'g0' and 'g1' give 2 and the user's own
  // 'g2' adds nothing.
  for (const [i, senderId] of ['ravi', 'meera', 'asha'].entries()) {
    chats().appendMessage(GROUP, 'group', 'crew', message(`g${i}`, i, { senderId }));
  }
  expect([unread(RAVI), unread(GROUP)]).toEqual([2, 2]);

  chats().markConversationRead(RAVI);
  expect([unread(RAVI), unread(GROUP)]).toEqual([0, 2]);
  const statuses = () => getMessages(RAVI).map(({ status }) => status);
  // The user's own message stays 'delivered', because only the peer's reading can change it.
  // 'third' becomes 'read' although it was not counted.
  expect(statuses()).toEqual(['read', 'read', 'delivered', 'read', 'read']);

  // `hydrate` recounts, because a changed status does not update the index.
  chats().updateMessageStatus(GROUP, 'g0', 'read');
  chats().hydrate();
  // 'g0' is read, so only 'g1' is left.
  expect(chats().conversations.find(({ key }) => key === GROUP)?.unreadCount).toBe(1);
});

test('a late copy or receipt does not reset the status of a message', () => {
  const sent = message('mine', 1, { senderId: 'asha', status: 'sent' });
  // Statuses in memory first, then in storage. The two are updated by separate code and could
  // drift apart.
  const statuses = () =>
    [chats().getMessages(RAVI), getMessages(RAVI)].map((messages) => messages.map(({ status }) => status));
  append(message('m1', 0), sent);
  chats().updateMessageStatus(RAVI, 'mine', 'delivered');
  chats().markConversationRead(RAVI);
  // The response to sending arrives after the receipt and still says 'sent'. It must not take the
  // status back from 'delivered'.
  append(sent);
  expect(statuses()).toEqual([
    ['read', 'delivered'],
    ['read', 'delivered'],
  ]);

  // A page requested before the chat was read, and a late receipt from the peer's second phone.
  chats().appendMessagesBatch(RAVI, 'dm', 'ravi', [message('m1', 0), { ...sent, status: 'read' }]);
  // 'read' came with the page, so this receipt is overtaken and ignored. In the same page 'm1' was
  // still 'delivered', but stays 'read'.
  chats().updateMessageStatus(RAVI, 'mine', 'delivered');
  expect(statuses()).toEqual([
    ['read', 'read'],
    ['read', 'read'],
  ]);
  expect(unread(RAVI)).toBe(0);
});

test('a receipt counts even if it arrives before the response to the sender', () => {
  // No message has this id yet, so there is nothing to change. The store remembers the id and
  // raises the status from 'sent' to 'delivered' when the message is added.
  chats().updateMessageStatus(RAVI, 'mine', 'delivered');
  append(message('mine', 1, { senderId: 'asha', status: 'sent' }));
  expect(chats().getMessages(RAVI)[0]?.status).toBe('delivered');
});

test('a late copy does not reopen a viewed photo or restore an unsent message', () => {
  const photo = message('photo', 1, { type: 'image', viewOnce: true });
  const words = message('words', 2);
  append(photo, words);
  chats().updateViewOnceStatus(RAVI, 'photo', '2026-03-01T11:00:00.000Z');
  chats().unsendMessage(RAVI, 'words');
  append(photo, words);
  // Here null must not clear the field, unlike `mediaUrl` in the test above: a photo that was
  // viewed once stays viewed, whatever an older page says.
  chats().appendMessagesBatch(RAVI, 'dm', 'ravi', [{ ...photo, viewedAt: null }, words]);
  for (const kept of [chats().getMessages(RAVI), getMessages(RAVI)]) {
    expect(kept).toMatchObject([
      { viewedAt: '2026-03-01T11:00:00.000Z' },
      { content: 'This message was unsent' },
    ]);
  }
});

test('a message that was being sent when the application closed is marked as failed', () => {
  const status = () => [chats().getMessages(RAVI)[0]?.status, getMessages(RAVI)[0]?.status];
  append(message('local-1', 1, { senderId: 'asha', status: 'sending' }));
  // The message is still in memory, so its sending may still be running and `hydrate` leaves it
  // alone.
  chats().hydrate();
  expect(status()).toEqual(['sending', 'sending']);

  // Acts as a restart: memory is empty, but the storage still holds the message as 'sending'.
  // Nothing is left that could finish sending it, so it becomes 'failed' and can be sent again.
  useChatStore.setState(useChatStore.getInitialState());
  chats().hydrate();
  expect(status()).toEqual(['failed', 'failed']);
});

test('unsending removes a message’s text and photo, also from replies that quote it', () => {
  const replyTo = { messageId: 'm1', senderName: 'Ravi', content: 'text m1' };
  append(message('m1', 1, { type: 'image', mediaUrl: 'https://x/1.jpg' }), message('m2', 2, { replyTo }));
  chats().unsendMessage(RAVI, 'm1');
  const content = 'This message was unsent';
  // The time of unsending is set during the call, so only its type is checked.
  const gone = { content, mediaUrl: null, unsentAt: expect.any(String) };
  const left = [gone, { content: 'text m2', replyTo: { ...replyTo, content } }];
  expect(chats().getMessages(RAVI)).toMatchObject(left);
  // Reloads from storage, which shows that the text and the photo are gone there as well as on the
  // screen.
  chats().hydrate();
  expect(chats().getMessages(RAVI)).toMatchObject(left);
});

test('late updates do not overwrite newer reactions and pins', () => {
  append(message('m1', 1));
  const [early, late] = ['2026-03-01T11:00:00.000Z', '2026-03-01T12:00:00.000Z'];
  chats().updateReactionSummary(RAVI, 'm1', { '❤️': 2 }, late);
  chats().updatePinStatus(RAVI, 'm1', true, late);
  const shown = chats().getMessages(RAVI);
  chats().updateReactionSummary(RAVI, 'm1', { '❤️': 1 }, early);
  chats().updatePinStatus(RAVI, 'm1', false, early);
  // Compares the object itself, not its content. An ignored update must leave the list as it is,
  // because a new list would make the chat render again.
  expect(chats().getMessages(RAVI)).toBe(shown);
  expect(shown).toMatchObject([{ reactionSummary: { '❤️': 2 }, isPinned: true }]);
  // The user's own reaction has no timestamp and always applies.
  chats().updateReactionSummary(RAVI, 'm1', {});
  expect(chats().getMessages(RAVI)[0]?.reactionSummary).toEqual({});
});

test('the answer to a request to become a couple is applied in whichever chat contains the request', () => {
  // No chat is loaded under this key, so the store has to search all loaded chats.
  const unknownChat = '';
  append(message('m1', 1));
  const request = message('r1', 2, { senderId: 'meera', type: 'cp_request', bondId: 'bond' });
  chats().appendMessage(dmKey('meera'), 'dm', 'meera', request);
  // Matches by `bondId`, as the message's own id is 'r1'. The chat with 'ravi' is loaded too and
  // has no match, so the search must go past it.
  chats().updateRequestStatus(unknownChat, 'bond', 'accepted');
  for (const messages of [chats().getMessages(dmKey('meera')), getMessages(dmKey('meera'))]) {
    expect(messages).toMatchObject([{ requestStatus: 'accepted' }]);
  }
});

describe('several users on one phone', () => {
  test('see only their own chats, and signing out deletes them all', async () => {
    append(message('m1', 1));
    // Changes the user without signing out. Memory is emptied, but the chats of 'asha' stay in
    // storage under keys that contain the user's id.
    await signIn('meera');
    expect([chats().conversations, chats().getMessages(RAVI)]).toEqual([[], []]);
    append(message('m2', 2));
    await signIn('asha');
    chats().hydrate();
    expect(stored()).toEqual(['m1']);

    // Written directly under the key of the user who is not signed in. Signing out must delete the
    // chats of everybody who used this phone, not only those of the current user.
    storage.set('chat:meera:draft:dm:asha:meera', 'half a sentence');
    // A setting without the prefix 'chat:', to show that the rest of the storage is kept.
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

  test('find no messages that arrived during a sign-out', async () => {
    // Any step of the sign-out will do.
    signOutSteps.register('stopVoiceService', () => append(message('late', 1)));
    await useAuthStore.getState().logout();
    // Registers an empty step under the same name, so that later sign-outs don't add the message
    // again.
    signOutSteps.register('stopVoiceService', () => {});
    expect(storage.getAllKeys().filter((key) => key.startsWith('chat:'))).toEqual([]);
    expect(chats().conversations).toEqual([]);
  });
});
