import { getCountryMeta, isCountryHidden, normalizeCountryCode } from './countries';

test.each([
  [' in ', 'IN'],
  ['INDIA', 'IN'],
  ['United States of America', 'US'],
  ['Türkiye', 'TR'],
  ['levant and iraq', 'LEVANT_IRAQ'],
  ['sea', 'SEA'],
  ['jp', 'JP'],
  ['Japan', 'JAPAN'],
  ['other', 'OTHER'],
  ['Other / Global', undefined],
  ['New Zealand', undefined],
  ['x', undefined],
  ['x'.repeat(21), undefined],
  [' ', undefined],
  [null, undefined],
])('%s is understood as %s', (text, code) => {
  expect(normalizeCountryCode(text)).toBe(code);
});

test('uses the flag of a listed country, else one made from its code', () => {
  expect(getCountryMeta('uk')).toMatchObject({ name: 'UK', flagEmoji: '🇬🇧', flagAsset: expect.anything() });
  expect(getCountryMeta('jp')).toMatchObject({ name: 'JP', flagEmoji: '🇯🇵' });
  expect(getCountryMeta('Japan')).toMatchObject({ name: 'JAPAN', flagEmoji: '🌍' });
});

test('hides a country if any record says so, but only for the value true', () => {
  expect(isCountryHidden(undefined, { hideCountry: true })).toBe(true);
  expect(isCountryHidden({ countryHidden: 'true' }, null)).toBe(false);
});
