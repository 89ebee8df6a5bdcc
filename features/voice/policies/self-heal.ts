// Chooses repairs for a speaker whose audio isn't sent, and for outdated subscriptions.

export interface SpeakerSelfHealInput {
  isSeated: boolean;
  isMicIntentOn: boolean;
  isForceMuted: boolean;
  /** From 0 to 1. */
  localAudioLevel: number;
  isLocalSpeaking: boolean;
  trackPublished: boolean;
  trackMuted: boolean;
  canPublishPermission: boolean;
  /** How many of the three repairs have been tried. */
  currentStep: number;
  lastActionTimestampMs: number;
  nowMs: number;
  cooldownWindowMs?: number;
}

/**
 * Nothing is remembered between calls. The repairs advance only if `nextStep` comes back as
 * `currentStep`, along with the time of the last action.
 */
export interface SpeakerSelfHealResult {
  action: 'none' | 'cooldown' | 'republish' | 'ice_restart' | 'reconnect';
  nextStep: number;
  reason?: string;
}

/**
 * A level must exceed this to count as speech; exactly 0.01 is still silence.
 */
export const SPEAKING_LEVEL = 0.01;
const COOLDOWN_MS = 3000;
/** How long repairs pause after all three steps have failed. */
const HOLD_MS = 30_000;

export function computeSpeakerSelfHealAction(input: SpeakerSelfHealInput): SpeakerSelfHealResult {
  const { currentStep, trackPublished, trackMuted, cooldownWindowMs = COOLDOWN_MS } = input;
  const none: SpeakerSelfHealResult = { action: 'none', nextStep: 0 };
  // Step 0 in the result starts the series afresh, so the next fault begins with the mildest
  // repair again.
  if (!input.isSeated || !input.isMicIntentOn || input.isForceMuted) return none;
  const isOpen = trackPublished && !trackMuted;
  // An open track without permission to publish doesn't count as heard. A speaking user then goes
  // on to the repairs below, while a silent one gets 'none' from the next check.
  if (isOpen && input.canPublishPermission) return none;
  // While the user is silent, only a muted or missing track is repaired, by publishing it again.
  if (!input.isLocalSpeaking && input.localAudioLevel <= SPEAKING_LEVEL)
    return isOpen ? none : { action: 'republish', nextStep: 0, reason: 'silent_republish' };

  // Comes after the check for silence, so republishing for a silent user ignores this pause and
  // the step reached.
  const sinceLast = input.nowMs - input.lastActionTimestampMs;
  if (sinceLast < cooldownWindowMs)
    return { action: 'cooldown', nextStep: currentStep, reason: 'cooling_down' };
  // After the third repair, 29,999 ms still gives 'cooldown', and 30,000 ms starts over. That
  // restart already is the first repair, hence step 1, and an ICE restart follows if it doesn't
  // help.
  if (currentStep >= 3)
    return sinceLast < HOLD_MS
      ? { action: 'cooldown', nextStep: 3, reason: 'capped_post_reconnect_hold' }
      : { action: 'republish', nextStep: 1, reason: 'restarting_after_extended_cooldown' };
  if (currentStep <= 0) return { action: 'republish', nextStep: 1, reason: 'silent_publish_republish' };
  if (currentStep === 1) return { action: 'ice_restart', nextStep: 2, reason: 'silent_publish_ice_restart' };
  return { action: 'reconnect', nextStep: 3, reason: 'silent_publish_full_reconnect' };
}

export interface SubscriptionReconcileInput {
  expectedSpeakers: readonly string[];
  currentSubscribed: ReadonlySet<string>;
  hostUserId?: string;
  musicUserId?: string;
  /**
   * Limits the expected speakers only. The host and the music player come on top.
   */
  maxSlots: number;
}

export interface SubscriptionReconcileDiff {
  needsUpdate: boolean;
  toSubscribe: string[];
  toUnsubscribe: string[];
}

export function computeSubscriptionReconcileDiff(
  input: SubscriptionReconcileInput,
): SubscriptionReconcileDiff {
  const { currentSubscribed, maxSlots } = input;
  const alwaysWanted = [input.hostUserId, input.musicUserId].filter(
    (id) => id !== undefined && id !== '',
  ) as string[];
  // The host and the music player are taken out before the cut, so they use up no slot. With two
  // slots, host h and expected h, a, b, c, the speakers kept are a and b; the order of the list
  // decides who stays.
  const expected = input.expectedSpeakers.filter((id) => !alwaysWanted.includes(id)).slice(0, maxSlots);
  const wanted = new Set([...alwaysWanted, ...expected]);
  // If h, a and b are wanted and a and z are subscribed, this subscribes h and b and unsubscribes
  // z. The set in `wanted` also merges host and music player if they are the same user.
  const toSubscribe = [...wanted].filter((id) => !currentSubscribed.has(id));
  const toUnsubscribe = [...currentSubscribed].filter((id) => !wanted.has(id));
  return { needsUpdate: toSubscribe.length + toUnsubscribe.length > 0, toSubscribe, toUnsubscribe };
}
