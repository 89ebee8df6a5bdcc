// Processes the microphone's sound before it is sent: adds music, changes the voice, reduces noise. If the
// native module is missing or fails, every call returns a default.
import { loadMixer, type NativeMixer } from './mixer';

export interface Subscription {
  remove: () => void;
}

const native = loadMixer();

export const isMusicMixerAvailable = native !== null;
export const isVoiceChangerAvailable = isMusicMixerAvailable;

function ask<T>(question: (mixer: NativeMixer) => T | undefined, fallback: T): T {
  try {
    return (native && question(native)) ?? fallback;
  } catch {
    return fallback;
  }
}

function tell(action: (mixer: NativeMixer) => void): void {
  ask(action, undefined);
}

let isVoiceDropped = false;

/** Routes the microphone through the mixer. True if that worked. Can be called again. */
const attach = (): boolean => ask((mixer) => mixer.attach(), false);

export const musicMixer = {
  attach,
  /** Loads a song from the phone, in place of the current one. */
  load: (uri: string): boolean => ask((mixer) => mixer.load(uri), false),
  play: () => tell((mixer) => mixer.play()),
  pause: () => tell((mixer) => mixer.pause()),
  stop: () => tell((mixer) => mixer.stop()),
  seekTo: (positionMs: number) => tell((mixer) => mixer.seekTo(positionMs)),
  /** From 0 to 1. */
  setGain: (level: number) => tell((mixer) => mixer.setGain(level)),
  /** If true, the room hears the music but not the voice. */
  setDropVoice: (isDropped: boolean) => {
    isVoiceDropped = isDropped;
    tell((mixer) => mixer.setDropVoice(isDropped));
  },
  isDroppingVoice: (): boolean => native !== null && isVoiceDropped,
  getPositionMs: (): number => ask((mixer) => mixer.getPositionMs(), 0),
  /** -1 while unknown. */
  getDurationMs: (): number => ask((mixer) => mixer.getDurationMs(), -1),
  onEnded: (listener: () => void): Subscription | undefined =>
    ask((mixer) => mixer.addListener?.('onEnded', listener), undefined),
  onError: (listener: (message: string) => void): Subscription | undefined =>
    ask(
      (mixer) =>
        mixer.addListener?.('onError', (event) => listener(String(event?.message ?? 'decode failed'))),
      undefined,
    ),
};

export const voiceChanger = {
  attach,
  setActive: (isActive: boolean) => tell((mixer) => mixer.setVoiceChangerActive?.(isActive)),
  /** Both in semitones, from -12 to 12. */
  setParams: (pitch: number, formant: number) =>
    tell((mixer) => mixer.setVoiceChangerParams?.(pitch, formant)),
  isAvailable: (): boolean => ask((mixer) => mixer.isVoiceChangerAvailable?.(), false),
};

export const noiseCancellation = {
  attach,
  setSuperEnabled: (isEnabled: boolean) => tell((mixer) => mixer.setSuperNoiseCancellation?.(isEnabled)),
};
