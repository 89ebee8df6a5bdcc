// State of the speaker and the microphone: how actions change it, and when the microphone may be live.

export interface AudioControlState {
  isSpeakerOn: boolean;
  isMicOn: boolean;
  /** The user wants to be heard. */
  micIntentOn: boolean;
}

export type AudioControlAction =
  | {
      type:
        | 'TOGGLE_SPEAKER'
        | 'TOGGLE_MIC'
        | 'LEAVE_SEAT'
        | 'HOST_UNMUTE'
        | 'HOST_FORCE_MUTE'
        | 'RECOVERY_FAILED';
    }
  | { type: 'SET_SPEAKER'; speakerOn: boolean }
  | { type: 'SET_MIC'; micOn: boolean }
  | { type: 'TAKE_SEAT'; autoUnmute?: boolean }
  | { type: 'RESTORE_STATE'; speakerOn: boolean; micOn: boolean }
  | { type: 'TRACK_STATE_SYNC'; isTrackLive: boolean };

let areControlsIndependent = true;

export const getAudioIndependentControls = (): boolean => areControlsIndependent;

/** If the controls aren't independent, the microphone can't be on while the speaker is off. Not called yet. */
export const setAudioIndependentControls = (isOn: boolean): void => {
  areControlsIndependent = isOn;
};

const withMic = (state: AudioControlState, isOn: boolean): AudioControlState => ({
  ...state,
  isMicOn: isOn,
  micIntentOn: isOn,
});

const bothSetTo = (isOn: boolean): AudioControlState => ({
  isSpeakerOn: isOn,
  isMicOn: isOn,
  micIntentOn: isOn,
});

export function reduceAudioControlState(
  state: AudioControlState,
  action: AudioControlAction,
): AudioControlState {
  if (areControlsIndependent) return reduceIndependent(state, action);
  const next = reduceCoupled(state, action);
  return !next.isSpeakerOn && (next.isMicOn || next.micIntentOn) ? withMic(next, false) : next;
}

function reduceIndependent(state: AudioControlState, action: AudioControlAction): AudioControlState {
  switch (action.type) {
    case 'TOGGLE_SPEAKER':
      return { ...state, isSpeakerOn: !state.isSpeakerOn };
    case 'SET_SPEAKER':
      return { ...state, isSpeakerOn: action.speakerOn };
    case 'TOGGLE_MIC':
      return withMic(state, !state.isMicOn);
    case 'SET_MIC':
      return withMic(state, action.micOn);
    case 'TAKE_SEAT':
      return withMic(state, action.autoUnmute ?? true);
    case 'HOST_UNMUTE':
      return withMic(state, true);
    case 'LEAVE_SEAT':
    case 'HOST_FORCE_MUTE':
    case 'RECOVERY_FAILED':
      return withMic(state, false);
    case 'RESTORE_STATE':
      return withMic({ ...state, isSpeakerOn: action.speakerOn }, action.micOn);
    case 'TRACK_STATE_SYNC':
      return !action.isTrackLive && state.isMicOn ? withMic(state, false) : state;
    default:
      return state;
  }
}

/** The rules for coupled controls. Not in use yet. */
function reduceCoupled(state: AudioControlState, action: AudioControlAction): AudioControlState {
  switch (action.type) {
    case 'TOGGLE_SPEAKER':
      return state.isSpeakerOn ? bothSetTo(false) : withMic({ ...state, isSpeakerOn: true }, false);
    case 'SET_SPEAKER':
      return action.speakerOn ? { ...state, isSpeakerOn: true } : bothSetTo(false);
    case 'TOGGLE_MIC':
      return state.isSpeakerOn ? withMic(state, !state.isMicOn) : bothSetTo(true);
    case 'SET_MIC':
      return action.micOn ? bothSetTo(true) : withMic(state, false);
    default:
      // The caller switches the microphone off again if the speaker is off.
      return reduceIndependent(state, action);
  }
}

export interface MicIntentInput {
  selfMuted: boolean;
  /** Muted by the host. */
  forceMuted: boolean;
  seated: boolean;
  speakerOn: boolean;
  permissionGranted: boolean;
  /** The voice connection is up, and the user's seat is known. */
  stateKnown: boolean;
  /** The user's own music is sent through the microphone's track. */
  musicPlaying: boolean;
}

export type MicIntent = 'on' | 'off';

export interface MicIntentDetails {
  intent: MicIntent;
  /** The track may be live, for the voice or only for music. */
  trackLiveAllowed: boolean;
  voiceAllowed: boolean;
}

export function computeMicIntent(input: MicIntentInput): MicIntent {
  const { selfMuted, forceMuted, seated, speakerOn, permissionGranted, stateKnown } = input;
  return !selfMuted && !forceMuted && seated && speakerOn && permissionGranted && stateKnown ? 'on' : 'off';
}

export function computeMicIntentDetails(input: MicIntentInput): MicIntentDetails {
  const intent = computeMicIntent(input);
  const voiceAllowed = intent === 'on';
  const musicAllowed = input.musicPlaying && input.seated && input.stateKnown && !input.forceMuted;
  return { intent, voiceAllowed, trackLiveAllowed: voiceAllowed || musicAllowed };
}

export interface MicRecoveryInput {
  micIntentOn: boolean;
  speakerOn: boolean;
  isSeated: boolean;
  isForceMuted: boolean;
  retryCount: number;
  maxRetries: number;
  trackExists: boolean;
  trackMuted: boolean;
  trackEnded: boolean;
  micEnabledInRoom: boolean;
}

export type MicRecoveryAction = 'none' | 'unmute' | 'reacquire_and_republish' | 'mark_failed';

/** Chooses the next repair for a microphone that should be live. */
export function computeMicRecoveryAction(input: MicRecoveryInput): MicRecoveryAction {
  const { trackExists, trackEnded, trackMuted } = input;
  if (!input.micIntentOn || !input.speakerOn || !input.isSeated || input.isForceMuted) return 'none';
  const hasTrack = trackExists && !trackEnded;
  if (hasTrack && !trackMuted && input.micEnabledInRoom) return 'none';
  if (input.retryCount >= input.maxRetries) return 'mark_failed';
  return hasTrack && trackMuted ? 'unmute' : 'reacquire_and_republish';
}

export interface MicLivenessInput {
  appActive: boolean;
  roomConnected: boolean;
  micIntentOn: boolean;
  isSeated: boolean;
  speakerOn: boolean;
  isForceMuted: boolean;
  isRecoveringMic: boolean;
}

export const shouldRunMicLivenessCheck = (input: MicLivenessInput): boolean =>
  input.appActive &&
  input.roomConnected &&
  input.micIntentOn &&
  input.isSeated &&
  input.speakerOn &&
  !input.isForceMuted &&
  !input.isRecoveringMic;

interface LocalTrackLike {
  isMuted?: boolean;
  mediaStreamTrack?: { enabled?: boolean };
}

/** Sets `isMicMuted` to the state of the microphone's track. Not called yet. */
export function reconcileAudioTrackState<State extends { isMicMuted: boolean }>(
  track: LocalTrackLike | null | undefined,
  state: State,
  onChange?: (isMuted: boolean) => void,
): State {
  const isEnabled = track?.mediaStreamTrack?.enabled;
  const fromMedia = isEnabled === undefined ? state.isMicMuted : !isEnabled;
  const isMicMuted = track ? (track.isMuted ?? fromMedia) : true;
  if (isMicMuted === state.isMicMuted) return state;
  onChange?.(isMicMuted);
  return { ...state, isMicMuted };
}

export type AudioOutput = 'bluetooth' | 'headset' | 'speaker';

/** Not called yet, like `shouldApplyAudioRoute`: audio-route-manager.ts chooses the output. */
export const resolveTargetAudioRoute = (outputs: readonly string[]): AudioOutput =>
  outputs.includes('bluetooth') ? 'bluetooth' : outputs.includes('headset') ? 'headset' : 'speaker';

export const shouldApplyAudioRoute = (route: {
  appActive: boolean;
  roomConnected: boolean;
  targetRoute: string;
  lastAppliedRoute: string | null;
}): boolean => route.appActive && route.roomConnected && route.targetRoute !== route.lastAppliedRoute;
