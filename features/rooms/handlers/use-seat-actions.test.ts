/*
 * Drives the seat and moderation handlers without React: a plain object stands in for the ref, a
 * fake backend answers the requests, and the real modal and dialog stores show what the user would
 * see. Most checks therefore compare recorded requests with store contents. Requests that a
 * handler starts without awaiting need `settle` before their effect can be read. Both stores
 * outlive a test, so they are reset before each one.
 */
import { useDialogStore } from '@/lib/alert';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { settle } from '@/scripts/jest/waiting';
import type { WireSeat } from '@/shared/wire/room';
import { resetRoomModals, roomModalSetters, useRoomModalsStore } from '../room-modals.store';
import { getModerationMessage } from './moderation-messages';
import { createSeatActions, type SeatActionsParams } from './use-seat-actions';

// The mock returns undefined, which counts as a refused permission. Sitting down therefore goes on
// without a system prompt.
jest.mock('@/lib/permissions', () => ({ ensureMicrophonePermission: jest.fn() }));

const modals = useRoomModalsStore.getState;
const dialog = () => useDialogStore.getState().currentDialog;

const seat = (seatIndex: number, more: Partial<WireSeat> = {}): WireSeat => ({
  seatIndex,
  userId: null,
  isMuted: false,
  isLocked: false,
  micWave: null,
  ...more,
});

/**
 * The right to a locked seat follows `isModerator` unless given. The room's moderator is the
 * exception: may manage seats, but has to ask for a locked one.
 */
const role = (myUserId: string, isModerator = true, canSitOnLockedSeat = isModerator) => ({
  myUserId,
  isModerator,
  canSitOnLockedSeat,
});
const roles = {
  guest: role('guest', false),
  moderator: role('mod', true, false),
  admin: role('admin'),
  owner: role('owner'),
};

/**
 * Builds fresh handlers for a room with a free seat 1, a locked seat 2 and Ravi on seat 3. The
 * acting user is the owner unless `more` says otherwise, because it is spread last. Each call has
 * its own record of a seat being taken, so a double tap must use handlers from one call.
 */
function actionsOf(more: Partial<SeatActionsParams> = {}) {
  const seatsArray = [seat(0), seat(1), seat(2, { isLocked: true }), seat(3, { userId: 'ravi' }), seat(100)];
  const refetchRoom = jest.fn();
  const current = {
    room: { _id: 'r1', ownerId: 'owner', seatsArray, moderators: ['mod'], admins: ['admin'] },
    identityByUserId: {},
    selectedSeatIndex: 3,
    selectedUser: { userId: 'ravi' },
    refetchRoom,
    ...roles.owner,
    ...roomModalSetters,
    ...more,
  } as unknown as SeatActionsParams;
  return { ...createSeatActions({ current }), refetchRoom };
}

// A sheet left open would make the next test's seat taps do nothing, and an old dialog could be
// mistaken for a new one.
beforeEach(() => {
  resetRoomModals();
  useDialogStore.getState().dismissDialog();
});

// Seat 0 belongs to the owner, so even an admin gets nothing there. On seat 100 the owner gets the
// sheet, while an admin sits down directly. Seat 2 is locked: a moderator must ask for it, an
// admin gets the sheet. Seat 7 does not exist in this room, so the tap is ignored.
it.each([
  ['guest', 0, 'nothing'],
  ['admin', 0, 'nothing'],
  ['owner', 0, 'take'],
  ['guest', 2, 'request'],
  ['moderator', 2, 'request'],
  ['admin', 2, 'sheet'],
  ['guest', 1, 'take'],
  ['moderator', 1, 'sheet'],
  ['admin', 100, 'take'],
  ['owner', 100, 'sheet'],
  ['guest', 7, 'nothing'],
] as const)('a %s who taps empty seat %i gets: %s', async (who, seatIndex, outcome) => {
  const backend = fakeBackend({ [`POST /rooms/r1/seats/${seatIndex}/take`]: () => ({ body: {} }) });
  await actionsOf(roles[who]).handleSeatPress(seatIndex, null);
  // The dialog and the sheet are checked before the requests, so `take` means that a request went
  // out and neither of them appeared.
  const seen =
    (dialog()?.title === 'Seat Locked' && 'request') ||
    (modals().emptySeatModalIndex === seatIndex && 'sheet') ||
    (backend.calls.length > 0 ? 'take' : 'nothing');
  expect(seen).toBe(outcome);
});

it('sits down at a double tap, and does not open the own card', async () => {
  fakeBackend({
    'POST /rooms/r1/seats/1/take': () => ({ body: {} }),
    'POST /users/batch': () => ({ body: [] }),
  });
  const setSelectedUser = jest.fn();
  const { handleSeatPress } = actionsOf({ ...roles.guest, setSelectedUser });
  // Not awaited on purpose: the second tap has to arrive while the first is still taking the seat.
  // By then the seat already shows the user, hence the id in the second call.
  const sitting = handleSeatPress(1, null);
  await handleSeatPress(1, 'guest');
  expect(setSelectedUser).not.toHaveBeenCalled();
  await sitting;
  await handleSeatPress(1, 'guest');
  expect(setSelectedUser).toHaveBeenCalled();
});

it('asks the hosts for a locked seat, and takes no tap through an open sheet', async () => {
  const backend = fakeBackend({ 'POST /rooms/r1/raise-hand': () => ({}) });
  const { handleSeatPress } = actionsOf(roles.guest);
  await handleSeatPress(2);
  // Labels count from one, so seat index 2 reads as Seat #3, while the request still carries 2.
  expect(dialog()?.message).toContain('Seat #3?');
  dialog()
    ?.buttons.find(({ text }) => text === 'Request Seat')
    ?.onPress?.();
  await settle();
  expect([backend.calls[0]?.body, dialog()?.title]).toEqual([{ seatIndex: 2 }, 'Request Sent']);
  // The gift drawer is not among the sheets that let a tap through. Seat 1 is free, so without
  // that check a second request would go out.
  roomModalSetters.setGiftDrawerVisible(true);
  await handleSeatPress(1);
  expect(backend.calls).toHaveLength(1);
});

it('opens the card of a stranger at once and completes it, if it is still the one shown', async () => {
  const ravi = { userId: 'ravi', displayName: 'Ravi' };
  const backend = fakeBackend({ 'POST /users/batch': () => ({ body: [ravi] }) });
  const { handleSeatPress } = actionsOf();
  await handleSeatPress(3, 'ravi');
  expect(modals()).toMatchObject({ selectedSeatIndex: 3, selectedUser: { displayName: 'Guest' } });
  await settle();
  expect(modals().selectedUser).toEqual(ravi);

  // Closing the card before the answer arrives must keep it closed: a late record may fill the
  // card of the same user, but not reopen it.
  roomModalSetters.setSelectedUser(null);
  await handleSeatPress(3, 'ravi');
  roomModalSetters.setSelectedUser(null);
  await settle();
  expect(modals().selectedUser).toBeNull();

  await handleSeatPress(1, 'anon_1');
  expect(modals().selectedUser).toMatchObject({ displayName: 'Anonymous', isAnonymous: true });
  // The two requests are those for Ravi, who is not in the identity cache of this room either
  // time. The anonymous user is never looked up.
  expect(backend.calls).toHaveLength(2);
});

// A code with its own moderation text opens the notice and closes the card. BUSY has none, so the
// server's message appears in a dialog and the card stays open for another try.
it('explains what the rules of the room forbid, and shows every other refusal as it came', async () => {
  const refuse = (code: string) => () => ({ status: 403, body: { code, message: 'No.' } });
  fakeBackend({
    'POST /rooms/r1/seats/3/kick': refuse('TARGET_IS_OWNER'),
    'POST /rooms/r1/kick': refuse('BUSY'),
  });
  roomModalSetters.setSelectedUser({ userId: 'ravi' });
  const { handleKickSeat, handleKickFromRoom } = actionsOf();
  await handleKickFromRoom('ravi');
  expect([dialog(), modals().selectedUser]).toMatchObject([
    { title: 'Error', message: 'No.' },
    { userId: 'ravi' },
  ]);
  // Without this, the dialog of the first refusal would still be there and the null check below
  // would fail.
  useDialogStore.getState().dismissDialog();
  await handleKickSeat();
  expect(dialog()).toBeNull();
  expect(modals()).toMatchObject({ moderationNoticeCode: 'TARGET_IS_OWNER', selectedUser: null });
});

it.each([
  ['unseated', 'POST /rooms/r1/seats/3/kick', (on: ReturnType<typeof actionsOf>) => on.handleKickSeat()],
  ['kicked', 'POST /rooms/r1/kick', (on: ReturnType<typeof actionsOf>) => on.handleKickFromRoom('ravi')],
])('leaves the card alone that was opened while somebody else was %s', async (_, path, act) => {
  // The answer is held back until Meera's card has replaced Ravi's. Closing the card on success
  // must depend on whose card is open, not just on success.
  const answer = later<Reply>();
  fakeBackend({ [path]: () => answer.promise });
  roomModalSetters.setSelectedUser({ userId: 'ravi' });
  const acting = act(actionsOf());
  roomModalSetters.setSelectedUser(null);
  roomModalSetters.setSelectedUser({ userId: 'meera' });
  answer.give({});
  await acting;
  expect(modals().selectedUser).toEqual({ userId: 'meera' });
});

// The admin is in `admins` but not in `moderators`, and still must not be promoted to moderator:
// the one request takes the admin role away.
it.each([
  ['guest', [['/rooms/r1/moderators', { targetUserId: 'guest', promote: true }]]],
  ['mod', [['/rooms/r1/moderators', { targetUserId: 'mod', promote: false }]]],
  ['admin', [['/rooms/r1/admins', { targetUserId: 'admin', isAdmin: false }]]],
])('gives a helper of the room one role, and takes either back: %s', async (userId, calls) => {
  const backend = fakeBackend({
    'POST /rooms/r1/moderators': () => ({}),
    'POST /rooms/r1/admins': () => ({}),
  });
  await actionsOf({ selectedUser: { userId } }).handlePromoteToggle();
  expect(backend.calls.map(({ path, body }) => [path, body])).toEqual(calls);
});

// Both rows pass 2 days. Only the app admin's ban uses them, so the room ban must not mention a
// duration.
it.each([
  ['an app admin', { isAppAdmin: true }, '/moderation/temp-ban', 'User banned 2 days.'],
  ['anybody else', {}, '/rooms/r1/ban', 'User banned from this room.'],
])('promises the end of a ban only where there is one: %s', async (_, more, path, message) => {
  const backend = fakeBackend({ [`POST ${path}`]: () => ({}) });
  const { handleTempBanUser, refetchRoom } = actionsOf(more);
  await handleTempBanUser('ravi', 2);
  expect([backend.calls[0]?.path, dialog()?.message]).toEqual([path, message]);
  expect(refetchRoom).toHaveBeenCalled();
});

// Temporary muting acts on the selected seat. With none selected no request is sent, and the user
// sees a failure instead of a false success.
it('mutes no seat that nobody chose, and does not say so', async () => {
  const backend = fakeBackend({});
  await actionsOf({ selectedSeatIndex: null }).handleTempMuteUser('ravi', 90);
  expect([backend.calls, dialog()?.message]).toEqual([[], 'Failed to mute user.']);
});

// The region in `hi-IN` does not prevent the Hindi text. With no code at all, the fallback text is
// returned unchanged.
it('speaks Hindi and Bengali where the refusal has words for it', () => {
  expect(getModerationMessage('SEAT_EMPTY', 'hi-IN')).toBe('यह सीट पहले से खाली है।');
  expect(getModerationMessage('OTHER', 'bn')).toBe('এই কাজটি অনুমোদিত নয়।');
  expect(getModerationMessage(null, 'en', 'As the server says')).toBe('As the server says');
});
