/*
 * Checks that saving one changed field in the profile editor also sends the bio and the gender,
 * even when the user's record lacks them. Each case renders the real sheet against a fake backend,
 * changes the display name, saves, and compares the body of the single PATCH request.
 */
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

/**
 * Gives the same tree for any record, so a rerender updates the open editor instead of mounting a
 * new one.
 */
const editor = (own: UserRecord) => (
  <QueryClientProvider client={queryClient}>
    <MeSheets own={own} open="edit" onOpen={nothing} onClose={nothing} />
  </QueryClientProvider>
);

const asha: UserRecord = { userId: 'u1', username: 'asha', displayName: 'Asha' };
const complete: UserRecord = { ...asha, gender: 'female', bio: 'Tea and rain' };

test.each<[string, { record: UserRecord; reloaded?: UserRecord; profile: UserRecord }]>([
  ['the record lacks both', { record: asha, profile: complete }],
  [
    'the record and the profile lack one each',
    { record: { ...asha, gender: 'female' }, profile: { ...asha, bio: 'Tea and rain' } },
  ],
  [
    'the record lacks both when it is loaded again while the user types',
    { record: complete, reloaded: asha, profile: complete },
  ],
])('saving another field keeps the bio and the gender if %s', async (_, { record, reloaded, profile }) => {
  const backend = fakeBackend({
    'GET /users/u1': async () => {
      // The delay keeps the whole profile away at first, so an editor that didn't wait for it
      // would open without the missing fields.
      await sleep(300);
      return { body: profile };
    },
    'GET /me/onboarding': () => ({ body: {} }),
    'PATCH /users/me': () => ({ body: asha }),
  });
  // The client is shared by all cases, so profiles cached by an earlier one must go.
  queryClient.clear();
  // The start of the application fills the cache with the same record.
  queryClient.setQueryData(APP_QUERY_KEYS.user.profile('u1'), record);
  await render(editor(record));
  await fireEvent.changeText(await screen.findByLabelText('Display Name'), 'Asha R');
  if (reloaded) await screen.rerender(editor(reloaded));
  await fireEvent.press(screen.getByText('Save Profile Changes'));
  await waitFor(() => expect(backend.callsOf('PATCH /users/me')).toHaveLength(1));
  expect(backend.callsOf('PATCH /users/me')[0]?.body).toEqual({
    displayName: 'Asha R',
    gender: 'female',
    bio: 'Tea and rain',
  });
});
