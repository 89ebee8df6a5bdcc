// The phone's player of encrypted sounds and pictures. It is optional: without it sounds are silent.
import { getNativeModule } from './native-module';

export interface TorvModule {
  setDecryptionKey?(kid: string, key: string): void;
  /** Gives the id of the playing sound. */
  playEncryptedAudio?(uri: string, loop: boolean, volume: number): Promise<string>;
  stopEncryptedAudio?(playerId: string): Promise<boolean>;
  /** True when the sound was preloaded and plays now. */
  playSfx?(uri: string, volume: number): boolean;
  preloadSfx?(uri: string): Promise<boolean>;
}

export const TavrioTorv = getNativeModule<TorvModule>('TavrioTorv');
