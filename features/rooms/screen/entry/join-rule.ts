// Decides whether the room on screen becomes the active one, which has the user's voice, socket and seat.

export interface JoinSituation {
  roomId: string;
  /** The server has sent this room. Data from a list of rooms does not count. */
  hasSnapshot: boolean;
  activeRoomId: string | null;
  /** The state of the active room is in the store. */
  isRoomHeld: boolean;
  isFocused: boolean;
  /** This room was active before, or the user already began to switch to it from another one. */
  hasHadTurn: boolean;
  /** The user has been removed from the room, or has left it. */
  wasPutOut: boolean;
  exitedRoomId: string | null;
  isExiting: boolean;
}

/**
 * The next step towards being in the room:
 * - `wait`: not now; something that this depends on will change
 * - `switch`: leave the other room first, once
 * - `stay-out`: the user has left or was removed, and a late response must not bring them back
 * - `enter`: make this room the active one
 * - `hold`: the room is active; put its new state into the store
 * - `done`: the room is active and in the store
 */
export type JoinStep = 'wait' | 'switch' | 'stay-out' | 'enter' | 'hold' | 'done';

export function nextJoinStep(now: JoinSituation): JoinStep {
  const { roomId, activeRoomId } = now;
  if (!now.hasSnapshot) return 'wait';
  if (activeRoomId && activeRoomId !== roomId) return now.isFocused && !now.hasHadTurn ? 'switch' : 'wait';
  if (now.wasPutOut || now.exitedRoomId === roomId || now.isExiting) return 'stay-out';
  // The user went from here to another room and has left that, too. They enter this one again when they return to it.
  if (!activeRoomId) return now.hasHadTurn && !now.isFocused ? 'wait' : 'enter';
  return now.isRoomHeld ? 'done' : 'hold';
}
