/** The part of a microphone track that the mixer needs. */
export interface MicrophoneTrack {
  getProcessor: () => unknown;
  setProcessor: (processor: never) => Promise<void>;
}

/** On phones the mixer finds the microphone by itself. In browsers each new track is passed to it first. */
export const microphonePath = {
  /** Whether new tracks must be passed before they are published. */
  isWanted: (): boolean => false,
  pass: async (_track: MicrophoneTrack): Promise<void> => {},
};
