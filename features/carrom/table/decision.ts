import type { CarromState } from '@/shared/wire/table-games';

const USUAL_TARGET = 25;

/** Why the match is decided; null while it isn't. */
export function decisionOf(state: CarromState | null): string | null {
  const { pieces = [], players = [] } = state ?? {};
  // Some servers send null, which every score would reach.
  const targetScore = state?.targetScore || USUAL_TARGET;
  if (pieces.length > 0 && pieces.every(({ isPocketed }) => isPocketed))
    return 'All coins pocketed · highest score wins';
  return players.some(({ score }) => score >= targetScore) ? `First to ${targetScore} points` : null;
}

/**
 * Nobody can shoot any more, although the result hasn't arrived yet. As long as the server gives somebody a turn, the
 * match goes on, whatever the score.
 */
export const isDecided = (state: CarromState | null): boolean =>
  decisionOf(state) !== null && !state?.turnExpiresAt;
