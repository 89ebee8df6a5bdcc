// Which cards of Viru may be laid. The backend judges plays by this; the client lights up cards by it.
import type { ViruCard, ViruState } from '../wire/party-games';

export type ViruPile = Pick<ViruState, 'topCard' | 'currentColor' | 'stackingPenalty' | 'stackingCardType'>;

/** On one's own turn. */
export function isViruCardPlayable(
  card: Pick<ViruCard, 'color' | 'value'>,
  { topCard, currentColor, stackingPenalty = 0, stackingCardType }: ViruPile,
): boolean {
  if (!topCard) return true;
  if (stackingPenalty > 0 && stackingCardType) return card.value === stackingCardType;
  return card.color === 'wild' || card.color === currentColor || card.value === topCard.value;
}
