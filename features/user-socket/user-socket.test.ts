// Sends events from the sandbox over a real socket, and checks stores, caches, toasts and listeners.

import { QueryObserver } from '@tanstack/react-query';
import { renderHook } from '@testing-library/react-native/pure';
import { AppState } from 'react-native';
import WebSocket from 'ws';
import { useChatStore } from '@/features/chat/chat.store';
import { dmChatKey } from '@/features/chat/chat-keys';
import { inboxPagesQuery } from '@/features/chat/lists';
import { forgetMute, rememberMute } from '@/features/chat/muting';
import { setActiveView } from '@/lib/active-view';
import { useDialogStore, useInAppToastStore } from '@/lib/alert';
import { ApiError } from '@/lib/api/error';
import { getLatestBalanceVersion } from '@/lib/balance-guard';
import * as buses from '@/lib/event-buses';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { createSandbox, type Sandbox } from '@/sandbox/server';
import { caller, signedIn } from '@/sandbox/test-client';
import { httpFetch } from '@/sandbox/test-fetch';
import { until } from '@/scripts/jest/waiting';
import type { ChatMessage } from '@/shared/wire/chat';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { useChatSocketSync } from './use-chat-socket-sync';

type Account = Awaited<ReturnType<typeof signedIn>>;
/**
 * The tests share one sandbox, one signed-in user and one mounted hook, so what a test leaves in a
 * store or on the server is there for the next.
 */
let sandbox: Sandbox;
let asha: Account;
let ravi: Account;
/**
 * The reconnect test unmounts this hook and stores a new one here, so `afterAll` has to read the
 * variable instead of keeping the first hook.
 */
let mountedHook: Awaited<ReturnType<typeof renderHook>> | undefined;
/**
 * Cuts off the scheme and host and keeps the path and query, so that a configured address can be
 * put behind the sandbox's own. A bare path stays as it is.
 */
const withoutOrigin = (address: string) => address.replace(/^[a-z]+:\/\/[^/]+/, '');

/**
 * Requests that have started but not settled. `beforeEach` waits for zero before it clears
 * anything.
 */
let runningRequests = 0;
const toasts: object[] = [];
/** What the listeners of the event buses have got. */
const heard: string[] = [];
const control = (path: string, body: object) => caller(sandbox).call('POST', `/sandbox/${path}`, body);

/**
 * Gives each marker a group id of its own. With a reused id, the typing entry of an earlier push
 * would end the wait at once.
 */
let marks = 0;
/** Sends events to Asha, followed by a marker event, and waits until that one is handled. */
async function push(...events: object[]) {
  const groupId = `mark-${++marks}`;
  // The marker goes last, and each event is posted after the previous post was answered. When its
  // typing entry shows up in the store, the events before it have been handled as well. Loads that
  // they started may still be running.
  for (const event of [...events, { type: 'GROUP_TYPING_INDICATOR', payload: { groupId, isTyping: true } }])
    await control('push', { user: 'asha', event });
  await until(() => `group:${groupId}` in useChatStore.getState().typingByConversation);
  // Lets promise callbacks that are already queued run before the caller checks anything.
  await Promise.resolve();
}

/** Pushes an event, and makes all random delays that it starts this part of their maximum. */
async function pushWithDelay(part: number, event: object) {
  // A part of 0.999 keeps delayed work away for nearly its longest time, and 0 starts it almost at
  // once. The mock ends after the push, so delays drawn later are random again.
  const random = jest.spyOn(Math, 'random').mockReturnValue(part);
  await push(event);
  random.mockRestore();
}

// The order matters: `fetch` and `WebSocket` must point to the sandbox before anyone signs in, and
// the session must be in the store before the hook is rendered, because the hook connects only
// with an access token. Waiting for "open" spares the first test a race with the connection.
beforeAll(async () => {
  // Socket events reach the hook outside of `act`.
  (globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean }).IS_REACT_ACT_ENVIRONMENT = false;
  sandbox = await createSandbox();
  // Sends the application's requests to the sandbox, whatever host they name. `finally` also
  // counts down after a failed request. Otherwise `beforeEach` would wait for zero in vain.
  globalThis.fetch = ((address: string, init: object) => {
    runningRequests += 1;
    return httpFetch(sandbox.url + withoutOrigin(address), init).finally(() => {
      runningRequests -= 1;
    });
  }) as unknown as typeof fetch;
  // Replacing "http" at the start also turns "https" into "wss".
  globalThis.WebSocket = class extends WebSocket {
    constructor(address: string) {
      super(sandbox.url.replace('http', 'ws') + withoutOrigin(address));
    }
  } as unknown as typeof globalThis.WebSocket;

  // The store also reports when a toast goes away, and then `currentToast` is empty. Type and
  // avatar are left out, so the tests don't check them.
  useInAppToastStore.subscribe(({ currentToast }) => {
    if (!currentToast) return;
    const { title, body, url } = currentToast;
    toasts.push({ title, body, url });
  });
  // Each entry starts with a word for its bus. An event that reaches two buses therefore leaves
  // two entries, in the order in which the buses were called.
  buses.onLudoState(({ _id }) => heard.push(`ludo ${_id}`));
  buses.onGameResult(({ matchId }) => heard.push(`result ${matchId}`));
  buses.onTableGameEvent(({ type }) => heard.push(`table ${type}`));
  buses.onRoundGamePhase('greedy', ({ phase }) => heard.push(`round ${phase}`));
  buses.onRoundGameSettled('greedy', () => heard.push('settled'));
  buses.onBlindDateEvent(({ type }) => heard.push(`date ${type}`));
  buses.onGameMatchEvent(({ type, gameType }) => heard.push(`match ${type} ${gameType}`));

  asha = await signedIn(sandbox, 'asha');
  ravi = await signedIn(sandbox, 'ravi');
  // The application acts as Asha. Ravi has no hook here and acts through REST calls or through
  // events that name him as the sender.
  await useAuthStore.getState().setSession(asha.session);
  const hook = await renderHook(() => useChatSocketSync());
  mountedHook = hook as typeof mountedHook;
  await until(() => hook.result.current.status === 'open');
});
// The hook goes first, so that it no longer holds a connection when the server closes.
afterAll(async () => {
  await mountedHook?.unmount();
  await sandbox.close();
});
beforeEach(async () => {
  // Otherwise an event that the previous test has caused could arrive in this one.
  await until(() => runningRequests === 0);
  // Without arguments, this sends just the marker. Events that the finished requests have caused
  // arrive before it, and are then wiped by the lines below.
  await push();
  setActiveView(null);
  toasts.length = 0;
  heard.length = 0;
  // The chat store is not cleared. Messages of earlier tests remain, so tests look for the last
  // message, a new id or a changed length.
  queryClient.clear();
});

/**
 * `toEqual` treats an undefined `url` like a missing one, so a toast without a link needs no
 * special case.
 */
const toast = (title: string, body: string, url?: string) => ({ title, body, url });

describe('each event updates what depends on it', () => {
  // `payload` holds the details of the category. `more` holds fields that stand beside it, such as
  // the notification's own title, body and link.
  const notification = (category: string, payload: object, more = {}) => ({
    type: 'NOTIFICATION_CREATED',
    payload: { category, payload, ...more },
  });

  /** The key of the notification list. Every notification makes it stale. */
  const list = [['notifications']];

  // Each row has a name, an event and its expected effects. An effect that is left out must not
  // occur: the row for "here" expects no toast, because the user is in that room. "constructor"
  // and "toString" are names that plain objects inherit, so these rows fail if a lookup by name
  // accepts inherited members. A level without a number still makes the profiles stale, but shows
  // no toast.
  test.each<[string, object, { toast?: unknown; stale?: string[][]; heard?: string[] }]>([
    [
      'several gifts',
      notification('gift', { senderName: 'Ravi', quantity: 3, giftName: 'Rose', senderId: 'r' }),
      {
        toast: toast('Gift Received 🎁', 'Ravi sent you 3x Rose', 'tavrio://user/r'),
        stale: [...list, ['wallet']],
      },
    ],
    [
      'coins from a merchant, in a notification with a text of its own',
      notification('other', {}, { title: 'Wow', body: 'For you', deepLink: 'tavrio://wallet' }),
      { toast: toast('Wow', 'For you', 'tavrio://wallet'), stale: [...list, ['wallet']] },
    ],
    [
      'an invitation to another room',
      notification('room_invite', { roomId: 'other', fromUsername: 'ravi', roomName: 'Den' }),
      {
        toast: toast('Room Invite 🎤', '@ravi invited you to join "Den"', 'tavrio://rooms/other'),
        stale: list,
      },
    ],
    ['an invitation to the room one is in', notification('room_invite', { roomId: 'here' }), { stale: list }],
    [
      'an agency that dismisses its host',
      notification('agency_request', {}, { title: 'Raagini Live', body: 'No longer a host' }),
      {
        toast: toast('Raagini Live', 'No longer a host'),
        stale: [...list, ['agency-dashboard', '7'], ['wallet']],
      },
    ],
    ['a notification without a text', notification('constructor', {}), { stale: list }],
    [
      'a changed profile',
      { type: 'USER_PROFILE_UPDATED', payload: { userId: 'ravi' } },
      { stale: [['user-profile', 'ravi']] },
    ],
    [
      'a new level',
      { type: 'LEVEL_UP', payload: { level: 7, track: 'Popular' } },
      {
        toast: toast('Level Up! 🌟', 'You reached Level 7 on the Popular track!'),
        stale: [
          ['user-profile', 'ravi'],
          ['user-profile', 'meera'],
        ],
      },
    ],
    [
      'a new level of a couple, which may bring a link between their seats',
      { type: 'CP_LEVEL_UP', payload: { level: 2, bondId: 'b' } },
      { stale: [['room-cp-links', '1']] },
    ],
    [
      'a new level whose number is missing',
      { type: 'LEVEL_UP', payload: {} },
      {
        stale: [
          ['user-profile', 'ravi'],
          ['user-profile', 'meera'],
        ],
      },
    ],
    ['a season', { type: 'SEASON_STARTED' }, { stale: [['season-me']] }],
    ['a war of families', { type: 'CLAN_WAR_BYE' }, { stale: [['my-clan']] }],
    [
      'new admins of a room',
      { type: 'ROOM_ADMINS_UPDATED', payload: { roomId: '1' } },
      { stale: [['room', '1']] },
    ],
    [
      'a bond of friends that the user has to pay for',
      { type: 'FRIEND_CP_INVITER_NEEDS_SC', payload: { partnerName: 'Ravi' } },
      { toast: toast('Super Coins Needed ⚠️', 'Friends CP with Ravi needs 0 SC to complete.') },
    ],
    [
      'the end of a bond of friends',
      { type: 'FRIEND_CP_DISSOLVED' },
      {
        toast: toast('Friends CP Dissolved', 'A Friends CP bond was dissolved.'),
        stale: [['friends-cp', 'ravi']],
      },
    ],
    ['a game of Ludo', { type: 'LUDO_STATE', payload: { match: { _id: 5 } } }, { heard: ['ludo 5'] }],
    [
      'a Ludo event that only counts on the room socket',
      { type: 'LUDO_MATCH_UPDATE', payload: { match: { _id: 5 } } },
      {},
    ],
    [
      'the end of a game',
      { type: 'GAME_RESULT', payload: { matchId: 'm' } },
      { heard: ['result m', 'table GAME_RESULT'] },
    ],
    ['a card game', { type: 'TEEN_PATTI_STATE', payload: {} }, { heard: ['table TEEN_PATTI_STATE'] }],
    ['a game of spies', { type: 'SPY_TURN', payload: {} }, { heard: ['table SPY_TURN'] }],
    [
      'a round',
      { type: 'GAME_ROUND_PHASE', payload: { game: 'Greedy', phase: 'betting' } },
      { heard: ['round betting'] },
    ],
    ['a blind date', { type: 'BLIND_DATE_MATCHED' }, { heard: ['date BLIND_DATE_MATCHED'] }],
    [
      'a search for partners',
      { type: 'MATCHING_CANCELLED', gameType: 'ludo' },
      { heard: ['match MATCHING_CANCELLED ludo', 'date MATCHING_CANCELLED'] },
    ],
    ['an unknown event', { type: 'toString', payload: {} }, {}],
  ])('%s', async (_, event, expected) => {
    // With this room active, an invitation to "here" is silent, while one to "other" shows a
    // toast.
    useRoomStore.setState({ activeRoomId: 'here' });
    // The stale keys are later filtered from this list and keep its order, so a row must name its
    // keys in the same order, such as notifications before wallet. No row expects room 2. It shows
    // that new admins of room 1 don't touch other rooms.
    const cached = [
      ...[
        ['notifications'],
        ['season-me'],
        ['my-clan'],
        ['agency-dashboard', '7'],
        ['room', '1'],
        ['room', '2'],
        ['room-cp-links', '1'],
      ],
      ...[['user-profile', 'ravi'], ['user-profile', 'meera'], ['friends-cp', 'ravi'], ['wallet']],
    ];
    // Writing data makes a query fresh. No component observes these queries, so an invalidation
    // leaves its flag set, where a reload would have cleared it.
    for (const key of cached) queryClient.setQueryData(key, {});
    await push(event);
    useRoomStore.setState({ activeRoomId: null });

    const stale = cached.filter((key) => queryClient.getQueryState(key)?.isInvalidated);
    expect(stale).toEqual(expected.stale ?? []);
    expect(toasts).toEqual(expected.toast ? [expected.toast] : []);
    expect(heard).toEqual(expected.heard ?? []);
  });

  test('celebrations are passed to the room store, but another rocket only while the room is on screen', async () => {
    useRoomStore.setState({ isInRoomScreen: true });
    // The second takeover has no sender and must not replace Ravi's. The one from Asha comes after
    // the user has left the room screen, and must not replace it either.
    await push(
      { type: 'CP_LEVEL_UP', payload: { level: 4, bondId: 'b' } },
      { type: 'GLOBAL_APP_TAKEOVER', payload: { senderName: 'Ravi' } },
      { type: 'GLOBAL_APP_TAKEOVER', payload: {} },
    );
    useRoomStore.setState({ isInRoomScreen: false });
    await push({ type: 'GLOBAL_APP_TAKEOVER', payload: { senderName: 'Asha' } });
    expect(useRoomStore.getState()).toMatchObject({
      activeCpLevelUp: { level: 4, bondId: 'b' },
      activeTakeover: { senderName: 'Ravi' },
    });
  });

  test('an older balance does not overwrite a newer one', async () => {
    const wallet = () => queryClient.getQueryData(['wallet']);
    const settled = (payload: object) => ({
      type: 'GAME_ROUND_SETTLED',
      payload: { game: 'greedy', ...payload },
    });
    queryClient.setQueryData(['wallet'], { superCoins: 3, goldCoins: 1 });
    // Version 5 sets the gold coins to 90, taken from `newBalanceCoins` and not from `balance`.
    // Version 4 is older and is dropped. Version 9 has a text instead of a number as its balance
    // and is dropped, too. The listeners still hear of both settled rounds.
    await push(
      { type: 'GAME_BET_CONFIRMED', payload: { newBalanceCoins: 90, balance: 1, balanceVersion: 5 } },
      settled({ balance: 70, balanceVersion: 4 }),
      settled({ balance: '80', balanceVersion: 9 }),
    );
    expect(wallet()).toEqual({ superCoins: 3, goldCoins: 90, coins: 90 });
    expect(heard).toEqual(['settled', 'settled']);
    // Version 6 is accepted, which shows that the unusable version 9 was not remembered as the
    // latest. For a settled round `balance` counts, so the result is 120 and not 1.
    await push(settled({ balance: 120, newBalanceCoins: 1, balanceVersion: 6 }));
    expect(wallet()).toMatchObject({ goldCoins: 120 });
  });
});

describe('chats', () => {
  const messages = (key: string) => useChatStore.getState().getMessages(key);
  const last = (key: string) => messages(key).at(-1);
  // A function, because `ravi` is set in `beforeAll`, which runs after the body of this
  // `describe`.
  const withRavi = () => `dm:${ravi.userId}`;
  // The given fields come last and can replace the defaults, even the sender. That is how the
  // tests below build messages from Asha herself or without a receiver.
  const fromRavi = (payload: object) => ({
    type: 'CHAT_MESSAGE',
    payload: { senderId: ravi.userId, receiverId: asha.userId, senderName: 'Ravi', ...payload },
  });

  test('a new message is stored, counted as unread and shown as a toast', async () => {
    const content = 'x'.repeat(150);
    // This message goes through the REST call, so the sandbox creates the event itself. There is
    // no marker to wait for, hence the `until` below.
    await ravi.call('POST', '/messages', { receiverId: asha.userId, type: 'text', content });
    await until(() => last(withRavi())?.content === content);
    expect(last(withRavi())?.status).not.toBe('read');
    // The toast shows the first 100 of the 150 characters, while the store keeps the whole text.
    expect(toasts).toEqual([toast('Ravi', 'x'.repeat(100), `tavrio://messages/${ravi.userId}`)]);
  });

  test('a message in the open chat is marked as read and shows no toast', async () => {
    // The active view calls this chat "chat:" plus the peer's id, while the message store uses
    // "dm:" plus the same id.
    setActiveView(`chat:${ravi.userId}`);
    await push(fromRavi({ _id: 'seen', content: 'hi' }));
    expect(last(withRavi())).toMatchObject({ id: 'seen', status: 'read' });
    expect(toasts).toEqual([]);
  });

  // Searches the sandbox's record of requests, which is not emptied between tests here. A group id
  // that an earlier test has reported would be found again, so each test that asks needs its own.
  const isReported = (groupId: string) =>
    sandbox.world('main').requests.some(({ path }) => path === `/groups/${groupId}/read`);
  // `AppState.addEventListener` is a mock. This calls the listeners from its recorded calls,
  // including those of components that have been unmounted since.
  const enter = (state: 'active' | 'background') => {
    for (const [, listener] of jest.mocked(AppState.addEventListener).mock.calls) listener(state);
  };

  test('a message that arrives behind a locked screen is read when the user returns', async () => {
    setActiveView(`chat:${ravi.userId}`);
    enter('background');
    await ravi.call('POST', '/messages', { receiverId: asha.userId, type: 'text', content: 'psst' });
    await until(() => last(withRavi())?.content === 'psst');
    expect(last(withRavi())?.status).not.toBe('read');
    // The return to the foreground makes the hook catch up with the open chat, which marks the
    // message as read. Before that, the open chat alone was not enough.
    enter('active');
    await until(() => last(withRavi())?.status === 'read');
  });

  test('an open chat of a large group is reported as read later, or when the application closes', async () => {
    queryClient.setQueryData(['groups'], [{ _id: 'crowd', memberCount: 9_000 }]);
    setActiveView('group:crowd');
    const payload = { id: 'seen', groupId: 'crowd', senderId: ravi.userId };
    // The long delay keeps the report from being sent before the next line checks that it is still
    // waiting.
    await pushWithDelay(0.999, { type: 'GROUP_MESSAGE', payload });
    expect(isReported('crowd')).toBe(false);
    const closedAt = Date.now();
    enter('background');
    await until(() => isReported('crowd'));
    expect(Date.now() - closedAt).toBeLessThan(2_000);
    // Later tests expect an application in the foreground. Left in the background, their open
    // chats would not count as being read.
    enter('active');
  });

  test('a muted chat shows no toast, even if the inbox has not loaded it', async () => {
    const chatKey = dmChatKey(ravi.userId);
    // The mute is remembered apart from the inbox, whose one cached page is empty. A check that
    // only searched the inbox would find no mute and show the toast.
    rememberMute(chatKey, null);
    const inbox = { pages: [{ items: [], nextCursor: null }], pageParams: [null] };
    queryClient.setQueryData(inboxPagesQuery('main').queryKey, inbox);
    await push(fromRavi({ id: 'unheard' }));
    // Undone before the assertions, so that a failing one doesn't leave the chat muted for the
    // tests that follow.
    forgetMute(chatKey);
    expect(last(withRavi())?.id).toBe('unheard');
    expect(toasts).toEqual([]);
  });

  test('a message from the user’s other device shows no toast', async () => {
    // The sender is the user, so the chat must be found by the receiver. The message belongs to
    // the chat with Ravi, not to one with Asha herself.
    await push(fromRavi({ id: 'mine', senderId: asha.userId, receiverId: ravi.userId }));
    expect(last(withRavi())?.id).toBe('mine');
    expect(toasts).toEqual([]);
  });

  test('the user’s own message is not marked as read because the chat is open', async () => {
    const mine = { id: 'unseen', senderId: asha.userId, status: 'sent' };
    setActiveView(`chat:${ravi.userId}`);
    await push(fromRavi({ ...mine, receiverId: ravi.userId }));
    setActiveView('group:own');
    // With a delay of 0, the group is reported within this test.
    await pushWithDelay(0, { type: 'GROUP_MESSAGE', payload: { ...mine, groupId: 'own' } });
    // Reported later, this group would disturb the next tests.
    await until(() => isReported('own'));
    // The group as a whole is reported as read, but the user's own messages keep the status "sent"
    // in both kinds of chat.
    expect([last(withRavi())?.status, last('group:own')?.status]).toEqual(['sent', 'sent']);
  });

  test('room chat and messages without a valid peer are ignored', async () => {
    const before = messages(withRavi()).length;
    // The four cases are a room id beside the payload, a room id inside it, no receiver, and a
    // message from Ravi to himself, in which Asha has no part.
    await push(
      { ...fromRavi({}), roomId: 'r' },
      fromRavi({ roomId: 'r' }),
      fromRavi({ receiverId: undefined }),
      fromRavi({ receiverId: ravi.userId }),
    );
    expect(messages(withRavi())).toHaveLength(before);
  });

  // Whoever can write has not blocked the user and is not offline, so a cached profile that says
  // so is out of date. The blocking peer is online in the first case, so that only the block can
  // cause the reload.
  test.each([
    ['had blocked the user', { isOnline: true, relation: { blockedMe: true } }],
    ['was offline', { isOnline: false }],
  ])('a message from a peer who %s reloads their profile', async (_, before) => {
    const profile = APP_QUERY_KEYS.user.profile(ravi.userId);
    queryClient.setQueryData(profile, before);
    await push(fromRavi({ id: 'peace' }));
    expect(queryClient.getQueryState(profile)?.isInvalidated).toBe(true);
  });

  test('an unread direct message reloads the inbox, and a message of an unlisted group reloads the groups', async () => {
    const counts = [['inbox-conversations'], ['groups']];
    // The cached list of groups is empty, so the group "counted" is not in it and its unread count
    // has no place to go. That is why the second message must reload the groups, while the direct
    // message leaves them alone.
    for (const key of counts) queryClient.setQueryData(key, []);
    const isStale = () => counts.map((key) => queryClient.getQueryState(key)?.isInvalidated);
    await push(fromRavi({ id: 'uncounted' }));
    expect(isStale()).toEqual([true, false]);
    const payload = { id: 'too', groupId: 'counted', senderId: ravi.userId };
    // The groups are also reloaded after a random delay. That must not happen during the next tests.
    await pushWithDelay(0.999, { type: 'GROUP_MESSAGE', payload });
    expect(isStale()).toEqual([true, true]);
  });

  test('a group message adds to the unread count without reloading all groups', async () => {
    queryClient.setQueryData(['groups'], [{ _id: 'crowd', unreadCount: 2 }]);
    const said = { groupId: 'crowd', senderId: ravi.userId };
    // Servers may send an event twice.
    const heard = { id: 'event-1', ts: 1, type: 'GROUP_MESSAGE', payload: { ...said, id: 'heard' } };
    // The count goes from 2 to 3: the repeated event counts once, and the hidden message of the
    // second push doesn't count at all.
    await push(heard, heard);
    await push({ type: 'GROUP_MESSAGE', payload: { ...said, id: 'unheard', type: 'blocked_hidden' } });
    expect(queryClient.getQueryData(['groups'])).toMatchObject([{ _id: 'crowd', unreadCount: 3 }]);
    expect(queryClient.getQueryState(['groups'])?.isInvalidated).toBe(false);
  });

  test('reloads the inbox after a chat was read on another phone, unless the chat is open here', async () => {
    const read = { type: 'MESSAGE_READ', payload: { conversationId: ravi.userId } };
    const lists = [['inbox-conversations'], ['inbox-pages', 'main']];
    const row = { chatKey: dmChatKey(ravi.userId), unreadCount: 3 };
    // With the chat open, both lists must stay valid. With no chat open, the same event makes both
    // stale. The expected flag is thus the opposite of "open here".
    for (const [view, isCounted] of [
      [`chat:${ravi.userId}`, false],
      [null, true],
    ] as const) {
      setActiveView(view);
      for (const key of lists) queryClient.setQueryData(key, { pages: [{ items: [row] }] });
      await push(read);
      for (const key of lists) expect(queryClient.getQueryState(key)?.isInvalidated).toBe(isCounted);
      // The peer may have read it, not the user.
      expect(queryClient.getQueryData(['inbox-pages', 'main'])).toEqual({ pages: [{ items: [row] }] });
    }
  });

  test('only others appear as typing, even if the server tells the writer, too', async () => {
    // The group is named after the writer, so each event gets an entry of its own and the two can
    // be told apart.
    const typing = (senderId: string) => ({
      type: 'GROUP_TYPING_INDICATOR',
      payload: { groupId: senderId, isTyping: true, senderId },
    });
    await push(typing(asha.userId), typing(ravi.userId));
    const { typingByConversation } = useChatStore.getState();
    expect(typingByConversation[`group:${ravi.userId}`]?.isTyping).toBe(true);
    expect(typingByConversation[`group:${asha.userId}`]).toBeUndefined();
  });

  test('a view-once photo is marked as viewed after opening', async () => {
    await push(fromRavi({ id: 'photo', type: 'image', mediaUrl: '/m/1.jpg', viewOnce: true }));
    expect(last(withRavi())).toMatchObject({ viewOnce: true });
    // The toast names the kind of photo instead of showing a text or the picture.
    expect(toasts).toEqual([toast('Ravi', '📷 View-once photo', `tavrio://messages/${ravi.userId}`)]);
    const viewedAt = '2026-03-01T10:00:00.000Z';
    const parties = { senderId: ravi.userId, receiverId: asha.userId };
    // The event names both parties but no chat, so the chat has to be worked out from them: it is
    // the one with whichever party isn't the user.
    await push({ type: 'DM_VIEW_ONCE_OPENED', payload: { messageId: 'photo', viewedAt, ...parties } });
    expect(last(withRavi())).toMatchObject({ viewedAt });
  });

  test('reactions, pins and unsending are applied to a message, whoever caused them', async () => {
    // The events name a direct chat by both user ids in sorted order, while the store files it
    // under the peer's id alone. The key must be translated, or the reaction and the pin would
    // find no message.
    const chatKey = `dm:${[asha.userId, ravi.userId].sort().join(':')}`;
    const messageId = 'later';
    await push(
      fromRavi({ id: messageId, content: 'oops', createdAt: new Date().toISOString() }),
      { type: 'MESSAGE_REACTION', payload: { chatKey, messageId, reactionSummary: { '❤️': 1 } } },
      { type: 'MESSAGE_PINNED', payload: { chatKey, messageId, action: 'pinned' } },
    );
    const message = () => messages(withRavi()).find(({ id }) => id === messageId);
    expect(message()).toMatchObject({ reactionSummary: { '❤️': 1 }, isPinned: true });
    const parties = { senderId: ravi.userId, receiverId: asha.userId };
    // The cached pins contain the message, so unsending it must make them stale. The message
    // itself stays in the chat, with its content replaced.
    queryClient.setQueryData(['chat-pins', chatKey], { pins: [{ messageId }] });
    await push({ type: 'MESSAGE_UNSENT', payload: { messageId, ...parties } });
    expect(message()).toMatchObject({ content: 'This message was unsent' });
    expect(queryClient.getQueryState(['chat-pins', chatKey])?.isInvalidated).toBe(true);
  });

  test('a group message shows a toast only to mentioned users, and is stored even without an id', async () => {
    const group = (payload: object) => ({
      type: 'GROUP_MESSAGE',
      payload: {
        groupId: 'g',
        groupName: 'Crew',
        senderId: 'x',
        senderName: 'Zoya',
        content: 'hey',
        ...payload,
      },
    });
    // The first message has no id and gets a made-up one, the second has `_id` and the third has
    // `id`. The second mentions somebody else and stays silent. "all" includes the user, so the
    // third gives the one toast.
    await push(group({}), group({ _id: 'b', mentions: ['somebody'] }), group({ id: 'c', mentions: 'all' }));
    const ids = messages('group:g').map(({ id }: ChatMessage) => id);
    expect(ids).toEqual([expect.stringMatching(/^msg-\d+$/), 'b', 'c']);
    expect(toasts).toEqual([toast('Crew (@mention)', 'Zoya: hey', 'tavrio://groups/g')]);
  });

  test('the answer to a request is applied by its bond id, in any chat', async () => {
    const request = (id: string, bondId: string) => fromRavi({ id, bondId, type: 'cp_request' });
    // A request to break a bond carries "break:" before the id, but the answer names just
    // "bond-3". Since a broken bond is what that request asked for, its status becomes "accepted".
    // The events for the second and third bond name no peer, so the bond id must be enough to find
    // the message.
    await push(
      request('r1', 'bond-1'),
      request('r2', 'bond-2'),
      request('r3', 'break:bond-3'),
      { type: 'CP_BOND_FORMED', payload: { bondId: 'bond-1', partnerId: ravi.userId } },
      { type: 'FRIEND_CP_INVITE_DECLINED', payload: { bondId: 'bond-2' } },
      { type: 'CP_BOND_BROKEN', payload: { bondId: 'bond-3' } },
    );
    const status = (wanted: string) => messages(withRavi()).find(({ id }) => id === wanted)?.requestStatus;
    expect(['r1', 'r2', 'r3'].map(status)).toEqual(['accepted', 'declined', 'accepted']);
  });

  test('a screenshot by the peer shows a dialog', async () => {
    await push({ type: 'DM_SCREENSHOT_DETECTED' });
    expect(useDialogStore.getState().currentDialog?.title).toBe('Screenshot Detected');
  });
});

test('a new follower shows a toast, and the notification stays unread until it is opened', async () => {
  const unread = async () => (await asha.call('GET', '/me/notifications/unread-count')).body.count;
  // Makes sure that Ravi isn't following yet, so that the next follow is a new one and creates a
  // notification.
  await ravi.call('DELETE', `/follows/${asha.userId}`);
  // The account may already have unread notifications, so the test compares with this number
  // instead of a fixed one.
  const before = await unread();
  await ravi.call('POST', `/follows/${asha.userId}`);
  await until(() => toasts.length > 0);
  expect(toasts).toEqual([
    toast('New Follower', 'Ravi started following you', `tavrio://user/${ravi.userId}`),
  ]);
  expect(await unread()).toBe(before + 1);
  const { body } = await asha.call('GET', '/me/notifications');
  // Relies on the list starting with the newest notification. The toast alone has not marked it as
  // read.
  await asha.call('POST', `/me/notifications/${body[0]._id}/read`);
  expect(await unread()).toBe(before);
});

test('after an outage, repeats the refresh that failed, but nothing that was refused', async () => {
  // The first load gives "old", the second fails, and later ones give "new". Without `retry:
  // false`, the query could repeat the failed load by itself and hide whether the reconnect did
  // it.
  const load = jest
    .fn(async () => 'new')
    .mockResolvedValueOnce('old')
    .mockRejectedValueOnce(new Error('down'));
  const balance = new QueryObserver(queryClient, { queryKey: ['balance'], queryFn: load, retry: false });
  const refuse = jest.fn(() => Promise.reject(new ApiError('Enter the PIN.', 403, 'PIN_REQUIRED')));
  const room = new QueryObserver(queryClient, { queryKey: ['locked'], queryFn: refuse, retry: false });
  // Subscribing starts both loads and keeps the queries in use until the end of the test.
  const stops = [balance, room].map((one) => one.subscribe(() => {}));
  await until(() => balance.getCurrentResult().data === 'old');
  expect((await balance.refetch()).isError).toBe(true);
  // The hook spreads these retries over up to 15 seconds. With 0 the retry comes at once, and the
  // mock must last until it has happened.
  const random = jest.spyOn(Math, 'random').mockReturnValue(0);
  // The hook has been open before, so the next opening counts as a reconnect and repeats the
  // interrupted loads. The failed refresh is among them. The 403 was an answer from the server, so
  // that load stays at one call.
  await control('close', { user: 'asha', code: 1012 });
  await until(() => balance.getCurrentResult().data === 'new');
  expect(refuse).toHaveBeenCalledTimes(1);
  random.mockRestore();
  for (const stop of stops) stop();
});

test('loads missed messages after a reconnect, and those from before the first connection', async () => {
  setActiveView(`chat:${ravi.userId}`);
  const texts = () =>
    useChatStore
      .getState()
      .getMessages(`dm:${ravi.userId}`)
      .map(({ content }) => content);
  // While the connection is silent, Asha gets no events, although her socket stays open. The
  // message is therefore lost to the socket, which the check before the close confirms.
  await control('silence', { user: 'asha' });
  await ravi.call('POST', '/messages', { receiverId: asha.userId, type: 'text', content: 'missed' });
  await control('silence', { user: 'asha', on: false });
  expect(texts()).not.toContain('missed');
  await control('close', { user: 'asha', code: 4401 });
  await until(() => texts().includes('missed'));
  // The message must not be stored twice, even though reloading may bring messages that the chat
  // already has.
  expect(texts().filter((text) => text === 'missed')).toHaveLength(1);

  // A new hook starts with `wasOpen` unset, so its first opening takes the other branch, which
  // catches up with the open chat alone. Ravi's chat is still the active view from the start of
  // this test.
  await mountedHook?.unmount();
  await ravi.call('POST', '/messages', { receiverId: asha.userId, type: 'text', content: 'too early' });
  // Pictures that failed to load before the first connection wait for this.
  const connected = jest.fn();
  // Registered before the hook is rendered, since a listener added after the opening would miss
  // the signal.
  buses.onConnected(connected);
  mountedHook = await renderHook(() => useChatSocketSync());
  await until(() => texts().includes('too early'));
  expect(connected).toHaveBeenCalledTimes(1);
});

// This test has to stay last, because it signs Asha out, and the push in `beforeEach` needs her
// connection. If version 99 outlived the session, lower versions of the next account would be
// taken for old balances and ignored.
test('a sign-out resets the version of the balance', async () => {
  const payload = { game: 'greedy', balance: 5, balanceVersion: 99 };
  await push({ type: 'GAME_ROUND_SETTLED', payload });
  expect(getLatestBalanceVersion()).toBe(99);
  await useAuthStore.getState().logout();
  expect(getLatestBalanceVersion()).toBe(0);
});
