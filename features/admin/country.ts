import { getCountryMeta } from '@/lib/countries';

export interface CountryDisplay {
  flag: string;
  /** "India (IN)"; the code alone when nothing is known of it. */
  text: string;
}

export function countryDisplay(code: string | null | undefined, unknownFlag = '🌐'): CountryDisplay {
  const meta = getCountryMeta(code);
  if (!meta) return { flag: unknownFlag, text: code || 'None Set' };
  return { flag: meta.flagEmoji, text: `${meta.name} (${meta.code})` };
}

/** Nothing where there is no country. */
export const flagOf = (code: string | null | undefined): string => getCountryMeta(code)?.flagEmoji ?? '';

/** As a sentence names it: the flag only where there is a country. */
export function countryInWords(code: string): string {
  const meta = getCountryMeta(code);
  return meta ? `${meta.flagEmoji} ${meta.name} (${meta.code})` : code;
}
