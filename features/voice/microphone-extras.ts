// What rides on the microphone beside the voice. The features that know register it before the first render.

export interface MicrophoneExtras {
  /**
   * A hook: true while the user's own music goes out through the microphone. The track then stays live for a muted
   * user, so it may only be true while the mixer really keeps the voice out.
   */
  useRoomMusicMixer: (voice: { userId: string; ready: boolean; isMicMuted: boolean }) => boolean;
  /** The music goes on, the voice does not. */
  setMusicMixerDropVoice: (isDropped: boolean) => void;
  /** A hook that keeps the voice changer in step with the room. */
  useVoiceChangerRoomSync: (roomId: string, ready: boolean) => void;
}

export const microphoneExtras: MicrophoneExtras = {
  useRoomMusicMixer: () => false,
  setMusicMixerDropVoice: () => {},
  useVoiceChangerRoomSync: () => {},
};

export const provideMicrophoneExtras = (extras: Partial<MicrophoneExtras>): void =>
  void Object.assign(microphoneExtras, extras);
