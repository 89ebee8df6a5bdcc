/*
 * Renders the whole settings screen with a signed-in user and a fake backend, and checks it
 * through what the user sees and which requests arrive. `open` signs in, renders and waits until
 * the queries are idle; a test then presses rows or switches and, through `answer`, buttons of a
 * dialog. The auth store, the dialog store and the query client are shared by the tests, so
 * `afterEach` resets them. Several tests reassign a variable that a route handler reads, which
 * changes the next reply without a new backend.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { router } from 'expo-router';
import { useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { accessToken, fakeBackend, type Reply, type Routes } from '@/scripts/jest/backend';
import { getStoredDeviceToken, getStoredPhoneNumber, useAuthStore } from '@/store/auth.store';
import { SettingsScreen } from './settings-screen';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

async function open(routes: Routes) {
  // The routes of the test come last, so they replace a default with the same key, for example
  // another `GET /vip/status`.
  const backend = fakeBackend({
    'POST /users/batch': () => ({ body: [{ userId: 'asha', country: 'IN' }] }),
    'GET /vip/status': () => ({ body: {} }),
    'POST /auth/logout': () => ({}),
    ...routes,
  });
  // The device token and the phone number are there so that the deletion test can tell whether
  // they are kept or removed.
  await useAuthStore.getState().setSession({
    userId: 'asha',
    accessToken: accessToken(),
    refreshToken: 'refresh',
    deviceToken: 'trusted',
    phone: '+919876543210',
  });
  await render(
    <QueryClientProvider client={queryClient}>
      <SettingsScreen />
    </QueryClientProvider>,
  );
  // The country comes from the batch reply, so this text proves that the user's record has
  // arrived.
  await screen.findByText('🇮🇳 India (IN)');
  // The VIP status is loaded separately. Without this wait, a test could look at the privacy rows
  // before they know what is unlocked.
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  return backend;
}

/** Presses a button of the dialog, which closes first, like the real one. */
const answer = (text: string) =>
  act(async () => {
    // The dialog is taken before it is dismissed, so its buttons can still be searched. Pressing
    // comes last, so a dialog that the handler opens, such as an error, isn't dismissed along with
    // the old one.
    const { currentDialog, dismissDialog } = useDialogStore.getState();
    dismissDialog();
    currentDialog?.buttons.find((button) => button.text === text)?.onPress?.();
  });
const dialog = () => useDialogStore.getState().currentDialog;

afterEach(async () => {
  useDialogStore.getState().dismissDialog();
  // Signing out and clearing the cache can update mounted components, hence `act`.
  await act(async () => {
    await useAuthStore.getState().logout();
    queryClient.clear();
  });
});

// The two tiers are separate scales: `vipTier` 2 already unlocks the country switch, while
// `svipTier` 2 unlocks only the first one. `hasAnonymous` unlocks its own switch without any tier.
test.each([
  [{}, []],
  [{ svipTier: 2 }, ['Hide Last Seen']],
  [{ vipTier: 2 }, ['Hide Last Seen', 'Hide Country']],
  [{ svipTier: 5 }, ['Hide Last Seen', 'Hide Country', 'Anonymous Mode']],
  [{ vipTier: 4 }, ['Hide Last Seen', 'Hide Country', 'Anonymous Mode']],
  [{ hasAnonymous: true }, ['Anonymous Mode']],
])('%j unlocks %j', async (status, unlocked) => {
  await open({ 'GET /vip/status': () => ({ body: status }) });
  // The label of a locked row also contains the requirement, and so doesn't match.
  const switches = ['Hide Last Seen', 'Hide Country', 'Anonymous Mode'].filter((label) =>
    screen.queryByLabelText(label),
  );
  expect(switches).toEqual(unlocked);
});

test('shows an error if the VIP status cannot be loaded, and can retry', async () => {
  let status: Reply = { status: 403, body: {} };
  await open({ 'GET /vip/status': () => status });
  // The handler reads `status` at each request, so only the retry gets this reply.
  status = { body: { vipTier: 4 } };
  await fireEvent.press(screen.getByText('Try Again'));
  await waitFor(() => expect(screen.getByLabelText('Hide Country')).toBeEnabled());
  expect(screen.queryByText('Try Again')).toBeNull();
});

test('a privacy switch shows the state on the server, and a refusal changes nothing', async () => {
  // Stands for the state on the server: the batch reply reports it, and only an accepted PUT
  // changes it.
  let isHidden = false;
  let refusal: Reply | undefined = { status: 403, body: { message: 'Not now' } };
  await open({
    'POST /users/batch': () => ({ body: [{ userId: 'asha', country: 'IN', hideCountry: isHidden }] }),
    'GET /vip/status': () => ({ body: { vipTier: 2 } }),
    'PUT /users/me/privacy': ({ body }) => {
      if (!refusal) isHidden = (body as { hideCountry: boolean }).hideCountry;
      return refusal ?? {};
    },
  });
  const toggle = () => screen.getByLabelText('Hide Country');
  await fireEvent(toggle(), 'valueChange', true);
  // After the refusal the switch is off again, and no dialog has opened.
  expect([toggle().props.on, dialog()]).toEqual([false, null]);
  refusal = undefined;
  await fireEvent(toggle(), 'valueChange', true);
  // The switch may turn on only after the record is up to date again, so this waits.
  await waitFor(() => expect(toggle().props.on).toBe(true));
});

test('deletes everything on the phone with the account, but nothing if the user cancels or the server refuses', async () => {
  const replace = jest.spyOn(router, 'replace').mockImplementation(() => {});
  let deletion: Reply = { status: 409, body: { message: 'Hand over your family first.' } };
  const backend = await open({ 'DELETE /users/me': () => deletion });
  const pressDeleteAccount = () => fireEvent.press(screen.getByText('Delete Account'));

  await pressDeleteAccount();
  await answer('Cancel');
  // Cancel has no handler, so no request at all may have been sent.
  expect(backend.callsOf('DELETE /users/me')).toEqual([]);
  await pressDeleteAccount();
  await answer('Delete My Account');
  // For this 409 the message of the server is shown instead of the general text of the hook.
  expect(dialog()).toMatchObject({ title: 'Error', message: 'Hand over your family first.' });
  // A refused deletion must leave both the session and the stored device token, since the account
  // still exists.
  expect([useAuthStore.getState().userId, await getStoredDeviceToken()]).toEqual(['asha', 'trusted']);

  deletion = { status: 204, body: '' };
  await pressDeleteAccount();
  await answer('Delete My Account');
  // The button doesn't return the promise of the deletion, so this empty `act` gives the remaining
  // steps time to finish.
  await act(async () => {});
  expect(dialog()?.title).toBe('Account Deleted');
  expect(replace).toHaveBeenCalledWith('/(auth)/login');
  expect(useAuthStore.getState().userId).toBeNull();
  // The sign-out alone would not prove this: the device token outlives a normal one and is removed
  // by a separate step.
  expect([await getStoredDeviceToken(), await getStoredPhoneNumber()]).toEqual([null, null]);
});
