import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { LANGUAGES } from '@/lib/i18n/languages';
import { restartApp } from '@/lib/platform/exit-app';
import { queryClient } from '@/lib/query-client';
import { fakeBackend, later } from '@/scripts/jest/backend';
import { LanguagePicker } from './language-picker';
import { languageRows } from './picker/language-rows';

jest.mock('@/lib/platform/exit-app', () => ({ restartApp: jest.fn() }));

test('saves the choice before it restarts for another writing direction', async () => {
  const stored = later<void>();
  const onConfirm = jest.fn(() => stored.promise);
  const picker = (language: string) => (
    <QueryClientProvider client={queryClient}>
      <LanguagePicker selectedLanguage={language} onSelectLanguage={() => {}} onConfirm={onConfirm} />
    </QueryClientProvider>
  );
  // Of the languages that must be downloaded, the server has only one.
  const packs = LANGUAGES.map(({ code }) => [
    `HEAD /cdn/v2/i18n/${code}.1.0.0.json`,
    () => ({ status: code === 'ur' ? 200 : 404 }),
  ]);
  fakeBackend(Object.fromEntries(packs));
  await render(picker('ta'));
  await fireEvent.press(await screen.findByLabelText('Urdu'));
  expect(screen.queryByLabelText('Tamil')).toBeNull();
  // Like the real screens, pass the tapped language back. The picker must still notice that a restart is needed.
  await screen.rerender(picker('ur'));
  await fireEvent.press(screen.getByText('Continue'));
  expect(onConfirm).not.toHaveBeenCalled();

  const question = useDialogStore.getState().currentDialog;
  await act(async () => question?.buttons[1]?.onPress?.());
  expect(onConfirm).toHaveBeenCalledWith('ur');
  expect(restartApp).not.toHaveBeenCalled();
  await act(async () => stored.give());
  expect(restartApp).toHaveBeenCalledTimes(1);
});

test('offers the language of the phone at once, and keeps it if the server cannot be reached', async () => {
  queryClient.clear();
  const answer = later<never>();
  const packs = LANGUAGES.map(({ code }) => [`HEAD /cdn/v2/i18n/${code}.1.0.0.json`, () => answer.promise]);
  fakeBackend(Object.fromEntries(packs));
  await render(
    <QueryClientProvider client={queryClient}>
      <LanguagePicker selectedLanguage="ta" onSelectLanguage={() => {}} />
    </QueryClientProvider>,
  );
  expect(screen.getByLabelText('Tamil')).toBeChecked();
  await act(async () => answer.give(Promise.reject(new Error('No network')) as never));
  await screen.findByLabelText('Marathi');
  expect(screen.getByLabelText('Tamil')).toBeChecked();
});

test.each([
  [' HI', ['Indian Languages', 'hi', 'hi-Latn', 'mr', 'More Languages', 'zh-Hans', 'sw']],
  ['zh-hans', ['More Languages', 'zh-Hans']],
  ['xyz', []],
])('the search for "%s" finds %s', (text, found) => {
  expect(
    languageRows(LANGUAGES, text).map((row) => ('header' in row ? row.header : row.language.code)),
  ).toEqual(found);
});
