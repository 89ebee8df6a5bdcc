// Keeps a room's sound alive in the background, and routes it to an output. Never throws: what the libraries
// of this build can't do returns a default.
import { DeviceEventEmitter } from 'react-native';
import { voiceOutputs } from './outputs';
import { roomNotice } from './room-notice';

export interface SystemVolumeInfo {
  /** The call volume is zero or at its minimum. */
  isCallZeroOrMin: boolean;
  callVolume: number;
  callMinVolume: number;
}

export const isVoiceServiceAvailable = roomNotice !== null;

function ask(question: () => boolean | undefined): boolean {
  try {
    return question() ?? false;
  } catch {
    return false;
  }
}

/** Starts the service with this notification, or updates its texts. True if it runs or is starting. */
export const startVoiceService = (title: string, text: string): boolean =>
  ask(() => roomNotice?.start(title, text));
export const stopVoiceService = (): boolean => ask(() => roomNotice?.stop());
/** Calls the listener when the user taps the notification. */
export const onVoiceNoticeTapped = (listener: () => void): (() => void) =>
  roomNotice?.onTap(listener) ?? (() => {});

/** Describes the current audio route, for checks and logs. This build can't read it. */
export const getRouteInfo = (): string => 'native module unavailable (old build)';

export const hasBluetoothOutput = (): boolean => voiceOutputs.has('bluetooth');
/** Wired or USB. */
export const hasWiredOutput = (): boolean => voiceOutputs.has('headset');
export const routeToBluetoothOutput = (): boolean => voiceOutputs.route('bluetooth');
export const routeToSpeakerOutput = (): boolean => voiceOutputs.route('speaker');
export const routeToWiredOutput = (): boolean => voiceOutputs.route('headset');

// The voice library can select an output but not release it, and it can't handle the volume keys.
export const releaseToSystemRouting = (): boolean => false;
export const bindVoiceVolumeControl = (_isBound: boolean): boolean => false;
export const getSystemVolumeInfo = (): SystemVolumeInfo | null => null;
/**
 * Calls the listener when Android has refused to record for a room, for example while another application records. Its track
 * stays silent: only a new one tries again.
 */
export function onMicrophoneRefused(listener: () => void): () => void {
  const subscription = DeviceEventEmitter.addListener('microphoneRefused', listener);
  return () => subscription.remove();
}

/** Only development builds write the log, to JavaScript's console. */
export const logVoice = (line: string): void => {
  if (__DEV__) console.info(line);
};
export const onAudioDevicesChanged = (_listener: () => void) => () => {};
export const onSystemVolumeChanged = (_listener: (info: SystemVolumeInfo) => void) => () => {};
