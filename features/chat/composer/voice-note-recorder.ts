// Records one voice message at a time.
import { type Recording, startRecording } from '@/features/voice/recording';
import { AppAlert } from '@/lib/alert';
import { t } from '@/lib/i18n/i18n';
import { discardFile, readFileAsBase64 } from '@/lib/platform/read-file';

const MIN_LENGTH_MS = 700;
const MAX_LENGTH_MS = 300_000;
const QUALITY = { channels: 2, bitRate: 128_000 };

export interface VoiceNoteFile {
  base64: string;
  durationMs: number;
}

interface VoiceNoteListeners {
  /** Gets the start time of the recording, or null when it has ended. */
  onChange: (since: number | null) => void;
  onNote: (note: VoiceNoteFile) => void;
}

interface Session {
  recording?: Recording;
  since: number;
  timer?: ReturnType<typeof setTimeout>;
}

export function createVoiceNoteRecorder({ onChange, onNote }: VoiceNoteListeners) {
  /** Every press of the microphone starts a new session. Late results of older ones are ignored. */
  let current: Session | null = null;

  /** Ends the recording. It is passed to `onNote` if `isWanted` and not too short, else thrown away. */
  async function stop(isWanted: boolean): Promise<void> {
    const ended = current;
    if (!ended) return;
    current = null;
    clearTimeout(ended.timer);
    onChange(null);
    const durationMs = Date.now() - ended.since;
    try {
      const file = await ended.recording?.stop();
      if (!file) return;
      if (isWanted && durationMs >= MIN_LENGTH_MS)
        onNote({ base64: await readFileAsBase64(file), durationMs });
      discardFile(file);
    } catch {
      if (isWanted) AppAlert.alert('Recording failed', 'Please try again.');
    }
  }

  async function start(): Promise<void> {
    if (current) return;
    const started: Session = { since: 0 };
    current = started;
    const isCurrent = () => current === started;
    try {
      const recording = await startRecording(QUALITY, () => {
        if (!isCurrent()) return;
        void stop(false);
        AppAlert.alert(
          'Recording cancelled',
          'Your microphone went live in the room, so the voice note was discarded.',
        );
      });
      if ('refusal' in recording) {
        if (!isCurrent()) return;
        current = null;
        if (recording.refusal === 'no-permission')
          AppAlert.alert(t('chat:mic_needed'), t('chat:allow_mic_body'));
        else AppAlert.alert(t('chat:mic_in_use'), recording.reason);
        return;
      }
      if (!isCurrent()) {
        // The user left the chat during the permission dialog.
        const file = await recording.stop();
        if (file) discardFile(file);
        return;
      }
      started.recording = recording;
      started.since = Date.now();
      started.timer = setTimeout(() => void stop(true), MAX_LENGTH_MS);
      onChange(started.since);
    } catch {
      if (!isCurrent()) return;
      current = null;
      AppAlert.alert(t('chat:recording_failed'), t('chat:cannot_record_body'));
    }
  }

  return { start, stop };
}
