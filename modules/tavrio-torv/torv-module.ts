// Plays encrypted sounds, with the native module or a slower fallback.
import type { AudioPlayer } from 'expo-audio';
import { endSound } from '../end-sound';
import { mediaKeys } from './media-keys';
import { getNativeModule } from './native-module';
import { openSealed, setSealedKey } from './open-sealed';

export interface TorvModule {
  setDecryptionKey?(kid: string, key: string): void;
  /** Resolves to the id of the playing sound. */
  playEncryptedAudio?(uri: string, loop: boolean, volume: number): Promise<string>;
  stopEncryptedAudio?(playerId: string): Promise<boolean>;
  /** True when the sound was preloaded and plays now. */
  playSfx?(uri: string, volume: number): boolean;
  preloadSfx?(uri: string): Promise<boolean>;
}

const playing = new Map<string, AudioPlayer>();
let lastId = 0;

function end(id: string): boolean {
  const player = playing.get(id);
  if (player) endSound(player);
  return playing.delete(id);
}

/** Plays encrypted sounds with the phone's ordinary player. */
const scriptPlayer: TorvModule = {
  setDecryptionKey(kid, key) {
    setSealedKey(kid, key);
    mediaKeys.set(kid, key);
  },
  async playEncryptedAudio(uri, loop, volume) {
    // Loaded only when needed: most rooms play no such sound.
    const { createAudioPlayer } = require('expo-audio') as typeof import('expo-audio');
    const player = createAudioPlayer(await openSealed(uri));
    const id = String(++lastId);
    playing.set(id, player);
    player.loop = loop;
    player.volume = volume;
    player.addListener('playbackStatusUpdate', ({ didJustFinish }) => {
      if (didJustFinish && !loop) end(id);
    });
    player.play();
    return id;
  },
  stopEncryptedAudio: async (id) => end(id),
};

export const TavrioTorv: TorvModule | null = getNativeModule<TorvModule>('TavrioTorv') ?? scriptPlayer;
