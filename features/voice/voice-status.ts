// Chooses the voice status that the room's header shows.
import type { VoiceQuality, VoiceState } from '@/store/room.store';

export interface VoiceStatusInput {
  voiceState: VoiceState;
  isVoiceError: boolean;
  hasAudioSession?: boolean;
  hasSubscribedTracks?: boolean;
  voiceQuality: VoiceQuality;
}

export interface VoiceStatus {
  isListening: boolean;
  /** A key in the `rooms` texts. */
  statusKey: string;
  defaultLabel: string;
}

const RECONNECTING: VoiceStatus = {
  isListening: false,
  statusKey: 'voiceReconnecting',
  defaultLabel: 'Reconnecting…',
};
const CONNECTING: VoiceStatus = {
  isListening: false,
  statusKey: 'voiceConnecting',
  defaultLabel: 'Connecting…',
};
const unavailable = (defaultLabel: string): VoiceStatus => ({
  isListening: false,
  statusKey: 'voiceUnavailable',
  defaultLabel,
});

export function getTruthfulVoiceStatus(input: VoiceStatusInput): VoiceStatus {
  const { voiceState, voiceQuality } = input;
  if (voiceState === 'idle') return unavailable('');
  if (input.isVoiceError || voiceState === 'failed') return unavailable('Voice unavailable');
  if (voiceState === 'reconnecting') return RECONNECTING;
  if (voiceState === 'connecting') return CONNECTING;
  if (input.hasAudioSession === false || input.hasSubscribedTracks === false) return RECONNECTING;
  if (voiceQuality === 'bad')
    return { isListening: true, statusKey: 'voiceWeak', defaultLabel: 'Weak voice' };
  if (voiceQuality === 'poor')
    return { isListening: true, statusKey: 'voiceChoppy', defaultLabel: 'Voice choppy' };
  return { isListening: true, statusKey: 'voiceListening', defaultLabel: 'Listening' };
}
