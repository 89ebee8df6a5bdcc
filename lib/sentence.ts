const ARABIC_FIRST = /^\P{L}*[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/u;

/**
 * For a sentence of the application that may begin with a name. Browsers and phones take a text's direction from its
 * first letter: after an Arabic name, "A banned B" would read as "B banned A". An invisible mark prevents that.
 */
export const sentence = (text: string): string => (ARABIC_FIRST.test(text) ? `\u200e${text}` : text);
