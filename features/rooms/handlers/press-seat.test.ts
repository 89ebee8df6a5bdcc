/*
 * Runs seat presses and moderation calls against a fake backend, and reads the result from the
 * dialog store, the sheet store and the list of requests sent. One fixed room and four roles serve
 * nearly all tests, and each test names only the routes it needs. Where timing matters, a reply is
 * held back with later() and given by hand, so that a second press can fall between a request and
 * its answer. The stores outlive a single test, so they are emptied before each one.
 */
import { useIdentityCacheStore } from '@/features/users/identity-cache.store';
import { useDialogStore } from '@/lib/alert';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { settle } from '@/scripts/jest/waiting';
import type { RoomSnapshot, WireSeat } from '@/shared/wire/room';
import { closeRoomSheet, openRoomSheet, resetRoomModals, useRoomModalsStore } from '../room-modals.store';
import { banFromThisRoom, kickFromThisRoom, toggleEmptySeatLock, toggleHelper, unseat } from './moderation';
import { getModerationMessage } from './moderation-messages';
import { pressSeat } from './press-seat';

// Permission is granted at once, so no test here depends on a microphone prompt.
jest.mock('@/lib/permissions', () => ({ ensureMicrophonePermission: async () => true }));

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
const taken = seat(3, { userId: 'ravi' });
/**
 * Only the fields that these tests need, hence the cast. The lists of moderators and admins decide
 * what toggleHelper sends.
 */
const room = {
  _id: 'r1',
  ownerId: 'owner',
  seatsArray: [seat(0), seat(1), seat(2, { isLocked: true }), taken, seat(100)],
  moderators: ['mod'],
  admins: ['admin'],
} as unknown as RoomSnapshot;

/**
 * Managing seats and sitting on locked ones go together unless the third argument separates them,
 * as it does for the moderator.
 */
const role = (myUserId: string, isModerator = true, canSitOnLockedSeat = isModerator) => ({
  room,
  myUserId,
  isOwner: myUserId === 'owner',
  isModerator,
  canSitOnLockedSeat,
});
const roles = {
  guest: role('guest', false),
  moderator: role('mod', true, false),
  admin: role('admin'),
  owner: role('owner'),
};

beforeEach(() => {
  // pressSeat ignores presses while certain sheets are open, so a sheet left by one test could
  // silence the next.
  resetRoomModals();
  // With an empty cache, 'ravi' is unknown and his card has to start with placeholder data.
  useIdentityCacheStore.setState({ usersById: {} });
  useDialogStore.getState().dismissDialog();
});

// Seat 0 is the owner's, seat 2 is locked, seat 100 is the super seat, and seat 7 doesn't exist.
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
] as const)('a %s who presses empty seat %i gets: %s', async (who, seatIndex, outcome) => {
  // Only the pressed seat has a route. The less obvious rows come from isRestricted: an admin may
  // manage seats, but seat 100 is restricted for everybody except the owner, so the press goes on
  // to sitDown. Seat 0 is restricted even for the owner, who therefore sits down and gets no
  // sheet.
  const backend = fakeBackend({ [`POST /rooms/r1/seats/${seatIndex}/take`]: () => ({ body: {} }) });
  await pressSeat(roles[who], seatIndex, null);
  // The dialog and the sheet are looked for first, and any request counts as a take only if
  // neither is there. The sheet must also carry the pressed index, so a sheet for another seat
  // doesn't pass.
  const seen =
    (dialog()?.title === 'Seat Locked' && 'request') ||
    (modals().activeSheet === 'emptySeat' && modals().seatIndex === seatIndex && 'sheet') ||
    (backend.calls.length > 0 ? 'take' : 'nothing');
  expect(seen).toBe(outcome);
});

it("takes a seat on a double tap, and does not open the user's own card", async () => {
  const backend = fakeBackend({ 'POST /rooms/r1/seats/1/take': () => ({ body: {} }) });
  // Not awaited on purpose. pressSeat runs without a pause until sitDown waits for the take, so
  // the request is already noted in wanted when the second tap comes.
  const sitting = pressSeat(roles.guest, 1, null);
  await pressSeat(roles.guest, 1, 'guest');
  expect(backend.calls).toHaveLength(1);
  // The second tap names the user as the occupant and comes within 1,000 ms, so it ends before
  // openUserCard.
  expect(modals().activeSheet).toBeNull();
  await sitting;
  // The take has finished and wanted is null again. The same press is no longer a double tap,
  // however little time has passed.
  await pressSeat(roles.guest, 1, 'guest');
  expect(modals().activeSheet).toBe('userCard');
});

it("opens the user's own card although the server has not answered yet", async () => {
  const answer = later<Reply>();
  fakeBackend({ 'POST /rooms/r1/seats/1/take': () => answer.promise });
  const sitting = pressSeat(roles.guest, 1, null);
  // The request is still running, so only the time can tell this press from a double tap. The
  // clock is set 2,000 ms ahead, past the limit of 1,000 ms.
  const clock = jest.spyOn(performance, 'now').mockReturnValue(performance.now() + 2_000);
  await pressSeat(roles.guest, 1, 'guest');
  expect(modals().activeSheet).toBe('userCard');
  // A frozen clock would distort the measuring of double taps from here on.
  clock.mockRestore();
  answer.give({ body: {} });
  await sitting;
});

it('waits for the response to the previous seat request before it sends the next one', async () => {
  const first = later<Reply>();
  const backend = fakeBackend({
    'POST /rooms/r1/seats/1/take': () => first.promise,
    'POST /rooms/r1/seats/100/take': () => ({ body: {} }),
  });
  // Splitting '/rooms/r1/seats/1/take' at the slashes gives an empty first part, so the seat index
  // is part 4.
  const asked = () => backend.calls.map(({ path }) => path.split('/')[4]);
  void pressSeat(roles.guest, 1, null);
  await settle();
  const last = pressSeat(roles.guest, 100, null);
  await settle();
  // The second press is held in sitDown, which passes the running take on as something to wait
  // for.
  expect(asked()).toEqual(['1']);
  first.give({ body: {} });
  await last;
  expect(asked()).toEqual(['1', '100']);
});

it('offers to request a locked seat, and ignores presses while a sheet is open', async () => {
  const backend = fakeBackend({ 'POST /rooms/r1/raise-hand': () => ({}) });
  // The occupant may be left out. It then counts as nobody, just like null.
  await pressSeat(roles.guest, 2);
  // People count seats from one, so index 2 reads as 'Seat #3'. The request below still carries
  // the index 2.
  expect(dialog()?.message).toContain('Seat #3?');
  // The button starts the request without returning its promise, so settle() has to give it time
  // to finish.
  dialog()
    ?.buttons.find(({ text }) => text === 'Request Seat')
    ?.onPress?.();
  await settle();
  expect([backend.calls[0]?.body, dialog()?.title]).toEqual([{ seatIndex: 2 }, 'Request Sent']);
  // 'gifts' isn't in MAY_BE_OPEN. The press on the free seat 1 must end there, and the count stays
  // at the one raised hand.
  openRoomSheet('gifts');
  await pressSeat(roles.guest, 1);
  expect(backend.calls).toHaveLength(1);
});

it('opens the card of an unknown user at once, and adds the loaded data if it is still open', async () => {
  const ravi = { userId: 'ravi', displayName: 'Ravi' };
  const backend = fakeBackend({ 'POST /users/batch': () => ({ body: [ravi] }) });
  await pressSeat(roles.owner, 3, 'ravi');
  // The placeholder is there before the batch request has been answered, and the loaded record
  // replaces it after settle().
  expect(modals().user).toMatchObject({ displayName: 'Guest' });
  await settle();
  expect(modals().user).toEqual(ravi);

  closeRoomSheet();
  await pressSeat(roles.owner, 3, 'ravi');
  // Closed while the record is still loading. The late data must not bring the card back.
  closeRoomSheet();
  await settle();
  // The second request shows that the data was really loaded again, so the empty card below isn't
  // due to a load that never began.
  expect(backend.calls).toHaveLength(2);
  expect(modals().user).toBeNull();
});

it('opens the card of an anonymous user without loading their record', async () => {
  const backend = fakeBackend({});
  // An occupant is passed, so the card opens without a look at the seats of the room, where seat 1
  // is empty.
  await pressSeat(roles.owner, 1, 'anon_1');
  expect(modals().user).toMatchObject({ displayName: 'Anonymous', isAnonymous: true });
  await settle();
  expect(backend.calls).toHaveLength(0);
});

it("explains what the room's rules forbid, and shows other refusals as the server sent them", async () => {
  // The outer call fixes the code, and the inner function is the handler that the fake backend
  // runs for a request.
  const refuse = (code: string) => () => ({ status: 403, body: { code, message: 'No.' } });
  fakeBackend({
    'POST /rooms/r1/seats/3/kick': refuse('TARGET_IS_OWNER'),
    'POST /rooms/r1/kick': refuse('BUSY'),
  });
  await kickFromThisRoom('r1', 'ravi');
  expect(dialog()).toMatchObject({ title: 'Error', message: 'No.' });
  // Otherwise the dialog of the first refusal would still be there when the second one is checked.
  useDialogStore.getState().dismissDialog();
  await unseat('r1', taken);
  expect(dialog()).toBeNull();
  // A code that stands for a rule of the room goes to the sheet store as a notice, while 'BUSY'
  // above ended in a plain dialog.
  expect(modals().moderationNotice?.code).toBe('TARGET_IS_OWNER');
});

it('shows why an empty seat could not be locked in a dialog, even if a rule of the room forbids it', async () => {
  const refused = () => ({ status: 403, body: { code: 'SEAT_EMPTY', message: 'No.' } });
  fakeBackend({ 'POST /rooms/r1/seats/1/lock': refused });
  // 'SEAT_EMPTY' has a message of its own, as the test of translations shows, yet here the
  // server's text must appear in a dialog.
  await toggleEmptySeatLock('r1', seat(1));
  expect(dialog()).toMatchObject({ title: 'Action Failed', message: 'No.' });
  expect(modals().moderationNotice).toBeNull();
});

it('does not close a card that was opened while somebody else was being unseated', async () => {
  const answer = later<Reply>();
  fakeBackend({ 'POST /rooms/r1/seats/3/kick': () => answer.promise });
  openRoomSheet('userCard', { user: { userId: 'ravi' } });
  const acting = unseat('r1', taken);
  // The kick is still unanswered when the card changes from ravi to meera. Its end may close only
  // the card it was started from.
  closeRoomSheet();
  openRoomSheet('userCard', { user: { userId: 'meera' } });
  answer.give({});
  await acting;
  expect(modals().user).toEqual({ userId: 'meera' });
});

it.each([
  ['guest', [['/rooms/r1/moderators', { targetUserId: 'guest', promote: true }]]],
  ['mod', [['/rooms/r1/moderators', { targetUserId: 'mod', promote: false }]]],
  ['admin', [['/rooms/r1/admins', { targetUserId: 'admin', isAdmin: false }]]],
])('makes a guest a moderator, and removes the role of a moderator or admin: %s', async (userId, calls) => {
  const backend = fakeBackend({
    'POST /rooms/r1/moderators': () => ({}),
    'POST /rooms/r1/admins': () => ({}),
  });
  // The room's own lists decide: 'guest' is in neither and gets promoted, 'mod' is in moderators,
  // and 'admin' is in admins, which has another route and another body.
  await toggleHelper(room, userId);
  expect(backend.calls.map(({ path, body }) => [path, body])).toEqual(calls);
});

it('says that the outcome of a ban is unknown if the response was lost', async () => {
  // fetch rejects with a TypeError when the network fails. The ban may have reached the server
  // nevertheless, so neither success nor failure may be claimed.
  fakeBackend({ 'POST /rooms/r1/ban': () => Promise.reject(new TypeError('Failed to fetch')) });
  await banFromThisRoom('r1', 'ravi');
  expect(dialog()?.title).toBe('No answer yet');
});

it("has messages in Hindi and Bengali, and falls back to the server's text", () => {
  // The region in 'hi-IN' must not prevent the Hindi text from being found.
  expect(getModerationMessage('SEAT_EMPTY', 'hi-IN')).toBe('यह सीट पहले से खाली है।');
  // A code without a message of its own gets the general refusal in the user's language.
  expect(getModerationMessage('OTHER', 'bn')).toBe('এই কাজটি অনুমোদিত নয়।');
  expect(getModerationMessage(null, 'en', 'As the server says')).toBe('As the server says');
});

it('does not fail if the earlier of two seat requests gets its response last', async () => {
  jest.useFakeTimers();
  const first = later<Reply>();
  fakeBackend({
    'POST /rooms/r1/seats/1/take': () => first.promise,
    'POST /rooms/r1/seats/100/take': () => ({ body: {} }),
  });
  // Kept, because the point of the test is how this first call ends.
  const sitting = pressSeat(roles.guest, 1, null);
  await jest.advanceTimersByTimeAsync(100);
  void pressSeat(roles.guest, 100, null);
  // sitDown waits for an earlier request no longer than PATIENCE_MS, so the second one can finish
  // first.
  await jest.advanceTimersByTimeAsync(5_000);
  first.give({ body: {} });
  // By now the second request may have set wanted back to null. The first must cope with finding
  // nothing there when it compares its own take.
  await expect(sitting).resolves.toBeUndefined();
});
