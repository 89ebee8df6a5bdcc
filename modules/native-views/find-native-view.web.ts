/** Browsers have no native views. The modules bring players of their own for them. */
export const findNativeView = (): null => null;
