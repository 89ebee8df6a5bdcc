import { getLocales } from 'expo-localization';

/** The language code of the phone's first preferred locale, such as "hi". */
export const deviceLanguage = (): string => getLocales()[0]?.languageCode ?? 'en';
