// The phone's voice service: keeps a room's sound alive in the background, and routes it. Never fails. What neither the
// notices' library nor the voice library can tell has a fixed answer.
import { voiceOutputs } from './outputs';
import { roomNotice } from './room-notice';

export interface SystemVolumeInfo {
  /** The volume of calls stands at zero or at its minimum. */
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

/** True when the service runs, or is about to, and shows a notice with these texts. A running service takes the new texts. */
export const startVoiceService = (title: string, text: string): boolean =>
  ask(() => roomNotice?.start(title, text));
export const stopVoiceService = (): boolean => ask(() => roomNotice?.stop());
/** Calls the listener when the user taps the notice. */
export const onVoiceNoticeTapped = (listener: () => void): (() => void) =>
  roomNotice?.onTap(listener) ?? (() => {});

/** Where the sound goes now, in words. */
export const getRouteInfo = (): string => 'native module unavailable (old build)';

export const hasBluetoothOutput = (): boolean => voiceOutputs.has('bluetooth');
/** Wired or USB. */
export const hasWiredOutput = (): boolean => voiceOutputs.has('headset');
export const routeToBluetoothOutput = (): boolean => voiceOutputs.route('bluetooth');
export const routeToSpeakerOutput = (): boolean => voiceOutputs.route('speaker');
export const routeToWiredOutput = (): boolean => voiceOutputs.route('headset');

// The voice library selects outputs, it never lets go of them; and it knows nothing of the volume keys.
export const releaseToSystemRouting = (): boolean => false;
export const bindVoiceVolumeControl = (_isBound: boolean): boolean => false;
export const getSystemVolumeInfo = (): SystemVolumeInfo | null => null;
export const logVoice = (_line: string): void => {};
export const onAudioDevicesChanged = (_listener: () => void) => () => {};
export const onSystemVolumeChanged = (_listener: (info: SystemVolumeInfo) => void) => () => {};
