import { useEffect } from 'react';
import { playGameSfx } from '@/lib/assets/sounds';
import type { DrawMatchState } from '@/shared/wire/drawing';
import type { GuessFeedEntry } from '../session/drawing-session';

/** Guesses are frequent and people talk during the game, so this sound is soft. */
const SOFT = 0.3;
const USUAL = 0.6;

/** Plays sounds for guesses, a found word, the next turn and the end. */
export function useDrawingSounds(status: DrawMatchState['status'], latest?: GuessFeedEntry): void {
  const guess = latest?.id;
  const isCorrect = latest?.isCorrect;
  useEffect(() => {
    if (guess) playGameSfx(isCorrect ? 'sounds/party/found' : 'sounds/party/guess', isCorrect ? USUAL : SOFT);
  }, [guess, isCorrect]);
  useEffect(() => {
    if (status === 'word_choice') playGameSfx('sounds/party/turn', USUAL);
    if (status === 'finished') playGameSfx('sounds/party/win', USUAL);
  }, [status]);
}
