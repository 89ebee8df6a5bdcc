// How a hand lies fanned out, and which card a finger means.

export interface Fan {
  count: number;
  cardWidth: number;
  /** From one card to the next; 0 for a single card. */
  overlap: number;
  startX: number;
}

/** A finger that has come so far above the hand holds the card. */
export const PICK_UP_PX = 34;
export const CARDS_TOP = 20;

export const fanOf = (count: number, cardWidth: number, overlap: number, screenWidth: number): Fan => ({
  count,
  cardWidth,
  overlap,
  startX: (screenWidth - (cardWidth + overlap * (count - 1))) / 2,
});

const DEGREES = 180 / Math.PI;
/** Of a card's width. */
const CARD_HEIGHT = 1.48;

/**
 * At rest. Degrees go clockwise. In a large hand the cards lean less: no edge may come to lie where a finger would mean the
 * next card.
 */
export function placeInFan({ count, cardWidth, overlap, startX }: Fan, index: number) {
  const half = (count - 1) / 2;
  const fromMiddle = index - half;
  const most = Math.asin(Math.min(1, overlap / (cardWidth * CARD_HEIGHT))) * DEGREES;
  return {
    left: startX + index * overlap,
    top: CARDS_TOP + Math.abs(fromMiddle) * 3,
    rotation: fromMiddle * Math.min(5, half > 0 ? most / half : 5),
  };
}

/** -1 for an empty hand. Beyond either end it is the last card there. */
export function cardUnder({ count, cardWidth, overlap, startX }: Fan, x: number): number {
  'worklet';
  const index = Math.floor((x - startX) / (overlap || cardWidth));
  return Math.min(count - 1, Math.max(0, index));
}
