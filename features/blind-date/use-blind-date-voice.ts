import { useEffect, useRef, useState } from 'react';
import { useEvent } from '@/lib/use-event';
import { onMicrophoneRefused } from '@/modules/tavrio-voice-service';
import { DateVoice, type DateVoiceState, MIC_PERMISSION_DENIED, SILENT } from './space/date-voice';

/**
 * Connects the voices of a date while `enabled`. Calls `onRefused` when the user or the phone has refused to record.
 * Unmuting then tries again.
 */
export function useBlindDateVoice(
  id: string,
  enabled: boolean,
  muted: boolean,
  onRefused: () => void,
): DateVoiceState {
  const [state, setState] = useState(SILENT);
  const live = useRef<DateVoice | null>(null);
  const begin = useEvent(
    () =>
      new DateVoice(id, muted, (change) => {
        setState((held) => ({ ...held, ...change }));
        if (change.error === MIC_PERMISSION_DENIED) onRefused();
      }),
  );

  useEffect(() => {
    if (!enabled || !id) return;
    const voice = begin();
    live.current = voice;
    void voice.connect();
    return () => {
      live.current = null;
      voice.end();
      setState((held) => ({ ...held, connected: false, isSpeaking: false }));
    };
  }, [id, enabled]);
  useEffect(() => live.current?.setMuted(muted), [muted]);
  const refuse = useEvent(() => {
    live.current?.refused();
    onRefused();
  });
  useEffect(() => onMicrophoneRefused(() => refuse()), []);
  return state;
}
