// Registers every sound that the phone plays for the room, so that the speaker switch can silence them all.
import { logger } from '@/lib/logger';

export type AudioSourceType = 'remote-track' | 'music' | 'soundboard' | 'gift-sound' | 'sfx';

export interface AudioSource {
  /** A later source with the same id replaces this one. */
  id: string;
  type: AudioSourceType;
  setMuted: (isMuted: boolean) => void;
  /** From 0 to 1. */
  setVolume?: (volume: number) => void;
  /** Stops the sound for good. */
  stop?: () => void;
}

/** Short sounds: a mute stops them for good. */
const ONE_SHOT: readonly AudioSourceType[] = ['soundboard', 'gift-sound', 'sfx'];

export class AudioSourceRegistry {
  private speakerMuted = false;
  private masterVolume = 1;
  private readonly sources = new Map<string, AudioSource>();
  private readonly listeners = new Set<(isMuted: boolean) => void>();

  isSpeakerMuted(): boolean {
    return this.speakerMuted;
  }

  getMasterVolume(): number {
    return this.masterVolume;
  }

  setSpeakerMuted(isMuted: boolean): void {
    if (isMuted === this.speakerMuted) return;
    this.speakerMuted = isMuted;
    for (const source of this.sources.values()) {
      try {
        this.apply(source);
      } catch (error) {
        logger.error(`[AudioSourceRegistry] Failed to update source ${source.id}:`, error);
      }
    }
    for (const listener of [...this.listeners]) {
      try {
        listener(isMuted);
      } catch {
        // An error in one listener must not stop the others.
      }
    }
  }

  setMasterVolume(volume: number): void {
    this.masterVolume = Math.min(1, Math.max(0, volume));
    if (this.speakerMuted) return;
    for (const source of this.sources.values()) this.applyVolume(source);
  }

  /** Returns the function that unregisters the source. */
  register(source: AudioSource): () => void {
    this.sources.set(source.id, source);
    if (this.speakerMuted) {
      try {
        this.apply(source);
      } catch (error) {
        logger.error(`[AudioSourceRegistry] Failed to mute newly registered source ${source.id}:`, error);
      }
    } else this.applyVolume(source);
    return () => void this.sources.delete(source.id);
  }

  getSource(id: string): AudioSource | undefined {
    return this.sources.get(id);
  }

  getAllSources(): AudioSource[] {
    return [...this.sources.values()];
  }

  subscribe(listener: (isMuted: boolean) => void): () => void {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  }

  clear(): void {
    this.sources.clear();
    this.listeners.clear();
  }

  private apply(source: AudioSource): void {
    source.setMuted(this.speakerMuted);
    source.setVolume?.(this.speakerMuted ? 0 : this.masterVolume);
    if (this.speakerMuted && ONE_SHOT.includes(source.type)) source.stop?.();
  }

  private applyVolume(source: AudioSource): void {
    try {
      source.setVolume?.(this.masterVolume);
    } catch {
      // The source's player may already be released.
    }
  }
}

export const audioSourceRegistry = new AudioSourceRegistry();
