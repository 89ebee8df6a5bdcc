// How Ludo tokens move. The backend decides moves by these rules, and the client draws them.

export type LudoColor = 'red' | 'green' | 'yellow' | 'blue';
export type LudoMode = 'classic' | 'quick' | 'survive';

/**
 * Tokens stand on the track (0 to 51), in their home column (100 to 104), or on one of these: in the yard before their
 * start, at the finish, or off the board because their player has quit.
 */
export const LUDO_YARD = -1;
export const LUDO_FINISHED = 200;
export const LUDO_OUT = -999;

export const LUDO_START_SQUARES: Record<LudoColor, number> = { red: 0, green: 13, yellow: 26, blue: 39 };

/** Nobody is captured here. */
export const LUDO_SAFE_SQUARES: ReadonlySet<number> = new Set([0, 8, 13, 21, 26, 34, 39, 47]);

const TRACK = 52;
const LAST_BEFORE_HOME = 50;
const HOME = 100;
const HOME_LENGTH = 5;
const MAX_STEPS = 60;

const startOf = (color: string) => LUDO_START_SQUARES[color as LudoColor] ?? 0;
const progressOf = (color: string, position: number) => (position - startOf(color) + TRACK) % TRACK;

/** A place `steps` into the home column: one of its squares, the finish, or null beyond it. */
function inHome(steps: number): number | null {
  if (steps > HOME_LENGTH) return null;
  return steps === HOME_LENGTH ? LUDO_FINISHED : HOME + steps;
}

/** Where a roll takes a token, or null if it can't move. The backend decides which rolls open the yard. */
export function ludoNextPosition(
  color: string,
  position: number,
  roll: number,
  mode: LudoMode = 'classic',
  /** In the quick game the way home opens with the first capture. */
  isHomeOpen = false,
): number | null {
  if (position === LUDO_YARD) return startOf(color);
  if (position === LUDO_FINISHED || position === LUDO_OUT) return null;
  const trackSquare = (position + roll) % TRACK;
  if (mode === 'survive') return trackSquare;
  if (position >= HOME) return inHome(position - HOME + roll);
  if (mode === 'quick' && !isHomeOpen) return trackSquare;
  const progress = progressOf(color, position) + roll;
  return progress <= LAST_BEFORE_HOME ? trackSquare : inHome(progress - LAST_BEFORE_HOME - 1);
}

function nextSquare(color: string, square: number): number | null {
  if (square >= HOME && square < HOME + HOME_LENGTH) return inHome(square - HOME + 1);
  if (square < 0 || square >= TRACK) return null;
  return progressOf(color, square) === LAST_BEFORE_HOME ? HOME : (square + 1) % TRACK;
}

/** The squares from one position to another, without the first. Only the last one if the token jumps. */
export function ludoStepPath(color: string, from: number, to: number): number[] {
  if (from === LUDO_YARD || to === LUDO_YARD || from === to) return [to];
  const path: number[] = [];
  let square: number | null = from;
  while (square !== to && path.length < MAX_STEPS) {
    square = nextSquare(color, square);
    if (square === null) return [to];
    path.push(square);
  }
  return path.at(-1) === to ? path : [to];
}
