import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { useLanguageStore } from '@/lib/i18n/language.store';
import { fakeBackend } from '@/scripts/jest/backend';
import { LanguageSettingsScreen } from './language-screen';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

// Packs are loaded by a bundler: here the English texts stay.
jest.mock('@/lib/i18n/language-pack', () => ({ loadLanguagePack: async () => {} }));

test('a tap changes the language at once, also when the account cannot be told', async () => {
  const backend = fakeBackend({ 'PATCH /users/me': () => ({ status: 500, body: { message: 'Broken' } }) });
  await render(<LanguageSettingsScreen />);
  await fireEvent.press(screen.getByText('हिन्दी'));
  await act(async () => {});
  expect(useLanguageStore.getState().language).toBe('hi');
  expect(backend.calls.map(({ body }) => body)).toEqual([{ language: 'hi' }]);
  expect(useDialogStore.getState().currentDialog?.message).toMatch(/couldn't be saved to your account/);
});
