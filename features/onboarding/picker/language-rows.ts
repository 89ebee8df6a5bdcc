import type { Language } from '@/lib/i18n/languages';

export type Row = { header: string } | { language: Language };

const SECTIONS = [
  { group: 'indian', header: 'Indian Languages' },
  { group: 'world', header: 'More Languages' },
] as const;

/** The languages whose name, native name or code contains `search`, below the headers of their sections. */
export function languageRows(languages: readonly Language[], search: string): Row[] {
  const text = search.trim().toLowerCase();
  const matches = ({ name, nativeName, code }: Language) =>
    [name, nativeName, code].some((one) => one.toLowerCase().includes(text));
  return SECTIONS.flatMap(({ group, header }) => {
    const found = languages.filter((language) => language.group === group && matches(language));
    return found.length > 0 ? [{ header }, ...found.map((language) => ({ language }))] : [];
  });
}
