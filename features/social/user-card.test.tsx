/*
 * Renders the user card over a seeded query cache and a fake backend, then checks which buttons it
 * offers and what pressing them leads to. `open` seeds the cache, renders the card and returns the
 * backend, whose recorded calls show when a request went out. Tests about missing or anonymous
 * data seed and render for themselves. The query client and the stores are shared between tests,
 * so they are reset after each one.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, type Routes } from '@/scripts/jest/backend';
import type { WireSeat } from '@/shared/wire/room';
import { useAuthStore } from '@/store/auth.store';
import { useRoomStore } from '@/store/room.store';
import { UserProfilePopoutModal, type UserProfilePopoutModalProps } from './user-card';

const nothing = () => {};
const asha = { userId: 'u1', displayName: 'Asha' };

/** Opens the card of a user whose data is cached. `routes` respond to its buttons. */
async function open(props: Partial<UserProfilePopoutModalProps> = {}, routes: Routes = {}, friends = [{}]) {
  // The viewer's id differs from Asha's `u1`, so the card counts as somebody else's unless a test
  // passes `isSelf`.
  useAuthStore.setState({ userId: 'me' });
  // `followerCount` makes the record complete for the card, so it stays fresh for a while and no
  // profile request is sent.
  queryClient.setQueryData(['user-profile', 'u1'], { ...asha, username: 'asha', followerCount: 3 });
  queryClient.setQueryData(['cp-profile', 'u1'], { hasCp: false, partner: null });
  // The default list holds one entry without an id, so Asha is not in it and the button reads
  // "Follow". With `[asha]` in both lists she is a friend.
  queryClient.setQueryData(['friends'], friends);
  queryClient.setQueryData(['following-list', 'flat'], friends);
  const backend = fakeBackend(routes);
  const card = <UserProfilePopoutModal visible user={asha} onClose={nothing} {...props} />;
  await render(<QueryClientProvider client={queryClient}>{card}</QueryClientProvider>);
  return backend;
}

// The room store is reset too, because one test puts blocked ids into it that would otherwise hide
// buttons in later tests.
afterEach(() => {
  queryClient.clear();
  useAuthStore.setState({ userId: null });
  useRoomStore.setState(useRoomStore.getInitialState());
});

/**
 * By default the viewer is a plain guest looking at a seated user, as the owner is a third person.
 * The callbacks are present from the start, so a missing button is due to the viewer's role and
 * not to a missing callback.
 */
const inRoom = {
  roomId: 'r1',
  roomOwnerId: 'host',
  seat: { seatIndex: 3, isMuted: false } as WireSeat,
  onSendGift: nothing,
  onMention: nothing,
  onMuteSeatToggle: nothing,
  onKickSeat: nothing,
  onKickFromRoom: nothing,
  onBanFromRoom: nothing,
  onPromoteToggle: nothing,
  onLeaveSeat: nothing,
  onMicToggle: nothing,
};
/**
 * The order in these lists matters: the test compares whole arrays, so a button that moves fails
 * it as well.
 */
const social = ['Follow', 'Gift', 'Message', '@Mention'];
const moderation = ['Kick From Room', 'Ban from room', 'Chat ban'];
const seat = ['Mute seat', 'Remove Seat'];

it.each<[string, Partial<UserProfilePopoutModalProps>, string[]]>([
  ['anybody outside a room', {}, ['Follow', 'Message']],
  ['a guest', inRoom, social],
  ['the owner', { ...inRoom, isHost: true }, [...social, ...seat, ...moderation, 'Make admin']],
  [
    'the owner on the card of an admin',
    { ...inRoom, isHost: true, isTargetModerator: true },
    [...social, ...seat, 'Ban from room', 'Chat ban', 'Remove admin'],
  ],
  ['a moderator', { ...inRoom, isModerator: true }, [...social, ...seat, ...moderation]],
  ['a moderator on the card of the owner', { ...inRoom, isModerator: true, roomOwnerId: 'u1' }, social],
  [
    'a moderator whom the server only allows to mute',
    { ...inRoom, isModerator: true, viewerCanModerate: { u1: ['mute'] } },
    [...social, 'Mute seat'],
  ],
  ['a seated user on their own card', { ...inRoom, isSelf: true }, ['Gift', 'Mute mic', 'Leave']],
  ['a user who opens their own card from a list', { isSelf: true }, []],
  [
    'the owner on the card of an anonymous user without a seat',
    { ...inRoom, isHost: true, seat: null, user: { userId: 'anon_7' } },
    ['@Mention', 'Block', ...moderation],
  ],
])('offers the right actions to %s', async (_, props, tiles) => {
  await open(props);
  // The card has other buttons than its actions, such as those for closing and those that open a
  // profile. They are sorted out by label.
  const close = ['Close', 'Close modal'];
  const isTile = (label: string) => !close.includes(label) && !/^(ID|Open profile)/.test(label);
  const labels = screen.getAllByRole('button').map((button) => button.props.accessibilityLabel as string);
  expect(labels.filter(isTile)).toEqual(tiles);
});

it.each(['blockedMe', 'blockedByMe'])(
  'shows neither "Follow" nor whether the user is online if their record has %s',
  async (block) => {
    // The card opens with an unblocked record first, so the test also covers a block that arrives
    // while the card is shown.
    await open();
    const profile = {
      ...asha,
      username: 'asha',
      followerCount: 3,
      isOnline: true,
      relation: { [block]: true },
    };
    queryClient.setQueryData(['user-profile', 'u1'], profile);
    // Waiting for "Follow" to go proves that the new record has been rendered. "Online" was
    // missing before it too, so checking that first would prove nothing.
    await waitFor(() => expect(screen.queryByLabelText('Follow')).toBeNull());
    expect(screen.queryByText('Online')).toBeNull();
    expect(screen.getByLabelText('Message')).toBeVisible();
  },
);

it('loads nothing about an anonymous user, even if the record has the real id', async () => {
  // With an empty cache, any query that is enabled would have to ask the backend and would appear
  // in `calls`.
  queryClient.clear();
  useAuthStore.setState({ userId: 'me' });
  const { calls } = fakeBackend({});
  const card = <UserProfilePopoutModal visible user={{ ...asha, isAnonymous: true }} onClose={nothing} />;
  await render(<QueryClientProvider client={queryClient}>{card}</QueryClientProvider>);
  expect(screen.getByRole('header', { name: 'Anonymous' })).toBeVisible();
  expect(calls).toEqual([]);
});

it('blocks an anonymous user after a question, and never shows the real name', async () => {
  const user = { ...asha, userId: 'anon_7' };
  const backend = await open({ ...inRoom, user }, { 'POST /me/blocked/anon_7': () => ({ body: {} }) });
  await fireEvent.press(screen.getByLabelText('Block'));
  expect(screen.getByText('Block Anonymous?')).toBeVisible();
  expect(backend.calls).toEqual([]);
  // Both the button on the card and the one in the question read "Block". The question is rendered
  // after the sheet, so its button is the last match.
  await fireEvent.press(screen.getAllByText('Block').at(-1)!);
  expect(await screen.findByText(/^Anonymous is blocked/)).toBeVisible();

  // The card reads a block of an anonymous user from the room store, as there is no profile to
  // hold it.
  await act(() => useRoomStore.setState({ room: { blockedIds: ['anon_7'] } as never }));
  expect(screen.queryByLabelText('Block')).toBeNull();
  expect(screen.getByText('You blocked this user')).toBeVisible();
  expect(screen.queryByText(/Asha/)).toBeNull();
});

it('loads the counts that are missing in the records of chats', async () => {
  queryClient.clear();
  // Without `followerCount` the cached record counts as stale at once, so the card requests the
  // full one.
  queryClient.setQueryData(['user-profile', 'u1'], { ...asha, username: 'asha' });
  fakeBackend({ 'GET /users/u1': () => ({ body: { ...asha, followerCount: 1234 } }) });
  const card = <UserProfilePopoutModal visible user={asha} onClose={nothing} />;
  await render(<QueryClientProvider client={queryClient}>{card}</QueryClientProvider>);
  expect(await screen.findByText('1.2k')).toBeVisible();
});

it('follows a room with its owner, and keeps both if they were followed before', async () => {
  // The first answer says that the room is now unsubscribed, as happens if the viewer had
  // subscribed before. A second call turns it on again, hence the two calls expected below.
  const answers = [{ subscribed: false }, { subscribed: true }];
  const backend = await open(
    { ...inRoom, roomOwnerId: 'u1' },
    {
      'POST /follows/u1': () => ({ status: 409, body: { code: 'ALREADY_FOLLOWING' } }),
      'POST /rooms/r1/subscribe': () => ({ body: answers.shift() }),
      'GET /follows/following': () => ({ body: [asha] }),
      'GET /me/friends': () => ({ body: [] }),
    },
  );
  await fireEvent.press(screen.getByLabelText('Follow'));
  expect(await screen.findByText('You are now following Asha.')).toBeVisible();
  expect(backend.callsOf('POST /rooms/r1/subscribe')).toHaveLength(2);
  // The reloaded lists have Asha among the followed users but not among the friends, which gives
  // "Following" and not "Friends".
  expect(await screen.findByLabelText('Following')).toBeVisible();
});

it('shows a follow as done when only its response was lost', async () => {
  // The first attempt fails with 502, and the repeated one learns that the follow already exists,
  // which counts as success.
  const answers = [{ status: 502 }, { status: 409, body: { code: 'ALREADY_FOLLOWING' } }];
  await open(
    {},
    {
      'POST /follows/u1': () => answers.shift()!,
      'GET /follows/following': () => ({ body: [asha] }),
      'GET /me/friends': () => ({ body: [] }),
    },
  );
  await fireEvent.press(screen.getByLabelText('Follow'));
  // The message needs a second attempt, so it gets more time than the library's default of one
  // second.
  expect(await screen.findByText('You are now following Asha.', undefined, { timeout: 3000 })).toBeVisible();
});

it('asks before it ends a friendship, and says if that failed', async () => {
  const refusal = { status: 429, body: { message: 'Not so fast.' } };
  const backend = await open({}, { 'DELETE /follows/u1': () => refusal }, [asha]);
  await fireEvent.press(screen.getByLabelText('Friends'));
  // Pressing "Friends" may only open the question; the request belongs to the button in it.
  expect(backend.calls).toEqual([]);
  await fireEvent.press(screen.getByText('Unfollow'));
  expect(await screen.findByText('Could not unfollow.')).toBeVisible();
});

it.each([
  ['Kick From Room', 'Kick from room', 'onKickFromRoom'],
  ['Ban from room', 'Ban from room', 'onBanFromRoom'],
])('asks for confirmation before "%s"', async (tile, confirm, callback) => {
  // The computed key replaces one of the empty callbacks of `inRoom`, so the same steps serve both
  // actions.
  const remove = jest.fn();
  await open({ ...inRoom, isHost: true, [callback]: remove });
  await fireEvent.press(screen.getByLabelText(tile));
  expect(remove).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByText(confirm));
  expect(remove).toHaveBeenCalledWith('u1');
});
