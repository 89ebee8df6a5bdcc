// Compares two states of a match: which sound the moves make, and where and when tokens are captured.
import { LUDO_FINISHED, LUDO_YARD, ludoStepPath } from '@/shared/ludo-moves';
import { getCoordinatesForToken, knownColor, LUDO_COLORS, type Place, tokenKey } from './geometry';

/** How long a token takes for one square. */
export const LUDO_STEP_MS = 150;

interface Side {
  userId: string;
  color: string;
  tokens: readonly number[];
}

/** The tokens on the screen, by user id. */
export type DrawnTokens = ReadonlyMap<string, readonly number[]>;

/** The place of a capture on the board, and the colour of the captured token. */
export interface Capture extends Place {
  color: string;
  /** When the capturing token arrives. */
  delayMs: number;
}

export interface Moves {
  captures: Capture[];
  /** How long captured tokens wait before they fly home, by token key. */
  holds: Map<string, number>;
  /** The sound of the movement. Captures have their own. */
  sound: 'home' | 'step' | null;
}

export const drawnTokens = (players: readonly Side[]): DrawnTokens =>
  new Map(players.map(({ userId, tokens }) => [userId, tokens]));

export function diffMoves(drawn: DrawnTokens, players: readonly Side[]): Moves {
  const moves: { color: string; from: number; to: number }[] = [];
  const capturedTokens: { key: string; color: string; from: number; token: number }[] = [];
  for (const { userId, color, tokens } of players)
    tokens.forEach((to, token) => {
      const from = drawn.get(userId)?.[token];
      if (from === undefined || from === to) return;
      if (from > LUDO_YARD && to === LUDO_YARD)
        capturedTokens.push({ key: tokenKey(userId, token), color, from, token });
      else moves.push({ color, from, to });
    });

  const holds = new Map<string, number>();
  const captures = capturedTokens.map(({ key, color, from, token }): Capture => {
    const capturer = moves.find(({ to }) => to === from);
    const delayMs = capturer
      ? ludoStepPath(capturer.color, capturer.from, capturer.to).length * LUDO_STEP_MS
      : 0;
    holds.set(key, delayMs);
    return {
      ...getCoordinatesForToken(color, from, token),
      color: LUDO_COLORS[knownColor(color)].primary,
      delayMs,
    };
  });
  const sound = moves.length === 0 ? null : moves.some(({ to }) => to === LUDO_FINISHED) ? 'home' : 'step';
  return { captures, holds, sound };
}
