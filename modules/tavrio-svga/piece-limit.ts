/** Frames and shapes: 1.5 times as many as the largest known movie has. A small file may describe millions. */
const MAX_PIECES = 300_000;

/** Counts the frames and shapes of all sprites of a movie. */
export type CountPieces = (count?: number) => void;

/** The returned function throws when a movie has too many frames and shapes. Call it before reading them. */
export function limitPieces(): CountPieces {
  let left = MAX_PIECES;
  return (count = 0) => {
    left -= count;
    if (left < 0) throw new RangeError('The movie has too many frames.');
  };
}
