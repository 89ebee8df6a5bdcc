/** A microphone track on its way to the room, as the voice library's browser form offers it. */
export interface MicrophoneTrack {
  getProcessor: () => unknown;
  setProcessor: (processor: never) => Promise<void>;
}

/** The phone's mixer finds the microphone by itself; a browser's has to be shown each track before it is heard. */
export const microphonePath = {
  /** New tracks have to pass before they are published. */
  isWanted: (): boolean => false,
  pass: async (_track: MicrophoneTrack): Promise<void> => {},
};
