// Records a voice greeting. One that is too short is discarded at once, any other is kept until the next one starts.
import { useEffect, useRef, useState } from 'react';
import { type Recording, startRecording } from '@/features/voice/recording';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { AppAlert, type DialogButton } from '@/lib/alert';
import { showOutcome } from '@/lib/api/server-error';
import { t } from '@/lib/i18n/i18n';
import { hasAppSettings, openAppSettings } from '@/lib/platform/app-settings';
import { discardFile } from '@/lib/platform/read-file';
import { useEvent } from '@/lib/use-event';

const QUALITY = { channels: 1, bitRate: 32_000 };
/**
 * Inclusive: a take of exactly 6000 ms is kept, one of 5999 ms is discarded.
 */
const SHORTEST_MS = 6_000;
const LONGEST_MS = 10_000;
/**
 * The limit is checked on ticks only, so a take can run slightly over ten seconds.
 */
const TICK_MS = 100;

function explain(refusal: { refusal: 'heard-in-room'; reason: string } | { refusal: 'no-permission' }) {
  if (refusal.refusal === 'heard-in-room') {
    AppAlert.alert(t('profile:micInUse'), refusal.reason);
    return;
  }
  const buttons: DialogButton[] = [
    { text: t('common:cancel'), style: 'cancel' },
    { text: t('profile:openSettings'), onPress: openAppSettings },
  ];
  AppAlert.alert(
    t('profile:micPermissionRequired'),
    t('profile:micPermissionMsg'),
    hasAppSettings ? buttons : [],
  );
}

export function useTake() {
  const [file, setFile] = useState<string | null>(null);
  const [since, setSince] = useState<number | null>(null);
  const [elapsed, setElapsed] = useState(0);
  // Changes at once, unlike the state `since`, so `start`, `stop` and `drop` rely on it. `since`
  // drives the display and the timer.
  const running = useRef<{ recording: Recording; since: number } | null>(null);
  const isGone = useRef(false);
  const { run: startOne } = useOneAtATime();

  /** `length` is in milliseconds. By default, it is the time since the start. */
  const stop = async (length?: number): Promise<void> => {
    // Taken and cleared before the first wait. If a tap and the time limit both call `stop`, the
    // second finds null and returns.
    const take = running.current;
    if (!take) return;
    running.current = null;
    // Measured before the recorder is stopped, so the time it takes to finish doesn't count.
    const duration = length ?? Date.now() - take.since;
    setSince(null);
    try {
      const recorded = await take.recording.stop();
      if (duration >= SHORTEST_MS) {
        setFile(recorded);
        setElapsed(duration);
        return;
      }
      if (recorded) discardFile(recorded);
      setElapsed(0);
      AppAlert.alert(t('profile:recordingTooShort'), t('profile:recordingMinLimit'));
    } catch (error) {
      showOutcome(error, t('profile:recordError'), 'Could not finish recording');
    }
  };

  /**
   * Discards the recording. Also called when the room's microphone goes live, because the
   * recording would contain the room's voices.
   */
  const drop = async () => {
    const take = running.current;
    running.current = null;
    setSince(null);
    setElapsed(0);
    // A failure is ignored here, as the recording is unwanted anyway. With nothing running, only
    // the state is reset.
    const recorded = await take?.recording.stop().catch(() => null);
    if (recorded) discardFile(recorded);
  };

  const start = () =>
    startOne(async () => {
      if (running.current) return;
      try {
        const recording = await startRecording(QUALITY, () => void drop());
        if ('refusal' in recording) return explain(recording);
        // Read after the start has succeeded, so waiting for it doesn't count as recorded time.
        const begun = Date.now();
        running.current = { recording, since: begun };
        // The screen may have closed during the wait. Its cleanup found nothing to stop then, so
        // the new recording is dropped here.
        if (isGone.current) return void drop();
        // Cleared only now, so a refused or failed start leaves the earlier take in place.
        setFile(null);
        setElapsed(0);
        setSince(begun);
      } catch (error) {
        showOutcome(error, t('profile:recordError'), 'Could not start recording');
      }
    });

  const tick = useEvent((begun: number) => {
    const length = Date.now() - begun;
    setElapsed(length);
    if (length >= LONGEST_MS) void stop(length);
  });
  useEffect(() => {
    if (since === null) return;
    const timer = setInterval(() => tick(since), TICK_MS);
    return () => clearInterval(timer);
  }, [since]);

  const leave = useEvent(() => void drop());
  useEffect(() => {
    // React's strict mode runs effects twice in development while refs keep their value. Without
    // this reset, every new recording would be dropped.
    isGone.current = false;
    return () => {
      isGone.current = true;
      leave();
    };
  }, []);

  return { file, elapsed, isRecording: since !== null, start, stop };
}
