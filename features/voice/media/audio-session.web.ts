/*
 * Fulfils the same interface in a browser: requests resolve without effect, and one fixed output
 * is listed.
 */
import type { AudioSession } from './types';

/** Browsers choose the output themselves. */
export const audioSession: AudioSession = {
  configure: async () => {},
  start: async () => {},
  stop: async () => {},
  getOutputs: async () => ['speaker'],
  selectOutput: async () => {},
  setDefaultVolume: async () => {},
};
