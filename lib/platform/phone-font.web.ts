/** Browsers measure texts in the font in which they draw them. */
export const phoneFont = {};
