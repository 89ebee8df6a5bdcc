// Applies the user's choice for this room to the phone's sound processor.
import { useEffect, useRef, useState } from 'react';
import { nativeVoiceLog } from '@/lib/native-logger';
import { isVoiceChangerAvailable, noiseCancellation, voiceChanger } from '@/modules/tavrio-music-mixer';
import { useNoiseCancellationStore } from '../noise-cancellation.store';
import { useIsVoiceChangerOn, useVoiceChangerStore } from '../voice-changer.store';

const SHORT_RETRIES = 20;
const SHORT_RETRY_MS = 500;
const LONG_RETRY_MS = 3000;

/** The processor can only be attached once there is a microphone track, so this retries until it works. */
function useAttached(isWanted: boolean): void {
  const [attempt, setAttempt] = useState(0);
  const isAttached = useRef(false);
  useEffect(() => {
    if (!isWanted) {
      isAttached.current = false;
      return;
    }
    if (isAttached.current) return;
    isAttached.current = voiceChanger.attach();
    if (isAttached.current) {
      nativeVoiceLog('[voice-changer] capture post processor attached successfully');
      return;
    }
    if (attempt === SHORT_RETRIES)
      nativeVoiceLog('[voice-changer] capture post processor attach retrying slowly');
    const pause = attempt < SHORT_RETRIES ? SHORT_RETRY_MS : LONG_RETRY_MS;
    const timer = setTimeout(() => setAttempt(attempt + 1), pause);
    return () => clearTimeout(timer);
  }, [isWanted, attempt]);
}

export function useVoiceChangerRoomSync(roomId: string, ready: boolean): void {
  const isOn = useIsVoiceChangerOn(roomId);
  const isSuperEnabled = useNoiseCancellationStore((s) => s.isSuperEnabled);
  const preset = useVoiceChangerStore((s) => s.selectedPreset);
  const pitch = useVoiceChangerStore((s) => s.getActiveParams().pitchSemitones);
  const formant = useVoiceChangerStore((s) => s.getActiveParams().formantSemitones);
  useAttached(ready && (isOn || isSuperEnabled));

  // On a change of room, this cleanup runs first. Then the effect below applies the state of the new room.
  // biome-ignore lint/correctness/useExhaustiveDependencies: each room starts with the user's own voice
  useEffect(() => () => voiceChanger.setActive(false), [roomId]);

  useEffect(() => {
    if (!isVoiceChangerAvailable) return;
    if (!isOn) {
      voiceChanger.setActive(false);
      return;
    }
    voiceChanger.attach();
    voiceChanger.setParams(pitch, formant);
    voiceChanger.setActive(true);
    nativeVoiceLog(
      `[voice-changer] active in room ${roomId}: preset=${preset}, pitch=${pitch}, formant=${formant}`,
    );
  }, [isOn, roomId, preset, pitch, formant]);

  useEffect(() => {
    if (isSuperEnabled) voiceChanger.attach();
    noiseCancellation.setSuperEnabled(isSuperEnabled);
  }, [isSuperEnabled]);
}
