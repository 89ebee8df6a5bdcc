import { getLanguageMeta } from './languages';

export interface FontSet {
  /** Absent where the language is drawn in the phone's own font. */
  displayRegular?: string;
  displaySemiBold?: string;
  displayBold?: string;
  displayExtraBold?: string;
  /** Line height, as a multiple of the font size. */
  lineHeightMultiplier: number;
}

const TALL_LINES = 1.45;
const LOW_LINES = 1.25;

const facesOf = (family: string) => ({
  displayRegular: `${family}_400Regular`,
  displaySemiBold: `${family}_600SemiBold`,
  displayBold: `${family}_700Bold`,
  displayExtraBold: `${family}_800ExtraBold`,
});

/** Letters with marks above and below need taller lines than plain Latin ones. */
export function getLineHeightMultiplier(languageCode: string): number {
  const { group, dir, fontPlan } = getLanguageMeta(languageCode);
  return group === 'indian' || dir === 'rtl' || fontPlan === 'system' ? TALL_LINES : LOW_LINES;
}

/** The display fonts of a language; those of English for a code that is not offered. */
export function fontsForLanguage(languageCode: string): FontSet {
  const { fontPlan, companionFont } = getLanguageMeta(languageCode);
  const lineHeightMultiplier = getLineHeightMultiplier(languageCode);
  if (fontPlan === 'system') return { lineHeightMultiplier };
  const family = fontPlan === 'balooCompanion' && companionFont ? companionFont : 'Baloo2';
  return { ...facesOf(family), lineHeightMultiplier };
}
