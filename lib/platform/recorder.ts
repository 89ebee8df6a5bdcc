// Records the microphone into a file. Callers check permissions first.
import { AudioModule, setAudioModeAsync } from 'expo-audio';

export interface SoundQuality {
  channels: number;
  /** In bits a second. */
  bitRate: number;
}

export interface SoundRecorder {
  /** Ends the recording and returns its file; null if there is none. */
  stop: () => Promise<string | null>;
}

/** Switches the phone's audio to recording. Not for voice rooms, which have audio settings of their own. */
export const allowRecording = (): Promise<void> =>
  setAudioModeAsync({
    allowsRecording: true,
    playsInSilentMode: true,
    // Otherwise these two would be reset, and stay so if the user enters a room during the recording.
    interruptionMode: 'mixWithOthers',
    shouldPlayInBackground: true,
  });

export async function startRecorder({ channels, bitRate }: SoundQuality): Promise<SoundRecorder> {
  const recorder = new AudioModule.AudioRecorder({
    extension: '.m4a',
    sampleRate: 44_100,
    numberOfChannels: channels,
    bitRate,
    // Android's own options. The package takes them at this level, although its types don't say so.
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
