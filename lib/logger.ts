const silent = (..._anything: unknown[]): void => {};

/** Keeps the modules that log through it quiet in every build. */
export const logger = { log: silent, warn: silent, error: silent };
