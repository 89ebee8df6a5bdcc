// When a turn of Guess My Drawing may end early. The artist and the host play for the pot, too, so neither
// may cut the time in which others guess.

interface Turn {
  startedAt: number;
  deadlineAt: number;
  isDrawn: boolean;
  isGuessed: boolean;
}

export const mayEndTurn = (
  { startedAt, deadlineAt, isDrawn, isGuessed }: Turn,
  isArtist: boolean,
  now: number,
): boolean => (isArtist ? isDrawn && now >= (startedAt + deadlineAt) / 2 : !isGuessed);
