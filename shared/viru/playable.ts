// Which Viru cards may be played. The backend checks plays with this, and the client highlights cards.
import type { ViruCard, ViruState } from '../wire/party-games';

export type ViruPile = Pick<ViruState, 'topCard' | 'currentColor' | 'stackingPenalty' | 'stackingCardType'>;

/** Assumes that it is the player's turn. */
export function isViruCardPlayable(
  card: Pick<ViruCard, 'color' | 'value'>,
  { topCard, currentColor, stackingPenalty = 0, stackingCardType }: ViruPile,
): boolean {
  if (!topCard) return true;
  if (stackingPenalty > 0 && stackingCardType) return card.value === stackingCardType;
  return card.color === 'wild' || card.color === currentColor || card.value === topCard.value;
}
