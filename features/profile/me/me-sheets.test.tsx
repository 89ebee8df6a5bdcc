import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { sleep } from '@/lib/time/sleep';
import { fakeBackend } from '@/scripts/jest/backend';
import type { UserRecord } from '@/shared/wire/identity';
import '../edit-profile-customizer-modal';
import { MeSheets } from './me-sheets';

const nothing = () => {};

const editor = (own: UserRecord) => (
  <QueryClientProvider client={queryClient}>
    <MeSheets own={own} open="edit" onOpen={nothing} onClose={nothing} />
  </QueryClientProvider>
);

test('saving another field keeps a bio and a gender that the record lacks', async () => {
  const asha = { userId: 'u1', username: 'asha', displayName: 'Asha' };
  const backend = fakeBackend({
    'GET /users/u1': async () => {
      await sleep(300);
      return { body: { ...asha, gender: 'female', bio: 'Tea and rain' } };
    },
    'GET /me/onboarding': () => ({ body: {} }),
    'PATCH /users/me': () => ({ body: asha }),
  });
  // The start of the application fills the cache with the same record.
  queryClient.setQueryData(APP_QUERY_KEYS.user.profile('u1'), asha);
  await render(editor(asha));
  await fireEvent.changeText(await screen.findByLabelText('Display Name'), 'Asha R');
  await fireEvent.press(screen.getByText('Save Profile Changes'));
  await waitFor(() => expect(backend.callsOf('PATCH /users/me')).toHaveLength(1));
  expect(backend.callsOf('PATCH /users/me')[0]?.body).toEqual({
    displayName: 'Asha R',
    gender: 'female',
    bio: 'Tea and rain',
  });
});

test('keeps the typed text, the bio and the gender when the record is loaded again without them', async () => {
  const ravi = { userId: 'u2', username: 'ravi', displayName: 'Ravi' };
  const backend = fakeBackend({
    'GET /me/onboarding': () => ({ body: {} }),
    'PATCH /users/me': () => ({ body: ravi }),
  });
  await render(editor({ ...ravi, gender: 'female', bio: 'Cricket' }));
  await fireEvent.changeText(await screen.findByLabelText('Display Name'), 'Ravi K');
  await screen.rerender(editor(ravi));
  await fireEvent.press(screen.getByText('Save Profile Changes'));
  await waitFor(() => expect(backend.callsOf('PATCH /users/me')).toHaveLength(1));
  expect(backend.callsOf('PATCH /users/me')[0]?.body).toEqual({
    displayName: 'Ravi K',
    gender: 'female',
    bio: 'Cricket',
  });
});
