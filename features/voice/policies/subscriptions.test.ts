/*
 * Checks whose audio is received, by turning a record of audio levels into a choice of users.
 * Users are single letters and the choice is joined into a string, so each row reads as levels,
 * changes and result. Helpers build earlier states from ages, which lets the rows test holding
 * times without a clock.
 */
import {
  computeTopSubscriptions,
  emptySubscriptionState,
  type SubscriptionPolicyInput,
} from './subscriptions';

/**
 * Much larger than the ages below, so times counted back from it stay positive. Users who never
 * spoke count as heard at 0, which is then long past `KEEP_AFTER_QUIET_MS`.
 */
const NOW = 1_000_000;

/** Takes the audio level of each user. All of them have an open microphone. Returns the chosen users. */
function choose(levels: Record<string, number>, changes: Partial<SubscriptionPolicyInput> = {}) {
  // By default the link is weak and every listed user is eligible. `changes` comes last, so a row
  // can replace any of this.
  const result = computeTopSubscriptions({
    state: emptySubscriptionState(),
    activeSpeakers: Object.entries(levels).map(([userId, audioLevel]) => ({ userId, audioLevel })),
    livekitEligibleUserIds: new Set(Object.keys(levels)),
    mutedUserIds: new Set(),
    nonPublishingUserIds: new Set(),
    nowMs: NOW,
    subscribeAllPublishers: false,
    ...changes,
  });
  // A set keeps the order of insertion, so the expected strings also check the order: host, music,
  // then speakers.
  return [...result.subscribedUserIds].join('');
}

/** A state with subscribed users: milliseconds since each was subscribed, and since each last spoke. */
const subscribed = (ages: Record<string, number>, heardAgo: Record<string, number> = {}) => ({
  ...emptySubscriptionState(),
  currentSubscribed: new Set(Object.keys(ages)),
  speakerSubscribedSinceMs: new Map(Object.entries(ages).map(([id, age]) => [id, NOW - age])),
  speakerLastActiveMs: new Map(Object.entries(heardAgo).map(([id, ago]) => [id, NOW - ago])),
});

const crowd = { a: 0.9, b: 0.8, c: 0.7, d: 0.6, e: 0.5, f: 0 };
/**
 * "e" holds the last slot at 0.3. While it is protected, "f" must exceed 0.35: 0.36 takes the
 * slot, 0.34 doesn't until "e" has been subscribed for 1500 ms.
 */
const four = { a: 0.9, b: 0.8, c: 0.7, e: 0.3 };
/** "e" was subscribed `age` ms ago, the others long before. */
const withNewSpeaker = (age: number) => ({ state: subscribed({ a: 9000, b: 9000, c: 9000, e: age }) });

// In 'abzc', a and b are loud, z spoke ten seconds ago and so comes before the users who never
// spoke, and c wins the last slot by its letter. Zero slots are raised to one. `new Set('a')`
// splits the string into characters, which here gives the one user "a".
test.each<[string, string, Record<string, number>, Partial<SubscriptionPolicyInput>]>([
  [
    'everybody on a good link, host and music first',
    'hmabcdef',
    { ...crowd, m: 0, h: 0 },
    { subscribeAllPublishers: true, hostUserId: 'h', musicUserId: 'm' },
  ],
  ['the four loudest on a weak link', 'abcd', crowd, {}],
  [
    'the host and the music besides the four loudest',
    'fmabcd',
    { ...crowd, m: 0 },
    { hostUserId: 'f', musicUserIds: ['m'] },
  ],
  ['no music while it is to pause', 'abcd', { ...crowd, m: 0.95 }, { musicUserIds: ['m'], pauseMusic: true }],
  [
    'a new speaker for a while, even if another is slightly louder',
    'abce',
    { ...four, f: 0.34 },
    withNewSpeaker(1000),
  ],
  ['a much louder speaker at once', 'abcf', { ...four, f: 0.36 }, withNewSpeaker(1000)],
  ['a slightly louder speaker after a while', 'abcf', { ...four, f: 0.34 }, withNewSpeaker(1500)],
  [
    'recent speakers before those who never spoke',
    'abzc',
    { a: 0.9, b: 0.8, c: 0, d: 0, y: 0, z: 0 },
    { state: subscribed({ z: 60_000 }, { z: 10_000 }) },
  ],
  ['at least one speaker', 'a', crowd, { maxSlots: 0 }],
  ['nobody who is banned', 'bcde', crowd, { hostUserId: 'a', bannedUserIds: new Set('a') }],
  ['nobody while the sound is off', '', crowd, { speakerOn: false }],
])('hears %s', (_what, expected, levels, changes) => {
  expect(choose(levels, changes)).toBe(expected);
});
