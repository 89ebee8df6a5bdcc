/*
 * Renders the portal against a fake backend and presses its buttons as a user would. One test
 * applies to agencies from the ranking while the answers are held back, the other approves a host
 * as the leader of an agency abroad. Both put the user into the auth store before rendering and
 * then read the confirmations from the dialog store, where the app's alerts arrive. The query
 * client is the shared one, so its cache is emptied after each test.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import { useAuthStore } from '@/store/auth.store';
import { HostCenterModal } from './host-center-modal';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

/**
 * The leader is somebody other than the user 'asha', unless a test overrides `leaderId`.
 */
const agency = (_id: string, name: string) => ({ _id, name, leaderId: 'ravi', totalContribution: 5 });

afterEach(() => queryClient.clear());

test('sends each application once, several side by side, and says so if an outcome is unknown', async () => {
  // One promise answers both applications, so they stay open together until `give` is called.
  const answer = later<Reply>();
  const backend = fakeBackend({
    'POST /users/batch': () => ({ body: [{ userId: 'asha', country: 'IN' }] }),
    'GET /agencies/ranking': () => ({ body: [] }),
    'GET /agencies/ranking?country=IN': () => ({ body: [agency('a1', 'Raagini'), agency('a2', 'Talkies')] }),
    'GET /agencies/requests/mine': () => ({ body: { request: null } }),
    'GET /me/wallet': () => ({ body: {} }),
    'GET /me/progression': () => ({ body: {} }),
    'POST /agencies/a1/join': () => answer.promise,
    'POST /agencies/a2/join': () => answer.promise,
  });
  useAuthStore.setState({ userId: 'asha' });
  await render(
    <QueryClientProvider client={queryClient}>
      <HostCenterModal visible onClose={() => {}} />
    </QueryClientProvider>,
  );
  await fireEvent.press(screen.getByText('Agency Leaderboard'));
  await waitFor(() => screen.getByLabelText('Join Raagini'));
  // The second 'Raagini' is pressed while the first application is still open.
  for (const name of ['Raagini', 'Raagini', 'Talkies']) {
    await fireEvent.press(screen.getByLabelText(`Join ${name}`));
    // Index 0 is 'Not now', index 1 is 'Join'.
    const joinButton = useDialogStore.getState().currentDialog?.buttons[1];
    await act(async () => joinButton?.onPress?.());
  }
  const applications = backend.calls.map(({ path }) => path).filter((path) => path.endsWith('/join'));
  // Three confirmations, but two requests: the repeated one was not sent.
  expect(applications).toEqual(['/agencies/a1/join', '/agencies/a2/join']);

  await act(async () => answer.give({ status: 503, body: {} }));
  await waitFor(() =>
    expect(useDialogStore.getState().currentDialog).toMatchObject({
      title: 'No answer yet',
    }),
  );
});

test('the leader can approve hosts from the country of the agency, even if their own is another one', async () => {
  // With the ranking empty, both the leader and the country NP can be learned only from the
  // dashboard.
  const own = { ...agency('a1', 'Kathmandu Live'), leaderId: 'asha', country: 'NP' };
  fakeBackend({
    'POST /users/batch': () => ({ body: [{ userId: 'asha', country: 'IN', agencyId: 'a1' }] }),
    'GET /agencies/a1/dashboard': () => ({ body: { agency: own, members: [], memberCount: 1 } }),
    // The ranking contains only agencies of the user's own country.
    'GET /agencies/ranking?country=IN': () => ({ body: [] }),
    'GET /agencies/a1/applications': () => ({
      body: [{ _id: 'p1', status: 'pending', applicant: { id: 'maya', displayName: 'Maya', country: 'NP' } }],
    }),
  });
  useAuthStore.setState({ userId: 'asha' });
  await render(
    <QueryClientProvider client={queryClient}>
      <HostCenterModal visible onClose={() => {}} />
    </QueryClientProvider>,
  );
  await fireEvent.press(await screen.findByText('Applications'));
  await fireEvent.press(await screen.findByText('Approve'));
  // A refusal because of the country would show a different title.
  expect(useDialogStore.getState().currentDialog?.title).toBe('Approve Application');
});
