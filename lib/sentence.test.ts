import i18n, { t } from './i18n/i18n';

const LEFT_TO_RIGHT = '\u200e';

test('an Arabic name does not turn the sentence around it', async () => {
  const said = () => t('games:userLeftTable', { name: 'علی' });
  expect(said()).toBe(`${LEFT_TO_RIGHT}علی left the table`);
  await i18n.changeLanguage('ur');
  expect(said()).not.toContain(LEFT_TO_RIGHT);
  await i18n.changeLanguage('en');
});
