import { useState } from 'react';
import { currentAppState } from '@/lib/platform/app-state';
import { tapFailure, tapFirmly, tapHeavily, tapLightly, tapSuccess, tick } from '@/lib/platform/haptics';
import { useRoomStore } from '@/store/room.store';

const TICK_PAUSE_MS = 40;

const feedback = {
  tick,
  tap: tapLightly,
  stop: tapFirmly,
  rare: tapHeavily,
  super_prize: tapSuccess,
  error: tapFailure,
} as const;

export type GameHaptic = keyof typeof feedback;

function createGameHaptics() {
  let tickedAt = Number.NEGATIVE_INFINITY;

  const trigger = (kind: GameHaptic): void => {
    if (useRoomStore.getState().isSpeakerMuted || currentAppState() !== 'active') return;
    if (kind === 'tick') {
      // A wheel passes many tiles per second. Vibrating for each would feel like one long hum.
      const now = Date.now();
      if (now - tickedAt < TICK_PAUSE_MS) return;
      tickedAt = now;
    }
    feedback[kind]?.();
  };

  return {
    trigger,
    tick: () => trigger('tick'),
    tap: () => trigger('tap'),
    stop: () => trigger('stop'),
    rare: () => trigger('rare'),
    win: () => trigger('rare'),
    jackpot: () => trigger('super_prize'),
    bust: () => trigger('stop'),
    error: () => trigger('error'),
  };
}

/** Haptic feedback for all games. Off while the room is muted. */
export const useGameHaptics = () => useState(createGameHaptics)[0];
