import { QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { queryClient } from '@/lib/query-client';
import { APP_QUERY_KEYS } from '@/lib/query-keys';
import { sleep } from '@/lib/time/sleep';
import { fakeBackend } from '@/scripts/jest/backend';
import '../edit-profile-customizer-modal';
import { MeSheets } from './me-sheets';

const nothing = () => {};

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
  await render(
    <QueryClientProvider client={queryClient}>
      <MeSheets own={asha} open="edit" onOpen={nothing} onClose={nothing} />
    </QueryClientProvider>,
  );
  await fireEvent.changeText(await screen.findByLabelText('Display Name'), 'Asha R');
  await fireEvent.press(screen.getByText('Save Profile Changes'));
  await waitFor(() => expect(backend.callsOf('PATCH /users/me')).toHaveLength(1));
  expect(backend.callsOf('PATCH /users/me')[0]?.body).toEqual({
    displayName: 'Asha R',
    gender: 'female',
    bio: 'Tea and rain',
  });
});
