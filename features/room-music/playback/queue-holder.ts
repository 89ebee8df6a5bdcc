// Decides who starts the next song when one ends: a player on the room's screen or, without one, the mixer.
let players = 0;

/** For a player that starts the next song itself. Call the returned function when it closes. */
export function takeQueue(): () => void {
  players += 1;
  return () => {
    players -= 1;
  };
}

export const isQueueTaken = (): boolean => players > 0;
