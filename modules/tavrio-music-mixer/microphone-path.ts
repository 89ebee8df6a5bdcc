import { musicMixer } from './index';

/** The part of a microphone track that the mixer needs. */
export interface MicrophoneTrack {
  getProcessor: () => unknown;
  setProcessor: (processor: never) => Promise<void>;
}

/** Time for everything that was recorded before the voice was dropped to pass the mixer. */
const DRAIN_MS = 50;

/** On phones the mixer finds the microphone by itself. In browsers each new track is passed to it first. */
export const microphonePath = {
  /** Whether new tracks must be passed before they are published. */
  isWanted: (): boolean => false,
  /** While a track is muted, its sound does not pass the mixer, so the last of it could still contain the voice. */
  pass: async (_track: MicrophoneTrack): Promise<void> => {
    if (musicMixer.isDroppingVoice()) await new Promise((resolve) => setTimeout(resolve, DRAIN_MS));
  },
};
