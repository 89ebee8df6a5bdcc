import { requireOptionalNativeModule } from 'expo';

export interface NativeMixer {
  attach: () => boolean;
  load: (uri: string) => boolean;
  play: () => void;
  pause: () => void;
  stop: () => void;
  seekTo: (positionMs: number) => void;
  setGain: (level: number) => void;
  setDropVoice: (isDropped: boolean) => void;
  getPositionMs: () => number;
  getDurationMs: () => number;
  addListener?: (
    event: 'onEnded' | 'onError',
    listener: (event?: { message?: unknown }) => void,
  ) => { remove: () => void };
  setVoiceChangerActive?: (isActive: boolean) => void;
  setVoiceChangerParams?: (pitch: number, formant: number) => void;
  isVoiceChangerAvailable?: () => boolean;
  setSuperNoiseCancellation?: (isEnabled: boolean) => void;
}

export function loadMixer(): NativeMixer | null {
  try {
    return requireOptionalNativeModule<NativeMixer>('TavrioMusicMixer');
  } catch {
    return null;
  }
}
