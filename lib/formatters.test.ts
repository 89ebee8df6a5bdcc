import { groupAmounts } from './amounts';
import {
  formatCompact,
  formatCompactNumber,
  formatCurrency,
  formatDateIST,
  formatDay,
  formatNumber,
  formatRelative,
} from './formatters';
import i18n from './i18n/i18n';

const setLanguage = (language: string) => i18n.changeLanguage(language);
afterEach(async () => {
  await setLanguage('en');
});

test('short counts keep one decimal place and never round up into the next unit', () => {
  const cases: [unknown, string][] = [
    ['1200', '0'],
    [Number.NaN, '0'],
    [-1, '0'],
    [999.99, '999'],
    [1000, '1K'],
    [1049, '1K'],
    [1050, '1.1K'],
    [1950, '2K'],
    [99_999, '100K'],
    [999_999, '999K'],
    [1_234_567, '1.2M'],
    [1e12, '1000B'],
  ];
  expect(cases.map(([value]) => formatCompactNumber(value))).toEqual(cases.map(([, text]) => text));
});

test('formats amounts for the phone and dates for the language, in Latin digits', async () => {
  expect([formatCompact(1234), formatNumber(1_234_567), formatCompact('5')]).toEqual([
    '1.2K',
    '1,234,567',
    '0',
  ]);
  expect(formatCurrency(1_234_567)).toBe('₹12,34,567');
  expect(formatCurrency(1500, 'USD')).toBe('1,500');
  // Already the next day in India.
  expect(formatDateIST('2025-03-04T20:00:00Z')).toBe('5 Mar 2025');
  // The language doesn't change how amounts are grouped.
  await setLanguage('bn');
  expect(formatNumber(1_234_567)).toBe('1,234,567');
});

test('a date that the server sends as null stays empty', () => {
  expect(formatDay(null as never)).toBe('');
});

test('the amounts within a text are grouped like all others', () => {
  expect(groupAmounts('₹5,799: 10,00,000 SD, 12,000 Gold, tiers 1,2,3')).toBe(
    '₹5,799: 1,000,000 SD, 12,000 Gold, tiers 1,2,3',
  );
});

test.each(['en', 'hi', 'bn'])(
  'formats relative times in %s also without `Intl.RelativeTimeFormat`',
  async (language) => {
    await setLanguage(language);
    const counts = [
      -3600, -1, 0, 1, 59, 60, 90, 3600, 7200, 86_400, 172_800, 604_800, 2_592_000, 31_536_000, 7e7,
    ];
    const withPlatform = counts.map(formatRelative);
    const platform = Intl.RelativeTimeFormat;
    try {
      Object.assign(Intl, { RelativeTimeFormat: undefined });
      expect(counts.map(formatRelative)).toEqual(withPlatform);
    } finally {
      Object.assign(Intl, { RelativeTimeFormat: platform });
    }
  },
);
