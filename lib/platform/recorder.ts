// Records the microphone into a file. Who may record, and when, is decided above.
import { AudioModule, setAudioModeAsync } from 'expo-audio';

export interface SoundQuality {
  channels: number;
  /** In bits a second. */
  bitRate: number;
}

export interface SoundRecorder {
  /** Ends it and gives the file; null when there is none. */
  stop: () => Promise<string | null>;
}

/** Turns the phone's audio to recording. Never in a voice room: its audio belongs to the voices. */
export const allowRecording = (): Promise<void> =>
  setAudioModeAsync({ allowsRecording: true, playsInSilentMode: true });

export async function startRecorder({ channels, bitRate }: SoundQuality): Promise<SoundRecorder> {
  const recorder = new AudioModule.AudioRecorder({
    extension: '.m4a',
    sampleRate: 44_100,
    numberOfChannels: channels,
    bitRate,
    // These two belong to the phone alone; the package takes them flat, though it does not say so.
    ...{ outputFormat: 'mpeg4', audioEncoder: 'aac' },
  });
  try {
    await recorder.prepareToRecordAsync();
    recorder.record();
  } catch (error) {
    recorder.release();
    throw error;
  }
  return {
    async stop() {
      try {
        await recorder.stop();
        return recorder.uri;
      } finally {
        recorder.release();
      }
    },
  };
}
