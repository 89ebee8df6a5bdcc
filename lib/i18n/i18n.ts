/*
 * Sets up the i18next instance that the application shares, as soon as it is imported. English is
 * there from the start; `language-pack.ts` adds the other languages' texts to this instance later.
 * Each translated text passes through `finish` before it is returned.
 */
import i18n from 'i18next';
import { initReactI18next } from 'react-i18next';
import { groupAmounts } from '@/lib/amounts';
import { storage } from '@/lib/mmkv';
import { deviceLanguage } from '@/lib/platform/locale';
import { sentence } from '@/lib/sentence';
import { isRTL, isSupportedLanguage, LANGUAGES, mapDeviceLocaleToLanguage } from './languages';
import { tables as english } from './tables/en';
import { withDownloadPage } from './text-tables';

export { SUPPORTED_LANGUAGE_CODES as SUPPORTED_LANGUAGES } from './languages';

/** Storage key of the chosen language, which the language store writes. */
export const LANGUAGE_KEY = 'tavrio-language';

i18n.use(initReactI18next);
i18n.use({ type: 'postProcessor', name: 'amounts', process: finish });
// `startLanguage` runs during this call, so `LANGUAGE_KEY` has to be declared above it. With
// `initAsync: false` the language is set when the call returns, and the language store reads it on
// import. An empty text counts as missing and is looked up in the fallbacks.
i18n.init({
  resources: { en: { ...english, admin: withDownloadPage(english.admin) } },
  lng: startLanguage(),
  fallbackLng: {
    ...Object.fromEntries(LANGUAGES.map(({ code, fallback }) => [code, [...fallback]])),
    default: ['en'],
  },
  load: 'currentOnly',
  ns: Object.keys(english),
  defaultNS: 'common',
  nsSeparator: ':',
  keySeparator: '.',
  returnNull: false,
  returnEmptyString: false,
  interpolation: { escapeValue: false },
  postProcess: 'amounts',
  initAsync: false,
  react: { useSuspense: false },
});

function finish(text: string): string {
  const grouped = groupAmounts(text);
  // Right-to-left languages skip `sentence`.
  return isRTL(i18n.language) ? grouped : sentence(grouped);
}

/** For texts outside components. Components use `useTranslation`, which follows a change of the language. */
export const t = i18n.t;

export default i18n;

/** The language of the last run, else the one of the phone. */
function startLanguage(): string {
  return storedLanguage() ?? mapDeviceLocaleToLanguage(deviceLanguage());
}

function storedLanguage(): string | undefined {
  try {
    const stored = storage.getString(LANGUAGE_KEY);
    if (!stored || isSupportedLanguage(stored)) return stored;
    // The language store writes `{"state":{"language":"de",…},"version":0}`, so the code sits
    // inside `state`.
    const language: unknown = JSON.parse(stored)?.state?.language;
    if (isSupportedLanguage(language)) return language;
  } catch (error) {
    console.warn('[i18n] Could not read the stored language', error);
  }
  return undefined;
}
