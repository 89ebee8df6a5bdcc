import { type AudioPlayer, type AudioSource, useAudioPlayer } from 'expo-audio';
import { useEffect, useState } from 'react';
import type { RoundGame, RoundPhase } from '@/shared/wire/minigames';
import { GameAudioManager } from './sound/audio-manager';

export { GameAudioManager, MMKV_GAME_SOUND_KEY } from './sound/audio-manager';

interface SoundFiles {
  /** Plays when the user places a bet. */
  select: AudioSource;
  /** Plays while the result is drawn: the wheel spins, or the rocket flies. */
  drawing: AudioSource;
  win: AudioSource;
  lose: AudioSource;
}

const wheel: SoundFiles = {
  select: require('@/assets/sounds/games/animal_rush/lucky_pro_select.mp3'),
  drawing: require('@/assets/sounds/games/greedy/greedy_drawing.mp3'),
  win: require('@/assets/sounds/games/animal_rush/lucky_pro_win.mp3'),
  lose: require('@/assets/sounds/games/animal_rush/lucky_pro_lose.mp3'),
};

export const ROUND_GAME_AUDIO_ASSETS: Record<RoundGame, SoundFiles> = {
  greedy: wheel,
  'hot-greedy': wheel,
  'animal-rush': wheel,
  'fruit-slot': wheel,
  spin77: wheel,
  'crash-rocket': {
    select: require('@/assets/games/crash_rocket/audio/rocketcrush_onclick_bet.mp3'),
    drawing: require('@/assets/games/crash_rocket/audio/rocketcrush_fly_loop.mp3'),
    win: require('@/assets/games/crash_rocket/audio/rocketcrush_win.mp3'),
    lose: require('@/assets/games/crash_rocket/audio/rocketcrush_boom.mp3'),
  },
};

const nothing = () => {};

/** Outside the hook, because React Compiler skips hooks that assign to a field. */
function setLoop(player: AudioPlayer, isLoop: boolean): void {
  try {
    player.loop = isLoop;
  } catch {
    // The sound then plays only once.
  }
}

/** The sounds of a game in rounds, while its window is mounted. `enabled` overrides the stored setting. */
export function useRoundGameSounds(game: RoundGame, enabled?: boolean) {
  const files = ROUND_GAME_AUDIO_ASSETS[game];
  const select = useAudioPlayer(files.select);
  const drawing = useAudioPlayer(files.drawing);
  const win = useAudioPlayer(files.win);
  const lose = useAudioPlayer(files.lose);
  const players = { select, drawing, win, mixed_win: win, lose };
  const [manager] = useState(() => new GameAudioManager(players, enabled));
  // A copy of the manager's setting, because only a change of state updates the screen.
  const [soundEnabled, updateCopy] = useState(() => manager.isEnabled());

  useEffect(() => manager.setPlayers(players));
  useEffect(() => () => manager.dispose(), [manager]);

  useEffect(() => setLoop(drawing, game === 'crash-rocket'), [drawing, game]);

  const setSoundEnabled = (next: boolean | ((isOn: boolean) => boolean)) => {
    const isOn = typeof next === 'function' ? next(manager.isEnabled()) : next;
    manager.setEnabled(isOn);
    updateCopy(isOn);
  };

  useEffect(() => {
    if (enabled === undefined || enabled === manager.isEnabled()) return;
    manager.setEnabled(enabled);
    updateCopy(enabled);
  }, [enabled, manager]);

  return {
    manager,
    soundEnabled,
    setSoundEnabled,
    setCurrentRoundId: (roundId: string | null | undefined) => manager.setCurrentRoundId(roundId),
    playSelect: () => manager.play('select'),
    playDrawing: (roundId?: string | null) => manager.play('drawing', roundId),
    playWin: () => manager.play('win'),
    playMixedWin: () => manager.play('mixed_win'),
    playLose: () => manager.play('lose'),
    stopDrawing: () => manager.stopSpin(),
    stopSpin: () => manager.stopSpin(),
    stopAll: () => manager.stopAll(),
    // Part of the common interface, but no game has a sound for these.
    playBetChange: nothing,
    playCountdown: nothing,
    playBetEnd: nothing,
    playDrawingEnd: nothing,
  };
}

export type RoundGameSounds = ReturnType<typeof useRoundGameSounds>;

/** Stops all sounds when the game is hidden or muted, whatever the phase is. */
export function useRoundPhaseSounds(
  { stopAll, soundEnabled }: Pick<RoundGameSounds, 'stopAll' | 'soundEnabled'>,
  _phase: RoundPhase,
  isOpen: boolean,
): void {
  useEffect(() => {
    if (!isOpen || !soundEnabled) stopAll();
  }, [isOpen, soundEnabled, stopAll]);
}
