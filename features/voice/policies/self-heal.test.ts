import { computeSpeakerSelfHealAction, type SpeakerSelfHealInput } from './self-heal';

const speaking = { isLocalSpeaking: true, trackMuted: true };

test.each<[string, string, number, Partial<SpeakerSelfHealInput>]>([
  ['nothing for who is heard', 'none', 0, { isLocalSpeaking: true }],
  ['nothing for who is muted by the host', 'none', 0, { ...speaking, isForceMuted: true }],
  ['publish again, first', 'republish', 1, speaking],
  ['wait a little in between', 'cooldown', 1, { ...speaking, currentStep: 1, lastActionTimestampMs: 98_000 }],
  ['find another way', 'ice_restart', 2, { ...speaking, currentStep: 1 }],
  ['connect anew', 'reconnect', 3, { ...speaking, currentStep: 2, lastActionTimestampMs: 97_000 }],
  [
    'hold still for half a minute',
    'cooldown',
    3,
    { ...speaking, currentStep: 3, lastActionTimestampMs: 70_001 },
  ],
  ['begin again', 'republish', 1, { ...speaking, currentStep: 3, lastActionTimestampMs: 70_000 }],
  [
    'publish again for who is silent, at any time',
    'republish',
    0,
    { trackPublished: false, currentStep: 2, lastActionTimestampMs: 99_900 },
  ],
])('%s', (_what, action, nextStep, changes) => {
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
