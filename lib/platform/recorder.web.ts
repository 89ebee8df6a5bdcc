import type { SoundQuality, SoundRecorder } from './recorder';

export type { SoundQuality, SoundRecorder } from './recorder';

export const allowRecording = async (): Promise<void> => {};

export async function startRecorder({ channels, bitRate }: SoundQuality): Promise<SoundRecorder> {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: { channelCount: channels } });
  const parts: Blob[] = [];
  const recorder = new MediaRecorder(stream, { audioBitsPerSecond: bitRate });
  recorder.ondataavailable = ({ data }) => parts.push(data);
  const ended = new Promise((resolve) => {
    recorder.onstop = resolve;
  });
  recorder.start();
  return {
    async stop() {
      // If the microphone was unplugged, the recording has already ended.
      if (recorder.state !== 'inactive') recorder.stop();
      await ended;
      for (const track of stream.getTracks()) track.stop();
      const sound = new Blob(parts, { type: recorder.mimeType });
      return sound.size > 0 ? URL.createObjectURL(sound) : null;
    },
  };
}
