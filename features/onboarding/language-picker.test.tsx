import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useDialogStore } from '@/lib/alert';
import { restartApp } from '@/lib/platform/exit-app';
import { later } from '@/scripts/jest/backend';
import { LanguagePicker } from './language-picker';
import { languageRows } from './picker/language-rows';

jest.mock('@/lib/platform/exit-app', () => ({ restartApp: jest.fn() }));

test('a restart into another writing direction waits until the choice is stored', async () => {
  const stored = later<void>();
  const onConfirm = jest.fn(() => stored.promise);
  const picker = (language: string) => (
    <LanguagePicker selectedLanguage={language} onSelectLanguage={() => {}} onConfirm={onConfirm} />
  );
  await render(picker('en'));
  await fireEvent.press(screen.getByLabelText('Urdu'));
  // The screens around it follow every tap, but the layout stays until the next start.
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

test.each([
  [' HI', ['Indian Languages', 'hi', 'hi-Latn', 'mr', 'More Languages', 'zh-Hans', 'sw']],
  ['zh-hans', ['More Languages', 'zh-Hans']],
  ['xyz', []],
])('the search for "%s" finds %s', (text, found) => {
  expect(languageRows(text).map((row) => ('header' in row ? row.header : row.language.code))).toEqual(found);
});
