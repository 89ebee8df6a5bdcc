import { withLatinDigits } from './digits';

const OTHER_THAN_ENGLISH = /[^ -~]/;

/**
 * The same for "য়" as one character and as two, and for "১২" and "12", which depend on the keyboard, and for "𝓟𝓻𝓲𝔂𝓪" and
 * "priya".
 */
function plain(text: unknown): string {
  const words = String(text ?? '');
  // Android is slow at this, and a phone may have thousands of songs.
  return (OTHER_THAN_ENGLISH.test(words) ? withLatinDigits(words.normalize('NFKD')) : words).toLowerCase();
}

/** Whether a name or another text contains what was typed into a search field. */
export const contains = (text: unknown, typed: string): boolean => plain(text).includes(plain(typed));
