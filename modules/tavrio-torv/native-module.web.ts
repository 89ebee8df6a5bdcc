/** A browser has no native modules: those that can work there have a form of their own. */
export const getNativeModule = <T extends object>(_name: string): T | null => null;
