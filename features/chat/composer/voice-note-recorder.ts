// Records one voice message at a time.
import { type Recording, startRecording } from '@/features/voice/recording';
import { AppAlert } from '@/lib/alert';
import { t } from '@/lib/i18n/i18n';
import { currentAppState, onAppStateChange } from '@/lib/platform/app-state';
import { discardFile, readFileAsBase64 } from '@/lib/platform/read-file';

const MIN_LENGTH_MS = 700;
const MAX_LENGTH_MS = 300_000;
const MIN_LEFT_MS = 15_000;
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
  /** Call it when the recording has ended. */
  stopLimiting?: () => void;
}

/**
 * Ends a recording after five minutes. After five minutes in the background it is discarded, because it would be sent
 * unseen. A user who returns has at least 15 seconds left.
 */
function limit(end: (isWanted: boolean) => void): () => void {
  const endsAt = Date.now() + MAX_LENGTH_MS;
  /** Outside rooms, Android stops timers in the background. So the time is also checked when the user returns. */
  let discardAt = Number.POSITIVE_INFINITY;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const begin = (isSeen: boolean) => {
    clearTimeout(timer);
    if (Date.now() >= discardAt) return end(false);
    discardAt = isSeen ? Number.POSITIVE_INFINITY : Date.now() + MAX_LENGTH_MS;
    const ms = isSeen ? Math.max(MIN_LEFT_MS, endsAt - Date.now()) : MAX_LENGTH_MS;
    timer = setTimeout(() => end(isSeen), ms);
  };
  begin(currentAppState() !== 'background');
  const stopWatching = onAppStateChange((state) => begin(state === 'active'));
  return () => {
    clearTimeout(timer);
    stopWatching();
  };
}

export function createVoiceNoteRecorder({ onChange, onNote }: VoiceNoteListeners) {
  /** Every press of the microphone starts a new session. Late results of older ones are ignored. */
  let current: Session | null = null;

  /** Ends the recording. It is passed to `onNote` if `isWanted` and not too short, else thrown away. */
  async function stop(isWanted: boolean): Promise<void> {
    const ended = current;
    if (!ended) return;
    current = null;
    ended.stopLimiting?.();
    onChange(null);
    try {
      const file = await ended.recording?.stop();
      const durationMs = Date.now() - ended.since;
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
      started.stopLimiting = limit((isSeen) => {
        void stop(isSeen);
        if (!isSeen)
          AppAlert.alert(
            'Recording cancelled',
            'Tavrio was in the background for five minutes, so the voice note was discarded.',
          );
      });
      onChange(started.since);
    } catch {
      if (!isCurrent()) return;
      current = null;
      AppAlert.alert(t('chat:recording_failed'), t('chat:cannot_record_body'));
    }
  }

  return { start, stop };
}
