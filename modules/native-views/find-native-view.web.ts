/** A browser has no native views. What it can play has a player of its own beside the phone's. */
export const findNativeView = (): null => null;
