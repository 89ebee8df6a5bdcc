// The phone's mixer, which puts music into what the microphone sends.
import { requireOptionalNativeModule } from 'expo';

export const isMusicMixerAvailable = requireOptionalNativeModule('TavrioMusicMixer') !== null;
