// Whether the room on screen becomes the active one: the room whose voices, socket and seat the user has.

export interface JoinSituation {
  roomId: string;
  /** The server has answered for this room. What a list knew of it before does not count. */
  hasSnapshot: boolean;
  activeRoomId: string | null;
  /** The active room's state is there. */
  isRoomHeld: boolean;
  isFocused: boolean;
  /** This screen has had its turn: it has asked to leave another room for this one, or was the active room. */
  hasHadTurn: boolean;
  wasPutOut: boolean;
  exitedRoomId: string | null;
  isExiting: boolean;
}

/**
 * - `wait`: not now; something that it depends on will change
 * - `switch`: leave the other room first, once
 * - `stay-out`: the user has left, or was made to: a late answer must not bring them back in
 * - `enter`: make this room the active one
 * - `hold`: the room is active, its state is new
 */
export type JoinStep = 'wait' | 'switch' | 'stay-out' | 'enter' | 'hold' | 'done';

export function nextJoinStep(now: JoinSituation): JoinStep {
  const { roomId, activeRoomId } = now;
  if (!now.hasSnapshot) return 'wait';
  if (activeRoomId && activeRoomId !== roomId) return now.isFocused && !now.hasHadTurn ? 'switch' : 'wait';
  if (now.wasPutOut || now.exitedRoomId === roomId || now.isExiting) return 'stay-out';
  if (!activeRoomId) return 'enter';
  return now.isRoomHeld ? 'done' : 'hold';
}
