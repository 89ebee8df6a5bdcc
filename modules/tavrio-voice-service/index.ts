// The phone's voice service: keeps a room's sound alive in the background, routes it, and keeps the voice log.
// Every function gives a fixed answer where the service is missing or fails.
import { requireOptionalNativeModule } from 'expo';
import { AppRegistry } from 'react-native';

export interface SystemVolumeInfo {
  /** The volume of calls stands at zero or at its minimum. */
  isCallZeroOrMin: boolean;
  callVolume: number;
  callMinVolume: number;
}

interface Subscription {
  remove: () => void;
}

interface NativeVoiceService {
  start?: (title: string, text: string) => boolean;
  stop?: () => boolean;
  getRouteInfo?: () => string;
  hasBluetoothOutput?: () => boolean;
  hasWiredOutput?: () => boolean;
  routeToBluetoothOutput?: () => boolean;
  routeToSpeakerOutput?: () => boolean;
  routeToWiredOutput?: () => boolean;
  releaseToSystemRouting?: () => boolean;
  bindVoiceVolumeControl?: (isBound: boolean) => boolean;
  getSystemVolumeInfo?: () => SystemVolumeInfo | null;
  log?: (line: string) => void;
  addListener: (event: string, listener: (record?: SystemVolumeInfo | null) => void) => Subscription;
}

function load(): NativeVoiceService | null {
  try {
    return requireOptionalNativeModule<NativeVoiceService>('TavrioVoiceService');
  } catch {
    return null;
  }
}

const native = load();

export const isVoiceServiceAvailable = native !== null;

// Android stops the timers of an application in the background unless a task runs. The service begins and ends this one.
if (native) AppRegistry.registerHeadlessTask('TavrioVoiceRoom', () => () => new Promise(() => {}));

function ask<T>(question: (service: NativeVoiceService) => T | null | undefined, fallback: T): T {
  try {
    return (native && question(native)) ?? fallback;
  } catch {
    return fallback;
  }
}

/** True when the service runs and shows a notice with these texts. A running service takes the new texts. */
export const startVoiceService = (title: string, text: string): boolean =>
  ask((service) => service.start?.(title, text), false);
export const stopVoiceService = (): boolean => ask((service) => service.stop?.(), false);

/** Where the sound goes now, in the service's own words. */
export function getRouteInfo(): string {
  if (!native) return 'native module unavailable (old build)';
  try {
    return native.getRouteInfo!() ?? 'native module unavailable (old build)';
  } catch {
    return 'error';
  }
}

export const hasBluetoothOutput = (): boolean => ask((service) => service.hasBluetoothOutput?.(), false);
/** Wired or USB. */
export const hasWiredOutput = (): boolean => ask((service) => service.hasWiredOutput?.(), false);
export const routeToBluetoothOutput = (): boolean =>
  ask((service) => service.routeToBluetoothOutput?.(), false);
export const routeToSpeakerOutput = (): boolean => ask((service) => service.routeToSpeakerOutput?.(), false);
export const routeToWiredOutput = (): boolean => ask((service) => service.routeToWiredOutput?.(), false);
export const releaseToSystemRouting = (): boolean =>
  ask((service) => service.releaseToSystemRouting?.(), false);

/** The phone's volume keys change the volume of calls while bound. */
export const bindVoiceVolumeControl = (isBound: boolean): boolean =>
  ask((service) => service.bindVoiceVolumeControl?.(isBound), false);
export const getSystemVolumeInfo = (): SystemVolumeInfo | null =>
  ask<SystemVolumeInfo | null>((service) => service.getSystemVolumeInfo?.(), null);

export const logVoice = (line: string): void => ask((service) => service.log?.(line), undefined);

function listen(event: string, listener: (record?: SystemVolumeInfo | null) => void): () => void {
  const subscription = ask<Subscription | null>((service) => service.addListener(event, listener), null);
  return () => {
    try {
      subscription?.remove();
    } catch {
      // Gone with the service.
    }
  };
}

/** Calls the listener whenever a headset or another device comes or goes. */
export const onAudioDevicesChanged = (listener: () => void): (() => void) =>
  listen('onAudioDevicesChanged', () => listener());

export const onSystemVolumeChanged = (listener: (info: SystemVolumeInfo) => void): (() => void) =>
  listen('onSystemVolumeChanged', (info) => {
    if (info) listener(info);
  });
