/*
 * Checks that a language picked on the settings screen stays in force on the phone, whatever
 * happens to the request that saves it. A fake backend answers the requests, and the results are
 * read from the language and dialog stores.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { useLanguageStore } from '@/lib/i18n/language.store';
import { queryClient } from '@/lib/query-client';
import { accessToken, fakeBackend } from '@/scripts/jest/backend';
import { until } from '@/scripts/jest/waiting';
import { useAuthStore } from '@/store/auth.store';
import { LanguageSettingsScreen } from './language-screen';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

// Jest can't load language packs, so the texts stay English.
jest.mock('@/lib/i18n/language-pack', () => ({
  ...jest.requireActual('@/lib/i18n/language-pack'),
  // Replaces just the loader; the spread above keeps the module's other exports real.
  loadLanguagePack: async () => {},
}));

const open = () =>
  render(
    <QueryClientProvider client={queryClient}>
      <LanguageSettingsScreen />
    </QueryClientProvider>,
  );

test('changes the language at once, even if it cannot be saved to the account', async () => {
  const backend = fakeBackend({ 'PATCH /users/me': () => ({ status: 500, body: { message: 'Broken' } }) });
  await open();
  await fireEvent.press(screen.getByText('हिन्दी'));
  // Lets the refused save run on to its error dialog before the stores are read.
  await act(async () => {});
  expect(useLanguageStore.getState().language).toBe('hi');
  expect(backend.callsOf('PATCH /users/me').map(({ body }) => body)).toEqual([{ language: 'hi' }]);
  expect(useDialogStore.getState().currentDialog?.message).toMatch(/couldn't be saved to your account/);
});

test('keeps the new language when the session is refreshed while it is being saved', async () => {
  const session = { userId: 'u1', accessToken: accessToken(3600, 'old'), refreshToken: 'r1' };
  // The renewed session still says `hi`, the language from before the press. Taking it over would
  // undo the choice of `bn`.
  const renewed = { ...session, accessToken: accessToken(3600, 'new'), refreshToken: 'r2', language: 'hi' };
  // The old token gets 401 and another token gets 204, so the first save is refused and its repeat
  // succeeds.
  const backend = fakeBackend({
    'PATCH /users/me': ({ headers }) => ({
      status: headers.Authorization?.endsWith(session.accessToken) ? 401 : 204,
    }),
    'POST /auth/refresh': () => ({ body: renewed }),
  });
  await useAuthStore.getState().setSession(session);
  // Starting from `hi` makes the press on Bengali a real change, since the screen doesn't save a
  // language that is already selected.
  await useLanguageStore.getState().setLanguage('hi');
  await open();
  await fireEvent.press(screen.getByText('বাংলা'));
  // Waits for both saves, the refused one and the one repeated after the refresh.
  await act(async () => until(() => backend.callsOf('PATCH /users/me').length === 2));
  expect(useLanguageStore.getState().language).toBe('bn');
});
