import type { CarromState } from '@/shared/wire/table-games';

const USUAL_TARGET = 25;

/** Why the match is decided; null while it isn't. */
export function decisionOf(state: CarromState | null): string | null {
  const { pieces = [], players = [], targetScore = USUAL_TARGET } = state ?? {};
  if (pieces.length > 0 && pieces.every(({ isPocketed }) => isPocketed))
    return 'All coins pocketed · highest score wins';
  return players.some(({ score }) => score >= targetScore) ? `First to ${targetScore} points` : null;
}
