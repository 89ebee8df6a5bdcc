// Music and the voice changer also use the microphone. They register here before the first render.

export interface MicrophoneExtras {
  /**
   * A hook: true while the user's own music is sent through the microphone. The track then stays live for a
   * muted user, so return true only if the mixer keeps the voice out.
   */
  useRoomMusicMixer: (voice: { userId: string; ready: boolean; isMicMuted: boolean }) => boolean;
  /** Removes the voice from the track, and keeps the music. */
  setMusicMixerDropVoice: (isDropped: boolean) => void;
  /** A hook that applies the user's voice effect in the room. */
  useVoiceChangerRoomSync: (roomId: string, ready: boolean) => void;
}

export const microphoneExtras: MicrophoneExtras = {
  useRoomMusicMixer: () => false,
  setMusicMixerDropVoice: () => {},
  useVoiceChangerRoomSync: () => {},
};

export const provideMicrophoneExtras = (extras: Partial<MicrophoneExtras>): void =>
  void Object.assign(microphoneExtras, extras);
