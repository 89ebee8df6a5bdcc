// Texts about the current turn.
import type { ViruState } from '@/shared/wire/party-games';

const VALUES: Record<string, string> = { draw2: '+2', skip: 'SKIP', reverse: 'REVERSE' };

export function turnText(
  state: ViruState,
  { isMyTurn, canPlay, turnName }: { isMyTurn: boolean; canPlay: boolean; turnName: string },
): string {
  if (!isMyTurn) return `${turnName.toUpperCase()}'S TURN`;
  // After a +2 or +4, the player either adds another one or draws all the cards that have piled up.
  const { stackingPenalty: owed = 0, stackingCardType } = state;
  const chain = stackingCardType === 'wild_draw4' ? '+4' : '+2';
  if (owed > 0)
    return canPlay ? `STACK A ${chain} OR DRAW ${owed}` : `NO ${chain} · TAP THE DECK TO DRAW ${owed}`;
  return canPlay ? 'YOUR TURN · TAP A GLOWING CARD' : 'NO MATCH · TAP THE DECK TO DRAW';
}

/** The colour and value that fit. Null if there is nothing to match. */
export function matchHint({ topCard, currentColor, stackingPenalty }: ViruState) {
  if (!topCard || stackingPenalty) return null;
  const value = topCard.color === 'wild' ? '' : ` or ${VALUES[topCard.value] ?? topCard.value}`;
  return { color: (currentColor ?? 'wild').toUpperCase(), rest: `${value} · wild cards always fit` };
}
