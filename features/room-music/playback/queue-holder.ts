// Decides who starts the next song when one ends: the player that the user hears or, while that is paused, the mixer.
let players = 0;

/** For a player that starts the next song itself. Call the returned function when it closes. */
export function takeQueue(): () => void {
  players += 1;
  return () => {
    players -= 1;
  };
}

export const isQueueTaken = (): boolean => players > 0;
