import { getCountryMeta } from '@/lib/countries';

export interface CountryDisplay {
  flag: string;
  /** "India (IN)", only the code if it is unknown, or "None Set" without a code. */
  text: string;
}

export function countryDisplay(code: string | null | undefined, unknownFlag = '🌐'): CountryDisplay {
  const meta = getCountryMeta(code);
  if (!meta) return { flag: unknownFlag, text: code || 'None Set' };
  return { flag: meta.flagEmoji, text: `${meta.name} (${meta.code})` };
}

/** Empty for an unknown country. */
export const flagOf = (code: string | null | undefined): string => getCountryMeta(code)?.flagEmoji ?? '';

/** For use in sentences: an unknown code gets no flag. */
export function countryInWords(code: string): string {
  const meta = getCountryMeta(code);
  return meta ? `${meta.flagEmoji} ${meta.name} (${meta.code})` : code;
}
