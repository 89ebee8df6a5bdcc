// When a turn of Guess My Drawing may be ended early: by the artist after half of the time, by another player only until
// somebody has guessed the word. All compete for the pot, so nobody may end a turn to keep the others from guessing.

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
