import { useEffect, useState } from 'react';
import { useEvent } from '@/lib/use-event';
import { useScreenFocus } from '@/ui/use-active';
import { createVoiceNoteRecorder, type VoiceNoteFile } from './voice-note-recorder';

const TICK_MS = 500;

/**
 * Records voice messages. If the component unmounts or another screen covers it, the running recording is discarded:
 * it would go on unseen, and would be sent after five minutes.
 */
export function useVoiceRecorder(onNote: (note: VoiceNoteFile) => void) {
  const [since, setSince] = useState<number | null>(null);
  const [now, setNow] = useState(0);
  const note = useEvent(onNote);
  const [recorder] = useState(() => createVoiceNoteRecorder({ onChange: setSince, onNote: (n) => note(n) }));

  useEffect(() => () => void recorder.stop(false), [recorder]);
  const isInFront = useScreenFocus();
  useEffect(() => {
    if (!isInFront) void recorder.stop(false);
  }, [isInFront, recorder]);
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
