import { useRef } from 'react';
import { useOneAtATime } from '@/hooks/use-one-at-a-time';
import { listOf } from '@/lib/api/json';
import { showOutcome } from '@/lib/api/server-error';
import type { DrawMatchState } from '@/shared/wire/drawing';
import { chooseWordApi } from '../drawing-api';
import { DrawingWordPickerModal } from './word-picker';

const CHOICES = 3;
const PICK_MS = 8_000;

/** Lets the artist choose a word. Give it another React key in each turn, because it sends only one choice. */
export function WordChoice({ state, isArtist }: { state: DrawMatchState; isArtist: boolean }) {
  const { matchId, status, turn } = state;
  const choosing = useOneAtATime();
  const isChosen = useRef(false);
  /** When the time is up, the picker tries every second. These failures are shown only once. */
  const hasFailed = useRef(false);
  const words = listOf(turn?.wordChoices)
    .slice(0, CHOICES)
    .map(({ word }) => word);
  const pick = (word: string) =>
    choosing.run(async () => {
      if (isChosen.current) return;
      await chooseWordApi(matchId, Math.max(0, words.indexOf(word))).then(
        () => {
          isChosen.current = true;
        },
        (error) => {
          if (!hasFailed.current) showOutcome(error, 'Error', 'Failed to choose word');
          hasFailed.current = true;
        },
      );
    });
  return (
    <DrawingWordPickerModal
      visible={isArtist && status === 'word_choice' && words.length === CHOICES}
      words={words}
      timeoutMs={PICK_MS}
      onPress={() => {
        hasFailed.current = false;
      }}
      onPickWord={pick}
    />
  );
}
