// When a turn of Guess My Drawing may be ended early: by the artist after half of the time, by others as long as
// nobody has guessed the word. They all play for the pot, so they must not cut the time in which others guess.

interface Turn {
  startedAt: number;
  deadlineAt: number;
  /** The artist has drawn something. */
  isDrawn: boolean;
  /** Somebody has guessed the word. */
  isGuessed: boolean;
}

export const mayEndTurn = (
  { startedAt, deadlineAt, isDrawn, isGuessed }: Turn,
  isArtist: boolean,
  now: number,
): boolean => (isArtist ? isDrawn && now >= (startedAt + deadlineAt) / 2 : !isGuessed);
