/*
 * Walks through the repairs for a speaker who isn't heard: publish again, restart ICE, reconnect,
 * then a long pause. Each row changes a base case of a seated user with an open, permitted track
 * and names the expected action and next step. The time is an input, so pauses are tested to the
 * millisecond without waiting.
 */
import { computeSpeakerSelfHealAction, type SpeakerSelfHealInput } from './self-heal';

/** The user speaks, but nothing is sent. */
const unheard = { isLocalSpeaking: true, trackMuted: true };

test.each<[string, string, number, Partial<SpeakerSelfHealInput>]>([
  ['does nothing if the user can be heard', 'none', 0, { isLocalSpeaking: true }],
  ['does nothing if the host has muted the user', 'none', 0, { ...unheard, isForceMuted: true }],
  ['first publishes the track again', 'republish', 1, unheard],
  ['waits between two repairs', 'cooldown', 1, { ...unheard, currentStep: 1, lastActionTimestampMs: 98_000 }],
  ['restarts ICE if publishing again has not helped', 'ice_restart', 2, { ...unheard, currentStep: 1 }],
  [
    'reconnects if restarting ICE has not helped',
    'reconnect',
    3,
    { ...unheard, currentStep: 2, lastActionTimestampMs: 97_000 },
  ],
  [
    'waits half a minute after the third repair',
    'cooldown',
    3,
    { ...unheard, currentStep: 3, lastActionTimestampMs: 70_001 },
  ],
  [
    'begins again with the first repair half a minute after the third',
    'republish',
    1,
    { ...unheard, currentStep: 3, lastActionTimestampMs: 70_000 },
  ],
  [
    'while the user is silent, publishes a missing track at once, whatever was tried before',
    'republish',
    0,
    { trackPublished: false, currentStep: 2, lastActionTimestampMs: 99_900 },
  ],
])('%s', (_what, action, nextStep, changes) => {
  // "Now" is 100,000, so a last repair at 98,000 lies 2000 ms back, within the pause of 3000,
  // while 97,000 lies exactly at its end and allows the next repair. Likewise 70,001 is still held
  // and 70,000 is not.
  const result = computeSpeakerSelfHealAction({
    isSeated: true,
    isMicIntentOn: true,
    isForceMuted: false,
    localAudioLevel: 0,
    isLocalSpeaking: false,
    trackPublished: true,
    trackMuted: false,
    canPublishPermission: true,
    currentStep: 0,
    lastActionTimestampMs: 0,
    nowMs: 100_000,
    ...changes,
  });
  expect(result).toMatchObject({ action, nextStep });
});
