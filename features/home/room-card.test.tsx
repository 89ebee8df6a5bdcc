/*
 * Exercises the room card through what a user sees and touches: the rendered data, the request
 * that a touch starts, and the PIN dialog of locked rooms. A fake backend answers the requests, in
 * several tests through a promise that the test resolves by hand, so that it can act while a
 * request is under way. The query client and the room store outlive a single test, so what is put
 * into them has to be cleared again.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import type { RoomListItem } from '@/shared/wire/room';
import { useRoomStore } from '@/store/room.store';
import { RoomCard } from './room-card';

const HOUR = 3_600_000;
const openRoom = jest.fn();
/**
 * Has no tags, location, seats or count, so the card's defaults show unless a test passes these.
 */
const room = (extras: Partial<RoomListItem> = {}): RoomListItem => ({
  _id: 'r1',
  roomName: 'sunset Lounge',
  description: 'Come in',
  maxSeats: 8,
  ...extras,
});
const show = (extras?: Partial<RoomListItem>) =>
  render(<RoomCard room={room(extras)} onPressRoom={openRoom} />);
/**
 * Refusals built here share the status 403, so the code is what tells a wrong PIN from a ban.
 */
const refusal = (code: string): Reply => ({ status: 403, body: { code, message: 'No.' } });
/**
 * Throws if the dialog is not on the screen. Tests that expect no dialog use `queryByLabelText`,
 * which returns null instead.
 */
const field = () => screen.getByLabelText('4-digit PIN');
const press = (text: string) => fireEvent.press(screen.getByText(text));

beforeEach(() => openRoom.mockClear());
// The tests reuse the id r1, so an entry left in the cache could change whether the next test
// sends a request.
afterEach(() => queryClient.clear());

test("shows the room's data, and the server's count of occupants", async () => {
  // Two of the three seats have a user and there is no server count, so 2 / 8 is expected. The
  // pinning ended an hour ago and the elite mark lasts another hour, so only the latter may show.
  // One time is an ISO string and the other a number, which covers both forms.
  await show({
    tags: ['Demo', 'Chill', 'Music'],
    seatsArray: [{ userId: 'a' }, { userId: null }, { userId: 'b' }],
    location: 'UAE',
    pagePinnedUntil: new Date(Date.now() - HOUR).toISOString(),
    eliteTagUntil: Date.now() + HOUR,
  });
  for (const text of ['🇦🇪', 'Chill', 'Music', '2 / 8', 'LIVE', 'S'])
    expect(screen.getByText(text)).toBeVisible();
  expect(screen.queryByText('Demo')).toBeNull();
  expect(screen.queryByLabelText('Pinned')).toBeNull();
  expect(screen.getAllByLabelText('Elite').length).toBeGreaterThan(0);

  // A count of 0 from the server wins over the one taken seat, so 0 must not be treated as
  // missing. Without tags and a location, the card shows "Party" and the Indian flag.
  await screen.rerender(<RoomCard room={room({ totalOccupants: 0, seatsArray: [{ userId: 'a' }] })} />);
  for (const text of ['🇮🇳', 'Party', '0 / 8']) expect(screen.getByText(text)).toBeVisible();
  expect(screen.queryByText('LIVE')).toBeNull();

  // With listeners there can be more people than seats.
  await screen.rerender(<RoomCard room={room({ totalOccupants: 20 })} />);
  expect(screen.getByText('20 / 8')).toBeVisible();
});

test("fetches the room even though the list's data is in the cache", async () => {
  // Replaced further down. The handler reads the variable when a request comes in, so the second
  // request waits for the second promise.
  let answer = later<Reply>();
  const backend = fakeBackend({ 'GET /rooms/r1': () => answer.promise });
  await show();
  await fireEvent(screen.getByText('8', { exact: false }), 'pressIn');
  expect(queryClient.getQueryData(['room', 'r1'])).toMatchObject({ roomName: 'sunset Lounge' });
  // An update time of 0 makes the list's data count as outdated: it can be shown at once, yet the
  // request still goes out.
  expect(queryClient.getQueryState(['room', 'r1'])?.dataUpdatedAt).toBe(0);
  await waitFor(() => expect(backend.calls).toHaveLength(1));
  await act(async () => answer.give({ body: { _id: 'r1', roomName: 'Sunset' } }));
  await waitFor(() => expect(queryClient.getQueryData(['room', 'r1'])).toMatchObject({ roomName: 'Sunset' }));

  // A minute after the first touch, the room may have a PIN.
  answer = later();
  // Backdates the entry by 60,000 ms, which stands for a minute passing without a wait. The next
  // touch has to reset the time to 0.
  queryClient.setQueryData(['room', 'r1'], { _id: 'r1' }, { updatedAt: Date.now() - 60_000 });
  await fireEvent(screen.getByText('8', { exact: false }), 'pressIn');
  expect(queryClient.getQueryState(['room', 'r1'])?.dataUpdatedAt).toBe(0);
  // Settles the open request so that it doesn't run on after the test.
  await act(async () => answer.give(refusal('PASSWORD_REQUIRED')));
});

test('opens a locked room only with the right PIN', async () => {
  fakeBackend({
    // Some refusals have only a message and no code.
    'GET /rooms/r1': () => ({ status: 403, body: { message: 'This room has a password.' } }),
    'GET /rooms/r1?password=1111': () => refusal('INVALID_PASSWORD'),
    'GET /rooms/r1?password=2222': () => ({ status: 400 }),
    'GET /rooms/r1?password=1234': () => ({ body: { _id: 'r1' } }),
  });
  await show({ hasPassword: true });
  await press('Come in');
  // The letter is dropped, which leaves "11". That is too short, so pressing Join keeps the dialog
  // open with the digits in place.
  await fireEvent.changeText(await screen.findByLabelText('4-digit PIN'), '1a1');
  await press('Join');
  expect(field()).toHaveProp('value', '11');

  // The input is cut to four digits, so "111199" is sent as "1111", which the backend refuses as a
  // wrong PIN.
  await fireEvent.changeText(field(), '111199');
  await press('Join');
  expect(await screen.findByText('Wrong PIN. Try again.')).toBeVisible();
  expect(field()).toHaveProp('value', '');
  // Typing again removes the old error. This PIN gets a plain 400, which says nothing about the
  // PIN, so another message is expected.
  await fireEvent.changeText(field(), '2222');
  expect(screen.queryByText('Wrong PIN. Try again.')).toBeNull();
  await press('Join');
  expect(await screen.findByText("Couldn't check the PIN. Try again.")).toBeVisible();

  await fireEvent.changeText(field(), '1234');
  await press('Join');
  // Comparing the whole list of calls also proves that the failed attempts opened nothing.
  await waitFor(() => expect(openRoom.mock.calls).toEqual([['r1', { pin: '1234' }]]));
  expect(screen.queryByLabelText('4-digit PIN')).toBeNull();
});

test.each([
  ['lets the user in without a PIN', { body: { _id: 'r1' } }],
  ['refuses the user for another reason', refusal('BANNED')],
])('opens a locked room without asking for a PIN if it %s', async (_, reply) => {
  // The answer is held back so that the second press falls into the running request. Both presses
  // together may cause one request and one opening.
  const answer = later<Reply>();
  const backend = fakeBackend({ 'GET /rooms/r1': () => answer.promise });
  await show({ hasPassword: true });
  await press('Come in');
  await press('Come in');
  await act(async () => answer.give(reply));
  // The room opens with its id alone, even after a ban: a refusal that isn't about the PIN doesn't
  // stop the card.
  await waitFor(() => expect(openRoom.mock.calls).toEqual([['r1']]));
  expect(backend.calls).toHaveLength(1);
  expect(screen.queryByLabelText('4-digit PIN')).toBeNull();
});

test('does not show the PIN dialog of the previous room when a list reuses the card', async () => {
  fakeBackend({ 'GET /rooms/r1': () => refusal('INVALID_PASSWORD') });
  await show({ hasPassword: true });
  await press('Come in');
  await screen.findByLabelText('4-digit PIN');
  // Gives the mounted card another room, as a recycling list does. The dialog belongs to r1 and
  // must not carry over to r2.
  await screen.rerender(<RoomCard room={room({ _id: 'r2', hasPassword: true })} onPressRoom={openRoom} />);
  expect(screen.queryByLabelText('4-digit PIN')).toBeNull();
});

test.each([
  ['asks for no PIN', refusal('INVALID_PASSWORD')],
  ['opens no room', { body: { _id: 'r1' } }],
])('a slow response %s after the user has entered another room', async (_, reply) => {
  const answer = later<Reply>();
  fakeBackend({ 'GET /rooms/r1': () => answer.promise });
  await show({ hasPassword: true });
  await press('Come in');
  // Set while the request is still open, so the user is already in a room when the answer arrives.
  useRoomStore.getState().setIsInRoomScreen(true);
  await act(async () => answer.give(reply));
  expect(openRoom).not.toHaveBeenCalled();
  expect(screen.queryByLabelText('4-digit PIN')).toBeNull();
  useRoomStore.getState().setIsInRoomScreen(false);
});
