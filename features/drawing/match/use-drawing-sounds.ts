import { useEffect } from 'react';
import { playSfx } from '@/lib/assets/sounds';
import type { DrawMatchState } from '@/shared/wire/drawing';
import type { GuessFeedEntry } from '../session/drawing-session';

/** People talk over the game. */
const SOFT = 0.3;
const USUAL = 0.6;

/** What is heard of a match: guesses that drop in, a word that was found, the next turn, the end. */
export function useDrawingSounds(status: DrawMatchState['status'], latest?: GuessFeedEntry): void {
  const guess = latest?.id;
  const isCorrect = latest?.isCorrect;
  useEffect(() => {
    if (guess) playSfx(isCorrect ? 'sounds/party/found' : 'sounds/party/guess', isCorrect ? USUAL : SOFT);
  }, [guess, isCorrect]);
  useEffect(() => {
    if (status === 'word_choice') playSfx('sounds/party/turn', USUAL);
    if (status === 'finished') playSfx('sounds/party/win', USUAL);
  }, [status]);
}
