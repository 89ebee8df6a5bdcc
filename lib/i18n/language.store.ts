import { create } from 'zustand';
import { remember } from '@/lib/mmkv';
import { setLayoutRTL } from '@/lib/platform/layout-direction';
import i18n, { LANGUAGE_KEY } from './i18n';
import { type FontSet, fontsForLanguage } from './language-fonts';
import { loadLanguagePack } from './language-pack';
import { isRTL, isSupportedLanguage } from './languages';

interface LanguageState {
  language: string;
  /** The display faces and line height that suit it. */
  fonts: FontSet;
  /** The user's own choice. A change of the writing direction shows from the next start on. */
  setLanguage: (code: string) => Promise<void>;
  /** The language that the server holds for the account; ignored when it is none of ours. */
  syncFromServer: (code: string) => Promise<void>;
}

// Start, sign-in and user can each ask for a language while a slow pack still loads: the newest request holds.
let newest = 0;

// Until the account has the user's choice, a session renewed meanwhile still names the language of before.
let choicesUnderWay = 0;

/** Switches the texts to `code`; false when another switch was asked for meanwhile. */
async function switchTexts(code: string): Promise<boolean> {
  newest += 1;
  const request = newest;
  await loadLanguagePack(code);
  if (request !== newest) return false;
  i18n.changeLanguage(code);
  return true;
}

export const useLanguageStore = create<LanguageState>((set, get) => ({
  language: i18n.language,
  fonts: fontsForLanguage(i18n.language),

  setLanguage: async (code) => {
    if (!(await switchTexts(code))) return;
    if (isRTL(code) !== isRTL(get().language)) setLayoutRTL(isRTL(code));
    const state = { language: code, fonts: fontsForLanguage(code) };
    set(state);
    remember(LANGUAGE_KEY, JSON.stringify({ state, version: 0 }));
  },

  syncFromServer: async (code) => {
    if (choicesUnderWay === 0 && isSupportedLanguage(code)) await get().setLanguage(code);
  },
}));

/** Switches to what the user chose, and has `save` tell the account. */
export async function chooseLanguage(code: string, save: () => Promise<unknown>): Promise<void> {
  choicesUnderWay += 1;
  try {
    await useLanguageStore.getState().setLanguage(code);
    await save();
  } finally {
    choicesUnderWay -= 1;
  }
}

/** The runtime starts in the right language at once; its texts may still have to be fetched. */
export const startTexts: Promise<unknown> =
  i18n.language === 'en' ? Promise.resolve() : switchTexts(i18n.language);
