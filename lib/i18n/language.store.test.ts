/*
 * Tests the language store together with i18next, the pack loader and the storage, against a fake
 * backend. Loaded packs stay in memory from one test to the next, so each download test uses a
 * language of its own. Before each test the language goes back to English.
 */
import { existsSync, readdirSync } from 'node:fs';
import { storage } from '@/lib/mmkv';
import { setLayoutRTL } from '@/lib/platform/layout-direction';
import { fakeBackend, later, type Reply } from '@/scripts/jest/backend';
import i18n, { LANGUAGE_KEY, t } from './i18n';
import { useLanguageStore } from './language.store';
import { isPackLoaded } from './language-pack';

jest.mock('@/lib/platform/layout-direction');

const pack = (code: string) => `GET /cdn/v2/i18n/${code}.1.0.0.json`;
/**
 * `rooms` is a string instead of a table, so each of these packs also checks that the loader skips
 * such an entry and still adds `common`.
 */
const cancel = (text: string): Reply => ({ body: { common: { cancel: text }, rooms: 'no table' } });
const { setLanguage, syncFromServer } = useLanguageStore.getState();

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  await setLanguage('en');
  // Switching to English has just set the direction itself. Without this, the test of the writing
  // direction would count one call too many.
  jest.mocked(setLayoutRTL).mockClear();
});

test('a downloaded language is shown, kept for the next start and fetched once', async () => {
  const backend = fakeBackend({ [pack('de')]: () => cancel('Abbrechen') });

  await setLanguage('de');
  expect(t('cancel')).toBe('Abbrechen');
  // The pack has no `confirm`, so the English text stands in.
  expect(t('confirm')).toBe('Confirm');
  expect(storage.getString(LANGUAGE_KEY)).toContain('"de"');
  expect(useLanguageStore.getState().fonts.lineHeightMultiplier).toBe(1.25);

  await setLanguage('en');
  await setLanguage('de');
  // The second switch to German finds the pack in memory and sends no request.
  expect(backend.calls).toHaveLength(1);
});

test('shows English if a language pack is missing, and tries to load it again next time', async () => {
  fakeBackend({ [pack('ta')]: () => ({ status: 404 }) });
  await setLanguage('ta');
  expect(useLanguageStore.getState().language).toBe('ta');
  expect(t('cancel')).toBe('Cancel');
  // A failed load must not mark the language as loaded, or the second attempt below would send no
  // request.
  expect(isPackLoaded('ta')).toBe(false);

  fakeBackend({ [pack('ta')]: () => cancel('ரத்து') });
  await setLanguage('ta');
  expect(t('cancel')).toBe('ரத்து');
});

test('switches the language after 15 seconds even if the download stalls', async () => {
  jest.useFakeTimers();
  fakeBackend({});
  const switched = setLanguage('ko');
  // The asynchronous variant lets promises settle between the timers, which the chain of awaits in
  // the loader needs.
  await jest.advanceTimersByTimeAsync(15_000);
  await switched;
  jest.useRealTimers();
  expect(i18n.language).toBe('ko');
});

test('replaces a broken language pack on the phone', async () => {
  // The JSON is cut off, so the cache counts as empty and the download overwrites it.
  storage.set('tavrio-lang-pack-fr', '{"common": {"can');
  fakeBackend({ [pack('fr')]: () => cancel('Annuler') });
  await setLanguage('fr');
  expect(t('cancel')).toBe('Annuler');
  expect(JSON.parse(storage.getString('tavrio-lang-pack-fr')!)).toHaveProperty('common');
});

test('keeps the newest of overlapping language changes, however late the others load', async () => {
  const slow = later<Reply>();
  fakeBackend({ [pack('es')]: () => slow.promise, [pack('tr')]: () => cancel('İptal') });
  // Not awaited: the request for Spanish takes its number first and then waits for its pack.
  // Turkish takes a higher number, so Spanish finds itself outdated when its pack arrives and
  // changes nothing.
  const first = syncFromServer('es');
  await setLanguage('tr');
  slow.give(cancel('Cancelar'));
  await first;
  expect(useLanguageStore.getState().language).toBe('tr');
  expect(t('cancel')).toBe('İptal');
});

test('sets the writing direction every time, as the phone may have changed it', async () => {
  fakeBackend({ [pack('ar')]: () => cancel('إلغاء') });
  // Hindi needs no reply from the backend, as its texts ship with the application.
  for (const code of ['en', 'ar', 'hi']) await setLanguage(code);
  expect(jest.mocked(setLayoutRTL).mock.calls).toEqual([[false], [true], [false]]);
});

test('the server cannot set a language that is not offered', async () => {
  // Codes are compared exactly: "hi" is offered, "HI" is not.
  await syncFromServer('HI');
  expect(useLanguageStore.getState().language).toBe('en');
});

describe('text keys', () => {
  test.each([
    ['errors:network', undefined, 'Network error. Please check your connection.'],
    ['games:matchmaking.playersLive', { count: 1 }, expect.stringContaining('1')],
    ['chat:Search messages...', undefined, 'Search messages...'],
    [
      'rooms:noSuchText',
      { defaultValue: 'Hello {{name}}', name: '<b>$t(cancel) {{x}}</b>' },
      'Hello <b>$t(cancel) {{x}}</b>',
    ],
    ['admin:appUpdateHelp', undefined, expect.stringMatching(/ [\w.:]+\/download-android; /)],
  ])('%s finds its text', (key, values, text) => {
    // Some rows expect a matcher such as `stringContaining`, which `toEqual` applies and `toBe`
    // would not.
    expect(t(key, values ?? {})).toEqual(text);
  });
});

test.each(['en', 'hi', 'bn'])('every table of locales/%s is part of the application', (code) => {
  const folder = `${__dirname}/../../locales/${code}`;
  // A missing folder counts as empty, so the comparison fails and lists the tables instead of
  // `readdirSync` throwing.
  const files = existsSync(folder) ? readdirSync(folder) : [];
  const { tables } = require(`./tables/${code}`);
  expect(
    Object.keys(tables)
      .map((name) => `${name}.json`)
      .sort(),
  ).toEqual(files.sort());
});
