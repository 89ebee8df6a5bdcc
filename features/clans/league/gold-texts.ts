import { formatNumber } from '@/lib/formatters';
import type { LeagueEntry } from '@/shared/wire/family';

export function podiumGold({ qualifiesForGold, estimatedPool }: LeagueEntry): string {
  if (!qualifiesForGold) return 'No Gold';
  return estimatedPool > 0 ? `~${formatNumber(estimatedPool)} Gold` : 'Gold eligible';
}

/** The text in the list below the podium. Null for families that don't qualify. */
export function listGold({ qualifiesForGold, estimatedPool }: LeagueEntry): string | null {
  if (!qualifiesForGold) return null;
  return estimatedPool > 0 ? `~${formatNumber(estimatedPool)}` : 'Eligible';
}
