import { create } from 'zustand';
import { remember } from '@/lib/mmkv';
import { setLayoutRTL } from '@/lib/platform/layout-direction';
import i18n, { LANGUAGE_KEY } from './i18n';
import { type FontSet, fontsForLanguage } from './language-fonts';
import { loadLanguagePack } from './language-pack';
import { isRTL, isSupportedLanguage } from './languages';

interface LanguageState {
  language: string;
  /** The display fonts and line height for the language. */
  fonts: FontSet;
  /** Switches the language. A change of the writing direction takes effect at the next start. */
  setLanguage: (code: string) => Promise<void>;
  /** Switches to the language that the server has for the account, if the application supports it. */
  syncFromServer: (code: string) => Promise<void>;
}

// The start, a sign-in and the user may each set a language while a slow pack loads. The last request wins.
let newestRequest = 0;

// Until a choice is saved in the account, a refreshed session still contains the old language.
let choicesUnderWay = 0;

/** Switches the texts to `code`; false if another switch was requested meanwhile. */
async function switchTexts(code: string): Promise<boolean> {
  newestRequest += 1;
  const request = newestRequest;
  await loadLanguagePack(code);
  if (request !== newestRequest) return false;
  i18n.changeLanguage(code);
  return true;
}

export const useLanguageStore = create<LanguageState>((set, get) => ({
  language: i18n.language,
  fonts: fontsForLanguage(i18n.language),

  setLanguage: async (code) => {
    if (!(await switchTexts(code))) return;
    // Set it every time: the phone's own language or a restored backup may have turned the layout.
    setLayoutRTL(isRTL(code));
    const state = { language: code, fonts: fontsForLanguage(code) };
    set(state);
    remember(LANGUAGE_KEY, JSON.stringify({ state, version: 0 }));
  },

  syncFromServer: async (code) => {
    if (choicesUnderWay === 0 && isSupportedLanguage(code)) await get().setLanguage(code);
  },
}));

/** Switches to the language that the user has chosen. `save` stores the choice in the account. */
export async function chooseLanguage(code: string, save: () => Promise<unknown>): Promise<void> {
  choicesUnderWay += 1;
  try {
    await useLanguageStore.getState().setLanguage(code);
    await save();
  } finally {
    choicesUnderWay -= 1;
  }
}

/** i18next starts with the right language, but the texts may still have to be loaded. */
export const startTexts: Promise<unknown> =
  i18n.language === 'en' ? Promise.resolve() : switchTexts(i18n.language);
