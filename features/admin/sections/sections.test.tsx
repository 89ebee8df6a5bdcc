/*
 * Mounts whole sections of the admin console against a fake backend, and checks what staff see and
 * which requests are sent. Each test maps methods and paths to replies, renders a section, presses
 * its buttons, and reads the outcome from the screen, the dialog store or the recorded calls.
 * Replies are functions, so a test can change a variable between two requests and act as a server
 * whose state has moved on. All sections share one query client, whose cache is emptied after each
 * test. A dialog must be open before agree is called, or nothing is pressed.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Linking } from 'react-native';
import { useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { ReportsSection } from '../money/reports-section';
import { WithdrawalsSection } from '../money/withdrawals-section';
import { RoundGamesKillSwitchSection } from '../switches/kill-switch-section';
import { SpecialPowerSection } from '../switches/special-power-section';
import { AgenciesSection } from './agencies-sections';
import { ClansSection } from './clans-section';
import { CustomGiftsSection } from './custom-gifts-section';
import { EventsSection } from './events-section';
import { MerchantsSection } from './merchants-section';
import { OfficialRequestsSection } from './official-requests-section';
import { OfficialsSection } from './officials-section';
import { ShareSubmissionsSection } from './share-submissions-section';

// Queries that a closed section leaves in the cache would keep the process running.
afterEach(() => queryClient.clear());

/**
 * Uses the shared client instead of a new one, so afterEach empties the very cache that the
 * section has filled.
 */
const show = (section: ReactNode) =>
  render(<QueryClientProvider client={queryClient}>{section}</QueryClientProvider>);
/**
 * The async act lets promises started by the press settle before the test goes on. getByText
 * throws if several elements match, so tests with repeated labels pick one from getAllByText
 * instead.
 */
const press = (text: string) => act(async () => void fireEvent.press(screen.getByText(text)));
/**
 * Reads the store at each call, so a message that has replaced an earlier question is seen.
 */
const dialog = () => useDialogStore.getState().currentDialog;
/** Presses the second button of a dialog, which confirms it. */
const agree = () => act(async () => void dialog()?.buttons[1]?.onPress?.());

test.each([
  [<ClansSection key="" />, '/admin/clans', 'Disband Sunset?'],
  [<AgenciesSection key="" />, '/admin/agencies', 'Disband Sunset?'],
])('asks for confirmation before it disbands a family or an agency', async (section, path, question) => {
  const backend = fakeBackend({
    // One record serves both sections, as it has a member count as well as the points of a family.
    [`GET ${path}`]: () => ({ body: [{ _id: 'f1', name: 'Sunset', memberCount: 38, clanXP: 9 }] }),
    [`POST ${path}/f1/disband`]: () => ({ status: 204 }),
  });
  await show(section);
  await waitFor(() => expect(screen.getByText('Disband')).toBeVisible());
  await press('Disband');
  expect(dialog()).toMatchObject({ title: question, message: expect.stringMatching(/^38 members/) });
  // Opening the question must not send anything yet; only the confirmation below may.
  expect(backend.callsOf(`POST ${path}/f1/disband`)).toEqual([]);
  await agree();
  expect(backend.callsOf(`POST ${path}/f1/disband`)).toHaveLength(1);
});

test('a game can be paused even if its state cannot be loaded, and a failure is then shown', async () => {
  const refused = () => ({ status: 403 });
  fakeBackend({
    'GET /admin/minigames/kill-switch': refused,
    'POST /admin/minigames/greedy/kill-switch': refused,
  });
  await show(<RoundGamesKillSwitchSection />);
  // "Try Again" proves that loading has failed, so the buttons pressed next work without a known
  // state.
  await waitFor(() => expect(screen.getByText('Try Again')).toBeVisible());
  // Each game has its own button, and the first belongs to Varuzi Voz.
  await act(async () => void fireEvent.press(screen.getAllByText('Pause')[0]!));
  expect(dialog()?.title).toBe('Pause Varuzi Voz?');
  await agree();
  // The refused request puts a new dialog in the place of the question.
  await waitFor(() => expect(dialog()?.title).toBe('Nothing was changed'));
});

test('credits stock only with a valid amount, and names the merchant in the question', async () => {
  const backend = fakeBackend({
    'POST /admin/merchant/stock-credit': () => ({ status: 204 }),
    'GET /admin/users?q=10641293': () => ({
      // The first one has taken the merchant's ID as a user name.
      body: [
        { _id: 'u2', username: '10641293' },
        { _id: 'u1', username: 'mitali', displayId: '10641293' },
      ],
    }),
  });
  await show(<MerchantsSection />);
  await fireEvent.changeText(screen.getByLabelText('Merchant to credit'), '10641293');
  // Waits until the typed ID has been resolved. The match must be mitali, whose displayId it is,
  // although the other user comes first in the response.
  await waitFor(() => expect(screen.getByText(/^mitali · ID/)).toBeVisible());
  // An empty text, zero, words and a negative number each have to keep the button disabled.
  for (const text of ['', '0', '1.5 lakh', '-5']) {
    await fireEvent.changeText(screen.getByLabelText('Gold Coins'), text);
    expect(screen.getByRole('button', { name: 'Credit Stock' })).toBeDisabled();
  }
  await fireEvent.changeText(screen.getByLabelText('Gold Coins'), '90,000');
  await press('Credit Stock');
  expect(dialog()?.message).toMatch(/^mitali · ID: 10641293 gets 90,000 Gold/);
  await agree();
  const [sent] = backend.callsOf('POST /admin/merchant/stock-credit');
  // The request carries the internal ID u1, not the typed 10641293. The comma is gone from the
  // amount, and the untouched Super Coins are sent as 0.
  expect(sent?.body).toEqual({ sellerId: 'u1', goldCoins: 90_000, superCoins: 0 });
});

test('only a blank field removes the daily cap', async () => {
  const backend = fakeBackend({ 'POST /admin/merchant/daily-cap': () => ({ body: {} }) });
  await show(<MerchantsSection />);
  const cap = screen.getByLabelText('Daily Cap in INR (e.g. 50000)');
  await fireEvent.changeText(screen.getByLabelText('Merchant to limit'), ' mitali ');
  // "₹50000" can't be read and must send nothing, "50,000.5" keeps its fraction, and a single
  // space counts as blank and sends null.
  for (const text of ['₹50000', '50,000.5', ' ']) {
    await fireEvent.changeText(cap, text);
    await press('Save Daily Cap');
  }
  const sent = backend.callsOf('POST /admin/merchant/daily-cap').map(({ body }) => body);
  // Comparing the whole list also proves that the unreadable text caused no request. The spaces
  // around the merchant's name are gone.
  expect(sent).toEqual([50_000.5, null].map((dailyCapInr) => ({ sellerId: 'mitali', dailyCapInr })));
});

test('shows the state of the master switch once it is known, even if the response has no content', async () => {
  // Used up in order: the first press is refused, the second succeeds without a body.
  const answers = [{ status: 403, body: { message: 'Not you' } }, { status: 204 }];
  fakeBackend({ 'POST /admin/merchant/kill-switch': () => answers.shift()! });
  await show(<MerchantsSection />);
  await press('Stop Transfers');
  await agree();
  await waitFor(() => expect(dialog()?.message).toBe('Not you'));
  // After the refusal the state is still unknown, so neither word may appear.
  expect(screen.queryByText(/^(ON|OFF)$/)).toBeNull();
  await press('Allow Transfers');
  // The response has no content, so "ON" can only come from what was requested.
  await waitFor(() => expect(screen.getByText('ON')).toBeVisible());
});

test('a gift can be switched while another one is still being changed', async () => {
  const gifts = ['Swan', 'Tiger'].map((name) => ({ _id: name, name, isActive: true, meta: {} }));
  const toggle = (name: string) => `PATCH /admin/customization-gifts/${name}/toggle`;
  const backend = fakeBackend({
    'GET /admin/customization-gifts': () => ({ body: gifts }),
    // Never settles, so Swan is still being changed when Tiger is switched. A busy state that
    // locked the whole list would hold back the second request.
    [toggle('Swan')]: () => new Promise(() => {}),
    [toggle('Tiger')]: () => ({ status: 204 }),
  });
  await show(<CustomGiftsSection />);
  for (const { name } of gifts)
    await fireEvent(await screen.findByLabelText(`${name}: active`), 'valueChange', false);
  await waitFor(() => expect(backend.callsOf(toggle('Tiger'))).toHaveLength(1));
});

test('a saved gift does not close the form of the next one', async () => {
  const gifts = ['Swan', 'Tiger'].map((name) => ({ _id: name, name, meta: { profileId: 'E1' } }));
  // Holds back the answer for Swan until the test releases it, by which time the form of Tiger is
  // open.
  const answer = later<Reply>();
  fakeBackend({
    'GET /admin/customization-gifts': () => ({ body: gifts }),
    'PUT /admin/customization-gifts/Swan': () => answer.promise,
  });
  await show(<CustomGiftsSection />);
  // Buttons follow the order of the list: place 0 is Swan, place 1 is Tiger.
  const edit = async (place: number) => {
    const buttons = await screen.findAllByText('Edit');
    await act(async () => void fireEvent.press(buttons[place]!));
  };
  await edit(0);
  await press('Save');
  await act(async () => void fireEvent.press(screen.getByLabelText('Close')));
  await edit(1);
  // Swan's save ends only now, after its own form was closed by hand.
  await act(async () => answer.give({ body: {} }));
  await waitFor(() => expect(dialog()?.title).toBe('Success'));
  // The success message still appears, but the form on screen must remain that of Tiger.
  expect(screen.getByDisplayValue('Tiger')).toBeVisible();
});

test('does not say that a list is empty when it could not be loaded', async () => {
  const request = {
    _id: 'r1',
    status: 'pending',
    targetUser: { displayName: 'Ravi' },
    durationDays: 1,
    durationMinutes: 0,
    deviceBan: true,
  };
  // The reply function reads this variable at each request, so assigning a new value makes the
  // retry succeed.
  let answer: Reply = { status: 403, body: { message: 'Not you' } };
  fakeBackend({ 'GET /admin/official-requests?status=pending': () => answer });
  await show(<OfficialRequestsSection />);
  expect(await screen.findByText('Could not load: Not you')).toBeVisible();
  expect(screen.queryByText('No ban requests found')).toBeNull();

  answer = { body: [request] };
  await press('Try Again');
  await fireEvent.press(await screen.findByText('Accept & Ban'));
  // The phone is mentioned because deviceBan is set. One day is written in the singular, and the 0
  // minutes are left out.
  expect(dialog()?.message).toMatch(/ban Ravi and their phone for 1 day\?$/);
});

test('opens submitted links only if they lead to the web', async () => {
  const post = { userId: 'u', platform: 'youtube', status: 'pending', views: 0, createdAt: '2026-11-05' };
  // The URL doubles as the ID, which keeps the three otherwise equal posts distinct.
  const submissions = ['https://youtu.be/a', 'tavrio://admin', 'javascript:alert(1)'].map((url) => ({
    ...post,
    id: url,
    url,
  }));
  fakeBackend({ 'GET /admin/share-promo/submissions?page=1&pageSize=20': () => ({ body: { submissions } }) });
  // Replaces the real call, so nothing is opened and the arguments can be checked.
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  await show(<ShareSubmissionsSection />);
  await waitFor(() => expect(screen.getByText('https://youtu.be/a')).toBeVisible());
  for (const { url } of submissions) await press(url);
  // All three links are pressed, but only the https one reaches the platform. The other two end in
  // the error message checked below.
  expect(openURL.mock.calls).toEqual([['https://youtu.be/a']]);
  expect(dialog()?.message).toBe('Could not open link');
});

test('lists a report about a deleted account', async () => {
  // With target null there is no name to show, so the row falls back on the type and the ID.
  const report = { _id: 'r1', targetType: 'user', targetId: 'u1', target: null };
  fakeBackend({ 'GET /admin/reports?status=open': () => ({ body: [report] }) });
  await show(<ReportsSection />);
  expect(await screen.findByText('Target: USER (u1)')).toBeVisible();
});

test('shows the first page of the log when another official is selected', async () => {
  const official = { userId: 'manoj', displayName: 'Manoj', totalActions: 50, bans: 0, kicks: 0, gifts: 0 };
  // The server has ended a ban by itself: nobody is its actor.
  const unban = { id: 'a1', action: 'unban', createdAt: '2026-12-01', actorId: null, actor: null };
  // With 20 entries a page, a total of 50 makes three pages, so "Next page" can be pressed.
  const log = { total: 50, entries: [unban] };
  // The paths of the fake backend include the query, so the parameters must stand in exactly the
  // order in which the section sends them.
  const page = (offset: string, actor = '') => `GET /admin/audit-log?${actor}limit=20${offset}`;
  const backend = fakeBackend({
    'GET /admin/audit-log/summary?page=1&pageSize=6': () => ({ body: { total: 1, officials: [official] } }),
    [page('')]: () => ({ body: log }),
    [page('&offset=20')]: () => ({ body: log }),
    [page('', 'actorId=manoj&')]: () => ({ body: log }),
  });
  await show(<OfficialsSection />);
  await fireEvent.press(await screen.findByLabelText('Next page'));
  await waitFor(() => expect(backend.callsOf(page('&offset=20'))).toHaveLength(1));
  await press('Manoj');
  await press('All Officials');
  // Choosing an official and then everybody again must not bring back offset 20. On the first page
  // there is nothing to go back to, so the button is disabled.
  await waitFor(() => expect(screen.getByLabelText('Previous page')).toBeDisabled());
});

test('turns to the previous page when the only official on the last page is revoked', async () => {
  const officials = ['Asha', 'Manoj'].map((displayName) => ({ userId: displayName, displayName }));
  const page = (number: number) => `GET /admin/audit-log/summary?page=${number}&pageSize=6`;
  // With 6 officials a page, 7 make two pages. Revoking Manoj leaves 6 and so a single page.
  let total = 7;
  fakeBackend({
    [page(1)]: () => ({ body: { total, officials: [officials[0]] } }),
    // After the revocation page 2 exists only as an empty list, which the section must leave by
    // itself.
    [page(2)]: () => ({ body: { total, officials: total > 6 ? [officials[1]] : [] } }),
    'GET /admin/audit-log?limit=20': () => ({ body: { total: 0, entries: [] } }),
    'GET /admin/audit-log?actorId=Manoj&limit=20': () => ({ body: { total: 0, entries: [] } }),
    'POST /admin/users/Manoj/global-moderator'() {
      total = 6;
      return { status: 204 };
    },
  });
  await show(<OfficialsSection />);
  await fireEvent.press(await screen.findByLabelText('Next page'));
  await fireEvent.press(await screen.findByText('Manoj'));
  await press('Revoke');
  await agree();
  // Asha is returned for page 1 only, so seeing the name proves that the section has turned back.
  expect(await screen.findByText('Asha')).toBeVisible();
});

test('refuses to unpublish an event that has begun since the list was loaded', async () => {
  const event = { id: 'e1', title: 'New Year', startsAt: '2027-01-01', endsAt: '2027-01-02', rewards: {} };
  // Read at each request for the list. The screen keeps showing the scheduled event after the test
  // has changed this.
  let phase = 'scheduled';
  const backend = fakeBackend({
    'GET /admin/events': () => ({ body: { events: [{ ...event, phase }] } }),
    'GET /admin/events/assets': () => ({ body: { frames: [], themes: [] } }),
    'POST /admin/events/e1/end': () => ({ status: 204 }),
  });
  await show(<EventsSection />);
  await fireEvent.press(await screen.findByText('New Year'));
  // From here on the server says that the event runs, while the button still offers to unpublish
  // it.
  phase = 'active';
  await press('Unpublish');
  await agree();
  await waitFor(() => expect(dialog()?.title).toBe('Action failed'));
  expect(await screen.findByText('End now')).toBeVisible();
  // The section can learn of the new phase only by loading the list again, and it must do so
  // before it posts: ending a running event is another decision than unpublishing one.
  expect(backend.callsOf('POST /admin/events/e1/end')).toEqual([]);
});

test('asks again before it refunds a withdrawal that another administrator has approved', async () => {
  let status = 'pending';
  const backend = fakeBackend({
    'GET /admin/withdrawals?status=pending,approved': () => ({
      body: [{ _id: 'w1', status, diamondsAmount: 20_000, cashAmountInr: 500 }],
    }),
    'POST /admin/withdrawals/w1/reject': () => ({ status: 204 }),
  });
  const refunds = () => backend.callsOf('POST /admin/withdrawals/w1/reject');
  await show(<WithdrawalsSection />);
  await fireEvent.press(await screen.findByText('Reject'));
  // Another administrator approves the withdrawal while the dialog is open, so the section's copy
  // is out of date.
  status = 'approved';
  // The row and the dialog both have a "Reject" button; the last one belongs to the dialog.
  await fireEvent.press(screen.getAllByText('Reject').at(-1)!);
  expect(await screen.findByText('Refund ₹500?')).toBeVisible();
  // The first confirmation was given for a pending withdrawal, so it must not refund an approved
  // one.
  expect(refunds()).toEqual([]);
  await fireEvent.press(screen.getAllByText('Refund').at(-1)!);
  await waitFor(() => expect(refunds()).toHaveLength(1));
});

test('the tier dialog shows that the selected official was revoked, and then the newly saved tier', async () => {
  const official = { userId: 'manoj', displayName: 'Manoj', officialTier: 'trial', totalActions: 0 };
  // Becomes empty on revocation, so the selected official is then no longer in the loaded list.
  let officials = [official];
  fakeBackend({
    'GET /admin/audit-log/summary?page=1&pageSize=6': () => ({ body: { total: 1, officials } }),
    'GET /admin/audit-log?limit=20': () => ({ body: { total: 0, entries: [] } }),
    'GET /admin/audit-log?actorId=manoj&limit=20': () => ({ body: { total: 0, entries: [] } }),
    'POST /admin/users/manoj/global-moderator'() {
      officials = [];
      return { status: 204 };
    },
    'POST /admin/users/manoj/official-tier': () => ({ status: 204 }),
  });
  await show(<OfficialsSection />);
  await waitFor(() => expect(screen.getByText('Manoj')).toBeVisible());
  await press('Manoj');
  await press('Revoke');
  await agree();
  await press('Edit Tier');
  // The trial tier from the first load must not linger in the dialog.
  expect(screen.getByRole('radio', { name: 'None (Revoke)' })).toBeChecked();
  await press('Official CS');
  await press('Save Official Tier');
  await agree();
  await press('Edit Tier');
  // The summary still returns no officials, so the new tier can't come from the list; it has to be
  // remembered from the save.
  expect(screen.getByRole('radio', { name: 'Official CS' })).toBeChecked();
});

test('the ghost switch shows the response, without waiting for the reloaded state', async () => {
  let loads = 0;
  // Only the first load is answered, with false. Later ones never settle, so the switch can only
  // be turned on by the response to PUT.
  fakeBackend({
    'GET /admin/special-power': () => (loads++ ? new Promise(() => {}) : { body: { enabled: false } }),
    'PUT /admin/special-power': () => ({ body: { enabled: true } }),
  });
  await show(<SpecialPowerSection />);
  await fireEvent.press(await screen.findByRole('switch'));
  await waitFor(() => expect(screen.getByRole('switch')).toBeChecked());
});
