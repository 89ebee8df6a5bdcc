import { LANGUAGES } from '@/lib/i18n/languages';
import { fontAssets } from './fonts';
import { fonts, fontsForLanguage, getLineHeightMultiplier, typography } from './theme';

test.each([
  ['en', 'Baloo2_700Bold', 1.45],
  ['de', 'Baloo2_700Bold', 1.25],
  ['bn', 'BalooDa2_700Bold', 1.45],
  ['ta', 'BalooThambi2_700Bold', 1.45],
  ['ja', undefined, 1.45],
  ['ar', undefined, 1.45],
  ['xx', 'Baloo2_700Bold', 1.45],
])('uses for %s the font %s and the line height %d', (code, displayBold, lineHeightMultiplier) => {
  expect(fontsForLanguage(code)).toMatchObject({ lineHeightMultiplier });
  expect(fontsForLanguage(code).displayBold).toBe(displayBold);
});

test('uses the smaller line height only for Latin script outside India', () => {
  const low = LANGUAGES.filter(({ code }) => getLineHeightMultiplier(code) === 1.25);
  expect(low.map(({ code }) => code)).toEqual(['es', 'fr', 'pt', 'id', 'tr', 'fil', 'sw', 'de', 'vi']);
});

test('loads every font that a text style names', () => {
  const named = [
    ...Object.values(fonts),
    ...Object.values(typography).flatMap((t) => ('fontFamily' in t ? t.fontFamily : [])),
  ];
  expect(Object.keys(fontAssets)).toEqual(expect.arrayContaining(named));
});
