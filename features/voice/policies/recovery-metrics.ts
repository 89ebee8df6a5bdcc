// Counts the repairs of voice connections since the application was started.

export interface VoiceRecoveryMetrics {
  silentPublishCount: number;
  autoRepublishCount: number;
  autoReconnectAttempts: number;
  autoReconnectSuccesses: number;
  /**
   * Null until the first automatic reconnect succeeds.
   */
  lastTimeToRecoverMs: number | null;
  /**
   * Sum over all successes; divided by `autoReconnectSuccesses` it gives the mean, as long as that
   * count isn't zero.
   */
  totalTimeToRecoverMs: number;
  manualReconnectTaps: number;
  /**
   * Also moves on a silent publish and on a manual tap, but not when an automatic reconnect merely
   * starts.
   */
  lastRecoveryTimestamp: number | null;
}

type Listener = (metrics: VoiceRecoveryMetrics) => void;

const none = (): VoiceRecoveryMetrics => ({
  silentPublishCount: 0,
  autoRepublishCount: 0,
  autoReconnectAttempts: 0,
  autoReconnectSuccesses: 0,
  lastTimeToRecoverMs: null,
  totalTimeToRecoverMs: 0,
  manualReconnectTaps: 0,
  lastRecoveryTimestamp: null,
});

let metrics = none();
const listeners = new Set<Listener>();

/**
 * All changes to the counters pass through here. The loop runs over a copy of the set, so a
 * listener that subscribes or unsubscribes others while being told doesn't alter the current
 * round.
 */
function record(changes: Partial<VoiceRecoveryMetrics>): void {
  metrics = { ...metrics, ...changes };
  for (const listener of [...listeners]) tell(listener);
}

function tell(listener: Listener): void {
  try {
    // Each listener gets its own copy, so whatever it writes there reaches neither the counters
    // nor the next listener.
    listener(getVoiceRecoveryMetrics());
  } catch {
    // An error in one listener must not stop the others.
  }
}

export const getVoiceRecoveryMetrics = (): VoiceRecoveryMetrics => ({ ...metrics });

/** Returns the start time of the series of attempts. */
export function recordAutoReconnectStart(_roomId: string): number {
  // Counts the attempt before its outcome is known, so attempts can exceed successes. The room id
  // isn't recorded.
  record({ autoReconnectAttempts: metrics.autoReconnectAttempts + 1 });
  return Date.now();
}

export const recordAutoReconnectSuccess = (durationMs: number): void =>
  record({
    autoReconnectSuccesses: metrics.autoReconnectSuccesses + 1,
    lastTimeToRecoverMs: durationMs,
    totalTimeToRecoverMs: metrics.totalTimeToRecoverMs + durationMs,
    lastRecoveryTimestamp: Date.now(),
  });

export const recordAutoRepublish = (_reason: string): void =>
  record({ autoRepublishCount: metrics.autoRepublishCount + 1, lastRecoveryTimestamp: Date.now() });

export const recordSilentPublish = (_detail: { roomId: string; level: number }): void =>
  record({ silentPublishCount: metrics.silentPublishCount + 1, lastRecoveryTimestamp: Date.now() });

export const recordManualReconnectTap = (): void =>
  record({ manualReconnectTaps: metrics.manualReconnectTaps + 1, lastRecoveryTimestamp: Date.now() });

/**
 * `none()` holds every field, so merging it overwrites all counters. Listeners stay subscribed and
 * are told of the zeros.
 */
export const resetVoiceRecoveryMetrics = (): void => record(none());

/** Calls the listener now and after every change. Returns the unsubscribe function. Not called yet. */
export function subscribeVoiceRecoveryMetrics(listener: Listener): () => void {
  // The set holds a function once, even if it subscribes twice, and then the first unsubscribe
  // removes it for both.
  listeners.add(listener);
  tell(listener);
  return () => void listeners.delete(listener);
}
