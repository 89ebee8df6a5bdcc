/*
 * Checks how the locale of a phone and unknown codes lead to an offered language, and which
 * languages are written from right to left.
 */
import { getLanguageMeta, isRTL, LANGUAGES, mapDeviceLocaleToLanguage } from './languages';

test.each([
  [undefined, 'en'],
  ['', 'en'],
  ['ta_IN', 'ta'],
  ['tl', 'fil'],
  ['fil-PH', 'fil'],
  ['fi', 'en'],
  ['zh-Hant-TW', 'zh-Hans'],
  ['hi-Latn-IN', 'hi-Latn'],
  ['HI_latn', 'hi-Latn'],
  ['hi_IN', 'hi'],
  ['pt-PT', 'pt'],
  ['nl-NL', 'en'],
  ['in', 'en'],
  ['kok-IN', 'en'],
])('a phone set to %s starts in %s', (locale, language) => {
  expect(mapDeviceLocaleToLanguage(locale)).toBe(language);
});

test('falls back to English for a language that is not offered', () => {
  // "HI" gives English here, while the mapping above accepts "HI_latn": only the mapping lowers
  // the case first.
  for (const code of ['xx', 'HI', '', undefined, null]) expect(getLanguageMeta(code).code).toBe('en');
});

test('Urdu, Arabic and Persian run from right to left', () => {
  expect(LANGUAGES.filter(({ code }) => isRTL(code)).map(({ code }) => code)).toEqual(['ur', 'ar', 'fa']);
});
