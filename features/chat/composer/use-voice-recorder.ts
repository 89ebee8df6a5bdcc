import { useEffect, useState } from 'react';
import { useEvent } from '@/lib/use-event';
import { createVoiceNoteRecorder, type VoiceNoteFile } from './voice-note-recorder';

const TICK_MS = 500;

/** Records voice messages. If the component unmounts, the running recording is discarded. */
export function useVoiceRecorder(onNote: (note: VoiceNoteFile) => void) {
  const [since, setSince] = useState<number | null>(null);
  const [now, setNow] = useState(0);
  const note = useEvent(onNote);
  const [recorder] = useState(() => createVoiceNoteRecorder({ onChange: setSince, onNote: (n) => note(n) }));

  useEffect(() => () => void recorder.stop(false), [recorder]);
  useEffect(() => {
    if (since === null) return;
    setNow(since);
    const timer = setInterval(() => setNow(Date.now()), TICK_MS);
    return () => clearInterval(timer);
  }, [since]);

  return {
    isRecording: since !== null,
    recordedMs: since === null ? 0 : Math.max(0, now - since),
    startRecording: recorder.start,
    stopRecording: recorder.stop,
  };
}
