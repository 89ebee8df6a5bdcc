// When a turn of Guess My Drawing may end before its time. Its artist and its host play for the pot themselves: neither may
// keep the others from guessing.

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
