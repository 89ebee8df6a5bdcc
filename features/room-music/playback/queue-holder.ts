// Who moves the queue on when a song ends: the player on the room's screen, or the mixer while there is none.
let players = 0;

/** For a player that reports the end of its song. Gives the function that hands the queue back. */
export function takeQueue(): () => void {
  players += 1;
  return () => {
    players -= 1;
  };
}

export const isQueueTaken = (): boolean => players > 0;
