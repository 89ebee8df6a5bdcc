import type { ImageSourcePropType } from 'react-native';
import { textOf } from './api/json';

export interface CountryMeta {
  /** ISO 3166-1 alpha-2, or the code of a region. */
  code: string;
  name: string;
  flagEmoji: string;
  /** Preferred to the emoji where pictures can be shown. */
  flagAsset?: ImageSourcePropType;
}

const GLOBE = '🌍';
const LETTER_TO_FLAG = 0x1f1e6 - 'A'.charCodeAt(0);

/** The flag of a two-letter code; a globe for anything else. */
export function getEmojiFlag(code?: string | null): string {
  if (code?.length !== 2) return GLOBE;
  return String.fromCodePoint(
    ...[...code.toUpperCase()].map((letter) => letter.charCodeAt(0) + LETTER_TO_FLAG),
  );
}

const country = (code: string, name: string, flagAsset?: ImageSourcePropType): CountryMeta => ({
  code,
  name,
  flagEmoji: getEmojiFlag(code),
  flagAsset,
});

/** The countries that can be chosen, and after them the regions. */
export const SUPPORTED_COUNTRY_METAS: readonly CountryMeta[] = [
  country('IN', 'India', require('@/assets/flags/flag_india.png')),
  country('PK', 'Pakistan'),
  country('BD', 'Bangladesh'),
  country('AE', 'UAE'),
  country('SA', 'Saudi Arabia', require('@/assets/flags/flag_saudi_arabia.png')),
  country('US', 'USA', require('@/assets/flags/flag_usa.png')),
  country('GB', 'UK', require('@/assets/flags/flag_uk.png')),
  country('CA', 'Canada', require('@/assets/flags/flag_canada.png')),
  country('MY', 'Malaysia', require('@/assets/flags/flag_malaysia.png')),
  country('SG', 'Singapore'),
  country('NP', 'Nepal'),
  country('LK', 'Sri Lanka'),
  country('ID', 'Indonesia'),
  country('TR', 'Turkey', require('@/assets/flags/flag_turkey.png')),
  country('EG', 'Egypt'),
  country('DE', 'Germany'),
  country('AU', 'Australia'),
  country('FR', 'France', require('@/assets/flags/flag_france.png')),
  country('IT', 'Italy', require('@/assets/flags/flag_italy.png')),
  country('KW', 'Kuwait', require('@/assets/flags/flag_kuwait.png')),
  country('PS', 'Palestine', require('@/assets/flags/flag_palestine.png')),
  country('QA', 'Qatar'),
  country('OM', 'Oman'),
  country('BH', 'Bahrain'),
  country('IQ', 'Iraq'),
  country('JO', 'Jordan'),
  country('LB', 'Lebanon'),
  country('MA', 'Morocco'),
  country('DZ', 'Algeria'),
  country('TN', 'Tunisia'),
  country('YE', 'Yemen'),
  country('PH', 'Philippines'),
  { code: 'SOUTH_ASIA', name: 'South Asia', flagEmoji: '🌏' },
  { code: 'GULF', name: 'Gulf', flagEmoji: getEmojiFlag('KW') },
  { code: 'LEVANT_IRAQ', name: 'Levant & Iraq', flagEmoji: getEmojiFlag('IQ') },
  { code: 'NORTH_AFRICA', name: 'North Africa', flagEmoji: getEmojiFlag('MA') },
  { code: 'AFRICA', name: 'Africa', flagEmoji: '🌍' },
  { code: 'TR_IR', name: 'Türkiye & Iran', flagEmoji: getEmojiFlag('TR') },
  { code: 'SEA', name: 'Southeast Asia', flagEmoji: getEmojiFlag('MY') },
  { code: 'EAST_CENTRAL_ASIA', name: 'East & Central Asia', flagEmoji: getEmojiFlag('JP') },
  { code: 'EUROPE', name: 'Europe', flagEmoji: getEmojiFlag('EU') },
  { code: 'NORTH_AMERICA', name: 'North America', flagEmoji: getEmojiFlag('US') },
  { code: 'LATAM', name: 'Latin America', flagEmoji: '🌎' },
  { code: 'OCEANIA', name: 'Oceania', flagEmoji: getEmojiFlag('AU') },
  { code: 'OTHER', name: 'Other / Global', flagEmoji: '🌐' },
];

const byCode = new Map(SUPPORTED_COUNTRY_METAS.map((meta) => [meta.code, meta]));

const codeByName = new Map([
  ...SUPPORTED_COUNTRY_METAS.filter(({ code }) => code !== 'OTHER').map(
    ({ name, code }) => [name.toLowerCase(), code] as const,
  ),
  ['united arab emirates', 'AE'],
  ['united states', 'US'],
  ['united states of america', 'US'],
  ['united kingdom', 'GB'],
  ['türkiye', 'TR'],
  ['levant and iraq', 'LEVANT_IRAQ'],
  ['turkey & iran', 'TR_IR'],
]);

/** The code of a country, from its code or English name in any letter case. Unknown short words count as codes. */
export function normalizeCountryCode(value?: string | null): string | undefined {
  const text = textOf(value).trim();
  if (!text) return undefined;
  const code = text.toUpperCase();
  if (byCode.has(code)) return code;
  return codeByName.get(text.toLowerCase()) ?? (/^[A-Z0-9_]{2,20}$/.test(code) ? code : undefined);
}

export function getCountryMeta(value?: string | null): CountryMeta | undefined {
  const code = normalizeCountryCode(value);
  return code === undefined ? undefined : (byCode.get(code) ?? country(code, code));
}

interface MayHideCountry {
  countryHidden?: unknown;
  hideCountry?: unknown;
}

/** Whether any of the user's records hides the country. */
export const isCountryHidden = (...records: (MayHideCountry | null | undefined)[]): boolean =>
  records.some((record) => record?.countryHidden === true || record?.hideCountry === true);
