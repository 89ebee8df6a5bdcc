export interface Language {
  code: string;
  /** In its own script. */
  nativeName: string;
  /** In English. */
  name: string;
  /** The section of the language picker. */
  group: 'indian' | 'world';
  dir: 'ltr' | 'rtl';
  /** ISO 15924 */
  script: string;
  /** Which display font its script needs: ours, a companion family, or that of the phone. */
  fontPlan: 'baloo2' | 'balooCompanion' | 'system';
  companionFont?: string;
  /** Languages whose texts stand in for missing ones, in order. */
  fallback: readonly string[];
  pluralLocale: string;
  numberLocale: string;
  dateLocale: string;
  /** Its texts ship with the application; the others arrive as a download. */
  bundled: boolean;
}

/** A left-to-right language in Latin letters, unless `differences` say otherwise. */
const language = (
  group: Language['group'],
  code: string,
  nativeName: string,
  name: string,
  locale: string,
  differences: Partial<Language> = {},
): Language => ({
  code,
  nativeName,
  name,
  group,
  dir: 'ltr',
  script: 'Latn',
  fontPlan: differences.companionFont ? 'balooCompanion' : 'baloo2',
  fallback: ['en'],
  pluralLocale: code,
  numberLocale: locale,
  dateLocale: locale,
  bundled: false,
  ...differences,
});

/** Every language of the interface, in the order of the picker. */
// biome-ignore format: one language a line
export const LANGUAGES: readonly Language[] = [
  language('indian', 'en', 'English', 'English', 'en-IN', { fallback: [], bundled: true }),
  language('indian', 'hi', 'हिन्दी', 'Hindi', 'hi-IN', { script: 'Deva', bundled: true }),
  language('indian', 'hi-Latn', 'Hinglish', 'Hinglish', 'en-IN', { pluralLocale: 'en' }),
  language('indian', 'bn', 'বাংলা', 'Bengali', 'bn-IN', { script: 'Beng', companionFont: 'BalooDa2', bundled: true }),
  language('indian', 'ta', 'தமிழ்', 'Tamil', 'ta-IN', { script: 'Taml', companionFont: 'BalooThambi2' }),
  language('indian', 'te', 'తెలుగు', 'Telugu', 'te-IN', { script: 'Telu', companionFont: 'BalooTammudu2' }),
  language('indian', 'mr', 'मराठी', 'Marathi', 'mr-IN', { script: 'Deva', fallback: ['hi', 'en'] }),
  language('indian', 'gu', 'ગુજરાતી', 'Gujarati', 'gu-IN', { script: 'Gujr', companionFont: 'BalooBhai2' }),
  language('indian', 'kn', 'ಕನ್ನಡ', 'Kannada', 'kn-IN', { script: 'Knda', companionFont: 'BalooTamma2' }),
  language('indian', 'ml', 'മലയാളം', 'Malayalam', 'ml-IN', { script: 'Mlym', companionFont: 'BalooChettan2' }),
  language('indian', 'pa', 'ਪੰਜਾਬੀ', 'Punjabi', 'pa-IN', { script: 'Guru', companionFont: 'BalooPaaji2' }),
  language('indian', 'ur', 'اردو', 'Urdu', 'ur-IN', { dir: 'rtl', script: 'Arab', fontPlan: 'system' }),
  language('world', 'ar', 'العربية', 'Arabic', 'ar-SA', { dir: 'rtl', script: 'Arab', fontPlan: 'system' }),
  language('world', 'es', 'Español', 'Spanish', 'es-ES'),
  language('world', 'fr', 'Français', 'French', 'fr-FR'),
  language('world', 'pt', 'Português', 'Portuguese', 'pt-BR'),
  language('world', 'id', 'Bahasa Indonesia', 'Indonesian', 'id-ID'),
  language('world', 'ru', 'Русский', 'Russian', 'ru-RU', { script: 'Cyrl', fontPlan: 'system' }),
  language('world', 'zh-Hans', '简体中文', 'Chinese (Simplified)', 'zh-CN', { script: 'Hans', fontPlan: 'system', pluralLocale: 'zh' }),
  language('world', 'ja', '日本語', 'Japanese', 'ja-JP', { script: 'Jpan', fontPlan: 'system' }),
  language('world', 'ko', '한국어', 'Korean', 'ko-KR', { script: 'Kore', fontPlan: 'system' }),
  language('world', 'tr', 'Türkçe', 'Turkish', 'tr-TR'),
  language('world', 'fil', 'Filipino', 'Filipino', 'fil-PH'),
  language('world', 'sw', 'Kiswahili', 'Swahili', 'sw-KE'),
  language('world', 'de', 'Deutsch', 'German', 'de-DE'),
  language('world', 'vi', 'Tiếng Việt', 'Vietnamese', 'vi-VN'),
  language('world', 'th', 'ไทย', 'Thai', 'th-TH', { script: 'Thai', fontPlan: 'system' }),
  language('world', 'fa', 'فارسی', 'Persian', 'fa-IR', { dir: 'rtl', script: 'Arab', fontPlan: 'system' }),
];

export const SUPPORTED_LANGUAGE_CODES: readonly string[] = LANGUAGES.map(({ code }) => code);

const byCode = new Map(LANGUAGES.map((language) => [language.code, language]));

export const isSupportedLanguage = (code: unknown): code is string => byCode.has(code as string);

/** The record of a language; English for a code that is not offered. */
export const getLanguageMeta = (code?: string | null): Language => byCode.get(code ?? '') ?? LANGUAGES[0]!;

export const isRTL = (code?: string | null): boolean => getLanguageMeta(code).dir === 'rtl';

// The first match decides.
const localePatterns: [RegExp, string][] = [
  [/^(fil|tl)\b/, 'fil'],
  [/^zh\b/, 'zh-Hans'],
  [/^hi\b.*latn/, 'hi-Latn'],
];
/** The whole code has to match: "kok" is Konkani, not Korean. */
const sameCode = /^(hi|bn|ta|te|mr|gu|kn|ml|pa|ur|ar|es|fr|pt|id|ru|ja|ko|tr|sw|de|vi|th|fa|en)\b/;

/** The offered language that suits a phone set to `locale`, such as "ta" or "hi_Latn_IN". */
export function mapDeviceLocaleToLanguage(locale?: string | null): string {
  const tag = (locale ?? '').replaceAll('_', '-').toLowerCase();
  const match = localePatterns.find(([pattern]) => pattern.test(tag));
  return match?.[1] ?? sameCode.exec(tag)?.[1] ?? 'en';
}
