/** Browsers have no native modules. Some modules have a `.web` version instead. */
export const getNativeModule = <T extends object>(_name: string): T | null => null;
