import type { AudioSession } from './types';

/** A browser routes its sound by itself. */
export const audioSession: AudioSession = {
  configure: async () => {},
  start: async () => {},
  stop: async () => {},
  getOutputs: async () => ['speaker'],
  selectOutput: async () => {},
  setDefaultVolume: async () => {},
};
