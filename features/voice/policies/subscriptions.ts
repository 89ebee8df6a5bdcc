// Chooses whose audio to receive. On a weak connection only the host, the music and the loudest speakers.

/** Slots for speakers on a weak connection, besides the host and the music. */
export const MAX_SPEAKER_SUBSCRIPTIONS = 4;
/** Levels run from 0 to 1. Below this one, a microphone counts as silent. */
export const AUDIO_LEVEL_THRESHOLD = 0.01;
/** How long a new speaker keeps the slot against others of similar loudness. */
export const MIN_SPEAKER_HOLD_MS = 1500;
/** To replace such a new speaker, others must be louder by this much. */
export const HYSTERESIS_MARGIN = 0.05;
/** Among silent users, those who spoke within this time are preferred. */
export const KEEP_AFTER_QUIET_MS = 15_000;

const SAME_LEVEL = 0.0001;

export interface SubscriptionPolicyState {
  currentSubscribed: Set<string>;
  speakerLastActiveMs: Map<string, number>;
  /** Not used yet, like `lastDisplacementMs`. */
  candidateDominanceStartMs: Map<string, number>;
  speakerSubscribedSinceMs?: Map<string, number>;
  lastDisplacementMs?: number;
}

export const emptySubscriptionState = (): SubscriptionPolicyState => ({
  currentSubscribed: new Set(),
  speakerLastActiveMs: new Map(),
  candidateDominanceStartMs: new Map(),
});

export interface ActiveSpeaker {
  userId: string;
  audioLevel: number;
}

export interface SubscriptionPolicyInput {
  state: SubscriptionPolicyState;
  activeSpeakers: readonly ActiveSpeaker[];
  allPublishingUserIds?: ReadonlySet<string>;
  hostUserId?: string;
  musicUserId?: string;
  musicUserIds?: readonly string[];
  /** Muted according to the room or the voice server. */
  mutedUserIds: ReadonlySet<string>;
  /** Without a seat according to the room, and not heard now. */
  nonPublishingUserIds: ReadonlySet<string>;
  nowMs: number;
  subscribeAllPublishers: boolean;
  speakerOn?: boolean;
  maxSlots?: number;
  pauseMusic?: boolean;
  /** Users with an open microphone according to the voice server. */
  livekitEligibleUserIds?: ReadonlySet<string>;
  bannedUserIds?: ReadonlySet<string>;
}

export interface SubscriptionPolicyResult {
  subscribedUserIds: Set<string>;
  /** The same user ids. Not used yet. */
  speakerTrackIdsToSubscribe: Set<string>;
  state: SubscriptionPolicyState;
  /** A user has open audio, but the room shows them as muted or without a seat. */
  stateMismatchDetected: boolean;
  mismatchedUserIds: string[];
}

export function computeTopSubscriptions(input: SubscriptionPolicyInput): SubscriptionPolicyResult {
  const { state, activeSpeakers, hostUserId, livekitEligibleUserIds: eligible, nowMs } = input;
  const { mutedUserIds, nonPublishingUserIds, bannedUserIds } = input;
  const slots = Math.max(1, input.maxSlots ?? MAX_SPEAKER_SUBSCRIPTIONS);

  if (input.speakerOn === false) {
    return {
      subscribedUserIds: new Set(),
      speakerTrackIdsToSubscribe: new Set(),
      state: { ...state, currentSubscribed: new Set(), candidateDominanceStartMs: new Map() },
      stateMismatchDetected: false,
      mismatchedUserIds: [],
    };
  }

  const isOff = (id: string) => mutedUserIds.has(id) || nonPublishingUserIds.has(id);
  const isEligible = (id: string) => !bannedUserIds?.has(id) && (eligible ? eligible.has(id) : !isOff(id));
  const mismatchedUserIds = [...(eligible ?? [])].filter(isOff);

  const lastHeard = new Map(state.speakerLastActiveMs);
  for (const { userId, audioLevel } of activeSpeakers)
    if (audioLevel > AUDIO_LEVEL_THRESHOLD) lastHeard.set(userId, nowMs);

  const chosen = new Set<string>();
  if (hostUserId && isEligible(hostUserId)) chosen.add(hostUserId);
  const musicians = new Set([
    ...(input.musicUserId ? [input.musicUserId] : []),
    ...(input.musicUserIds ?? []),
  ]);
  if (!input.pauseMusic) for (const id of musicians) if (isEligible(id)) chosen.add(id);

  const known = input.allPublishingUserIds ?? [
    ...activeSpeakers.map(({ userId }) => userId),
    ...state.currentSubscribed,
  ];
  const candidates = [...new Set(eligible ?? known)].filter(
    (id) => id !== hostUserId && !musicians.has(id) && isEligible(id),
  );
  const canHearAll = input.subscribeAllPublishers || candidates.length <= slots;
  const speakers = canHearAll ? candidates : pickSpeakers(candidates, slots, input, lastHeard);
  for (const id of speakers) chosen.add(id);

  const since = new Map<string, number>();
  for (const id of chosen) {
    const before = state.currentSubscribed.has(id) ? state.speakerSubscribedSinceMs?.get(id) : undefined;
    since.set(id, before ?? nowMs);
  }
  return {
    subscribedUserIds: chosen,
    speakerTrackIdsToSubscribe: chosen,
    state: {
      currentSubscribed: chosen,
      speakerLastActiveMs: lastHeard,
      candidateDominanceStartMs: new Map(),
      speakerSubscribedSinceMs: since,
    },
    stateMismatchDetected: mismatchedUserIds.length > 0,
    mismatchedUserIds,
  };
}

/**
 * Picks the loudest. If slots remain, picks silent users: first those who spoke lately, and among them first those who
 * are subscribed already.
 */
function pickSpeakers(
  candidates: string[],
  slots: number,
  { state, activeSpeakers, nowMs }: SubscriptionPolicyInput,
  lastHeard: Map<string, number>,
): string[] {
  const levels = new Map(activeSpeakers.map(({ userId, audioLevel }) => [userId, audioLevel]));
  const level = (id: string) => levels.get(id) ?? 0;
  const heardAt = (id: string) => lastHeard.get(id) ?? 0;
  const wasSubscribed = (id: string) => state.currentSubscribed.has(id);
  const isProtected = (id: string) =>
    wasSubscribed(id) && nowMs - (state.speakerSubscribedSinceMs?.get(id) ?? 0) < MIN_SPEAKER_HOLD_MS;
  const byRecency = (a: string, b: string) => heardAt(b) - heardAt(a) || (a < b ? -1 : 1);

  const compare = (a: string, b: string): number => {
    if (isProtected(a) !== isProtected(b)) {
      const [held, challenger, heldFirst] = isProtected(a) ? [a, b, -1] : [b, a, 1];
      return level(challenger) > level(held) + HYSTERESIS_MARGIN ? -heldFirst : heldFirst;
    }
    return Math.abs(level(a) - level(b)) > SAME_LEVEL ? level(b) - level(a) : byRecency(a, b);
  };

  const loud = sortStably(
    candidates.filter((id) => level(id) > AUDIO_LEVEL_THRESHOLD),
    compare,
  );
  const quiet = candidates.filter((id) => level(id) <= AUDIO_LEVEL_THRESHOLD).sort(byRecency);
  const isRecent = (id: string) => nowMs - heardAt(id) <= KEEP_AFTER_QUIET_MS;
  const rank = (id: string) => (isRecent(id) ? 0 : 2) + (wasSubscribed(id) ? 0 : 1);
  const groups = [0, 1, 2, 3].flatMap((group) => quiet.filter((id) => rank(id) === group));
  return [...loud, ...groups].slice(0, slots);
}

/** Insertion sort, because `compare` is not a strict order and built-in sorts need one. */
function sortStably(ids: string[], compare: (a: string, b: string) => number): string[] {
  const sorted: string[] = [];
  for (const id of ids) {
    let place = sorted.length;
    while (place > 0 && compare(id, sorted[place - 1]!) < 0) place -= 1;
    sorted.splice(place, 0, id);
  }
  return sorted;
}

export type LinkQuality = 'good' | 'poor' | 'bad';

export function classifyLiveKitQuality(quality: unknown): LinkQuality {
  if (quality === 1) return 'poor';
  const name = typeof quality === 'string' ? quality.toLowerCase() : '';
  if (name === 'lost' || name === 'bad') return 'bad';
  return name === 'poor' ? 'poor' : 'good';
}

export const shouldSubscribeRemoteAudioTrack = (track: {
  speakerOn: boolean;
  isAllowed?: boolean;
  isHost: boolean;
  isMusicPlayer: boolean;
  isTopSpeaker: boolean;
}): boolean =>
  track.speakerOn && track.isAllowed !== false && (track.isHost || track.isMusicPlayer || track.isTopSpeaker);
