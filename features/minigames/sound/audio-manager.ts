import type { AudioPlayer } from 'expo-audio';
import { isRoomAudioAllowed } from '@/features/voice/audio-gate';
import { audioSourceRegistry } from '@/features/voice/audio-source-registry';
import { remember, storage } from '@/lib/mmkv';
import { currentAppState, onAppStateChange } from '@/lib/platform/app-state';

/** Storage key of the setting for all game sounds. */
export const MMKV_GAME_SOUND_KEY = 'game_sound_enabled';

export type GameSound = 'select' | 'drawing' | 'win' | 'mixed_win' | 'lose';
export type SoundPlayer = Pick<AudioPlayer, 'play' | 'pause' | 'seekTo'>;
export type SoundPlayers = Partial<Record<GameSound, SoundPlayer>>;

function isSwitchedOn(): boolean {
  try {
    return storage.getBoolean(MMKV_GAME_SOUND_KEY) ?? true;
  } catch {
    return true;
  }
}

/** Runs an action of a sound player and ignores errors: the player may be released already. */
function attempt(action: () => unknown): void {
  try {
    Promise.resolve(action()).catch(() => {});
  } catch {
    // The game continues without this sound.
  }
}

function rewind(player: SoundPlayer): void {
  attempt(() => player.pause());
  attempt(() => player.seekTo(0));
}

/** Plays the sounds of an open game, if the settings allow it. */
export class GameAudioManager {
  private players: SoundPlayers;
  private enabled: boolean;
  private currentRoundId: string | null = null;
  private readonly subscriptions: (() => void)[];

  constructor(players: SoundPlayers, enabled = isSwitchedOn()) {
    this.players = players;
    this.enabled = enabled;
    this.subscriptions = [
      onAppStateChange((state) => state !== 'active' && this.stopAll()),
      audioSourceRegistry.subscribe((isMuted) => isMuted && this.stopAll()),
    ];
  }

  setPlayers(players: SoundPlayers): void {
    this.players = players;
  }

  setEnabled(enabled: boolean): void {
    this.enabled = enabled;
    remember(MMKV_GAME_SOUND_KEY, enabled);
    if (!enabled) this.stopAll();
  }

  isEnabled(): boolean {
    return this.enabled;
  }

  setCurrentRoundId(roundId: string | null | undefined): void {
    this.currentRoundId = roundId || null;
  }

  /** Plays a sound from the start. With `roundId`, only if that round is still the current one. */
  play(name: GameSound, roundId?: string | null): void {
    // In a room, rounds continue in the background.
    if (!this.enabled || !isRoomAudioAllowed() || currentAppState() !== 'active') return;
    if (roundId && this.currentRoundId && roundId !== this.currentRoundId) return;
    const player = this.players[name];
    if (!player) return;
    attempt(() => player.seekTo(0));
    attempt(() => player.play());
  }

  stopSpin(): void {
    if (this.players.drawing) rewind(this.players.drawing);
  }

  stopAll(): void {
    for (const player of new Set(Object.values(this.players))) rewind(player);
  }

  dispose(): void {
    this.stopAll();
    for (const end of this.subscriptions) end();
  }
}
