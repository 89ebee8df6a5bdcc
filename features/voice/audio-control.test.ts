/*
 * Checks the pure rules for the speaker and the microphone with tables of cases. Each case starts
 * from a base state or a short flag string, applies one change and compares the result. The only
 * shared state is the module's switch between independent and coupled controls, which the first
 * table flips and puts back within each row.
 */
import {
  type AudioControlAction,
  computeMicIntentDetails,
  computeMicRecoveryAction,
  type MicIntentInput,
  type MicRecoveryInput,
  reduceAudioControlState,
  setAudioIndependentControls,
} from './audio-control';

/** S: the speaker is on, M: the microphone is on. */
const flags = (text: string) => {
  // The intent follows the microphone here, so a row can't describe a state in which the two
  // differ.
  const [isSpeakerOn, isMicOn] = [text.includes('S'), text.includes('M')];
  return { isSpeakerOn, isMicOn, micIntentOn: isMicOn };
};

// With coupled controls, the microphone can't be on while the speaker is off.
test.each<[AudioControlAction, string, string, string]>([
  [{ type: 'TOGGLE_SPEAKER' }, 'M', 'SM', 'S'],
  [{ type: 'TOGGLE_SPEAKER' }, 'SM', 'M', ''],
  [{ type: 'TOGGLE_MIC' }, '', 'M', 'SM'],
  [{ type: 'SET_MIC', micOn: true }, '', 'M', 'SM'],
  [{ type: 'TAKE_SEAT' }, 'S', 'SM', 'SM'],
  [{ type: 'TAKE_SEAT' }, '', 'M', ''],
  [{ type: 'TAKE_SEAT', autoUnmute: false }, 'SM', 'S', 'S'],
  [{ type: 'RESTORE_STATE', speakerOn: false, micOn: true }, 'S', 'M', ''],
  [{ type: 'TRACK_STATE_SYNC', isTrackLive: false }, 'SM', 'S', 'S'],
])('%j turns "%s" into "%s", and into "%s" with coupled controls', (action, before, alone, coupled) => {
  expect(reduceAudioControlState(flags(before), action)).toEqual(flags(alone));
  // The same action now runs under the coupled rules. From "M", TOGGLE_SPEAKER turns the speaker
  // on and the microphone off, giving "S". TAKE_SEAT from "" first turns the microphone on, then
  // loses it again because the speaker is off.
  setAudioIndependentControls(false);
  const result = reduceAudioControlState(flags(before), action);
  // Restored before the assertion, so that a failing row doesn't leave the coupled rules on for
  // the rows after it.
  setAudioIndependentControls(true);
  expect(result).toEqual(flags(coupled));
});

test.each<[Partial<MicIntentInput>, boolean, boolean]>([
  [{}, true, true],
  [{ selfMuted: true }, false, false],
  [{ selfMuted: true, musicPlaying: true }, false, true],
  [{ speakerOn: false, musicPlaying: true }, false, true],
  [{ forceMuted: true, musicPlaying: true }, false, false],
  [{ seated: false, musicPlaying: true }, false, false],
  [{ stateKnown: false, musicPlaying: true }, false, false],
  [{ permissionGranted: false }, false, false],
])(
  'with %j the voice may be heard: %s, the track may be live: %s',
  (changes, voiceAllowed, trackLiveAllowed) => {
    // The base input allows everything except music. A row's changes are spread last and override
    // it.
    const input = { selfMuted: false, forceMuted: false, seated: true, speakerOn: true };
    const rest = { permissionGranted: true, stateKnown: true, musicPlaying: false };
    expect(computeMicIntentDetails({ ...input, ...rest, ...changes })).toMatchObject({
      voiceAllowed,
      trackLiveAllowed,
    });
  },
);

test.each<[Partial<MicRecoveryInput>, string]>([
  [{ retryCount: 5 }, 'none'],
  [{ trackMuted: true }, 'unmute'],
  [{ trackEnded: true }, 'reacquire_and_republish'],
  [{ micEnabledInRoom: false }, 'reacquire_and_republish'],
  [{ trackExists: false, retryCount: 3 }, 'mark_failed'],
  [{ trackExists: false, isForceMuted: true }, 'none'],
])('a microphone with %j needs "%s"', (changes, action) => {
  // The base is a healthy microphone that should be live. That is why a retry count of 5 with a
  // limit of 3 still gives "none": health is checked before the limit. A forced mute is checked
  // earlier still, so a missing track doesn't matter then.
  const wanted = { micIntentOn: true, speakerOn: true, isSeated: true, isForceMuted: false };
  const track = { trackExists: true, trackMuted: false, trackEnded: false, micEnabledInRoom: true };
  expect(computeMicRecoveryAction({ ...wanted, ...track, retryCount: 0, maxRetries: 3, ...changes })).toBe(
    action,
  );
});
