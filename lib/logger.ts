const silent = (..._anything: unknown[]): void => {};

/** Discards everything, in every build. */
export const logger = { log: silent, warn: silent, error: silent };
