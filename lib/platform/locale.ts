import { getLocales } from 'expo-localization';

/** The language code of the phone's first preferred locale, such as "hi". */
export const deviceLanguage = (): string => getLocales()[0]?.languageCode ?? 'en';

/** The region of that locale, such as "IN"; null if the phone doesn't give one. */
export const deviceRegion = (): string | null => getLocales()[0]?.regionCode ?? null;
